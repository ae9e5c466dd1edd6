/*
 * Edits a small board through NEditorEraseMapController and compares what then lies on it with
 * pictures, and what Save writes with the expected record. The fixture supplies a 5 by 4 board
 * full of random pieces; Board draws one layer as text and Saved returns the record, so a test is
 * a run of edits followed by checks of both. Cells are {x, y} with y 0 at the bottom, while the
 * pictures start with the top row. The last test does without the fixture and follows the settings
 * of EditorDrops into a record and back.
 */
#include <gtest/gtest.h>

#include "devtools/editor/EditorError.h"
#include "devtools/editor/NEditorEraseMapController.h"
#include "devtools/editor/NEditorMouseMenu.h"
#include "engine/assets/Assets.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/scene/Loop.h"
#include "match3/model/EraseElements.h"
#include "tables/NTableManager.h"

using namespace NMatch3Editor;
using enum NElementName;

class EditorMapTest : public testing::Test {
protected:
    // The assets and tables are set up before the controller and its map are made. FillDefaultMap
    // leaves a RANDOM piece on each of the 20 cells, which Board draws as a question mark.
    EditorMapTest() {
        Assets::UseGame();
        NTableManager::ReloadTables("Tables", 0);
        edits = std::make_unique<NEditorEraseMapController>();
        edits->InitMap(5, 4, 5, 4);
        edits->FillDefaultMap();
    }
    // This body runs before the member edits is destroyed, so the controller outlives Loop::Reset
    // and the change of folders.
    ~EditorMapTest() override {
        Loop::Reset();
        Assets::SetFolders({});
    }

    NEditorEraseMap& Map() const { return edits->eraseMap(); }
    // Save is handed a record that already has its size and 20 creators. Those 20 are what
    // EditorDrops::SaveDrops makes; no drops are saved here, so they are added by hand.
    NEraseMapData Saved() const {
        NEraseMapData data;
        data.width = Map().width();
        data.height = Map().height();
        data.creators.resize(20);
        edits->Save(data);
        return data;
    }
    // The pieces, the top row first: ? random, . none, a blank without a cell, else the first letter.
    std::string Board(NElementLayer layer = NElementLayer::OBJECT) const {
        // Line n of the text holds y = height - 1 - n. Names with the same first letter look
        // alike: phones and packing boxes are both P, and BALL, BOMB and the buttons are all B.
        std::string text;
        for (int y = Map().height() - 1; y >= 0; --y) {
            for (int x = 0; x < Map().width(); ++x) {
                const auto* piece = Map().GetElement({x, y}, layer);
                text += !Map().GetCell(x, y)      ? ' '
                        : !piece                  ? '.'
                        : piece->name() == RANDOM ? '?'
                                                  : ToText(piece->name())[0];
            }
            text += '\n';
        }
        return text;
    }

    std::unique_ptr<NEditorEraseMapController> edits;
};

TEST_F(EditorMapTest, APieceTakesThePlaceOfWhatLiesThere) {
    edits->SetElement({4, 0}, DISH);  // reaches beyond the edge
    EXPECT_EQ(Board(), "?????\n?????\n?????\n?????\n");
    // A dish covers two by two cells with the given one at its lower left, here x 1 to 2 and y 1
    // to 2. From {4, 0} it would need x 5, so that call changed nothing. NULL_ takes away the cell
    // itself, and JELLY_L1 goes to a layer of its own, so {3, 0} keeps its random piece.
    edits->SetElement({1, 1}, DISH);
    edits->SetElement({4, 3}, NULL_);
    edits->SetElement({0, 0}, AIR);
    edits->SetElement({3, 0}, JELLY_L1);
    EXPECT_EQ(Board(), "???? \n?DD??\n?DD??\nA????\n");
    edits->SetElement({2, 2}, BALL);  // a part of the plate, which goes as a whole
    edits->SetElement({4, 3}, BALL);  // with a new cell
    edits->SetElement({0, 0}, EMPTY);
    EXPECT_EQ(Board(), "????B\n?.B??\n?..??\nE????\n");
    // The 20 cells less the three that the dish left bare make 17; the EMPTY at {0, 0} is counted.
    EXPECT_EQ(edits->CountCellInMap(), 17);
    EXPECT_EQ(Saved().GetLayer(NElementLayer::JELLY)[3], JELLY_L1);
}

