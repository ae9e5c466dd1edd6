#pragma once

#include "engine/base/Math.h"
#include "engine/scene/SceneObject.h"

class Image;

// Darkens all that lies below one dialog. When another dialog wants that, the dark fades from one place to the other.
class DimMask {
public:
    void Use(Image& image, float opacity);                    // the scene's own; a copy of it helps with fading
    void Cover(Vector2 lowerLeft, Vector2 upperRight) const;  // how far it reaches beyond its layer
    // Right below that dialog, within so many seconds; none: nowhere.
    void LieBelow(Ref<SceneObject> dialog, float seconds);
    void Fade();  // once a frame

private:
    struct Shade {
        Ref<Image> image;
        Ref<SceneObject> dialog;
        float goal = 0;
        float speed = 0;  // of its opacity, a second
        float wait = 0;   // seconds until it fades

        void FadeTo(float opacity, float seconds);
        void Linger(float seconds);
        void Fade();
        void Place() const;
    };
    Shade shown, leaving;
    float opacity = 0;
    bool isExchanged = false;  // the two take turns; else one comes or goes
};
