#include <gtest/gtest.h>

#include "match3/rules/NRocketComboUtilV2.h"
#include "match3/rules/PlaneBoard.h"

using enum NElementName;
using T = NLvTarget;

static constexpr auto bomb = MsgName::SQUARE_BOMB;

static NRocketComboInfo InfoAt(PlaneBoard& board, NCoordinate co, MsgName msg = bomb) {
    NMapUtil<NRocketComboInfo> infos(board.map.width(), board.map.height(), {});
    NRocketComboUtilV2::GetAllRocketTargets(board.flow, msg, infos);
    return infos.Get(co);
}

// A bomb reaches two cells to each side.
TEST(NRocketComboUtilV2, TakesTheCellWhoseBlastCoversMost) {
    PlaneBoard board({"AABACDCD"}, {{JAR_1, {1, 0}}, {JAR_1, {5, 0}}}, {{T::JAR, 2}}, 1);
    EXPECT_EQ(board.Fly({.count = 1, .msg = bomb}), (std::vector<NCoordinate>{{3, 0}}));

    // Of cells that cover as much it takes those that spare the specials.
    PlaneBoard special({"AABACD*"}, {{JAR_1, {2, 0}}}, {{T::JAR, 1}}, 1);
    EXPECT_EQ(InfoAt(special, {4, 0}).Score, InfoAt(special, {0, 0}).Score);
    EXPECT_EQ(InfoAt(special, {4, 0}).Debuff, 1);
    for (int i = 0; i < 20; ++i) {
        const auto target = NRocketComboUtilV2::GetRocketTarget(special.flow, NCoordinate::invalid, bomb, false);
        EXPECT_LT(target.co.x, 4);
    }
}

TEST(NRocketComboUtilV2, ScoresTheCellsOfTheBlast) {
    // A big element counts for its size, and breads beyond the need do not.
    PlaneBoard bread({"AABA", "CDCD"}, {{BREAD_MACHINE, {0, 0}}, {BREAD_MACHINE, {2, 0}}}, {{T::BREAD, 5}}, 1);
    EXPECT_EQ(InfoAt(bread, {1, 0}).Score, 5);

    // An open cupboard is hit once for each of its cells.
    const auto cupboard = [](NElementName name) {
        PlaneBoard board({"AABA", "CDCD", "ABAB"}, {{name, {0, 0}}}, {{T::CUPBOARD, 20}}, 1);
        return InfoAt(board, {1, 1}).Score;
    };
    EXPECT_EQ(cupboard(CUPBOARD_1), 16);
    EXPECT_EQ(cupboard(CUPBOARD_2), 4);
}

TEST(NRocketComboUtilV2, FliesToSpecialsOnlyForAReason) {
    auto data = PlaneBoard::Page({"AABA", "*D*D"}, {{JAM, {2, 0}}, {JAR_1, {3, 1}}}, {{T::JAM, 9}, {T::JAR, 1}});
    data.presetPlaneTargets = {{0, 0}, {2, 0}, {3, 1}};
    PlaneBoard board(data, 1);
    EXPECT_FALSE(InfoAt(board, {0, 0}).Selectable);
    EXPECT_TRUE(InfoAt(board, {2, 0}).Selectable);  // it carries the jam on
    EXPECT_TRUE(InfoAt(board, {2, 0}).Jamable);
    EXPECT_EQ(board.Fly({.count = 1, .msg = bomb}), (std::vector<NCoordinate>{{2, 0}}));  // preset
}

// A line stops where something blocks it.
TEST(NRocketComboUtilV2, LinesCoverWhatTheyReach) {
    PlaneBoard board({"AABAC", "CDCDA"}, {{STONE_L1, {2, 0}}, {JAR_1, {4, 0}}, {JAR_1, {0, 1}}}, {{T::JAR, 2}}, 1);
    EXPECT_EQ(InfoAt(board, {0, 0}, MsgName::SQUARE_LINE_H).Score, 0);
    EXPECT_EQ(InfoAt(board, {3, 0}, MsgName::SQUARE_LINE_H).Score, 1);
    EXPECT_EQ(InfoAt(board, {0, 0}, MsgName::SQUARE_LINE_V).Score, 1);
}