TEST_F(EditorMapTest, ABoardThatShrinksLosesWhatDoesNotLieWhollyInside) {
    edits->SetElement({2, 2}, DISH);
    // The box has its centre at {1, 1} and one part on each of the four sides, so it spans x 0 to
    // 2 and y 0 to 2. That fits into the 3 by 5 board below, but not into 2 by 2.
    edits->SetPackingBox({1, 1}, PACKING_BOX_CENTER1, "2");
    // Rope 0 lies on {2, 0} and {3, 0}, rope 1 on {0, 3} alone. Once x 3 is cut off, rope 0 is
    // dropped as a whole and {2, 0} has no rope left either.
    for (const int x : {2, 3}) {
        edits->SetElement({x, 0}, ROPE_HEAD1);
        edits->SetRope({x, 0}, 0, 1, x == 2);
    }
    edits->SetElement({0, 3}, ROPE_HEAD1);
    edits->SetRope({0, 3}, 1, 1, true);
    // The first place above a board of height 4 is y 4. The bomb at y 5 leaves it open, and column
    // 2 is then saved without pieces.
    edits->SetElement({2, 5}, BOMB);  // above the board: it falls in
    EXPECT_EQ(Board(), "??DD?\n?PDD?\nPPP??\n?P???\n");
    EXPECT_EQ(Saved().prePlacedElement[2].elements, std::vector<NElementName>());  // a gap below it
    edits->SetMapSize(3, 5);
    // The dish needed x 3 and is gone. The cells it leaves at {2, 2} and {2, 3} hold random pieces
    // again, as does the new row y 4.
    EXPECT_EQ(Board(), "???\n???\n?P?\nPPP\n?P?\n");
    const auto saved = Saved();
    ASSERT_EQ(saved.ropeList.size(), 1u);
    EXPECT_EQ(saved.ropeList[0].ropeIndex, 1);
    EXPECT_EQ(saved.genPositions.size(), 3u);
    EXPECT_EQ(Board(NElementLayer::ROPE), "...\nR..\n...\n...\n...\n");
    edits->SetMapSize(2, 2);
    EXPECT_EQ(Board(), "??\n??\n");
    EXPECT_EQ(Saved().ToJson()["genPositions"].Print(),  // of the rows that are gone
              R"([{"x":0,"y":1,"creator":0},{"x":1,"y":1,"creator":0}])");
}

