#pragma once

#include "engine/base/Math.h"
#include "ui/widgets/TweenerClass.h"

// Moves its object from one place to another:
//
//     <with.TweenPostion PostionFrom="0,0,0" PostionTo="0,12,0" AnimType="PinpPong" DurationTime="0.5"/>
class TweenPostion : public TweenerClass {
    DESCRIBED(TweenPostion, TweenerClass)

private:
    Vector3 PostionFrom, PostionTo;  // of the rectangle from its anchors, or in the world

    void Show(float seconds) override;
};

// Turns its object, always towards larger angles at first.
class TweenRotation : public TweenerClass {
    DESCRIBED(TweenRotation, TweenerClass)

private:
    Vector3 RotationFrom, RotationTo;  // degrees

    float Length() const override;
    void Show(float seconds) override;
};
