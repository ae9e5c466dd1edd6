#include "events/rewards/profile/NProfileLogic.h"

#include "events/rewards/profile/ProfileEvents.h"
#include "runtime/NGameRuntime.h"
#include "sdk/SocialEvents.h"
#include "tables/PlayerTables.h"
#include "userdata/NUserData.h"
#include "userdata/rewards/NProfileData.h"

DESCRIBE(NProfileLogic) {}

static NProfileData& Profile() { return NGameRuntime::UserData()->profileData(); }

void NProfileLogic::registerEvents() {
    Listen<SetNewProfileIconId>([](const auto& event) { Profile().SetIconId(event.id); });
    Listen<SetAvatarFrame>([](const auto& event) { Profile().SetFrameId(event.FrameId); });
    Listen<SetProfileSetted>([](const auto& event) { Profile().SetIfProfileDataSetted(event.ifSetted); });
    Listen<UnlockIcon>([this](const auto& event) { OnUnlockIcon(event.iconID); });
    Listen<UnlockAvatarFrame>([this](const auto& event) { OnUnlockFrame(event.FrameId); });

    // The picture of his account at Facebook is his as long as he is logged in there.
    Listen<SocialConfirmLogIn>([](const auto& event) {
        if (event.confirmUse && event.platform == NSocialPlatformType::Facebook)
            Profile().SetIconId(Profile().facebookIconId());
    });
    Listen<SocialLogout>([](const auto&) {
        if (Profile().iconId() == Profile().facebookIconId()) Profile().SetIconId(Profile().defalutIconId());
    });
    Listen<SocialProps::UserInfo<NSocialFB>>([](const auto& event) { Profile().fbIconPath = event._picture; });
}

void NProfileLogic::OnUnlockIcon(int id) {
    if (NTableManager::GetPlayerAvatarByID(id) && Profile().AddOwnedIcon(id)) Send(SetProfileSetted::Create(false));
}

void NProfileLogic::OnUnlockFrame(int id) {
    if (NTableManager::GetAvatarFrameByID(id) && Profile().AddFrame(id)) Send(SetProfileSetted::Create(false));
}
