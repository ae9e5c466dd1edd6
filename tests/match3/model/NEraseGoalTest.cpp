#include <gtest/gtest.h>

#include "TestBoard.h"
#include "engine/base/Json.h"
#include "match3/model/NEraseDefine.h"
#include "match3/model/NEraseGoal.h"

using E = NElementName;
using T = NLvTarget;
using L = NElementLayer;

static void Erase(TestBoard& board, NEraseGoal& goal, NCoordinate co, L layer) {
    goal.CollectElement(board.map.RemoveElement(co, layer)->name(), board.map);
}

TEST(NEraseGoal, AddsUpRepeatedGoals) {
    auto data = DrawPage({"AB"});
    data.targets = {{T::STONE, 10}, {T::BALL, 1}, {T::STONE, 5}};
    TestBoard board(data);
    NEraseGoal goal;
    goal.Load(data, board.map);
    EXPECT_EQ(goal.Print(), "STONE 0/15, BALL 0/1");
    for (int i = 0; i < 20; ++i) goal.CollectElement(E::STONE_L1, board.map);
    EXPECT_EQ(goal.Print(), "STONE 15/15, BALL 0/1");
    EXPECT_FALSE(goal.IsTargetFinished());
    EXPECT_TRUE(goal.IsTargetFinished(T::STONE));
    EXPECT_TRUE(goal.IsTargetFinished(T::JAM));  // not asked for
    EXPECT_FALSE(goal.NextArea(board.map));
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
    goal.SwapElement(E::BOMB, E::LINE_V);
    goal.SwapElement(E::BOMB, E::BOMB);
    EXPECT_EQ(goal.Print(), "SPECIAL_SWAP 1/2");
    goal.Load(second, board.map);
    goal.SwapElement(E::BOMB, E::LINE_V);
    EXPECT_EQ(goal.Print(), "SPECIAL_SWAP 0/1");
    EXPECT_EQ(goal.swapSepcialTarget(), (std::vector{T::COLOR_ERASE, T::COLOR_ERASE}));
    second.specialSwapTarget.specialElement2 = T::NULL_;
    goal.Load(second, board.map);
    EXPECT_TRUE(goal.targets().empty());
}

// Two windows of two columns each; the first one holds a stone, the second two.
TEST(NEraseGoal, NeedsWhatEachSubAreaHolds) {
    auto data = DrawPage({"AB.."});
    data.subAreaWidth = 2;
    data.subAreas = {{{0, 0}}};
    data.basePoint = {2, 0};
    data.targets = {{T::STONE, 3}, {T::NORMAL_A, 9}, {T::COLLECTION, 2}, {T::COIN, 5}, {T::BREAD, 7}, {T::NORMAL_F, 8}};
    Put(data, {1, 0}, E::STONE_L1);
    Put(data, {2, 0}, E::STONE_L1);
    Put(data, {3, 0}, E::STONE_L1);
    TestBoard board(data);
    NEraseGoal goal;
    goal.Load(data, board.map);
    EXPECT_EQ(goal.Print(),
              "STONE 0/3 (here 1), NORMAL_A 0/9, COLLECTION 0/2, COIN 0/5, BREAD 0/7 (here 0), NORMAL_F 0/8 (here 0)");
    for (int i = 0; i < 2; ++i) goal.CollectElement(E::STONE_L1, board.map);  // no more than are here
    EXPECT_EQ(goal.GetTargetRemainCount(T::STONE), 2);
    EXPECT_TRUE(goal.IsTargetAreaFinished(T::STONE));
    EXPECT_TRUE(goal.IsTargetAreaFinished(T::COLLECTION));
    EXPECT_FALSE(goal.IsTargetAreaFinished(T::NORMAL_A));
    EXPECT_FALSE(goal.IsTargetAreaFinished(T::COIN));

    EXPECT_TRUE(goal.NextArea(board.map));
    for (int i = 0; i < 2; ++i) goal.CollectElement(E::STONE_L1, board.map);
    EXPECT_TRUE(goal.IsTargetFinished(T::STONE));
    EXPECT_FALSE(goal.NextArea(board.map));
}

