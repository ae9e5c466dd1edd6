/*
 * Sends events to the game's logic, lets frames pass and checks what the player sees, gets or
 * keeps. The fixture joins the dialogs with a GameServer whose answers a test sets through Tell.
 * Note turns an event into a word and Seen returns the words gathered since it was last called, so
 * their order and number are checked together. Top names the dialog on the stack, and Tops the
 * notice that lies above it.
 */
#include "analytics/StartRecords.h"
#include "engine/web/Network.h"
#include "home/main/HomeEvents.h"
#include "network/ServerTest.h"
#include "runtime/NGameLogic.h"
#include "runtime/version/MainUpdateIntroductionDialog.h"
#include "ui/GameDialogs.h"
#include "userdata/UserDataEvents.h"

namespace {

struct GameLogic : GameDialogs {
    GameLogic() {
        NGameConfig::UseServer(server.address);
        user->SetUserName("Mira");
    }
    void LogIn() {
        // Two waits are needed: the first for the answer to Login, the second for whatever the
        // logic asks the server once it hears LoginFinished.
        NGameRuntime::Instance()->SetHasLoggedIn(true);
        NGameNetwork::Instance()->Login({}, "");
        ServerTest::Answers();
        Send(LoginFinished::Create());
        ServerTest::Answers();
    }
    std::string Top() const { return ui->GetTop() ? ui->GetTop()->dialogName() : ""; }
    std::string Tops() const {  // what lies above the stack
        const auto notice = ui->FindDialogFromTop<NGameDialogBase>();
        return notice ? notice->sceneObject().name : "";
    }
    GameServer server;
};

}  // namespace

TEST_F(GameLogic, DaysBeginAtFive) {
    // Three seconds before five the first log-in still finds a new day and the second finds the
    // same one. A frame counts as 0.1 seconds, so the 60 frames below last six seconds and pass
    // five o'clock once.
    SetClock("2024-03-04 04:59:57");
    Note<NormalDayRefresh>([](const auto&) { return "new"; });
    Note<NormalDayNotRefreshWhenLogin>([](const auto&) { return "same"; });
    Send(LoginFinished::Create());
    Send(LoginFinished::Create());
    EXPECT_EQ(Seen(), "new same ");
    Frames(60);
    EXPECT_EQ(Seen(), "new ");
}

TEST_F(GameLogic, PlayedTimeWaitsForANetwork) {
    Note<SaveOnlineTime>([](const auto& event) { return Format("{0}:{1}", event.reason, event.otherTime); });
    Network::SetReachability(NetworkReachability::None);
    // Fifty frames are five seconds. Without a network the pause sends nothing and keeps them in
    // the settings; after the return they go out as "login:5".
    Frames(50);
    Loop::Pause(true);
    EXPECT_EQ(Seen(), "");
    EXPECT_NE(Settings::GetText("UseronlineTimeStr"), "");
    Network::SetReachability(NetworkReachability::LocalNetwork);
    Loop::Pause(false);
    EXPECT_EQ(Seen(), "login:5 ");
    // 1205 frames are 120.5 seconds, and the report carries the full 120.
    Frames(1205);
    EXPECT_EQ(Seen(), "online:120 ");
}

TEST_F(GameLogic, APlayerWhoComesBackIsWelcome) {
    SetRows("game_config", {{{"ID", "1"}, {"PLAYER_BACK_TIME", "100"}, {"PLAYER_BACK_CHEST", "7"}}});
    SetRows("chest", {{{"ID", "7"}, {"ITEM_ID_1", "2"}, {"NUM_1", "5"}}});
    SetRows("item", {{{"ID", "2"}, {"TYPE", "gem"}}});
    // The absence is as long as PLAYER_BACK_TIME, 100, and that is already enough.
    user->SetLastOnlineTime(NTimeUtils::StableServerTime() - 100);
    Send(LoginFinished::Create());
    EXPECT_TRUE(user->isRegressUser());
    const long long gems = user->GetGems();
    Send(GetRegressReward::Create());
    // The second request must pay nothing: chest 7 holds five of item 2, a gem, and the gems grow
    // by five and not by ten.
    Send(GetRegressReward::Create());
    EXPECT_EQ(user->GetGems(), gems + 5);
}

TEST_F(GameLogic, HisPresentWaitsUntilHeTakesIt) {
    SetRows("game_config", {{{"ID", "1"}, {"PLAYER_BACK_TIME", "100"}}});
    user->SetIsRegressUser(true);  // and then he closed the game
    // An absence of 1 is far below 100 and would not mark him by itself, so the mark that is still
    // there comes from before.
    user->SetLastOnlineTime(NTimeUtils::StableServerTime() - 1);
    Send(LoginFinished::Create());
    EXPECT_TRUE(user->isRegressUser());
}

