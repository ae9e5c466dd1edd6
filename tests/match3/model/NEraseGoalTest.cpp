/*
 * Plays small boards through the goal counter and checks what it counts. Erased elements raise the
 * count of their goal, swaps of two specials raise a goal of their own, and on a page split into
 * sub-areas a goal can also carry a need for the area in play. Goals are loaded from the page
 * together with the built map, so the tests fill the page data first and construct the board last.
 * Calls that take the map weigh the goals against what still lies on it, which is why removing an
 * element and counting it are separate steps.
 */
#include <gtest/gtest.h>

#include "TestBoard.h"
#include "engine/base/Json.h"
#include "match3/model/NEraseDefine.h"
#include "match3/model/NEraseGoal.h"

using E = NElementName;
using T = NLvTarget;
using L = NElementLayer;

namespace {

struct GoalBoard : TestBoard {
    // The base class has built the map by the time this body runs, and goal, a member, has been
    // constructed too. Load needs both the page's targets and that finished map.
    explicit GoalBoard(const NEraseMapData& data) : TestBoard(data) { goal.Load(data, map); }
    // The element leaves the map before it is counted, so the goal sees a map without it. The cell
    // must hold something on that layer, as the name is read straight from the result.
    void Erase(NCoordinate co, L layer = L::OBJECT) { goal.CollectElement(map.RemoveElement(co, layer)->name(), map); }
    NEraseGoal goal;
};

// Four cells with these elements, of which the two to the left and then the two to the right are played.
NEraseMapData TwoAreas(std::initializer_list<E> names, std::vector<NEraseMapData::Target> targets) {
    auto data = DrawPage({"...."});
    data.subAreaWidth = 2;
    data.subAreas = {{{0, 0}}};
    // The listed sub-area is played first and covers x 0 and 1. The base point gives the last one,
    // x 2 and 3.
    data.basePoint = {2, 0};
    data.targets = std::move(targets);
    // Cells beyond the end of the list keep what DrawPage gave them, so {E::BOMB} changes x 0
    // alone. There is room for four names.
    for (int x = 0; E name : names) Put(data, {x++, 0}, name);
    return data;
}

}  // namespace

TEST(NEraseGoal, AddsUpRepeatedGoals) {
    auto data = DrawPage({"AB"});
    // The two entries for STONE merge into one goal of 10 + 5 = 15, which keeps the place of the
    // first.
    data.targets = {{T::STONE, 10}, {T::BALL, 1}, {T::STONE, 5}};
    GoalBoard board(data);
    auto& goal = board.goal;
    EXPECT_EQ(goal.Print(), "STONE 0/15, BALL 0/1");
    // Five more than are needed: the count stops at 15.
    for (int i = 0; i < 20; ++i) goal.CollectElement(E::STONE_L1, board.map);
    EXPECT_EQ(goal.Print(), "STONE 15/15, BALL 0/1");
    EXPECT_FALSE(goal.IsTargetFinished());
    EXPECT_TRUE(goal.IsTargetFinished(T::STONE));
    EXPECT_TRUE(goal.IsTargetFinished(T::JAM));  // not asked for
    EXPECT_FALSE(goal.NextArea(board.map));
    // This gives what is left, 15 - 15 = 0 and 1 - 0 = 1, while the message below gives the share
    // that is left in percent.
    EXPECT_EQ(goal.Serialize().Print(), R"([{"STONE":0},{"BALL":1}])");
    EXPECT_EQ(goal.GetTargetLeftBiMsg(), "STONE_0,BALL_100");
}

TEST(NEraseGoal, CountsOnlyTheSwapThatThePageAsksFor) {
    auto first = DrawPage({"AB"}), second = first;
    first.specialSwapTarget = {T::LINE_ERASE, T::BOMB, 2};
    second.specialSwapTarget = {T::COLOR_ERASE, T::COLOR_ERASE, 1};
    TestBoard board(first);
    NEraseGoal goal;
    goal.Load(first, board.map);
    // Counts although the page names the pair the other way round. Two bombs are a different pair
    // and add nothing.
    goal.SwapElement(E::BOMB, E::LINE_V);
    goal.SwapElement(E::BOMB, E::BOMB);
    EXPECT_EQ(goal.Print(), "SPECIAL_SWAP 1/2");
    // Loading again replaces the old goal and starts from 0, so the pair that counted a moment ago
    // no longer does.
    goal.Load(second, board.map);
    goal.SwapElement(E::BOMB, E::LINE_V);
    EXPECT_EQ(goal.Print(), "SPECIAL_SWAP 0/1");
    EXPECT_EQ(goal.swapSepcialTarget(), (std::vector{T::COLOR_ERASE, T::COLOR_ERASE}));
    // Half a pair makes no goal at all, and the page has no other targets.
    second.specialSwapTarget.specialElement2 = T::NULL_;
    goal.Load(second, board.map);
    EXPECT_TRUE(goal.targets().empty());
}

