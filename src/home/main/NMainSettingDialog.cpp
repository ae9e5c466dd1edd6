/*
 * Shows the player's settings and account data and passes each tap on to the part of the game that
 * handles it. Init works out which rows, marks and name label are seen, while the listeners set up
 * in OnStart keep the content up to date. The buttons mostly change a setting or send an event and
 * leave the display to those listeners. Marks depend on stored state, so they are worked out again
 * when a dialog opened from here may have changed it.
 */
#include "home/main/NMainSettingDialog.h"

#include "ads/NAdLogic.h"
#include "analytics/PlayerRecords.h"
#include "core/bus/Ask.h"
#include "engine/device/Device.h"
#include "engine/device/Settings.h"
#include "engine/draw/Sprite.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "engine/window/Screen.h"
#include "events/battlepass/NBattlePassHelper.h"
#include "events/rewards/pet/NPetHelper.h"
#include "events/rewards/pet/PetEvents.h"
#include "events/rewards/profile/NProfileHelper.h"
#include "events/rewards/profile/ProfileEvents.h"
#include "home/main/PopEvents.h"
#include "resources/NOTAConfig.h"
#include "runtime/GameEvents.h"
#include "runtime/NGameConfig.h"
#include "runtime/NGameRuntime.h"
#include "runtime/NGameSettings.h"
#include "runtime/SettingsEvents.h"
#include "runtime/TextUtils.h"
#include "sdk/AccountDialogs.h"
#include "sdk/NPlatformUtils.h"
#include "sdk/NSocialManager.h"
#include "sdk/NotificationEvents.h"
#include "sdk/ShareEvents.h"
#include "sdk/SocialEvents.h"
#include "tables/ConfigTables.h"
#include "tables/PlayerTables.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/help/NMainFaqsDialog.h"
#include "ui/language/NLocalizeLabel.h"
#include "userdata/NUserData.h"
#include "userdata/UserDataProps.h"
#include "userdata/battlepass/NBattlePassData.h"
#include "userdata/rewards/NPetData.h"
#include "userdata/rewards/NProfileData.h"

// Optional fields may be empty and are checked before each use; the others are used without a
// check.
DESCRIBE(NMainSettingDialog) {
    FIELD(musicSwitchRoot);
    FIELD(soundSwitchRoot);
    FIELD(notificationSwitchRoot);
    OPTIONAL_FIELD(rootLogIn);
    OPTIONAL_FIELD(rootLogOut);
    OPTIONAL_FIELD(txtFacebookID);
    FIELD(txtName);
    FIELD(txtPetName);
    FIELD(goldenNameText);
    FIELD(uidLabel);
    FIELD(imgAvatarFrame);
    FIELD(quitButton);
    OPTIONAL_FIELD(redPoint);
    FIELD(petRedPoint);
    FIELD(facebookRedPoint);
    FIELD(goPetRoot);
    FIELD(goLanguage);
    FIELD(goPrivacy);
    FIELD(goHavePetLanguage);
    FIELD(goHavePetPrivacy);
    HANDLER(OnLanguage);
    HANDLER(OnFaceBook);
    HANDLER(OnContactUs);
    HANDLER(OnPrivacy);
    HANDLER(OnQuitGame);
    HANDLER(OnChangeName);
    HANDLER(OnChangeProfile);
    HANDLER(OnChangePetName);
    HANDLER(OnShare);
    HANDLER(OnCommuity);
    HANDLER(OnFAQ);
    HANDLER(OnCopyUid);
}
DESCRIBE(NMainPrivacyDialog) {}

SAMPLE(Main_Settings_Dialog) {
    // Makes Init show the rows for players with a pet.
    NGameRuntime::UserData()->PetData().SetHasClaimed(true);
    NUIManager::Instance()->PushDialog<NMainSettingDialog>(name)->Init();
}
SAMPLE(Main_Privacy_Dialog) { NUIManager::Instance()->PushDialog(name); }

static NUserData& User() { return *NGameRuntime::UserData(); }

void NMainSettingDialog::SwitchButton::SetEnabled(bool isOn) const {
    on->SetActive(isOn);
    off->SetActive(!isOn);
}

// A root without a Button still gives its two faces, but a tap on it does nothing.
NMainSettingDialog::SwitchButton NMainSettingDialog::LoadAsSwitchButton(Ref<SceneObject> root,
                                                                        void (NMainSettingDialog::*action)()) {
    if (const auto button = root->GetComponent<Button>())
        button->onClick.Add(Bind(this, [=, this] { (this->*action)(); }));
    return {root->Find("on"), root->Find("off")};
}

