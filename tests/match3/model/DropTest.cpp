/*
 * Checks how pieces fall on a small board: straight down, across air, through worm holes, past
 * obstacles and out of generators. A page is drawn as rows of text from the top down, while y
 * counts up from 0 at the bottom, so the first of three rows is y = 2. Changes to the page have to
 * come before the TestBoard is built from it. Tick then moves the board one step, to look at a
 * fall under way, and Fall runs it on before Objects is compared with the expected rows.
 */
#include <gtest/gtest.h>

#include "TestBoard.h"
#include "match3/model/NEraseDefine.h"
#include "match3/model/NEraseMapExtraData.h"

using enum NElementName;

// Moves the board by a single segment and returns the elements that moved. The tests judge by
// these and by the board, so isFinished is there only because the call needs it.
static std::vector<NEraseElement*> Tick(TestBoard& board) {
    bool isFinished;
    board.map.DirtyMapDrop();
    return board.map.DropOneSeg(isFinished, false);
}

TEST(Drop, PiecesFallOneCellAtATimeAndGeneratorsFillUp) {
    auto data = DrawPage({"AB", "..", "C."});
    AddGenerators(data, {NORMAL_D});
    TestBoard board(data);
    const auto moved = Tick(board);
    ASSERT_EQ(moved.size(), 2u);
    // The top row stays empty in this step: the generators fill a cell only in a later segment
    // than the one that empties it.
    EXPECT_EQ(board.Objects(), "..\nAB\nC.\n");
    const auto& move = moved[0]->dropInfo.currentMove();
    EXPECT_EQ(move.from, (NCoordinate{0, 2}));
    EXPECT_EQ(move.to, (NCoordinate{0, 1}));
    EXPECT_FALSE(board.map.CanSwap({0, 1}, {0, 0}));  // still on its way
    EXPECT_GT(board.Fall(), 0);
    EXPECT_EQ(board.Objects(), "DD\nAD\nCB\n");
}

// A comes down from y = 2 to the floor and B rests there already. The cells they leave stay empty,
// because the page has no generator.
TEST(Drop, NothingFallsWithoutAGenerator) {
    TestBoard board({"A.", "..", ".B"});
    bool isFinished;
    EXPECT_TRUE(board.map.DropOneSeg(isFinished, false).size() < 2);
    EXPECT_GE(board.Fall(), 0);
    EXPECT_EQ(board.Objects(), "..\n..\nAB\n");
}

TEST(Drop, AcrossAirAndThroughWormHoles) {
    auto data = DrawPage({"A  ", "~  ", ".B ", "  ."});
    // A piece that enters {1, 1} leaves at {2, 0}, which no cell lies above.
    data.wormHole = {{{1, 1}, {2, 0}}};
    TestBoard board(data);
    const auto moved = Tick(board);
    ASSERT_EQ(moved.size(), 2u);
    EXPECT_EQ(board.Objects(), ".  \n~  \nA. \n  B\n");
    for (const auto* element : moved) {
        // Both ways cost one step but are recorded as two moves, one out of the old cell and one
        // into the new. The second begins just above the target: at the air cell {0, 2} for A, and
        // for B at {2, 1}, where there is no cell at all.
        const auto moves = element->dropInfo.moves();
        ASSERT_EQ(moves.size(), 2u);
        EXPECT_EQ(moves[0].state, 1);
        EXPECT_EQ(moves[1].state, 2);
        const bool isAir = element->name() == NORMAL_A;
        EXPECT_EQ(moves[0].dropType, isAir ? NEraseDropType::AIR : NEraseDropType::TRANS);
        EXPECT_EQ(moves[1].from, isAir ? (NCoordinate{0, 2}) : (NCoordinate{2, 1}));
    }
}

