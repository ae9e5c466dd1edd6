/*
 * Looks up avatars and frames in the tables, puts default ones in the place of what can't be
 * shown, and draws a player's picture. Lookups by id or icon go through Supported, while those
 * that promise a default log the bad id first.
 */
#include "events/rewards/profile/NProfileHelper.h"

#include "engine/ui/Image.h"
#include "events/battlepass/NBattlePassHelper.h"
#include "resources/NResourceManagerEx.h"
#include "runtime/NGameRuntime.h"
#include "runtime/PictureUtils.h"
#include "tables/PlayerTables.h"
#include "userdata/NUserData.h"
#include "userdata/queries/Pictures.h"
#include "userdata/rewards/NProfileData.h"

using Avatar = TableRow<NTablePlayerAvatar>;

static Avatar DefaultAvatar() { return NTableManager::GetPlayerAvatarByID(NGameTableTools::GetDefaultAvatarId()); }

// Lets an empty row through as it is, so that callers can still tell an unknown id.
static Avatar Supported(Avatar avatar) {
    const bool isOfPass = avatar && avatar->Type == NProfileData::BattlepassType;
    return isOfPass && !NBattlePassHelper::IsBattlePassSupport() ? DefaultAvatar() : avatar;
}

Avatar NProfileHelper::GetPlayerAvatarByID(int id) { return Supported(NTableManager::GetPlayerAvatarByID(id)); }

Avatar NProfileHelper::GetPlayerAvatarByIcon(std::string_view iconPath) {
    return Supported(NGameTableTools::GetPlayerAvatarByIcon(iconPath));
}

Avatar NProfileHelper::GetPlayerAvatarByIdWithDefaultProtect(int id) {
    if (const auto avatar = NTableManager::GetPlayerAvatarByID(id)) return avatar;
    LogError("<AvatarFrame> NProfileHelper.GetPlayerAvatarByIdWithDefaultProtect: Invalid avatar Id {0}", id);
    return DefaultAvatar();
}

void NProfileHelper::ShowAvatar(Ref<Component> owner, Image& image, int id, const std::string& url) {
    const auto own = GetPlayerAvatarByID(id);
    // An id that is not in the table is treated like the account's picture: the default avatar,
    // with the url's picture over it.
    const bool isOfAccount = !own || own->Type == NProfileData::FacebookType;
    const auto shown = isOfAccount ? DefaultAvatar() : own;
    // Takes away the picture of whoever was shown in this image before.
    image.SetOverrideSprite("");
    if (shown) GameUtils::ShowAvatar(shown->Icon, image);
    GameUtils::OverrideSpriteByURL(owner, &image, isOfAccount ? url : "", true);
}

bool NProfileHelper::IsAvatarResourceReady(int avatarId) {
    const auto avatar = NTableManager::GetPlayerAvatarByID(avatarId);
    return avatar && HasArrived(NResourceManagerEx::CheckAssetState(avatar->Icon));
}

TableRow<NTableAvatarFrame> NProfileHelper::GetAvatarFrameById(int id) {
    if (const auto frame = NTableManager::GetAvatarFrameByID(id)) return frame;
    LogError("<AvatarFrame> NProfileHelper.GetAvatarFrameById: Invalid frame Id {0}", id);
    // Asks the table directly and not this method, so a default id that is missing too gives none
    // instead of an endless recursion.
    return NTableManager::GetAvatarFrameByID(NGameRuntime::UserData()->profileData().DefaultFrameId());
}
