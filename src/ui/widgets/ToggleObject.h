#pragma once

#include "engine/scene/Component.h"

class Toggle;

// Shows an object while the toggle beside it is on: the page of a tab.
class ToggleObject : public Component {
    DESCRIBED(ToggleObject, Component)

private:
    Ref<SceneObject> Target;
    bool IsReverse = false;  // shows it while the toggle is off

    void OnWake() override;
};
