/*
 * Turns profile events into changes of the stored profile data, and opens the profile dialogs. The
 * dialogs themselves only send events. Unlocking something marks the profile as not set up, and
 * submitting a choice there marks it as set up again.
 */
#include "events/rewards/profile/NProfileLogic.h"

#include "events/rewards/profile/NMainRaceChangeNameDialog.h"
#include "events/rewards/profile/ProfileEvents.h"
#include "runtime/NGameRuntime.h"
#include "sdk/SocialEvents.h"
#include "tables/PlayerTables.h"
#include "ui/dialogs/NUIManager.h"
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
        // Logging in changes the avatar only if the player has agreed to use the account's
        // picture.
        if (event.confirmUse && event.platform == NSocialPlatformType::Facebook)
            Profile().SetIconId(Profile().facebookIconId());
    });
    Listen<SocialLogout>([](const auto&) {
        // Only who wears the account's picture gets the default one. An avatar chosen from the
        // game outlives the logout.
        if (Profile().iconId() == Profile().facebookIconId()) Profile().SetIconId(Profile().defalutIconId());
    });
    // Kept for OpenProfileDialog, which hands it to the dialog's Init.
    Listen<SocialProps::UserInfo<NSocialFB>>([](const auto& event) { Profile().fbIconPath = event._picture; });
    ListenForDialogs();
}

void NProfileLogic::ListenForDialogs() {
    Listen<OpenProfileDialog>([](const auto&) {
        if (const auto dialog =
                NUIManager::Instance()->PushDialog<NMainRaceChangeNameDialog>("Main_Race_Change_Name_Dialog"))
            dialog->Init(Profile().fbIconPath);
    });
    Listen<ProfileDialogOpen>([](const auto&) {
        Profile().SetNewLockedIconIdList({});
        // From now on SocialDialogOpen no longer brings up the guide.
        Profile().SetIfProfilDataEverOpend(true);
        NGameRuntime::UserData()->NotifyDataChange();
    });
    Listen<SocialDialogOpen>([](const auto&) {
        constexpr const char* guide = "Main_Profile_Guide_Dialog";
        const auto dialogs = NUIManager::Instance();
        // Until the profile has been opened once, each such event may push the guide, but not a
        // second one while it is still there.
        if (!Profile().ifProfilDataEverOpend() && !dialogs->FindDialogByName(guide)) dialogs->PushDialog(guide);
    });
}

void NProfileLogic::OnUnlockIcon(int id) {
    // The table is asked first, so an id without a row is never stored. The profile is marked only
    // if AddOwnedIcon returns true.
    if (NTableManager::GetPlayerAvatarByID(id) && Profile().AddOwnedIcon(id)) Send(SetProfileSetted::Create(false));
}

void NProfileLogic::OnUnlockFrame(int id) {
    if (NTableManager::GetAvatarFrameByID(id) && Profile().AddFrame(id)) Send(SetProfileSetted::Create(false));
}
