#pragma once

#include <utility>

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

// Asks by an event whose last field takes a yes or no: `if (IsTrue<IsInGame>())`. No, when nobody answers.
template <class T, class... Values>
bool IsTrue(Values&&... values) {
    bool isTrue = false;
    NEventManager::Instance()->Send(T::Create(std::forward<Values>(values)..., [&](bool is) { isTrue = is; }));
    return isTrue;
}
