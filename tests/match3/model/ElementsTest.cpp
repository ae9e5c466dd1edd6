/*
 * Checks single elements and the cells that hold them, without a whole board. Elements come from
 * the factory through Make, with a name and a text parameter that sets their first state. The
 * tests then send them messages or put them into a cell, which works out from its layers whether
 * it can drop or swap and which element a message reaches. The expected values show the limits of
 * each rule, such as the last moment of a cooldown or the last candle of a box.
 */
#include <gtest/gtest.h>

#include "TestBoard.h"
#include "match3/model/EraseElements.h"
#include "match3/model/NEraseDefine.h"
#include "match3/model/NEraseRandom.h"

using enum NElementName;

namespace {
struct Elements : testing::Test {
    ErasePlay play;
    Elements() { LoadBoardTables(); }
    NEraseElement& Make(NElementName name, std::string_view param = {}) {
        return *NEraseElementFactory::Create(play, name, param);
    }
    // For tests that need members of a derived class. The cast is to a reference, so a name that
    // makes another class throws and fails the test instead of giving null.
    template <class T>
    T& Make(NElementName name, std::string_view param = {}) {
        return dynamic_cast<T&>(Make(name, param));
    }
};
}  // namespace

TEST_F(Elements, AnswerAMessageGroupOnceAndRememberTwenty) {
    auto& e = Make(NORMAL_A);
    // Group 0 is not remembered and is answered every time.
    EXPECT_TRUE(e.HandleMsg(0));
    EXPECT_TRUE(e.HandleMsg(0));
    for (uint32_t group = 1; group <= 20; ++group) EXPECT_TRUE(e.HandleMsg(group));
    EXPECT_FALSE(e.HandleMsg(1));
    // Twenty groups are kept. The 21st pushes out group 1, which is then answered like a new one,
    // while 21 is still known.
    EXPECT_TRUE(e.HandleMsg(21));
    EXPECT_TRUE(e.HandleMsg(1));
    EXPECT_FALSE(e.HandleMsg(21));

    auto& successor = Make(BOMB);
    successor.CopyMsgBuffer(e);
    EXPECT_FALSE(successor.HandleMsg(21));
    EXPECT_TRUE(successor.HandleMsg(22));
    // The two elements share one memory after CopyMsgBuffer: group 22 was answered by the
    // successor only, yet the first element refuses it too.
    EXPECT_FALSE(e.HandleMsg(22));
}

TEST_F(Elements, CoolDownByOrigin) {
    auto& e = Make(NORMAL_A);
    // Asking does not start a cooldown, so the next call is still accepted.
    EXPECT_FALSE(e.IsCoolingDown(7, 100, 5));
    EXPECT_TRUE(e.HandleOriginMultiEraseCD(7, 100, 5));
    // The last moment counts: 105 is exactly 5 after 100 and still refused. The refusal does not
    // start the time again, or 106 would be refused below.
    EXPECT_FALSE(e.HandleOriginMultiEraseCD(7, 105, 5));
    EXPECT_TRUE(e.HandleOriginMultiEraseCD(8, 105, 5));
    EXPECT_TRUE(e.HandleOriginMultiEraseCD(0, 105, 5));
    e.ClearOriginMsg(105, 5);
    // Clearing drops only what has run out, and origin 7 has not at 105.
    EXPECT_TRUE(e.IsCoolingDown(7, 105, 5));
    EXPECT_TRUE(e.HandleOriginMultiEraseCD(7, 106, 5));
    // The accepted hit at 106 began a new cooldown, which lasts up to and including 111.
    EXPECT_FALSE(e.HandleOriginMultiEraseCD(7, 111, 5));
}

TEST_F(Elements, CoverTheCellsFromTheirAnchorColumnByColumn) {
    auto& dish = Make(DISH);
    dish.SetCoordinate({3, 4});
    const auto cells = dish.GetCoordinates();
    // The anchor is the lowest and leftmost of the four cells. The order is part of the rule: x
    // changes only when a column is done.
    EXPECT_EQ(std::vector(cells.begin(), cells.end()), (std::vector<NCoordinate>{{3, 4}, {3, 5}, {4, 4}, {4, 5}}));
}

TEST_F(Elements, TurnIntoAnotherKindInPlace) {
    auto& e = Make(NORMAL_A, "CurrencyItem");
    EXPECT_TRUE(e.IsFestivalCurrency());
    // The new kind must not inherit the currency mark that came with the old parameter.
    e.ReplaceElement(COLLECTION1);
    EXPECT_EQ(e.group(), NElementGroup::COLLECTION);
    EXPECT_FALSE(e.IsFestivalCurrency());
}

