/*
 * Checks how messages change the board and which cells the pickers choose. A test lays its
 * obstacles into page data, builds a Field or a bare TestBoard from it, and then either sends a
 * message and reads the map, or asks a picker of NMapPickeUtil directly. Coordinates count from
 * the lower left, while drawings begin with the top row. Where a picker chooses at random, the
 * test compares sets or repeats the draw instead of expecting one cell.
 */
#include <gtest/gtest.h>
#include <set>

#include "engine/base/Log.h"
#include "match3/model/NEraseConfig.h"
#include "match3/model/NEraseRandom.h"
#include "match3/rules/BlastPickers.h"
#include "match3/rules/ObstacleMessages.h"
#include "match3/rules/SpawnPickers.h"
#include "match3/rules/TestField.h"

using enum NElementName;
using namespace NPatternHelper;

static constexpr NCoordinate middle{3, 3};

static std::string Jam(const NEraseMap& map) {
    std::string text;
    for (int y = map.height() - 1; y >= 0; --y, text += '\n')
        for (int x = 0; x < map.width(); ++x) text += map.GetCell(x, y)->hasJam() ? 'o' : '.';
    return text;
}

// Jam -------------------------------------------------------------------------------------------------------------

TEST(Messages, CarryJam) {
    auto data = Field::Page();
    data.targets = {{NLvTarget::JAM, 49}};
    Put(data, {2, 3}, JAM);
    Put(data, {4, 3}, STONE_L1);  // stops it
    Put(data, {2, 5}, BULB_1);    // only has none
    Put(data, {6, 3}, LINE_H);
    Put(data, {2, 0}, LINE_V);
    // These three match as soon as the field starts. Jam under the first of them spreads to all
    // three cells, which gives the "ooo" of the first drawing.
    for (int x = 0; x < 3; ++x) Put(data, {x, 1}, NORMAL_F);
    Put(data, {0, 1}, JAM);
    Field field(data);
    EXPECT_EQ(Jam(field.map), ".......\n.......\n.......\n..o....\n.......\nooo....\n.......\n");  // the match
    field.Send(MsgName::LINE_ERASE, {2, 0});
    // The blast runs up column 2 and picks up jam at y = 1, so y = 2, 4 and 6 get it as well. (2,
    // 0) stays bare because the blast leaves it before it meets any jam, and the bulb at y = 5
    // takes none but lets it pass.
    EXPECT_EQ(Jam(field.map), "..o....\n.......\n..o....\n..o....\n..o....\nooo....\n.......\n");
    field.Send(MsgName::LINE_ERASE, {6, 3});
    // On the way left from x = 6 the stone at x = 4 comes before the jam at x = 2, so there is
    // nothing to carry and the drawing stays the same.
    EXPECT_EQ(Jam(field.map), "..o....\n.......\n..o....\n..o....\n..o....\nooo....\n.......\n");
}

TEST(Messages, CarryJamAlongThreeLines) {
    auto data = Field::Page();
    Put(data, {3, 1}, JAM);
    Put(data, {1, 4}, STONE_L1);
    Field field(data);
    const auto lines = [&](bool originJam) {
        std::string text(7 * 8, '.');
        // A row takes eight characters, seven cells and a line break: (3, 0) lands at 3 + 8 * 6 =
        // 51.
        for (NCoordinate co : NMapPickeUtil::JamThreeLine(field.map, middle, originJam))
            text[co.x + 8 * (6 - co.y)] = 'o';
        for (int y = 0; y < 7; ++y) text[7 + 8 * y] = '\n';
        return text;
    };
    // Without jam at the origin, a line carries it only from the cell where it meets some. Down
    // column 3 that is y = 1, which leaves y = 0 to be covered.
    EXPECT_EQ(lines(false), ".......\n.......\n.......\n.......\n.......\n.......\n...o...\n");
    // With jam at the origin all three rows and columns carry it. In row 4 the stone at x = 1
    // keeps it from x = 1 and x = 0.
    EXPECT_EQ(lines(true), "..ooo..\n..ooo..\n..ooooo\nooooooo\nooooooo\n..ooo..\n..ooo..\n");
}

// Delivery --------------------------------------------------------------------------------------------------------

TEST(Messages, OfOneOriginHitOnceForAWhile) {
    auto extra = std::make_shared<NEraseMapExtraData>();
    extra->EnableMultiEraseCD = true;
    auto data = Field::Page();
    Put(data, middle, STRONGBOX);
    Field field(data, extra);
    const auto coolDown = NEraseConfig::segConfig().Multi_Erase_CD_Seg;
    const auto hit = [&](uint32_t originId) {
        // Each message gets a group_id of its own, so that nothing but origin_group_id can link
        // two hits.
        auto msg = CreateEraseMsg(field.play, MsgName::LINE_ERASE, middle);
        msg.group_id = GetUniqueId();
        msg.origin_group_id = originId;
        field.flow.timeline.InsertMatchSegment(msg);
        field.Tick();
        return field.At(3, 3)->level();
    };
    const LogCapture log;
    EXPECT_EQ(hit(7), 4);
    // Origin 7 is still cooling down, so the level stays at 4. Origin 8 is counted apart and takes
    // it to 3, and after the pause origin 7 may hit again.
    EXPECT_EQ(hit(7), 4);
    EXPECT_EQ(hit(8), 3);
    field.Tick(coolDown);
    EXPECT_EQ(hit(7), 2);
}

