/*
 * Checks the views of obstacles: the parts they lose, the mouse in its hole, the numbers in the
 * editor, the pictures on a jar and the tearing of a wrapping. Each test builds a small board,
 * sets the state of an element by hand and calls its view or the board's animations as the rules
 * would. The result is read from the sprites, texts and transforms below the view. Views go back
 * to a pool, so they must also show a new element correctly after another one was hit.
 */
#include "engine/draw/SpriteRenderer.h"
#include "engine/ui/Text.h"
#include "match3/model/EraseElements.h"
#include "match3/view/BoardTest.h"
#include "match3/view/elements/HiddenViews.h"
#include "match3/view/elements/StagedViews.h"

struct ObstacleViewsTest : BoardTest {
    static NEraseMapData Page(NElementName kind, std::string_view param = {}) {
        // The dots leave two by two cells free at the lower left, where the obstacle is put with
        // its origin at 0,0.
        auto page = DrawPage({"ABAB", "BABA", "..BA", "..AB"});
        Put(page, {0, 0}, kind, param);
        return page;
    }
    // The parts that can be seen.
    static int PartsOf(const NEraseElement& obstacle) {
        int shown = 0;
        for (const auto& part : obstacle.view->sceneObject().GetComponentsInChildren<SpriteRenderer>())
            shown += part->IsEnabled() && part->sprite;
        return shown;
    }
};

// Views are used again: what one obstacle has lost is back for the next one.
TEST_F(ObstacleViewsTest, EachHitTakesAPartAndAReusedViewIsWhole) {
    struct Case {
        NElementName kind;
        std::string_view param;
        std::function<Anims(BoardAnims&, NEraseElement&)> hit;
    };
    const Case cases[]{
        {NElementName::DISH, "8",
         [](BoardAnims& anims, NEraseElement& e) {
             auto& dish = static_cast<NEraseDishElement&>(e);
             // The model is changed before the animation is made, so the view is handed the state
             // after the hit. The other cases keep the same order.
             --dish.dishCount;
             return anims.DishErase(dish, 0);
         }},
        {NElementName::CUPBOARD_1, "",
         [](BoardAnims& anims, NEraseElement& e) {
             auto& cupboard = static_cast<NEraseCupboardElement&>(e);
             --cupboard.cupLevel;
             return anims.CupboardErase(cupboard, 0);
         }},
        {NElementName::RAINBOW_CAKE, "123456",
         [](BoardAnims& anims, NEraseElement& e) {
             // The cake lists its colours as digits. Taking away 6 leaves a 0 in its place: 123456
             // becomes 123450.
             e.SetCommonValue(NEraseElement::COLOR, 123450);
             return anims.RainBowErase(e, 6, false);
         }},
    };
    for (const auto& [kind, param, hit] : cases) {
        SCOPED_TRACE(ToText(kind));
        auto& play = Play(Page(kind, param));
        auto& anims = play.board().prefinedAnim();
        auto& first = PieceAt(play, 0, 0);
        const int whole = PartsOf(first);
        play.board().animPlayer().AddAnim(hit(anims, first));
        // No frame has run since the hit, so the part must vanish when the animation is made or
        // added, not in the course of it.
        EXPECT_EQ(PartsOf(first), whole - 1);

        const Ref<NEraseElementView> view = first.view;
        // The view is given back while its hit is still playing. This is the hard case: the
        // running animation must not touch what the next element shows.
        anims.ReleaseElementView(first);
        auto& next = *NEraseElementFactory::Create(play.map().play, kind, param);
        next.currentCell = first.currentCell;
        // Getting the same view again is the precondition for the next check; a new view would be
        // whole in any case.
        ASSERT_EQ(anims.CreateElementView(next), view);
        EXPECT_EQ(PartsOf(next), whole);
        anims.ReleaseElementView(next);
        Loop::Frames(60);  // the hit finds no view any more, and ends
        EXPECT_FALSE(play.board().animPlayer().isRunning());
    }
}

TEST_F(ObstacleViewsTest, AMouseComesOutOnlyWhenItWasHidden) {
    auto& play = Play(Page(NElementName::MOUSE_HOLE));
    auto& hole = static_cast<NEraseMouseHoleElement&>(PieceAt(play, 0, 0));
    auto& view = dynamic_cast<NEraseMouseHoleView&>(*hole.view);
    hole.holeState = NEraseMouseHoleElement::HoleState::EMPTY;
    // Beginning with an empty hole makes the view remember that no mouse was there, so the next
    // SyncState sees a change and lets one come out.
    view.InitElement(hole);
    hole.holeState = NEraseMouseHoleElement::HoleState::MOUSE;
    view.SyncState(false);
    EXPECT_TRUE(view.isShowing());
    const auto mouse = view.root().Find("guest");
    const auto size = [&] { return mouse->transform().LocalScale().x; };
    Loop::Frames(2);
    EXPECT_LT(size(), 1);
    Loop::Frames(40);
    view.SyncState(false);  // nothing new
    Loop::Frames(2);
    // A second SyncState with the same state must not start the entrance again, or the size would
    // be below 1 after these two frames.
    EXPECT_FLOAT_EQ(size(), 1);
    view.Refresh();  // goes in, and comes out again
    Loop::Frames(20);
    // After 20 frames the mouse is all but gone; the 60 that follow bring it out again in full
    // size.
    EXPECT_LT(size(), 0.1f);
    Loop::Frames(60);
    EXPECT_FLOAT_EQ(size(), 1);
}

