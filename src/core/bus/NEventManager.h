#pragma once

#include <memory>
#include <vector>

#include "core/bus/NEventListener.h"
#include "core/bus/Singleton.h"

class NEventListener;

// The event bus. Sending calls every listener of exactly the event's class before it returns, the most
// recently registered first. Listeners added meanwhile are not called by that send, removed ones neither.
//
// A property is a value that its owner offers: every new listener is called at once with the current one.
// A query is an event with a callback that the owner of the answer calls during the send.
class NEventManager : public Singleton<NEventManager> {
    DESCRIBED(NEventManager, Singleton<NEventManager>)

public:
    NEventManager();
    ~NEventManager() override;

    template <class T, class Handler>
    std::shared_ptr<NEventListener> Listen(Handler handler) {
        return Add(EventHandler<T>(std::move(handler)), this);
    }
    // Offers T as a property. The producer may answer nothing.
    template <class T, class Producer>
    std::shared_ptr<NEventListener> ObserveListen(Producer producer) {
        return Add(PropertyProducer<T>(std::move(producer)), this);
    }
    // Once the owner is gone the function is not called any more.
    std::shared_ptr<NEventListener> Add(const NEventFunction& function, Ref<Object> owner);

    template <class T>
    void Send(const T& event) {
        Send(eventClass<T>, event);
    }
    template <class T>
    void Send() {
        Send(eventClass<T>, T::Empty());
    }
    void Send(const NEventClass& type, const NGameEvent& event);
    bool IsHeard(std::string_view eventClass) const;  // by any listener

    template <class T>
    void NotifyProperty() {
        NotifyProperty(eventClass<T>);
    }
    void NotifyProperty(const NEventClass& type);

    void RemoveListener(const std::shared_ptr<NEventListener>& listener);
    template <class T>
    void RemoveAllListenersForEvent() {
        RemoveAllListenersForEvent(eventClass<T>);
    }
    void RemoveAllListenersForEvent(const NEventClass& type);

private:
    struct Listeners;
    Listeners* Find(const NEventClass& type) const;

    std::vector<std::unique_ptr<Listeners>> listeners;  // by the number of the class; made at first use, never removed
};
