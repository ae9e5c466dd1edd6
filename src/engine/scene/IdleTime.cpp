#include "engine/scene/IdleTime.h"

#include <utility>

#include "engine/draw/Drawing.h"
#include "engine/input/Input.h"
#include "engine/scene/Time.h"

static constexpr double trial = 2;  // seconds after which it is tried again whether all else stands still

void IdleTime::Advance() {
    static constexpr float step = 0.052f;  // seconds: every third frame of sixty, every second of thirty
    if (!Input::touches.empty()) smoothUntil = Time::real + trial;
    waiting += Time::delta;
    sinceStep += Time::realDelta;
    const bool isBetween = sinceStep + Time::realDelta / 4 < step;  // frames come a little early and late
    delta = 0;
    if (Drawing::hasWindow && isBetween && Time::real >= smoothUntil) return;
    delta = std::exchange(waiting, 0.0f);
    sinceStep = 0;
}

void IdleTime::Drawn(bool isNew) {
    if (sinceStep == 0) return;
    moved = isNew ? moved + 1 : 0;
    if (moved < 2) return;  // a clock may have gone on by a second
    moved = 0;
    smoothUntil = Time::real + trial;
}

void IdleTime::Reset() { delta = waiting = sinceStep = 0, smoothUntil = 0, moved = 0; }
