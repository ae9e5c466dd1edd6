/*
 * Checks how the board is laid out on the screen and how a finger becomes a move. Cells are turned
 * into world positions and then into pixels, which are fed in as touches; the board answers with
 * events on the bus or with pieces that move. The last test calls the flow directly to see a swap
 * that makes no line.
 */
#include "core/bus/NEventManager.h"
#include "engine/draw/Camera.h"
#include "engine/input/Input.h"
#include "match3/model/NEraseDefine.h"
#include "match3/view/BoardTest.h"

static Vector2 OnScreen(const NEraseMapBoard& board, float x, float y) {
    return WorldToPixels(Camera::MainView(), board.Coordinate2WordPos(x, y));
}

TEST_F(BoardTest, AllBoardsUpToElevenByNineHaveCellsOfOneSize) {
    const auto& small = Play(DrawPage({"ABC", "BCA", "BAC", "CBB"})).board();
    // 1408 is 11 cells of 128 units. The scale is made for eleven columns even though this board
    // has only three, which keeps cells the same size from level to level.
    EXPECT_FLOAT_EQ(small.contentScale(), 830.0f / 1408);
    EXPECT_EQ(small.GetMapBoardCenter(), Vector2(192, 256));
    // One cell by two from 1,1 has its middle at 192, 256, which is also the middle of the board
    // and so the origin of the world.
    EXPECT_LT((small.Coordinate2WordPos({1, 1}, 1, 2) - Vector3()).Length(), 0.01f);  // the middle of the rectangle
    // Whole numbers are the middles of cells, so the last column, 2, ends at 2.5.
    EXPECT_TRUE(small.IsWorldPosOnBoard(small.Coordinate2WordPos(2.49f, 0)));
    EXPECT_FALSE(small.IsWorldPosOnBoard(small.Coordinate2WordPos(2.51f, 0)));
}

TEST_F(BoardTest, AFingerOnTheBoardIsTold) {
    auto& board = Play(DrawPage({"ABC", "BCA", "BAC"})).board();
    std::string log;
    auto& bus = *NEventManager::Instance();
    const auto action = bus.Listen<EraseAction>([&](const EraseAction& event) {
        log += ToText(event.eventType) + event.coordinate.ToString() + ToText(event.direction) + " ";
    });
    const auto beside = bus.Listen<InvalidAction>([&](const InvalidAction&) { log += "beside "; });
    // Each step gets a frame of its own, so that down, move and up are seen one after another. The
    // exchange empties the log for the next touch.
    const auto touch = [&](Vector2 from, Vector2 to) {
        Input::Down(0, from);
        Loop::Frames(1);
        Input::Move(0, to);
        Loop::Frames(1);
        Input::Up(0, to);
        Loop::Frames(1);
        return std::exchange(log, {});
    };
    const Vector2 cell = OnScreen(board, 2, 1);
    EXPECT_EQ(touch(cell, cell), "TAP<2,1>NONE ");
    EXPECT_EQ(touch(cell, cell + Vector2{30, 30}), "DRAG<2,1>TOP ");  // both ways: up
    // Sideways wins only when it is the longer way: 31 against 30 is left, while 30 against 30
    // above is up.
    EXPECT_EQ(touch(cell, cell + Vector2{-31, 30}), "DRAG<2,1>LEFT ");
    EXPECT_EQ(touch(OnScreen(board, 3, 1), OnScreen(board, 3, 1)), "beside ");
}

TEST_F(BoardTest, ADragMovesThePieceWithinTwoFrames) {
    auto page = DrawPage({"ABC", "BCA", "BAB"});
    const auto& play = Play(page);
    const auto& piece = PieceAt(play, 1, 0);
    const Vector2 before = PlaceOf(piece), from = OnScreen(play.board(), 1, 0);
    Input::Down(0, from);
    Loop::Frames(1);
    Input::Move(0, from + Vector2{0, 25});
    Loop::Frames(1);  // here it is recognised
    int frames = 0;
    for (; PlaceOf(piece) == before && frames < 10; ++frames) Loop::Frames(1);
    EXPECT_LE(frames, 2);
}

TEST_F(BoardTest, ARefusedSwapGoesBackToItsCells) {
    auto& play = Play(DrawPage({"ABCD", "BCDA", "CDAB"}));
    const auto &a = PieceAt(play, 0, 0), &b = PieceAt(play, 1, 0);
    play.flow().Swap({0, 0}, {1, 0});
    Loop::Frames(10);
    // The pieces are 128 units apart, at 64 and 192. Both must have come a good part of the way
    // before they turn back, so the player sees the attempt.
    EXPECT_GT(PlaceOf(a).x, 100);
    EXPECT_LT(PlaceOf(b).x, 160);
    Loop::Frames(60);
    EXPECT_EQ(PlaceOf(a), Vector2(64, 64));
    EXPECT_EQ(PlaceOf(b), Vector2(192, 64));
}
