// What the save keeps of the small events.
#include "PlayerTest.h"
#include "analytics/EventRecords.h"
#include "core/text/StringUtils.h"
#include "engine/base/Log.h"
#include "events/mini/beginner/NBeginnerEventHelper.h"
#include "events/mini/extralevel/ExtraLevelEvents.h"
#include "home/rooms/NOwnedHousesData.h"
#include "match3/model/NM3UserData.h"
#include "tables/EventTables.h"
#include "tables/ExploreTables.h"
#include "tables/MiniEventTables.h"
#include "userdata/UserDataEvents.h"
#include "userdata/explore/NMapExploreEventData.h"
#include "userdata/explore/NMapExploreQuestData.h"
#include "userdata/explore/NMapExploreScoreData.h"
#include "userdata/mini/NBakeCakeEventData.h"
#include "userdata/mini/NBeatLevelData.h"
#include "userdata/mini/NBeginnerEventData.h"
#include "userdata/mini/NExtraLevelData.h"
#include "userdata/mini/NHouseReturnData.h"
#include "userdata/mini/NJuiceStationData.h"
#include "userdata/mini/NSnackBarEventData.h"
#include "userdata/mini/NUserChallengeData.h"
#include "userdata/mini/NUserConstantWinData.h"

namespace {

// Plays the small events through their saved data: each test fills the tables an event reads,
// opens it, makes moves and checks what is left in the save. Opening with a new unique id starts a
// fresh run, and many calls before opening or after closing have no effect. Changes runs a
// function and tells whether the save was altered, which proves that a refused or repeated call
// writes nothing. Later tests use a second fixture, in which a past festival returns and its rooms
// are emptied.
struct MiniEvents : PlayerTest {};

}  // namespace

TEST_F(MiniEvents, AChallengeIsAPathWithSteps) {
    NUserChallengeData& challenge = user->challengeData();
    challenge.OpenNewChallenge(20240308, 100, true);
    challenge.BeginRecovery(5);
    // The rewarded steps also end the recovery begun on the line before.
    challenge.AddRewardedStep(10);
    EXPECT_FALSE(challenge.isInRecovery());
    challenge.SetPosition(3);
    challenge.ModifyTicketsInChallenge(7);
    // A negative number of tickets is ignored and does not lower the 7.
    EXPECT_FALSE(Changes([&] { challenge.ModifyTicketsInChallenge(-1); }));
    challenge.CloseChallenge();
    // The same id again, even after closing, continues the old path: the position is kept, and so
    // are the 100 + 10 steps.
    EXPECT_FALSE(Changes([&] { challenge.OpenNewChallenge(20240308, 100, false); }));
    EXPECT_EQ(challenge.position(), 3);
    EXPECT_EQ(challenge.stepLeft(), 110);
    // Taking more steps than are left stops at 0.
    challenge.RemoveInGameSteps(200);
    EXPECT_EQ(challenge.stepLeft(), 0);

    // A reset refills the steps and puts position and tickets back to zero, but it is counted.
    challenge.ResetChallenge(100);
    EXPECT_EQ(challenge.resetTimes(), 1);
    EXPECT_EQ(challenge.stepLeft(), 100);
    EXPECT_EQ(challenge.position() + challenge.ticketsInChallenge(), 0);
    // A new id starts the count of resets anew. The record of 10 rewarded steps outlives both the
    // reset and the new challenge.
    challenge.OpenNewChallenge(20240315, 50, true);
    EXPECT_EQ(challenge.resetTimes(), 0);
    EXPECT_EQ(challenge.rewardedStep(), 10);
}

TEST_F(MiniEvents, ExtraLevelsAreWonWithAnEnergyOfTheirOwn) {
    // Event 18 leads through its parameter to extra level row 1, with an energy of 5 and the
    // boards 11 and 12.
    SetRows("event", {{{"ID", "18"}, {"EVENT_PARAM", "1"}}});
    SetRows("extra_level", {{{"ID", "1"}, {"MAX_ENERGY", "5"}, {"M3_ID_1", "11"}, {"M3_ID_2", "12"}}});
    // An intro belongs to a level through the column of the test group, here GROUP_0, which is why
    // the group is set to 0 below.
    SetRows("level_intro", {{{"ID", "a"}, {"IS_EXTRA", "1"}, {"TYPE", "kind"}, {"GROUP_0", "11"}},
                            {{"ID", "b"}, {"IS_EXTRA", "1"}, {"TYPE", "_null"}, {"GROUP_0", "12"}}});
    SetRows("item", {{{"ID", "9"}, {"TYPE", "extra_level_energy"}}});
    NGameRuntime::Instance()->SetCurrentABTestGroup(0);
    NExtraLevelData& event = user->ExtraLevelData();
    event.IncreaseEnergy(3);
    EXPECT_EQ(event.energy(), 0);  // it has not begun
    event.Open(EventState::Open, true, {.UniqueId = 1, .EventId = 18});
    // Opening fills the energy to its maximum; the 3 offered before were not kept.
    EXPECT_EQ(event.energy(), 5);

    // Entering costs 2 and winning gives 1 back: 5 - 2 + 1 = 4.
    event.EnterGame(2);
    event.Success(1);
    EXPECT_EQ(event.energy(), 4);
    EXPECT_TRUE(user->IsLevelIntroTypePassed("kind"));
    event.Success(0);
    // "_null" stands for no intro type and must not be stored as one that was passed.
    EXPECT_FALSE(user->IsLevelIntroTypePassed("_null"));
    event.Fail();
    // Energy was left, so this failure keeps the progress.
    EXPECT_EQ(event.LevelIndex(), 2);
    // The price of 9 is more than the 4 left, so the energy ends at 0 and the wait begins now.
    event.EnterGame(9);
    EXPECT_EQ(event.CdStart(), NTimeUtils::GetLocalStableTime());
    Note<ExtraLevelUpdated>([&](const auto&) { return std::to_string(event.LevelIndex()); });
    // Without energy a failure throws the player back to level 0, the first number in the text
    // below. Nine wins then lead up to 8, where the last one no longer moves the index.
    event.Fail();
    for (int i = 0; i < 9; ++i) event.Success(0);
    EXPECT_EQ(Seen(), "0 1 2 3 4 5 6 7 8 8 ");
    EXPECT_EQ(event.CdStart(), -1);

    StartLogic();
    // The item has to find its way to this event through the logic: 0 + 2 = 2.
    Send(UserAddItem{.item = 9, .count = 2, .slot = "test"});
    EXPECT_EQ(event.energy(), 2);
}

