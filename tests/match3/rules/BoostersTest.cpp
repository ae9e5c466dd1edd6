/*
 * Uses boosters on a prepared 7 x 7 page and compares what is left of it with a drawing, whose
 * first line is the top row and whose last line is y = 0. Some calls change the map at once, as
 * Shuffle does, while others, such as Spade, do their work on the timeline. That is why the tests
 * call Tick or Settle before they look at the latter. Page data has to be complete before the
 * Field is built from it.
 */
#include <gtest/gtest.h>

#include "match3/model/NEraseConfig.h"
#include "match3/rules/TestField.h"
#include "tables/MiniEventTables.h"
#include "tables/SetRows.h"

using enum NElementName;

TEST(Boosters, ClearTheirCellsOrLeaveABomb) {
    struct Case {
        bool (NEraseFlow::*use)(NCoordinate);
        std::string_view left;
    };
    // In the drawings '.' is an emptied cell, '*' a BOMB and '-' a LINE_H. The LINE_H at the lower
    // left belongs to the page and survives, since neither row 3 nor column 3 touches (0, 0).
    static constexpr Case cases[]{
        {&NEraseFlow::Spade, "ABCABCA\nBCABCAB\nCABCABC\nABC.BCA\nBCABCAB\nCABCABC\n-BCABCA\n"},
        {&NEraseFlow::BoomSet, "ABCABCA\nBCABCAB\nCABCABC\nABC*BCA\nBCABCAB\nCABCABC\n-BCABCA\n"},
        {&NEraseFlow::CrossErase, "ABC.BCA\nBCA.CAB\nCAB.ABC\n.......\nBCA.CAB\nCAB.ABC\n-BC.BCA\n"},
        {&NEraseFlow::LineEraseH, "ABCABCA\nBCABCAB\nCABCABC\n.......\nBCABCAB\nCABCABC\n-BCABCA\n"},
        {&NEraseFlow::LineEraseV, "ABC.BCA\nBCA.CAB\nCAB.ABC\nABC.BCA\nBCA.CAB\nCAB.ABC\n-BC.BCA\n"}};
    for (const auto& [use, left] : cases) {
        Field field(Field::Page());
        // {9, 9} lies outside the page. The refused call must leave the flow waiting for input,
        // because the real use follows on the same field.
        EXPECT_FALSE((field.flow.*use)({9, 9}));
        EXPECT_TRUE(field.flow.isWaitingForInput());
        EXPECT_TRUE((field.flow.*use)({3, 3}));
        EXPECT_GE(field.Settle(), 0);
        EXPECT_EQ(field.Objects(), left);
        // A booster must not count as a move of the player.
        EXPECT_EQ(field.runtime.moveUsed(), 0);
    }
}

TEST(Boosters, TheHammerStrikesAfterItsSwingAndBringsJam) {
    auto data = Field::Page();
    data.targets = {{NLvTarget::JAM, 9}};
    Field field(data);
    field.flow.Spade({3, 3});
    // One tick before the swing ends the piece still has to lie there; a hit at the moment of the
    // call would fail here.
    field.Tick(static_cast<int>(NEraseConfig::segConfig().Hammer_Animation_Seg) - 1);
    EXPECT_TRUE(field.At(3, 3));
    EXPECT_GE(field.Settle(), 0);
    EXPECT_FALSE(field.At(3, 3));
    EXPECT_TRUE(field.map.GetCell(3, 3)->hasJam());
}

TEST(Boosters, ArePlacedOneAfterTheOtherTheBestFirst) {
    auto data = Field::Page();
    data.itemBoosterConfig.normal = 1;
    Field field(data);
    using Source = ReplaceBoosterGetType;
    // The list names the colour eraser first and the square eraser last, but their turns are
    // expected the other way round in the loop below.
    const std::vector<ReplaceBooster> boosters{
        {Source::FESTIVAL, "pre_color_erase"}, {Source::RV, "rv_bomb"}, {Source::Buy, "rv_square_erase"}};
    ASSERT_EQ(field.flow.ReplaceBoosterItems(true, boosters, {{3, 3}}, false), 3);
    EXPECT_EQ(field.At(3, 3)->name(), NORMAL_A);  // kept free
    const int pause = NEraseConfig::segConfig().Common_Pre_Booster_Seg;
    // Half a pause moves each look to the middle between two turns. Were the pause 20 ticks, the
    // looks would fall on ticks 10, 30 and 50.
    field.Tick(pause / 2);
    for (NElementName name : {SQUARE_ERASE, BOMB, COLOR_ERASE}) {
        EXPECT_EQ(field.map.CountElementOfName(name, NElementLayer::OBJECT), 1) << ToText(name);
        field.map.ForEachCell(field.map.currentSubArea(), [&](NCoordinate co) {
            const auto* cell = field.map.GetCell(co);
            const auto kind = cell->Get(NElementLayer::OBJECT)->name();
            if (kind == name) EXPECT_FALSE(cell->IsBlocked());
            // The colour eraser may lie on the board before its turn, but then its cell has to
            // stay blocked until the loop reaches it.
            if (kind == COLOR_ERASE && name != COLOR_ERASE) EXPECT_TRUE(cell->IsBlocked());
        });
        field.Tick(pause);
    }
    EXPECT_EQ(field.flow.ReplaceBoosterItems(true, {}, {}, false), 0);
}

