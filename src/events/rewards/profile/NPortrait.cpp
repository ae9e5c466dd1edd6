/*
 * Shows a player's picture with a frame around it. The overloads for texts, for a rank row and for
 * the player himself only gather an avatar id, a frame id and a url, and all end in the first
 * Show.
 */
#include "events/rewards/profile/NPortrait.h"

#include "engine/base/Log.h"
#include "engine/draw/Sprite.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "events/rewards/profile/NProfileHelper.h"
#include "events/tournaments/ranks/UIRankData.h"
#include "runtime/NGameRuntime.h"
#include "tables/PlayerTables.h"
#include "userdata/NUserData.h"
#include "userdata/rewards/NProfileData.h"

DESCRIBE(NPortrait) {
    FIELD(avatar);
    FIELD(frame);
}

void NPortrait::Show(int avatarId, int frameId, const std::string& url) {
    NProfileHelper::ShowAvatar(this, *avatar, avatarId, url);

    // Who has never chosen one, or is played by the game, has none.
    const int known = frameId < 0 ? NGameRuntime::UserData()->profileData().DefaultFrameId() : frameId;
    const auto frameRow = NProfileHelper::GetAvatarFrameById(known);
    const auto sprite = frameRow ? Sprite::Find(frameRow->Icon) : Ref<Sprite>();
    // The log names the id that was asked for, which may be -1, not the default put in its place.
    // The frame then gets an empty sprite.
    if (!sprite) LogError("<AvatarFrame> NPortrait.Show: Invalid IconPath for entry {0}", frameId);
    frame->SetSprite(sprite);
}

void NPortrait::Show(const std::string& avatar, const std::string& frame) {
    int avatarId = 0, frameId = -1;
    // The text 17 becomes id 17 without a url. A text that is no number is passed on as the url.
    const bool isId = ParseNumber(avatar, avatarId);
    // The result is not needed, as -1 stands for no frame and leads to the default one.
    ParseNumber(frame, frameId);
    Show(avatarId, frameId, isId ? "" : avatar);
}

void NPortrait::Show(const UIRankItemData& player) {
    if (player.uid == NGameRuntime::UserData()->GetUserId())
        ShowOwn();
    else
        Show(player.iconId, player.frameId, player.avatarUrl);
}

void NPortrait::ShowOwn() {
    const NUserData& user = *NGameRuntime::UserData();
    const NProfileData& profile = user.profileData();
    Show(profile.iconId(), profile.FrameId(), user.GetAvatarUrl());
}