// Pieces fall and slide across the edge of a sub-area.
TEST(NEraseGoal, LosesNothingThatCrossesIntoAnotherSubArea) {
    auto data = DrawPage({"AB.."});
    data.subAreaWidth = 2;
    data.subAreas = {{{0, 0}}};
    data.basePoint = {2, 0};
    data.targets = {{T::TIRE, 4}};
    for (int x = 0; x < 4; ++x) Put(data, {x, 0}, E::TIRE);
    TestBoard board(data);
    NEraseGoal goal;
    goal.Load(data, board.map);
    Erase(board, goal, {0, 0}, L::OBJECT);
    Erase(board, goal, {1, 0}, L::OBJECT);
    Erase(board, goal, {2, 0}, L::OBJECT);  // came over from the next one
    EXPECT_EQ(goal.Print(), "TIRE 2/4 (here 2)");
    goal.NextArea(board.map);
    EXPECT_EQ(goal.Print(), "TIRE 3/4");

    TestBoard other(data);
    goal.Load(data, other.map);
    Erase(other, goal, {0, 0}, L::OBJECT);
    other.map.RemoveElement({1, 0}, L::OBJECT);  // has gone over to it
    EXPECT_FALSE(goal.IsTargetAreaFinished());
    goal.CheckAreaNeed(other.map);
    EXPECT_TRUE(goal.IsTargetAreaFinished());

    TestBoard last(data);
    goal.Load(data, last.map);
    Erase(last, goal, {0, 0}, L::OBJECT);
    Erase(last, goal, {2, 0}, L::OBJECT);  // instead of the one that now stays behind
    EXPECT_TRUE(goal.IsTargetAreaFinished());
    goal.NextArea(last.map);
    EXPECT_FALSE(goal.IsTargetFinished());
    Erase(last, goal, {3, 0}, L::OBJECT);
    EXPECT_TRUE(goal.IsTargetFinished());

    data.targets = {{T::BOMB, 1}};  // the player can make another
    Put(data, {0, 0}, E::BOMB);
    TestBoard bomb(data);
    goal.Load(data, bomb.map);
    goal.NextArea(bomb.map);
    EXPECT_FALSE(goal.IsTargetFinished());

    data.targets = {{T::SPREAD_SAND, 1}};
    Put(data, {0, 0}, E::SPREAD_SAND);
    data.decorationAreaList.emplace_back();  // hides it for good
    TestBoard hidden(data);
    goal.Load(data, hidden.map);
    goal.NextArea(hidden.map);
    EXPECT_TRUE(goal.IsTargetFinished());
}

TEST(NEraseGoal, RecountsWhatCoversCells) {
    auto data = DrawPage({"ABC"});
    data.targets = {{T::SAND, 2}};
    Put(data, {0, 0}, E::SAND_L1);
    Put(data, {1, 0}, E::SAND_L1);
    TestBoard board(data);
    NEraseGoal goal;
    goal.Load(data, board.map);
    Erase(board, goal, {0, 0}, L::SAND);
    EXPECT_EQ(goal.Print(), "SAND 1/2");

    // A bush leaves more sand than the level asked for.
    Put(data, {2, 0}, E::SAND_L2);
    TestBoard sandy(data);
    goal.GenerateElement(E::SAND_L2, sandy.map);
    EXPECT_EQ(goal.targets()[0].current, -1);
    EXPECT_EQ(goal.targets()[0].displayCurrent(), 0);
    EXPECT_EQ(goal.targets()[0].displayTotalNeed(), 3);

    goal.DebugFinshGoal();
    goal.SyncSandCount(sandy.map);
    EXPECT_TRUE(goal.IsTargetFinished());
}

TEST(NEraseGoal, CountsSpecialsAndFlowersForTwoGoals) {
    auto data = DrawPage({"AB"});
    data.targets = {{T::ANY_SPECIAL, 5}, {T::BOMB, 5}, {T::PURPLE_FLOWER, 5}};
    TestBoard board(data);
    NEraseGoal goal;
    goal.Load(data, board.map);
    goal.CollectElement(E::BOMB, board.map);
    goal.CollectElement(E::PURPLE_FLOWER_2, board.map);
    EXPECT_EQ(goal.Print(), "ANY_SPECIAL 1/5, BOMB 1/5, PURPLE_FLOWER 1/5");
    const auto kept = goal.SaveTarget(board.play);
    goal.CollectElement(E::BOMB);  // in a forecast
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
    TestBoard board(data);
    NEraseGoal goal;
    goal.Load(data, board.map);
    goal.IncreaseTarget(T::COIN, 4);
    goal.CollectElement(E::GEM, board.map);
    EXPECT_EQ(goal.Print(), "COIN 4/1, GEM 3/1");
    EXPECT_FALSE(goal.IsTargetFinished(T::COIN) || goal.IsTargetFinished(T::GEM));
    EXPECT_EQ(goal.GetTargetLeftBiMsg(), "");
}
