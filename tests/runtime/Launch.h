#pragma once

#include "core/bus/NEventManager.h"
#include "engine/scene/Loop.h"
#include "runtime/start/StartEvents.h"
#include "runtime/start/StartUp.h"

// Starts the game up to its first log-in, without a loading screen. No time passes.
inline void Launch() {
    bool isLoading = true;
    NEventManager::Instance()->Listen<LoadingFinish>([&isLoading](const auto&) { isLoading = false; });
    SceneObject::Create("StartUp").AddComponent<StartUp>();
    while (isLoading) Loop::Frame(0);
    NEventManager::Instance()->RemoveAllListenersForEvent<LoadingFinish>();
}
