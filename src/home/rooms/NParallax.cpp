/*
 * Shifts layers sideways under a finger, lets them glide after a quick swipe and eases them back
 * behind soft bounds. OnTouched marks a touch as its own, the controller's callbacks turn that
 * touch into steps and a final speed V, and OnUpdate spends V once the finger is gone. Steps are
 * counted before a layer's speed is applied, and the x of range.reff decides for all layers how
 * far a step may go. OnWake has to run first, as it fills factor, range.moveSpeed and seen.
 */
#include "home/rooms/NParallax.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Log.h"
#include "engine/draw/Camera.h"
#include "engine/scene/Time.h"
#include "engine/scene/Transform.h"
#include "engine/template/TemplateType.h"
#include "engine/window/Screen.h"

DESCRIBE(NParallaxTrigger) {}
DESCRIBE(NParallax::ParallaxLayer) {
    FIELD(tran);
    OPTIONAL_FIELD(triggers);
    FIELD(moveSpeed);
}
DESCRIBE(NParallax::ParallaxRange) {
    FIELD(reff);
    FIELD(maxX);
    FIELD(minX);
    FIELD(normalMaxX);
    FIELD(normalMinX);
}
DESCRIBE(NParallax) {
    OPTIONAL_FIELD(touch);
    OPTIONAL_FIELD(cam);
    FIELD(layers);
    FIELD(range);
    FIELD(speed);
    FIELD(damping);
    FIELD(momentum);
    FIELD(dpi);
}

void NParallaxTrigger::Play() {
    if (!std::exchange(played, true)) LogInfo("effect play");
}
void NParallaxTrigger::Stop() {
    if (std::exchange(played, false)) LogInfo("effect stop");
}

void NParallax::OnWake() {
    // The ratio is squared: with dpi 129, a screen of density 258 gives 0.5 squared, so a step
    // there is a quarter of the finger's dx.
    factor = std::pow(dpi / Screen::density, 2.0f);
    for (const auto& layer : layers)
        if (layer.tran == range.reff) range.moveSpeed = layer.moveSpeed;
    seen = (cam ? cam->GetView() : Camera::MainView()).Seen();
}

void NParallax::OnStart() {
    if (!touch) return;
    touch->SetMode(TouchController::MODE::UI_MODE);  // the layers are interface themselves
    touch->OnSingleTouchBegan.Add(Bind(this, [this](Vector2 position) { OnSingleTouchBegan(position); }));
    touch->OnSingleTouchMoved.Add(Bind(this, [this](Vector2, float dx, float) { OnSingleTouchMoved(dx); }));
    touch->OnSingleTouchEnd.Add(Bind(this, [this](Vector2 position) { OnSingleTouchEnd(position); }));
}

// If drag stayed set after disabling in mid-touch, OnUpdate would return at once and neither glide
// nor ease back.
void NParallax::OnDisabled() { drag = isTouched = isOurs = false; }

// --- Touches --------------------------------------------------------------------------------------------------------

bool NParallax::TakesDrag(Vector2 way) const { return std::abs(way.x) > std::abs(way.y); }

void NParallax::OnSingleTouchBegan(Vector2 position) {
    // The exchange comes first, so the mark from OnTouched is used up even while this is disabled
    // and cannot pass to a later touch.
    isOurs = std::exchange(isTouched, false) && IsActiveAndEnabled();
    beginMouse = position;
    beginTime = Time::now;
}
void NParallax::OnSingleTouchMoved(float dx) {
    if (!isOurs) return;
    drag = true;
    Move(factor * dx, 0, 0);
}
void NParallax::OnSingleTouchEnd(Vector2 position) {
    if (!std::exchange(isOurs, false)) return;
    drag = false;
    endTime = lerpTime = Time::now;
    V = CalculateMove(beginMouse, position);
}

Vector2 NParallax::CalculateMove(Vector2 begin, Vector2 end) const {
    const bool isMoving =
        std::any_of(layers.begin(), layers.end(), [](const auto& layer) { return layer.moveSpeed != 0 && layer.tran; });
    const auto seconds = static_cast<float>(endTime - beginTime);
    if (!isMoving || seconds <= 0) return {};
    return {(GetWorldPos(end).x - GetWorldPos(begin).x) / seconds, 0};
}

Vector3 NParallax::GetWorldPos(Vector2 pixels) const {
    return cam ? cam->ToWorld(pixels) : PixelsToWorld(Camera::MainView(), pixels);
}

// --- Moving ---------------------------------------------------------------------------------------------------------