TEST(NEraseGoal, NeedsWhatEachSubAreaHolds) {
    const auto data =
        TwoAreas({E::NORMAL_A, E::STONE_L1, E::STONE_L1, E::STONE_L1},
                 {{T::STONE, 3}, {T::NORMAL_A, 9}, {T::COLLECTION, 2}, {T::COIN, 5}, {T::BREAD, 7}, {T::NORMAL_F, 8}});
    GoalBoard board(data);
    auto& goal = board.goal;
    // One of the three stones lies at x 0 or 1, so 1 is needed here. BREAD and NORMAL_F have a
    // need of 0 here, while the goals without a number in brackets are not limited to what the
    // area holds.
    EXPECT_EQ(goal.Print(),
              "STONE 0/3 (here 1), NORMAL_A 0/9, COLLECTION 0/2, COIN 0/5, BREAD 0/7 (here 0), NORMAL_F 0/8 (here 0)");
    for (int i = 0; i < 2; ++i) goal.CollectElement(E::STONE_L1, board.map);  // no more than are here
    EXPECT_EQ(goal.GetTargetRemainCount(T::STONE), 2);
    EXPECT_TRUE(goal.IsTargetAreaFinished(T::STONE));
    // Being at 0 of 2 does not hold the area back for COLLECTION, but NORMAL_A and COIN, also at
    // 0, do hold it back.
    EXPECT_TRUE(goal.IsTargetAreaFinished(T::COLLECTION));
    EXPECT_FALSE(goal.IsTargetAreaFinished(T::NORMAL_A));
    EXPECT_FALSE(goal.IsTargetAreaFinished(T::COIN));

    EXPECT_TRUE(goal.NextArea(board.map));
    // Both stones at x 2 and 3 count now: 1 + 2 = 3. After this area there is no other, so the
    // next call returns false.
    for (int i = 0; i < 2; ++i) goal.CollectElement(E::STONE_L1, board.map);
    EXPECT_TRUE(goal.IsTargetFinished(T::STONE));
    EXPECT_FALSE(goal.NextArea(board.map));
}

// Pieces fall and slide across the edge of a sub-area.
TEST(NEraseGoal, LosesNothingThatCrossesIntoAnotherSubArea) {
    const auto data = TwoAreas({E::TIRE, E::TIRE, E::TIRE, E::TIRE}, {{T::TIRE, 4}});
    {
        GoalBoard board(data);
        for (int x : {0, 1, 2}) board.Erase({x, 0});  // the third came over from the next one
        EXPECT_EQ(board.goal.Print(), "TIRE 2/4 (here 2)");
        // One tire is left on the map, at x 3. The goal therefore stands at 3 of 4, including the
        // tire that went uncounted while the area's need of 2 was already met.
        board.goal.NextArea(board.map);
        EXPECT_EQ(board.goal.Print(), "TIRE 3/4");
    }
    {
        GoalBoard board(data);
        board.Erase({0, 0});
        // Removed without being collected, so the area still asks for 2 with 1 counted.
        // CheckAreaNeed then finds no tire at x 0 or 1 and lowers the need to that 1.
        board.map.RemoveElement({1, 0}, L::OBJECT);  // has gone over to it
        EXPECT_FALSE(board.goal.IsTargetAreaFinished());
        board.goal.CheckAreaNeed(board.map);
        EXPECT_TRUE(board.goal.IsTargetAreaFinished());
    }
}

