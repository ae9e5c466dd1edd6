/*
 * Follows collected pieces from the board to the goal display and checks when they are counted,
 * hidden and reported. Counter stands in for the screen: the kit asks it whether a target is still
 * wanted, announces each flight and reports each arrival. The fixture switches the rules off, so
 * only the animations that a test adds by hand change the board. The tests then count frames to
 * look at the state before, during and after a flight.
 */
#include "core/bus/NEventManager.h"
#include "engine/base/Contains.h"
#include "engine/ui/Text.h"
#include "match3/levels/BoardEvents.h"
#include "match3/model/EraseElements.h"
#include "match3/view/BoardTest.h"
#include "match3/view/board/NEraseDecorationAreaView.h"

// A screen that wants blue pieces until it has enough.
struct Counter : EmptyScreen {
    // A flight raises onTheWay when it is announced and moves over to arrived when it lands.
    // Arrivals don't lower wanted; a test sets it to 0 to close the goal.
    int onTheWay = 0, arrived = 0, wanted = 1;
    NLvTarget goal = NLvTarget::NORMAL_A;
    bool IsTargetDisplayFinished(NLvTarget target) override { return target != goal || !wanted; }
    void PrepareTargetCollect(NLvTarget) override { ++onTheWay; }
    void PlayTargetCollect(NLvTarget) override { --onTheWay, ++arrived; }
};

struct FlightsTest : BoardTest {
    BoardPlay& Start(const NEraseMapData& page) {
        auto& play = Play(page);
        play.SetEnabled(false);  // the rules stand still
        // This replaces the screen that Play has given to the kit, so it must come after Play.
        play.board().prefinedAnim().Init(counter, play.runtime());
        return play;
    }
    // The board may have been shuffled.
    static NEraseElement& PieceOf(const BoardPlay& play, NElementName name) {
        NEraseElement* found = nullptr;
        play.map().ForEachCell([&](NCoordinate co) {
            auto* piece = play.map().GetElement(co, NElementLayer::OBJECT);
            // Pieces without a view are passed over. An erased piece loses its view, so repeated
            // calls find one piece after another. The page must still show a piece of that name,
            // because the result is dereferenced.
            if (piece && piece->name() == name && piece->view) found = piece;
        });
        return *found;
    }
    Counter counter;
};

TEST_F(FlightsTest, AWantedPieceIsCountedWhenItArrives) {
    auto& play = Start(DrawPage({"ABC", "BCA", "CAB"}));
    auto& anims = play.board().prefinedAnim();
    const auto erase = [&](NElementName name) {
        auto& piece = PieceOf(play, name);
        play.board().animPlayer().AddAnim(anims.NormalErase(piece, 0, true, 1));
        Loop::Frames(30);
        // The view has gone although the flight may still be on its way: what flies is not the
        // view of the piece.
        EXPECT_FALSE(piece.view);
    };
    erase(NElementName::NORMAL_A);
    // After 30 frames the A has been announced but has not landed.
    EXPECT_EQ(counter.onTheWay, 1);
    EXPECT_EQ(counter.arrived, 0);
    erase(NElementName::NORMAL_B);  // nobody wants it
    Loop::Frames(1, 2);             // a frame that is longer than the flight
    EXPECT_EQ(counter.arrived, 1);
    // Once the goal is met, a further A is erased without a flight, so both counts stay as they
    // are.
    counter.wanted = 0;
    erase(NElementName::NORMAL_A);
    Loop::Frames(90);
    EXPECT_EQ(counter.onTheWay, 0);
    EXPECT_EQ(counter.arrived, 1);
    EXPECT_EQ(play.board().currentMapGrid().effectRoot().ChildCount(), 0);
}

TEST_F(FlightsTest, AnAnsweredPhoneIsNotSeenTwice) {
    auto page = DrawPage({"ABC", "BCA", "CAB"});
    Put(page, {0, 0}, NElementName::PHONE);
    auto& play = Start(page);
    counter.goal = NLvTarget::PHONE;
    auto& phone = PieceAt(play, 0, 0);
    play.board().animPlayer().AddAnim(play.board().prefinedAnim().PhoneCollect(phone));
    Loop::Frames(2);
    EXPECT_EQ(counter.onTheWay, 1);
    // The phone itself must be gone as soon as its flight has begun, or it would be seen on the
    // board and in the air.
    EXPECT_FALSE(phone.view);
}

