// Quests and rounds for points on the explored map.
#include "analytics/EconomyRecords.h"
#include "events/explore/map/MapExploreEvents.h"
#include "events/explore/map/NMapExploreEventHelper.h"
#include "events/explore/map/NMapExploreEventLogic.h"
#include "events/explore/map/NMapExploreHelper.h"
#include "events/explore/map/NMapExploreQuestLogic.h"
#include "events/explore/map/NMapExploreScoreHelper.h"
#include "events/explore/map/NMapExploreScoreLogic.h"
#include "events/framework/NActivityLogic.h"
#include "tables/ExploreTables.h"
#include "ui/GameDialogs.h"
#include "userdata/explore/NMapExploreData.h"
#include "userdata/explore/NMapExploreEventData.h"
#include "userdata/explore/NMapExploreQuestData.h"
#include "userdata/explore/NMapExploreScoreData.h"

namespace {

struct MapTasks : GameDialogs {
    MapTasks() {
        SetClock("2027-05-10 06:00:00");
        // The tests below run on the game's own tables, so their places, quests and chests are
        // those that the tables name.
        NTableManager::ReloadTables("Tables", 0);
        StartLogic<NActivityLogic>();
        StartLogic<NMapExploreEventLogic>().BeginSample();
        StartLogic<NMapExploreQuestLogic>();
        StartLogic<NMapExploreScoreLogic>();
        NGameRuntime::Instance()->SetHasLoggedIn(true);
        Listen<ScoreRefreshAnim>([this](const auto& event) { seen += Format("gain{0} ", event.rewards.size()); });
        // A set keeps each type once, however many chests of it are opened, so the tests compare
        // kinds and not numbers.
        Listen<NGB_SendChestOpenBi>([this](const auto& event) { reported.insert(event.chestType); });
    }
    template <class T>
    static void Listen(std::function<void(const T&)> handler) {
        NEventManager::Instance()->Listen<T>(std::move(handler));
    }
    static int Place(const char* name) {
        for (const auto& place : NTableManager::GetMapNode().entries())
            if (place.Name == name) return place.Id;
        // No place has this answer as its expected result: 0 stands for a name that the table
        // doesn't have.
        return 0;
    }
    // He goes along the main way until that place is passed.
    static void PassUntil(const char* name) {
        NMapExploreData::Lines actives;
        auto& way = NGameRuntime::UserData()->MapExploreData();
        // The way starts at 0, the same value that Place gives for an unknown name. A misspelt
        // name therefore ends the loop at once and passes nothing.
        for (int id = 0; id != Place(name);) {
            // Where the way forks, the first of the next places is taken. The question is asked
            // anew in each turn because AllDone has just changed the answer.
            id = NMapExploreHelper::WillNextActiveMapNodeId().at(0);
            way.BeginRunning(id);
            way.ActivateNode(id, actives);
            way.AllDone(id);
        }
    }
    static NMapExploreScoreData& Points() { return NMapExploreScoreHelper::MapExploreScoreData(); }

    std::set<std::string> reported;  // types of chests
};

}  // namespace

TEST_F(MapTasks, APlaceBringsPointsOnceAndOnlyInARoundThatThePlayerKnows) {
    const auto pass = [](int place) { Send(EventMapExploreScore{.MapNodeId = place}); };
    PassUntil("orchard_3");
    // No round has been started yet, so the place brings nothing, and it brings nothing later
    // either.
    pass(Place("orchard_3"));
    EXPECT_EQ(Seen(), "");
    Send(EventMapExploreScoreStart());
    EXPECT_EQ(ui->GetTop()->dialogName(), "Main_Map_Point_Task_Dialog");
    EXPECT_TRUE(Points().IsOpen());
    pass(Place("orchard_3"));
    EXPECT_EQ(Seen(), "") << "it was passed before";

    // Gems and coins are added up, so the comparison at the end sees a gain in either of them.
    const long long before = user->GetGems() + user->GetCoins();
    // The loop ends when the claimed stage reaches 4, or after orchard_39 at the latest. If the
    // points don't suffice, the expectation behind it fails instead of the loop running on.
    for (int place = 4, reached = 0; place < 40 && reached < 4; ++place) {
        pass(Place(Format("orchard_{0}", place).c_str()));
        pass(Place(Format("orchard_{0}", place).c_str()));
        reached = Points().ClaimStage();
    }
    EXPECT_TRUE(Points().IsRoundTargetFinish());
    EXPECT_GT(user->GetGems() + user->GetCoins(), before) << "the last target's chest holds gems";
    EXPECT_EQ(reported, std::set<std::string>{"map_explore_point"});
}

