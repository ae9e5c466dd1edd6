/*
 * Feeds simulated fingers to the touch controller and to the single gesture recognizers and
 * compares the events they report. The fixture subscribes to the controller's events and writes
 * them down as words; AfterFrame runs one frame and returns what it brought, leaving calls empty
 * for the next step. Input is thus set first and seen by the controller in the following frame.
 * The recognizers need neither controller nor frames: they are called directly with points, and
 * time is set by hand.
 */
#include <gtest/gtest.h>

#include "core/scene/NGestureRecognizer2d.h"
#include "core/scene/TouchController.h"
#include "engine/input/Input.h"
#include "engine/scene/Loop.h"
#include "engine/scene/Time.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"

namespace {

struct Fingers : testing::Test {
    std::string calls;
    TouchController& controller = SceneObject::Create("room").AddComponent<TouchController>();

    Fingers() {
        controller.OnSingleTouchBegan.Add([this](Vector2) { calls += "began "; });
        controller.OnSingleTouchMoved.Add(
            [this](Vector2, float x, float y) { calls += Format("moved {0},{1} ", x, y); });
        controller.OnSingleTouchEnd.Add([this](Vector2) { calls += "ended "; });
        controller.OnMultiTouchBegan.Add([this](Vector2, Vector2) { calls += "began2 "; });
        controller.OnMultiTouchMoved.Add([this](Vector2, Vector2 at) { calls += Format("moved2 {0} ", at.x); });
        controller.OnMultiTouchEnd.Add([this](Vector2, Vector2) { calls += "ended2 "; });
        Loop::Frame(0.02);
    }
    std::string AfterFrame() {
        Loop::Frame(0.02);
        return std::exchange(calls, {});
    }
    ~Fingers() override { Loop::Reset(); }
};

}  // namespace

TEST_F(Fingers, OneAndTwoAreToldApart) {
    Input::Down(0, {10, 10});
    EXPECT_EQ(AfterFrame(), "began ");
    EXPECT_EQ(AfterFrame(), "");
    Input::Move(0, {15, 7});
    // A move is told as the difference from the last position, (10,10) to (15,7), and a resting
    // finger tells nothing.
    EXPECT_EQ(AfterFrame(), "moved 5,-3 ");
    Input::Down(1, {100, 10});
    // A second finger turns the touch into a double one without an end for the single one.
    EXPECT_EQ(AfterFrame(), "began2 ");
    Input::Move(1, {120, 10});
    EXPECT_EQ(AfterFrame(), "moved2 120 ");
    Input::Up(1, {120, 10});
    EXPECT_EQ(AfterFrame(), "ended2 ");
    Input::Move(0, {16, 7});
    // The remaining finger goes on as a single touch without a new beginning, measured from
    // (15,7).
    EXPECT_EQ(AfterFrame(), "moved 1,0 ");
    Input::CancelAll();
    // A cancelled touch brings no end, and the next finger begins afresh.
    EXPECT_EQ(AfterFrame(), "");
    Input::Down(0, {10, 10});
    AfterFrame();
    Input::Up(0, {10, 10});
    EXPECT_EQ(AfterFrame(), "ended ");
}

TEST_F(Fingers, TheInterfaceHidesOnlyTheBeginning) {
    auto& canvas = SceneObject::Create("Canvas").AddComponent<Canvas>();
    // An image stretched over the whole canvas lies under the finger and swallows the beginning of
    // the touch. The end is still reported, so listeners must cope with an end that had no
    // beginning.
    SceneObject::Create("panel", &canvas.sceneObject()).AddComponent<Image>().rect().Stretch();
    AfterFrame();
    Input::Down(0, {10, 10});
    EXPECT_EQ(AfterFrame(), "");
    Input::Up(0, {10, 10});
    EXPECT_EQ(AfterFrame(), "ended ");
    controller.SetMode(TouchController::MODE::UI_MODE);
    Input::Down(0, {10, 10});
    // In UI_MODE the same panel no longer hides the touch.
    EXPECT_EQ(AfterFrame(), "began ");
}

