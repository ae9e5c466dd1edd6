/*
 * Lets specials burst, alone and in pairs, and checks that the board comes to rest in good order.
 * ExpectRest steps the loop until nothing has moved on for a while and then compares map and views
 * in both directions. The last test leaves the rules aside and looks at the push of a blast alone,
 * which shifts the root inside a view and not the view's place on the board.
 */
#include "match3/view/BoardTest.h"

struct SpecialsTest : BoardTest {
    // Until the board waits for the player and no effect is left.
    static void ExpectRest(const BoardPlay& play) {
        const auto& grid = play.board().currentMapGrid();
        const auto isCalm = [&] {
            return play.flow().isWaitingForInput() && !play.board().animPlayer().isRunning() &&
                   grid.effectRoot().ChildCount() == 0;
        };
        int calm = 0, frames = 0;
        // One quiet frame may just be a gap between two steps of a chain, so 150 in a row are
        // asked for and any stir starts the count again. The limit of 3000 turns an endless chain
        // into a failure.
        for (; calm < 150 && frames < 3000; ++frames) {
            Loop::Frames(1);
            calm = isCalm() ? calm + 1 : 0;
        }
        ASSERT_LT(frames, 3000) << grid.effectRoot().ChildCount() << " effects left";
        int pieces = 0, views = 0;
        for (int x = 0; x < play.map().width(); ++x)
            for (int y = 0; y < play.map().height(); ++y) {
                const auto& piece = PieceAt(play, x, y);
                ASSERT_TRUE(piece.view) << x << " " << y;
                EXPECT_EQ(piece.view->element(), &piece);
                EXPECT_EQ(PlaceOf(piece), piece.coordinate.ToMapPosition());
                const auto& root = piece.view->root().transform();
                EXPECT_LT(Vector2(root.LocalPosition()).Length(), 0.01f) << x << " " << y;
                EXPECT_EQ(root.LocalScale(), Vector3(1, 1, 1)) << x << " " << y;
                ++pieces;
            }
        // The loop above finds cells without a view. This count finds the opposite: views that
        // still hold an element no cell knows.
        for (const auto& view : grid.elementRoot().GetComponentsInChildren<NEraseElementView>())
            views += view->element() != nullptr;
        EXPECT_EQ(views, pieces);
    }
};

// Each special and each pair bursts, and leaves a board on which each piece has one view at its place.
TEST_F(SpecialsTest, EveryBlastEndsAndLeavesNothingBehind) {
    for (const std::string_view pair :
         {"-", "|", "*", "+", "-|", "--", "-*", "**", "-+", "*+", "++", "@A", "@-", "@*", "@+", "@@"}) {
        SCOPED_TRACE(pair);
        std::string middle = "ABECFAB";
        // The signs replace the middle row from column 2 on: "-|" gives AB-|FAB, while "*" gives
        // AB*CFAB. So a pair lies at 2,3 and 3,3, ready to be swapped.
        middle.replace(2, pair.size(), pair);
        auto page = DrawPage({"ABCDEFA", "CDEFABC", "EFABCDE", middle, "CDEFABC", "EFABCDE", "ABCDEFA"});
        using enum NElementName;
        // Without generators the burst cells would stay empty, and ExpectRest wants a piece with a
        // view in each.
        AddGenerators(page, {NORMAL_A, NORMAL_B, NORMAL_C, NORMAL_D, NORMAL_E, NORMAL_F});
        LogCapture log;
        auto& play = Play(page);
        if (pair.size() == 1)
            ASSERT_TRUE(play.flow().DoubleTap({2, 3}));
        else
            play.flow().Swap({2, 3}, {3, 3});
        Loop::Frames(2);
        ExpectRest(play);
        // Problems that are only logged count as failures too, including those logged while the
        // board is built.
        for (const auto& line : log.lines) EXPECT_EQ(line.kind, LogKind::Info) << line.text;
        // The board goes at once, so that the next pair does not start beside one that is still
        // alive.
        play.sceneObject().DestroyNow();
    }
}

TEST_F(SpecialsTest, ABlastPushesLightPiecesAwayAndASecondOneTakesOver) {
    auto page = DrawPage({"ABCDE", "CDEFA", "EF-AB", "CDEFA", "ABCDE"});
    auto& play = Play(page);
    auto& anims = play.board().prefinedAnim();
    const auto pushed = [&](int x, int y) {
        return Vector2(PieceAt(play, x, y).view->root().transform().LocalPosition());
    };
    anims.BombAreaPush({2, 2}, 2, 40, 0, 0.2f, 0);
    Loop::Frames(12);
    // The push of 40 fades with the distance over a radius of 2: one cell away it is 40 * (1 -
    // 1/2) = 20, two cells away 0.
    EXPECT_NEAR(pushed(3, 2).x, 20, 1);
    EXPECT_NEAR(pushed(2, 1).y, -20, 1);
    EXPECT_EQ(pushed(4, 2), Vector2());  // at the rim
    EXPECT_EQ(pushed(2, 2), Vector2());  // a special is heavy
    anims.PushCellTween({3, 2}, {0, 30}, {.time = 0.2f, .delay = 0.1f});
    // No frame has passed since the second push began. It has to start from where the first one
    // left the piece, or the piece would jump.
    EXPECT_NEAR(pushed(3, 2).x, 20, 1);  // without a leap
    Loop::Frames(7);
    EXPECT_NEAR(pushed(3, 2).x, 0, 1);
    // Cell 7,7 lies outside this board of five by five, and the call must simply do nothing.
    anims.PushCellTween({7, 7}, {0, 30}, {});
    Loop::Frames(120);
    EXPECT_LT(pushed(3, 2).Length(), 0.01f);
}
