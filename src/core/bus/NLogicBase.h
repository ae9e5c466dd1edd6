#pragma once

#include "core/bus/NGameEventComponent.h"

// The base of every logic module. The runtime creates most of them inactive and activates them when loading
// is finished; each one subscribes then.
class NLogicBase : public NComponentBase {
    DESCRIBED(NLogicBase, NComponentBase)

protected:
    virtual void registerEvents() {}
    void OnWake() override { registerEvents(); }  // overrides call this first
};

// Receives the numbered events of clips.
class NAnimationEvent : public NComponentBase {
    DESCRIBED(NAnimationEvent, NComponentBase)

public:
    void AddEvent(std::function<void()> callback) { callbackList.push_back(std::move(callback)); }
    void ClearEvent() { callbackList.clear(); }
    void LinkEvent(int index);

private:
    std::vector<std::function<void()>> callbackList;
};
