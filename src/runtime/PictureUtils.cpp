/*
 * Puts pictures on images, from the game's resources, from templates or from the web. Web pictures
 * run through Fetch, which downloads and decodes, and then through SetAvatar, which shows the
 * result if the image still waits for it. The shared Downloads holds the number of the newest
 * request for each image and the cached sprites. For players and frames, Show chooses between a
 * plain picture and a template placed below the image; SetAvatarImage sits on top and chooses
 * between the game's own avatars and an address.
 */
#include "runtime/PictureUtils.h"

#include <unordered_map>

#include "core/time/RoutineOperations.h"
#include "engine/base/Log.h"
#include "engine/base/ProcessState.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/Background.h"
#include "engine/template/Template.h"
#include "engine/ui/Image.h"
#include "engine/web/WebRequest.h"
#include "resources/NResourceManagerEx.h"
#include "runtime/NGameRuntime.h"
#include "tables/PlayerTables.h"
#include "userdata/NUserData.h"
#include "userdata/queries/Pictures.h"
#include "userdata/rewards/NProfileData.h"

namespace GameUtils {

// Pictures from the web ------------------------------------------------------------------------------------

// Far above any photo: other players choose the address.
constexpr long long mostPhotoBytes = 16 << 20;
constexpr int longestPhotoSide = 2048;

namespace {
struct Downloads {
    bool isResetAtEnd = false;
    int requests = 0;
    std::unordered_map<unsigned long long, int> latest;  // of each image, while it is on its way
    std::unordered_map<std::string, Ref<Sprite>> cache;  // by address
};
}  // namespace
static Downloads& TheDownloads() {
    static Downloads downloads;
    // Registers the reset once. The reset also clears the flag, so the first use afterwards
    // registers again.
    if (!std::exchange(downloads.isResetAtEnd, true)) ProcessState::OnReset([] { downloads = {}; });
    return downloads;
}

static bool IsWebAddress(std::string_view url) { return url.starts_with("https://") || url.starts_with("http://"); }

// Decoded beside the main thread, as it may be large.
using Download = RoutineRetWrapper<std::optional<Pixels>>;
// Leaves `ret` empty when the request or the decoding fails, so callers must check it. The address
// is taken by value because the routine outlives the call that made it.
static Routine Fetch(std::string url, std::shared_ptr<Download> download) {
    const auto request = WebRequest::Get(url);
    request->longestAnswer = mostPhotoBytes;
    request->Send();
    co_await request->Done();
    if (!request->IsGood()) co_return;
    // A flag of its own, as a failed decoding also leaves `ret` empty and waiting for that would
    // not end. It is shared so that the background work can still write to it if the routine is
    // gone.
    const auto isDecoded = std::make_shared<bool>(false);
    Background::Run(
        [url, file = request->Text()] { return Pixels::Decode(file, url, false, longestPhotoSide); },
        [download, isDecoded](std::optional<Pixels> pixels) { download->ret = std::move(pixels), *isDecoded = true; });
    co_await Until([isDecoded] { return *isDecoded; });
}
// Moves the pixels out, so it can be used once for each download.
static Ref<Sprite> SpriteOf(const std::string& url, Download& download) {
    return download.ret ? &Sprite::Create(Texture::Create(url, std::move(*download.ret))) : nullptr;
}

static Routine SetAvatar(Ref<Image> image, std::string url, bool withCache) {
    Downloads& downloads = TheDownloads();
    const int number = ++downloads.requests;
    downloads.latest[image.Identity()] = number;
    const auto download = std::make_shared<Download>();
    co_await Fetch(url, download);
    const auto latest = downloads.latest.find(image.Identity());
    // If requests 7 and 8 are for the same image, 7 finds 8 here and leaves the entry alone,
    // whichever ends first. After ClearImageMap there is no entry, and the result is dropped as
    // well.
    if (latest == downloads.latest.end() || latest->second != number) co_return;
    downloads.latest.erase(latest);
    // The image may have been destroyed during the download; then no sprite is made.
    const auto sprite = image ? SpriteOf(url, *download) : Ref<Sprite>();
    if (!sprite) co_return;
    if (withCache) downloads.cache[url] = sprite;
    image->SetOverrideSprite(sprite);
}

void OverrideSpriteByURL(Ref<Component> owner, Ref<Image> img, const std::string& url, bool withCache) {
    // Comes before the checks, so that even an empty address calls off an earlier download. The
    // picture now shown stays until another one replaces it.
    ClearImageMap(img);
    if (url.empty() || !img) return;
    const auto& cache = TheDownloads().cache;
    // Without the cache a web picture is fetched anew, even if an earlier call has stored it.
    const auto known = withCache ? cache.find(url) : cache.end();
    if (known != cache.end()) return img->SetOverrideSprite(known->second);
    if (!IsWebAddress(url)) {
        if (const auto sprite = Sprite::Find(url)) img->SetOverrideSprite(sprite);
    } else if (owner && owner->IsActiveAndEnabled()) {
        owner->StartRoutine(SetAvatar(img, url, withCache));
    }
}

void ClearImageMap(const Ref<Image>& img) { TheDownloads().latest.erase(img.Identity()); }

// Does not look into the cache first: a known address is loaded again and its sprite replaced. A
// failed download leaves the old one.
Routine DownLoadSpriteByURL(std::string url) {
    if (!IsWebAddress(url)) co_return;
    const auto download = std::make_shared<Download>();
    co_await Fetch(url, download);
    if (const auto sprite = SpriteOf(url, *download)) TheDownloads().cache[url] = sprite;
}

// Players and teams ----------------------------------------------------------------------------------------

// Shows a picture, or a template as the only child of its kind, as large as the image. `size`: that of the template.
static bool Show(Image& image, std::string_view path, const std::string& kind, Vector2 size) {
    std::string name;
    if (!NGameTableTools::IsAvatarTemplate(path, name)) {
        // A template from an earlier call would otherwise stay on top of the picture, and the
        // image may still be switched off because of it.
        DeleteAvatarObjects(image.sceneObject(), kind);
        image.SetSprite(&Sprite::Load(path));
        image.SetEnabled(true);
        return static_cast<bool>(Sprite::Find(path));
    }
    // The kind in front of the name lets avatars and frames be told apart below one image, and
    // lets DeleteAvatarObjects find them by their beginning.
    name = kind + name;
    for (int i = 0; i < image.sceneObject().ChildCount(); ++i) {
        SceneObject& child = image.sceneObject().Child(i);
        // A child on its way out still counts among the children. Taken for the wanted one, it
        // would soon leave the image empty.
        if (child.IsDestroying()) continue;
        if (child.name == name) return true;
        if (child.name.starts_with(kind)) child.Destroy();
    }
    const auto made = Template::Instantiate(path, &image.sceneObject());
    if (!made) return false;
    // The template stands in for the image's own picture, which would otherwise be drawn as well.
    image.SetEnabled(false);
    made->name = name;
    RectTransform& rect = made->MakeRect();
    // An avatar made for 150 by 150 on an image of 75 by 75 is scaled by 0.5. Each axis has its
    // own factor, so another shape is stretched.
    const Vector2 scale = image.rect().Size() / size;
    rect.SetLocalScale({scale.x, scale.y, 1});
    rect.SetAnchoredPosition({});
    return true;
}

bool ShowAvatarFunc(std::string_view templatePath, Image& icon) {
    return Show(icon, templatePath, "avatarPrefab", {150, 150});
}

static bool IsReady(std::string_view path) { return HasArrived(NResourceManagerEx::CheckAssetState(path)); }

bool ShowAvatar(std::string_view templatePath, Image& icon) {
    const auto row = NGameTableTools::GetPlayerAvatarByIcon(templatePath);
    if (!row) LogInfo("<AvatarOta> Cannot Find 'PlayerAvatar' Entry with Icon = {0}!", templatePath);
    const auto usual = NTableManager::GetPlayerAvatarByID(NGameTableTools::GetDefaultAvatarId());
    // The usual avatar steps in when the row is known, is not marked 1 in IsObtained and its asset
    // has not arrived. A path without a row is tried as it is.
    if (row && row->IsObtained != 1 && usual && !IsReady(templatePath)) templatePath = usual->Icon;
    return ShowAvatarFunc(templatePath, icon);
}

void DeleteAvatarObjects(SceneObject& root, std::string_view beginning) {
    if (beginning.empty()) beginning = "avatarPrefab";
    // Backwards, so that removing a child does not shift those still to be looked at.
    for (int i = root.ChildCount(); i-- > 0;)
        if (root.Child(i).name.starts_with(beginning)) root.Child(i).DestroyNow();
}

void SetAvatarImage(Image& img, const std::string& avatar, bool isSelf) {
    const NProfileData& profile = NGameRuntime::UserData()->profileData();
    int id = -1;
    if (isSelf)
        id = profile.iconId();
    else
        ParseLooseNumber(avatar, id);
    const auto row = NTableManager::GetPlayerAvatarByID(id);
    // The Facebook icon takes the way of the address even if the table has a row for it, as its
    // picture comes from `avatar`.
    if (row && id != profile.facebookIconId()) {
        // A download still on its way, or a web photo already set, would otherwise cover the
        // game's own picture.
        ClearImageMap(&img);
        img.SetOverrideSprite(Ref<Sprite>());
        ShowAvatar(row->Icon, img);
        return;
    }
    // A template may have stood here before, for another player.
    DeleteAvatarObjects(img.sceneObject());
    img.SetEnabled(true);
    OverrideSpriteByURL(&img, &img, avatar, true);
}

void ShowBrandLogoFrame(Image& frameImage, int frameId) {
    // An unknown frame number leaves the image as it was.
    if (const auto row = NTableManager::GetAvatarFrameByID(frameId))
        Show(frameImage, row->Icon, "framePrefab", {182, 170});
}

// Rooms ----------------------------------------------------------------------------------------------------

void AssignRawImage(Image& img, std::string_view path) { img.SetSprite(Sprite::Find(path)); }

// Room 3 with Blueprint 2 and part 1 gives "Rooms/room3/blueprint/2_1". The room must exist; the
// two methods below check that first and otherwise leave the caller's sprites untouched.
std::string GetBlueprintPath(TableRow<NTableRoom> room, int part) {
    return Format("Rooms/room{0}/blueprint/{1}_{2}", room->Id, room->Blueprint, part);
}
void GetBlueprintSpr0(TableRow<NTableRoom> room, Ref<Sprite>& spr0) {
    if (room) spr0 = Sprite::Find(GetBlueprintPath(room, 0));
}
void GetBlueprintSpr(TableRow<NTableRoom> room, Ref<Sprite>& spr0, Ref<Sprite>& spr1) {
    GetBlueprintSpr0(room, spr0);
    if (room) spr1 = Sprite::Find(GetBlueprintPath(room, 1));
}

std::string GetRoomRawImgPathByOriginalPath(std::string_view originalPath, bool ignoreSfx) {
    if (originalPath.empty()) return "";
    std::string suffix;
    // The first kind of this list found anywhere in the path wins, not the first in the path: one
    // with both "icon" and "art_res" gets "_art_res".
    for (const char* kind : {"art_res", "fur_light_res", "fur_pic_res", "icon"})
        if (suffix.empty() && originalPath.find(kind) != originalPath.npos) suffix = std::string("_") + kind;
    constexpr std::string_view root = "Assets/Resources/";
    if (originalPath.starts_with(root)) originalPath.remove_prefix(root.size());
    // Without a slash, rfind gives npos, and adding 1 makes it 0, the start of the text. A dot
    // before the last slash belongs to a folder and is not cut.
    const size_t name = originalPath.rfind('/') + 1, dot = originalPath.rfind('.');
    if (dot != originalPath.npos && dot >= name) originalPath = originalPath.substr(0, dot);
    return std::string(originalPath) + (ignoreSfx ? "" : suffix);
}

}  // namespace GameUtils
