// What pops up by itself at home, one after the other.
#include "engine/web/Network.h"
#include "home/main/HomeEvents.h"
#include "home/main/NPopDialogLogic.h"
#include "home/rooms/RoomEvents.h"
#include "home/story/StoryEvents.h"
#include "tables/MainTables.h"
#include "tables/SetRows.h"
#include "ui/GameDialogs.h"
#include "ui/common/NCommonMessageDialog.h"
#include "ui/widgets/NMainWaitingDialog.h"
#include "userdata/Payout.h"

namespace {

struct PopUps : GameDialogs {
    PopUps() { Network::SetReachability(NetworkReachability::None); }  // no log-in to wait for

    // Rows of one moment. Their owners open a dialog, except that of "bank", who has nothing to show, and that of
    // "daily_pack", who needs time. Nobody owns "rate_us".
    void Run(const std::vector<std::pair<const char*, const char*>>& events) {
        std::vector<Row> rows;
        const std::string condition = ToText(moment);
        for (const auto& [event, eat] : events) {
            static constexpr const char* numbers[] = {"1", "2", "3", "4", "5", "6"};
            const char* number = numbers[rows.size()];
            rows.push_back(
                {{"ID", number}, {"CONDITION", condition}, {"EVENT", event}, {"EAT", eat}, {"ORDER", number}});
        }
        SetRows("pop_dialog", rows);
        Note<PopEnterOrExitCondition>([](const auto& event) { return event.isEnter ? "in" : "out"; });
        Note<PopDialogsFinish>([](const auto&) { return "finish"; });
        Note<TryPopDialog>([this](const auto& event) {
            if (event.eventType == PopEvent::daily_pack) {
                event.holdQuene();
                later = event.trigger;
            } else if (event.eventType == PopEvent::bank) {
                event.trigger({});
            } else if (event.eventType != PopEvent::rate_us && event.eventType != PopEvent::after_level_animation) {
                event.trigger(NCommonMessageDialog::Show(false, {}));
            }
            return ToText(event.eventType);
        });
        NUIManager::Instance()->PushDialog("Gallery");
        StartLogic<NPopDialogLogic>();
        Enter();
    }
    void Enter() { Send(PopDialogEvents::PopCondition::Create(moment)); }
    void Close() const { ui->GetTop()->OnClose(), Wait(1); }

    PopCondition moment = PopCondition::enter_home;
    std::function<void(Ref<NGameDialogBase>)> later;
};

}  // namespace

TEST_F(PopUps, ComeOneAfterTheOther) {
    Run({{"rate_us", "0"},
         {"bank", "0"},
         {"story_mail", "2"},
         {"fb_guide", "2"},
         {"daily_pack", "0"},
         {"beat_level", "0"}});
    EXPECT_EQ(Seen(), "in rate_us bank story_mail ");
    EXPECT_TRUE(NPopDialogLogic::ShowingPopDialog());
    Close();
    EXPECT_EQ(Seen(), "daily_pack ") << "fb_guide only comes when nothing else has shown";
    Wait(5);
    later({});
    EXPECT_EQ(Seen(), "beat_level ");
    later({});
    EXPECT_EQ(Seen(), "") << "one answer counts";
    Close();
    EXPECT_EQ(Seen(), "out finish ");
    EXPECT_FALSE(NPopDialogLogic::ShowingPopDialog());
}

TEST_F(PopUps, DontWaitForOneWhoHasEnded) {
    Run({{"daily_pack", "0"}, {"beat_level", "0"}});
    EXPECT_EQ(Seen(), "in daily_pack ");
    later = {};  // with the dialog that was to open it, for instance
    Wait(0.1);
    EXPECT_EQ(Seen(), "beat_level ");
}

TEST_F(PopUps, EndWithTheFifthOrOneThatSaysSo) {
    Run({{"story_mail", "0"},
         {"seven_days", "0"},
         {"monopoly", "0"},
         {"beat_level", "0"},
         {"fb_guide", "0"},
         {"daily_quest", "0"}});
    for (int i = 0; i < 4; ++i) Close();
    EXPECT_EQ(Seen(), "in story_mail seven_days monopoly beat_level out fb_guide ");
    Close();
    EXPECT_EQ(Seen(), "finish ");
}

// Also what follows a window counts. He is home again when his main screen opens.
TEST_F(PopUps, ThatOnlyTellWaitOnceThreeHaveShown) {
    Run({{"story_mail", "0"}, {"new_feature", "3"}, {"seven_days", "0"}, {"festival_detail", "3"}, {"monopoly", "0"}});
    EXPECT_FALSE(NPopDialogLogic::HasSeenEnough());
    ui->GetTop()->ClosedEvent.Add([this] { ui->PushDialog("Common_Message_text_Dialog"); });
    Close();
    for (int i = 0; i < 4; ++i) Close();
    EXPECT_EQ(Seen(), "in story_mail new_feature seven_days monopoly out finish ");
    EXPECT_TRUE(NPopDialogLogic::HasSeenEnough());
}

TEST_F(PopUps, OfTheHomeFollowThoseOfTheLogIn) {
    Network::SetReachability(NetworkReachability::LocalNetwork);
    Run({{"story_mail", "0"}});
    Wait(1);
    EXPECT_EQ(Seen(), "in ");
    Wait(5);
    EXPECT_EQ(Seen(), "story_mail ") << "nobody has answered";
}

TEST_F(PopUps, ComeWhenTheRewardsOfTheLastHaveLanded) {
    Run({{"story_mail", "0"}, {"fb_guide", "0"}});
    SetRows("item", {{{"ID", "2"}, {"TYPE", "gem"}}});
    auto reward = Payout::Grant(2, 5, "mail");
    Close();
    EXPECT_EQ(Seen(), "in story_mail ");
    ui->PushDialog("Common_Message_text_Dialog");  // the player looks at something else
    reward = {};
    Wait(3);
    EXPECT_EQ(Seen(), "");
    Close();
    EXPECT_EQ(Seen(), "fb_guide ");
}

