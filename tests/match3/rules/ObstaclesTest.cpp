/*
 * Hits obstacles on small drawn pages and checks what they lose, what they give to the goals and
 * what they leave on the board. A test usually changes a page with Put, builds a Field from it and
 * hits cells with Send, sometimes after a Forecast; matches that are already on the page play
 * while the Field is built. The first group covers obstacles that act where they stand, the second
 * those that put something on other cells. Where timing matters, a test repeats its whole play
 * with a growing pause.
 */
#include <gtest/gtest.h>

#include "match3/model/NEraseConfig.h"
#include "match3/model/NEraseRandom.h"
#include "match3/rules/MsgHandlers.h"
#include "match3/rules/NStableUtil.h"
#include "match3/rules/TestField.h"

using enum NElementName;
using namespace NPatternHelper;

static constexpr NCoordinate middle{3, 3};

// Obstacles that do more than to lose levels.

static NEraseMsg Made(ErasePlay& play, MsgName msg, std::initializer_list<NCoordinate> cells, int color = 0) {
    auto made = CreateEraseMsg(msg, play.Keep(cells.begin(), cells.size()));
    made.group_id = GetUniqueId();
    made.color = color;
    return made;
}

static int Count(const TestPlay& play, NElementName name, NElementLayer layer = NElementLayer::OBJECT) {
    return play.map.CountElementOfName(name, layer);
}

// Gives -1 if the level has no such goal, which keeps that apart from a goal at 0.
static int Progress(const TestPlay& play, NLvTarget target) {
    for (const auto& goal : play.runtime.goal.targets())
        if (goal.target == target) return goal.current;
    return -1;
}

TEST(Obstacles, CountWhatTheyGive) {
    struct Case {
        NElementName name;
        std::string_view param;
        NLvTarget target;
        int hits, given;
    };
    // Hits and gifts differ for two of them: the eleventh hit on CUPBOARD_2 gives nothing more,
    // and MOUSE_HOLE gives one for three hits.
    static constexpr Case cases[]{{DISH, "3", NLvTarget::PLANT, 3, 3},
                                  {RAINBOW_CAKE, "123", NLvTarget::TOWEL, 3, 3},
                                  {CUPBOARD_2, "", NLvTarget::CUPBOARD, 11, 10},
                                  {BREAD_MACHINE, "", NLvTarget::BREAD, 4, 4},
                                  {CANDLE_BOX, "", NLvTarget::CANDLE_BOX_CANDLE, 8, 8},
                                  {MOUSE_HOLE, "1", NLvTarget::MOUSE, 3, 1}};
    for (const auto& c : cases) {
        SCOPED_TRACE(ToText(c.name));
        auto data = Field::Page();
        // The goal lies far above the largest gift, 10, so it is not reached while the hits go on.
        data.targets = {{c.target, 99}};
        Put(data, middle, c.name, c.param);
        Field field(data);
        for (int i = 0; i < c.hits; ++i) {
            field.Forecast(MsgName::LINE_ERASE, middle);
            field.Send(MsgName::LINE_ERASE, middle);
        }
        EXPECT_EQ(Progress(field, c.target), c.given);
    }
}

TEST(Obstacles, AnswerTheirColour) {
    auto data = Field::Page();
    Put(data, {1, 3}, RAINBOW_CAKE, "12");
    Put(data, {4, 3}, COLOR_BOX1, "4");
    Field field(data);
    const auto hit = [&](NCoordinate co, int color) {
        field.Send(Made(field.play, MsgName::NEIGHBOR_NOTIFY, {co}, color));
    };
    // The colours still wanted are the digits of one number: from 12, colour 3 takes nothing and
    // colour 1 leaves 2.
    const auto colors = [&] { return field.At(1, 3)->GetCommonValue(NEraseElement::COLOR); };
    hit({1, 3}, 3);
    EXPECT_EQ(colors(), 12);
    hit({1, 3}, 1);
    EXPECT_EQ(colors(), 2);
    hit({4, 3}, 5);
    EXPECT_TRUE(field.At(4, 3, NElementLayer::WOOD));
    hit({4, 3}, 4);
    EXPECT_FALSE(field.At(4, 3, NElementLayer::WOOD));
}

