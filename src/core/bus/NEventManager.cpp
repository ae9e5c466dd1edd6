#include "core/bus/NEventManager.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/base/TakeIf.h"

DESCRIBE(NEventManager) {}

void NEventDispatcher::RemoveListener(const NEventListener& listener) {
    const auto at =
        std::find_if(listeners.begin(), listeners.end(), [&](const auto& l) { return l.get() == &listener; });
    if (at == listeners.end()) return;
    (*at)->MarkDeleted();
    if (dispatchingLevel > 0)
        hasDeleted = true;
    else
        listeners.erase(at);
}

void NEventDispatcher::Clear() {
    for (const auto& listener : listeners) listener->MarkDeleted();
    hasDeleted = true;
    if (dispatchingLevel == 0) RemoveDeleted();
}

void NEventDispatcher::RemoveDeleted() {
    hasDeleted = false;
    TakeIf(listeners, [](const auto& listener) { return listener->IsDeleted(); });
}

void NEventManager::RemoveListener(const std::shared_ptr<NEventListener>& listener) {
    if (!listener) return;
    if (auto* dispatcher = Find(listener->eventType)) dispatcher->RemoveListener(*listener);
}

int NEventManager::NextTypeNumber() {
    static int last = -1;
    return ++last;
}

NEventDispatcher& NEventManager::Get(int type) {
    if (type >= static_cast<int>(dispatchers.size())) dispatchers.resize(type + 1);
    auto& dispatcher = dispatchers[type];
    if (!dispatcher) dispatcher = std::make_unique<NEventDispatcher>();
    return *dispatcher;
}

void LogListenerError(const char* eventClass, const std::exception& error) {
    LogError("Exception in listener: {0}", eventClass);
    Log::Exception(error);
}
