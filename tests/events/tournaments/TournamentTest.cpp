// The Plane Cup from its first point to the next league, and the opponents that the game plays itself.
#include "analytics/EventRecords.h"
#include "events/framework/NActivityLogic.h"
#include "events/framework/NCalenderLogic.h"
#include "events/tournaments/ContestTest.h"
#include "events/tournaments/NTourRankDataTool.h"
#include "events/tournaments/NTournamentHelper.h"
#include "events/tournaments/NTournamentLogic.h"
#include "events/tournaments/ranks/UIRankData.h"
#include "home/main/PopEvents.h"
#include "tables/TournamentTables.h"
#include "userdata/queries/TableReload.h"
#include "userdata/tournaments/NTournamentData.h"

namespace {

// Plays the Plane Cup against a test server through scoring, closing, prize and promotion, and
// tests the list tools for robots and races on their own. League builds a table row with five
// places, of which two go up and those from the fourth on go down. Cup sets two such leagues in
// one weekly event, and its helpers send a score or a list request and wait for the answers. A
// closed cup has to be settled before the next one opens, so the order of waiting, completing and
// checking matters.
Row League(const char* id, const char* list) {
    return {{"ID", id},          {"TYPE", "common"},   {"RANK_ID", list},       {"ORDER", id},
            {"PALYER_NUM", "5"}, {"DIVISION_UP", "2"}, {"DIVISION_DOWN", "4"},  {"ROBOT_ID_1", "-1"},
            {"CHEST_1", "7"},    {"CHEST_2", "-1"},    {"GUARANTEE_CHEST", "8"}};
}

struct Cup : ContestTest {
    Cup() {
        // The two chests pay different sums, 100 and 5, so the coins alone tell which of them was
        // opened.
        SetRows("chest", {{{"ID", "7"}, {"ITEM_ID_1", "1"}, {"NUM_1", "100"}},
                          {{"ID", "8"}, {"ITEM_ID_1", "1"}, {"NUM_1", "5"}}});
        SetRows("feature", {{{"ID", "1"}, {"IS_TOURNAMENT", "1"}, {"IS_EVENT_LINE", "1"}}});
        SetRows("tournament", {League("1", "bronze"), League("2", "silver")});
        SetRows("event", {{{"ID", "34"},
                           {"TYPE", "tournament"},
                           {"EVENT_PARAM", "1;2"},
                           {"IS_WORK", "1"},
                           {"EVENT_TYPE", "2"},
                           {"START_DAY", "1"},
                           {"END_DAY", "1"}}});
        StartLogic();
        StartLogic<NActivityLogic>();
        StartLogic<NCalenderLogic>();
        StartLogic<NTournamentLogic>();
        server.Tell("open bronze 7");
        ComeOnline();
    }
    void Score(int points) {
        Send(AddTournamentScore::Create(points));
        Answers();
    }
    std::string State() {
        const auto& data = user->tournamentData();
        return Format("{0} {1} league{2} score{3} rank{4}", ToText(NTournamentHelper::TournamentState),
                      data.EventUniqueId(), data.TournamentId(), data.score(), data.CurSelfRank());
    }
    // An empty id asks for the list of the running cup. After the end, the id of the last list has
    // to be given. A failed request gives no list and is written as "none".
    std::string List(const std::string& id = "") {
        const auto owner = NGameRuntime::GetLogic<NTournamentLogic>();
        Send(RequestTournamentRank::Create(owner, id, [this](const std::shared_ptr<UIRankData>& list) {
            seen += list ? "" : "none";
            for (size_t i = 0; list && i < list->rankList.size(); ++i)
                seen += Format("{0}:{1} ", list->rankList[i]->rank, list->rankList[i]->score);
        }));
        Answers();
        return Seen();
    }
};

}  // namespace

TEST_F(Cup, IsWonOnceAndTheNextOneBeginsInTheLeagueAbove) {
    EXPECT_EQ(State(), "OPEN 20270104 league1 score0 rank-1");
    Score(5);
    EXPECT_EQ(State(), "OPEN 20270104 league1 score5 rank1");
    server.Tell("score bronze 9 Ada");
    // Ada's points are on the server, but the player's rank doesn't change until something makes
    // the logic ask. The entry to the home screen does so, and 1 becomes 2.
    Send(PopEnterOrExitCondition::Create(PopCondition::logged_in, true));
    Answers();
    EXPECT_EQ(State(), "OPEN 20270104 league1 score5 rank2");
    EXPECT_EQ(List(), "1:9 2:5 3:0 4:0 5:0 ");
    Score(5);

    Wait(8);
    EXPECT_EQ(State(), "CLOSE 20270104 league1 score10 rank1") << "the next cup waits until this one is settled";
    EXPECT_EQ(List(user->tournamentData().lastRankId()), "1:10 2:9 3:0 4:0 5:0 ");
    // Settles twice with the same values. The second call must pay nothing, so the coins stay at
    // 100 instead of 200.
    for (int i = 0; i < 2; ++i) Send(TournamentComplete::Create(1, 10));
    EXPECT_EQ(user->GetCoins() + user->GetCoinsDelay(), 100);
    // First place is within the two that go up, so the next cup is in league 2. It has the date of
    // Monday, 11 January, although it opens on the 12th.
    EXPECT_EQ(State(), "OPEN 20270111 league2 score0 rank-1");
}