TEST_F(EditorMapTest, WhatHangsTogetherIsSavedAndComesBack) {
    // Two ropes that cross, the second one from the right.
    for (const auto& [rope, cell] : std::initializer_list<std::pair<int, NCoordinate>>{
             {0, {0, 3}}, {0, {1, 3}}, {0, {2, 3}}, {2, {1, 2}}, {2, {1, 3}}}) {
        // At {1, 3} a rope piece is there already when rope 2 arrives, so SetRope adds a second
        // rope to the same piece. The last argument is true at {0, 3} only: rope 0 is saved with
        // its color 1, while rope 2 was set with 3 and is saved with 0.
        if (!Map().GetElement(cell, NElementLayer::ROPE)) edits->SetElement(cell, ROPE_BODY);
        edits->SetRope(cell, rope, rope + 1, cell == NCoordinate{0, 3});
    }
    edits->RemoveRope({1, 3}, 2);
    EXPECT_TRUE(Map().GetElement({1, 3}, NElementLayer::ROPE));  // the other one still lies there
    for (int x = 0; x < 3; ++x) {
        edits->SetElement({x, 0}, BUTTON_CHAIN_1);
        edits->SetButtonChain({x, 0}, 0, 1);
        edits->SetElement({x, 1}, LAMP_CHAIN_2);
        edits->SetLampChain({x, 1}, 0, 1);
    }
    // The flag chooses the neighbour: false joins a cell with the one to its right, true with the
    // one above. From {1, 0} true leads to the lamp at {1, 1}, so the pair {0, 0} and {1, 0} is
    // the only one saved for the buttons.
    edits->SetButtonChainConnection({0, 0}, false, 0);
    edits->SetButtonChainConnection({1, 0}, true, 0);  // to a lamp: not to be
    edits->SetLampChainConnection({1, 1}, false, 0);
    // The phones are set from right to left with rising times, and the saved line starts with {4,
    // 2}, not with the smaller x. The cast to a reference throws if the piece is no phone, so
    // SetElement has to come first.
    for (const auto& [x, time] : {std::pair(4, 1.0f), std::pair(3, 2.5f)}) {
        edits->SetElement({x, 2}, PHONE);
        dynamic_cast<NErasePhoneElement&>(*Map().GetElement({x, 2}, NElementLayer::OBJECT)).InitForEditor(1, time);
    }
    edits->SetPrePhoneLine(1, 0);
    edits->rulers.push_back({{3, 0}, {{4, 0}}, NEraseMapData::RulerDirMenu::Right});
    edits->SetElement({3, 0}, RULERHEAD);
    edits->SetElement({4, 0}, RULERBODY);

    const auto saved = Saved();
    const auto json = saved.ToJson();
    EXPECT_EQ(json["ropeList"].Print(),
              R"([{"ropeIndex":0,"color":1,"ropeCells":[{"x":0,"y":3},{"x":1,"y":3},{"x":2,"y":3}]},)"
              R"({"ropeIndex":2,"color":0,"ropeCells":[{"x":1,"y":2}]}])");
    EXPECT_EQ(json["buttonChainListDatas"][0]["connections"].Print(), R"([{"co1":{"x":0,"y":0},"co2":{"x":1,"y":0}}])");
    EXPECT_EQ(json["phoneList"].Print(),
              R"([{"phoneIndex":1,"preIndex":0,"phoneCells":[{"x":4,"y":2},{"x":3,"y":2}]}])");
    // The second controller knows nothing but the record. Comparing the whole JSON also covers
    // what has no expectation of its own here, such as the lamps and the rulers.
    NEditorEraseMapController other;
    other.Load(saved);
    NEraseMapData again;
    again.width = 5, again.height = 4;
    again.creators.resize(20);
    other.Save(again);
    EXPECT_EQ(again.ToJson(), json);

    // A button goes together with those it is connected to: {0, 0} and {1, 0} vanish, while {2, 0}
    // was never joined and stays. Of the lamps only {1, 1} goes, and with it the connection to {2,
    // 1}. The bomb is not on the board afterwards; both cells of the ruler are bare.
    edits->RemoveAllConnectedButton({1, 0}, 0);
    edits->RemoveLampChain({1, 1}, -1);
    edits->SetElement({4, 0}, BOMB);  // onto a ruler, which takes it along
    EXPECT_EQ(Board(), "?????\n???PP\nL.L??\n..B..\n");
    EXPECT_TRUE(Saved().LampChainListDatas[0].connections.empty());
    EXPECT_TRUE(Saved().rulers.empty());
}

