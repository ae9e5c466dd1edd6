// Timed events and their maps.
#include "PlayerTest.h"
#include "engine/base/Log.h"
#include "events/explore/map/MapNodeEntryEx.h"
#include "events/framework/NEventHelper.h"
#include "tables/EventTables.h"
#include "userdata/queries/Events.h"
#include "userdata/queries/MapNodes.h"

using namespace NGameTableTools;

namespace {

// Tests of lookups that combine the tables with the player's save and with the events running at
// the moment. The tests replace whole tables with a few rows, so that an answer can only come from
// the row meant. Events are judged by whether they are switched on, still running, or within the
// player's reach, and map nodes by the lines that their links form.
struct Events : PlayerTest {};

// Stands in for a running event. The tests register it by hand and can stop it through isRunning.
struct RunningEvent : Object, IEventHandle {
    explicit RunningEvent(int id) : id(id) {}
    std::string ActivityTag() const override { return "tag" + std::to_string(id); }
    bool IsEventRunning() const override { return isRunning; }
    int CurrentEventId() const override { return id; }
    int id;
    bool isRunning = true;
};

}  // namespace

TEST_F(Events, SwitchedOffOnesGoOnToTheirEnd) {
    SetRows("event", {{{"ID", "1"}, {"TYPE", "tournament"}, {"IS_WORK", "1"}, {"LEVEL", "20"}},
                      {{"ID", "150"}, {"TYPE", "tournament"}, {"LEVEL", "12"}},
                      {{"ID", "300"}, {"TYPE", "tournament"}, {"LEVEL", "5"}}});
    const auto lowest = [] { return GetMinOpenLevelForEventType("tournament"); };
    EXPECT_EQ(lowest(), 20);
    RunningEvent inherited(150), other(300);
    NEventHelper::Instance().RegisterEventHandle(&inherited);
    NEventHelper::Instance().RegisterEventHandle(&other);
    // Neither 150 nor 300 is switched on, but both are running. Only 150 counts as inherited, so
    // its level 12 beats the 20 of event 1, and the 5 of event 300 is left out.
    EXPECT_EQ(lowest(), 12);
    EXPECT_EQ(GetEventsOfType("tournament").size(), 2u);
    // Inheritance lasts as long as the event runs. After that only event 1 counts.
    inherited.isRunning = false;
    EXPECT_EQ(lowest(), 20);
    EXPECT_EQ(GetMinOpenLevelForEventType("juice"), -1);

    // Whether an event is inherited depends on its id and on its running, not on a row. The ids
    // lie at the edges: 299 is inherited and 300 isn't, and the same holds for 100100 and 100300.
    SetRows("event", {});
    for (const auto& [id, isInherited] : {std::pair(99, false), std::pair(299, true), std::pair(300, false),
                                          std::pair(100100, true), std::pair(100300, false)}) {
        RunningEvent event(id);
        NEventHelper::Instance().RegisterEventHandle(&event);
        EXPECT_EQ(NEventHelper::Instance().IsEventInherited(id), isInherited) << id;
    }
}

TEST_F(Events, OpenWithLevelAndRoom) {
    SetRows("room", {{{"ID", "3"}}, {{"ID", "4"}}});
    SetRows("event", {{{"ID", "1"}},
                      {{"ID", "2"}, {"LEVEL", "5"}},
                      {{"ID", "3"}, {"ROOM_ID", "3"}},
                      {{"ID", "4"}, {"ROOM_ID", "4"}},
                      {{"ID", "5"}, {"ROOM_ID", "9"}}});
    Read(R"({"_level":"4","_ownedHouses":{"houses":[{"rooms":[{"roomId":4}]}]}})");
    std::string open;
    for (int id = 0; id < 7; ++id) open += IsEventUnlock(id) ? std::to_string(id) : "";
    // Event 2 needs level 5 and the player has 4; event 3 needs room 3, which isn't owned. Event 5
    // names a room without a row, which doesn't hold it back. Ids 0 and 6 have no row and stay
    // locked.
    EXPECT_EQ(open, "145");
    user->SetLevel(5);
    EXPECT_TRUE(IsEventUnlock(2));
}

