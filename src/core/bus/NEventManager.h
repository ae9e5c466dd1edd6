#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <vector>

#include "core/bus/NGameEvent.h"
#include "core/bus/Singleton.h"

// The event bus. Sending calls every listener of exactly the event's class before it returns, the most
// recently registered first. Listeners added meanwhile are not called by that send, removed ones neither.
//
// A property is a value that its owner offers: every new listener is called at once with the current one.
// A query is an event with a callback that the owner of the answer calls during the send.

void LogListenerError(const char* eventClass, const std::exception& error);

class NEventListener {
public:
    virtual ~NEventListener() = default;
    void MarkDeleted() { isDeleted = true; }
    bool IsDeleted() const { return isDeleted; }

private:
    friend class NEventDispatcher;
    friend class NEventManager;
    int eventType = 0;
    bool isDeleted = false;
};

template <class T>
class NEventListenerForEvent : public NEventListener {
public:
    explicit NEventListenerForEvent(std::function<void(const T&)> handler) : handler(std::move(handler)) {}
    void CallDelegate(const T& event) const;

private:
    std::function<void(const T&)> handler;
};

// The listeners of one event class.
class NEventDispatcher {
public:
    void AddListener(std::shared_ptr<NEventListener> listener) { listeners.push_back(std::move(listener)); }
    void RemoveListener(const NEventListener& listener);
    void Clear();

    template <class T>
    void Dispatch(const T& event) {
        ++dispatchingLevel;
        // While a dispatch runs the list only grows at its end: who leaves is marked, and taken out below.
        for (size_t i = listeners.size(); i-- > 0;)
            if (!listeners[i]->IsDeleted())
                static_cast<const NEventListenerForEvent<T>&>(*listeners[i]).CallDelegate(event);
        if (--dispatchingLevel == 0 && hasDeleted) RemoveDeleted();
    }

private:
    void RemoveDeleted();
    std::vector<std::shared_ptr<NEventListener>> listeners;  // in the order of registration
    int dispatchingLevel = 0;                                // nested dispatches included
    bool hasDeleted = false;
};

// The bus's own announcement for the class T: a new listener wants the current value, or, without one,
// everybody shall get it.
template <class T>
struct NGameListenEvent : NGameEventBase<NGameListenEvent<T>> {
    std::shared_ptr<NEventListener> listener;
};

class NEventManager : public Singleton<NEventManager> {
    DESCRIBED(NEventManager, Singleton<NEventManager>)

public:
    // Both return nothing for an empty function.
    template <class T>
    std::shared_ptr<NEventListener> Listen(std::function<void(const T&)> handler) {
        auto listener = Add<T>(std::move(handler));
        if (listener) Send(NGameListenEvent<T>::Create(listener));
        return listener;
    }
    // Offers T as a property. The producer may answer nothing.
    template <class T>
    std::shared_ptr<NEventListener> ObserveListen(std::function<std::optional<T>()> producer) {
        if (!producer) return {};
        const auto produce = [producer = std::move(producer)]() -> std::optional<T> {
            try {
                return producer();
            } catch (const std::exception& error) {
                LogListenerError(TypeName<NGameListenEvent<T>>(), error);
                return {};
            }
        };
        auto listener = Add<NGameListenEvent<T>>([this, produce](const NGameListenEvent<T>& request) {
            const std::optional<T> value = produce();
            if (request.listener)
                static_cast<const NEventListenerForEvent<T>&>(*request.listener)
                    .CallDelegate(value ? *value : T::Empty());
            else if (value)
                Send(*value);
        });
        if (const auto value = produce()) Send(*value);
        return listener;
    }

    template <class T>
    void Send(const T& event) {
        if (auto* dispatcher = Find(TypeNumber<T>())) dispatcher->Dispatch(event);
    }
    template <class T>
    void Send() {
        Send(T::Empty());
    }
    template <class T>
    void NotifyProperty() {
        Send(NGameListenEvent<T>::Create());
    }

    void RemoveListener(const std::shared_ptr<NEventListener>& listener);
    template <class T>
    void RemoveAllListenersForEvent() {
        if (auto* dispatcher = Find(TypeNumber<T>())) dispatcher->Clear();
    }

private:
    static int NextTypeNumber();
    template <class T>
    static int TypeNumber() {
        static const int number = NextTypeNumber();
        return number;
    }
    template <class T>
    std::shared_ptr<NEventListener> Add(std::function<void(const T&)> handler) {
        if (!handler) return {};
        auto listener = std::make_shared<NEventListenerForEvent<T>>(std::move(handler));
        listener->eventType = TypeNumber<T>();
        Get(listener->eventType).AddListener(listener);
        return listener;
    }
    NEventDispatcher* Find(int type) const {
        return type < static_cast<int>(dispatchers.size()) ? dispatchers[type].get() : nullptr;
    }
    NEventDispatcher& Get(int type);

    std::vector<std::unique_ptr<NEventDispatcher>> dispatchers;  // by type number; made at first use, never removed
};

template <class T>
void NEventListenerForEvent<T>::CallDelegate(const T& event) const {
    try {
        handler(event);
    } catch (const std::exception& error) {
        LogListenerError(TypeName<T>(), error);
    }
}
