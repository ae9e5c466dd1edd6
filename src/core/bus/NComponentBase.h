#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>

#include "core/bus/NEventListener.h"
#include "engine/scene/Component.h"

class ClipPlayer;
class NGameEventComponent;
class RectTransform;

// The root of the game's components. It gives each one its door to the event bus:
//
//     Listen(&NCommonPromptLayer::ShowTip);  // void ShowTip(const PromptShowTip& event)
//     Send(PlaySound::Create("ui_open"));
//
// Listeners end with the component.
class NBehaviourBase : public Component {
    DESCRIBED(NBehaviourBase, Component)

public:
    NGameEventComponent& GetEventComp();
    template <class T>
    T& Create();  // another component on the same object

protected:
    template <class Owner, class T>
    void Listen(void (Owner::*handler)(const T&)) {
        auto* self = static_cast<Owner*>(this);
        Listen<T>([self, handler](const T& event) { (self->*handler)(event); });
    }
    template <class T, class Handler>
    void Listen(Handler handler) {
        Add(EventHandler<T>(std::move(handler)));
    }
    template <class T, class Producer>
    void DefineProperty(Producer producer) {
        Add(PropertyProducer<T>(std::move(producer)));
    }
    template <class T>
    void NotifyProperty() {
        NotifyProperty(eventClass<T>);
    }
    template <class T>
    void Send(const T& event) {
        Send(eventClass<T>, event);
    }
    template <class T>
    void Send() {
        Send(eventClass<T>, T::Empty());
    }

private:
    void Add(const NEventFunction& function);
    void NotifyProperty(const NEventClass& type);
    void Send(const NEventClass& type, const NGameEvent& event);

    Ref<NGameEventComponent> eventComp;
};

class NComponentBase : public NBehaviourBase {
    DESCRIBED(NComponentBase, NBehaviourBase)

public:
    // The level's speed factor while one is played: what must keep its pace on the clock divides by it.
    static float timeScale;

    Ref<RectTransform> rectTransfrom() const;
    void StopAllAnimation();

    // Plays a clip of its object, stopping the others, and calls back when its time is over, never when the
    // object is inactive. A missing clip calls back at once. Returns the seconds until then.
    float PlayAnimation(std::string_view name, std::function<void()> callback = {}, bool customTimescale = false);

    // Buttons below the root that are named like one of this class's HANDLERs call it when they are clicked. What is
    // inactive now is left out, with all below it.
    void BindBtns(SceneObject& root);

    void NLog(const std::string& message) const;
    void NError(const std::string& message) const;
    void DEBUG_INFO(const std::string& key, const std::string& value);
};