TEST_F(MiniEvents, ALossBreaksTheStreak) {
    // A row says how many wins it needs, how many are left after a loss, and which boosters it
    // brings. The boosters sit in slots 1, 4 and 6, so gaps must be skipped, and a slot without a
    // name or with the number 0 brings none.
    const auto step = [](const char* id, const char* type, const char* wins, const char* left, int boosters) {
        return Row{{"ID", id},
                   {"TYPE", type},
                   {"CONSTANT_WIN_LEVEL", wins},
                   {"REDUCE_LEVEL", left},
                   {"EXTRA_BOOSTER_1", "bomb"},
                   {"EXTRA_BOOSTER_NUM_1", boosters > 0 ? "1" : "0"},
                   {"EXTRA_BOOSTER_4", boosters > 1 ? "line" : ""},
                   {"EXTRA_BOOSTER_NUM_4", "1"},
                   {"EXTRA_BOOSTER_6", boosters > 2 ? "plane" : ""},
                   {"EXTRA_BOOSTER_NUM_6", "2"}};
    };
    // The rows of the type "reduce" lose step by step: with 3 wins or more one win is left, below
    // that none.
    SetRows("constant_win", {step("1", "common", "1", "0", 1), step("2", "reduce", "0", "0", 0),
                             step("3", "reduce", "1", "0", 1), step("4", "reduce", "3", "1", 3)});
    struct {
        WinType type;
        int wins, left;
        // A loss clears the marks of the boosters that go with it. From 4 wins to 1, three
        // boosters shrink to one: marks 1 and 2 are cleared, 0 stays, and 3 had no booster. From 2
        // wins to 0 the single booster goes, and with it mark 0. The common streak, and one that
        // was at 0 already, clear them all.
        const char* animations;  // of the first four
    } const cases[] = {{WinType::COMMON, 4, 0, "0000"},
                       {WinType::REDUCE, 4, 1, "1001"},
                       {WinType::REDUCE, 2, 0, "0111"},
                       {WinType::REDUCE, 0, 0, "0000"}};
    NUserConstantWinData& streak = user->constantWinData();
    for (const auto& each : cases) {
        streak.OpenConstantWin(1, each.type, true, 2);
        // Sets all four marks first, so that a 0 at the end can only come from the loss.
        for (int i = 0; i < 4; ++i) streak.SetAnimationsPlayed(i);
        streak.SetConstantWinCount(each.wins);
        EXPECT_EQ(streak.playStayMaxConstantLevel(), each.wins > 3);
        streak.BeginLevel();
        streak.ClearComboWin();
        EXPECT_EQ(Settings::GetInt("constantWin1"), 0);
        EXPECT_EQ(streak.constantWinCount(), each.left);
        // The count before the loss is kept beside the new one.
        EXPECT_EQ(streak.loseWinCount(), each.wins);
        EXPECT_TRUE(streak.clearWin());
        std::string animations;
        for (int i = 0; i < 4; ++i) animations += streak.animationsPlayed()[i] ? '1' : '0';
        EXPECT_EQ(animations, each.animations) << each.wins;
    }
    streak.SetConstantWinCount(2);
    streak.CloseConstantWin();
    // Reopened with false, the streak goes on with the count it had when it was closed.
    streak.OpenConstantWin(1, WinType::REDUCE, false, 2);
    EXPECT_EQ(streak.constantWinCount(), 2);
}

