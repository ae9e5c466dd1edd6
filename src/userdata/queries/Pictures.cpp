/*
 * Looks up avatars, albums and photos in the tables, and two avatar numbers in the player's
 * profile. Albums store their photos as comma-separated texts, which are split once per album and
 * cached. The search from a photo back to its album is built on top of those lists, and photos are
 * indexed by resource path in the same way, on first use. Avatars are found by a plain scan or by
 * number.
 */
#include "userdata/queries/Pictures.h"

#include <algorithm>
#include <unordered_map>

#include "core/text/StringUtils.h"
#include "runtime/NGameRuntime.h"
#include "tables/ConfigTables.h"
#include "tables/ItemTables.h"
#include "tables/PlayerTables.h"
#include "tables/ShopTables.h"
#include "tables/TableCache.h"
#include "userdata/NUserData.h"
#include "userdata/rewards/NProfileData.h"

namespace NGameTableTools {

int GetFaceBookAvatorId() { return NGameRuntime::UserData()->profileData().facebookIconId(); }
int GetDefaultAvatarId() { return NGameRuntime::UserData()->profileData().defalutIconId(); }

// "Icon/avatars/prefabs/cat"
bool IsAvatarTemplate(std::string_view iconPath, std::string& fileName) {
    const auto parts = Split(iconPath, '/');
    // The name is filled in for a path of three or more parts even when the answer is false, so
    // the result has to be checked before the name is used.
    fileName = parts.size() < 3 ? "" : parts.back();
    return parts.size() >= 3 && parts[2] == "prefabs";
}

std::string GetAvatarIconPath(TableRow<NTableItem> item) {
    int id = 0;
    // The item carries its avatar's number as text in TypeParam.
    ParseLooseNumber(item->TypeParam, id);
    const auto avatar = NTableManager::GetPlayerAvatarByID(id);
    return avatar ? avatar->Icon : "";
}

TableRow<NTablePlayerAvatar> GetPlayerAvatarByIcon(std::string_view iconPath) {
    for (const auto& avatar : NTableManager::GetPlayerAvatar().entries())
        if (avatar.Icon == iconPath) return avatar;
    return {};
}

const std::vector<std::string>& GetPhotosInAlbum(TableRow<NTableAlbum> album) {
    static TableCache<std::unordered_map<int, std::vector<std::string>>> photos;
    // The empty list goes in before it is filled, so an album without photos is not read again
    // either. The reference handed out is not disturbed when other albums are added, because the
    // map does not move its elements.
    const auto [found, isNew] = photos->try_emplace(album->Id);
    if (isNew) {
        for (int i = 0; i < album->PhotoIdCount; ++i) {
            const std::string& ids = album->GetPhotoIdByIndex(i);
            if (GameUtils::IsConfigStringNull(ids)) continue;
            for (const std::string_view id : Split(ids, ',')) found->second.emplace_back(id);
        }
    }
    return found->second;
}

const std::vector<std::string>& GetPhotosInAlbum(int albumId) {
    // The id must belong to an existing album, because the other overload reads the row's Id at
    // once.
    return GetPhotosInAlbum(NTableManager::GetAlbumByID(albumId));
}

// A photo in two albums belongs to the first.
TableRow<NTableAlbum> GetAlbumByPhoto(std::string_view photoId) {
    // The keys are views into the strings that GetPhotosInAlbum caches, so those lists must live
    // at least as long as this index and must not be changed.
    static TableCache<std::unordered_map<std::string_view, TableRow<NTableAlbum>>> albums;
    if (albums->empty())
        for (const auto& album : NTableManager::GetAlbum().entries())
            for (const std::string& photo : GetPhotosInAlbum(album)) albums->try_emplace(photo, album);
    const auto found = albums->find(photoId);
    return found == albums->end() ? nullptr : found->second;
}

bool IsPhotoFromTotalRecharge(std::string_view photoId) {
    if (NGameRuntime::Feature()->IsTotalRecharge == 0) return false;
    const auto offers = NTableManager::GetTotalRecharge().entries();
    // Offers hold the photo as a number, while callers pass text, so the number is turned into
    // text for the comparison.
    return std::any_of(offers.begin(), offers.end(),
                       [&](const auto& offer) { return NumberText(offer.PhotoId) == photoId; });
}

TableRow<NTablePhoto> GetPhotoByResource(std::string_view path) {
    // The keys point into the table's own Resource texts. If two photos share a path, try_emplace
    // keeps the earlier row.
    static TableCache<std::unordered_map<std::string_view, TableRow<NTablePhoto>>> photos;
    if (photos->empty())
        for (const auto& photo : NTableManager::GetPhoto().entries()) photos->try_emplace(photo.Resource, photo);
    const auto found = photos->find(path);
    return found == photos->end() ? nullptr : found->second;
}

}  // namespace NGameTableTools