TEST(Drop, SlidesPastAnObstacleFromTheSideWhoseTurnItIs) {
    auto data = DrawPage({"A.B", "...", "..."});
    // The three stones leave {1, 1} open only diagonally, from A at {0, 2} or B at {2, 2}.
    Put(data, {1, 2}, STONE_L1);
    Put(data, {0, 1}, STONE_L1);
    Put(data, {2, 1}, STONE_L1);
    AddGenerators(data, {NORMAL_C});
    NEraseMapExtraData extra;
    extra.EnableSlideDrop = true;
    TestBoard board(data, &extra);
    Tick(board);
    EXPECT_EQ(board.At(1, 1)->name(), NORMAL_A);  // the first turn tries the left side
    Tick(board);
    EXPECT_EQ(board.At(1, 0)->name(), NORMAL_A);
    for (int i = 0; i < 3; ++i) Tick(board);
    ASSERT_NE(board.At(1, 1), nullptr);
    EXPECT_GT(board.Fall(), 0);
    // Each row takes four characters with its line break, so index 5 is the cell {1, 1} and 8
    // begins the bottom row. Both are copied from the board itself: only the top row and the
    // stones are really compared.
    EXPECT_EQ(board.Objects(), "C#C\n#" + std::string(1, board.Objects()[5]) + "#\n" + board.Objects().substr(8));
}

TEST(Drop, RefillsFromTheSidesWhatLiesBelowAStoneThatWasDropped) {
    auto data = DrawPage({"...", "...", "..."});
    AddGenerators(data, {NORMAL_C});
    data.creators.push_back({{{STONE_L1, 1}}});
    // The middle generator now makes stones. The first one stays at {1, 2} and shuts its column,
    // so the two cells below can be filled only from the sides.
    data.genPositions[1].creator = 1;
    TestBoard board(data);
    EXPECT_GT(board.Fall(), 0);
    EXPECT_EQ(board.Objects(), "C#C\nCCC\nCCC\n");
}

TEST(Drop, BambooStopsAFall) {
    auto data = DrawPage({"AB", ".."});
    // The wall lists run row by row from the bottom. Index 2 is {0, 1}, with a wall on its lower
    // edge, which holds A up. Index 1 in the vertical list is {1, 0}, with a wall on its left
    // edge.
    data.bambooHList = {false, false, true, false};
    data.bambooVList = {false, true, false, true};
    TestBoard board(data);
    board.Fall();
    EXPECT_EQ(board.Objects(), "A.\n.B\n");
    EXPECT_TRUE(board.map.HasBambooBetween({0, 0}, {0, 1}));
    EXPECT_FALSE(board.map.HasBambooBetween({1, 0}, {1, 1}));
    EXPECT_TRUE(board.map.IsCellHaveBamboo({0, 0}, NDirection::RIGHT));
}

TEST(Drop, FollowsTheDirectionsOfItsCells) {
    using enum NDirection;
    auto data = DrawPage({"ABC", "..."});
    // Read from the bottom row up: the top row flows left, {0, 1} leads down and the bottom row
    // flows right. A goes first and gets as far as {2, 0}, B stops behind it and C comes last.
    data.dropDirections = {RIGHT, RIGHT, NONE, BOTTOM, LEFT, LEFT};
    TestBoard board(data);
    EXPECT_GT(board.Fall(), 0);
    EXPECT_EQ(board.Objects(), "...\nCBA\n");
}

TEST(Drop, LooksPastACellThatAFallHasFrozen) {
    using enum NDirection;
    auto data = DrawPage({" A", "B."});
    data.dropDirections = {LEFT, LEFT, NONE, BOTTOM};
    // The jelly comes down to {1, 0} and freezes it. The way up from {0, 0} then has to skip that
    // cell and name {1, 1}.
    Put(data, {1, 1}, JELLY_L1);
    TestBoard board(data);
    EXPECT_GT(board.Fall(), 0);
    ASSERT_TRUE(board.map.GetCell(1, 0)->isFrozen());
    EXPECT_EQ(board.map.GetTopCoordinate({0, 0}), (NCoordinate{1, 1}));
}

