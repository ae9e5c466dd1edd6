#include "engine/device/Device.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Text.h"
#include "home/main/NMainSettingDialog.h"
#include "runtime/GameEvents.h"
#include "runtime/NGameSettings.h"
#include "sdk/NSocialManager.h"
#include "sdk/NotificationEvents.h"
#include "sdk/SocialEvents.h"
#include "ui/GameDialogs.h"
#include "ui/common/NCommonMessageDialog.h"
#include "userdata/rewards/NPetData.h"

struct SettingsDialog : GameDialogs {
    void Open() {
        ui->PushDialog<NMainSettingDialog>("Main_Settings_Dialog")->Init();
        Wait(0.5);
    }
    bool IsShown(std::string_view name) const { return bool(FindBelow(ui->GetTop()->sceneObject(), name)); }
    static std::string State() {
        const auto settings = NGameSettings::Instance();
        return Format("{0}{1}{2}", settings->musicEnabled(), settings->soundEnabled(), settings->notificationEnabled());
    }
};

TEST_F(SettingsDialog, SwitchesActAtOnce) {
    NGameSettings::Instance()->Init();
    Open();
    const std::string before = State();
    for (const char* name : {"music", "sound", "notification"}) {
        const std::string state = State();
        const auto isOn = [&] { return bool(FindBelow(*FindBelow(ui->GetTop()->sceneObject(), name), "on")); };
        const bool wasOn = isOn();
        Tap(name);
        EXPECT_NE(State(), state) << name;
        EXPECT_NE(isOn(), wasOn) << name;
    }
    // Whoever asks for the permission decides: with a dialog of his own the settings make room.
    bool opens = false;
    NEventManager::Instance()->Listen<CheckShowNotificationDialog>([&](const CheckShowNotificationDialog& event) {
        event.dialogCallBack(opens ? ui->GetTop() : Ref<NGameDialogBase>());
    });
    Tap("notification");
    EXPECT_EQ(State().back(), before.back());
    opens = true;
    Tap("notification");
    Wait(0.5);
    EXPECT_EQ(State().back(), before.back());
    EXPECT_EQ(ui->GetDialogDepth(), 0);
}

TEST_F(SettingsDialog, ShowThePlayerAndHisPet) {
    user->SetUserName("Mira");
    user->SetUserId("p42");
    Open();
    EXPECT_FALSE(IsShown("pet"));
    Tap("uid");
    EXPECT_EQ(Device::Clipboard(), user->GetUserId());
    Tap("close");
    Wait(0.5);

    user->PetData().SetHasClaimed(true);
    Open();
    EXPECT_TRUE(IsShown("language")) << "a row of its own, or half of one";
    Tap("pet");
    Wait(0.5);
    const auto field = ui->GetTop()->sceneObject().GetComponentInChildren<InputField>();
    field->SetText("Muffin");
    Tap("ok");
    Wait(0.5);
    EXPECT_EQ(user->PetData().PetName(), "Muffin");
    std::string shown;
    for (const auto& text : ui->GetTop()->sceneObject().GetComponentsInChildren<Text>()) shown += text->GetText() + "|";
    EXPECT_NE(shown.find("Muffin|"), shown.npos);
    EXPECT_NE(shown.find("Mira|"), shown.npos);
}

TEST_F(SettingsDialog, LoggingOutIsAskedFirst) {
    Note<SocialManualLogin>([](const auto&) { return "login"; });
    Note<SocialLogout>([](const auto&) { return "logout"; });
    Note<GameAskForQuit>([](const auto&) { return "quit"; });
    Open();
    Tap("login");
    EXPECT_EQ(Seen(), "login ");
    Send(SocialProps::IsLoggedIn<NSocialFB>::Create(true));
    for (const bool isSure : {false, true}) {
        Tap("logout");
        Wait(0.5);
        const auto question = ui->GetTop().As<NCommonMessageDialog>();
        const auto answer = isSure ? question->buttonRightLabel : question->buttonLeftLabel;
        EXPECT_EQ(answer->GetText(), isSure ? "TID_UI_YES" : "TID_UI_NO");
        answer->sceneObject().GetComponentInParent<Button>()->Click();
        Wait(0.5);
        EXPECT_EQ(Seen(), isSure ? "logout " : "");
    }
    Tap("quit");
    EXPECT_EQ(Seen(), "quit ");
}