TEST_F(MiniEvents, WhoWasNewStaysNewUntilTheNextStreak) {
    // The window for new players reaches from level 12 of the event up to 20 of the configuration.
    SetRows("event", {{{"ID", "8"}, {"LEVEL", "12"}}});
    SetRows("game_config", {{{"ID", "1"}, {"CONSTANT_WIN_NEWER_LV_MAX", "20"}}});
    SetRows("feature", {{{"ID", "1"}}});
    NUserConstantWinData& streak = user->constantWinData();
    // The order matters: 11 is too low and 21 too high, but once level 20 was recognised as new,
    // level 30 still is.
    for (const auto& [level, isNew] :
         {std::pair(11, false), std::pair(21, false), std::pair(20, true), std::pair(30, true)}) {
        user->SetLevel(level);
        EXPECT_EQ(streak.IsNewUser(), isNew) << level;
    }
    // Opening the streak for beginners uses the status up. The streak itself now carries the mark
    // and the time of its opening.
    streak.OpenConstantWin(1, WinType::NEWBIE, true, 8);
    EXPECT_FALSE(streak.IsNewUser());
    EXPECT_TRUE(streak.isForNewUser());
    EXPECT_EQ(streak.openTimeForNewUser(), NTimeUtils::GetLocalStableTime());
}

TEST_F(MiniEvents, WonLevelsAreReadFromOldSavesToo) {
    // The reference stays good across Read, which fills the same object again.
    const auto& data = user->beatLevelData();
    Read(R"({"_beatLevelData": {"_passNum": "4", "_gotRewardDic": {"0": "True"}, "_state": "OPEN"}})");
    EXPECT_EQ(data.state(), NBeatLevelData::State::OPEN);
    EXPECT_TRUE(data.HasReward(0));
    EXPECT_FALSE(data.HasReward(1));
    // The older form has a single flag for the reward, which becomes the one at index 0. States
    // are compared with their case, so "open" is not recognised and gives CLOSE, and fields
    // missing here do not keep the values of the save before.
    Read(R"({"_beatLevelData": {"_gotReward": "True", "_isForNewUser": "True", "_state": "open"}})");
    EXPECT_EQ(data.state(), NBeatLevelData::State::CLOSE);
    EXPECT_TRUE(data.HasReward(0));
    EXPECT_EQ(data.beatLevelId(), 1);
    EXPECT_EQ(data.passNum(), 0);
}

TEST_F(MiniEvents, TheJuiceStationBeginsWithTheOrdersOfItsEvent) {
    SetRows("event", {{{"ID", "4"}, {"EVENT_PARAM", "1"}}});
    // Event 4 takes group 1, so order 12 is left out. The rest is sorted by ORDER, not by id: 13
    // comes first and 11 second.
    SetRows("juice", {{{"ID", "11"}, {"GROUP", "1"}, {"ORDER", "2"}, {"TARGET_BLUE_NUM", "3"}},
                      {{"ID", "12"}, {"GROUP", "2"}, {"ORDER", "1"}},
                      {{"ID", "13"}, {"GROUP", "1"}, {"ORDER", "1"}}});
    NJuiceStationData& station = user->JuiceStationData();
    LogCapture log;
    EXPECT_FALSE(Changes([&] { station.AddElement("red", 5); }));  // there is no run yet
    station.Open(EventState::Open, true, {.UniqueId = 1, .EventId = 4});
    // Stops the test here if the list is too short, before the next line reaches into it.
    ASSERT_EQ(station.OrderList().size(), 2u);
    // Refers into the list of this run. After the station opens again the order has to be fetched
    // anew, as the last line does.
    auto& order = station.OrderList()[1];
    EXPECT_EQ(order._id, 11);
    order.Make("blue", 4);
    // Making more than needed goes below zero: 3 - 4 = -1.
    EXPECT_EQ(order._leftMap.Get("blue"), -1);
    station.AddElement("red", 5);
    // The stock, unlike the order, stops at 0.
    station.CostElement("red", 9);
    EXPECT_EQ(station.ElementNumMap().Get("red"), 0);
    // "yellow" is not among the elements of the station, so nothing is stored under that name.
    EXPECT_FALSE(Changes([&] { station.AddElement("yellow", 5); }));
    // Collecting the same order twice counts once.
    for (int i = 0; i < 2; ++i) station.CollectOrder(11);
    EXPECT_EQ(station.CollectedOrderList().size(), 1u);
    // Another unique id means another run: the collected orders are gone and order 11 needs its 3
    // again.
    station.Open(EventState::Open, true, {.UniqueId = 2, .EventId = 4});
    EXPECT_TRUE(station.CollectedOrderList().empty());
    EXPECT_EQ(station.OrderList()[1]._leftMap.Get("blue"), 3);
}

