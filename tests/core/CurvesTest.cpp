/*
 * Checks curves against values that can be worked out by hand, and the rolling number by the
 * frames it takes and the text it shows. The curve tests need no scene. NumberAnim moves with each
 * Update by the frame time, which its fixture fixes at a sixtieth of a second, so seconds can be
 * counted as frames.
 */
#include <gtest/gtest.h>

#include "core/numbers/Curves.h"
#include "core/text/NumberAnim.h"
#include "engine/scene/Loop.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Time.h"
#include "engine/ui/Text.h"

TEST(Curves, BezierCurvesStartAndEndWhereTheyShould) {
    const Vector3 start{1, 2}, control{3, 5}, end{7, 1, 4};
    const QuadraticBezierCurve quadratic(start, control, end);
    EXPECT_EQ(quadratic.GetPosition(0), start);
    EXPECT_EQ(quadratic.GetPosition(1), end);
    // A quadratic curve leaves its start with twice the way to the control point, here (4, 6, 0);
    // a cubic one arrives with three times the way from its last control point.
    EXPECT_EQ(quadratic.GetTangent(0), (control - start) * 2);
    const CubicBezierCurve cubic(start, control, {0, 1}, end);
    EXPECT_EQ(cubic.GetPosition(0), start);
    EXPECT_EQ(cubic.GetPosition(1), end);
    EXPECT_EQ(cubic.GetTangent(1), (end - Vector3{0, 1}) * 3);
}

TEST(Curves, SplinesRunThroughTheirPoints) {
    SimpleSpline spline;
    for (const Vector3& point : {Vector3{0, 0}, Vector3{2, 2}, Vector3{4, 0}}) spline.AddPoint(point);
    EXPECT_EQ(spline.Interpolate(0.5f), (Vector3{2, 2}));
    EXPECT_EQ(spline.Interpolate(1), (Vector3{4, 0}));
    // A quarter of the way is the middle of the first segment. That is (1, 1) plus an eighth of
    // the difference of the tangents, (1, 1) at the first point and (2, 0) at the second.
    EXPECT_EQ(spline.Interpolate(0.25f), (Vector3{0.875f, 1.125f}));
    spline.AddPoint({0, 0});  // closed: it leaves the first point as it comes back to it
    // Closing turns the first tangent into half the way from (4, 0) to (2, 2), which is (-1, 1),
    // and so the middle moves from 0.875 to 0.625.
    EXPECT_EQ(spline.Interpolate(0, 0.5f), (Vector3{0.625f, 1.125f}));
}

namespace {
struct NumberAnimTest : testing::Test {
    NumberAnim number{NumberAnim::IncType::VALUE, "###,###", 0, 4294967295.0, 0};
    NumberAnimTest() { Time::delta = 1 / 60.0f; }
    // Counts the updates until the number arrives; it is 0 if the number is there already.
    int FramesTo(double target) {
        number.ChangeTo(target);
        int frames = 0;
        for (; number.InChange(); ++frames) number.Update();
        return frames;
    }
};
}  // namespace

TEST_F(NumberAnimTest, RollsFasterAndFaster) {
    EXPECT_NEAR(FramesTo(100), 0.18 * 60, 1);
    // A thousand times the distance takes about six times as long, 69 frames instead of 11.
    EXPECT_NEAR(FramesTo(100100), 1.15 * 60, 1);
    EXPECT_EQ(FramesTo(-5), FramesTo(100100));
    number.SetIncMode(NumberAnim::IncMode::NORMAL);
    number.SetSpeed(60);
    // At 60 a second the 30 that are left take half a second, or 30 frames.
    EXPECT_NEAR(FramesTo(100100 - 30), 30, 1);
}

TEST_F(NumberAnimTest, TellsItsReceiverOnceAndKeepsItsLabel) {
    auto& label = SceneObject::Create("label").AddComponent<Text>();
    int arrivals = 0;
    number.AddUIText(&label);
    EXPECT_EQ(label.GetText(), "0");
    // The 1 is handed back to the receiver, so arrivals grows by one with each call.
    number.SetReceiver([&](const std::any& by) { arrivals += std::any_cast<int>(by); }, 1);
    number.ChangeDelta(5);
    number.ChangeDelta(5);
    number.Update();
    // The new maximum also limits the 5000 that follows, so the number stops at 1,000. Targets
    // replaced on the way do not count as arrivals.
    number.MaxSet(1000);
    number.ChangeTo(5000);
    while (number.InChange()) number.Update();
    number.Update();
    EXPECT_EQ(arrivals, 1);
    EXPECT_EQ(label.GetText(), "1,000");
    FramesTo(1000);  // it is there already
    EXPECT_EQ(arrivals, 2);
    number.ChangeTo(7);
    // Jumps to the target without any update.
    number.End();
    EXPECT_EQ(label.GetText(), "7");
    Loop::Reset();
}

TEST(NumberAnim, ShowsNumbersAndTimes) {
    using enum NumberAnim::IncType;
    // Values are rounded, 1234.5 to 1,235, but times are cut, 59.9 to 59S. Times show at most two
    // units: 90001 seconds are a day, an hour and a second, and the second is dropped.
    const struct {
        NumberAnim::IncType type;
        const char* format;
        double value;
        const char* text;
    } cases[] = {
        {VALUE, "###,###", 0, "0"},
        {VALUE, "###,###", 1234567, "1,234,567"},
        {VALUE, "###,###", 1234.5, "1,235"},
        {VALUE, "x#,##0", 1500, "x1,500"},
        {VALUE, "x#,##0", 0, "x0"},
        {VALUEwithMAX, "###,###", 0, "0 / 2,000"},
        {TIME, "", 90001, "1D 1H"},
        {TIME, "", 3600, "1H 0M"},
        {TIME, "", 60, "1M 0S"},
        {TIME, "", 59.9, "59S"},
        {TIME, "", -3, "-3S"},
        {NONE, "", 5, ""},
    };
    for (const auto& [type, format, value, text] : cases)
        EXPECT_EQ(NumberAnim(type, format, 0, 2000, value).ToString(), text);
}
