/*
 * Checks the hints that show a player a possible move: the pieces that glow and move, the frame
 * around a pair of specials, the double tap, the mark of a booster and the line around cells. The
 * tests start a hint, let frames pass and then hide it. Glow, position, scale and drawing order
 * must come back to rest, and no effect may stay behind under the effect root.
 */
#include "engine/draw/LineRenderer.h"
#include "engine/draw/SpriteRenderer.h"
#include "match3/view/BoardTest.h"

struct HintAnimsTest : BoardTest {
    // The A at the upper right falls into the row of the other two.
    BoardPlay& play = Play(DrawPage({"BCA", "AAD", "CDB"}));
    BoardAnims& anims = play.board().prefinedAnim();
    SceneObject& effects = play.board().currentMapGrid().effectRoot();
    // This is the row after the move. (2, 1) still holds the D that the A from (2, 2) is to
    // replace.
    const std::vector<NCoordinate> match{{0, 1}, {1, 1}, {2, 1}};

    static Transform& RootOf(const NEraseElement& piece) { return piece.view->root().transform(); }
    static bool Glows(const NEraseElement& piece) {
        const auto sprites = piece.view->sceneObject().GetComponentsInChildren<SpriteRenderer>();
        // The glow is made of sprites of its own, which are told by the start of their names.
        return std::ranges::any_of(
            sprites, [](const auto& sprite) { return sprite->sceneObject().name.starts_with("outLine"); });
    }
    static int OrderOf(const NEraseElement& piece) {
        return piece.view->root().GetComponentInChildren<SpriteRenderer>()->sortingOrder;
    }
};

TEST_F(HintAnimsTest, AMoveInvitesUntilItIsHiddenAndLeavesNothing) {
    auto &moving = PieceAt(play, 2, 2), &matched = PieceAt(play, 0, 1), &target = PieceAt(play, 2, 1);
    const int order = OrderOf(moving);
    for (const int frames : {30, 60, 140}) {  // while it goes out, comes back, and in the second loop
        anims.HintNormal(match, {2, 2}, {2, 1});
        Loop::Frames(frames);
        // This second hint must be ignored while the first is shown, so its piece at (1, 2)
        // doesn't glow.
        anims.HintNormal({{1, 2}}, {1, 2}, {0, 2});  // one at a time
        EXPECT_FALSE(Glows(PieceAt(play, 1, 2)));
        EXPECT_TRUE(Glows(moving) && Glows(matched));
        // The target's cell belongs to the match but its piece doesn't, as it leaves with the
        // swap.
        EXPECT_FALSE(Glows(target));
        // The moving piece leans down towards (2, 1), and the waiting ones swell. It is drawn
        // above the target, which it overlaps on its way.
        EXPECT_LT(RootOf(moving).LocalPosition().y, 0);
        EXPECT_GT(RootOf(matched).LocalScale().x, 1);
        EXPECT_GT(OrderOf(moving), OrderOf(target));

        anims.HideHint();
        // The drawing order is back at once, while glow, position and scale get up to ten frames.
        EXPECT_EQ(OrderOf(moving), order);
        Loop::Frames(10);
        EXPECT_FALSE(Glows(moving) || Glows(matched));
        for (const auto* piece : {&moving, &matched}) {
            EXPECT_EQ(RootOf(*piece).LocalPosition(), Vector3());
            EXPECT_EQ(RootOf(*piece).LocalScale(), Vector3(1, 1, 1));
        }
    }
    EXPECT_EQ(effects.ChildCount(), 0);
}

TEST_F(HintAnimsTest, APairOfSpecialsIsFramedFromItsLeftOrLowerCell) {
    struct Case {
        NCoordinate from, to, at;
        float angle;
    };
    // The first pair goes from right to left, so the frame starts at the second cell, turned by
    // -90 degrees. The second goes upwards and starts at its first cell, unturned.
    for (const auto& [from, to, at, angle] : {Case{{1, 0}, {0, 0}, {0, 0}, -90}, Case{{1, 1}, {1, 2}, {1, 1}, 0}}) {
        anims.HintSpecial({from, to}, from, to);
        ASSERT_EQ(effects.ChildCount(), 1);
        EXPECT_EQ(Vector2(effects.Child(0).transform().LocalPosition()), at.ToMapPosition());
        // Angles that differ by a full turn are equal here: 270 passes for -90.
        EXPECT_NEAR(std::remainder(effects.Child(0).transform().Angle() - angle, 360), 0, 0.01);
        EXPECT_TRUE(Glows(*play.map().GetElement(from, NElementLayer::OBJECT)));
        EXPECT_TRUE(Glows(*play.map().GetElement(to, NElementLayer::OBJECT)));
        anims.HideHint();
        // The frame goes without another tick, so the next case again finds exactly one effect.
        EXPECT_EQ(effects.ChildCount(), 0);
    }
}

TEST_F(HintAnimsTest, ADoubleTapIsShownOnceAndEndsByItself) {
    anims.HintDoubleTap({1, 1});
    Loop::Frames(5);
    EXPECT_GT(RootOf(PieceAt(play, 1, 1)).LocalScale().x, 1.05f);
    Loop::Frames(115);
    // Nobody calls HideHint here; after 120 frames the piece must be at rest by itself.
    EXPECT_EQ(RootOf(PieceAt(play, 1, 1)).LocalScale(), Vector3(1, 1, 1));
    EXPECT_EQ(effects.ChildCount(), 0);
}

TEST_F(HintAnimsTest, TheMarkOfABoosterMovesAndOutlivesTheHint) {
    anims.SpecialUseHint({0, 0});
    // The second call moves the existing mark, so there is one effect and not two.
    anims.SpecialUseHint({2, 1});
    // The mark has its own way to be hidden, and ending a hint must not touch it.
    anims.HideHint();
    ASSERT_EQ(effects.ChildCount(), 1);
    EXPECT_EQ(Vector2(effects.Child(0).transform().LocalPosition()), NCoordinate(2, 1).ToMapPosition());
    anims.HideSpecialBoosterUseHint();
    EXPECT_EQ(effects.ChildCount(), 0);
}

TEST_F(HintAnimsTest, ALineRunsAroundCellsWithRoundCorners) {
    const auto square = BoardAnims::GeneRoundedBorder({{0, 0}, {10, 0}, {10, 10}, {0, 10}, {0, 0}});
    // Each of the four corners becomes 20 points, and the first point is repeated to close the
    // line: 4 * 20 + 1 = 81. The line begins at (8, 0), where the rounding of the corner (10, 0)
    // starts.
    ASSERT_EQ(square.size(), 81u);
    EXPECT_EQ(square.front(), square.back());
    EXPECT_EQ(square.front(), Vector2(8, 0));

    anims.ShowHintLineRender({{0, 0}, {1, 0}});
    ASSERT_EQ(effects.ChildCount(), 1);
    const auto line = effects.Child(0).GetComponent<LineRenderer>();
    ASSERT_TRUE(line);
    // Two cells side by side form one rectangle, which gives 81 points again, plus the two middles
    // where the cells meet.
    EXPECT_EQ(line->points.size(), 83u);  // the middles of the long sides stay
    anims.HintNormal(match, {2, 2}, {2, 1});
    Loop::Frames(60 * 13);
    EXPECT_FALSE(line->sceneObject().IsActiveSelf());
    anims.HideHint();
    EXPECT_EQ(effects.ChildCount(), 0);
    // The line is opaque again after hiding, so that it can be seen when it is next shown.
    EXPECT_EQ(line->startColor.a, 1);
}