void NMainSettingDialog::OnStart() {
    const auto music = LoadAsSwitchButton(musicSwitchRoot, &NMainSettingDialog::OnMusic);
    const auto sound = LoadAsSwitchButton(soundSwitchRoot, &NMainSettingDialog::OnSound);
    const auto notification = LoadAsSwitchButton(notificationSwitchRoot, &NMainSettingDialog::OnNotification);
    // The listeners hold copies of the switches, as the locals end with OnStart. These events
    // alone set the faces: neither Init nor the tap handlers do.
    Listen<MusicEnabled>([=](const auto& event) { music.SetEnabled(event.enabled); });
    Listen<SoundEnabled>([=](const auto& event) { sound.SetEnabled(event.enabled); });
    Listen<NotificationEnabled>([=](const auto& event) { notification.SetEnabled(event.enabled); });
    ListenToPlayer();
}

void NMainSettingDialog::ListenToPlayer() {
    Listen<SocialProps::IsLoggedIn<NSocialFB>>([this](const auto& event) {
        // Login needs a platform that supports Facebook, logout doesn't. Logged out on a platform
        // without it, the player sees neither.
        const bool isOffered = NSocialManager::Instance().IsPlatformSupport(NSocialPlatformType::Facebook);
        if (rootLogIn) rootLogIn->SetActive(!event.isLoggedIn && isOffered);
        if (rootLogOut) rootLogOut->SetActive(event.isLoggedIn);
    });
    Listen<SocialProps::UserInfo<NSocialFB>>([this](const auto& event) {
        if (txtFacebookID) txtFacebookID->SetText(event._name);
    });
    Listen<UserDataProps::Name>([this](const auto& event) {
        // Both labels get the name, whichever is seen, so CheckGoldenNameCondition can choose
        // between them without filling them.
        txtName->SetText(event.name);
        goldenNameText->SetText(event.name);
    });
    Listen<UserDataProps::Id>([this](const auto& event) { uidLabel->SetText(event.id); });
    // The event tells that the profile is set and the mark that it isn't, hence the reversal.
    Listen<SetProfileSetted>([this](const auto& event) { CheckShowRedPoint(!event.ifSetted); });
    Listen<NotifyChangePetName>([this](const auto&) { petRedPoint->SetActive(false); });
    // Serves two different events, so it reads the name from the pet's data and not from the
    // event.
    const auto showPetName = [this](const auto&) { txtPetName->SetText(User().PetData().PetName()); };
    Listen<CurrentLanguage>(showPetName);
    Listen<UserDataProps::PetName>(showPetName);
    // The colons are needed: inside the class the plain name means the method, not the event.
    Listen<::SetAvatarFrame>([this](const auto& event) { SetAvatarFrame(event.FrameId); });
}

void NMainSettingDialog::Init() {
    quitButton->SetActive(Device::Facts().platform == "Android");
    CheckShowRedPoint(!User().profileData().ifProfileDataSetted());
    // Zero means that the pet's name was never opened for a change here; OnChangePetName writes 1.
    petRedPoint->SetActive(Settings::GetInt(NPetHelper::OPEN_CHANGE_PET_NAME_ID) == 0);
    CheckFacebookRedPoint();
    CheckGoldenNameCondition();

    const NPetData& pet = User().PetData();
    txtPetName->SetText(pet.PetName());
    // Language and privacy each exist twice, once for either layout. The two loops use opposite
    // conditions, so one of each pair is seen.
    for (const auto& row : {goPetRoot, goHavePetLanguage, goHavePetPrivacy}) row->SetActive(pet.HasClaimed());
    for (const auto& row : {goLanguage, goPrivacy}) row->SetActive(!pet.HasClaimed());

    SetAvatarFrame(User().profileData().FrameId());
}

void NMainSettingDialog::CheckShowRedPoint(bool isShow) {
    // An unset profile alone isn't enough. If PlayNameTipsLv were 10, a player at level 9 would
    // see no mark and one at level 10 would.
    if (redPoint) redPoint->SetActive(isShow && User().GetLevel() >= NGameRuntime::GameConfig()->PlayNameTipsLv);
}

// Marked from the first recommendation until the follow gift is taken. A count of 0 gives no mark
// even though the gift is still open.
void NMainSettingDialog::CheckFacebookRedPoint() {
    const bool wasRecommended = Settings::GetInt("NMainFacebookRecommendDialog_PopKey") >= 1;
    facebookRedPoint->SetActive(wasRecommended && !User().IsTakenFacebookFollowGift());
}

// Golden needs both the bought pass and the open feature. The labels get opposite states, so one
// name is seen at a time.
void NMainSettingDialog::CheckGoldenNameCondition() {
    const bool isGolden = User().battlePassData().isBoughtCredit() && NBattlePassHelper::GoldenNameOpen();
    goldenNameText->sceneObject().SetActive(isGolden);
    txtName->sceneObject().SetActive(!isGolden);
}

// Either failure returns before the image is touched, so the former frame stays.
void NMainSettingDialog::SetAvatarFrame(int id) {
    const auto frame = NProfileHelper::GetAvatarFrameById(id);
    if (!frame) return LogError("<AvatarFrame> NMainSettingDialog.SetAvatarFrame: Invalid Entry!");
    const auto sprite = Sprite::Find(frame->Icon);
    if (!sprite)
        return LogError("<AvatarFrame> NMainSettingDialog.SetAvatarFrame: Invalid IconPath for entry {0}!", frame->Id);
    imgAvatarFrame->SetOverrideSprite("");
    imgAvatarFrame->SetSprite(sprite);
}

