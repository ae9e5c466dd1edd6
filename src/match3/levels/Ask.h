#pragma once

#include "core/bus/NEventManager.h"

template <class T>
bool IsAnswered() {
    return NEventManager::Instance()->IsHeard(TypeName<T>());
}

// Sends an event that somebody has to answer. False when nobody listens: then the caller goes on by himself.
template <class T>
bool Ask(const T& question) {
    if (!IsAnswered<T>()) return false;
    NEventManager::Instance()->Send(question);
    return true;
}
