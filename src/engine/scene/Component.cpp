/*
 * Switches components on and off and queues them for destruction.
 */
#include "engine/scene/Component.h"

#include "engine/scene/Loop.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Transform.h"

DESCRIBE(Component) {}

Transform& Component::transform() const { return object->transform(); }

void Component::SetEnabled(bool enabled) {
    if (enabled == isEnabled) return;
    isEnabled = enabled;
    // Without an object only the flag is kept.
    if (!object) return;
    transform().OnComponentsChanged();
    if (enabled)
        object->Enable(*this);
    else
        object->Disable(*this);
}

void Component::Destroy() {
    // Further calls do nothing, so a component is queued only once.
    if (std::exchange(isDestroying, true)) return;
    Loop::destroyedComponents.push_back(this);
}
