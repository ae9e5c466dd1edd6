/*
 * Checks how the animation kit copes with things that vanish or change hands while an animation
 * runs: effects shorter than a frame, views returned to the pool, a closed screen and a lost
 * target. The fixture starts a 2 x 2 board, and the tests advance the loop frame by frame and look
 * at the scene objects.
 */
#include "match3/view/BoardTest.h"
#include "match3/view/recipes/AnimKit.h"
#include "match3/view/recipes/NEraseTweenExtension.h"

struct AnimKitTest : BoardTest {
    BoardPlay& play = Play(DrawPage({"AB", "BA"}));
    AnimKit& kit = play.board().prefinedAnim();
    SceneObject& effects = play.board().currentMapGrid().effectRoot();
};

TEST_F(AnimKitTest, AnEffectShowsFromTheNextFrameOnAndGoesAlsoAfterAFrameLongerThanItself) {
    std::string log;
    kit.FxWithDuration("fx_erase_A", {1, 0}, 0.05f,
                       {.onBegin =
                            [&](SceneObject& fx) {
                                log += "begin ";
                                // A cell is 128 wide, so the middle of (1, 0) is (192, 64), and
                                // the delta moves it 10 to the right.
                                EXPECT_EQ(fx.transform().LocalPosition(), Vector3(202, 64));
                                // An exception from the callback must not keep the effect from
                                // ending.
                                throw std::runtime_error("logged");
                            },
                        .onFinish = [&](SceneObject&) { log += "end"; },
                        .delta = {10, 0}});
    EXPECT_EQ(effects.ChildCount(), 0);
    // This frame lasts twice as long as the effect, which must still be seen for one frame.
    Loop::Frames(1, 0.1);
    EXPECT_EQ(log, "begin ");
    EXPECT_EQ(effects.ChildCount(), 1);
    Loop::Frames(1, 0.1);
    EXPECT_EQ(log, "begin end");
    EXPECT_EQ(effects.ChildCount(), 0);
}

TEST_F(AnimKitTest, AVanishingViewThatSomebodyElseReleasesIsLeftAlone) {
    auto &old = PieceAt(play, 0, 0), &heir = PieceAt(play, 1, 1);
    const Ref<NEraseElementView> view = old.view;
    Tween vanishing;
    kit.AppendCommonErase(old, vanishing);
    // The animation is still under way when its piece gives the view back.
    Loop::Frames(14);
    kit.ReleaseElementView(old);
    kit.ReleaseElementView(heir);
    // Views that are not the wanted one are dropped without being released, so the pool can't
    // offer them again.
    while (heir.view != view.Get()) {  // until the pool hands it to another piece
        heir.view = nullptr;
        ASSERT_TRUE(kit.CreateElementView(heir));
    }
    Loop::Frames(30);
    // The rest of the old animation must neither hide nor shrink the view, which now belongs to
    // the heir.
    EXPECT_TRUE(view->sceneObject().IsActiveInHierarchy());
    EXPECT_EQ(view->root().transform().LocalScale(), Vector3(1, 1, 1));
}

TEST_F(AnimKitTest, PlayGoesOnWhenItsScreenIsGone) {
    const NElementName name = PieceAt(play, 0, 0).name();
    {
        EmptyScreen closing;
        // The kit is given a screen that ends with this block; afterwards it must answer without
        // it.
        kit.Init(closing, play.runtime());
        EXPECT_TRUE(kit.NeedFlyTarget(name));
    }
    EXPECT_FALSE(kit.NeedFlyTarget(name));
}

TEST_F(AnimKitTest, OnlyCellsLightUp) {
    // (5, 5) is off the board, so only the piece at (1, 1) gets a light.
    kit.FlashCellGround({5, 5}, 0);
    kit.FlashElementGround(PieceAt(play, 1, 1), 0);
    Loop::Frames(1);
    ASSERT_EQ(effects.ChildCount(), 1);
    EXPECT_EQ(effects.Child(0).transform().LocalPosition(), Vector3(192, 192));
}

TEST_F(AnimKitTest, AChaseEndsOnTheMovingViewOrStopsWhereItWasLost) {
    auto& target = PieceAt(play, 1, 1);
    auto& parent = play.board().currentMapGrid().elementRoot();
    // The lost case comes last, because it releases the view that the other one needs.
    for (const bool isLost : {false, true}) {
        auto& chaser = SceneObject::Create("chaser", &parent).transform();
        NEraseTweenExtension::DoElementChase(chaser, target, 0.5f).Ease(Easing::Linear);
        Loop::Frames(5, 0.05);
        // After 5 frames of 0.05 s the chase is half over, so the target jumps away in mid-course.
        // The 10 frames below last longer than the remaining 0.25 s.
        target.view->SetPosition(Vector2{500, 0});
        const Vector3 before = chaser.LocalPosition();
        if (isLost) kit.ReleaseElementView(target);
        Loop::Frames(10, 0.05);
        EXPECT_EQ(chaser.LocalPosition(), isLost ? before : Vector3(500, 0));
    }
}
