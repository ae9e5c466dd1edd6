/*
 * Checks what a board does besides matching: sub-areas played in turn, goal counts within an area,
 * decoration areas, the written record of a play and the recount of forks. The tests draw a page,
 * add elements with Put or fill in its fields, and build the TestBoard after that, because the
 * board is made from the finished data. Areas are given as left, bottom, width and height.
 */
#include <gtest/gtest.h>

#include "TestBoard.h"
#include "engine/base/Json.h"
#include "match3/model/EraseElements.h"
#include "match3/model/NEraseDefine.h"
#include "match3/model/NEraseRuntimeData.h"

using E = NElementName;
using T = NLvTarget;
using L = NElementLayer;

TEST(SubAreas, ArePlayedOneAfterTheOther) {
    auto data = DrawPage({" AB  ", " CDEF"});
    data.subAreaWidth = 3;
    // This makes two areas, each 3 wide: the listed one over columns 0 to 2, then the one at
    // basePoint over columns 2 to 4.
    data.subAreas = {{{0, 0}}};
    data.basePoint = {2, 0};
    TestBoard board(data);
    auto& map = board.map;
    // Boxes shrink to the cells that exist: column 0 is blank, so the page starts at 1, and the
    // first area keeps columns 1 and 2.
    EXPECT_EQ(map.GetMapABBox(), NRectInt(1, 0, 4, 2));
    EXPECT_EQ(map.GetMapAreaABBox(map.currentSubArea()), NRectInt(1, 0, 2, 2));
    EXPECT_EQ(map.GetMapAreaABBox({0, 0, 1, 2}), NRectInt(0, 0, 0, 0));  // without a cell
    EXPECT_TRUE(map.IsBigMapEdge(map.currentSubArea(), NDirection::LEFT));
    EXPECT_FALSE(map.IsBigMapEdge(map.currentSubArea(), NDirection::RIGHT));
    EXPECT_TRUE(map.IsBigMapEdge(map.currentSubArea(), NDirection::TOP));
    EXPECT_FALSE(map.IsAreaInside({3, 0}));

    map.MoveToNextArea();
    EXPECT_TRUE(map.isLastArea());
    EXPECT_TRUE(map.IsAreaInside({3, 0}));
    // At the last area a further step does nothing, so the index stays 1.
    map.MoveToNextArea();
    EXPECT_EQ(map.subAreaIndex(), 1);
}

TEST(SubAreas, CountWhatElementsStandFor) {
    auto data = DrawPage({"..........", ".........."});
    // The elements stand two columns apart because one like the dish covers more than its own
    // cell.
    Put(data, {0, 0}, E::CUPBOARD_2, "3");
    Put(data, {2, 0}, E::RAINBOW_CAKE, "304050");
    Put(data, {4, 0}, E::DISH, "6");
    Put(data, {6, 0}, E::CUPBOARD_1);
    Put(data, {8, 0}, E::CANDLE_BOX);
    data.decorationAreaList.emplace_back().leftBottom = {8, 0};  // what is hidden counts, too
    TestBoard board(data);
    const auto count = [&](T target) { return board.map.CountTargetInMapArea({0, 0, 10, 2}, target); };
    EXPECT_EQ(count(T::CUPBOARD), 2 + 10);
    // One element can stand for many: the single candle box counts 8.
    EXPECT_EQ(count(T::CANDLE_BOX_CANDLE), 8);
    EXPECT_EQ(count(T::TOWEL), 3);
    EXPECT_EQ(count(T::PLANT), 6);
    EXPECT_TRUE(board.map.HaveElement(E::DISH, 0));
    EXPECT_FALSE(board.map.HaveElement(E::STONE_L1, -1));

    auto small = DrawPage({"......"});
    Put(small, {0, 0}, E::SPREAD_SAND_JAR1);
    Put(small, {1, 0}, E::SPREAD_SAND);
    Put(small, {2, 0}, E::PURPLE_FLOWER_1);
    Put(small, {3, 0}, E::FLOWER_GROUND);
    Put(small, {4, 0}, E::LAMP_CHAIN_2);
    Put(small, {5, 0}, E::JAM);
    TestBoard covered(small);
    const auto& map = covered.map;
    // half spans columns 1 and 2 and so leaves out the jar at 0. The sand counts 1 there, so the
    // other 9 of the 10 come from outside it.
    const NMapArea all(0, 0, 6, 1), half(1, 0, 2, 1);
    EXPECT_EQ(map.CountCellWithSpreadSandInMapArea(all), 10);
    EXPECT_EQ(map.CountCellWithSpreadSandInMapArea(half), 1);
    EXPECT_EQ(map.CountCellWithPurpleFlowerInMapArea(all), 10);
    // Six cells less the one with jam.
    EXPECT_EQ(map.CountCellWithoutJamInMap(all), 5);
    EXPECT_EQ(map.CountTargetInMapArea(all, T::PURPLE_FLOWER), 1);
    EXPECT_EQ(map.CountCellWithLampChainInMapArea(all), 1);
    // The cast to a reference throws if the element is of another type. A chain that was just
    // triggered is no longer counted.
    dynamic_cast<NEraseLampChainElement&>(*covered.At(4, 0)).justTrigger = true;
    EXPECT_EQ(map.CountCellWithLampChainInMapArea(all), 0);
}

