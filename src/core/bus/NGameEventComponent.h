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

    template <class T, class Handler>
    std::shared_ptr<NEventListener> Listen(Handler handler) {
        return Add(EventHandler<T>(std::move(handler)), this);
    }
    template <class T, class Producer>
    std::shared_ptr<NEventListener> DefineProperty(Producer producer) {
        return Add(PropertyProducer<T>(std::move(producer)), this);
    }
    std::shared_ptr<NEventListener> Add(const NEventFunction& function, Ref<Object> owner);

    template <class T>
    void NotifyProperty() {
        NotifyProperty(eventClass<T>);
    }
    void NotifyProperty(const NEventClass& type);
    template <class T>
    void Send(const T& event) {
        Send(eventClass<T>, event);
    }
    template <class T>
    void Send() {
        Send(eventClass<T>, T::Empty());
    }
    void Send(const NEventClass& type, const NGameEvent& event);

    void RemoveListener(const std::shared_ptr<NEventListener>& listener);
    void ClearListeners();
    bool IsRunTimeOnly() const override { return true; }

private:
    void OnDestroyed() override { ClearListeners(); }

    std::vector<std::shared_ptr<NEventListener>> listeners;
    Ref<NEventManager> eventManager;  // gone only while the game ends
};

template <class T>
T& NBehaviourBase::Create() {
    return sceneObject().AddComponent<T>();
}
