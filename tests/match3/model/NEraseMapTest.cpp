/*
 * Builds boards from drawn pages and checks the map that results: cells and layers, random
 * colours, sub-areas, variants and the links between elements. The map is made when TestBoard is
 * constructed, so each test completes its page data before that. Pages are drawn with the top row
 * first, while y counts up from the lowest row. Tests that need a repeatable board seed both
 * NEraseRandom and Random before they build it.
 */
#include <gtest/gtest.h>

#include "TestBoard.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "match3/model/EraseElements.h"
#include "match3/model/NEraseDefine.h"
#include "match3/model/NEraseMap.h"
#include "match3/model/NEraseMapExtraData.h"
#include "match3/model/NEraseRandom.h"
#include "match3/model/NPatternUtil.h"

using enum NElementName;

// Construction ----------------------------------------------------------------------------------------------------

TEST(Board, HasTheCellsOfItsPage) {
    TestBoard board({"A~ ", ".B*"});
    EXPECT_EQ(board.Objects(), "A~ \n.B*\n");
    // {1, 1} is the ~ of the upper row and {2, 1} the blank beside it. Air still has a drop
    // direction, a blank has none.
    EXPECT_TRUE(board.map.IsAirCell({1, 1}));
    EXPECT_EQ(board.map.GetCell({3, 0}), nullptr);
    EXPECT_EQ(board.map.GetCell({-1, 0}), nullptr);
    EXPECT_EQ(board.map.GetCellDirection({1, 1}, true), NDirection::BOTTOM);
    EXPECT_EQ(board.map.GetCellDirection({2, 1}, true), NDirection::NONE);
    EXPECT_FALSE(board.map.isBigMap());
    EXPECT_EQ(board.map.Print(), "OBJECT\nA ~\n. B *\n");
}

TEST(Board, PutsALargeElementIntoAllItsCells) {
    auto data = DrawPage({"...", "...", "..."});
    Put(data, {1, 1}, DISH, "3");
    TestBoard board(data);
    EXPECT_EQ(board.At(2, 2), board.At(1, 1));
    auto* dish = board.At(1, 1);
    // Removing the dish through a cell other than the one it was put at still clears it from all
    // its cells, since they share one element.
    EXPECT_EQ(board.map.RemoveElement({2, 1}, NElementLayer::OBJECT), dish);
    EXPECT_EQ(board.Objects(), "...\n...\n...\n");

    Put(data, {0, 2}, DISH);  // would share a cell with the other
    LogCapture log;
    // The dish at {0, 2} keeps its two cells in the top row. The one at {1, 1} is left out
    // entirely, not cut to the cells still free.
    EXPECT_EQ(TestBoard(data).Objects(), "##.\n...\n...\n");
    EXPECT_TRUE(log.Has("DISH at <1,1> lies over"));
}

TEST(Board, HidesTheCellsOfADecorationAreaUntilItOpens) {
    auto data = DrawPage({"AB", "CD"});
    data.decorationAreaList.emplace_back();
    data.decorationAreaList[0].width = 1;
    TestBoard board(data);
    EXPECT_EQ(board.At(0, 0), nullptr);
    // Passing false also finds hidden cells: the cell exists, though nothing can be seen in it
    // yet.
    EXPECT_NE(board.map.GetCell({0, 0}, false), nullptr);
    board.map.OpenDecorationArea(board.map.decorationAreaList[0]);
    EXPECT_EQ(board.At(0, 0)->name(), NORMAL_C);
}