TEST_F(Fingers, TwoScaleAndTurn) {
    float scale = 1, turned = 0;
    controller.OnScaleGesture.Add(
        [&](float factor, float x, float) { scale *= factor, calls += Format("at {0} ", x); });
    controller.OnRotateGesture.Add([&](const RotateGesture& gesture, const std::vector<Touch>& touches) {
        turned += gesture.radians;
        EXPECT_EQ(touches.size(), 2u);
    });
    Input::Down(0, {100, 100});
    Input::Down(1, {200, 100});
    AfterFrame();
    AfterFrame();
    for (const Vector2 at : {Vector2{240, 100}, Vector2{300, 100}}) {
        Input::Move(1, at);
        AfterFrame();
    }
    // The distance goes from 100 to 140 to 200. The step to 140 starts the gesture, so just 200 /
    // 140 is reported.
    EXPECT_NEAR(scale, 200 / 140.0, 1e-4);  // the update in which it began is not told
    EXPECT_EQ(turned, 0);
    for (const Vector2 at : {Vector2{200, 200}, Vector2{100, 200}}) {
        Input::Move(1, at);
        AfterFrame();
    }
    // Seen from the first finger, the second goes from 0 to 45 to 90 degrees. The first half
    // starts the turn, which leaves a quarter of pi.
    EXPECT_NEAR(turned, pi / 4, 1e-4);
    controller.SetEnabled(false);
    scale = 1;
    Input::Move(1, {100, 400});
    AfterFrame();
    // A disabled controller reports nothing, though the finger has moved far.
    EXPECT_EQ(scale, 1);
}

TEST(Gestures2d, AreRecognizedByTheWayOfTheFinger) {
    using Type = NGestureRecognizer2d::GestureType;
    std::string calls;
    const auto note = [&](Type type, Vector2 a, Vector2 b) { calls += Format("{0} {1}-{2} ", ToText(type), a.x, b.x); };
    // Sends the same way to all recognizers step by step: the first point begins, the last one
    // ends, and those between are moves. Two points therefore mean no move at all.
    const auto after = [&](std::vector<Type> types, std::vector<float> way) {
        std::vector<std::unique_ptr<NGestureRecognizer2d>> all;
        for (const Type type : types) all.push_back(NGestureRecognizer2d::CreateGesture(type, note));
        for (const auto& one : all) one->OnTouchBegin({way.front(), 0});
        for (size_t i = 1; i + 1 < way.size(); ++i)
            for (const auto& one : all) one->OnTouchMoved({way[i], 0});
        for (const auto& one : all) one->OnTouchEnd({way.back(), 0});
        return std::exchange(calls, {});
    };
    // 20 is near enough for a tap and far enough for a drag. DRAG comes first, though it is second
    // in the list, because it fires during the move and TAP waits for the end.
    EXPECT_EQ(after({Type::TAP, Type::DRAG}, {5, 25, 25}), "DRAG 5-25 TAP 5-0 ");  // exactly at the threshold
    // Once the finger was 25 away, coming back to the start no longer makes it a tap.
    EXPECT_EQ(after({Type::TAP, Type::DRAG}, {5, 30, 5}), "DRAG 5-30 ");
    // Without any move the drag is recognized at the end.
    EXPECT_EQ(after({Type::DRAG}, {5, 40}), "DRAG 5-40 ");
    // The beginning and each move are told, but not the end at 8.
    EXPECT_EQ(after({Type::SLIDE}, {5, 6, 7, 8}), "SLIDE 5-0 SLIDE 6-0 SLIDE 7-0 ");
    EXPECT_FALSE(NGestureRecognizer2d::CreateGesture(static_cast<Type>(4), note));

    const auto twice = NGestureRecognizer2d::CreateGesture(Type::DOUBLE_TAP, note);
    const auto tap = [&](double at, float x) {
        Time::now = at;
        twice->OnTouchBegin({x, 0});
        twice->OnTouchEnd({x, 0});
        return std::exchange(calls, {});
    };
    EXPECT_EQ(tap(0.1, 5), "");
    // 0.4 seconds and a distance of 15 are within the limits; 0.5 seconds and a distance of 60 are
    // not, as the later taps show.
    EXPECT_EQ(tap(0.5, 20), "DOUBLE_TAP 20-0 ");
    EXPECT_EQ(tap(0.8, 20), "");  // the first of a new pair
    EXPECT_EQ(tap(1.3, 20), "");  // too late, so it begins another
    EXPECT_EQ(tap(1.5, 80), "");  // too far away
    // The tap that was too far away did not begin a pair, or this one, 0.1 seconds later at the
    // same place, would complete it.
    EXPECT_EQ(tap(1.6, 80), "");
    Loop::Reset();
}