TEST(NEraseGoal, AsksForNothingThatStaysBehind) {
    GoalBoard tires(TwoAreas({E::TIRE, E::TIRE, E::TIRE, E::TIRE}, {{T::TIRE, 4}}));
    tires.Erase({0, 0});
    tires.Erase({2, 0});  // instead of the one that now stays behind
    EXPECT_TRUE(tires.goal.IsTargetAreaFinished());
    // The tire at x 1 is out of reach from here on, so the total falls from 4 to 3. Two are
    // counted and the one at x 3 is the last.
    tires.goal.NextArea(tires.map);
    EXPECT_FALSE(tires.goal.IsTargetFinished());
    tires.Erase({3, 0});
    EXPECT_TRUE(tires.goal.IsTargetFinished());
    EXPECT_EQ(tires.goal.targets()[0].displayTotalNeed(), 3);

    GoalBoard bomb(TwoAreas({E::BOMB}, {{T::BOMB, 1}}));
    bomb.goal.NextArea(bomb.map);
    EXPECT_FALSE(bomb.goal.IsTargetFinished());  // the player can make another

    // A decoration area hides one for good, and another one until it is opened.
    auto data = TwoAreas({E::SPREAD_SAND, E::NORMAL_A, E::SPREAD_SAND}, {{T::SPREAD_SAND, 2}});
    data.decorationAreaList.resize(2);
    data.decorationAreaList[1].leftBottom = {2, 0};
    GoalBoard sand(data);
    sand.goal.NextArea(sand.map);
    EXPECT_FALSE(sand.goal.IsTargetFinished());
    // Of the total of 2, the sand at x 0 was left behind for good. That leaves 1, the sand that
    // has just come into the open.
    sand.map.OpenDecorationArea(sand.map.decorationAreaList[1]);
    sand.goal.CheckAreaNeed(sand.map);
    EXPECT_EQ(sand.goal.GetTargetRemainCount(T::SPREAD_SAND), 1);

    data.targets = {{T::JAM, 4}};
    EXPECT_FALSE(GoalBoard(data).goal.IsTargetAreaFinished());  // its hidden cells could not be reached later
}

TEST(NEraseGoal, RecountsWhatCoversCells) {
    auto data = DrawPage({"ABC"});
    data.targets = {{T::SAND, 2}};
    Put(data, {0, 0}, E::SAND_L1);
    Put(data, {1, 0}, E::SAND_L1);
    GoalBoard board(data);
    auto& goal = board.goal;
    board.Erase({0, 0}, L::SAND);
    EXPECT_EQ(goal.Print(), "SAND 1/2");

    // A bush leaves more sand than the level asked for.
    Put(data, {2, 0}, E::SAND_L2);
    TestBoard sandy(data);
    goal.GenerateElement(E::SAND_L2, sandy.map);
    // The new map holds three sands against a need of 2, so current becomes 2 - 3 = -1. On display
    // the negative part moves to the total instead: 0 of 2 + 1 = 3.
    EXPECT_EQ(goal.targets()[0].current, -1);
    EXPECT_EQ(goal.targets()[0].displayCurrent(), 0);
    EXPECT_EQ(goal.targets()[0].displayTotalNeed(), 3);

    goal.DebugFinshGoal();
    // This map still holds three sands, yet the recount must not reopen a goal that has been
    // finished.
    goal.SyncSandCount(sandy.map);
    EXPECT_TRUE(goal.IsTargetFinished());
}

TEST(NEraseGoal, CountsSpecialsAndFlowersForTwoGoals) {
    auto data = DrawPage({"AB"});
    data.targets = {{T::ANY_SPECIAL, 5}, {T::BOMB, 5}, {T::PURPLE_FLOWER, 5}};
    GoalBoard board(data);
    auto& goal = board.goal;
    goal.CollectElement(E::BOMB, board.map);
    goal.CollectElement(E::PURPLE_FLOWER_2, board.map);
    EXPECT_EQ(goal.Print(), "ANY_SPECIAL 1/5, BOMB 1/5, PURPLE_FLOWER 1/5");
    const auto kept = goal.SaveTarget(board.play);
    goal.CollectElement(E::BOMB);  // in a forecast
    // Without a map only the bomb's own goal rises, and ANY_SPECIAL stays at 1. LoadTarget then
    // puts the saved counts back.
    EXPECT_EQ(goal.Print(), "ANY_SPECIAL 1/5, BOMB 2/5, PURPLE_FLOWER 1/5");
    goal.LoadTarget(kept);
    EXPECT_EQ(goal.Print(), "ANY_SPECIAL 1/5, BOMB 1/5, PURPLE_FLOWER 1/5");
    EXPECT_TRUE(goal.IsUnFinishedTargetElement(E::BOMB));
    EXPECT_FALSE(goal.IsUnFinishedTargetElement(E::PURPLE_FLOWER_1));  // only its second goal is asked for
    EXPECT_FALSE(goal.IsUnFinishedTargetElement(E::ICE_1));
}

TEST(NEraseGoal, CoinsAndGemsNeverEndAPage) {
    auto data = DrawPage({"AB"});
    data.targets = {{T::COIN, 1}, {T::GEM, 1}};
    GoalBoard board(data);
    auto& goal = board.goal;
    // These counts run past their need, unlike that of STONE above. A single collected gem adds 3.
    goal.IncreaseTarget(T::COIN, 4);
    goal.CollectElement(E::GEM, board.map);
    EXPECT_EQ(goal.Print(), "COIN 4/1, GEM 3/1");
    EXPECT_FALSE(goal.IsTargetFinished(T::COIN) || goal.IsTargetFinished(T::GEM));
    EXPECT_EQ(goal.GetTargetLeftBiMsg(), "");
}