TEST(Board, FillsRandomCellsWithoutReadyMatchesAndWithAMove) {
    auto data = DrawPage({"???????", "???????", "???????", "???????", "???????"});
    AddGenerators(data, {NORMAL_A, NORMAL_B, NORMAL_C, NORMAL_D});
    for (int seed = 0; seed < 50; ++seed) {
        // Both generators get the loop number, so a seed that fails can be run again by itself.
        NEraseRandom::SetSeed(seed);
        Random::Seed(seed);
        TestBoard board(data);
        EXPECT_TRUE(board.map.HasPossibleMove());
        int matches = 0;
        for (int x = 0; x < 7; ++x)
            for (int y = 0; y < 5; ++y) {
                ASSERT_NE(board.At(x, y), nullptr);
                matches += bool(NPatternUtil::FindEasyPattern(board.map, {x, y}, false));
            }
        EXPECT_EQ(matches, 0) << board.map.Print();
    }
}

TEST(Board, IsTheSameForTheSameSeeds) {
    auto data = DrawPage({"??????", "??????", "??????"});
    AddGenerators(data, {NORMAL_A, NORMAL_B, NORMAL_C, NORMAL_D, NORMAL_E});
    // Seeds again for each build. Otherwise the second board would continue the random sequences
    // where the first one stopped.
    const auto build = [&] {
        NEraseRandom::SetSeed(7);
        Random::Seed(7);
        return TestBoard(data).Objects();
    };
    EXPECT_EQ(build(), build());
}

TEST(Board, DrawsFromTheFallBackColoursWithoutCreators) {
    TestBoard board({"????", "????"});
    // The newline belongs to the allowed set because Objects ends each row with one.
    for (char c : board.Objects()) EXPECT_NE(std::string_view("ADE\n").find(c), std::string_view::npos) << c;
}

TEST(Board, BeginsWithoutColoursThatAreNeverDropped) {
    auto data = DrawPage({"??????", "??????", "??????"});
    AddGenerators(data, {NORMAL_A, NORMAL_B, NORMAL_D});
    // A weight of 0 leaves the colour in the creator's list but keeps it from being drawn, so it
    // must not appear at the start either.
    data.creators[0].elements.push_back({NORMAL_C, 0});
    for (int seed = 0; seed < 20; ++seed) {
        Random::Seed(seed);
        EXPECT_EQ(TestBoard(data).Objects().find('C'), std::string::npos);
    }
}

TEST(Board, GivesEveryLimitedRandomSlotAColourOfItsOwn) {
    auto data = DrawPage({"....", "...."});
    data.LimitRandomNormalConfig.assign(36, 1);
    data.LimitRandomNormalUsed = {2, 1, 6};
    for (int x = 0; x < 4; ++x) Put(data, {x, 0}, LIMIT_RANDOM_NORMAL, std::array{"1", "2", "6", "1"}[x]);
    TestBoard board(data);
    std::set<NElementName> names;
    // The cells at x 0 to 2 carry the slots 1, 2 and 6, which must get three different colours.
    // The cell at x 3 carries slot 1 again and must match x 0. LimitParaToNormal keeps the choice
    // under the slot's text.
    for (int x = 0; x < 3; ++x) names.insert(board.At(x, 0)->name());
    EXPECT_EQ(names.size(), 3u);
    EXPECT_EQ(board.At(3, 0)->name(), board.At(0, 0)->name());
    EXPECT_EQ(board.map.LimitParaToNormal.at("6"), board.At(2, 0)->name());
}

TEST(Board, PutsTheSubAreasInPlayOrder) {
    auto data = DrawPage({"A.", "B.", "C.", "D."});
    data.subAreaWidth = 2;
    data.subAreaHeight = 2;
    // The page is 2 wide and 4 high. The listed area is its upper half and is played first, and
    // the lower half comes last.
    data.subAreas = {{{0, 2}}};
    TestBoard board(data);
    ASSERT_TRUE(board.map.isBigMap() && board.map.isUpDown());
    EXPECT_EQ(board.map.currentSubArea(), NMapArea(0, 2, 2, 2));
    EXPECT_EQ(board.map.lastSubArea(), NMapArea(0, 0, 2, 2));
    data.subAreaWidth = data.subAreaHeight = 9;  // reaches beyond the page
    // A size of 9 is cut to what the page has from the corner {0, 2}: two columns and two rows.
    EXPECT_EQ(TestBoard(data).map.currentSubArea(), NMapArea(0, 2, 2, 2));
}