TEST_F(GameLogic, WhoeverPlaysElsewhereConnectsAgain) {
    Note<StartLogin>([](const auto&) { return "again"; });
    ui->PushDialog("Gallery");
    Send(ShowUserConflict::Create());
    // The back key must not close this message, because its button is the way to a new log-in.
    PressBack();
    Wait(0.5);
    const auto message = ui->GetTop();
    EXPECT_EQ(Top(), "Common_Message_text_Dialog");
    Send(ShowUserConflict::Create());  // another change that couldn't be saved
    EXPECT_EQ(ui->GetTop(), message);
    ui->GetTop()->sceneObject().GetComponentInChildren<Button>()->Click();
    EXPECT_EQ(Seen(), "again ");
}

TEST_F(GameLogic, WhoeverIsOfflineIsToldSo) {
    std::string answers;
    Send(CheckUserOffline::Create([&](bool isOnline) { answers += isOnline ? "online " : "offline "; }));
    // While the message is open the callback has not been called, so the text behind the dialog's
    // name is empty. Closing the message gives the answer.
    EXPECT_EQ(Top() + answers, "Common_Message_text_Dialog");
    PressBack();
    Wait(1);
    EXPECT_EQ(Top() + answers, "offline ");
}

TEST_F(GameLogic, NoticesOfNewerVersionsComeAtHome) {
    // Each row gives the server's update type, the notice right after the log-in and the notice
    // after coming home. The rows build on each other: the second expects nothing because the
    // first has just shown its suggestion.
    const struct {
        const char *type, *atOnce, *later;
    } cases[] = {{"SUGGEST_UPDATE", "", "Main_Recommend_Update_Dialog(Clone)"},
                 {"SUGGEST_UPDATE", "", ""},  // not so soon again
                 {"2", "", "Main_Compel_Update_Dialog(Clone)"},
                 {"NO_NEED_UPDATE", "", ""},
                 {"unknown", "", ""}};
    SetRows("game_config", {{{"ID", "1"}, {"RECOMMEND_UPDATE_GUIDE", "1000"}}});
    for (const auto& [type, atOnce, later] : cases) {
        server.Tell(Format(R"(add check_version {{"err_code":"OK","update_type":"{0}"}})", type));
        LogIn();
        EXPECT_EQ(Tops(), atOnce) << type;
        Send(CurrentlyEnterHome::Create());
        // The capture begins before the frames that open the notice, so a store opened by the
        // notice itself would be caught.
        const LogCapture log;
        Frames(3);
        EXPECT_EQ(Tops(), later) << type;
        Wait(0.1);
        EXPECT_FALSE(log.Has("Device: opens")) << "only a tap leads to the store";
        // The notice is removed by hand, or the next round would find it again and take it for its
        // own.
        if (const auto notice = ui->FindDialogFromTop<NGameDialogBase>()) notice->sceneObject().DestroyNow();
    }
}

TEST_F(GameLogic, ASaveOfANewerClientIsNotPlayed) {
    Send(UserDataLoaded::Create());
    EXPECT_EQ(Top(), "");
    EXPECT_EQ(user->MinSupportVersion(), 205);
    // The save was last played with 210, so the pair 210:206 counts and raises the least version
    // from 205 to 206. The entry "21o" is no number, and its 207 must not be taken.
    user->SetMaxPlayerLoginVersion(210);
    Send(ReceiveServeVersionMap::Create("209:205; 21o:207; 210:206"));
    Send(UserDataLoaded::Create());
    EXPECT_EQ(user->MinSupportVersion(), 206);
    EXPECT_EQ(ui->DumpUIStack(), "Main_Edition_Error_Dialog\n");
}

TEST_F(GameLogic, OnlyWhatIsNewIsIntroduced) {
    // The rows stand out of order on purpose. After entry 1 both 2 and 3 are new and are merged:
    // the text comes from 3, the giveaway 7 from 2. Entry 1's own giveaway 9 is not given again.
    SetRows("version_update", {{{"ID", "1"}, {"GIVEAWAY_ID", "9"}, {"GIVEAWAY_NUM", "1"}},
                               {{"ID", "3"}, {"SHOW_UPDATE", "1"}, {"UPDATE_DESC_ANDROID", "attic"}},
                               {{"ID", "2"}, {"GIVEAWAY_ID", "7"}, {"GIVEAWAY_NUM", "4"}}});
    const auto next = [] {
        const auto entry = MutableUpdateEntry::Next();
        return Format("{0} {1} {2}", entry.ShowUpdate, entry.UpdateDesc, entry.GiveawayId);
    };
    user->SetUpdateIntroductionEntryId(1);
    EXPECT_EQ(next(), "1 attic 7");
    // The first call has moved the player's entry on, so nothing is left. The two blanks enclose
    // the empty description.
    EXPECT_EQ(next(), "0  0");
    user->SetUpdateIntroductionEntryId(9);  // played with a newer version
    EXPECT_EQ(next(), "0  0");
    user->SetUpdateIntroductionEntryId(-1);
    // From -1 the introduction still shows, but the giveaway is 0 although entries 1 and 2 have
    // one.
    EXPECT_EQ(next(), "1 attic 0");
}
