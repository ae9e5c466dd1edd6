/*
 * Checks how the game deals with social accounts: the reward for connecting, the invitation to log
 * in, the friends task and the return of a former account. The fixture fills tables and settings,
 * then starts NSocialLogic, and from there the tests talk to it by events. Results are read from
 * the top dialog, the player's gems, or the texts that Note makes of events and Seen hands back.
 */
#include "engine/device/DesktopSdk.h"
#include "engine/device/Settings.h"
#include "events/rewards/tasks/TaskRoad.h"
#include "home/main/PopEvents.h"
#include "sdk/AccountDialogs.h"
#include "sdk/NSocialLogic.h"
#include "ui/GameDialogs.h"

namespace {

struct Accounts : GameDialogs {
    Accounts() {
        SetRows("game_config", {{{"ID", "1"}, {"FB_GEM_REWARD", "50"}, {"FB_LOGIN_GUIDE", "10"}}});
        SetRows("item", {{{"ID", "2"}, {"TYPE", "gem"}}});
        Settings::Set("Facebook.social.id", "1234");  // used before on this device
        // The logic starts last, so that it finds the tables and the stored id already in place.
        StartLogic<NSocialLogic>();
    }
    std::string Top() const { return ui->GetTop() ? ui->GetTop()->dialogName() : ""; }
    // What the queue gets for an answer.
    std::string Pop(PopEvent what) {
        // Three outcomes are kept apart: a name when the trigger got a dialog, "none" when it got
        // a null one, and this text when it was not called at all.
        std::string answer = "no answer";
        Send(TryPopDialog{.eventType = what, .trigger = [&](Ref<NGameDialogBase> dialog) {
                              answer = dialog ? dialog->dialogName() : "none";
                          }});
        return answer;
    }
};

}  // namespace

TEST_F(Accounts, ConnectingIsRewardedOnce) {
    const long long gems = user->GetGems();
    Note<SocialProps::HasSocialConnectRewarded>([](const auto& event) { return event.hasReward ? "open" : "taken"; });
    Send(SocialConfirmLogIn::Create(NSocialPlatformType::Facebook, true, ""));
    ASSERT_EQ(Top(), "Main_Get_Reward_Dialog");
    // The second login comes while the reward dialog is still open, and that dialog is then closed
    // twice; the gems must still rise by 50 once, not by 100.
    Send(SocialConfirmLogIn::Create(NSocialPlatformType::Facebook, true, ""));
    const auto dialog = ui->GetTop();
    dialog->OnClose();
    dialog->OnClose();
    Wait(1);
    EXPECT_EQ(user->GetGems(), gems + 50);
    EXPECT_EQ(Seen(), "open taken ");
    Send(SocialConfirmLogIn::Create(NSocialPlatformType::Facebook, true, ""));
    EXPECT_EQ(Top(), "");
}

TEST_F(Accounts, PlayersAreInvitedOnce) {
    // One level below FB_LOGIN_GUIDE, which is 10, nothing is offered; at 10 the device must also
    // support a login.
    user->SetLevel(9);
    EXPECT_EQ(Pop(PopEvent::fb_guide), "none");
    user->SetLevel(10);
    EXPECT_EQ(Pop(PopEvent::fb_guide), "none") << "this device has nothing to log in with";
    DesktopSdk::Get().SetAnswer("SocialWrapper.isSupportLogin", true);
    EXPECT_EQ(Pop(PopEvent::fb_guide), "Main_FB_Guide_Dialog");
    ui->ClearDialogsTillLevel(0);
    EXPECT_EQ(Pop(PopEvent::fb_guide), "none");
    EXPECT_EQ(Pop(PopEvent::fb_bind_reward), "no answer") << "nobody has logged in";
}

TEST_F(Accounts, ATaskForFriendsAsksWhoHasNone) {
    Note<SocialManualLogin>([](const auto& event) { return ToText(event.fromWhere); });
    for (const char* button : {"buttonLeftLabel", "buttonRightLabel"}) {
        GoToTask("Main_Friend_Dialog", {});
        Wait(1);
        Tap(button);
        Wait(1);
    }
    // Both buttons were tapped, each in a freshly opened dialog, but only one of them asks for a
    // login.
    EXPECT_EQ(Seen(), "daily_task ");
}

TEST_F(Accounts, TheGameStartsAlsoWhenAFormerAccountNeverAnswers) {
    DesktopSdk::Get().SetAnswer("SocialWrapper.isSupportLogin", true);
    DesktopSdk::Get().SetAnswer("SocialWrapper.login", NativeValue());
    std::string answers;
    Send(SocialRetriveLogin::Create([&](NSocialPlatformType platform) { answers += ToText(platform); }));
    Wait(10);
    // The login is still waited for here; after the second wait it is given up and the caller
    // hears None, so the start can go on.
    EXPECT_EQ(answers, "");
    Wait(10);
    EXPECT_EQ(answers, "None");
}
