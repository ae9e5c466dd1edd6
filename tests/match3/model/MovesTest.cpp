/*
 * Checks what a player can do on a board and what the game does for a player who is stuck: swaps,
 * hints, shuffles and the placing of boosters. Pages are drawn so that the moves they hold are
 * known, from none to a single one. A TestBoard may already shuffle while it is built, so a test
 * that relies on random draws sets its seed before that. Shuffle tests then compare the board, or
 * the list of its elements, before and after.
 */
#include <algorithm>
#include <gtest/gtest.h>

#include "TestBoard.h"
#include "engine/base/Random.h"
#include "match3/model/NEraseDefine.h"
#include "match3/model/NEraseMapExtraData.h"
#include "match3/model/NEraseRandom.h"
#include "match3/model/NPatternUtil.h"

using enum NElementName;

// Two rows that hold no match and no move, whatever is put around them.
static constexpr std::string_view dead1 = "ABCDEF", dead2 = "DEFABC";

TEST(Swap, NeedsTwoFreeCellsOfTheArea) {
    auto data = DrawPage({"AB.", "CD.", "EFA"});
    // Cells are counted row by row from the bottom, so index 1 is {1, 0} and the wall stands on
    // its left edge.
    data.bambooVList = {false, true, false, false, false, false, false, false, false};
    TestBoard board(data);
    auto& map = board.map;
    EXPECT_TRUE(map.CanSwap({0, 2}, {1, 2}));
    // One of the two cells may be empty, but not both.
    EXPECT_TRUE(map.CanSwap({1, 2}, {2, 2}));
    EXPECT_FALSE(map.CanSwap({2, 2}, {2, 1}));  // both empty
    EXPECT_FALSE(map.CanSwap({2, 2}, {3, 2}));  // no cell
    EXPECT_FALSE(map.CanSwap({0, 0}, {1, 0}));  // walled off
    auto& cell = *map.GetCell(0, 1);
    cell.BlockCount = 1;
    EXPECT_FALSE(map.CanSwap({0, 1}, {1, 1}));
    cell.rocketTarget = 1;
    EXPECT_TRUE(map.CanSwap({0, 1}, {1, 1}));  // a plane is on its way, but the piece is still the player's
    // Gives the piece a move that has not ended. A falling piece can't be swapped, whatever the
    // state of its neighbour.
    board.At(1, 1)->dropInfo.AddDrop({1, 2}, {1, 1}, 0, NEraseDropType::NORMAL);
    EXPECT_FALSE(map.CanSwap({0, 1}, {1, 1}));
}

TEST(Swap, MovesCoversButNeitherFlapsNorGround) {
    auto data = DrawPage({"AB"});
    Put(data, {0, 0}, BUBBLE);
    Put(data, {0, 0}, FLAP, "False");
    Put(data, {0, 0}, SAND_L1);
    TestBoard board(data);
    // Called without asking CanSwap: only what is carried along matters here. The bubble goes with
    // its piece, while flap and sand belong to the cell.
    board.map.SwapElement({0, 0}, {1, 0});
    EXPECT_EQ(board.Objects(), "BA\n");
    EXPECT_NE(board.At(1, 0, NElementLayer::BUBBLE), nullptr);
    EXPECT_NE(board.At(0, 0, NElementLayer::FLAP), nullptr);
    EXPECT_NE(board.At(0, 0, NElementLayer::SAND), nullptr);
    // The piece has to know its new place as well as the cell knows the piece.
    EXPECT_EQ(board.At(1, 0)->coordinate, (NCoordinate{1, 0}));
}

TEST(Moves, AreMatchesTapsAndSwapsOfSpecials) {
    EXPECT_FALSE(TestBoard({dead1, dead2}).map.HasPossibleMove());
    // Swapping the last two pieces of the upper row makes AAA.
    EXPECT_TRUE(TestBoard({"AABA", "CDEF"}).map.HasPossibleMove());
    EXPECT_TRUE(TestBoard({"ABC", "DE*"}).map.HasPossibleMove());  // a tap
    EXPECT_TRUE(TestBoard({"A-|"}).map.HasPossibleMove());         // a combination
    // The gap has no cell, so the two can't be swapped and the tap is the only move left.
    TestBoard colour({"@ A"});
    EXPECT_TRUE(colour.map.HasPossibleMove());
    EXPECT_FALSE(colour.map.HasPossibleMoveForShuff());  // a tap on a colour special is no reason to keep a board
}

