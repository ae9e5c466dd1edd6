/*
 * Sets up one small board per case and checks the exact number that NRocketTargetScore gives a
 * single cell. A table puts pieces and counters on the cell (1,1), and a second test checks cells
 * that a level's settings rule out. The scorer is asked directly and no plane is launched, so a
 * changed number points to the scoring itself and not to the choice among cells.
 */
#include <gtest/gtest.h>

#include "match3/rules/NRocketTargetScore.h"
#include "match3/rules/PlaneBoard.h"

using enum NElementName;
using T = NLvTarget;

// What a plane is worth that flies to the cell (1,1), in the middle of plain pieces.
TEST(NRocketTargetScore, ScoresByWhatAHitDoesForTheGoals) {
    // Read the scores as a ladder. A goal element one hit from its end gives 400000, with two hits
    // 180000 and with three 80000. Additions in the lower digits, such as the 70 of GIFT_BOX1,
    // only order cells on the same step.
    const struct {
        T goal;
        std::vector<Piece> pieces;
        int score;
        // The two counters act differently. For WOOD_2 a pending erase takes a layer off, so it
        // scores 400000 like WOOD_1, while a plane on its way drops it from 180000 to 4500.
        int planes = 0, erases = 0;  // on their way to the cell
        bool hasJam = false;
    } cases[] = {
        // The closer to its end, the more; planes on their way share it.
        {T::WOOD, {{WOOD_1, {1, 1}}}, 400000},
        {T::WOOD, {{WOOD_2, {1, 1}}}, 180000},
        {T::WOOD, {{WOOD_2, {1, 1}}}, 4500, 1},
        {T::WOOD, {{WOOD_2, {1, 1}}}, 400000, 0, 1},
        {T::WOOD, {{WOOD_1, {1, 1}}}, 1, 1},  // enough are coming: no more than for any wood
        // What covers the goal is hit first.
        {T::SAND, {{SAND_L2, {1, 1}}}, 80000},
        {T::SAND, {{SAND_L2, {1, 1}}, {JELLY_L1, {1, 1}}}, 15000},
        {T::SAND, {{SAND_L1, {1, 1}}, {BOMB, {1, 1}}}, 9900},  // specials are spared
        {T::DIAMOND, {{DIAMOND, {1, 1}}, {ICE_2, {1, 1}}}, 180000},
        {T::JELLY, {{JELLY_L1, {1, 1}}, {WOOD_1, {1, 1}}}, 3},
        // What brings forth the goal.
        {T::PLANT, {{DISH, {1, 1}}}, 400000},
        {T::SPREAD_SAND, {{SPREAD_SAND, {1, 1}}, {SPREAD_SAND_JAR2, {1, 1}}}, 400000},
        {T::FLOWER_GROUND, {{PURPLE_FLOWER_2, {1, 1}}}, 400000},
        {T::BREAD, {{BREAD_MACHINE, {1, 1}}}, 400000},
        {T::BUBBLE, {{BUBBLE_MACHINE, {1, 1}}}, 180000},
        {T::BUBBLE, {{BUBBLE, {1, 1}}}, 400000},
        {T::BUTTON_CHAIN, {{BUTTON_CHAIN_3, {1, 1}}}, 80000},
        // Jam.
        {T::JAM, {}, 1},
        {T::JAM, {}, 400000, 0, 0, true},
        {T::JAM, {{ICE_1, {1, 1}}}, 200000, 0, 0, true},
        {T::JAM, {{JAM_BAG2, {1, 1}}}, 180090},
        // Collection items that fall.
        {T::COLLECTION, {{COLLECTION1, {1, 3}}}, 400000},
        {T::COLLECTION, {{COLLECTION1, {1, 3}}, {COLLECTION2, {1, 2}}}, 800000},
        {T::COLLECTION, {{COLLECTION1, {1, 2}}, {STONE_L1, {1, 1}}}, 400005},
        {T::COLLECTION, {{COLLECTION1, {1, 3}}, {STONE_L1, {1, 2}}}, 1},
        {T::COLLECTION, {{COLLECTION1, {1, 2}}, {COLLECTION1_GEN1, {1, 1}}}, 580005},
        {T::COLLECTION, {{COLLECTION1_GEN2, {1, 1}}}, 80000},
        // As good as a goal on every board.
        {T::BALL, {{JEWELRY_BOX1, {1, 1}}}, 400400},
        {T::BALL, {{JEWELRY_BOX2, {1, 1}}}, 79990},
        {T::BALL, {{SHELL2, {1, 1}}}, 400300},
        {T::BALL, {{SHELL1, {1, 1}}}, 0},
        {T::BALL, {{GIFT_BOX1, {1, 1}}}, 400070},
        {T::BALL, {{GIFT_BOX2, {1, 1}}}, 79980, 0, 1},
        {T::BALL, {{BUTTON_CHAIN_1, {1, 1}}}, 400100},
        {T::BALL, {{LAMP_CHAIN_2, {1, 1}}}, 400100},
        {T::BALL, {{PACKING_BOX_CENTER2, {1, 1}}}, 400110},
        {T::BALL, {{PACKING_BOX_CENTER2, {1, 1}}, {PACKING_BOX_BORDER, {1, 2}}}, 0},
        {T::BALL, {{PACKING_BOX_BORDER, {1, 1}}, {PACKING_BOX_CENTER2, {1, 2}}}, 400083},
        {T::BALL, {{PHONE, {1, 1}}}, 400700},
        {T::PHONE, {{PHONE, {1, 1}}}, 700},  // not lit: it takes no hit
        // Without a goal.
        {T::BALL, {}, 1},
        {T::BALL, {}, 0, 1},
        {T::BALL, {{STONE_L1, {1, 1}}}, 2},
        {T::BALL, {{COLOR_BOX2, {1, 1}}}, 3},
        {T::BALL, {{BUTTON_CHAIN_2, {1, 1}}}, 4},
        {T::BALL, {{BOMB, {1, 1}}}, 0},
    };
    for (const auto& [goal, pieces, score, planes, erases, hasJam] : cases) {
        // The goal asks for 9, more than the pieces of a case can supply, so it stays open while
        // the cell is scored.
        PlaneBoard board({"AABAC", "CDCDA", "ABABC", "CDCDA"}, pieces, {{goal, 9}}, 0);
        std::string text = ToText(goal);
        for (const auto& piece : pieces) text += " " + ToText(piece.name);
        auto* cell = board.map.GetCell(1, 1);
        // Both counters are written straight into the cell, so a case needs no real plane or erase
        // under way.
        cell->rocketTarget = planes;
        cell->preEraseCount = erases;
        // The packing box cases depend on this: the same centre scores 400110 alone but 0 with a
        // border piece at (1,2). The pieces were placed without play, so the border state is
        // brought up to date by hand before scoring.
        board.map.UpdatePackingBoxHasBorder();
        EXPECT_EQ(NRocketTargetScore(board.flow, hasJam).GetRocketScore({1, 1}), score) << text;
    }
}