// A match around the corner of a cupboard touches one of its cells from two sides.
TEST(Obstacles, CupboardsCountEachPieceBesideThem) {
    struct Case {
        std::initializer_list<NCoordinate> match;
        int hits;
    };
    const Case cases[]{{{{3, 5}, {4, 5}, {5, 5}}, 2},                   // above two of its cells
                       {{{5, 5}, {4, 5}, {3, 5}, {5, 4}, {5, 3}}, 4},   // around a corner
                       {{{4, 5}, {5, 5}, {6, 5}, {5, 4}, {5, 3}}, 3}};  // the same, with less of it above
    for (const auto& [match, hits] : cases) {
        auto data = Field::Page();
        Put(data, middle, CUPBOARD_1);
        for (NCoordinate co : match) Put(data, co, NORMAL_F);
        // The match lies on the page from the start, so building the field already plays it and no
        // message is sent.
        Field field(data);
        // The cupboard covers (3, 3) to (4, 4) and starts at level 10. In the second case (3, 5)
        // and (4, 5) lie above it, (5, 4) and (5, 3) beside it, and (5, 5) touches only its
        // corner: four hits, level 6.
        EXPECT_EQ(field.At(3, 3)->level(), 10 - hits);
    }
}

TEST(Obstacles, RulersLoseOnePartForEachMessage) {
    auto data = Field::Page();
    data.rulers = {{{1, 3}, {{2, 3}, {3, 3}, {4, 3}}, NEraseMapData::RulerDirMenu::Right}};
    Put(data, {1, 3}, RULERHEAD);
    for (int x = 2; x < 5; ++x) Put(data, {x, 3}, RULERBODY);
    Field field(data);
    const auto length = [&] { return Count(field, RULERHEAD) + Count(field, RULERBODY); };
    // One message over all four cells costs one part, not four.
    field.Send(Made(field.play, MsgName::LINE_ERASE, {{1, 3}, {2, 3}, {3, 3}, {4, 3}}));
    EXPECT_EQ(length(), 3);
    // Planes belong to no group: each is a hit of its own.
    field.Send(CreateEraseMsg(field.play, MsgName::SPADE_ITEM_NORMAL, {1, 3}));
    EXPECT_EQ(length(), 2);
    // After a forecast, the same kind of message takes both remaining parts.
    field.Forecast(MsgName::LINE_ERASE, {1, 3});
    field.Send(CreateEraseMsg(field.play, MsgName::SPADE_ITEM_NORMAL, {1, 3}));
    EXPECT_EQ(length(), 0);
    EXPECT_TRUE(field.map.rulers.empty());
}

TEST(Obstacles, RopesComeOffWithTheirOnlyHead) {
    auto data = Field::Page();
    const std::vector<NCoordinate> row{{1, 3}, {2, 3}, {3, 3}, {4, 3}}, column{{3, 1}, {3, 2}, {3, 3}, {3, 4}};
    // The second number is the colour a rope answers to: 2 for the row, 5 for the column.
    data.ropeList = {{0, 2, row}, {1, 5, column}};
    for (const auto* rope : {&row, &column})
        for (NCoordinate co : *rope) Put(data, co, co == (*rope)[0] ? ROPE_HEAD1 : ROPE_BODY);
    Field field(data);
    const auto ropes = [&] {
        return Count(field, ROPE_HEAD1, NElementLayer::ROPE) + Count(field, ROPE_BODY, NElementLayer::ROPE);
    };
    field.Send(Made(field.play, MsgName::NEIGHBOR_NOTIFY, {{1, 3}}, 5));  // the other rope's colour
    // Two ropes of four cells share the crossing at (3, 3), so there are seven elements and not
    // eight.
    EXPECT_EQ(ropes(), 7);
    field.Forecast(MsgName::LINE_ERASE, {1, 3});
    field.Send(Made(field.play, MsgName::NEIGHBOR_NOTIFY, {{1, 3}}, 2));
    // The row takes (1, 3), (2, 3) and (4, 3) with it: 7 - 3 = 4.
    EXPECT_EQ(ropes(), 4);
    EXPECT_TRUE(field.At(3, 3, NElementLayer::ROPE));  // the crossing belongs to the other one
    field.Send(MsgName::LINE_ERASE, {3, 1});
    EXPECT_EQ(ropes(), 0);
}

