// The explored map, as the save keeps it and as others ask about it.
#include "engine/base/Log.h"
#include "events/explore/map/MapNodeEntryEx.h"
#include "events/explore/map/NMapExploreHelper.h"
#include "events/explore/map/NodeImplement.h"
#include "tables/ExploreTables.h"
#include "userdata/PlayerTest.h"
#include "userdata/explore/NMapExploreData.h"
#include "userdata/explore/NMapExploreEventData.h"

namespace {

// 1 - 2 - 3 - (4) - 5, and from 2 the branch 6 - 7. Nothing happens at 4. What a place costs is ten times its number,
// and it gives its number of points.
struct MapExplore : PlayerTest {
    MapExplore() {
        SetRows("event", {{{"ID", "19"}, {"TYPE", "map_explore"}, {"EVENT_PARAM", "9"}}});
        SetRows("map_explore",
                {{{"ID", "9"}, {"ENERGY_BEGINNING", "5"}, {"ENERGY_LIMIT", "10"}, {"ENERGY_RECOVER_CD", "600"}}});
        const auto place = [](const char* id, const char* next, const char* energy, const char* points) {
            return Row{{"ID", id},
                       {"MAP_EXPLORE_ID", "9"},
                       {"NEXT_NODE", next},
                       {"ENERGY_COST", energy},
                       {"POINT_TASK_POINTS", points}};
        };
        SetRows("map_node", {place("1", "2", "10", "1"), place("2", "3;6", "20", "2"), place("3", "4", "30", "3"),
                             place("4", "5", "0", "0"), place("5", "", "50", "5"), place("6", "7", "60", "6"),
                             place("7", "", "70", "7")});
        // The tables are filled first, and then the event is opened before the map is reset for
        // event 19, which points to map 9 through EVENT_PARAM.
        user->MapExploreEventData().Open(EventState::Open, true, {.UniqueId = 5, .EventId = 19});
        map.ResetData(19);
    }

    // Everything at that place is done; answers the places that can be reached now.
    std::string Pass(int id) {
        map.BeginRunning(id);
        NMapExploreData::Lines actives;
        map.ActivateNode(id, actives);
        EXPECT_TRUE(map.AllDone(id));
        std::string reached;
        // The ids are run together without a separator, which stays readable because each has one
        // digit: "36" means 3 and 6.
        for (const auto& place : actives) reached += std::to_string(place.MapNodeId());
        return reached;
    }
    std::string Passed() {
        std::string passed;
        for (int id = 1; id <= 7; ++id) passed += NodeImplement::IsPassed(id) ? std::to_string(id) : "";
        return passed;
    }

    NMapExploreData& map = user->MapExploreData();
};

}  // namespace

TEST_F(MapExplore, PlacesArePassedLineByLine) {
    float percent;
    // The answer stays false until the whole map is passed, while the share comes back through the
    // argument either way. It is 0 here although place 1 already counts as passed, so the start
    // adds nothing to it.
    EXPECT_FALSE(NMapExploreHelper::PassedPercent(percent));
    EXPECT_EQ(percent, 0);
    EXPECT_EQ(Passed(), "1");
    EXPECT_EQ(NMapExploreHelper::UnspentEnergy(), 20 + 30 + 50 + 60 + 70);

    EXPECT_EQ(Pass(2), "36");
    EXPECT_EQ(Pass(6), "7");
    EXPECT_EQ(Passed(), "126");
    EXPECT_EQ(map.QueryWhereThePlayerStays("1")->MapNodeId(), 6);
    // The costs of 2 and 6, 20 + 60, have left the sum. Place 4 costs nothing and so never shows
    // in it.
    EXPECT_EQ(NMapExploreHelper::UnspentEnergy(), 30 + 50 + 70);
    EXPECT_EQ(NMapExploreHelper::ObtainableScore(), 3 + 5 + 7);
    EXPECT_EQ(Pass(3), "");  // nothing happens at the next one
    EXPECT_EQ(Pass(7), "");
    EXPECT_EQ(Pass(2), "");  // it was passed
    EXPECT_FALSE(NMapExploreHelper::PassedPercent(percent));
    // Places 2, 3, 6 and 7 are behind the player, four of the six that follow the start.
    EXPECT_FLOAT_EQ(percent, 4 / 6.0f);
    EXPECT_EQ(Pass(5), "");
    EXPECT_TRUE(NMapExploreHelper::PassedPercent(percent));
    EXPECT_EQ(NMapExploreHelper::UnspentEnergy(), 0);
}