TEST(Hints, NameTheMovingPieceItsTargetAndTheMatch) {
    // The A at {2, 1} can go down to {2, 0}, between the D's old place and the two A's, and make a
    // row of three.
    TestBoard board({"BCAB", "AADC"});
    const auto moves = board.map.GetAllHintMoves();
    ASSERT_EQ(moves.size(), 2u);  // seen from both cells
    for (const auto& move : moves) {
        EXPECT_EQ(move.from, (NCoordinate{2, 1}));
        EXPECT_EQ(move.to, (NCoordinate{2, 0}));
        EXPECT_EQ(move.cos.size(), 3u);
        for (int x = 0; x < 3; ++x)
            EXPECT_NE(std::find(move.cos.begin(), move.cos.end(), NCoordinate{x, 0}), move.cos.end());
        EXPECT_EQ(move.patternName, PatternName::THREE);
        // The three matched cells and the cell the piece comes from; its target is already among
        // the three.
        EXPECT_EQ(move.GetCoordinatesIncludingCosListAndMoveCoses().size(), 4u);
    }
    // Looking for hints must leave no trial swap behind.
    EXPECT_EQ(board.Objects(), "BCAB\nAADC\n");
}

TEST(Hints, PreferSpecialsThenMergesInTheOrderOfThePage) {
    auto data = DrawPage({"A"});
    // Builds a new board for each order, because the page is read when the board is made.
    const auto weight = [&](const char* order, PatternName name) {
        data.hintSort = order;
        return TestBoard(data).map.GetHintWeightByHintSort(name);
    };
    using enum PatternName;
    // An empty order falls back on a built-in one. With an order given, the first place is worth
    // 6000 and a pattern that is not listed 0.
    EXPECT_EQ(weight("", FIVE_ONE_LINE), 6000);
    EXPECT_EQ(weight("", SQUARE), 3000);
    EXPECT_EQ(weight("5", FOUR_ONE_LINE_H), 6000);
    EXPECT_EQ(weight("5", FOUR_ONE_LINE_V), 0);
    EXPECT_EQ(weight("777776", SQUARE), 0);  // beyond the fifth place
    EXPECT_EQ(weight("", THREE), 0);

    // Two specials side by side, and a match of three.
    TestBoard board({"-|CAB", "DEAFA"});
    // Two specials side by side beat every merge, and the match of three by far, which weighs 0.
    EXPECT_EQ(board.map.GetHintMove(nullptr).weight, 10000);
    EXPECT_FALSE(TestBoard({dead1, dead2}).map.GetHintMove(nullptr));
}

// Shuffles ---------------------------------------------------------------------------------------------------------

static std::vector<std::pair<int, int>> Pieces(const NEraseMap& map) {
    // Pairs of layer and id without the place, sorted, so two boards are equal here when they hold
    // the same elements wherever these lie. Covers and ground are counted too.
    std::vector<std::pair<int, int>> pieces;
    map.ForEachCell([&](NCoordinate co) {
        for (int layer = 1; layer < static_cast<int>(NElementLayer::COUNT); ++layer)
            if (const auto* element = map.GetElement(co, static_cast<NElementLayer>(layer)))
                pieces.push_back({layer, element->id});
    });
    std::sort(pieces.begin(), pieces.end());
    return pieces;
}

TEST(Shuffle, GivesAStuckBoardAMoveWithoutAReadyMatch) {
    for (int seed = 0; seed < 20; ++seed) {
        // Has to come before the board is built, since the first shuffle happens there.
        NEraseRandom::SetSeed(seed);
        TestBoard board({"ABABA", "CDCDC", "ABABA", "CDCDC"});
        EXPECT_TRUE(board.map.HasPossibleMove()) << board.Objects();  // at construction
        for (int x = 0; x < 5; ++x)
            for (int y = 0; y < 4; ++y) EXPECT_FALSE(NPatternUtil::FindEasyPattern(board.map, {x, y}, true));
        // A board that has a move is left as it is unless the shuffle is forced.
        const auto before = board.Objects();
        EXPECT_FALSE(board.map.CheckAndShuffle(false));
        EXPECT_EQ(board.Objects(), before);
    }
}