TEST(Messages, TakeCellsOffTheListOfPlanes) {
    auto data = Field::Page();
    data.presetPlaneTargets = {{1, 1}, middle};
    Field field(data);
    // A forecast only weighs the hit, so both cells must still be listed after it.
    field.Forecast(MsgName::LINE_ERASE, middle);
    EXPECT_EQ(field.map.presetPlaneTargets.size(), 2u);
    field.Send(MsgName::LINE_ERASE, middle);
    EXPECT_EQ(field.map.presetPlaneTargets, std::vector<NCoordinate>({{1, 1}}));
}

// Cells for something new -----------------------------------------------------------------------------------------

TEST(SpawnPickers, ChooseAmongTheBestCells) {
    auto data = Field::Page();
    data.collectionWeightConfig = {1, 5, 9, {{2, 2}, {3, 2}}, {{4, 0}, {5, 2}}};
    data.hatWeightConfig = {1, 5, 9, {{0, 5}}, {{6, 6}}};
    Put(data, {5, 2}, ICE_1);
    Put(data, {6, 6}, NORMAL_F);
    Field field(data);
    std::set<int> columns;
    // Of the four cells in the config, (4, 0) is in the bottom row and (5, 2) lies under ice,
    // which leaves (2, 2) and (3, 2). Fifty draws make it all but certain that both turn up.
    for (int i = 0; i < 50; ++i) {
        const auto co = NMapPickeUtil::CollectionGen(field.map, middle, {});
        EXPECT_EQ(co.y, 2);
        columns.insert(co.x);
    }
    EXPECT_EQ(columns, std::set({2, 3}));  // not the last row, and nothing frozen
    EXPECT_EQ(NMapPickeUtil::HatGen(field.map, middle, {}), NCoordinate(0, 5));
    const NCoordinate except[]{{0, 5}};
    EXPECT_NE(NMapPickeUtil::HatGen(field.map, middle, except), NCoordinate(0, 5));
}

TEST(SpawnPickers, BubblesPreferFreePieces) {
    auto data = DrawPage({"ABCABC"});
    const auto bubbles = [&data](std::initializer_list<NElementName> covers) {
        auto page = data;
        for (int x = 0; NElementName cover : covers) Put(page, {x++, 0}, cover);
        TestBoard board(page);
        std::vector<int> columns;
        for (NCoordinate co : NMapPickeUtil::GenBubble(board.map)) columns.push_back(co.x);
        return columns;
    };
    // Four cells are picked: free pieces first, then the one under jelly. If these do not suffice,
    // as in the next case, the cell that has a bubble already follows, and the frozen ones are
    // still left out.
    EXPECT_EQ(bubbles({BUBBLE, JELLY_L1, BUBBLE}), std::vector({3, 4, 5, 1}));
    EXPECT_EQ(bubbles({ICE_1, JELLY_L1, BUBBLE, ICE_1}), std::vector({4, 5, 1, 2}));
    // Here four free pieces are enough, and their order is left open.
    const auto free = bubbles({BUBBLE, JELLY_L1});
    EXPECT_EQ(std::set(free.begin(), free.end()), std::set({2, 3, 4, 5}));
}

TEST(BlastPickers, TakeTheMostFrequentColour) {
    TestBoard board({"AABB", "C-*C"});
    int color = 0;
    EXPECT_EQ(NMapPickeUtil::MaxColor(board.map, color).size(), 2u);
    EXPECT_EQ(color, 1);  // of equal ones the first
    // A piece that is being matched no longer counts. A drops to one piece, and B leads with two.
    board.At(0, 1)->SetCommonValue(NEraseElement::MATCHING, 1);
    const auto cells = NMapPickeUtil::MaxColor(board.map, color);
    EXPECT_EQ(color, 2);
    EXPECT_EQ(cells[0], NCoordinate(3, 1));  // from both ends inward
}

TEST(BlastPickers, ThreeLinesEndWhereSomethingStopsThem) {
    auto data = Field::Page();
    Put(data, {1, 4}, STONE_L1);
    Field field(data);
    const auto [lefts, rights, bottoms, tops] =
        NMapPickeUtil::GetThreeLineEdges(field.map, NMapPickeUtil::ThreeLine(field.map, middle), middle);
    const int out = NEraseConfig::segConfig().LINE_ERASE_EFFECT_OUT;
    // The entries stand for rows 2, 3 and 4. Only row 4 meets the stone and ends in its column, x
    // = 1; free lines get the extra length.
    EXPECT_EQ(lefts, (std::array{-out, -out, 1}));
    EXPECT_EQ(rights, (std::array{5 + out, 5 + out, 5 + out}));
    EXPECT_EQ(tops[1], 5 + out);
    EXPECT_EQ(bottoms[2], -out);
}
