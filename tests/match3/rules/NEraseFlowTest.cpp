/*
 * Plays small levels through NEraseFlow and checks when it waits for input, refuses a move, ends a
 * level or asks for the bonus. TestPlay holds the flow, the map and the runtime, and notes what
 * the flow reports: `ended` is -1 while nothing is reported, 0 after a loss and 1 after a win.
 * Tests usually call Start and Settle before the first move. flow.Swap returns with the timeline
 * still to run, while after play.Swap the outcome can be read straight away.
 */
#include <gtest/gtest.h>

#include "engine/base/Random.h"
#include "engine/scene/Time.h"
#include "match3/model/NEraseRandom.h"
#include "match3/rules/RuleEvents.h"
#include "match3/rules/TestPlay.h"

using enum NElementName;

namespace {

NEraseMapData PlainLevel(int limit = 25, std::vector<NEraseMapData::Target> targets = {{NLvTarget::NORMAL_A, 45},
                                                                                       {NLvTarget::NORMAL_B, 45}}) {
    // Both random generators are seeded before the page is drawn, so that a test gets the same
    // level whichever tests ran before it.
    NEraseRandom::SetSeed(1);
    Random::Seed(1);
    auto data = DrawPage({"?????????", "?????????", "?????????", "?????????", "?????????", "?????????", "?????????",
                          "?????????", "?????????"});
    AddGenerators(data, {NORMAL_A, NORMAL_B, NORMAL_C, NORMAL_D, NORMAL_E});
    data.targets = std::move(targets);
    data.limit = limit;
    return data;
}

void MakeAnyMove(TestPlay& play) {
    // at(0) throws when no swap is left, instead of reading past the end. A failed ASSERT leaves
    // only this helper; the calling test goes on.
    const auto [from, to] = LegalSwaps(play.map).at(0);
    ASSERT_TRUE(play.Swap(from, to)) << play.Objects();
}

// The event passed in serves for its type alone. The listener refers to the local `count`, so it
// must be removed before the function returns.
int Count(const auto& event, auto action) {
    int count = 0;
    using Event = std::remove_cvref_t<decltype(event)>;
    const auto listener = NEventManager::Instance()->Listen<Event>([&](const Event&) { ++count; });
    action();
    NEventManager::Instance()->RemoveListener(listener);
    return count;
}

TEST(NEraseFlow, PlainLevelsPlayToTheirEnd) {
    int won = 0;
    for (int seed = 1; seed <= 20; ++seed) {
        const auto data = PlainLevel();
        // The seed has to follow PlainLevel, which sets it to 1 itself. The other way round all
        // twenty rounds would play the same game.
        NEraseRandom::SetSeed(seed);
        TestPlay play(data);
        play.Start();
        ASSERT_GE(play.Settle(), 0);
        while (play.ended < 0) {
            const auto swaps = LegalSwaps(play.map);
            ASSERT_FALSE(swaps.empty());
            const auto [from, to] = swaps[NEraseRandom::Range(0, static_cast<int>(swaps.size()) - 1)];
            ASSERT_TRUE(play.Swap(from, to)) << play.Objects();
        }
        // The loop ends with 0 or 1 in `ended`, so the sum counts the wins.
        won += play.ended;
    }
    // Random moves must win some of the rounds and lose others; a level that always ends the same
    // way would say little.
    EXPECT_GT(won, 0);
    EXPECT_LT(won, 20);
}

TEST(NEraseFlow, ARefusedSwapGoesBack) {
    TestPlay play({"AAB", "BCA", "CAB"});
    play.Start();
    ASSERT_GE(play.Settle(), 0);
    const auto before = play.Objects();
    // C and B change places in column 0 without a match. The map shows the swap at once, and the
    // way back is left to the timeline.
    EXPECT_FALSE(play.flow.Swap({0, 0}, {0, 1}));
    EXPECT_TRUE(play.flow.isWaitingForInput());
    EXPECT_EQ(play.Objects(), "AAB\nCCA\nBAB\n");  // at once
    EXPECT_FALSE(play.flow.Swap({0, 0}, {1, 0}));  // its cells are busy
    EXPECT_EQ(play.flow.timeline.AllSegmentCount(), 2);
    // The way there and back reports its end once, not once for each direction.
    EXPECT_EQ(Count(SwapFinish(), [&] { play.Tick(12); }), 1);
    EXPECT_EQ(play.Objects(), before);
    EXPECT_EQ(play.runtime.moveUsed(), 0);
    EXPECT_EQ(play.flow.operationRound(), 0);
    // Neither a cell outside the board nor a double tap on a plain piece is accepted.
    EXPECT_FALSE(play.flow.Swap({0, 0}, {5, 5}));
    EXPECT_FALSE(play.flow.DoubleTap({0, 0}));
}

TEST(NEraseFlow, WhatGoesBackOutOfABlastIsFreeAgain) {
    auto data = DrawPage({"ABCABC", "CABC-A", "BCABCB"});
    Put(data, {1, 0}, TIRE_L2);
    data.targets = {{NLvTarget::TIRE, 1}};
    TestPlay play(data);
    play.Start();
    ASSERT_GE(play.Settle(), 0);
    EXPECT_FALSE(play.flow.Swap({1, 0}, {1, 1}));  // puts the tyre into the row for a moment
    const auto hit = play.flow.NewResponse();
    // The tyre is hit while it stands in row 1, before the refused swap has taken it back to (1,
    // 0).
    hit->Modify(*play.At(1, 1), TIRE);
    play.flow.PlayRsp(*hit);
    // Fetched only now, because playing the response may have put another element into the cell.
    const auto* tyre = play.At(1, 1);
    // This sets off the LINE_H in row 1, the very row that the tyre is about to leave. The tyre
    // must come home with no MATCHING mark left on it.
    ASSERT_TRUE(play.Swap({4, 1}, {5, 1}));
    EXPECT_EQ(play.At(1, 0), tyre);
    EXPECT_EQ(tyre->GetCommonValue(NEraseElement::MATCHING), 0);
}

// A jar never slides into the gap beside it, but a piece does that a swap has put in its place.
TEST(NEraseFlow, NobodyWaitsForWhatASwapHasTakenBack) {
    auto data = DrawPage({"ABCABC", "CABCAB", "BC.BC|"});
    AddGenerators(data, {NORMAL_D, NORMAL_E, NORMAL_F});
    Put(data, {1, 1}, JAR_2);
    // Stones at x = 2 and 3 close the gap at (2, 0) from above and from the right, so that only
    // the piece at (1, 1) could slide into it.
    for (int x : {2, 3}) Put(data, {x, 1}, STONE_L2);
    data.targets = {{NLvTarget::STONE, 2}};
    TestPlay play(data);
    play.Start();
    ASSERT_GE(play.Settle(), 0);
    EXPECT_TRUE(play.map.IsDropStable());
    EXPECT_FALSE(play.flow.Swap({0, 1}, {1, 1}));
    // For a moment a plain piece stands at (1, 1) and could slide, so the board is not stable.
    // Once the jar is back, nothing may go on waiting for that slide.
    EXPECT_FALSE(play.map.IsDropStable());
    play.Settle();
    EXPECT_TRUE(play.map.IsDropStable());
}

TEST(NEraseFlow, TheLimitEndsAPlay) {
    TestPlay lost(PlainLevel(1));
    lost.Start();
    lost.Settle();
    EXPECT_EQ(lost.waits, 1);
    MakeAnyMove(lost);
    EXPECT_EQ(lost.ended, 0);
    EXPECT_FALSE(lost.flow.isWaitingForInput());

    // More moves were bought.
    lost.ended = -1;
    lost.runtime.AddMove(5, true);
    lost.runtime.Continue();
    lost.flow.Continue();
    lost.Settle();
    EXPECT_TRUE(lost.flow.isWaitingForInput());

    // What counts coins ends well.
    TestPlay coins(PlainLevel(1, {{NLvTarget::COIN, 9}}));
    coins.Start();
    coins.Settle();
    MakeAnyMove(coins);
    EXPECT_EQ(coins.ended, 1);

    // Also when there is nothing left to do. The moves that are left become rewards, not moves of the player.
    auto data = DrawPage({"AB", "CD"});
    data.targets = {{NLvTarget::COIN, 9}};
    // No swap of these four different pieces makes a match. The flow must end the level by itself
    // without ever waiting for input.
    TestPlay stuck(data);
    stuck.Start();
    EXPECT_GE(stuck.Settle(), 0);
    EXPECT_EQ(stuck.ended, 1);
    EXPECT_EQ(stuck.bonusCalls, 1);
    EXPECT_EQ(stuck.waits, 0);
}

TEST(NEraseFlow, TimeRunsOutWhileThePlayerThinks) {
    auto data = PlainLevel(10);
    data.mode = NMapMode::TIME;
    TestPlay play(data);
    play.Start();
    play.Settle();
    // The limit of 10 means seconds here: 9.9 leave a rest, and another 0.2 use it up.
    play.flow.DecreaseTime(9.9f);
    EXPECT_EQ(play.ended, -1);
    play.flow.DecreaseTime(0.2f);
    EXPECT_EQ(play.ended, 0);
    play.ended = -1;
    play.flow.DecreaseTime(0.2f);  // until the level has reacted; it hears of the end only once
    EXPECT_EQ(play.ended, -1);

    // More seconds were bought, and run out while pieces fall.
    play.runtime.AddTime(5, true);
    play.runtime.Continue();
    play.flow.Continue();
    const auto [from, to] = LegalSwaps(play.map).at(0);
    EXPECT_TRUE(play.flow.Swap(from, to));
    // Six seconds use up the five that were bought, but the end has to wait until the pieces lie
    // still.
    play.flow.DecreaseTime(6);
    play.Tick(20);
    EXPECT_EQ(play.ended, -1);
    play.Settle();
    EXPECT_EQ(play.ended, 0);
}

TEST(NEraseFlow, APlayerMayLeave) {
    TestPlay play({"AAB", "BCA", "CAB"});
    play.Start();
    play.Settle();
    play.flow.Spade({1, 1});
    play.flow.ForceEndGame();
    play.Tick(100);
    // The hammer was still swinging when the game was ended, and its hit must not come any more.
    EXPECT_TRUE(play.At(1, 1));
    EXPECT_TRUE(play.runtime.hasEnded());
    EXPECT_EQ(play.ended, -1);  // he knows
}

TEST(NEraseFlow, TheNextPageTakesMoves) {
    TestPlay play({"AAB", "BCA", "CAB"});
    play.Start();
    play.Settle();
    play.flow.timeline.InsertBlockOperationSegment(100);
    // 97 of the 100 blocked ticks are still to come, so only the new Start can have lifted the
    // block.
    play.Tick(3);
    EXPECT_FALSE(play.flow.operatableWhileSegmentsNotEmpty());
    play.Start();
    EXPECT_TRUE(play.flow.operatableWhileSegmentsNotEmpty());
}

TEST(NEraseFlow, PlaysPageAfterPage) {
    auto data = DrawPage({"AABA", "CDCD", "DCDC"});
    data.targets = {{NLvTarget::NORMAL_A, 3}};
    data.limit = 5;
    TestPlay play(data, nullptr, 2);
    const auto win = [&play](NEraseMap& map, bool isLast) {
        play.ended = -1;
        play.flow.Start(map, isLast);
        EXPECT_GE(play.Settle(), 0);
        // Moves the last A of the top row beside the other two, which clears the three that the
        // goal asks for.
        EXPECT_TRUE(play.Swap({2, 2}, {3, 2}));
        EXPECT_EQ(play.ended, 1);
    };
    win(play.map, false);
    EXPECT_EQ(play.bonusCalls, 0);
    // One of five moves is used. As this is not the last page, no bonus has been asked for.
    EXPECT_EQ(play.runtime.successMoveLeft(), 4);

    NEraseMap next(play.play, *play.page, true);
    ASSERT_TRUE(play.runtime.NextPage(next));
    play.runtime.Start();
    // One more move than on the first page: 5 - 2 = 3 are left, so a value kept from the first
    // page, 4, would be noticed.
    play.runtime.DoMove();
    win(next, true);
    EXPECT_EQ(play.bonusCalls, 1);
    EXPECT_EQ(play.runtime.successMoveLeft(), 3);  // of the page that decides
}

TEST(NEraseFlow, ANewFlowerBringsMoreToClear) {
    auto data = DrawPage({"..", "AB"});
    AddGenerators(data, {PURPLE_FLOWER_2});
    data.targets = {{NLvTarget::FLOWER_GROUND, 1}};
    TestPlay play(data);
    play.Start();
    // Flowers are all that the generators can drop into the two empty cells, and with them the
    // goal grows from 1 to 18.
    play.Tick(100);
    EXPECT_EQ(play.runtime.goal.GetTargetRemainCount(NLvTarget::FLOWER_GROUND), 18) << play.Objects();
}

TEST(NEraseFlow, AWonLevelWaitsForItsBonusTime) {
    auto data = PlainLevel(10, {{NLvTarget::NORMAL_A, 1}, {NLvTarget::NORMAL_B, 1}, {NLvTarget::NORMAL_C, 1}});
    data.mode = NMapMode::TIME;
    TestPlay play(data);
    play.entersBonusAtOnce = false;
    play.Start();
    play.Settle();
    // Nothing is won yet, so there is no bonus time to enter.
    EXPECT_FALSE(play.flow.EnterBonusMode());
    for (int i = 0; i < 10 && !play.flow.isBonusModeWaiting(); ++i) {
        const auto [from, to] = LegalSwaps(play.map).at(0);
        play.flow.Swap(from, to);
        play.Tick(500);
    }
    ASSERT_TRUE(play.flow.isBonusModeWaiting());
    EXPECT_EQ(play.bonusCalls, 1);
    const float left = play.runtime.timeLeft();
    // While the won level waits, its clock must stand still.
    play.flow.DecreaseTime(5);
    EXPECT_EQ(play.runtime.timeLeft(), left);
    EXPECT_TRUE(play.flow.EnterBonusMode());
    // The waiting ends with the first call; a second one must not start the bonus again.
    EXPECT_FALSE(play.flow.EnterBonusMode());
    EXPECT_GE(play.Settle(), 0);
    EXPECT_EQ(play.ended, 1);
}

// Two pieces could slide into the hole. Where one was lies an emptied cell that is still busy, so the other comes.
TEST(NEraseFlow, APieceSlidesWhileTheOtherSideIsBusy) {
    for (int pause : {0, 1}) {  // turns ask the left and the right side first by turns
        auto data = DrawPage({"-BA", "BAB", "ABA"});
        AddGenerators(data, {NORMAL_C});
        data.targets = {{NLvTarget::NORMAL_A, 99}};
        // The stone lies above (1, 0), so once that cell is emptied, a piece can reach it only
        // from (0, 1) or (2, 1).
        Put(data, {1, 1}, STONE_L1);
        TestPlay play(data);
        play.Start();
        play.Settle();
        play.flow.Spade({2, 1});
        play.Tick(pause);
        play.flow.Spade({1, 0});
        // The block outlasts the 200 ticks that follow, so the right side cannot help out in time.
        play.flow.timeline.InsertCellBlockSegment({2, 1}, 500);
        play.Tick(200);
        EXPECT_TRUE(play.At(1, 0)) << play.Objects();
    }
}

TEST(NEraseFlow, AComboLivesForOneAndAHalfSeconds) {
    TestPlay play({"AAB", "BCA", "CAB"});
    const double start = Time::now;
    // The gaps are 1.4, 1.5 and 1.6 seconds, measured from the call before, not from the first:
    // 12.9 still counts although the combo began at 10. Only the last gap is too long, and
    // counting starts again at 1.
    const std::pair<double, int> steps[]{{10, 1}, {11.4, 2}, {12.9, 3}, {14.5, 1}};
    for (const auto& [now, combo] : steps) {
        Time::now = now;
        EXPECT_EQ(play.flow.Combo(), combo) << now;
    }
    // The clock is shared by the whole program, so it gets its old value back for the tests that
    // follow.
    Time::now = start;
}

}  // namespace
