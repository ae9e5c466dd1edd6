/*
 * Checks small value types and the memory of a play, without a board. Coordinates, areas, messages
 * and decoration goals are compared with worked results. The last two tests compare addresses,
 * because that is how the reuse of memory shows.
 */
#include <gtest/gtest.h>

#include "engine/base/Json.h"
#include "match3/model/DecorationArea.h"
#include "match3/model/ErasePlay.h"
#include "match3/model/NEraseMsg.h"
#include "match3/model/NErasePattern.h"

TEST(Coordinate, StepsAndDirections) {
    const NCoordinate co{3, 4};
    // y grows upwards, so LEFT_BOTTOM takes 1 from both numbers.
    EXPECT_EQ(co + NDirection::LEFT_BOTTOM, (NCoordinate{2, 3}));
    EXPECT_EQ(co + NDirection::NONE, co);
    EXPECT_EQ(NCoordinate::MakeDirection({1, 1}, {0, 2}), NDirection::LEFT_TOP);
    EXPECT_EQ(NCoordinate::MakeDirection(co, co), NDirection::NONE);
    EXPECT_TRUE(co.IsConnect({3, 5}));
    // A diagonal neighbour doesn't connect, nor does a cell with itself.
    EXPECT_FALSE(co.IsConnect({4, 5}));
    EXPECT_FALSE(co.IsConnect(co));
    EXPECT_EQ((NCoordinate{2, 5}).ToString(), "<2,5>");
    EXPECT_EQ((NCoordinate{2, 5}).Serialize().Print(), "[2,5]");
    // A cell is 128 wide and the position is its middle: 128 * 1 + 64 = 192.
    EXPECT_EQ((NCoordinate{0, 1}).ToMapPosition(), (Vector2{64, 192}));
    // The far edges lie outside: eleven columns from 0 end at 10.
    EXPECT_TRUE(NMapArea(0, 0, 11, 9).Contains({10, 8}));
    EXPECT_FALSE(NMapArea(0, 0, 11, 9).Contains({11, 8}));
}

TEST(DecorationArea, CountsForTheFirstTargetThatStillNeedsSome) {
    using enum NDecorationAreaTarget;
    DecorationArea area;
    // The first goal already has its 1, so bombs go to the second until it has 2.
    area.targets = {{{BOMB, 1, 1}, {BOMB, 2, 0}}};
    EXPECT_TRUE(area.IncreaseTarget(BOMB));
    EXPECT_EQ(area.targets[1].count, 1);
    EXPECT_TRUE(area.IncreaseTarget(BOMB));
    EXPECT_FALSE(area.CanIncreaseTarget(BOMB));
    EXPECT_FALSE(area.IncreaseTarget(BOMB));
    EXPECT_TRUE(area.IsFinished());
    EXPECT_EQ(area.ToString(), "isFinishedByLogic:False, isFinished:True");
}

TEST(EraseMsg, IsTheSameHitWhateverItsCells) {
    NEraseMsg a{.group_id = 7, .msg = MsgName::LINE_ERASE, .origin_group_id = 3};
    NEraseMsg b = a;
    b.center = {5, 5};
    EXPECT_TRUE(NEraseMsg::IsSameHit(a, b));
    // 7 * 100000 + 3.
    EXPECT_EQ(NEraseMsg::GetGroupCombineCode(a), 700003u);
    EXPECT_EQ(a.Copy().origin_group_id, 0u);
    EXPECT_EQ(a.Copy().group_id, 7u);
}

TEST(Play, GivesItsMemoryToTheNext) {
    const int* first;
    {
        ErasePlay play;
        first = play.Make<int>(1);
        EXPECT_EQ(play.Keep("text"), "text");
        // A million bytes follow the first value, and the next play must still begin at the same
        // address. first is just compared and not read, since its play is gone by then.
        for (int i = 0; i < 1000; ++i) play.Allocate(1000, 8);
    }
    ErasePlay next;
    EXPECT_EQ(next.Make<int>(2), first);
}

TEST(ErasePlay, GivesBlocksOfAnySizeAndTakesBackTrials) {
    ErasePlay play;
    const auto* small = play.Make<int>(7);
    {
        const ErasePlay::Trial trial(play);
        auto* large = static_cast<char*>(play.Allocate(1'000'000, 8));
        // Writing the last byte touches the far end of the large block. When the trial ends its
        // memory is free again, so the next int lies right behind small.
        large[999'999] = 1;
    }
    EXPECT_EQ(play.Make<int>(8), small + 1);
    EXPECT_EQ(*small, 7);
}