TEST_F(EditorMapTest, AParcelIsPlacedAndDeletedAsAWhole) {
    edits->SetPackingBox({0, 1}, PACKING_BOX_CENTER1, "0");  // no room to the left
    EXPECT_EQ(Board(), "?????\n?????\n?????\n?????\n");
    edits->SetPackingBox({1, 1}, PACKING_BOX_CENTER1, "0");
    // The colour outlasts a change of the centre: setting PACKING_BOX_CENTER2 with "0" as its last
    // argument still leaves the 3.
    edits->SetPackingBoxColor({1, 1}, "3");
    edits->SetPackingBox({1, 1}, PACKING_BOX_CENTER2, "0");
    const auto& center = dynamic_cast<const NErasePackingBoxCenter&>(*Map().GetElement({1, 1}, NElementLayer::OBJECT));
    EXPECT_EQ(center.name(), PACKING_BOX_CENTER2);
    EXPECT_EQ(center.cellColor, 3);
    // Its parts lie at {2, 2}, {4, 2}, {3, 1} and {3, 3}, so the two boxes touch without sharing a
    // cell.
    edits->SetPackingBox({3, 2}, PACKING_BOX_CENTER1, "0");
    EXPECT_EQ(Board(), "???P?\n?PPPP\nPPPP?\n?P???\n");
    // The new box needs {2, 1}, a lid of the first, and {3, 1} and {3, 2}, a lid and the centre of
    // the second. Both are cleared whole, and the cells that the new one does not use stay bare
    // instead of getting random pieces.
    edits->SetPackingBox({3, 1}, PACKING_BOX_CENTER1, "0");  // over a part of each
    EXPECT_EQ(Board(), "???.?\n?..P.\n..PPP\n?.?P?\n");
    edits->SetPackingBox({2, 1}, EMPTY, "");  // no centre
    edits->SetPackingBox({3, 1}, EMPTY, "");
    EXPECT_EQ(Board(), "???.?\n?....\n.....\n?.?.?\n");
    edits->SetPackingBox({1, 1}, PACKING_BOX_CENTER1, "0");
    // Without its centre the box no longer goes as a whole: the next one takes over the lid at {2,
    // 1}, and those at {0, 1}, {1, 0} and {1, 2} stay.
    edits->SetElement({1, 1}, BALL);  // its lids are on their own now
    edits->SetPackingBox({3, 1}, PACKING_BOX_CENTER1, "0");
    EXPECT_EQ(Board(), "???.?\n?P.P.\nPBPPP\n?P?P?\n");
}

TEST_F(EditorMapTest, GoalsAreCountedAsTheBoardCounts) {
    edits->SetElement({0, 0}, RAINBOW_CAKE, "306005");
    edits->SetElement({2, 0}, DISH, "3");
    edits->SetElement({0, 2}, PURPLE_FLOWER_2);
    edits->SetElement({4, 0}, SAND_L2);
    auto& menu = Map().levelTargets();
    for (auto& item : menu.normalTargets.items) item.selected = false;
    for (auto& item : menu.specialTarget.items)
        item.selected = item.id == NLvTarget::TOWEL || item.id == NLvTarget::PLANT || item.id == NLvTarget::SAND ||
                        item.id == NLvTarget::FLOWER_GROUND;
    menu.specificCountTarget.items[0].selected = true;
    menu.specificCountTarget.items[0].value = "many";

    // Each call saves anew, so a change of the menu shows in the next text. The count of drops
    // goes into the record before Save, where SaveDrops would have put it. A swap of two specials
    // is kept in specialSwapTarget, apart from the list of targets.
    const auto goals = [this](NEraseMapData data) {
        data.dropElementCountConfig = {{"PURPLE_FLOWER", 3, 0, 0}};
        data.creators.resize(20);
        edits->Save(data);
        std::string text;
        for (const auto& [name, count, isAuto] : data.targets) text += ToText(name) + " " + std::to_string(count) + " ";
        const auto& swap = data.specialSwapTarget;
        if (swap.count) text += ToText(swap.specialElement1) + "+" + ToText(swap.specialElement2);
        return text;
    };
    // PAW 0 comes from the item whose value is "many": that is no number and counts as 0. The one
    // piece of SAND_L2 gives 1, not 2.
    EXPECT_EQ(goals({}), "PAW 0 FLOWER_GROUND 36 SAND 1 PLANT 3 TOWEL 3 ");

    // Specials: any, one kind, two swapped, one with its like.
    for (auto* list : {&menu.specialTarget, &menu.specificCountTarget, &menu.boosterTarget})
        for (auto& item : list->items) item.selected = false;
    // With the group on and no item selected, any special counts. One item narrows the goal to its
    // kind, and a second makes it a swap of both. "True" in item 1 asks for a swap with its like,
    // and item 3 is then left out although it is still selected.
    menu.boosterTargetGroup = true;
    EXPECT_EQ(goals({}), "ANY_SPECIAL 10 ");
    menu.boosterTarget.items[1].selected = true;
    EXPECT_EQ(goals({}), "BOMB 10 ");
    menu.boosterTarget.items[3].selected = true;
    EXPECT_EQ(goals({}), "BOMB+COLOR_ERASE");
    menu.boosterTarget.items[1].value = "True";
    EXPECT_EQ(goals({}), "BOMB+BOMB");
    const auto saved = Saved();
    edits->Load(saved);
    EXPECT_EQ(goals({}), "BOMB+BOMB");
    // The count of the group must be a number, unlike the value of an item above, so Save throws.
    // The menu is asked for anew, since Load has run in between.
    Map().levelTargets().boosterTargetCount = "x";
    EXPECT_THROW(goals({}), EditorError);
}