TEST_F(Elements, BeginWithWhatTheirParameterSays) {
    EXPECT_EQ(Make(DISH).level(), 4);
    // A default level is written back into the parameter as well.
    EXPECT_EQ(Make(DISH).param, "4");
    EXPECT_EQ(Make(DISH, "2").level(), 2);
    // Text that is no number gives the default, and a number that is too high is cut, as 11 is to
    // 10 for CUPBOARD_1.
    EXPECT_EQ(Make(STRONGBOX, "x").level(), 5);
    EXPECT_EQ(Make(CUPBOARD_1, "11").level(), 10);
    EXPECT_EQ(Make(CUPBOARD_2).level(), 11);
    EXPECT_EQ(Make<NEraseEnergyBombElement>(ENERGYBOMB_C).energy, 10);
    EXPECT_TRUE(Make<NEraseHatElement>(HAT, "0").closed);
    EXPECT_EQ(Make(HAT).RocketLimit(), 3);
    EXPECT_FALSE(Make(FLAP, "false").isActive);
    // Upper and lower case make no difference to a flap.
    EXPECT_TRUE(Make(FLAP, "True").isActive);
    // The shape asked for is not kept for this kind.
    EXPECT_EQ(NEraseElementFactory::Create(play, BUTTON_CHAIN_1, {}, NCellShape::WEST)->shape, NCellShape::CENTER);
}

// A message from a neighbour has to bring a colour that the element still wants, and 0, no colour,
// does not do for the boxes and cakes. A blast needs no colour, but closed or inactive states
// still refuse it: HAT takes it with "1" and not with "0".
TEST_F(Elements, TakeOnlyTheMessagesOfTheirState) {
    constexpr auto beside = MsgName::NEIGHBOR_NOTIFY, blast = MsgName::BOMB_ERASE;
    const struct {
        NElementName name;
        std::string_view param;
        MsgName msg;
        int color;
        bool isTaken;
    } cases[]{
        {COLOR_BOX1, "2", beside, 2, true},
        {COLOR_BOX1, "2", beside, 3, false},
        {COLOR_BOX1, "2", beside, 0, false},
        {COLOR_BOX1, "2", blast, 0, true},
        {RAINBOW_CAKE, "10203", beside, 2, true},
        {RAINBOW_CAKE, "10203", beside, 4, false},
        {RAINBOW_CAKE, "10203", beside, 0, false},
        {RAINBOW_CAKE, "10203", blast, 0, true},
        {SHELL1, "", blast, 0, false},
        {SHELL2, "", blast, 0, true},
        {MOUSE_HOLE, "1", blast, 0, true},
        {MOUSE_HOLE, "0", blast, 0, false},
        {PHONE, "", blast, 0, false},
        {HAT, "0", blast, 0, false},
        {HAT, "1", blast, 0, true},
        {CANDLE_BOX, "", beside, 1, true},
        {CANDLE_BOX, "", beside, 3, false},
        {CANDLE_BOX, "", blast, 3, true},
        {PACKING_BOX_BORDER, "0", beside, 5, true},
        {PACKING_BOX_BORDER, "4", beside, 5, false},
        {PACKING_BOX_CENTER1, "0", blast, 0, false},
        {LAMP_CHAIN_2, "", blast, 0, true},
    };
    // A new element for each row, so no row depends on the one before. The text names the row that
    // failed.
    for (const auto& c : cases)
        EXPECT_EQ(Make(c.name, c.param).CanHandleMsgExt(c.msg, c.color), c.isTaken)
            << ToText(c.name) << " " << c.param << " " << ToText(c.msg) << " " << c.color;
    EXPECT_EQ(Make(RAINBOW_CAKE, "10203").level(), 3);
    EXPECT_TRUE(Make<NEraseRainbowCakeElement>(RAINBOW_CAKE, "12").RemainLastCake());
}

TEST_F(Elements, CandlesAreLitByTheirColourAndOtherwiseAtRandom) {
    auto& box = Make<NEraseCandleBoxElement>(CANDLE_BOX);
    constexpr auto beside = MsgName::NEIGHBOR_NOTIFY;
    EXPECT_TRUE(box.CanHandleMsgExt(beside, 2));  // asking chooses no candle
    EXPECT_EQ(box.TriggerCandle(beside, 1), NORMAL_A);
    // The box has two candles of colour 1. After both are lit it refuses that colour.
    EXPECT_EQ(box.TriggerCandle(beside, 1), NORMAL_A);
    EXPECT_FALSE(box.CanHandleMsgExt(beside, 1));
    NEraseRandom::SetSeed(0);  // draws 0: the first kind left
    EXPECT_EQ(box.TriggerCandle(MsgName::BOMB_ERASE, 0), NORMAL_B);
    // Two by colour, one by the seeded draw and these five make eight candles, which is all of
    // them. From then on COUNT stands for no candle.
    for (int i = 0; i < 5; ++i) EXPECT_NE(box.TriggerCandle(MsgName::BOMB_ERASE, 0), COUNT);
    EXPECT_TRUE(box.closed());
    EXPECT_EQ(box.TriggerCandle(MsgName::BOMB_ERASE, 0), COUNT);
}