TEST(Obstacles, ChainsGoTogether) {
    auto data = Field::Page();
    const std::vector<NCoordinate> buttons{{1, 5}, {2, 5}, {3, 5}}, lamps{{1, 1}, {2, 1}, {3, 1}};
    // The pairs at the end are the links. Hitting the button at x = 1 clears what is linked to it,
    // so the one at x = 3 stays although it is in the same list.
    data.buttonChainListDatas = {{0, 0, buttons, {{{1, 5}, {2, 5}}}}};  // the third is not connected
    data.LampChainListDatas = {{0, 0, lamps, {{{1, 1}, {2, 1}}, {{2, 1}, {3, 1}}}}};
    for (NCoordinate co : buttons) Put(data, co, co.x == 1 ? BUTTON_CHAIN_1 : BUTTON_CHAIN_2);
    for (NCoordinate co : lamps) Put(data, co, LAMP_CHAIN_2);
    Field field(data);
    field.Send(MsgName::LINE_ERASE, {1, 5});
    EXPECT_FALSE(field.At(1, 5) || field.At(2, 5));
    EXPECT_TRUE(field.At(3, 5));

    // The lamps go only once each of the linked three has been hit. Hitting x = 3 twice must not
    // stand in for the missing x = 2.
    for (int x : {1, 3, 3}) field.Send(MsgName::LINE_ERASE, {x, 1});
    EXPECT_EQ(Count(field, LAMP_CHAIN_2), 3);
    field.Send(MsgName::LINE_ERASE, {2, 1});
    EXPECT_EQ(Count(field, LAMP_CHAIN_2), 0);
}

TEST(Obstacles, SpreadOverTheGround) {
    struct Case {
        NElementName name, ground;
        int cells;
    };
    // Only the first entry names its type: the list of the loop takes its element type from there.
    for (const auto& [name, ground, cells] :
         {Case{SPREAD_SAND_JAR1, SPREAD_SAND, 8}, {PURPLE_FLOWER_1, FLOWER_GROUND, 8}, {BUSH1, SAND_L2, 16}}) {
        SCOPED_TRACE(ToText(name));
        auto data = Field::Page();
        Put(data, middle, name);
        // Nothing spreads below a hat, and only to a bush does thin sand matter.
        Put(data, {2, 2}, name == SPREAD_SAND_JAR1 ? HAT : STONE_L1);
        if (name == BUSH1) Put(data, {4, 4}, SAND_L1);
        Field field(data);
        // Made once and sent twice, so both sends carry the same group. A second call of Made
        // would be a new blast, free to hit the new ground.
        auto blast = Made(field.play, MsgName::LINE_ERASE, {middle});
        field.Send(blast);
        EXPECT_EQ(Count(field, ground, NElementLayer::SAND), cells);
        // What has set it off does not clear what it has just made.
        field.Send(blast);
        EXPECT_EQ(Count(field, ground, NElementLayer::SAND), cells);
    }
}

TEST(Obstacles, GoOff) {
    struct Case {
        NElementName name;
        std::string_view left;
    };
    // The text starts with the top row, y = 6, and ends with y = 0. The paw empties the three by
    // three cells around the middle, the jam bag its whole row and column.
    static constexpr Case cases[]{
        {PAW, "ABCABCA\nBCABCAB\nCA...BC\nAB...CA\nBC...AB\nCABCABC\n-BCABCA\n"},
        {JAM_BAG1, "ABC.BCA\nBCA.CAB\nCAB.ABC\n.......\nBCA.CAB\nCAB.ABC\n-BC.BCA\n"},
    };
    for (const auto& [name, left] : cases) {
        SCOPED_TRACE(ToText(name));
        auto data = Field::Page();
        data.targets = {{NLvTarget::JAM, 49}};
        Put(data, middle, name);
        Field field(data);
        field.Send(MsgName::LINE_ERASE, middle);
        EXPECT_EQ(field.Objects(), left);
        // Row and column have seven cells each and share the middle: 7 + 7 - 1 = 13.
        EXPECT_EQ(Count(field, JAM, NElementLayer::SAND), name == JAM_BAG1 ? 13 : 0);
    }
}

TEST(Obstacles, MatchBombsFireAlongTheirPattern) {
    auto data = Field::Page();
    for (NCoordinate co : {NCoordinate{3, 3}, {3, 4}, {3, 5}, {4, 3}, {5, 3}}) Put(data, co, MATCH_BOMB);
    // The bombs lie in columns 3 to 5 and rows 3 to 5, and exactly these columns and rows are
    // emptied. The match fires while the field is built.
    EXPECT_EQ(Field(data).Objects(), "ABC...A\n.......\n.......\n.......\nBCA...B\nCAB...C\n-BC...A\n");
}

