#pragma once

#include "engine/draw/RenderTexture.h"
#include "engine/scene/Component.h"

// What the screen has shown fades away above the scene that takes its place.
class Dissolve : public Component {
    DESCRIBED(Dissolve, Component)

public:
    static void Begin();  // before the old scene goes

private:
    Ref<RenderTexture> photo;

    void OnUpdate() override;
    void OnDestroyed() override;
};
