/*
 * Waits out the delay, then moves `time` between 0 and Length and has the derived class show it.
 */
#include "ui/widgets/TweenerClass.h"

#include <algorithm>

#include "engine/scene/IdleTime.h"
#include "engine/scene/Time.h"
#include "engine/template/TemplateType.h"

DESCRIBE(TweenerClass) {
    FIELD(AnimType);
    FIELD(AnimCoordType);
    FIELD(DurationTime);
    FIELD(DelayTime);
}

void TweenerClass::OnUpdate() {
    if (waited < DelayTime) {
        waited += Time::delta;
        return;
    }
    const float length = Length(), delta = AnimType == ExeType::Once ? Time::delta : IdleTime::delta;
    const bool hasArrived = time >= length;
    if (hasArrived && AnimType == ExeType::Once) return;
    // The end was shown in the update before, so the loop starts again from 0.
    if (hasArrived && AnimType == ExeType::Loop) {
        time = 0;
    } else {
        // The direction changes only at the ends: back at the full length, forward at 0.
        if (hasArrived || time <= 0) isGoingBack = hasArrived;
        time = std::clamp(time + (isGoingBack ? -delta : delta), 0.0f, length);
    }
    Show(time);
}