// The first call at play's begin greets with everybody who is there already.
TEST_F(ObstacleViewsTest, AMouseThatIsThereFromTheBeginningStirsOnceAndStays) {
    auto& play = Play(Page(NElementName::MOUSE_HOLE));
    auto& hole = static_cast<NEraseMouseHoleElement&>(PieceAt(play, 0, 0));
    auto& view = dynamic_cast<NEraseMouseHoleView&>(*hole.view);
    const auto mouse = view.root().Find("guest");
    hole.holeState = NEraseMouseHoleElement::HoleState::MOUSE;
    view.InitElement(hole);
    EXPECT_TRUE(mouse->IsActiveSelf());
    for (const bool stirs : {true, false}) {
        view.SyncState(false);
        Loop::Frames(2);
        // Only the first call turns the mouse. In the second round the angle is 0, which also
        // shows that the first stir ended upright.
        EXPECT_EQ(mouse->transform().Angle() != 0, stirs);
        // It was visible from the start, so it must not grow out of the hole like one that arrives
        // later.
        EXPECT_EQ(mouse->transform().LocalScale().x, 1);
        Loop::Frames(40);
    }
}

TEST_F(ObstacleViewsTest, TheEditorNumbersPhonesAndColoursThatAreNotDrawnYet) {
    auto& play = Play(Page(NElementName::PHONE));
    const auto textOf = [](const NEraseElement& e) {
        const auto text = e.view->sceneObject().GetComponentInChildren<Text>();
        return text ? std::string(text->GetText()) : "";
    };
    auto& phone = static_cast<NErasePhoneElement&>(PieceAt(play, 0, 0));
    auto& view = dynamic_cast<NErasePhoneView&>(*phone.view);
    EXPECT_EQ(textOf(phone), "");
    phone.phoneIndex = 2;
    view.InitForEditor(5);
    // The phone's own number comes first and the argument after it. Once prePhoneIndex is set it
    // goes in front of both, and the new text replaces the old one.
    EXPECT_EQ(textOf(phone), "2_5");
    phone.prePhoneIndex = 1;
    view.InitForEditor(5);
    EXPECT_EQ(textOf(phone), "1_2_5");

    auto& random = *NEraseElementFactory::Create(play.map().play, NElementName::LIMIT_RANDOM_NORMAL, "3");
    random.currentCell = phone.currentCell;
    ASSERT_TRUE(play.board().prefinedAnim().CreateElementView(random));
    EXPECT_EQ(textOf(random), "3");
    EXPECT_EQ(PartsOf(random), 1);
}

TEST_F(ObstacleViewsTest, AJarShowsItsNumberInOneOrTwoPictures) {
    auto& play = Play(Page(NElementName::ENERGYBOMB_A));
    auto& jar = static_cast<NEraseEnergyBombElement&>(PieceAt(play, 0, 0));
    // Up to 10 one picture is enough and from 11 on it takes two. A value below zero is still
    // shown with one.
    for (const auto& [energy, pictures] : {std::pair{-3, 1}, {7, 1}, {10, 1}, {11, 2}, {25, 2}}) {
        jar.energy = energy;
        dynamic_cast<NEraseEnergyBombView&>(*jar.view).EnergyChanged();
        // The 1 is the jar itself, which stays visible beside the pictures of its number.
        EXPECT_EQ(PartsOf(jar), 1 + pictures) << energy;
    }
}

TEST_F(ObstacleViewsTest, WrappingWithoutItsParcelTearsWhereItLies) {
    auto page = DrawPage({"ABAB", "BABA", "ABBA", "BAAB"});
    Put(page, {2, 1}, NElementName::PACKING_BOX_BORDER);
    auto& play = Play(page);
    play.board().prefinedAnim().ErasePackingBorder(PieceAt(play, 2, 1));
    Loop::Frames(2);
    const auto& effects = play.board().currentMapGrid().effectRoot();
    ASSERT_EQ(effects.ChildCount(), 1);
    // The middle of cell 2,1 is 2 * 128 + 64 = 320 and 1 * 128 + 64 = 192.
    EXPECT_EQ(effects.Child(0).transform().LocalPosition(), Vector3(320, 192));
    Loop::Frames(60);
    EXPECT_EQ(PieceAt(play, 2, 1).view, nullptr);
}
