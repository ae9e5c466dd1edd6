#pragma once

#include "engine/base/Enum.h"
#include "engine/scene/Component.h"

// A motion that a template sets up: once, again and again, or to and fro.
class TweenerClass : public Component {
    DESCRIBED(TweenerClass, Component)

protected:
    NESTED_ENUM(CoordinateType, Local, World)
    CoordinateType AnimCoordType = CoordinateType::Local;
    float DurationTime = 1;  // seconds

    virtual float Length() const { return DurationTime; }  // seconds until it arrives
    virtual void Show(float seconds) = 0;                  // its picture at that time
    void OnStart() override { Show(0); }
    void OnUpdate() override;

private:
    NESTED_ENUM(ExeType, Once, Loop, PinpPong)
    ExeType AnimType = ExeType::Once;
    float DelayTime = 0;  // seconds before it begins
    float waited = 0, time = 0;
    bool isGoingBack = false;
};