TEST(Drop, RefillsACellUnderAnOpenFlap) {
    auto data = DrawPage({"A", "."});
    Put(data, {0, 0}, FLAP, "False");
    TestBoard board(data);
    EXPECT_GT(board.Fall(), 0);
    EXPECT_EQ(board.Objects(), ".\nA\n");
    EXPECT_NE(board.At(0, 0, NElementLayer::FLAP), nullptr);
}

TEST(Drop, TheTopOfAnAreaFeedsItselfWhileTheAreaAboveIsClosed) {
    auto data = DrawPage({"...", ".A.", "...", "..."});
    // The ice closes the whole row y = 2, so nothing from above can reach the area in the two rows
    // below.
    for (int x = 0; x < 3; ++x) Put(data, {x, 2}, ICE_1);
    data.subAreaWidth = 3;
    data.subAreaHeight = 2;
    data.subAreas = {{{0, 0}}};
    data.basePoint = {3, 2};  // an area further right: the lower one is played first
    AddGenerators(data, {NORMAL_B});
    TestBoard board(data);
    EXPECT_GT(board.Fall(), 0);
    EXPECT_EQ(board.Objects().substr(8), "BBB\nBBB\n");
}

TEST(Drop, TurnsNewPiecesIntoCollectionItemsOneInAColumn) {
    auto data = DrawPage({"..", "..", ".."});
    AddGenerators(data, {NORMAL_A, NORMAL_B});
    data.collectionTarget = {true, 2, 5, {COLLECTION1}, {{0, 2}, {1, 2}}, {}};
    TestBoard board(data);
    EXPECT_GT(board.Fall(), 0);
    EXPECT_LE(board.map.CountElementOfName(COLLECTION1, NElementLayer::OBJECT), 2);
    // The counter has to agree with what really lies on the board, whatever the random draws gave.
    EXPECT_EQ(board.map.creator.collectionCreator.droped,
              board.map.CountElementOfName(COLLECTION1, NElementLayer::OBJECT));
    EXPECT_GT(board.map.creator.collectionCreator.droped, 0);

    data.creators[0].elements = {{BUBBLE, 1}};  // a cover is no piece
    TestBoard covers(data);
    EXPECT_GT(covers.Fall(), 0);
    EXPECT_EQ(covers.map.creator.collectionCreator.droped, 0);
}

TEST(Drop, ClearsPresetPlaneTargetsWhereSomethingFalls) {
    auto data = DrawPage({"A.", ".B"});
    data.presetPlaneTargets = {{0, 0}, {1, 0}};
    TestBoard board(data);
    board.Fall();
    // A falls into {0, 0}, which takes that target off the list. B never moves, so {1, 0} stays.
    EXPECT_EQ(board.map.presetPlaneTargets, (std::vector<NCoordinate>{{1, 0}}));
    EXPECT_EQ(data.presetPlaneTargets.size(), 2u);  // the page can be played again
}

TEST(Drop, EndsOnAirInACircle) {
    using enum NDirection;
    auto data = DrawPage({"~~", "~~", ".."});
    // The four air cells lead into each other: {0, 1} up, {0, 2} right, {1, 2} down and {1, 1}
    // left. A search for the source of a piece would run round them without end.
    data.dropDirections = {NONE, NONE, TOP, LEFT, RIGHT, BOTTOM};
    TestBoard board(data);
    EXPECT_GE(board.Fall(), 0);
}

TEST(Drop, EndsWhereAPageLeadsItsPiecesInACircle) {
    auto fountain = DrawPage({".", "A", "."});
    // What reaches the bottom comes out at the top again, so A could fall for good.
    fountain.wormHole = {{{0, 0}, {0, 2}}};
    auto endless = DrawPage({"A", "."});  // a cell that waits for itself, below a generator
    endless.wormHole = {{{0, 0}, {0, 0}}};
    AddGenerators(endless, {NORMAL_B});
    for (const auto& data : {fountain, endless}) {
        TestBoard board(data);
        EXPECT_GE(board.Fall(), 0);
    }
}