// Cells ------------------------------------------------------------------------------------------------------------

TEST_F(Elements, ShapeTheStateOfTheirCell) {
    NEraseCell cell(play, {2, 3});
    EXPECT_TRUE(cell.canDrop() && cell.canSwap() && cell.canAutoShuffle());
    EXPECT_EQ(cell.dropDirection(), NDirection::BOTTOM);
    EXPECT_EQ(cell.GetTopElement(NElementLayer::SAND), nullptr);
    // With no piece in the cell, the empty entry of the object layer takes the jam, so the target
    // is not null here.
    EXPECT_EQ(cell.MsgTarget(MsgName::CREATE_JAM), &cell.GetOrEmpty(NElementLayer::OBJECT));
    EXPECT_EQ(cell.MsgTarget(MsgName::SPADE_TAP), nullptr);

    auto& piece = Make(NORMAL_A);
    auto& ice = Make(ICE_1);
    cell.Set(NElementLayer::OBJECT, piece);
    EXPECT_EQ(cell.MsgTarget(MsgName::SPADE_TAP), &piece);
    cell.Set(NElementLayer::ICE, ice);
    EXPECT_TRUE(cell.isFrozen());
    EXPECT_FALSE(cell.canDrop() || cell.canSwap() || cell.canManualShuffle());
    EXPECT_EQ(cell.MsgTarget(MsgName::SPADE_TAP), &ice);
    EXPECT_EQ(cell.MsgTarget(MsgName::CREATE_JAM), nullptr);  // ignored by the ice, so by all below it
    // The last argument names a layer to pass over: without the ice, the same tap gets to the
    // piece.
    EXPECT_EQ(cell.MsgTarget(MsgName::SPADE_TAP, 0, NCellShape::CENTER, NElementLayer::NULL_, NElementLayer::ICE),
              &piece);
    // Remove hands the element back alive, cut off from its cell, and the state of the cell is
    // worked out again.
    EXPECT_EQ(cell.Remove(NElementLayer::ICE), &ice);
    EXPECT_TRUE(cell.canSwap() && cell.canDrop() && !cell.isFrozen());
    EXPECT_EQ(ice.currentCell, nullptr);
}

TEST_F(Elements, CountTheHitsThatACellNeeds) {
    const auto times = [this](std::initializer_list<NElementName> names) {
        NEraseCell cell(play, {0, 0});
        for (NElementName name : names) {
            auto& e = Make(name);
            // Each element goes to the layer of its own kind, as it would on a board.
            cell.Set(e.layer(), e);
        }
        return cell.GetNeedErasedTimes();
    };
    EXPECT_EQ(times({}), 0);
    EXPECT_EQ(times({BUBBLE, NORMAL_A}), 1);
    // Hits that reach both layers count once, so 2 and 3 need the larger number, 3. Under the
    // stone they add up, 2 + 3 = 5.
    EXPECT_EQ(times({TIRE_L2, SAND_L3}), 3);   // a hit reaches the ground as well
    EXPECT_EQ(times({STONE_L2, SAND_L3}), 5);  // only once it is gone
    EXPECT_EQ(times({DIAMOND, SAND_L1}), 1);
    EXPECT_EQ(times({ICE_2, NORMAL_A}), 3);
}

TEST_F(Elements, LeadTheFallOfTheirCell) {
    NEraseCell cell(play, {0, 0});
    auto& flap = Make(FLAP, "false");
    auto& butter = Make(BUTTER);
    cell.Set(NElementLayer::FLAP, flap);
    cell.Set(NElementLayer::BUTTER, butter);
    EXPECT_EQ(cell.GetDropControlElement(), nullptr);  // neither falls, so the cell is free for a piece
    auto& piece = Make(NORMAL_A);
    cell.Set(NElementLayer::OBJECT, piece);
    EXPECT_EQ(cell.GetDropControlElement(), &piece);
    // Butter lies over the piece and is what a hit meets first, though the piece leads the fall.
    EXPECT_EQ(cell.GetTopElement(NElementLayer::OBJECT), &butter);
    flap.isActive = true;
    // The flag was set on the flap itself, so the cell has to work out its state again.
    cell.UpdateState();
    EXPECT_FALSE(cell.canSwap());
}