TEST(Board, OffersSpecialsToDecorationAreasTwice) {
    auto data = DrawPage({"AB"});
    data.decorationAreaList.resize(2);
    using D = NDecorationAreaTarget;
    data.decorationAreaList[0].targets = {{D::BOMB, 1}, {D::PAW, 1}};
    data.decorationAreaList[1].targets = {{D::ANY_SPECIAL, 5}, {D::BOMB, 1}};
    TestBoard board(data);
    // Each bomb also counts as ANY_SPECIAL, which reaches 3 of 5, while both goals for bombs stop
    // at their 1. Ice is no special and changes nothing.
    for (int i = 0; i < 3; ++i) board.map.CollectElementForDecorationArea(E::BOMB);
    board.map.CollectElementForDecorationArea(E::ICE_1);
    const auto& areas = board.map.decorationAreaList;
    EXPECT_EQ(areas[0].targets[0].count, 1);
    EXPECT_EQ(areas[1].targets[0].count, 3);
    EXPECT_EQ(areas[1].targets[1].count, 1);
}

TEST(Board, WritesItselfIntoTheRecordOfAPlay) {
    auto data = DrawPage({"A ", ".~"});
    data.creators.emplace_back();
    data.genPositions = {{0, 1, 0}};
    Put(data, {0, 0}, E::SAND_L1);
    // The dish replaces the A that was drawn in this cell.
    Put(data, {0, 1}, E::DISH, "7");  // it covers four cells, as far as there are some
    TestBoard board(data);
    // Cells are written from the bottom row up and from left to right: plain, air, generator, no
    // cell. The expected list holds these four twice.
    EXPECT_EQ(board.map.SerializeBaseMap()["cells"].Print(),
              R"(["COMMON","AIR","CREATE","NULL","COMMON","AIR","CREATE","NULL"])");
    const JsonNode runtime = board.map.SerializeRuntime();
    ASSERT_EQ(runtime.Count(), 2);
    // On a page two cells wide <0,1> has index 0 + 2 * 1 = 2, and the parameter 7 stands at the
    // same index as the dish.
    EXPECT_EQ(runtime[0].Print(),
              R"({"type":"OBJECT","items":["EMPTY","NULL","DISH","NULL"],"params":["","","7",""]})");
    EXPECT_EQ(runtime[1]["items"].Print(), R"(["SAND_L1","NULL","EMPTY","NULL"])");
}

// Two forks are wanted and five more may lie about. What is still there and what was collected counts again.
TEST(Board, RecountsForksAfterASubArea) {
    auto data = DrawPage({"ABC"});
    Put(data, {0, 0}, E::NORMAL_A, NEraseDefine::bakeCakeForkElePara);
    TestBoard board(data);
    NEraseRuntimeData runtime(1, {std::make_shared<NEraseMapData>(data)});
    runtime.increaseBakeCakeFork();
    // The 7 must give way to what is counted: one fork on the board and one collected make 2.
    board.map.bakeCakeImgNum = 7;
    board.map.needCheckBakeCakeForkCount = true;
    board.map.CheckBakeCakeCount(runtime);
    EXPECT_EQ(board.map.bakeCakeImgNum, 2);
    EXPECT_FALSE(board.map.needCheckBakeCakeForkCount);
    // Counting again would give 1 + 2 = 3. The flag is off and both forks are collected, so the
    // number stays.
    runtime.increaseBakeCakeFork();  // all found
    board.map.CheckBakeCakeCount(runtime);
    EXPECT_EQ(board.map.bakeCakeImgNum, 2);
}