// The blast of the paw in the middle passes over what the match makes there.
TEST(Obstacles, PawsMakeSpecials) {
    auto data = Field::Page();
    for (int x = 2; x < 6; ++x) Put(data, {x, 3}, PAW);
    // The '|' at (3, 3) is the special made by the four. Around it the blast empties columns 2 to
    // 4 of rows 2 to 4; (5, 3) lies outside the blast and is empty because it was part of the
    // match.
    EXPECT_EQ(Field(data).Objects(), "ABCABCA\nBCABCAB\nCA...BC\nAB.|..A\nBC...AB\nCABCABC\n-BCABCA\n");
}

TEST(Obstacles, PackingBoxesOpenWithoutTheirBorders) {
    auto data = Field::Page();
    Put(data, middle, PACKING_BOX_CENTER1);
    for (NCoordinate co : {NCoordinate{2, 3}, {4, 3}, {3, 2}, {3, 4}}) Put(data, co, PACKING_BOX_BORDER);
    Field field(data);
    // Each of the two messages names two borders and the centre. The centre has to outlast both,
    // since a border was still there when they arrived.
    field.Send(Made(field.play, MsgName::LINE_ERASE, {{2, 3}, {3, 3}, {4, 3}}));
    field.Send(Made(field.play, MsgName::LINE_ERASE, {{3, 2}, {3, 4}, {3, 3}}));
    EXPECT_TRUE(field.At(3, 3));  // what takes the last border leaves the centre alone
    field.Send(MsgName::LINE_ERASE, middle);
    // Once open, it clears rows 2 to 4 and columns 2 to 4 over their full length.
    EXPECT_EQ(field.Objects(), "AB...CA\nBC...AB\n.......\n.......\n.......\nCA...BC\n-B...CA\n");
}

TEST(Obstacles, EnergyBombsAreFilledByTheirColour) {
    auto data = Field::Page();
    Put(data, middle, ENERGYBOMB_B);
    Put(data, middle, CIRRUS_L3);
    Field field(data);
    auto& bomb = static_cast<NEraseEnergyBombElement&>(*field.At(3, 3));
    const int capacity = bomb.energy;
    field.Send(MsgName::LINE_ERASE, {0, 3});  // an A
    EXPECT_EQ(bomb.energy, capacity);
    // Shortens the way to the end: the B at (1, 3) takes the charge from 2 to 1, the one at (0, 5)
    // sets the bomb off.
    bomb.energy = 2;
    field.Send(MsgName::LINE_ERASE, {1, 3});  // two B
    EXPECT_EQ(bomb.energy, 1);
    field.Send(MsgName::LINE_ERASE, {0, 5});
    EXPECT_FALSE(field.At(3, 3) || field.At(3, 3, NElementLayer::CIRRUS));
    // The ends of the bomb's column and row, which shows that the blast reaches the edges.
    EXPECT_FALSE(field.At(3, 0) || field.At(6, 3));
}

// The charge flies to the cell where the bomb is, and the swap may take the bomb back before it arrives.
TEST(Obstacles, EnergyBombsGetTheirLastChargeAlsoWhileTheyAreSwapped) {
    auto data = Field::Page();
    Put(data, middle, ENERGYBOMB_B);
    // Sends the charge at each of 14 moments of the refused swap. Every round needs a new field,
    // because the bomb is gone at its end.
    for (int pause = 0; pause < 14; ++pause) {
        Field field(data);
        auto& bomb = static_cast<NEraseEnergyBombElement&>(*field.At(3, 3));
        // One charge is missing but two B are sent: whichever moment the first one meets, the bomb
        // must be gone after the second.
        bomb.energy = 1;
        EXPECT_FALSE(field.flow.Swap(middle, {4, 3}));
        field.Tick(pause);
        field.Send(MsgName::LINE_ERASE, {1, 3});
        field.Send(MsgName::LINE_ERASE, {0, 5});
        EXPECT_FALSE(field.At(3, 3)) << pause;
    }
}

