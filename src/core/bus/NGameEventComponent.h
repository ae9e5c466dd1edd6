#pragma once

#include "core/bus/NComponentBase.h"
#include "core/bus/NEventManager.h"

// The bus as one scene object sees it: it remembers the listeners registered through it, and removes them
// when the object is destroyed. At most one on each object.
class NGameEventComponent : public Component {
    DESCRIBED(NGameEventComponent, Component)

public:
    ~NGameEventComponent() override { ClearListeners(); }  // also on an object that never woke

    // The object's event component, made when it has none. Without a manager it uses the default one.
    static NGameEventComponent& Create(SceneObject& object, Ref<NEventManager> manager = {});

    template <class T>
    std::shared_ptr<NEventListener> Listen(std::function<void(const T&)> handler) {
        return Remember(eventManager->Listen<T>(std::move(handler)));
    }
    template <class T>
    std::shared_ptr<NEventListener> DefineProperty(std::function<std::optional<T>()> producer) {
        return Remember(eventManager->ObserveListen<T>(std::move(producer)));
    }
    template <class T>
    void NotifyProperty() {
        if (eventManager) eventManager->NotifyProperty<T>();
    }
    template <class T>
    void Send(const T& event) {
        if (eventManager) eventManager->Send(event);  // gone only while the game ends
    }
    template <class T>
    void Send() {
        Send(T::Empty());
    }
    void RemoveListener(const std::shared_ptr<NEventListener>& listener);
    void ClearListeners();
    bool IsRunTimeOnly() const override { return true; }

private:
    std::shared_ptr<NEventListener> Remember(std::shared_ptr<NEventListener> listener);
    void OnDestroyed() override { ClearListeners(); }

    std::vector<std::shared_ptr<NEventListener>> listeners;
    Ref<NEventManager> eventManager;
};

template <class T>
T& NBehaviourBase::Create() {
    return sceneObject().AddComponent<T>();
}
template <class Owner, class T>
void NBehaviourBase::Listen(void (Owner::*handler)(const T&)) {
    auto* self = static_cast<Owner*>(this);
    GetEventComp().Listen<T>(Bind(self, [self, handler](const T& event) { (self->*handler)(event); }));
}
template <class T, class Handler>
void NBehaviourBase::Listen(Handler handler) {
    GetEventComp().Listen<T>(Bind(this, std::move(handler)));
}
template <class T, class Producer>
void NBehaviourBase::DefineProperty(Producer producer) {
    GetEventComp().DefineProperty<T>(
        Bind(this, [producer = std::move(producer)]() -> std::optional<T> { return producer(); }));
}
template <class T>
void NBehaviourBase::NotifyProperty() {
    GetEventComp().NotifyProperty<T>();
}
template <class T>
void NBehaviourBase::Send(const T& event) {
    GetEventComp().Send(event);
}
template <class T>
void NBehaviourBase::Send() {
    GetEventComp().Send<T>();
}
