/*
 * Feeds the first two live touches of a frame to the gestures that still exist.
 * GestureHost::OnUpdate passes them to Follow, which keeps the state and leaves the measuring to
 * Start and Continue. Each update tells only the change since the last one, so listeners have to
 * add up.
 */
#include "engine/input/Gestures.h"

#include <algorithm>
#include <cmath>

#include "engine/input/Input.h"
#include "engine/scene/SceneObject.h"

DESCRIBE(GestureHost) {}

constexpr float smallestScale = 0.05f;  // of the distance at the start
constexpr float smallestTurn = 5 * pi / 180;

void Gesture::Follow(const Vector2* fingers) {
    if (!fingers) {
        isTouched = false;
        if (state == GestureState::Possible) return;
        state = GestureState::Ended;
        onUpdated(*this);
        state = GestureState::Possible;
        return;
    }
    focus = (fingers[0] + fingers[1]) / 2;
    const Vector2 apart = fingers[1] - fingers[0];
    // The first frame with both fingers only sets the measure to compare with; nothing is reported
    // yet.
    if (!std::exchange(isTouched, true)) return Start(apart);
    if (!Continue(apart)) return;
    state = state == GestureState::Possible ? GestureState::Began : GestureState::Executing;
    onUpdated(*this);
}

void ScaleGesture::Start(Vector2 apart) { distance = std::max(apart.Length(), 1.0f); }
bool ScaleGesture::Continue(Vector2 apart) {
    const float now = std::max(apart.Length(), 1.0f);
    // While it returns false, distance stays as Start set it, so slow movement adds up: from 200
    // pixels it begins near 190 or 210.
    if (state == GestureState::Possible && std::abs(now / distance - 1) < smallestScale) return false;
    multiplier = now / std::exchange(distance, now);
    return true;
}

void RotateGesture::Start(Vector2 apart) { angle = std::atan2(apart.y, apart.x); }
bool RotateGesture::Continue(Vector2 apart) {
    // The remainder takes the short way round: from 179 to -179 degrees is a turn by 2, not by
    // -358.
    const float now = std::atan2(apart.y, apart.x), turned = std::remainder(now - angle, 2 * pi);
    if (state == GestureState::Possible && std::abs(turned) < smallestTurn) return false;
    radians = turned;
    angle = now;
    return true;
}

static Ref<GestureHost> host;

Ref<GestureHost> GestureHost::Instance() { return host; }
GestureHost& GestureHost::Make() {
    if (!host) host = &SceneObject::Create("GestureHost").AddComponent<GestureHost>();
    return *host;
}

void GestureHost::OnUpdate() {
    Vector2 fingers[2];
    int count = 0;
    for (const Touch& touch : Input::touches)
        if (count < 2 && touch.phase != TouchPhase::Ended && touch.phase != TouchPhase::Canceled)
            fingers[count++] = touch.position;
    // By index, since a listener may Add a gesture meanwhile, which can move the vector's memory.
    for (size_t i = 0; i < gestures.size(); ++i)
        if (const auto gesture = gestures[i].lock()) gesture->Follow(count == 2 ? fingers : nullptr);
    std::erase_if(gestures, [](const auto& gesture) { return gesture.expired(); });
}

void GestureHost::OnDisabled() {
    for (size_t i = 0; i < gestures.size(); ++i)
        if (const auto gesture = gestures[i].lock()) gesture->Follow(nullptr);
}