// A flap may close in the very tick in which the last charge arrives.
TEST(Obstacles, EnergyBombsGoOffWhenTheFlapOverThemOpensAgain) {
    auto data = Field::Page();
    Put(data, middle, ENERGYBOMB_B);
    Put(data, middle, FLAP, "False");
    for (int pause = 0; pause < 34; ++pause) {
        Field field(data);
        static_cast<NEraseEnergyBombElement&>(*field.At(3, 3)).energy = 1;
        // Plays the end of a move without a swap: 40 ticks, then the step that follows a finished
        // move, as often as asked.
        const auto move = [&field](int times) {
            for (; times > 0; --times) {
                field.Tick(40);
                NStableUtil::StablizeMoveDone(field.flow.NewResponse(), field.flow);
            }
        };
        move(3);
        // Shifts the charge through the ticks after the third move. The three moves that follow
        // let the flap change again before the bomb is checked.
        field.Tick(pause);
        field.Send(MsgName::LINE_ERASE, {1, 3});
        move(3);
        field.Tick(40);
        field.Send(MsgName::LINE_ERASE, {0, 5});
        EXPECT_FALSE(field.At(3, 3)) << pause;
    }
}

// Obstacles that put something elsewhere ---------------------------------------------------------------------------

TEST(Spawners, SendTheirContentElsewhere) {
    auto data = Field::Page();
    // With a single kind on offer the content of the box is certain, so the test can ask for it by
    // name.
    data.magicBoxCreator = {.elements = {{JAM_BAG2, 1}}};
    data.jamBagCountLimit = 1;
    data.introCellKey = "giftbox";
    // The cell that the level sets for the content of its gift box.
    data.introCells = {{5, 5}};
    Put(data, {1, 1}, COLLECTION2_GEN1);
    Put(data, {1, 5}, GIFT_BOX1);
    Field field(data);
    field.Forecast(MsgName::LINE_ERASE, {1, 5});
    field.Send(MsgName::LINE_ERASE, {1, 5});
    EXPECT_FALSE(field.At(1, 5));
    EXPECT_EQ(field.At(5, 5)->name(), JAM_BAG2);  // the level's own cell was still there
    field.Send(MsgName::LINE_ERASE, {1, 1});
    EXPECT_FALSE(field.At(1, 1));
    // Counted over the whole board, as no cell is set for this one.
    EXPECT_EQ(Count(field, COLLECTION2), 1);
}

TEST(Spawners, BecomeTheirContentWhereThereIsNoRoom) {
    auto data = DrawPage({"....."});
    // One element for each cell from left to right. None of the five is a plain piece, so nothing
    // can take the content, and each spawner turns into it on its own cell.
    data.layers[0].elements = {COLLECTION3_GEN1, STONE_L1, LINE_H, LINE_V, GIFT_BOX1};
    data.magicBoxCreator = {.elements = {{BALL, 1}}};
    data.targets = {{NLvTarget::NORMAL_F, 99}};
    Field field(data);
    field.Send(MsgName::LINE_ERASE, {0, 0});
    EXPECT_EQ(field.At(0, 0)->name(), COLLECTION3);
    field.Send(MsgName::LINE_ERASE, {4, 0});
    EXPECT_EQ(field.At(4, 0)->name(), BALL);
}

TEST(Spawners, BubbleMachinesWrapPieces) {
    auto data = Field::Page();
    Put(data, {1, 1}, BUBBLE_MACHINE);
    Field field(data);
    const auto bubbles = [&] { return Count(field, BUBBLE, NElementLayer::BUBBLE); };
    // Every third message wraps four pieces: 3 sends make 4, 6 make 8. The three forecasts before
    // each send do not speed this up.
    for (int expected : {0, 0, 4, 4, 4, 8}) {
        for (int i = 0; i < 3; ++i) field.Forecast(MsgName::LINE_ERASE, {1, 1});
        field.Send(MsgName::LINE_ERASE, {1, 1});
        EXPECT_EQ(bubbles(), expected);
    }
}

// Hats close for good once the goal has what it needs, and only then.
TEST(Spawners, HatsMakeWhatTheGoalNeeds) {
    auto data = Field::Page();
    // The first hit makes three of the four, so the hats stay open. Three more hits add only the
    // missing one, and then the second hat is closed too, although it was never hit.
    data.targets = {{NLvTarget::NORMAL_F, 4}};
    Put(data, {1, 1}, HAT, "1");
    Put(data, {5, 5}, HAT);
    Field field(data);
    const auto isClosed = [&] { return static_cast<NEraseHatElement*>(field.At(5, 5))->closed; };
    field.Send(MsgName::LINE_ERASE, {1, 1});
    EXPECT_EQ(Count(field, NORMAL_F), 3);
    EXPECT_FALSE(isClosed());
    for (int i = 0; i < 3; ++i) field.Send(MsgName::LINE_ERASE, {1, 1});
    EXPECT_EQ(Count(field, NORMAL_F), 4);
    EXPECT_TRUE(isClosed());
}