// How far they may go of the way: to the bound at the most.
float NParallax::WithinBounds(float step, float min, float max) const {
    const float scale = range.moveSpeed * speed, x = range.reff->LocalPosition().x;
    if (scale == 0) return 0;
    if (pictureWidth > 0) {  // on the widest screens nothing is left to shift
        const float farthest = std::max((pictureWidth - Screen::CanvasSize().x) / 2, 0.0f);
        min = std::max(min, -farthest);
        max = std::min(max, farthest);
    }
    // A step is counted before scaling, hence the division: at x 90 with max 100 and scale 2, a
    // step of 10 would reach 110 and is cut to 5. If x is already past a bound, the step leads
    // back to it.
    if (x + step * scale >= max) step = (max - x) / scale;
    if (x + step * scale <= min) step = (min - x) / scale;
    return step;
}

void NParallax::Move(float dx, float dy, float dz) {
    const float step = WithinBounds(dx, range.minX, range.maxX);
    if (step != dx) V = {};
    for (const auto& layer : layers) {
        if (!layer.tran) continue;
        layer.tran->SetLocalPosition(layer.tran->LocalPosition() + Vector3{step, dy, dz} * (layer.moveSpeed * speed));
        for (const auto& trigger : layer.triggers) {
            const auto rect = trigger ? trigger->sceneObject().FindRect() : nullptr;
            if (!rect) continue;
            const Rect bounds = rect->WorldBounds();
            const bool isSeen =
                bounds.x < seen.Right() && bounds.Right() > seen.x && bounds.y < seen.Top() && bounds.Top() > seen.y;
            isSeen ? trigger->Play() : trigger->Stop();
        }
    }
}

void NParallax::OnUpdate() {
    static constexpr double swipe = 0.3;  // seconds at the most
    if (drag) return;
    // Only a touch shorter than swipe starts a glide. With damping 80, a V.x of 200 falls to 120
    // and then to 40, which no longer exceeds 80 / 2, so the glide ends there.
    if (momentum && endTime - beginTime < swipe && std::abs(V.x) > damping / 2) {
        const float seconds = Time::delta;
        const float speedBefore = V.x;
        Move(V.x * seconds / speed, 0, 0);
        // Move clears V when a bound cuts the step; without this test speedBefore would revive the
        // glide.
        if (V.x != 0)
            V.x = speedBefore > 0 ? std::max(speedBefore - damping, 0.0f) : std::min(speedBefore + damping, 0.0f);
        // Renewed in each gliding frame, so the second that Clamp measures starts when the glide
        // ends.
        lerpTime = Time::now;
    } else {
        V = {};
    }
    if (V.x != 0) return;
    const float x = range.reff->LocalPosition().x;
    if (x > range.normalMaxX) Clamp(range.normalMaxX);
    if (x < range.normalMinX) Clamp(range.normalMinX);
}

// A part of the way in each frame: slowly at first, all of it after a second.
void NParallax::Clamp(float target) {
    const float part = std::clamp(static_cast<float>(Time::now - lerpTime), 0.0f, 1.0f);
    // At x 120 with target 100, half a second in, the reference layer moves by -10 and a layer of
    // half its speed by -5. The way is worked out before the loop, which may move the reference
    // layer too.
    const float way = (target - range.reff->LocalPosition().x) * part;
    for (const auto& layer : layers)
        if (layer.tran)
            layer.tran->SetLocalPosition(layer.tran->LocalPosition() +
                                         Vector3{way * layer.moveSpeed / range.moveSpeed, 0, 0});
}

const NParallax::ParallaxLayer* NParallax::GetLayerByTransform(const Transform& transform) const {
    for (Ref<SceneObject> object = &transform.sceneObject(); object; object = object->Parent())
        for (const auto& layer : layers)
            if (layer.tran == &object->transform()) return &layer;
    return nullptr;
}

void NParallax::CenterTo(const Transform& target) {
    const auto* layer = GetLayerByTransform(target);
    if (!layer || layer->moveSpeed == 0) return;
    const float way =
        transform().WorldToLocal(GetWorldPos(Screen::Size() / 2)).x - transform().WorldToLocal(target.Position()).x;
    // Move multiplies by both speeds, so they are divided out first: a way of -300 at moveSpeed
    // 1.5 and speed 2 is a step of -100. The soft bounds apply here, so OnUpdate has nothing to
    // ease back afterwards.
    Move(WithinBounds(way / (layer->moveSpeed * speed), range.normalMinX, range.normalMaxX), 0, 0);
}