TEST(Board, UsesTheVariantOfThePlayCount) {
    auto data = DrawPage({"AB~"});
    data.difficultyConfig = {{}, {3, {{1, 0, BALL}, {2, 0, BALL}}, {}}};
    NEraseMapExtraData extra;
    // Points into data, so data has to stay alive and its list unchanged while the board is built.
    extra.difficultyCfg = &data.difficultyConfig[1];
    TestBoard board(data, &extra);
    EXPECT_EQ(board.At(1, 0)->name(), BALL);
    // The variant puts a ball at {2, 0} too, but the cell is air and stays so.
    EXPECT_TRUE(board.map.IsAirCell({2, 0}));
    const NEraseMap tutorial(board.play, data, false);  // the variant is the main page's
    EXPECT_EQ(tutorial.GetElement({1, 0}, NElementLayer::OBJECT)->name(), NORMAL_B);
}

// Links -----------------------------------------------------------------------------------------------------------

TEST(Board, GroupsConnectedLampsAndLightsThemTogether) {
    auto data = DrawPage({"...."});
    for (int x = 0; x < 4; ++x) Put(data, {x, 0}, LAMP_CHAIN_2);
    // All four cells belong to the list, but the connections join only x 0, 1 and 2, in whichever
    // direction they are written. The lamp at x 3 becomes a group of its own.
    data.LampChainListDatas = {{0, 0, {{0, 0}, {1, 0}, {2, 0}, {3, 0}}, {{{0, 0}, {1, 0}}, {{2, 0}, {1, 0}}}}};
    TestBoard board(data);
    const auto lamp = [&](int x) { return dynamic_cast<NEraseLampChainElement*>(board.At(x, 0)); };
    EXPECT_EQ(lamp(0)->ChainIndex, 0);
    EXPECT_EQ(lamp(2)->ChainIndex, 0);
    EXPECT_EQ(lamp(3)->ChainIndex, 1);

    const auto isDone = [&](size_t reached) {
        std::pmr::vector<NEraseLampChainElement*> lamps;
        const bool done = lamp(0)->CheckCanErase(lamps);
        EXPECT_EQ(lamps.size(), reached);
        return done;
    };
    // The search goes on only from lamps that have been triggered. At first it stops at lamp 0
    // itself. With 0 and 1 triggered it reaches all three and fails at lamp 2, and once that is
    // triggered too the group is done.
    EXPECT_FALSE(isDone(1));
    lamp(0)->justTrigger = lamp(1)->justTrigger = true;
    EXPECT_FALSE(isDone(3));
    lamp(2)->justTrigger = true;
    EXPECT_TRUE(isDone(3));
    lamp(1)->SetReadyToErase();
    EXPECT_TRUE(lamp(2)->readyToErase);
    EXPECT_FALSE(lamp(3)->readyToErase);
}