TEST_F(EditorMapTest, DifficultiesHavePiecesOfTheirOwn) {
    // The index passed is the current number of difficulties, so these three are appended as 0, 1
    // and 2.
    for (const int count : {0, 3, 7}) edits->AddDifficulty(static_cast<int>(Map().difficultyCfgs().size()), count);
    edits->ChangeDifficultyIndex(2);
    edits->SetElement({1, 1}, BOMB);
    edits->SetElement({2, 1}, LINE_H);
    edits->SetElement({2, 1}, EMPTY);  // deletes it
    LogCapture log;
    edits->SetElement({3, 1}, SAND_L1);  // on another layer
    EXPECT_EQ(Board(), "?????\n?????\n?????\n?????\n");
    // Inserting at 1 pushes the chosen difficulty from 2 to 3 and the index follows it, so the
    // BOMB is found in saved[3]. It is the only element there: LINE_H was deleted and the sand was
    // not taken.
    edits->AddDifficulty(1, 1);
    EXPECT_EQ(edits->difficultyIndex(), 3);
    auto saved = Saved().difficultyConfig;
    ASSERT_EQ(saved.size(), 4u);
    ASSERT_EQ(saved[3].elements.size(), 1u);
    EXPECT_EQ(saved[3].elements[0].name, BOMB);
    EXPECT_EQ(saved[3].creators.size(), 1u);  // the others drop nothing
    // Only one of these two calls takes a difficulty away, as four become three.
    edits->RemoveDifficulty(0);
    edits->RemoveDifficulty(3);
    EXPECT_EQ(edits->difficultyIndex(), 0);
    EXPECT_EQ(Saved().difficultyConfig.size(), 3u);
}

TEST_F(EditorMapTest, MarksOfCellsAreSaved) {
    edits->SetElement({0, 0}, NULL_);
    edits->SetHatWeightType({4, 3}, 2);
    edits->SetItemBoosterType({9, 9}, 1);  // outside
    edits->SetMapSize(6, 4);
    edits->SetHatWeightType({5, 0}, 1);
    // {0, 0} has no cell and gets no mark, {1, 0} comes twice and is kept once, and {2, 0} loses
    // its mark when it is emptied. That leaves {1, 0} and {3, 0}.
    for (const NCoordinate cell : {NCoordinate{0, 0}, {1, 0}, {2, 0}, {3, 0}, {1, 0}})
        edits->SetPlaneTargetCell(cell, true);
    edits->SetElement({2, 0}, EMPTY);
    const auto saved = Saved();
    EXPECT_EQ(saved.hatWeightConfig.special2Cells, std::vector({NCoordinate{4, 3}}));
    EXPECT_EQ(saved.hatWeightConfig.special1Cells, std::vector({NCoordinate{5, 0}}));
    EXPECT_TRUE(saved.itemBoosterConfig.special1Cells.empty());
    EXPECT_EQ(saved.presetPlaneTargets, std::vector({NCoordinate{1, 0}, {3, 0}}));

    NEditorMouseMenu mice;
    // Index 1 puts a hole on the cell. Index 2 takes it away in two touches: after the first the
    // piece is still there with the param "0", after the second {1, 1} is bare.
    mice._menuIndex = 1;
    mice.OnTouch(*edits, {1, 1});
    mice._menuIndex = 2;
    mice.OnTouch(*edits, {2, 1});  // no hole
    mice.OnTouch(*edits, {1, 1});
    EXPECT_EQ(Map().GetElement({1, 1}, NElementLayer::OBJECT)->param, "0");
    mice.OnTouch(*edits, {1, 1});
    EXPECT_EQ(Board(), "??????\n??????\n?.????\n ?E???\n");
}