TEST(Boosters, AShuffleKeepsThePieces) {
    auto extra = std::make_shared<NEraseMapExtraData>();
    Field field(Field::Page(), extra);
    // Sorting the drawing forgets where the pieces lie and keeps which ones there are.
    const auto pieces = [&field] {
        auto objects = field.Objects();
        std::sort(objects.begin(), objects.end());
        return objects;
    };
    const auto before = field.Objects(), sorted = pieces();
    EXPECT_TRUE(field.flow.Shuffle({3, 3}));
    // The new order is in the map as soon as the call returns. The timeline after it only holds
    // back the player's next move.
    EXPECT_NE(field.Objects(), before);
    EXPECT_EQ(pieces(), sorted);
    field.Tick(5);
    EXPECT_FALSE(field.flow.operatableWhileSegmentsNotEmpty());
    EXPECT_GE(field.Settle(), 0);
    EXPECT_TRUE(field.flow.operatableWhileSegmentsNotEmpty());

    // The level brings its first shuffle along.
    extra->firstShuffleMap = std::make_shared<NEraseMapData>(Field::Page());
    // The prepared map equals the page at the start, so the board must show `before` again. The
    // flow drops the map once it is used, and the next shuffle has to do without it.
    EXPECT_TRUE(field.flow.Shuffle({3, 3}));
    EXPECT_EQ(field.Objects(), before);
    EXPECT_FALSE(extra->firstShuffleMap);
    EXPECT_TRUE(field.flow.Shuffle({9, 9})) << "a hole";
}

// The longer the streak, the more boosters: a row for each length names them.
TEST(Boosters, OfAWinStreakFindTheirCells) {
    LoadRuleTables();
    // The row asks for 1 + 2 = 3 boosters, hence three entries in both lists below. It is set
    // after the tables are loaded, so that loading cannot replace it.
    SetRows("constant_win", {{{"ID", "1"},
                              {"EXTRA_BOOSTER_1", "rv_square_erase"},
                              {"EXTRA_BOOSTER_NUM_1", "1"},
                              {"EXTRA_BOOSTER_2", "pre_color_erase"},
                              {"EXTRA_BOOSTER_NUM_2", "2"}}});
    for (int planeKind : {0, 1}) {
        auto extra = std::make_shared<NEraseMapExtraData>();
        extra->planeKind = planeKind;
        auto data = Field::Page();
        data.itemBoosterConfig.normal = 1;
        data.targets = {{NLvTarget::STONE, 2}};
        for (NCoordinate co : {NCoordinate{1, 1}, {5, 5}}) Put(data, co, STONE_L1);
        Field field(data, extra);
        EXPECT_TRUE(field.flow.GetConstantWinAffectZCoordinate({}, true).empty());  // no streak
        // The field shares `extra`, so the entry takes effect without building a new field.
        extra->constantWinEntry = NTableManager::GetConstantWinByID(1);
        const auto places = field.flow.GetConstantWinAffectZCoordinate({{3, 3}}, true);
        const auto targets = field.flow.GetConstantWinAffectZCoordinate({}, false);
        ASSERT_EQ(places.size(), 3u);
        ASSERT_EQ(targets.size(), 3u);
        // Colour erasers lead although the row names them second.
        constexpr std::array names{COLOR_ERASE, COLOR_ERASE, SQUARE_ERASE};
        for (size_t i = 0; i < names.size(); ++i) {
            EXPECT_EQ(places[i].second, names[i]);
            EXPECT_NE(places[i].first, (NCoordinate{3, 3}));
            // The first two boosters go to the two stones, which are the goal of the level; the
            // third has to take some other cell.
            EXPECT_EQ(field.At(targets[i].first.x, targets[i].first.y)->name() == STONE_L1, i < 2);
        }
    }
}

TEST(Boosters, OfAWinStreakBecomeSpecialsOrPlanes) {
    Field field(Field::Page());
    field.flow.ConstantWinBoosterAction({{{3, 3}, BOMB}, {{5, 5}, LINE_H}}, true);
    EXPECT_EQ(field.Objects(), "ABCABCA\nBCABC-B\nCABCABC\nABC*BCA\nBCABCAB\nCABCABC\n-BCABCA\n");
    // With false the cells are only marked at first. Once all has settled, (1, 1) and (2, 4) are
    // empty, and the two specials placed before still lie there.
    field.flow.ConstantWinBoosterAction({{{1, 1}, BOMB}, {{2, 4}, BOMB}}, false);
    EXPECT_TRUE(field.map.GetCell(1, 1)->IsRocketTarget());
    EXPECT_GE(field.Settle(), 0);
    EXPECT_EQ(field.Objects(), "ABCABCA\nBCABC-B\nCA.CABC\nABC*BCA\nBCABCAB\nC.BCABC\n-BCABCA\n");
}