TEST_F(MiniEvents, SetsOfCakesBecomeChests) {
    // Chest 1 takes one cake each of kinds 1 and 2, chest 2 of kinds 2 and 3, and chest 3 has no
    // group.
    SetRows("bake_cake", {{{"ID", "1"}, {"CAKE_GROUP", "1;2"}}, {{"ID", "2"}, {"CAKE_GROUP", "2;3"}}, {{"ID", "3"}}});
    const auto chest = [](int id) { return NTableManager::GetBakeCakeByID(id); };
    NBakeCakeEventData& cakes = user->BakeCakeData();
    LogCapture log;
    cakes.ReceiveCake(1, 2);
    EXPECT_TRUE(cakes.HaveBrandNew());
    EXPECT_EQ(cakes.GetCakeData(1)->State(), CakeData::States::Increase);
    // Cake 2 has not been received so far, which gives -1. At the end of the test both kinds are
    // known and one has run out, which gives 0.
    EXPECT_EQ(cakes.GetExchangeCount(chest(1)), -1);
    cakes.ReceiveCake(2, 5);
    cakes.ReceiveCake(1, 1);
    // The count before the latest gain is kept: 2 were there before the third came.
    EXPECT_EQ(cakes.GetCakeData(1)->OldCount, 2);
    cakes.CheckNewCake();
    EXPECT_FALSE(cakes.IsHaveNew(1));

    std::string left;
    const auto note = [&](int id, int count) { left += Format("{0}:{1} ", id, count); };
    // The player has had no cake 3, and a chest without a group cannot be bought with nothing.
    for (const int id : {2, 3}) EXPECT_FALSE(cakes.ExchangeCakeForChest(chest(id), 1, note));
    // Four chests need four of cake 1 and there are three. The exchange is refused as a whole: the
    // 3 + 5 cakes stay, and the callback is not called.
    EXPECT_FALSE(cakes.ExchangeCakeForChest(chest(1), 4, note));
    EXPECT_EQ(cakes.TotalCakeNum(), 8);
    EXPECT_TRUE(cakes.ExchangeCakeForChest(chest(1), 3, note));
    // One call for each cake with what is left of it: 3 - 3 = 0 and 5 - 3 = 2.
    EXPECT_EQ(left, "1:0 2:2 ");
    EXPECT_EQ(cakes.ChestCount(), 3);
    // The decrease is kept as news until the player has looked; after that the cake with none left
    // counts as empty.
    EXPECT_EQ(cakes.GetCakeData(1)->State(), CakeData::States::Decrease);
    cakes.CheckNewCake();
    EXPECT_EQ(cakes.GetCakeData(1)->State(), CakeData::States::Empty);
    EXPECT_EQ(cakes.CostCake(2, 3), -1);
    EXPECT_EQ(cakes.GetExchangeCount(chest(1)), 0);
}

TEST_F(MiniEvents, WhoCooksEnoughHasToCookMoreTheNextDay) {
    SetRows("event", {{{"ID", "11"}, {"EVENT_PARAM", "1"}}});
    SetRows("snack_bar", {{{"ID", "1"}}});
    SetRows("snack_material", {{{"ID", "1"}}, {{"ID", "2"}}});
    // The ingredients use slots 1 and 4, so the empty ones between must not end the search.
    SetRows("snack_recipe", {{{"ID", "1"},
                              {"MATERIAL_ID_1", "2"},
                              {"MATERIAL_NUM_1", "3"},
                              {"MATERIAL_ID_4", "1"},
                              {"MATERIAL_NUM_4", "1"}}});
    SetClock("2024-03-06 12:00:00");
    NSnackBarEventData& bar = user->SnackBarData();
    bar.Open(EventState::Open, true, {.UniqueId = 7, .EventId = 11});
    // The ids are printed as JSON, which shows in the quotes below that they are sent as strings.
    Note<NGB_SnackBar_CookingCost>([](const auto& e) {
        return Format("{0}/{1}:{2}-{3}={4}", JsonNode(e.eventId).Text(), JsonNode(e.activityId).Text(), e.costType,
                      e.costNum, e.afterNum);
    });
    Note<NGB_SnackBar>([](const auto& e) { return e.reason + e.slot + ":" + std::to_string(e.addNum); });
    bar.GainMaterial(2, 2);
    // Two are there and three are asked for, so nothing is taken: the next gain ends at 2 + 3 = 5.
    // The refusal sends no cost event either.
    EXPECT_EQ(bar.CostMaterial(2, 3), 0);
    EXPECT_EQ(bar.GainMaterial(2, 3), 5);
    EXPECT_EQ(bar.NewMaterialCount(), 3);
    bar.GainMaterial(1, 1);
    bar.CookRecipe(NTableManager::GetSnackRecipeByID(1));
    EXPECT_EQ(Seen(), "\"11\"/\"7\":2-3=2 \"11\"/\"7\":1-1=0 ");
    // A material that is used up stays in the list with 0.
    EXPECT_EQ(bar.GetMaterialCopy(), (OrderedMap<int, int>{{1, 0}, {2, 2}}));

    // The question can itself write to the save, because it starts a new day when one is due. On
    // the same day it must not.
    EXPECT_FALSE(Changes([&] { EXPECT_EQ(bar.TodayFoodCount(), 1); }));
    for (const int expected : {1, 2, 2}) {
        bar.Upgrade();
        Clock::Advance(86400);
        // The new day begins with this question, not with the clock: the count goes back to 0 and
        // the save changes.
        EXPECT_TRUE(Changes([&] { EXPECT_EQ(bar.TodayFoodCount(), 0); }));
        // The target rises by one level a day and stops at 2.
        EXPECT_EQ(bar.TargetLevel(), expected);
    }
    // The number after the colon follows the food of the day that ended: one dish on the first,
    // none on the others.
    EXPECT_EQ(Seen(), "resetcook_limit_2:1 resetcook_limit_3:0 resetcook_limit_3:0 ");
    // Several days missed at once do not raise the target.
    Clock::Advance(5 * 86400);
    bar.UpdateTodayFoodCount();
    EXPECT_EQ(bar.TargetLevel(), 2);  // nothing was cooked
}