TEST_F(MapTasks, RoundsHaveTheirDays) {
    PassUntil("orchard_3");
    // Moves on by whole days, asks for a round and answers its number, or 0 if no time is left in
    // it. Dialogs are cleared so that one call leaves nothing open for the next.
    const auto roundAfter = [this](int days) {
        Clock::Advance(86'400.0 * days);
        Send(EventMapExploreScoreStart());
        ui->ClearDialogsTillLevel(0);
        return NMapExploreScoreHelper::GetCountDownTime() > 0 ? Points().Round() : 0;
    };
    EXPECT_EQ(roundAfter(0), 1);
    NGameRuntime::Instance()->SetHasLoggedIn(false);
    EXPECT_GT(NMapExploreScoreHelper::GetCountDownTime(), 6 * 86'400) << "without a connection too";
}

TEST_F(MapTasks, AQuestWhosePlaceWasPassedBeforeCountsAsReached) {
    auto& quests = user->MapExploreQuestData();
    quests.Open(NMapExploreEventHelper::Config()->Id);
    EXPECT_FALSE(NMapExploreQuestLogic::IsCurrentReached());
    // The way goes past the places of the first two quests before either is asked about.
    PassUntil("orchard_6");
    EXPECT_TRUE(NMapExploreQuestLogic::IsCurrentReached());
    // This moves on to the next quest. The second one counts as reached at once because its place
    // is already behind the player; after the next call the third one doesn't.
    quests.GetAndRefreshQuest();
    EXPECT_TRUE(NMapExploreQuestLogic::IsCurrentReached()) << "the bench lies at the sixth place";
    quests.GetAndRefreshQuest();
    EXPECT_FALSE(NMapExploreQuestLogic::IsCurrentReached());
}

TEST_F(MapTasks, TheNotebookTicksOffWhatIsReachedAndLetsTheMapGoOn) {
    auto& quests = user->MapExploreQuestData();
    quests.Open(NMapExploreEventHelper::Config()->Id);
    PassUntil("orchard_18");
    bool goesOn = false;
    const long long gems = user->GetGems();
    // The map hands over a callback and goes on only when it is called. The places up to
    // orchard_18 must be passed before, since reaching them is what fulfils the quests.
    Send(EventMapExploreMission{.MapNodeId = Place("orchard_18"), .jobHandle = [&] { goesOn = true; }});
    Wait(30);
    EXPECT_GT(user->GetGems(), gems) << "a whole chapter";
    // Several dialogs may lie on top of each other, so back is pressed until the callback has
    // come, at most six times with 8 seconds for each to close.
    for (int i = 0; i < 6 && !goesOn; ++i) PressBack(), Wait(8);
    EXPECT_TRUE(goesOn);
    EXPECT_FALSE(quests.IsFirstChapter());
    EXPECT_EQ(reported, std::set<std::string>{"map_explore_chapter"});
}

TEST_F(MapTasks, WhoeverClosesTheNotebookTooSoonSeesWhatTheChapterHasBrought) {
    user->MapExploreQuestData().Open(NMapExploreEventHelper::Config()->Id);
    PassUntil("orchard_18");
    bool goesOn = false;
    const long long gems = user->GetGems();
    Send(EventMapExploreMission{.MapNodeId = Place("orchard_18"), .jobHandle = [&] { goesOn = true; }});
    // Short steps catch the moment when the gems arrive, within 30 seconds at most. Waiting longer
    // in one piece, as the test above does, would miss the time in which the notebook is closed
    // too soon.
    for (int i = 0; i < 300 && user->GetGems() == gems; ++i) Wait(0.1);
    Wait(0.5);
    PressBack(), Wait(2);
    // The gems are already booked, yet the reward is still shown, and the map has to wait while
    // that dialog is open.
    EXPECT_EQ(ui->GetTop()->dialogName(), "Main_Reward_Common_Dialog");
    EXPECT_FALSE(goesOn);
}
