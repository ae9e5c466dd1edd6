/*
 * Passes events, property notices and registrations on to the bus, keeping a handle for each
 * listener registered here so that all of them can be withdrawn together.
 */
#include "core/bus/NGameEventComponent.h"

DESCRIBE(NGameEventComponent) {}

NGameEventComponent& NGameEventComponent::Create(SceneObject& object, Ref<NEventManager> manager) {
    if (const auto known = object.GetComponent<NGameEventComponent>()) {
        // A component that was not made here may have no manager yet, so it gets the default one.
        // One that has a manager keeps it, whatever the caller passes.
        if (!known->eventManager) known->eventManager = NEventManager::Instance();
        return *known;
    }
    auto& made = object.AddComponent<NGameEventComponent>();
    made.eventManager = manager ? manager : NEventManager::Instance();
    return made;
}

std::shared_ptr<NEventListener> NGameEventComponent::Add(const NEventFunction& function, Ref<Object> owner) {
    return listeners.emplace_back(eventManager->Add(function, owner));
}
void NGameEventComponent::NotifyProperty(const NEventClass& type) {
    if (eventManager) eventManager->NotifyProperty(type);
}
void NGameEventComponent::Send(const NEventClass& type, const NGameEvent& event) {
    if (eventManager) eventManager->Send(type, event);
}

void NGameEventComponent::RemoveListener(const std::shared_ptr<NEventListener>& listener) {
    if (eventManager) eventManager->RemoveListener(listener);
    std::erase(listeners, listener);
}

void NGameEventComponent::ClearListeners() {
    if (eventManager)
        for (const auto& listener : listeners) eventManager->RemoveListener(listener);
    // Emptying the list makes a repeated call harmless: the destructor clears again after
    // OnDestroyed has done so.
    listeners.clear();
}