TEST_F(MiniEvents, EventsForNewPlayersComeOneAfterTheOther) {
    SetRows("beginner_event", {{{"ID", "1"}, {"EVENT_ID", "7"}}, {{"ID", "2"}, {"EVENT_ID", "8"}}});
    NBeginnerEventData& events = user->beginnerEventData();
    LogCapture log;
    // Nothing is running yet, so there is nothing to end or to write.
    EXPECT_FALSE(Changes([&] { events.EndBeginnerEvent(); }));
    events.RunBeginnerEvent(2);
    // The answer is the event's own id from EVENT_ID, not the number of the row.
    EXPECT_EQ(events.GetRunningEventId(), 8);
    events.EndBeginnerEvent();
    EXPECT_EQ(events.GetRunningEventId(), -1);
    events.AllPassed();
    events.Finish();
    events.ClaimReward(5);
    // Reopening takes back the three marks set just before, but event 2 remains among the finished
    // ones.
    events.Reopen();
    EXPECT_FALSE(events.IsAllPassed() || events.Finished() || events.GotRewardId());
    EXPECT_TRUE(events.IsBeginnerEventFinished(2));
    // Nothing lies before the first event, so no event is listed as passed.
    events.PassEventTo(1);
    EXPECT_TRUE(events.PassedEvents().empty());
    EXPECT_EQ(events.CurrentEventId(), 1);

    Clock::Stop(Seconds("2024-03-06 21:00:00") * 1000LL, 1'000'000, 2 * 3600);
    Read(Format(R"({{"_localDataCreationTime":"{0}"}})", NTimeUtils::GetLocalNowTime()));
    // The day number changes exactly six hours after the save was made. Days are therefore cut at
    // a fixed hour, not counted in spans of 24 hours from the creation.
    Clock::Advance(6 * 3600 - 1);
    EXPECT_EQ(NBeginnerEventHelper::GetBeginnerDayNum(), 1);
    Clock::Advance(1);
    EXPECT_EQ(NBeginnerEventHelper::GetBeginnerDayNum(), 2);
}

TEST_F(MiniEvents, TheEndOfAnExploredMapIsShownOnce) {
    NMapExploreEventData& event = user->MapExploreEventData();
    event.Open(EventState::Open, true, {.UniqueId = 5, .EventId = 19});
    // The finished map registers its own run for the settlement, and saying so a second time
    // writes nothing.
    event.UpdateExploreProgress(true, 1);
    EXPECT_EQ(event.SettlementId(), 5);
    EXPECT_FALSE(Changes([&] { event.UpdateExploreProgress(true, 1); }));
    event.CompletedSettlement();
    // The end was shown already, so closing must not ask for it again.
    EXPECT_TRUE(event.Close());
    EXPECT_EQ(event.SettlementId(), -1);
    event.Open(EventState::Open, true, {.UniqueId = 6, .EventId = 19});
    // This run was closed before it was explored; here the closing itself brings up the
    // settlement.
    EXPECT_TRUE(event.Close());
    EXPECT_EQ(event.SettlementId(), 6);  // not explored, but over
    event.CompletedSettlement();
    // A second closing does nothing, and above all does not bring the settlement back.
    EXPECT_FALSE(event.Close());
    EXPECT_EQ(event.SettlementId(), -1);
}

TEST_F(MiniEvents, QuestsOfTheMapLeadThroughItsChapters) {
    // Chapters 3 and 4 belong to map 1 and follow each other; chapter 5 is on another map and must
    // not be entered.
    SetRows("map_chapter", {{{"ID", "3"}, {"MAP_EXPLORE_ID", "1"}, {"QUEST_1", "31"}, {"QUEST_2", "32"}},
                            {{"ID", "4"}, {"MAP_EXPLORE_ID", "1"}, {"QUEST_1", "41"}},
                            {{"ID", "5"}, {"MAP_EXPLORE_ID", "2"}, {"QUEST_1", "51"}}});
    SetRows("map_quest", {{{"ID", "31"}, {"TARGET_NODE", "7"}},
                          {{"ID", "32"}, {"TARGET_NODE", "8"}},
                          {{"ID", "41"}, {"TARGET_NODE", "9"}}});
    NMapExploreQuestData& quests = user->MapExploreQuestData();
    quests.Open(1);
    EXPECT_EQ(quests.GetAndRefreshQuest().newQuestId, 31);
    std::string way;
    for (const int node : {7, 8, 9}) {
        EXPECT_TRUE(quests.IsCurrentQuest(node));
        quests.AddQuestNodeId(node);
        // Read before the refresh, which may move on to the next chapter. The count is kept per
        // chapter, so it goes 1, 2 and then 1 again.
        way += std::to_string(quests.QuestAccomplishedCount());
        const auto step = quests.GetAndRefreshQuest();
        way += Format(":{0}/{1}>{2}/{3} ", step.oldChapterId, step.oldQuestId, step.newChapterId, step.newQuestId);
    }
    // After the last quest old and new are the same, and the quests are closed.
    EXPECT_EQ(way, "1:3/31>3/32 2:3/32>4/41 1:4/41>4/41 ");
    EXPECT_FALSE(quests.IsOpen());
    quests.DebugSetProgress(32);
    EXPECT_TRUE(quests.IsQuestAccomplished(31));
    // There is a chapter 3 but no chapter on a map 3, so there is no target.
    quests.Open(3);
    LogCapture log;
    EXPECT_EQ(quests.TargetMapNodeId(), -1);
}