TEST_F(PopUps, WaitForWhatTheLastOneLeadsTo) {
    Run({{"story_mail", "0"}, {"fb_guide", "0"}});
    ui->GetTop()->ClosedEvent.Add([] { NMainWaitingDialog::ShowWaiting(); });  // its page is loaded first
    Close();
    ui->PushDialog("Common_Message_text_Dialog");
    NMainWaitingDialog::HideWaiting();
    Wait(1);
    EXPECT_EQ(Seen(), "in story_mail ");
    Close();
    EXPECT_EQ(Seen(), "fb_guide ");
}

TEST_F(PopUps, OfTwoMomentsDontLieAboveEachOther) {
    Run({{"story_mail", "0"}});
    const auto first = ui->GetTop();
    Enter();
    Wait(1);
    EXPECT_EQ(ui->GetTop(), first);
    EXPECT_EQ(Seen(), "in story_mail in ");
    ui->PopDialog(first, [this] { ui->PushDialog("Common_Message_text_Dialog"); });
    Wait(2);
    EXPECT_EQ(Seen(), "") << "nor above what the first one leads to";
    Close();
    Close();
    EXPECT_EQ(Seen(), "out story_mail out finish ");
}

TEST_F(PopUps, AStoryEndsThemForGood) {
    Run({{"story_mail", "0"}, {"fb_guide", "0"}});
    bool isRunning = true;
    NEventManager::Instance()->Listen<HasStoryRunning>([&](const auto& event) { event.callback(isRunning); });
    Close();
    EXPECT_EQ(Seen(), "in story_mail out finish ");
    EXPECT_FALSE(NPopDialogLogic::ShowingPopDialog());
    Enter();
    EXPECT_EQ(Seen(), "in out ");
    isRunning = false;
    Enter();
    ui->ClearDialogs();  // a level begins
    Wait(1);
    EXPECT_EQ(Seen(), "in story_mail out finish ");
}

// The next homecoming may have a story, too.
TEST_F(PopUps, ThatAStoryKeepsBackComeBehindIt) {
    bool isRunning = true;
    NEventManager::Instance()->Listen<HasStoryRunning>([&](const auto& event) { event.callback(isRunning); });
    moment = PopCondition::m3_pass;
    Run({{"story_mail", "0"}});
    ui->PushDialog("Main_Dialog");
    Send(StoryEnd::Create("new_mail"));
    isRunning = false;
    Wait(1);
    ui->PushDialog("Common_Message_text_Dialog");  // which it leads to
    Wait(3);
    EXPECT_EQ(Seen(), "in out in out ") << "those of a moment without any, too";
    Close();
    EXPECT_EQ(Seen(), "") << "another story may follow";
    bool isOwn = false, isDone = true;
    NEventManager::Instance()->Listen<IsInOwnHome>([&](const auto& event) { event.callback(isOwn, nullptr); });
    NEventManager::Instance()->Listen<IsPlayingAllFinishAnim>([&](const auto& event) { event.callback(isDone); });
    Wait(3);
    EXPECT_EQ(Seen(), "") << "he visits a friend";
    isOwn = true;
    Wait(3);
    EXPECT_EQ(Seen(), "") << "his room is celebrated";
    isDone = false;
    Wait(3);
    EXPECT_EQ(Seen(), "in story_mail ");
}

TEST_F(PopUps, EndWhenTheirButtonLeadsToALevel) {
    Run({{"story_mail", "0"}, {"fb_guide", "0"}});
    ui->PopDialog(ui->GetTop(), [this] { ui->PushDialog("Game_Start_Dialog"); });
    Wait(2);
    EXPECT_EQ(Seen(), "in story_mail out finish ");
}

TEST_F(PopUps, WaitForWhatMovesAfterALevel) {
    std::function<void()> old, release;
    int holders = 2;
    NEventManager::Instance()->Listen<AfterLevelAnimation>([&](const auto& event) {
        for (int i = 0; i < holders; ++i) event.retain();
        old = std::exchange(release, event.release);
    });
    Run({{"after_level_animation", "0"}, {"fb_guide", "2"}});
    release(), Wait(1);
    EXPECT_EQ(Seen(), "in after_level_animation ");
    release(), Wait(1);
    EXPECT_EQ(Seen(), "fb_guide ") << "that took nobody's turn";
    Close();
    holders = 1;
    Enter(), Seen();
    Enter(), Wait(1), Seen();  // the home is entered anew before the first one has let go
    release(), old(), Wait(1);
    EXPECT_EQ(ui->GetTop()->dialogName(), "Common_Message_text_Dialog");
}

// His presents fill the first log-in of each day, or a story does, and then he may lose his level.
TEST_F(PopUps, ThatWaitAtTheLogInComeAfterALevel) {
    LoadGameRows("pop_dialog");
    const auto rows = NTableManager::GetPopDialog().entries();
    const auto comes = [&](PopCondition condition, PopEvent event) {
        return std::ranges::any_of(rows,
                                   [&](const auto& row) { return row.Condition == condition && row.Event == event; });
    };
    for (const auto& row : rows) {
        const bool waits = row.Condition == PopCondition::logged_in && row.Eat > 1;
        EXPECT_TRUE(!waits || comes(PopCondition::m3_pass, row.Event)) << ToText(row.Event);
    }
    for (const PopEvent present : {PopEvent::regress_reward, PopEvent::eight_days, PopEvent::weekend_reward})
        EXPECT_TRUE(comes(PopCondition::m3_fail, present)) << ToText(present);
}
