/*
 * Gives components their way to the event bus, and helpers for clips, buttons and log lines.
 * Listening, notifying and sending all go through the NGameEventComponent that GetEventComp
 * fetches on first use and keeps. Clips and buttons are found by name, so names in the scene have
 * to match those in the code.
 */
#include "core/bus/NComponentBase.h"

#include <set>

#include "core/bus/DebugSetValue.h"
#include "core/bus/NGameEventComponent.h"
#include "core/time/BehaviourExt.h"
#include "core/time/NTimeUtils.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/base/Log.h"
#include "engine/scene/Transform.h"
#include "engine/ui/Button.h"

DESCRIBE(NBehaviourBase) {}
DESCRIBE(NComponentBase) {}

float NComponentBase::timeScale = 1;

NGameEventComponent& NBehaviourBase::GetEventComp() {
    if (!eventComp) eventComp = &NGameEventComponent::Create(sceneObject());
    return *eventComp;
}
// Passes this along as the owner of the listener.
void NBehaviourBase::Add(const NEventFunction& function) { GetEventComp().Add(function, this); }
void NBehaviourBase::NotifyProperty(const NEventClass& type) { GetEventComp().NotifyProperty(type); }
void NBehaviourBase::Send(const NEventClass& type, const NGameEvent& event) { GetEventComp().Send(type, event); }

Ref<RectTransform> NComponentBase::rectTransfrom() const { return GetComponent<RectTransform>(); }

void NComponentBase::StopAllAnimation() {
    if (const auto player = GetComponent<ClipPlayer>()) player->Stop();
}

float NComponentBase::PlayAnimation(std::string_view name, std::function<void()> callback, bool customTimescale) {
    const auto player = GetComponent<ClipPlayer>();
    if (!player || !player->Has(name)) {
        static std::set<std::string> reported;
        // insert tells whether the pair of object and clip is new, so each missing clip is logged
        // once. An empty name is not logged, but the callback below still runs.
        if (!name.empty() && reported.insert(sceneObject().name + "/" + std::string(name)).second)
            LogWarning("{0} has no clip \"{1}\"", sceneObject().name, name);
        if (callback) callback();
        return 0;
    }
    const float scale = customTimescale ? timeScale : 1;
    // Speed and waiting time change together: with a timeScale of 2, a clip of 3 seconds plays at
    // speed 0.5 and its callback comes after 6. The scale must not be 0, as it is a divisor here.
    player->SetSpeed(name, 1 / scale);
    player->Play(name);
    const float seconds = scale * player->Length(name);
    if (callback) BehaviourExt::Delay(*this, seconds, std::move(callback));
    return seconds;
}

void NComponentBase::BindBtns(SceneObject& root) {
    if (!root.IsActiveSelf()) return;
    const auto button = root.GetComponent<Button>();
    const HandlerInfo* handler = button ? Class().Handler(root.name) : nullptr;
    // A handler that takes a number is passed over, since a click has none to give.
    if (handler && !handler->takesNumber) button->onClick.Add([call = Handler(*this, *handler)] { call.Call(); });
    for (int i = 0; i < root.ChildCount(); ++i) BindBtns(root.Child(i));
}

static std::string LogLineOf(const std::string& message) {
    const DateTime now = NTimeUtils::GetLocalNow();
    // Ticks are 100 nanoseconds, so 10'000 make a millisecond: 12'345'678 ticks give 1234, of
    // which 234 is printed.
    return Format("NLog >> {0:D2}:{1:D2}:{2:D2}.{3:D3}, name: {4}", now.Hour(), now.Minute(), now.Second(),
                  now.Ticks() / 10'000 % 1000, message);
}

void NComponentBase::NLog(const std::string& message) const { Log::Write(LogKind::Info, LogLineOf(message)); }
void NComponentBase::NError(const std::string& message) const { Log::Write(LogKind::Error, LogLineOf(message)); }

void NComponentBase::DEBUG_INFO(const std::string& key, const std::string& value) {
    Send(DebugSetValue::Create(key, value));
}
