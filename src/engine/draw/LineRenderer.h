#pragma once

#include <vector>

#include "engine/draw/Renderer.h"
#include "engine/draw/Sprite.h"

// A line through points. Width and colour change evenly from its start to its end.
class LineRenderer : public Renderer {
    DESCRIBED(LineRenderer, Renderer)

public:
    std::vector<Vector2> points;
    bool isInWorld = false;  // the points are places in the world, not relative to the object
    bool isClosed = false;   // the end joins the start
    float startWidth = 4, endWidth = 4;
    Color startColor, endColor;
    Ref<Sprite> sprite;  // stretched along the whole line

    void Draw(DrawList& list) override;
};

// What a moving object leaves behind it.
class TrailRenderer : public Renderer {
    DESCRIBED(TrailRenderer, Renderer)

public:
    float lifetime = 0.5f;                // scaled seconds until a place is forgotten
    float startWidth = 20, endWidth = 0;  // at the object and at the end, in its own units
    Color startColor, endColor{1, 1, 1, 0};
    Ref<Sprite> sprite;      // stretched from the object to the end
    float shortestStep = 4;  // units between two places that it keeps
    bool isEmitting = true;

    void Clear() { places.clear(); }  // for one that was put elsewhere
    void Draw(DrawList& list) override;

private:
    struct Place {
        Vector2 at;
        double time;
    };
    std::vector<Place> places;  // in the world, the oldest first
    void OnEnabled() override { Clear(); }
    void OnLateUpdate() override;
};