// The three jars are alike, so a difference between their scores can come only from the settings
// below.
TEST(NRocketTargetScore, SomeCellsAreNeverTargets) {
    auto data = PlaneBoard::Page({"AABA", "CDCD"}, {{JAR_1, {0, 0}}, {JAR_1, {1, 0}}, {JAR_1, {2, 0}}}, {{T::JAR, 3}});
    // Names (0,0) in the level's cell weights, which brings its jar down to 0.
    data.cellWeightConfig = {1, 0, 0, {{0, 0}}, {}};
    data.decorationAreaList.resize(1);
    // The area starts on the third jar and its targets are still open, which makes that cell worth
    // 0 as well.
    data.decorationAreaList[0].leftBottom = {2, 0};
    data.decorationAreaList[0].targets = {{NDecorationAreaTarget::NORMAL_D, 1}, {NDecorationAreaTarget::WOOD, 1}};
    PlaneBoard board(data, 0);
    NRocketTargetScore scorer(board.flow, false);
    EXPECT_EQ(scorer.GetRocketScore({0, 0}), 0);
    // The jar that no setting touches is the control and keeps the full score of a goal one hit
    // from its end.
    EXPECT_EQ(scorer.GetRocketScore({1, 0}), 400000);
    EXPECT_EQ(scorer.GetRocketScore({2, 0}), 0);
    // Plain pieces above the jars keep their score of 1, so neither setting reaches up to them
    // here.
    EXPECT_EQ(scorer.GetRocketScore({1, 1}), 1);
    EXPECT_EQ(scorer.GetRocketScore({0, 1}), 1);
}
