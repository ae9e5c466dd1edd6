/*
 * Computes the position or rotation for a given time; the base class runs the clock and calls
 * Show. A move ends at DurationTime, but a turn can take a shorter or longer time, so
 * TweenRotation has its own Length.
 */
#include "ui/widgets/TweenPostion.h"

#include <algorithm>

#include "engine/scene/SceneObject.h"
#include "engine/scene/Transform.h"
#include "engine/template/TemplateType.h"

DESCRIBE(TweenPostion) {
    FIELD(PostionFrom);
    FIELD(PostionTo);
}
DESCRIBE(TweenRotation) {
    FIELD(RotationFrom);
    FIELD(RotationTo);
}

void TweenPostion::Show(float seconds) {
    // Without a duration the object stands at its end at once.
    const Vector3 place = Lerp(PostionFrom, PostionTo, DurationTime > 0 ? seconds / DurationTime : 1);
    if (AnimCoordType == CoordinateType::World)
        transform().SetPosition(place);
    else
        sceneObject().MakeRect().SetAnchoredPosition(place);
}

// Each angle moves by the difference of the two in DurationTime. Towards a smaller one it goes on over 360.
static float Way(float from, float to) { return to >= from ? to - from : 360 + std::fmod(to - from, 360.0f); }

float TweenRotation::Length() const {
    float longest = 0;
    for (const auto axis : {&Vector3::x, &Vector3::y, &Vector3::z}) {
        const float from = RotationFrom.*axis, to = RotationTo.*axis;
        // From 10 to 0 the way is 350 at a speed of 10 per DurationTime, so it takes 35 times as
        // long. Equal angles are skipped, as they would divide by zero.
        if (from != to) longest = std::max(longest, Way(from, to) / std::abs(to - from));
    }
    return longest * DurationTime;
}

void TweenRotation::Show(float seconds) {
    const float part = DurationTime > 0 ? seconds / DurationTime : 1;
    Vector3 angles = RotationFrom;
    for (const auto axis : {&Vector3::x, &Vector3::y, &Vector3::z}) {
        const float from = RotationFrom.*axis, to = RotationTo.*axis;
        // Axes can arrive at different times; the min stops each at its own end while the slowest
        // goes on.
        angles.*axis += std::min(std::abs(to - from) * part, Way(from, to));
    }
    Quaternion rotation = Quaternion::Euler(angles);
    if (AnimCoordType == CoordinateType::World)
        for (auto above = transform().Parent(); above; above = above->Parent())
            rotation = above->LocalRotation().Inverse() * rotation;
    transform().SetLocalRotation(rotation);
}