TEST_F(EditorMapTest, LimitedRandomColoursChooseInTheOrderOfTheirFreedom) {
    // Number 4 loses four weights and number 2 loses three, so 4 chooses first and 2 second. The
    // untouched ones are equally free and keep their order 1, 3, 5, 6.
    for (const int colour : {0, 1, 2, 3}) Map().LimitedRandomWeight(4, colour) = 0;
    for (const int colour : {0, 1, 2}) Map().LimitedRandomWeight(2, colour) = 0;
    const auto saved = Saved();
    EXPECT_EQ(saved.LimitRandomNormalUsed, std::vector({4, 2, 1, 3, 5, 6}));
    EXPECT_EQ(saved.LimitRandomNormalConfig[3], 0);
    EXPECT_EQ(saved.LimitRandomNormalConfig[3 + 6 * 4], 1);
}

TEST(EditorDrops, AreSavedAndComeBack) {
    EditorDrops drops;
    const auto saved = [&] {
        NEraseMapData data;
        drops.SaveDrops(data);
        return data;
    };
    const auto fresh = saved();
    ASSERT_EQ(fresh.creators.size(), 20u);
    EXPECT_EQ(fresh.creators[0].elements.size(), 6u);
    EXPECT_EQ(fresh.creators[10].elements.size(), 3u);
    EXPECT_TRUE(fresh.creators[1].elements.empty());
    EXPECT_EQ(fresh.magicBoxCreator->elements.size(), 4u);

    auto& point = drops._dropConfigs[3];
    // The texts become numbers when they are saved. An entry that counts as 0 is left out, so the
    // PAW with 4 is the only element. The unset step of cycleDrop is skipped as well: three steps
    // are saved as BOMB and PAW.
    point.cfg[0].weight = "many";  // counts as 0
    point.cfg[7].weight = "4";     // a balloon
    point.cfg[7].dropOnly = true;
    point.isRecycle = true;
    point.cycleCount = "2";
    point.cycleDrop = {"炸弹", CreatorPoint::unset, "气球"};
    // COIN has no number above 0 and is left out; GEM has its 2 and is kept, so one entry is saved
    // for the two.
    drops._dropElementCountConfig[NElementGroup::COIN] = {"金币", NElementGroup::COIN, "0", "", "0", true};
    drops._dropElementCountConfig[NElementGroup::GEM] = {"商券", NElementGroup::GEM, "", "2", "", true};
    const auto edited = saved();
    EXPECT_EQ(edited.ToJson()["creators"][3].Print(),
              R"({"elements":[{"k":"PAW","v":4}],"dropOnlyElements":["PAW"],"cycleElements":["BOMB","PAW"],)"
              R"("cycleCount":2,"creatorType":0})");
    ASSERT_EQ(edited.dropElementCountConfig.size(), 1u);
    EXPECT_EQ(edited.dropElementCountConfig[0].elementGroupName, "GEM");
    drops.LoadDrops(edited);
    EXPECT_EQ(saved().ToJson(), edited.ToJson());

    // A cycle count that is no number is refused, whereas a weight like that counts as 0.
    drops._dropConfigs[3].cycleCount = "x";
    EXPECT_THROW(saved(), EditorError);
}