TEST(Shuffle, KeepsEveryPieceWhateverComesOfIt) {
    auto data = DrawPage({dead1, dead2});
    Put(data, {1, 1}, FLAP, "False");
    Put(data, {2, 1}, BUBBLE);
    Put(data, {3, 1}, SAND_L1);
    for (const bool hasSpecial : {false, true}) {
        // The special stays in the page for the rest of the loop. It gives the board a move by a
        // tap, so only a forced shuffle does anything, and that one can succeed. Without it, no
        // order of the pieces holds a move and even a forced shuffle gives up.
        if (hasSpecial) Put(data, {0, 0}, SQUARE_ERASE);
        for (const bool force : {false, true}) {
            TestBoard board(data);
            const auto pieces = Pieces(board.map);
            const auto before = board.Objects();
            EXPECT_EQ(board.map.CheckAndShuffle(force), force && hasSpecial);  // two of each colour make no match
            EXPECT_EQ(Pieces(board.map), pieces);
            if (!(force && hasSpecial)) EXPECT_EQ(board.Objects(), before);
        }
    }
}

TEST(Shuffle, CanLayOutAPreparedPage) {
    auto data = DrawPage({"AB*"});
    TestBoard board(data);
    // Marks the old piece only. The layout knows nothing of the mark, so C can have it only from
    // the A it replaces.
    board.At(0, 0)->param = NEraseDefine::festivalCurrencyPara;
    auto layout = DrawPage({"C.-"});
    Put(layout, {1, 0}, DISH);  // larger than the cell of a piece
    std::vector<NEraseElement*> removed, created;
    board.map.ShuffleToMap(layout, removed, created);
    EXPECT_EQ(board.Objects(), "C.-\n");
    // All three old pieces go, but only C and the line special are made, because the dish is left
    // out.
    EXPECT_EQ(removed.size(), 3u);
    EXPECT_EQ(created.size(), 2u);
    EXPECT_TRUE(board.At(0, 0)->IsFestivalCurrency());
}

// Boosters ---------------------------------------------------------------------------------------------------------

TEST(BoosterPlacement, AvoidsIntroCellsExceptionsAndSpecials) {
    auto data = DrawPage({"ABCDE", "CDEAB", "ABCDE"});
    data.itemBoosterConfig.normal = 1;
    data.introCells = {{0, 0}};
    Put(data, {2, 1}, COLOR_ERASE);
    for (int seed = 0; seed < 30; ++seed) {
        // Boosters draw from Random and not from NEraseRandom, which the shuffles use.
        Random::Seed(seed);
        TestBoard board(data);
        const auto cells = board.map.FindItemReplace({BOMB, LINE_H}, {{1, 0}}, false);
        ASSERT_EQ(cells.size(), 2u);
        for (NCoordinate co : cells) {
            // The colour special stands at {2, 1}, and a booster must not be placed in touch with
            // it.
            EXPECT_FALSE(co.IsConnect({2, 1}));
            EXPECT_NE(co, (NCoordinate{0, 0}));
            EXPECT_NE(co, (NCoordinate{1, 0}));
        }
        // Without the last argument the boosters keep apart from each other. With it, the first
        // two of the list are put side by side.
        EXPECT_FALSE(cells[0].IsConnect(cells[1]));
        const auto pair = board.map.FindItemReplace({BOMB, BOMB, BOMB}, {}, true);
        EXPECT_TRUE(pair[0].IsConnect(pair[1]));
    }
    // The page itself can forbid boosters: with 0 no cell is offered at all.
    data.itemBoosterConfig.normal = 0;
    EXPECT_TRUE(TestBoard(data).map.FindItemReplace({BOMB}, {}, false).empty());
}
