// The tournament of those who have won all levels: who takes part, which levels he plays, his points and his prize.
#include "events/framework/NActivityLogic.h"
#include "events/framework/NCalenderLogic.h"
#include "events/tournaments/ContestTest.h"
#include "events/tournaments/elite/EliteTournamentEvents.h"
#include "events/tournaments/elite/NEliteLevelHelper.h"
#include "events/tournaments/elite/NEliteTournamentHelper.h"
#include "events/tournaments/elite/NEliteTournamentLogic.h"
#include "events/tournaments/ranks/UIRankData.h"
#include "runtime/GameEvents.h"

namespace {

using Elite = NEliteTournamentHelper;

// Plays the tournament for winners of all levels against a test server, from opening over points
// and rank to the prize and the next run. Events are sent to the logics, Answers lets the replies
// arrive, and State and Look turn the result into text for comparison. Looking has effects: it
// stores the rank while the event runs, and it settles the event once that is over. The last tests
// need no server list and check how level lists are read and how endless levels are chosen.
struct Masters : ContestTest {
    Masters() {
        SetRows("chest", {{{"ID", "7"}, {"ITEM_ID_1", "1"}, {"NUM_1", "100"}}});
        SetRows("feature", {{{"ID", "1"}, {"IS_EVENT_LINE", "1"}}});
        SetRows("game_config", {{{"ID", "1"}, {"ALL_PASS_ELITE_TOURNAMENT_MIN_PERIOD", "86400"}}});
        SetRows("m3_level", {{{"ID", "1"}}, {{"ID", "2"}}});
        // The tables are linked by numbers: event 22 has parameter 1, which is the
        // all_pass_tournament row, and that leads to tournament 5 with the list "masters" and
        // chest 7. A change of one number breaks the chain.
        SetRows("event", {{{"ID", "22"},
                           {"TYPE", "all_pass_tournament"},
                           {"EVENT_PARAM", "1"},
                           {"IS_WORK", "1"},
                           {"RES_NAME", "masters"},
                           {"EVENT_TYPE", "0"}}});
        SetRows("all_pass_tournament", {{{"ID", "1"}, {"TOURNAMENT_ID", "5"}, {"ELITE_LINE_ID", "1"}}});
        SetRows("tournament", {{{"ID", "5"},
                                {"TYPE", "common"},
                                {"RANK_ID", "masters"},
                                {"PALYER_NUM", "4"},
                                {"ROBOT_ID_1", "-1"},
                                {"CHEST_1", "7"},
                                {"CHEST_2", "-1"},
                                {"CHEST_3", "7"}}});
        StartLogic();
        for (const ClassInfo* logic :
             {&NActivityLogic::StaticClass(), &NCalenderLogic::StaticClass(), &NEliteTournamentLogic::StaticClass()})
            NGameRuntime::Instance()->AddLogicInactive(*logic)->sceneObject().SetActive(true);
        // The level table above has two rows, so level 2 means that all are won. It is set before
        // going online, when the event is opened.
        user->SetFinishedLevel(2);
        ComeOnline();
    }
    // Hides the base method to add a homecoming, on which the logic closes an old run or opens a
    // new one. Wait(0) is therefore useful too: it brings the homecoming without moving the clock.
    void Wait(int days) {
        ContestTest::Wait(days);
        Send(GameToHome());
        Answers();
    }
    void Win(int points) {
        Send(AddRankScore::Create(points, "play"));
        Answers();
    }
    std::string State() {
        const auto& data = Elite::EventData();
        // The two ranks are joined by a hyphen, so "rank2-1" is a climb from 2 to 1, and
        // "rank-1--1" means that both are -1, no rank yet.
        return Format("{0} {1} score{2} rank{3}-{4}", ToText(data.State()), data.UniqueId(), data.Score(),
                      data.LastSelfRank(), data.CurSelfRank());
    }
    // As the rank dialog does.
    std::string Look() {
        Send(NEliteTourEvent::RequestRankList::Create(
            [this](const std::shared_ptr<UIRankData>& list) {
                seen += list ? "" : "none";
                for (size_t i = 0; list && i < list->rankList.size(); ++i)
                    seen += Format("{0}:{1} ", list->rankList[i]->rank, list->rankList[i]->score);
                if (!list) return;
                const int rank = static_cast<int>(list->selfRank);
                // While the event runs, the rank is just synchronized. Once it is settling, the
                // rank has to be updated before the award is requested, because the award depends
                // on it.
                if (!Elite::IsEventSettling()) return Elite::EventData().SyncRank(rank);
                Elite::EventData().UpdateRank(rank);
                Send(NEliteTourEvent::TryToReceiveRankAward());
            },
            Elite::EventData().RankSubId()));
        Answers();
        return Seen();
    }
    // Coins held back for a later display are added, so a prize counts whether or not it has been
    // shown.
    long long Coins() const { return user->GetCoins() + user->GetCoinsDelay(); }
};

}  // namespace