TEST_F(MiniEvents, PointsOfTheMapReachTheLastReward) {
    SetRows("event", {{{"ID", "19"}, {"EVENT_PARAM", "1"}}});
    SetRows("map_explore", {{{"ID", "1"}}});
    // The single node holds all the points that can still be found on the map.
    const auto setNodes = [](const char* points) {
        SetRows("map_node", {{{"ID", "1"}, {"MAP_EXPLORE_ID", "1"}, {"POINT_TASK_POINTS", points}}});
    };
    const auto target = [](const char* id, const char* order, const char* points) {
        return Row{{"ID", id},       {"MAP_EXPLORE_ID", "1"},  {"ROUND", "1"},
                   {"ORDER", order}, {"TARGET_POINT", points}, {"TARGET_REWARD", id}};
    };
    // The targets need 10, 20, 30 and 40 points, 100 in all. They are listed out of order, since
    // ORDER has to decide.
    SetRows("map_point_task",
            {target("4", "9", "40"), target("1", "1", "10"), target("2", "2", "20"), target("3", "3", "30")});
    user->MapExploreEventData().Open(EventState::Open, true, {.UniqueId = 5, .EventId = 19});
    Note<NGB_MapPointCost>([](const auto& e) { return Format("{0}:{1}", e.questId, e.afterNum); });
    Note<NGB_MapPointEnd>([](const auto& e) { return Format("{0}:{1}", e.slot, e.questId); });
    NMapExploreScoreData& points = user->MapExploreScoreData();
    // One point fewer than all targets need, so the round does not open.
    setNodes("99");
    points.Open(1, 1, 1, true);
    EXPECT_EQ(points.GetEventState(), NMapExploreScoreData::EventState::NONE);

    // A reached target uses up its points and the rest counts for the next. In the first case 35 -
    // 10 leaves 25, then 25 - 20 leaves 5, and the 5 gained later do not reach 30. The last target
    // is kept within reach by leaving out middle ones: with 2 points and 40 on the map, 20 + 40 is
    // too much but 40 alone is not, so after 41 points chest 4 follows chest 1 and 1 point
    // remains.
    struct {
        const char* left;  // on the map, after the first points
        std::vector<int> gains, chests;
        const char* seen;
    } const cases[] = {
        {"200", {35, 5}, {1, 2}, "1:25 2:5 map_explore_end:2 "},
        {"40", {12, 39}, {1, 4}, "1:2 4:1 map_point_finish:4 "},  // no longer enough for the second and the last
        {"0", {61}, {1, 4}, "1:51 4:11 map_point_finish:4 "},     // no more points will come
        {"200", {100}, {1, 2, 3, 4}, "1:90 2:70 3:40 4:0 map_point_finish:4 "},
    };
    for (const auto& each : cases) {
        // A round needs all 100 points to open. What is left on the map is lowered or raised only
        // afterwards.
        setNodes("100");
        points.Open(1, 1, 1, true);
        ASSERT_TRUE(points.IsOpen());
        setNodes(each.left);
        std::vector<int> chests;
        // A single gain can reach several targets, and the chests of all gains are joined in their
        // order.
        for (const int gain : each.gains)
            for (const int chest : points.SyncScore(gain, 1)) chests.push_back(chest);
        EXPECT_EQ(chests, each.chests);
        points.Close(true);
        EXPECT_EQ(Seen(), each.seen);
    }
    // After the last target there is no next one, yet the highest reward can still be asked for.
    EXPECT_EQ(points.TargetPoint(), -1);
    EXPECT_EQ(points.MaxTargetReward(), 4);
}