TEST(Spawners, HatsStayOpenWhenThereIsNoRoom) {
    auto data = DrawPage({"-|?A-|-"});
    data.layers[0].elements[2] = HAT;
    // Parameters go by cell as well: seven entries, with the hat's at index 2.
    data.layers[0].eleParams = {"", "", "1", "", "", "", ""};
    data.targets = {{NLvTarget::NORMAL_F, 3}};
    Field field(data);
    field.Send(MsgName::LINE_ERASE, {2, 0});
    // Only the A beside the hat can be replaced. One of three is made and two are still wanted, so
    // the hat must not close.
    EXPECT_EQ(Count(field, NORMAL_F), 1);
    EXPECT_FALSE(static_cast<NEraseHatElement*>(field.At(2, 0))->closed);
}

TEST(Spawners, ToyBoxesFillTheCellsThatTheLevelPrefers) {
    auto data = Field::Page();
    AddGenerators(data, {NORMAL_A});
    data.toyboxWeightConfig.special1Cells = {{0, 3}, {1, 3}};
    // Covers the top row except for x = 6, and that is the cell where the third toy is expected.
    data.toyboxWeightConfig.special2Cells = {{0, 6}, {1, 6}, {2, 6}, {3, 6}, {4, 6}, {5, 6}};
    Put(data, middle, TOYBOX1);
    Field field(data);
    // (2, 4) lies 6 - 4 = 2 rows below the top row.
    EXPECT_EQ(NMsgUtil::GetDistanceToNearestGenerationPoint(field.map, {2, 4}), 2);
    field.Send(MsgName::LINE_ERASE, middle);
    EXPECT_FALSE(field.At(3, 3));
    EXPECT_EQ(field.At(0, 3)->group(), NElementGroup::COLLECTION);
    EXPECT_EQ(field.At(1, 3)->group(), NElementGroup::COLLECTION);
    EXPECT_EQ(field.At(6, 6)->name(), COLLECTION3);  // then the nearest to a generator
}

// A refused swap brings back what the toy would have replaced.
TEST(Spawners, ToyBoxesLeaveSwappedCellsAlone) {
    auto data = Field::Page();
    // The toy is sent to the very cell from which HANOI_L1 is swapped. While the swap runs, a
    // plain piece may stand there that is about to go back.
    data.toyboxWeightConfig.special1Cells = {{0, 4}};
    Put(data, middle, TOYBOX1);
    Put(data, {0, 4}, HANOI_L1);
    // Covers 14 moments of the swap, each on a new field, and HANOI_L1 has to survive in all of
    // them.
    for (int pause = 0; pause < 14; ++pause) {
        Field field(data);
        EXPECT_FALSE(field.flow.Swap({0, 4}, {0, 3}));
        field.Tick(pause);
        field.Send(MsgName::LINE_ERASE, middle);
        EXPECT_EQ(Count(field, HANOI_L1), 1) << pause;
    }
}

// No toy is lost when there is no room for it: the box keeps it for its next hit.
TEST(Spawners, ToyBoxesKeepWhatHasNoRoom) {
    auto data = DrawPage({"-|?A-|-"});
    data.layers[0].elements[2] = TOYBOX1;
    data.targets = {{NLvTarget::COLLECTION, 3}};
    Field field(data);
    field.Send(MsgName::LINE_ERASE, {2, 0});
    // Only the A at x = 3 had room, so one toy is out and the box stays with the other two.
    EXPECT_EQ(field.At(2, 0)->name(), TOYBOX1);
    EXPECT_EQ(field.At(3, 0)->name(), COLLECTION1);
    // Hitting the neighbour at x = 1 makes room for the next hit on the box.
    field.Send(MsgName::LINE_ERASE, {1, 0});
    field.Send(MsgName::LINE_ERASE, {2, 0});
    // Which toy comes when does not matter here, only that all three kinds together make three.
    EXPECT_EQ(Count(field, COLLECTION1) + Count(field, COLLECTION2) + Count(field, COLLECTION3), 3);
}
