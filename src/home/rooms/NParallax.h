#pragma once

#include <vector>

#include "core/scene/TouchController.h"
#include "engine/ui/Pointers.h"

class Camera;

// Marks a part of a layer, and notes whether it can be seen while the layers move.
class NParallaxTrigger : public Component {
    DESCRIBED(NParallaxTrigger, Component)

public:
    void Play();
    void Stop();

private:
    bool played = false;
};

// A finger shifts layers to the sides, each at a speed of its own. After a swipe they glide on; behind soft bounds they
// ease back. Only touches that begin on its own object count, whatever else lies on the screen, and a shift is no tap.
class NParallax : public Component, public PointerDragHandler {
    DESCRIBED(NParallax, Component)

public:
    struct ParallaxLayer {
        RECORD(ParallaxLayer)
        Ref<Transform> tran;
        std::vector<Ref<NParallaxTrigger>> triggers;
        float moveSpeed = 1;
    };
    // Of the reference layer's local x.
    struct ParallaxRange {
        RECORD(ParallaxRange)
        Ref<Transform> reff;
        float maxX = 0, minX = 0;              // hard
        float normalMaxX = 0, normalMinX = 0;  // soft
        float moveSpeed = 1;                   // that layer's
    };

    void LimitTo(float width) { pictureWidth = width; }  // no edge of such a picture comes into view
    void Move(float dx, float dy, float dz);
    void CenterTo(const Transform& target);

private:
    Ref<TouchController> touch;
    Ref<Camera> cam;  // none: what shows the screen
    std::vector<ParallaxLayer> layers;
    ParallaxRange range;
    float pictureWidth = 0;  // 0: the bounds alone count
    float speed = 1;
    float damping = 80;  // units a second that a glide loses in each frame
    bool momentum = true;
    float dpi = 129;  // of a screen on which a finger moves them as far as itself

    bool isTouched = false, isOurs = false;  // a finger has just come down here; it is this touch
    bool drag = false;
    Vector2 beginMouse, V;
    double beginTime = 0, endTime = 0, lerpTime = 0;
    float factor = 1;
    Rect seen;  // by the camera, when this woke

    void OnWake() override;
    void OnStart() override;
    void OnUpdate() override;
    void OnDisabled() override;
    void OnTouched(const PointerEvent&) override { isTouched = true; }
    bool TakesDrag(Vector2 way) const override;
    void OnDrag(const PointerEvent&) override {}  // the touches tell more

    void OnSingleTouchBegan(Vector2 position);
    void OnSingleTouchMoved(float dx);
    void OnSingleTouchEnd(Vector2 position);
    Vector2 CalculateMove(Vector2 begin, Vector2 end) const;
    Vector3 GetWorldPos(Vector2 pixels) const;
    float WithinBounds(float step, float min, float max) const;
    void Clamp(float target);
    const ParallaxLayer* GetLayerByTransform(const Transform& transform) const;
};