TEST_F(MiniEvents, TheGamesOwnMapHasPointsForAllItsRounds) {
    // Reads the rows that ship with the game, so a change to those tables can fail this test
    // without any change to the code.
    for (const char* table : {"event", "map_explore", "map_node", "map_point_task", "map_chapter", "map_quest"})
        LoadGameRows(table);
    for (const auto& event : NTableManager::GetEvent().entries()) {
        if (event.Type != "map_explore") continue;
        // All nodes count as visited before the event opens. A new run must not be short of points
        // because of that.
        for (const auto& node : NTableManager::GetMapNode().entries())
            user->MapExploreScoreData().AddTriggerNode(node.Id);  // in an earlier run
        user->MapExploreEventData().Open(EventState::Open, true, {.UniqueId = event.Id, .EventId = event.Id});
        const int map = GameUtils::TryToConvertStringToInt(event.EventParam);
        for (const int round : {1, 2}) {
            user->MapExploreScoreData().Open(round, map, round, true);
            EXPECT_TRUE(user->MapExploreScoreData().IsOpen()) << "map " << map << ", round " << round;
        }
        user->MapExploreQuestData().Open(map);
        // The first quest of the map must lead to a real node.
        EXPECT_GT(user->MapExploreQuestData().TargetMapNodeId(), 0);
    }
}

namespace {

// A past festival with two rooms, each with one group; the player stands in the first room of the game.
struct HouseReturn : PlayerTest {
    // "winter" has house 2 with two rooms and "spring" house 3 with one. Both ask for level 10,
    // which the player is given at the end.
    HouseReturn() {
        SetRows("feature", {{{"ID", "1"}}});
        SetRows("festival", {{{"ID", "winter"}, {"LEVEL", "10"}, {"FESTIVAL_HOUSE_ID", "2"}},
                             {{"ID", "spring"}, {"LEVEL", "10"}, {"FESTIVAL_HOUSE_ID", "3"}}});
        SetRows("house", {{{"ID", "1"}, {"ROOM_1", "1"}},
                          {{"ID", "2"}, {"ROOM_1", "21"}, {"ROOM_2", "22"}},
                          {{"ID", "3"}, {"ROOM_1", "31"}}});
        SetRows("room", {{{"ID", "1"}, {"TYPE", "main"}},
                         {{"ID", "21"}, {"TYPE", "festival"}, {"IN_DESIGN_FUR_GROUP", "1"}},
                         {{"ID", "22"}, {"TYPE", "festival"}},
                         {{"ID", "31"}, {"TYPE", "festival"}}});
        // A group's id is its room's id with a 0 behind it. Room below builds the ids of its save
        // by the same rule.
        SetRows("furniture_group",
                {{{"ID", "210"}, {"ROOM_ID", "21"}, {"IS_UNLOCK_CONDITION", "1"}, {"SELECT_SHOW_1", "2101"}},
                 {{"ID", "220"}, {"ROOM_ID", "22"}, {"IS_UNLOCK_CONDITION", "1"}},
                 {{"ID", "310"}, {"ROOM_ID", "31"}, {"IS_UNLOCK_CONDITION", "1"}}});
        SetRows("story", {{{"ID", "snow"}, {"ROOM_ID", "21"}}, {{"ID", "other"}, {"ROOM_ID", "1"}}});
        user->SetLevel(10);
        // The 5 comes back later as LastEndId and the 1 as HouseReturnId.
        event.Open(NHouseReturnData::EventState::OPEN, 21, 5, 1);
    }
    // The festival's rooms, each furnished with a group, and perhaps done: `style` 1.
    void SetHome(std::string_view rooms, int shownRoom = 0) {
        // The save has house 2 even if `rooms` is empty, 7 of the winter currency, and both
        // stories passed. The level is taken from the present user, and the event is opened again
        // afterwards because this save says nothing about it.
        Read(Format(
            R"({{"_level":"{2}","_passedStories":{{"snow":"0","other":"0"}},"_festivalCurrencys":{{"winter":"7"}},
            "_ownedHouses":{{"houseIndex":{1},"houses":[{{"houseId":1,"roomIndex":0,"rooms":[{{"roomId":1}}]}},
            {{"houseId":2,"roomIndex":0,"rooms":[{0}]}}],"ownedFurnitureIds":[2101,5]}}}})",
            rooms, shownRoom, user->GetLevel()));
        event.Open(NHouseReturnData::EventState::OPEN, 21, 5, 1);
    }
    static std::string Room(int id, bool isDecorated, int style = -1) {
        return Format(
            R"({{"roomId":{0},"decorated":{1},"furnitureGroups":[{{"furnitureGroupId":{0}0,"state":"decorated",
            "selectShowId":{2}}}]}})",
            id, isDecorated ? "true" : "false", style);
    }
    // Each room that the player has: "+" returned, "*" still furnished.
    std::string Rooms() {
        std::string text;
        // Leaves out room 1, which is there in all cases and is no festival room.
        for (const auto& house : user->ownedHouses().houses())
            for (const auto& room : house->RoomDatas())
                if (room->id() > 1)
                    text += Format("{0}{1}{2} ", room->id(), room->IsRoomReturn() ? "+" : "",
                                   room->allDecorated() ? "*" : "");
        return text;
    }

    // Initialised before the body of the constructor, which already uses it, although it is
    // declared below.
    NHouseReturnData& event = user->HouseReturnData();
    // Filled by OpenHouseReturn with the room to be opened, or -1 if there is none.
    int unlocked = 0;
};

}  // namespace