TEST(Board, LinksRopesPhonesAndPackingBoxes) {
    auto data = DrawPage({".....", ".....", "....."});
    for (int x = 0; x < 3; ++x) Put(data, {x, 0}, x ? ROPE_BODY : ROPE_HEAD1);
    data.ropeList = {{5, 2, {{0, 0}, {1, 0}, {2, 0}}}};
    Put(data, {0, 2}, PHONE);
    Put(data, {1, 2}, PHONE);
    data.phoneList = {{1, -1, {{1, 2}, {0, 2}}}};
    Put(data, {3, 1}, PACKING_BOX_CENTER1, "0");
    Put(data, {4, 1}, PACKING_BOX_BORDER, "0");
    TestBoard board(data);

    auto* body = dynamic_cast<NEraseRopeElement*>(board.At(1, 0, NElementLayer::ROPE));
    auto* head = dynamic_cast<NEraseRopeElement*>(board.At(0, 0, NElementLayer::ROPE));
    EXPECT_EQ(body->left, head);
    // The index and the left neighbour follow the order of the cells in ropeList. Asked for its
    // ropes, the head gives one and a body none.
    EXPECT_EQ(body->ropeCellInfos[0].ropeCellIndex, 1);
    EXPECT_EQ(head->GetRopeWithHead().size(), 1u);
    EXPECT_TRUE(body->GetRopeWithHead().empty());
    body->ropeList->clear();  // the board's: gone for all of them
    EXPECT_FALSE(head->InRope());

    // The order in phoneList decides, not the place on the board: {1, 2} is listed first and takes
    // the trigger, while {0, 2} does not yet.
    EXPECT_TRUE(board.At(1, 2)->CanHandleMsgExt(MsgName::TRIGGER, 0));
    EXPECT_FALSE(board.At(0, 2)->CanHandleMsgExt(MsgName::TRIGGER, 0));

    auto* box = dynamic_cast<NErasePackingBoxCenter*>(board.At(3, 1));
    box->UpdateBorderCount(board.map);
    EXPECT_EQ(box->borderCount, 1);
    board.map.RemoveElement({4, 1}, NElementLayer::OBJECT);
    // Counted again after the border has gone: from 1 to 0, at which the centre takes TRIGGER.
    box->UpdateBorderCount(board.map);
    EXPECT_TRUE(box->CanHandleMsgExt(MsgName::TRIGGER, 0));
}

TEST(Board, SurvivesLinksWithoutElementsAndDirectionsInACircle) {
    auto data = DrawPage({"..", "~~"});
    // Neither the rope's cell nor the button's holds a matching element. Both are logged and the
    // board is built all the same.
    data.ropeList = {{0, 0, {{0, 0}}}};
    data.buttonChainListDatas = {{0, 0, {{1, 1}}, {}}};
    // The list starts with the lowest row, so the cells lead {0, 0} up, {0, 1} right, {1, 1} down
    // and {1, 0} left, back to the start. Fall must come to an end nevertheless, whatever number
    // it returns.
    data.dropDirections = {NDirection::TOP, NDirection::LEFT, NDirection::RIGHT, NDirection::BOTTOM};
    AddGenerators(data, {NORMAL_A});
    data.genPositions.pop_back();
    LogCapture log;
    TestBoard board(data);
    EXPECT_TRUE(log.Has("找不到该段绳子的元素"));
    EXPECT_TRUE(log.Has("<1,1>"));
    EXPECT_GE(board.Fall(), 0);
}

TEST(Board, NumbersThePathsOfItsOwnDropDirections) {
    using enum NDirection;
    auto data = DrawPage({"...", "...", "..."});
    // Down the left column, then along the lowest row.
    data.dropDirections = {RIGHT, RIGHT, RIGHT, BOTTOM, BOTTOM, BOTTOM, BOTTOM, BOTTOM, BOTTOM};
    // An empty creator is enough here, but creator 0 must exist for the generator to refer to.
    data.creators.emplace_back();
    data.genPositions = {{0, 2, 0}};
    TestBoard board(data);
    EXPECT_TRUE(board.map.haveQiLang());
    // Counted along the path from the generator at {0, 2}, which is 0: down to 1 and 2, then right
    // to 3 and 4. Cells outside the page have -1, as do those that no path reaches.
    EXPECT_EQ(board.map.GetCellIndex({0, 1}), 1);
    EXPECT_EQ(board.map.GetCellIndex({0, 0}), 2);
    EXPECT_EQ(board.map.GetCellIndex({2, 0}), 4);
    EXPECT_EQ(board.map.GetCellIndex({3, 0}), -1);
    data.dropDirections.assign(9, NONE);
    EXPECT_EQ(TestBoard(data).map.GetCellIndex({0, 0}), -1);
}