TEST_F(FlightsTest, WhatIsCollectedTogetherArrivesOneAfterTheOther) {
    auto& play = Start(DrawPage({"ABC", "BAC", "CBA"}));
    auto& anims = play.board().prefinedAnim();
    for (int i = 0; i < 3; ++i) {
        auto& piece = PieceOf(play, NElementName::NORMAL_A);
        play.board().animPlayer().AddAnim(anims.NormalErase(piece, 0, true, 1));
        // The pieces start just three frames apart, close enough for their arrivals to crowd
        // together.
        Loop::Frames(3);
        ASSERT_FALSE(piece.view);
    }
    int mostAtOnce = 0;
    for (int frame = 0; frame < 120; ++frame) {
        const int before = counter.arrived;
        Loop::Frames(1);
        // The gain within a single frame is measured, so two arrivals in the same frame would give
        // 2.
        mostAtOnce = std::max(mostAtOnce, counter.arrived - before);
    }
    EXPECT_EQ(counter.arrived, 3);
    EXPECT_EQ(mostAtOnce, 1);
}

// Planes that a rainbow has made go like that, and cups whose cupboard has gone already.
TEST_F(FlightsTest, GoalsHearAlsoOfWhatGoesWithoutAnEffect) {
    auto& play = Start(DrawPage({"ABC", "BCA", "CAB"}));
    std::vector<NLvTarget> heard;
    // The listener refers to a local variable and the event manager is shared, so it has to be
    // removed before the test returns. That is why the checks below are EXPECT: a failed ASSERT
    // would return early and skip the removal.
    const auto listener = NEventManager::Instance()->Listen<EraseSyncTargetNeedDisplay>(
        [&](const auto& event) { heard.push_back(event.target); });
    auto& anims = play.board().prefinedAnim();
    play.board().animPlayer().AddAnim(anims.NoEffectErase(PieceOf(play, NElementName::NORMAL_A), true));
    // This cupboard is never put on the board and has no view, yet its goal must be reported.
    NEraseCupboardElement cupboard(play.map().play, NElementName::CUPBOARD_1, "", NCellShape::CENTER);
    cupboard.cupLevel = 3;
    play.board().animPlayer().AddAnim(anims.CupboardErase(cupboard, 0));
    Loop::Frames(3);
    EXPECT_TRUE(Contains(heard, NLvTarget::NORMAL_A));
    EXPECT_TRUE(Contains(heard, NLvTarget::CUPBOARD));
    NEventManager::Instance()->RemoveListener(listener);
}

TEST_F(FlightsTest, ACoverCountsWhatArrivesAndGoesWhenItsAreaOpens) {
    auto page = DrawPage({"ABCA", "BCAB", "CABC", "ABCA"});
    auto& area = page.decorationAreaList.emplace_back();
    area.targets[0].name = NDecorationAreaTarget::NORMAL_A;
    area.targets[0].needCount = 1;
    auto& play = Start(page);
    // The reference turns false once the cover has been destroyed, which the last check relies on.
    const auto cover = play.board().currentMapGrid().GetDecorationByCoordinate({1, 1});
    ASSERT_TRUE(cover);
    const auto number = cover->sceneObject().GetComponentInChildren<Text>(true);
    EXPECT_EQ(number->GetText(), "1");
    play.board().prefinedAnim().CheckDecorateTarget(PieceOf(play, NElementName::NORMAL_A), 0);
    Loop::Frames(20);
    // After 20 frames the piece is still flying. The number falls from 1 to 0 on arrival and not
    // at the start.
    EXPECT_EQ(number->GetText(), "1");
    Loop::Frames(60);
    EXPECT_EQ(number->GetText(), "0");
    Loop::Frames(90);
    EXPECT_TRUE(cover);  // the rules have not opened it
    // A count of 0 does not remove the cover; only this call does.
    play.board().prefinedAnim().OpenDecorationArea(play.map().decorationAreaList[0]);
    Loop::Frames(90);
    EXPECT_FALSE(cover);
}

TEST_F(FlightsTest, WhatIsThrownShowsWhenItLands) {
    auto& play = Start(DrawPage({"ABC", "BCA", "CAB"}));
    auto& anims = play.board().prefinedAnim();
    uint32_t ticks = 0;
    // The call writes the length of the flight to ticks, which then delays the appearance of the
    // new piece.
    play.board().animPlayer().AddAnim(
        anims.CollectionGen(PieceAt(play, 0, 0), {1, 0}, NElementName::COLLECTION1, ticks));
    EXPECT_EQ(ticks, 35u);  // the shortest flight
    auto &old = PieceAt(play, 1, 0), &now = *NEraseElementFactory::Create(play.map().play, NElementName::COLLECTION1);
    // The new piece is not placed through the map, so its coordinate and cell are set by hand.
    now.SetCoordinate({1, 0});
    now.currentCell = old.currentCell;
    play.board().animPlayer().AddAnim(anims.SimpleGen(now, AnimKit::Seconds(ticks)));
    Loop::Frames(30);
    ASSERT_TRUE(now.view);
    // The view exists from the start but stays hidden: 30 frames are short of the landing at tick
    // 35, and the 50 reached below are past it.
    EXPECT_FALSE(now.view->sceneObject().IsActiveSelf());
    Loop::Frames(20);
    EXPECT_TRUE(now.view->sceneObject().IsActiveSelf());
}