TEST_F(HouseReturn, TheChosenRoomsAreEmptiedAndOpened) {
    const std::string both = Room(21, false) + "," + Room(22, false);
    // A chosen room is emptied if the player has it. An unfinished room 21 that was not chosen
    // keeps its furniture, and then no room is opened anew. The currency is lost in the first four
    // cases and kept in the last two, where room 21 is done.
    struct {
        std::string home;
        std::vector<int> chosen;
        bool isOpened;
        int unlocked;
        const char* rooms;
        int currency;
    } const cases[] = {
        {"", {21, 22}, true, 21, "21+ ", 0},
        {both, {21, 22}, true, 21, "21+ 22+ ", 0},
        {both, {21}, true, 21, "21+ 22* ", 0},
        {both, {22}, true, -1, "21* 22+ ", 0},
        {Room(21, true, 1), {22}, true, 22, "21* 22+ ", 7},  // the first one is done and stays
        {Room(21, true, 1) + "," + Room(22, false), {22}, true, 22, "21* 22+ ", 7},
    };
    for (const auto& each : cases) {
        SetHome(each.home);
        // Marks the currency as enough beforehand, as the return has to take this mark back.
        event.RecordCurrencyEnoughId("winter");
        EXPECT_EQ(event.OpenHouseReturn("winter", each.chosen, unlocked), each.isOpened);
        EXPECT_EQ(unlocked, each.unlocked);
        EXPECT_EQ(Rooms(), each.rooms);
        EXPECT_EQ(user->GetFestivalCurrencys("winter"), each.currency);
        EXPECT_FALSE(event.IsCurrencyEnough("winter"));
        // The story of room 21 can be seen again just when that room was really emptied. If the
        // player did not have it, or it was not chosen, the story stays passed.
        EXPECT_EQ(user->IsStoryPassed("snow"), each.home.empty() || each.chosen[0] != 21);
        EXPECT_TRUE(user->IsStoryPassed("other"));
        // Once a festival has come back, a call without festival or rooms succeeds as well.
        EXPECT_TRUE(event.OpenHouseReturn("", {}, unlocked));
    }
    // Piece 5 belongs to no emptied group and stays with the player.
    EXPECT_TRUE(user->ownedHouses().ownedFurniture(5));
}

TEST_F(HouseReturn, NewRoomsAndHousesAreAnnounced) {
    std::string announced;
    // One generic function serves rooms and houses; the predecessor can be null and is then
    // written as -1.
    const auto note = [&](auto& opened, auto before) {
        announced += Format("{0} after {1}, ", opened.id(), before ? before->id() : -1);
    };
    user->NewRoomUnlockedEvent.Add(note);
    user->NewHouseUnlockedEvent.Add(note);
    SetHome(Room(22, false));
    // The second call finds room and house there already and announces nothing. The room is
    // reported before its house, each with the last one the player had until then.
    for (int i = 0; i < 2; ++i) event.OpenHouseReturn("spring", {31}, unlocked);
    EXPECT_EQ(announced, "31 after 22, 3 after 2, ");
}

TEST_F(HouseReturn, AFestivalThatCannotComeBackTakesNothing) {
    SetHome(Room(21, false) + "," + Room(22, false));
    const std::string home = user->ownedHouses().ToJson().Print();
    // Both rooms belong to "winter", so "spring" cannot bring them back.
    EXPECT_FALSE(event.OpenHouseReturn("spring", {22, 21}, unlocked));
    // One level below what the festivals ask for. Now even the right room, 31, does not help.
    user->SetLevel(9);
    EXPECT_FALSE(event.OpenHouseReturn("spring", {31, 21}, unlocked));
    EXPECT_FALSE(event.OpenHouseReturn("", {}, unlocked));
    // The houses are compared as text, so a return broken off halfway would show as well.
    EXPECT_EQ(user->ownedHouses().ToJson().Print(), home);
    EXPECT_TRUE(user->IsStoryPassed("snow"));
}

TEST_F(HouseReturn, RoomsAreEmptiedOnceThePlayerHasLeftThem) {
    SetHome(Room(21, false) + "," + Room(22, false));
    event.OpenHouseReturn("winter", {21, 22}, unlocked);
    // Without a closed event this call must leave everything in place.
    event.TryEndClearData();
    EXPECT_EQ(event.HouseReturnId(), 1);  // it has not ended
    EXPECT_TRUE(event.Close());
    EXPECT_FALSE(event.Close());
    // A copy taken after closing, from which both rounds start, so the first cannot influence the
    // second.
    const auto save = user->Document();
    for (const bool isThere : {true, false}) {
        // Index 1 is the festival's own house. While the player stands there the clearing has to
        // wait and the id of the end stays 5; from house 0 it goes through.
        Read(Replaced(save.Print(), R"("houseIndex":0)", isThere ? R"("houseIndex":1)" : R"("houseIndex":0)"));
        event.TryEndClearData();
        EXPECT_EQ(event.LastEndId(), isThere ? 5 : -1);
    }
    // The name of the returned festival outlives the clearing, and its rooms remain, empty and
    // marked as returned.
    EXPECT_EQ(event.LastHouseReturnFes(), "winter");
    EXPECT_EQ(event.HouseReturnId(), 0);
    EXPECT_EQ(Rooms(), "21+ 22+ ");
}