TEST_F(Cup, TwoContestsThatBeginOnOneDayAreNotTheSame) {
    Score(5);
    // Event 34 is switched off and 44 begins on the same day, so both have the date 20270104. The
    // date alone can't tell the settled cup from the new one.
    SetRows("event", {{{"ID", "34"}, {"TYPE", "tournament"}, {"IS_WORK", "0"}},
                      {{"ID", "44"},
                       {"TYPE", "tournament"},
                       {"EVENT_PARAM", "2"},
                       {"IS_WORK", "1"},
                       {"EVENT_TYPE", "2"},
                       {"START_DAY", "1"},
                       {"END_DAY", "1"}}});
    Send(GroupTableReloaded());
    EXPECT_EQ(State(), "CLOSE 20270104 league1 score5 rank1") << "its prize is still to be taken";
    Send(TournamentComplete::Create(1, 5));
    EXPECT_EQ(State(), "OPEN 20270104 league2 score0 rank-1");
    // A further update must not take the new cup for the one just settled. It stays open and
    // counts the 3 points.
    Send(UpdateTournamentState());
    Score(3);
    EXPECT_EQ(user->tournamentData().score(), 3);
    EXPECT_TRUE(user->tournamentData().IsOpen());
}

TEST_F(Cup, OneWhoseRowIsGoneGoesOnToItsEnd) {
    constexpr int goneRow = 99;
    // No event row has the number 99. The cup must live on what the user's data holds until its
    // own end comes.
    user->tournamentData().Open(20270102, 1, goneRow, true);
    Send(UpdateTournamentState());
    Score(3);
    // The first 28 characters end behind "score3", so the rank is left out of the comparison.
    EXPECT_EQ(State().substr(0, 28), "OPEN 20270102 league1 score3");
    Wait(8);
    Send(TournamentComplete::Create(1, 3));
    EXPECT_EQ(State().substr(0, 13), "OPEN 20270111");
}

TEST_F(Cup, WhoHasNoPointsYetSeesWhomHeWillMeet) {
    EXPECT_EQ(List(), "1:0 2:0 3:0 4:0 5:0 ");
    // Looking at the list without points doesn't count as the first request, so that is still to
    // come.
    EXPECT_TRUE(user->tournamentData().isFirstRequest());
}

TEST_F(Cup, ADialogThatWaitsIsAnsweredWhateverHappensBesideIt) {
    Score(5);
    // The delay keeps the list request open while the next line but one sends new points. The
    // dialog must still get its answer, exactly once.
    server.Tell("slow rank/list 0.05");
    Send(RequestTournamentRank::Create(
        NGameRuntime::GetLogic<NTournamentLogic>(), "",
        [this](const std::shared_ptr<UIRankData>& list) { seen += list ? "list" : "none"; }));
    Score(1);
    EXPECT_EQ(Seen(), "list");
    // A server error has to reach the callback too, as a null list. Without that, a dialog would
    // wait for ever.
    server.Tell("fail rank/list 500");
    EXPECT_EQ(List(), "none");
}