// Ada's 9 points first put the player second. His second win brings him to 10 and first place.
// Nine days after 4 January the run is closed, and the one of 11 January has to wait until Look
// has settled the old one.
TEST_F(Masters, IsWonOnceHoweverLongThePlayerSleeps) {
    EXPECT_EQ(State(), "Open 20270104 score0 rank-1--1");
    server.Tell("score masters 9 Ada");
    EXPECT_EQ(Look(), "1:9 2:0 3:0 4:0 ") << "where he would come";
    EXPECT_TRUE(Elite::EventData().NotInRank());
    Win(5);
    EXPECT_EQ(State(), "Open 20270104 score5 rank2-2");
    // The last rank comes from looking and the current one from winning. So the next win gives
    // 2-1, while a player who has never looked keeps -1 as his last rank.
    Look();
    Win(5);
    EXPECT_EQ(State(), "Open 20270104 score10 rank2-1");
    Win(0);
    EXPECT_EQ(Elite::EventData().Score(), 10);

    Wait(9);
    EXPECT_EQ(State(), "Close 20270104 score10 rank2-1") << "the next one waits until this one is settled";
    // Points that come after the end are dropped: the final list below still has 10, not 15.
    Win(5);
    EXPECT_EQ(Look(), "1:10 2:9 3:0 4:0 ");
    EXPECT_EQ(Coins(), 100);
    EXPECT_EQ(State(), "Open 20270111 score0 rank-1--1");
    EXPECT_EQ(Look(), "1:0 2:0 3:0 4:0 ") << "nothing of the old points";
    EXPECT_EQ(Coins(), 100);
}

