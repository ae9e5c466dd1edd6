/*
 * Checks how planes pick cells by class and weight, mostly through NMapPickeUtil on boards of
 * plane kind 1. One table fixes which class of cell wins, and the other tests cover the weighted
 * draw, the limit for few moves left and planes that carry a blast. Chance takes part in the
 * choice, so the tests repeat it or accept a range.
 */
#include <gtest/gtest.h>

#include "engine/base/Random.h"
#include "match3/rules/NRocketTargetUtil3.h"
#include "match3/rules/PlaneBoard.h"

using enum NElementName;
using T = NLvTarget;

// The empty list means that no element group is left out of the choice.
static std::vector<NCoordinate> Streak(PlaneBoard& board, int count) {
    const auto cells = NMapPickeUtil::GetRocketTarget(board.flow, count, {});
    return {cells.begin(), cells.end()};
}

// Every board has one cell that is better than all others.
TEST(NRocketTargetUtil3, TakesTheBestClass) {
    const struct {
        const char* what;
        std::vector<Piece> pieces;
        PlaneBoard::Goals goals;
        NCoordinate best;
        int movesMade = 0;
    } cases[] = {
        {"an obstacle before pieces", {{STONE_L1, {1, 0}}}, {{T::BALL, 1}}, {1, 0}},
        {"no special of the player", {{BOMB, {0, 0}}, {STONE_L1, {1, 0}}}, {{T::BALL, 1}}, {1, 0}},
        {"a piece of a goal", {{NORMAL_F, {1, 0}}}, {{T::NORMAL_F, 1}}, {1, 0}},
        {"sand below a piece", {{SAND_L1, {1, 0}}}, {{T::SAND, 1}}, {1, 0}},
        {"the piece below a collection item", {{COLLECTION1, {1, 1}}}, {{T::COLLECTION, 1}}, {1, 0}},
        {"goals once few moves are left", {{STONE_L1, {0, 0}}, {JAR_1, {1, 0}}}, {{T::JAR, 1}}, {1, 0}, 7},
        {"the hat that is closest to its end", {{HAT, {0, 0}, "3"}, {HAT, {1, 0}, "1"}}, {{T::NORMAL_F, 9}}, {1, 0}},
        {"no machine when there are enough bubbles",
         {{BUBBLE_MACHINE, {0, 0}}, {BUBBLE, {3, 0}}},
         {{T::BUBBLE, 1}},
         {3, 0}},
        {"no shell that waits for the others", {{SHELL1, {0, 0}}, {JAR_1, {3, 0}}}, {}, {3, 0}},
    };
    for (const auto& [what, pieces, goals, best, movesMade] : cases) {
        auto data = PlaneBoard::Page({"AABA", "CDCD", "ABAB"}, pieces, goals);
        data.limit = 10;
        PlaneBoard board(data, 1);
        // Seven of ten moves made leave three, which already counts as few, so the jar of the goal
        // beats the stone.
        for (int i = 0; i < movesMade; ++i) board.runtime.DoMove();
        // Repeating the choice shows that the winner does not owe its place to a lucky draw.
        for (int i = 0; i < 10; ++i) EXPECT_EQ(Streak(board, 1), std::vector{best}) << what;
    }
}

TEST(NRocketTargetUtil3, DrawsByWeightAndNeverTwice) {
    // The fixed seed keeps the count of stones below the same from run to run.
    Random::Seed(1);
    // A stone weighs 30, a jar 20.
    PlaneBoard board({"AABA", "CDCD"}, {{STONE_L1, {0, 0}}, {JAR_1, {2, 0}}}, {{T::JAR, 1}}, 1);
    int stones = 0;
    for (int i = 0; i < 500; ++i) {
        const auto cells = Streak(board, 2);
        ASSERT_EQ(cells.size(), 2u);
        // The stone is at x 0 and the jar at x 2, so the pair adds up to 2 in either order.
        EXPECT_EQ(cells[0].x + cells[1].x, 2);
        stones += cells[0].x == 0;
    }
    // The stone should come first in 30 of 50 draws, which is 300 of 500. The margin of 40 is more
    // than three standard deviations of about 11.
    EXPECT_NEAR(stones, 300, 40);
    // The board has 4 x 2 cells. Asking for 20 gives 8, because a cell is not handed out again.
    EXPECT_EQ(Streak(board, 20).size(), 8u);
    EXPECT_TRUE(Streak(board, 0).empty());
}

TEST(NRocketTargetUtil3, KnowsWhenFewMovesAreLeft) {
    auto data = DrawPage({"AABA"});
    data.limit = 10;
    PlaneBoard board(data, 1);
    // The move is made after the count goes down, so left matches the runtime at each check.
    for (int left = 10; left > 0; --left, board.runtime.DoMove())
        EXPECT_EQ(NRocketTargetUtil3::IsNearlyOutMove(board.runtime), left <= 3);
}

TEST(NRocketTargetUtil3, SendsAPlaneWithABlastWhereItCoversMost) {
    PlaneBoard board({"AABACDCD"}, {{JAR_1, {0, 0}}, {JAR_1, {5, 0}}, {JAR_1, {7, 0}}}, {{T::JAR, 3}}, 1);
    const auto cells = NRocketTargetUtil3::GetRocketTarget(board.flow, {.count = 2, .msg = MsgName::SQUARE_BOMB});
    ASSERT_EQ(cells.size(), 2u);
    // From x 5, 6 or 7 the blast reaches the jars at 5 and 7. From x 4 it ends at 6 and gets only
    // one.
    EXPECT_GE(cells[0].x, 5);
    EXPECT_NE(cells[1], cells[0]);
    // Choosing targets must not collect anything.
    EXPECT_EQ(board.runtime.goal.Print(), "JAR 0/3");
}