TEST_F(Events, AreFoundByWhatTheyRun) {
    SetRows("event", {{{"ID", "6"}, {"TYPE", "beat_level"}, {"EVENT_PARAM", "7"}},
                      {{"ID", "7"}, {"TYPE", "beat_level"}, {"EVENT_PARAM", "7"}, {"IS_WORK", "1"}},
                      {{"ID", "8"}, {"TYPE", "battle_pass"}}});
    SetRows("beginner_event",
            {{{"ID", "1"}, {"EVENT_ID", "99"}}, {{"ID", "2"}, {"EVENT_ID", "8"}}, {{"ID", "3"}, {"EVENT_ID", "6"}}});
    // Events 6 and 7 share the parameter 7, and the one with IS_WORK is taken although it comes
    // second.
    EXPECT_EQ(GetBeatLevelEventId(7), 7);
    EXPECT_EQ(GetBeatLevelEventId(8), -1);
    // Goes through the beginner rows: 99 has no event and 8 is a battle pass, so 6 is the first
    // that fits. It needn't be switched on.
    EXPECT_EQ(GetBeginnerFlowerEventId(), 6);
    EXPECT_EQ(GetFirstBattlePassEvent()->Id, 8);

    NGameRuntime::Instance()->SetCurrentABTestGroup(22);
    EXPECT_TRUE(NeedToMigrateActivityDataToCalendar(6));
    // Being listed in beginner_event is enough, even without a row in event. Event 7 has a row but
    // isn't listed.
    EXPECT_TRUE(NeedToMigrateActivityDataToCalendar(99));
    EXPECT_FALSE(NeedToMigrateActivityDataToCalendar(7));
    NGameRuntime::Instance()->SetCurrentABTestGroup(23);
    EXPECT_FALSE(NeedToMigrateActivityDataToCalendar(6));
}

TEST_F(Events, KindsAreSwitchedOneByOne) {
    SetRows("feature",
            {{{"ID", "1"}, {"IS_BEAT_LEVEL_FLOWER", "1"}, {"IS_CONSTANT_WIN", "1"}, {"IS_BEGINNER_EVENT_OPEN", "1"}}});
    EXPECT_FALSE(IsBeatLevelSupport("common"));
    EXPECT_TRUE(IsBeatLevelSupport("flower"));
    EXPECT_TRUE(IsBeatLevelSupport("newer"));
    EXPECT_TRUE(IsConstWinSupport("common"));
    EXPECT_FALSE(IsConstWinSupport("reduce"));
    EXPECT_TRUE(IsConstWinSupport("pre_clear"));
    EXPECT_TRUE(IsSupportBeginnerEvent());
    // The table still allows beginner events. It is the version with which the save was created
    // that now rules them out.
    Read(R"({"_dataCreateVersion":"77"})");
    EXPECT_FALSE(IsSupportBeginnerEvent());
}

// 1 - 2 - 3, and from 2 the branches 4 - 5 and 6.
TEST_F(Events, MapsHaveLinesAndBranches) {
    const auto place = [](const char* id, const char* next, const char* energy = "1") {
        return Row{{"ID", id}, {"MAP_EXPLORE_ID", "9"}, {"NEXT_NODE", next}, {"ENERGY_COST", energy}};
    };
    // The links of node 2 mix a semicolon with a comma and a space, and both separate ids. A link
    // of 0 and an empty one both end a line.
    SetRows("map_node", {place("1", "2"),
                         place("2", "3;4, 6"),
                         place("3", "0"),
                         place("4", "5", "0"),
                         place("5", ""),
                         place("6", ""),
                         {{"ID", "7"}, {"MAP_EXPLORE_ID", "8"}, {"NEXT_NODE", "1"}}});
    std::string places;
    for (int id = 1; id <= 6; ++id) {
        const auto node = GetMapNode(id);
        // Gives line, place in the line, steps from the start of the map, and the node before. The
        // first link carries on the line, further ones open branches named after both nodes. Node
        // 5 is thus 2-4:2:4:4, second in the branch from 2 to 4 and fourth from the start.
        places += Format("{0}:{1}:{2}:{3} ", node->LineTag(), node->Index(), node->Depth(),
                         node->Previous() ? node->Previous()->MapNodeId() : 0);
    }
    EXPECT_EQ(places, "1:1:1:0 1:2:2:1 1:3:3:2 2-4:1:3:2 2-4:2:4:4 2-6:1:3:2 ");
    EXPECT_TRUE(GetMapNode(3)->IsLineEnd());
    EXPECT_TRUE(GetMapNode(4)->IsEmpty());
    EXPECT_EQ(GetMapNode(2)->Next()[2]->MapNodeId(), 6);
    // Compares addresses: links lead to the very node that a lookup returns, not to a copy.
    EXPECT_EQ(&*GetMapNode(2)->Next()[0], &*GetMapNode(3));
    std::string lines;
    for (const auto* start : GetMapNodeLines(9)) lines += std::to_string(start->MapNodeId());
    EXPECT_EQ(lines, "146");

    LogCapture log;
    EXPECT_FALSE(GetMapNode(99));
    EXPECT_TRUE(GetMapNodeLines(99).empty());
    // An unknown node and an unknown map each give an empty result and one line in the log. A link
    // to another map throws instead.
    EXPECT_EQ(log.lines.size(), 2u);
    EXPECT_THROW(GetMapNode(7), std::invalid_argument);  // leads to another map
}
