#pragma once

#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/Component.h"

// A plane above its shadow. It lies on the effects of planes; the recipes move the effect, this turns and lifts what is
// in it.
class NErasePlaneElement : public Component {
    DESCRIBED(NErasePlaneElement, Component)

public:
    void Rest(float angle);          // on the ground
    void Turn(float degrees);        // counter-clockwise from the x axis
    void PlayLaunch();               // shakes itself off
    void SetShadow(float duration);  // rises, and is down again at the end of such a flight

private:
    void Lift(float part);

    Ref<SceneObject> main, shadow;
};
