#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>

#include "engine/scene/Component.h"

class ClipPlayer;
class NGameEventComponent;
class RectTransform;

// The root of the game's components. It gives each one its door to the event bus:
//
//     Listen(&NCoinLabel::OnCoin);          // void OnCoin(const Coin& event)
//     Send(PlaySound::Create("ui_open"));
//
// Listeners end with the component; the templates are in core/NGameEventComponent.h.
class NBehaviourBase : public Component {
    DESCRIBED(NBehaviourBase, Component)

public:
    NGameEventComponent& GetEventComp();
    template <class T>
    T& Create();  // another component on the same object

protected:
    template <class Owner, class T>
    void Listen(void (Owner::*handler)(const T&));
    template <class T, class Handler>
    void Listen(Handler handler);
    template <class T, class Producer>
    void DefineProperty(Producer producer);
    template <class T>
    void NotifyProperty();
    template <class T>
    void Send(const T& event);
    template <class T>
    void Send();

private:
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