TEST_F(MapExplore, APlaceCountsWhenAllIsDoneThere) {
    map.BeginRunning(2);
    NMapExploreData::Lines actives;
    EXPECT_TRUE(map.ActivateNode(2, actives));
    // With its job finished the place already counts as passed, but only provisionally: cancelling
    // the run takes it back.
    map.FinishInteractJob("reward-3005");
    EXPECT_EQ(Passed(), "12");
    map.CancelRunning();
    EXPECT_EQ(Passed(), "1");

    // Whoever quits in the middle finds the place still under way.
    map.BeginRunning(2);
    map.ActivateNode(2, actives);
    map.FinishInteractJob("reward-3005");
    // The trip through JSON drops the provisional mark but keeps the run and its finished job, so
    // the job still counts as done after loading.
    user->FromJson(user->ToJson());
    EXPECT_EQ(Passed(), "1");
    ASSERT_TRUE(map.TryGetRunning());
    EXPECT_EQ(map.TryGetRunning()->MapNodeId(), 2);
    EXPECT_TRUE(map.TryGetRunning()->IsFinishCred("reward-3005"));
    // The loaded run is taken up again and its place activated once more before AllDone settles
    // it. From then on the place is passed for good and no run is left.
    map.RestoreActivating();
    map.ActivateNode(2, actives);
    EXPECT_TRUE(map.AllDone(2));
    EXPECT_EQ(Passed(), "12");
    EXPECT_FALSE(map.TryGetRunning());
}

TEST_F(MapExplore, EnergyComesBackUpToItsLimit) {
    StartLogic();
    int told = 0;
    map.OnMapEnergyChanged.Add([&] { ++told; });
    const auto state = [&] { return Format("{0} {1} {2}", map.CurrentEnergy(), map.CdStart(), map.TotalAddEnergy()); };
    // The three numbers are the energy now, the start of the current recovery step and the sum of
    // all energy added. A start of -1 goes with a countdown of 0: nothing recovers before the
    // first spending.
    EXPECT_EQ(state(), "5 -1 5");
    EXPECT_EQ(map.GetEnergyRecoveryFullCountDown(), 0);
    map.IncreaseEnergy(5, false);
    const int now = NTimeUtils::GetLocalStableTime();
    map.DecreaseEnergy(3);
    Clock::Advance(100);
    map.DecreaseEnergy(2);
    EXPECT_EQ(state(), Format("5 {0} 10", now));
    // This is what remains of the current step, 600 - 100, and not the time until all five missing
    // points are back. The second spending left the start of the step alone.
    EXPECT_EQ(map.GetEnergyRecoveryFullCountDown(), 500);
    map.IncreaseEnergy(2, true);
    // Each recovered point moves the start on by 600 seconds, so 2 points make 1200. Of the 9
    // points below only 3 fit under the limit of 10: the sum grows from 12 to 15 and the start by
    // another 1800 to 3000.
    EXPECT_EQ(state(), Format("7 {0} 12", now + 1200));
    map.IncreaseEnergy(9, true);
    EXPECT_EQ(state(), Format("10 {0} 15", now + 3000));
    map.IncreaseEnergy(20, false);  // gifts know no limit
    EXPECT_EQ(map.CurrentEnergy(), 30);
    EXPECT_EQ(told, 6);

    LogCapture log;
    // Spending more than there is gets refused as a whole, with one line in the log.
    map.DecreaseEnergy(31);
    EXPECT_EQ(map.CurrentEnergy(), 30);
    EXPECT_EQ(log.lines.size(), 1u);
}
