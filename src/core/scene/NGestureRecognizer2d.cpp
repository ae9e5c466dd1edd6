/*
 * Turns the touches of one finger into taps, double taps, drags or slides. CreateGesture picks the
 * class; its caller then feeds it begin, move and end, and DoRecognized reports the result. Apart
 * from the slide, the gestures build on FromStart, whose flag is set at touch down and cleared
 * once the gesture has failed or been reported.
 */
#include "core/scene/NGestureRecognizer2d.h"

#include <utility>

#include "engine/scene/Time.h"

namespace {

float Distance(Vector2 a, Vector2 b) { return (a - b).Length(); }
float Threshold() { return static_cast<float>(NGestureRecognizer2d::MoveThreshold); }

// Something that depends on where the finger came down.
class FromStart : public NGestureRecognizer2d {
public:
    using NGestureRecognizer2d::NGestureRecognizer2d;
    void OnTouchBegin(Vector2 position) override {
        tapBegin = position;
        recognizing = true;
    }

protected:
    bool recognizing = false;
    Vector2 tapBegin;
};

class NGestureTap : public FromStart {
public:
    using FromStart::FromStart;

    void OnTouchMoved(Vector2 position) override {
        // A finger that strays too far spoils the tap for good, even if it comes back.
        if (Distance(position, tapBegin) > Threshold()) recognizing = false;
    }
    void OnTouchEnd(Vector2 position) override {
        OnTouchMoved(position);
        // Clearing the flag first means that a second end without a new begin reports nothing.
        if (std::exchange(recognizing, false)) OnTapped(tapBegin);
    }

protected:
    virtual void OnTapped(Vector2 start) { DoRecognized(start); }
};

class NGestureDoubleTap : public NGestureTap {
public:
    using NGestureTap::NGestureTap;

protected:
    void OnTapped(Vector2 start) override {
        // If the threshold were 0.5, taps at 10.0 and 10.3 would make a pair, and one at 10.4
        // would begin the next.
        if (Time::now - lastTapTime >= DoubleTapThreshold) {
            lastTap = start;
            lastTapTime = Time::now;
            return;
        }
        lastTapTime = never;  // one that was too far away does not begin a new pair either
        if (Distance(lastTap, start) <= Threshold()) DoRecognized(start);
    }

private:
    // Works as long ago only while DoubleTapThreshold is at most 1 and the time is not negative.
    static constexpr double never = -1;
    Vector2 lastTap;
    double lastTapTime = never;  // of a tap that waits for its second
};

class NGestureDrag : public FromStart {
public:
    using FromStart::FromStart;

    void OnTouchMoved(Vector2 position) override {
        if (!recognizing || Distance(position, tapBegin) < Threshold()) return;
        // One report per touch; later moves are ignored until the next begin.
        recognizing = false;
        DoRecognized(tapBegin, position);
    }
    void OnTouchEnd(Vector2 position) override {
        // A quick swipe may end without a move that went far enough, so the last position is
        // tested too.
        OnTouchMoved(position);
        recognizing = false;
    }
};

class NGestureSlide : public NGestureRecognizer2d {
public:
    using NGestureRecognizer2d::NGestureRecognizer2d;
    // Reports at once and at each move, with no threshold.
    void OnTouchBegin(Vector2 position) override { DoRecognized(position); }
    void OnTouchMoved(Vector2 position) override { DoRecognized(position); }
    void OnTouchEnd(Vector2) override {}
};

}  // namespace

std::unique_ptr<NGestureRecognizer2d> NGestureRecognizer2d::CreateGesture(GestureType type,
                                                                          GestureRecognized onRecognized) {
    switch (type) {
        case GestureType::TAP:
            return std::make_unique<NGestureTap>(type, std::move(onRecognized));
        case GestureType::DOUBLE_TAP:
            return std::make_unique<NGestureDoubleTap>(type, std::move(onRecognized));
        case GestureType::DRAG:
            return std::make_unique<NGestureDrag>(type, std::move(onRecognized));
        case GestureType::SLIDE:
            return std::make_unique<NGestureSlide>(type, std::move(onRecognized));
    }
    // Reached only for a value outside the cases above; the caller gets a null pointer.
    return {};
}