TEST_F(Masters, PointsWonWithoutAConnectionCountFromTheNextLogIn) {
    NGameRuntime::Instance()->SetHasLoggedIn(false);
    // Without a log-in the points stay with the player. They reach the list when he comes online,
    // which gives him score 5 and rank 1.
    Win(5);
    ComeOnline();
    EXPECT_EQ(State(), "Open 20270104 score5 rank-1-1");
    // Both clocks have to move by the same 9 * 86400 = 777600 seconds. Wait(9) isn't used, as the
    // log-in must come before the homecoming here.
    Clock::Advance(86'400 * 9);
    server.Tell("clock +777600");
    ComeOnline();
    Wait(0);
    Look();
    EXPECT_EQ(Coins(), 100);
    EXPECT_EQ(State(), "Open 20270111 score0 rank-1--1");
    EXPECT_EQ(Look(), "1:0 2:0 3:0 4:0 ") << "who logs in after the end brings nothing into the next one";
}

TEST_F(Masters, WhoWasAwayForTooLongGetsNothingAndPlaysAgain) {
    Win(5);
    // 28 days after 4 January is 1 February. The old run is given up without a settlement, so rank
    // 1 pays nothing and the new run opens at once.
    Wait(28);
    EXPECT_EQ(State(), "Open 20270201 score0 rank-1--1");
    EXPECT_EQ(Coins(), 0);
}

TEST_F(Masters, OpensOnlyToWhoHasWonAllLevelsThatThereAre) {
    const auto stateWith = [this](int released) {
        OnlineLevelInfos infos;
        infos.AddLevelInfo(user->abTestGroup(), released);
        // Without the reset a running event would stay open whatever the new level count says, as
        // the second half of the test shows.
        Elite::EventData().DebugReset();
        Send(NEliteTourEvent::LevelInfosGetDebug::Create(infos));
        return ToText(Elite::EventData().State());
    };
    EXPECT_EQ(stateWith(3), "Close");
    EXPECT_EQ(stateWith(1), "Open") << "the game has two, and he has won them";
    OnlineLevelInfos more;
    more.AddLevelInfo(user->abTestGroup(), 3);
    Send(NEliteTourEvent::LevelInfosGetDebug::Create(more));
    EXPECT_TRUE(Elite::IsEventRunning()) << "new levels wait for its end";
    EXPECT_FALSE(Elite::IsNewLevelDelay());
    Wait(7);
    // The question uses up its own answer: the first call after the end gives true, the next one
    // false. Code that asks twice for one decision would get it wrong.
    EXPECT_TRUE(Elite::IsNewLevelDelay());
    EXPECT_FALSE(Elite::IsNewLevelDelay());
}

TEST_F(Masters, TheListOfLevelsIsNoJson) {
    OnlineLevelInfos infos;
    EXPECT_TRUE(infos.ReadEncodedJsonString("{_i_=[_{_g_=1+_m_=900}_+_{_g_=2}_+_{_g_=1+_m_=5}_]}"));
    // Group 1 is listed twice, with 900 and with 5, and 900 stands. Group 2 has no maximum, which
    // reads as -1, the same as a group that is missing.
    EXPECT_EQ(infos.GetMaxLevel(1), 900);
    EXPECT_EQ(infos.GetMaxLevel(2), -1);
    for (const char* broken : {"", "{_i_=[_{_g_=1", "{_i_=[7]}", "{_i_=[_{_g_=1+_m_=900}_"})
        EXPECT_FALSE(infos.ReadEncodedJsonString(broken)) << broken;
    // A failed read leaves the earlier content untouched. A good one replaces it, so the empty
    // list further down removes group 1.
    EXPECT_EQ(infos.GetMaxLevel(1), 900);
    OnlineLevelInfos copy;
    EXPECT_TRUE(copy.ReadEncodedJsonString(infos.ToEncodedJsonString()));
    EXPECT_EQ(copy.ToEncodedJsonString(), infos.ToEncodedJsonString());
    EXPECT_TRUE(copy.ReadEncodedJsonString("{_i_=[]}"));
    EXPECT_EQ(copy.GetMaxLevel(1), -1);
}

// A hundred levels are listed. Those behind them are as hard as the loop asks for.
TEST_F(Masters, LevelsNeverEndAndDontComeTwiceInARow) {
    // With 2, a level file must not come back within the next two levels. That decides what 103
    // and 104 get below.
    SetRows("game_config", {{{"ID", "1"}, {"ELITE_LEVEL_UNREPEAT", "2"}}});
    SetRows("elite_line", {{{"ID", "1"}, {"LEVEL_1", "61"}, {"LOOP_TYPE", "3"}}});
    SetRows("elite_m3_level", {{{"ID", "61"}, {"LEVEL_FILE", "listed"}, {"HARD_LEVEL", "1"}}});
    const auto band = [](const char* order, const char* least, const char* most) {
        return Row{{"ID", order},
                   {"GROUP", "3"},
                   {"ORDER", order},
                   {"EXPECT_PASS_RATE_MIN", least},
                   {"EXPECT_PASS_RATE_MAX", most},
                   {"HARD_LEVEL", order}};
    };
    // Given in the wrong order on purpose of the check: level 101 must take the band with ORDER 1,
    // and 102 the one with ORDER 2.
    SetRows("elite_m3_level_loop", {band("2", "90", "100"), band("1", "0", "50")});
    const auto main = [](const char* file, const char* passRate, const char* isUsed = "1") {
        return Row{{"ID", file}, {"LEVEL_FILE", file}, {"PASS_RATE", passRate}, {"IS_ELITE_LOOP_LEVEL", isUsed}};
    };
    // File 4 has the same pass rate as file 2 but is not marked for the loop, so it must not turn
    // up in the results.
    SetRows("m3_level", {main("1", "25"), main("2", "5"), main("3", "10"), main("4", "5", "0"), main("5", "20")});

    const auto level = [](int number) {
        const auto data = NEliteLevelHelper::GetLevelFile(number, 1);
        return data ? Format("{0} {1} {2}", *data->_levelFile, data->_hardLevel, data->NotFind) : "none";
    };
    EXPECT_EQ(level(1), "listed 1 False");
    // Level 2 lies within the first hundred but has no entry, and the loop does not fill such a
    // gap.
    EXPECT_EQ(level(2), "none");
    // Both levels ask for band 1, which files 2 and 3 fit. Which comes first is left open, hence
    // the set, but they must differ, as 101 is within two levels of 103.
    std::set<std::string> hard{level(101), level(103)};
    EXPECT_EQ(hard, (std::set<std::string>{"2 1 False", "3 1 False"}));
    EXPECT_EQ(level(102), "1 2 False");
    // File 1 was used for 102, two levels before, so it is barred. File 5 is taken though it
    // doesn't fit the band, and NotFind says so.
    EXPECT_EQ(level(104), "5 2 True") << "the nearest of those not played lately";
    // The bands take turns from 101 on: odd numbers get the first, even ones the second, so 106
    // has hardness 2.
    EXPECT_EQ(NEliteLevelHelper::GetHardLevel(106, 1), 2);
    SetRows("elite_m3_level_loop", {});
    EXPECT_EQ(level(101), "none");
}
