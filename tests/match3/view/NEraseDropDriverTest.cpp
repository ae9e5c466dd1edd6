/*
 * Checks how pieces fall to their cells on a small board whose play is switched off. Each test
 * writes moves into a piece's dropInfo, steps the loop and compares the place of the view, where a
 * cell is 128 units wide and row 3 has its middle at 448. The driver has to use up the moves
 * whether or not a view is there to follow them.
 */
#include "match3/view/BoardTest.h"
#include "match3/view/board/NEraseDropDriver.h"

// What falls is put there by hand: the rules stand still.
struct NEraseDropDriverTest : BoardTest {
    NEraseDropDriverTest() : play(Play(DrawPage({"AB", "BA", "AB", "BA"}))) { play.SetEnabled(false); }

    void Fall(NEraseElement& piece, NCoordinate from, NEraseDropType type = NEraseDropType::NORMAL, int state = 0) {
        piece.dropInfo.AddDrop(from, piece.coordinate, state, type);
    }

    BoardPlay& play;
};

TEST_F(NEraseDropDriverTest, FallsFasterAndFasterAndUsesUpItsMoves) {
    auto& piece = PieceAt(play, 0, 0);
    piece.dropInfo.AddDrop({0, 3}, {0, 2}, 0, NEraseDropType::NORMAL);
    piece.dropInfo.AddDrop({0, 2}, {0, 0}, 0, NEraseDropType::NORMAL);
    constexpr float dt = 0.02f;
    Loop::Frames(1, dt);
    // The first frame moves at 750 units a second and the next at 790, so the speed grows by 40 in
    // each frame of 0.02 seconds.
    EXPECT_FLOAT_EQ(PlaceOf(piece).y, 448 - 750 * dt);
    Loop::Frames(1, dt);
    EXPECT_FLOAT_EQ(PlaceOf(piece).y, 448 - 750 * dt - 790 * dt);
    int frames = 2;
    for (; piece.dropInfo.hasMove() && frames < 100; ++frames) Loop::Frames(1, dt);
    // The steps are 15, 15.8, 16.6 and so on: 17 frames make 363.8 units and 18 make 392.4, the
    // first sum beyond 384. The speed must carry over from the first move to the second for this
    // to hold.
    EXPECT_EQ(frames, 18);  // for 384 units
    EXPECT_EQ(piece.dropInfo.fallingSpeed, 0);
    Loop::Frames(40, dt);
    EXPECT_EQ(PlaceOf(piece), Vector2(64, 64));
}

TEST_F(NEraseDropDriverTest, WhatHasNoViewArrivesToo) {
    auto& piece = PieceAt(play, 1, 0);
    piece.view->Release(true);
    Fall(piece, {1, 1});
    Loop::Frames(20);
    EXPECT_FALSE(piece.dropInfo.hasMove());
}

TEST_F(NEraseDropDriverTest, ANewPieceComesOutFromUnderTheFrame) {
    auto& piece = PieceAt(play, 0, 3);
    Fall(piece, {0, 3}, NEraseDropType::GENERATE);
    Loop::Frames(2);
    const float above = PlaceOf(piece).y - 448;
    EXPECT_GT(above, 90);
    const auto renderer = piece.view->sceneObject().GetComponentInChildren<Renderer>();
    ASSERT_TRUE(renderer->material.Get());
    // The mask ends at the cell's upper edge, 64 above its middle, but is measured from the piece:
    // one that is 100 too high gets 64 - 100 = -36.
    EXPECT_NEAR(renderer->material.Get()->GetVector("_MaskArea").w, 64 - above, 0.1f);
    Loop::Frames(60);
    EXPECT_EQ(PlaceOf(piece), Vector2(64, 448));
    EXPECT_FALSE(renderer->material.Get());
}

TEST_F(NEraseDropDriverTest, WhatIsCollectedLandsBeforeItLeaves) {
    auto& piece = PieceAt(play, 0, 0);
    Fall(piece, {0, 3});
    // The piece leaves the map while it still falls, so from here on only the waiting collection
    // brings its view to the ground and then away.
    play.map().RemoveElement({0, 0}, NElementLayer::OBJECT);
    play.board().dropDriver().AddWaitingCollection(piece);
    Loop::Frames(10);
    ASSERT_TRUE(piece.view);
    EXPECT_LT(PlaceOf(piece).y, 448);
    EXPECT_FALSE(play.board().animPlayer().isRunning());
    Loop::Frames(100);
    EXPECT_FALSE(piece.view);
}
