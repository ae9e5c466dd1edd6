#pragma once

#include "core/bus/NEventManager.h"

// Sends an event that somebody has to answer. False when nobody listens: then the caller goes on by himself.
template <class T>
bool Ask(const T& question) {
    const auto bus = NEventManager::Instance();
    if (!bus->IsHeard(TypeName<T>())) return false;
    bus->Send(question);
    return true;
}
