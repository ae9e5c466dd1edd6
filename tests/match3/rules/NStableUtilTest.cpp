/*
 * Checks what the board does once a move has come to rest: the bonus at the end of a won level,
 * energy planes, shuffling, elements that change with the number of moves, and the change to the
 * next area. Some tests play a real move and let the field settle, others call a step of
 * NStableUtil directly and then advance time by ticks. Time is counted in ticks, so the order and
 * the pauses can be checked exactly. Listeners registered with the shared event manager are
 * removed again within the test that added them.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "match3/model/NEraseConfig.h"
#include "match3/model/NEraseRandom.h"
#include "match3/rules/NPatternHelper.h"
#include "match3/rules/NStableUtil.h"
#include "match3/rules/RuleEvents.h"
#include "match3/rules/TestField.h"

using enum NElementName;

// What the board does by itself.

TEST(NStableUtil, LeftMovesBecomeSpecialsFasterAndFaster) {
    // One piece of the goal wins the level with the first tap. Of six moves five are left over to
    // become specials.
    auto data = Field::Page();
    data.targets = {{NLvTarget::NORMAL_A, 1}};
    data.limit = 6;
    Field field(data);
    ASSERT_TRUE(field.flow.DoubleTap({0, 0}));
    std::vector<int> steps;
    for (int tick = 0, left = 5; tick < 300 && left > 0; ++tick) {
        field.Tick();
        // The steps left mean something only in bonus mode, hence the order of the conditions. The
        // loop records a tick once for each step that went, so two in one tick would give two
        // equal entries.
        for (; field.flow.isInBonusMode() && left > field.runtime.GetBonusStep(); --left) steps.push_back(tick);
    }
    ASSERT_EQ(steps.size(), 5u);
    // Only the distances matter, as the time until the bonus begins depends on the move before it.
    // They are 9, 9, 9 and then 8 ticks, which is where the speeding up begins to show.
    const int start = steps[0] - 1;
    EXPECT_THAT(steps, testing::ElementsAre(start + 1, start + 10, start + 19, start + 28, start + 36));
    EXPECT_GE(field.Settle(), 0);
    EXPECT_EQ(field.ended, 1);
    EXPECT_GT(field.runtime.bonusScore(), 0);
}

// The tap uses up the only move, so no left moves add specials of their own to the ones placed
// here.
TEST(NStableUtil, SpecialsOfAWonLevelGoOffOneAfterTheOther) {
    auto data = Field::Page();
    data.targets = {{NLvTarget::NORMAL_A, 1}};
    data.limit = 1;
    // The order goes by column from the left and upwards within a column. The bombs of column 0
    // are three cells apart, out of each other's reach of two, so none sets off the next.
    const std::vector<NCoordinate> specials{{0, 3}, {0, 6}, {6, 1}};  // in their order
    for (NCoordinate co : specials) Put(data, co, BOMB);
    Field field(data);
    field.flow.DoubleTap({0, 0});
    std::vector<int> ticks;
    for (int tick = 0; tick < 300 && ticks.size() < specials.size(); ++tick) {
        field.Tick();
        const auto next = specials[ticks.size()];
        // An empty cell means that the special has gone off. At most one is recorded in a tick,
        // and a special that goes off before its turn would spoil the distances below.
        if (!field.At(next.x, next.y)) ticks.push_back(tick);
    }
    ASSERT_EQ(ticks.size(), specials.size());
    const int pause = static_cast<int>(NEraseConfig::segConfig().BONUS_MODE_EXPLORE_INTERVAL);
    // The pause comes from the configuration, so the test follows when that value is changed.
    EXPECT_THAT(ticks, testing::ElementsAre(ticks[0], ticks[0] + pause, ticks[0] + 2 * pause));
    field.Settle();
    EXPECT_EQ(field.ended, 1);
}

// The goal asks for three stones but the board has two, so the level stays open and the counter
// can show 2/3 at the end.
TEST(NStableUtil, AFullEnergyBarSendsPlanesToTheGoals) {
    for (int planeKind : {0, 1}) {
        auto extra = std::make_shared<NEraseMapExtraData>();
        extra->isEnergyPlaneSupport = true;
        extra->planeKind = planeKind;
        auto data = Field::Page();
        data.targets = {{NLvTarget::STONE, 3}};
        for (NCoordinate co : {NCoordinate{3, 1}, {2, 5}}) Put(data, co, STONE_L1);
        Field field(data, extra);
        int landed = 0;
        // The listener writes to a local variable of this round. It has to be removed before the
        // round ends, or later events would write to a variable that is gone.
        const auto listener = NEventManager::Instance()->Listen<EnergyItemExplore>([&](const auto&) { ++landed; });
        // Fills the bar by hand. The planes start when the board comes to rest after the move
        // below, and the bar drops under 100 again.
        field.runtime.IncreaseScore(100);
        field.flow.Spade({1, 1});
        EXPECT_GE(field.Settle(), 0);
        NEventManager::Instance()->RemoveListener(listener);
        // Both stones have to be hit by different planes, since two landings must bring the goal
        // forward by two.
        EXPECT_EQ(landed, 2);
        EXPECT_EQ(field.runtime.goal.Print(), "STONE 2/3");
        EXPECT_LT(field.runtime.energyScore(), 100);
    }
}

// The diagonal pattern of three letters offers no swap that makes a match, so the special in the
// corner is the only move.
TEST(NStableUtil, ABoardWithoutAMoveIsShuffledOnce) {
    TestPlay play({"ABCABCA", "BCABCAB", "CABCABC", "ABCABCA", "BCABCAB", "CABCABC", "-BCABCA"});
    play.Start();
    ASSERT_GE(play.Settle(), 0);
    // A special that can be tapped counts as a move, so the board is not shuffled while it is
    // there.
    EXPECT_EQ(play.runtime.autoShuffCount, 0);
    play.flow.DoubleTap({0, 0});  // the only one
    ASSERT_GE(play.Settle(), 0);
    // One shuffle has to be enough to give a board with a move, after which the board waits for
    // the player again.
    EXPECT_EQ(play.runtime.autoShuffCount, 1);
    EXPECT_TRUE(play.flow.isWaitingForInput());
}

// JEWELRY_BOX1 is the open box and JEWELRY_BOX2 the closed one.
TEST(NStableUtil, OpenJewelryBoxesCloseUnlessAMoveTouchesThem) {
    auto data = Field::Page();
    for (NCoordinate co : {NCoordinate{1, 1}, {3, 3}, {5, 5}}) Put(data, co, JEWELRY_BOX1);
    Field field(data);
    const auto move = field.flow.NewResponse();
    // Both patterns lie right above a box, (3,4) above (3,3) and (1,2) above (1,1). What differs
    // is the kind of message: only THREE reaches the neighbour, so only that box stays open. The
    // box at (5,5) has no pattern near it.
    move->Pattern(NPatternHelper::CreateEraseMsg(field.play, MsgName::THREE, {3, 4}));       // tells its neighbours
    move->Pattern(NPatternHelper::CreateEraseMsg(field.play, MsgName::LINE_ERASE, {1, 2}));  // does not
    EXPECT_TRUE(NStableUtil::CheckJewelryBoxs(*move, field.flow));
    EXPECT_EQ(field.At(1, 1)->name(), JEWELRY_BOX2);
    EXPECT_EQ(field.At(3, 3)->name(), JEWELRY_BOX1);
    EXPECT_EQ(field.At(5, 5)->name(), JEWELRY_BOX2);
}

// The moves are only announced as done, without a real move, so nothing but the count of moves
// acts on the flap.
TEST(NStableUtil, AFlapTurnsWithEveryThirdMove) {
    auto data = Field::Page();
    Put(data, {3, 3}, FLAP, "True");
    Field field(data);
    const auto& flap = *field.At(3, 3, NElementLayer::FLAP);
    std::string states;
    for (int move = 0; move < 7; ++move) {
        NStableUtil::StablizeMoveDone(field.flow.NewResponse(), field.flow);
        // After the third move 5 ticks are too few for the turn, so the flap still reads as open.
        // The fourth move must neither stop the turn nor start it anew.
        field.Tick(move == 2 ? 5 : 40);  // the fourth comes while the flap still turns
        states += flap.isActive ? 'o' : 'c';
    }
    // The third move closes the flap, which shows after the fourth, and the sixth opens it again.
    // The seventh is the first of a new group of three.
    EXPECT_EQ(states, "oooccoo");

    // A new area counts its own moves.
    field.play.operationRound = 0;
    // Seven moves were made, so with the old count the flap would turn at the second move from
    // here. Starting over makes it the third.
    NStableUtil::StablizeInit(field.flow);
    for (int move = 0; move < 3; ++move) {
        EXPECT_TRUE(flap.isActive) << move;
        NStableUtil::StablizeMoveDone(field.flow.NewResponse(), field.flow);
        field.Tick(40);
    }
    EXPECT_FALSE(flap.isActive);
}

// The three phones form one line, and at most one of them is expected to ring at a time.
TEST(NStableUtil, APhoneRingsForTwoMovesOrUntilItIsAnswered) {
    auto data = Field::Page();
    const std::vector<NCoordinate> line{{1, 5}, {3, 5}, {5, 5}};
    for (NCoordinate co : line) Put(data, co, PHONE);
    data.phoneList = {{.phoneIndex = 0, .preIndex = -1, .phoneCells = line}};
    Field field(data);
    const auto ringing = [&] {
        std::string phones;
        for (size_t i = 0; i < line.size(); ++i) {
            // The cast gives null when the cell holds no phone, which then counts as not ringing.
            const auto* phone = dynamic_cast<NErasePhoneElement*>(field.At(line[i].x, line[i].y));
            if (phone && phone->state == NErasePhoneElement::PhoneState::Enable) phones += static_cast<char>('0' + i);
        }
        return phones;
    };
    const auto move = [&field] { NStableUtil::StablizeMoveDone(field.flow.NewResponse(), field.flow); };
    std::string heard = ringing();
    for (int i = 0; i < 6; ++i) {
        move();
        field.Tick(40);
        heard += ringing();
    }
    // The first sign is the state before a move. Each phone rings for two moves, then the next
    // takes over, and after the last the line starts again with phone 0.
    EXPECT_EQ(heard, "0011220");

    // The next move comes before this one is done: the line goes on once.
    move();
    field.Tick(5);
    // Answers phone 0 while the step of the move before is still under way, so two reasons to go
    // on meet.
    field.flow.timeline.InsertMatchSegment(NPatternHelper::CreateEraseMsg(field.play, MsgName::LINE_ERASE, line[0]));
    field.Tick(5);
    // Between two phones none rings for a while. That is why the next check waits longer.
    EXPECT_EQ(ringing(), "");
    move();
    field.Tick(25);
    EXPECT_EQ(ringing(), "1");
    field.Tick(25);
    // If the move and the answer both moved the line on, phone 2 would ring by now.
    EXPECT_EQ(ringing(), "1");
}

TEST(NStableUtil, NewMiceWaitForTheFirstMove) {
    // The empty upper row is filled by the generators at the start. That makes the board come to
    // rest once before the player has done anything.
    auto data = DrawPage({"....", "-BCD"});  // it fills up first
    AddGenerators(data, {NORMAL_A, NORMAL_B, NORMAL_C, NORMAL_D});
    Put(data, {2, 0}, MOUSE_HOLE);
    data.mouseRefreshCount = 1;
    data.targets = {{NLvTarget::MOUSE, 3}};
    TestPlay play(data);
    const auto* hole = dynamic_cast<NEraseMouseHoleElement*>(play.At(2, 0));
    play.Start();
    ASSERT_GE(play.Settle(), 0);
    // Coming to rest after the filling is not a move, so the hole has to stay empty.
    EXPECT_EQ(hole->holeState, NEraseMouseHoleElement::HoleState::EMPTY);
    ASSERT_TRUE(play.flow.DoubleTap({0, 0}));
    EXPECT_GE(play.Settle(), 0);
    // The tap on the special is the first move, and once it has settled the hole holds a mouse.
    EXPECT_EQ(hole->holeState, NEraseMouseHoleElement::HoleState::MOUSE);
}

TEST(NStableUtil, ObstaclesStayBehindWithTheirArea) {
    // Of eight rows the upper and then the lower five are played.
    auto data = DrawPage({"ABCDAB", "CDABCD", "ABCDAB", "CDABCD", "ABCDAB", "CDABCD", "ABCDA-", "CDABCD"});
    data.subAreaHeight = 5;
    // The first area begins at row 3 and covers rows 3 to 7, the second covers rows 0 to 4. Rows 3
    // and 4 belong to both.
    data.subAreas = {{{0, 3}}};
    data.targets = {{NLvTarget::STONE, 2}};
    // One stone for each area: the line at (5,5) clears the one in row 5, and the special at (5,1)
    // the one in row 1.
    for (NCoordinate co : {NCoordinate{0, 5}, {0, 1}}) Put(data, co, STONE_L1);
    for (int y : {7, 4}) Put(data, {2, y}, ICE_1);
    Put(data, {3, 6}, COLOR_BOX2, "4");
    Put(data, {4, 6}, BALLOON);
    Put(data, {5, 5}, LINE_H);
    TestPlay play(data);
    int area = 0;
    const auto listener = NEventManager::Instance()->Listen<M3NextArea>([&](const auto& next) { area = next.index; });
    // Without drops the pieces keep their places, so the cells can be checked by the coordinates
    // used above.
    play.flow.DisableDrop();
    play.Start();
    play.Settle();
    ASSERT_TRUE(play.flow.DoubleTap({5, 5}));
    EXPECT_GE(play.Settle(), 0);
    NEventManager::Instance()->RemoveListener(listener);
    EXPECT_EQ(area, 1);
    // The rounds start again with the new area, on which elements that count moves rely.
    EXPECT_EQ(play.flow.operationRound(), 0);
    // Row 7 was left behind and its ice is gone. The color box in row 6 goes the same way,
    // although nothing hit it.
    EXPECT_FALSE(play.At(2, 7, NElementLayer::ICE));
    EXPECT_TRUE(play.At(2, 4, NElementLayer::ICE));  // it belongs to both
    EXPECT_FALSE(play.At(3, 6, NElementLayer::WOOD));
    EXPECT_TRUE(play.At(4, 6));  // no obstacle
    // Row 7 lies above the area that is now played, so it takes no input.
    EXPECT_FALSE(play.flow.DoubleTap({5, 7}));
    EXPECT_TRUE(play.flow.DoubleTap({5, 1}));
    EXPECT_GE(play.Settle(), 0);
    // The end is reported once, after the last area and not after the first.
    EXPECT_EQ(play.ended, 1);
}

// The two rounds differ only in the goal. A target of 0 counts as reached from the start.
TEST(NStableUtil, AWonLevelIsNotShuffled) {
    for (const bool isWon : {false, true}) {
        auto data = DrawPage({"ABCABCA", "BCABCAB", "CABCABC", "ABCABCA", "-CABCAB", "CABCABC"});
        data.subAreaHeight = 5;
        data.subAreas = {{{0, 1}}};
        data.targets = {{NLvTarget::NORMAL_A, isWon ? 0 : 9}};
        TestPlay play(data);
        play.Start();
        play.map.MoveToNextArea();
        // Takes away the special in the left column, so what remains offers no move and only a won
        // level can prevent the shuffle.
        play.map.RemoveElement({0, 1}, NElementLayer::OBJECT);  // the last move
        // The result tells whether something was started that the board has to wait for. Here that
        // is the shuffle, so result and counter agree.
        EXPECT_EQ(NStableUtil::StablizeChainOver(play.flow, false, true), !isWon);
        EXPECT_EQ(play.runtime.autoShuffCount, !isWon);
    }
}

TEST(NStableUtil, TakesCollectionItemsToTheNextArea) {
    // The fields name the item, whether the area may be left with it there, and the piece right
    // below it.
    struct Case {
        NCoordinate item;
        NElementName name;
        bool mayGoOn;
        NElementName below = NORMAL_A;
    };
    // The first area covers rows 3 to 5. An item in row 3 leaves it by falling, and one in row 4
    // may follow if row 3 holds another item. In row 5 above an item in row 4 it may not, because
    // a plain piece in row 3 is in the way.
    static constexpr Case cases[]{{{0, 4}, NORMAL_F, true},
                                  {{0, 4}, COLLECTION1, false},
                                  {{0, 4}, COLLECTION1, true, COLLECTION2},  // both fall on by themselves
                                  {{0, 5}, COLLECTION1, false, COLLECTION2},
                                  {{0, 3}, COLLECTION1, true},
                                  {{0, 2}, COLLECTION1, true},
                                  {{0, 4}, COLLECTION1_GEN1, false}};
    for (const auto& [item, name, mayGoOn, below] : cases) {
        // Six rows, of which the upper and then the lower three are played.
        auto data = DrawPage({"AB", "BA", "AB", "BA", "AB", "BA"});
        data.targets = {{NLvTarget::COLLECTION, 1}, {NLvTarget::STONE, 1}};
        data.subAreaHeight = 3;
        data.subAreas = {{{0, 3}}};
        // The stone is never hit, so its goal stays open and the level is not won when the
        // collection goal is met below.
        Put(data, {1, 0}, STONE_L1);
        Put(data, item, name);
        Put(data, item + NDirection::BOTTOM, below);
        TestPlay play(data);
        EXPECT_EQ(NStableUtil::StablizeIsAreaFinish(play.map, play.runtime.goal), mayGoOn)
            << ToText(name) << item.ToString();
        // Once the goal for items is reached, an item that is left in the area no longer holds up
        // the change.
        play.runtime.goal.IncreaseTarget(NLvTarget::COLLECTION, 1);  // nobody asks for another one
        EXPECT_TRUE(NStableUtil::StablizeIsAreaFinish(play.map, play.runtime.goal));
    }
}

// Something in the second area holds up an item of the first.
TEST(NStableUtil, WaitsForCollectionItemsThatAreHeldUp) {
    auto data = DrawPage({"AB", "BA", "AB", "BA", "AB", "BA"});
    data.targets = {{NLvTarget::COLLECTION, 1}};
    data.subAreaHeight = 2;
    // Three areas of two rows each: rows 4 and 5, then 2 and 3, then 0 and 1. The item starts in
    // the lowest row of the first, right above the stone.
    data.subAreas = {{{0, 4}}, {{0, 2}}};
    Put(data, {0, 4}, COLLECTION1);
    Put(data, {0, 3}, STONE_L1);
    TestPlay play(data);
    auto& goal = play.runtime.goal;
    EXPECT_TRUE(NStableUtil::StablizeIsAreaFinish(play.map, goal));
    play.map.MoveToNextArea();
    // The goals follow the map into the new area. This must come after the map has moved, as they
    // are handed its new state.
    goal.NextArea(play.map);
    // The stone in row 3 still carries the item, which now lies above the rows being played. Going
    // on would leave it behind while it is needed.
    EXPECT_FALSE(NStableUtil::StablizeIsAreaFinish(play.map, goal));
    goal.CollectElement(COLLECTION1, play.map);  // no more are needed
    EXPECT_TRUE(NStableUtil::StablizeIsAreaFinish(play.map, goal));
}