TEST_F(Cup, OpponentsGrowUntilTheListClosesAndAreTheSameForAll) {
    Row cup = League("1", "bronze");
    // The added columns come behind those of League, and for a name that occurs twice, such as
    // ROBOT_ID_1, the later value counts.
    for (const auto& [column, value] : Row{{"ROBOT_ID_1", "3"},
                                           {"ROBOT_NUM_1", "2"},
                                           {"ROBOT_ID_2", "3"},
                                           {"ROBOT_NUM_2", "9"},
                                           {"ROBOT_ID_3", "-1"}})
        cup.push_back({column, value});
    SetRows("tournament", {cup});
    SetRows("player_name", {{{"ID", "1"}, {"EN_NAME", "Ada"}}, {{"ID", "2"}, {"EN_NAME", "Ben"}}});
    SetRows("robot", {{{"ID", "3"},
                       {"SCORE_CHANGE_LATEST_TIME", "24"},
                       {"SCORE_CHANGE_INTERVAL_MIN", "60"},
                       {"SCORE_CHANGE_INTERVAL_MAX", "60"},
                       {"SCORE_CHANGE_MAX_TIMES", "100"},
                       {"SCORE_MIN", "1"},
                       {"SCORE_MAX", "1"}}});
    const auto listAt = [](int hours, NTourRankDataTool::Pace pace = {}) {
        UIRankData list;
        list.rankOpenTime = 36'000'000, list.rankCloseTime = list.rankOpenTime + 48 * 3600;
        // An extra minute for each hour puts the moment behind the step of that hour. Five hours
        // are 5 * 3660 = 18300 seconds, when two opponents have 5 points.
        pace.now = list.rankOpenTime + hours * 3600 + 60 * hours;
        // Each call builds its list from nothing with the player's 10 points, so equal results
        // show that the opponents depend on list and time and not on earlier calls.
        list.rankList = {std::make_shared<UIRankItemData>("me", 10, 0)};
        NTourRankDataTool::FillRankListWithRobot(list, NTableManager::GetTournamentByID(1), pace);
        std::string text;
        for (const auto& row : list.rankList) text += Format("{0}:{1} ", row->rank, row->score);
        return text + list.rankList.front()->userName;
    };
    EXPECT_EQ(listAt(0), "1:10 2:0 3:0 4:0 5:0 ......");
    EXPECT_EQ(listAt(5), "1:10 2:5 3:5 4:0 5:0 ......");
    // The list is open for 48 hours. Any later time gives the state at closing.
    EXPECT_EQ(listAt(300), listAt(48)) << "it is closed";
    EXPECT_EQ(listAt(300), listAt(300));
    // With a pace given, the two growing opponents are held at 10, the player's own score, and he
    // stays first in the tie.
    EXPECT_EQ(listAt(40, {.playerScore = 10, .limit = 7}), "1:10 2:10 3:10 4:0 5:0 ......") << "beginners stay ahead";
}

// Chests on the way are forgotten here. Who never came into the list gets them too.
TEST_F(Cup, ARacePaysTheWayAndThePlace) {
    Row race = League("1", "bronze");
    // The TYPE from League is removed before "race" is added, so the row has a single type.
    std::erase_if(race, [](const auto& column) { return column.first == "TYPE"; });
    // Ten points earn chest 8 with 5 coins. The second mark at 20 names no reward.
    race.insert(race.end(), {{"TYPE", "race"}, {"POINT_1", "10"}, {"REWARD_1", "8"}, {"POINT_2", "20"}});
    SetRows("tournament", {race});
    SetRows("event", {{{"ID", "34"},
                       {"TYPE", "tournament"},
                       {"EVENT_PARAM", "1"},
                       {"IS_WORK", "1"},
                       {"EVENT_TYPE", "2"},
                       {"START_DAY", "1"},
                       {"END_DAY", "1"}}});
    Note<NGB_SendTournamentRaceBi>(
        [](const auto& record) { return Format("{0}:{1}:{2}", record.action, record.ranking, record.point); });
    const auto coins = [this] { return user->GetCoins() + user->GetCoinsDelay(); };
    Score(10);
    Wait(8);
    bool isSettled = false;
    Send(RaceTournamentAutoCollectReward::Create(1, [&](bool is) { isSettled = is; }));
    EXPECT_TRUE(isSettled);
    // The sum is 5 for the first mark on the way and 100 for first place.
    EXPECT_EQ(coins(), 105);
    EXPECT_EQ(Seen(), "gain:-1:10 end:0:10 reward:1:10 share:1:10 ");

    // With the rank requests failing, the player gets no place in the second race. Its end adds 5
    // coins, but not the 100 of a winner: 105 + 5 = 110.
    server.Tell("fail rank 500");
    Score(10);
    Wait(8);
    EXPECT_EQ(coins(), 110);
}

// Eight racers in order of joining, in groups of four, make a to d and e to h. So f meets e, g and
// h. The partners begin with the player himself, and his rank is counted within the group, where
// he is second.
TEST_F(Cup, InARaceThoseMeetWhoCameOneAfterTheOther) {
    UIRankData list;
    const char* ids[] = {"a", "b", "c", "d", "e", "f", "g", "h"};
    for (int i = 0; i < 8; ++i) {
        list.rankList.push_back(std::make_shared<UIRankItemData>(ids[i], 0, i));
        list.rankList.back()->joinOrder = i + 1;
    }
    user->SetUserId("f");
    Row race = League("3", "race");
    // Comes behind the 5 from League and replaces it, so the groups have four members.
    race.push_back({"PALYER_NUM", "4"});
    SetRows("tournament", {race});
    std::vector<std::string> partners;
    NTourRankDataTool::FixRaceTour(list, NTableManager::GetTournamentByID(3), partners);
    EXPECT_EQ(partners, (std::vector<std::string>{"f", "e", "g", "h"}));
    EXPECT_EQ(list.selfRank, 2);
}
