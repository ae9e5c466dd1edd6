#pragma once

#include "engine/scene/SceneObject.h"

// Shows an object for as long as the routine runs that holds this. So what takes all touches goes also when the routine
// ends early, by an error or because it is stopped.
class ShownFor {
public:
    explicit ShownFor(const Ref<SceneObject>& shown) : object(shown) { object->SetActive(true); }
    ~ShownFor() {
        if (object) object->SetActive(false);
    }
    ShownFor(const ShownFor&) = delete;
    ShownFor& operator=(const ShownFor&) = delete;

private:
    Ref<SceneObject> object;
};