// Buttons ----------------------------------------------------------------------------------------------------------

void NMainSettingDialog::OnMusic() {
    const auto settings = NGameSettings::Instance();
    settings->SetMusicEnabled(!settings->musicEnabled());
}

void NMainSettingDialog::OnSound() {
    const auto settings = NGameSettings::Instance();
    settings->SetSoundEnabled(!settings->soundEnabled());
    // Sent after the switch, so the click already falls under the new setting.
    Send(PlaySound::Create(ButtonSound::Button));
}

void NMainSettingDialog::OnNotification() {
    // Called with a dialog, it closes the settings and leaves the switch as it was; called with
    // none, it flips the switch.
    const std::function<void(Ref<NGameDialogBase>)> decide = Bind(this, [this](Ref<NGameDialogBase> dialog) {
        if (dialog) return CloseDialog();
        const auto settings = NGameSettings::Instance();
        settings->SetNotificationEnabled(!settings->notificationEnabled());
    });
    // If nobody takes the question, it is decided here as if no dialog were needed. If somebody
    // does, the switch waits until they call decide.
    if (!Ask(CheckShowNotificationDialog::Create(RequestNotificationType::Hand, decide))) decide({});
}

void NMainSettingDialog::OnLanguage() { NUIManager::Instance()->PushDialog("Main_Language_Dialog"); }
void NMainSettingDialog::OnPrivacy() { NUIManager::Instance()->PushDialog("Main_Privacy_Dialog"); }
void NMainSettingDialog::OnQuitGame() { Send<GameAskForQuit>(); }
void NMainSettingDialog::OnShare() { Send(ShareNormal::Create("settings")); }

void NMainSettingDialog::OnFaceBook() {
    using Platform = NSocialPlatformType;
    // The logout row serves as the login state. In a layout without that row, a tap always starts
    // a login.
    if (!rootLogOut || !rootLogOut->IsActiveSelf())
        return Send(SocialManualLogin::Create(Platform::Facebook, SocialManualLogin::FromWhere::setting));
    AskForLogout(Platform::Facebook);
}

void NMainSettingDialog::OnContactUs() {
    using GameUtils::Localization;
    const std::string version = NGameConfig::AppVersion();
    const auto screen = Screen::Size();
    // The values go in by position, so their order has to match the text behind
    // TID_CODE_EMAIL_BODY1.
    const std::string facts =
        Localization("TID_CODE_EMAIL_BODY1", version, NGameConfig::NativeVersion, User().GetUserId(), Device::Id(),
                     User().FacebookId(), Device::Facts().platform + ' ' + Device::Facts().systemVersion,
                     GameUtils::GetDeviceName(), NPlatformUtils::GetTimeZone(), screen.x, screen.y,
                     NPlatformUtils::GetSystemLanguage(), NOTAConfig::CurrentOTAVersion);
    Send(NGB_SendSystemTapBi::Create("contact_us"));
    NPlatformUtils::SendEmail(Localization("TID_CODE_EMAIL_TITLE", version),
                              Localization("TID_CODE_EMAIL_BODY") + '\n' + facts, NGameConfig::SupportEmail);
    // Tells the ad logic that a pause now comes from writing to support.
    NAdLogic::ms_PauseReason = NAdLogic::LEAVING_APPLICATION_REASON::PAUSE_FOR_CONTACTUS;
}

void NMainSettingDialog::OnChangeName() { NProfileHelper::AskForName(ChangeNameMode::UserNmae); }

void NMainSettingDialog::OnChangeProfile() {
    Send<OpenProfileDialog>();
    // The mark goes as soon as the profile is opened, whether or not the player changes anything
    // there.
    Send(SetProfileSetted::Create(true));
}

void NMainSettingDialog::OnChangePetName() {
    // Stored before the name is asked for, so the mark stays away even if the player keeps the old
    // name. The event removes it now, the setting at the next Init.
    Settings::Set(NPetHelper::OPEN_CHANGE_PET_NAME_ID, 1);
    Send<NotifyChangePetName>();
    NProfileHelper::AskForName(ChangeNameMode::PetName);
}

void NMainSettingDialog::OnCommuity() {
    const auto dialog = NUIManager::Instance()->PushDialog("Main_Community_Dialog");
    // The follow gift may have been taken in the meantime, which would end the mark.
    dialog->ClosedEvent.Add(Bind(this, [this] { CheckFacebookRedPoint(); }));
}

void NMainSettingDialog::OnFAQ() {
    if (const auto dialog = NUIManager::Instance()->PushDialogIfNotExist("Main_Faqs_Dialog").As<NMainFaqsDialog>())
        dialog->Init();
}

void NMainSettingDialog::OnCopyUid() {
    NPlatformUtils::SetClipboard(User().GetUserId());
    GameUtils::Prompt("TID_CODE_UID_COPIED");
}
