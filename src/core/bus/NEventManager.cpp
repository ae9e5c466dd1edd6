/*
 * Delivers events to handlers, and the values of properties from their producers to the same
 * handlers. An event class gets a number when its first listener registers, and that number is the
 * index of its two lists, handlers and producers. Send walks the handlers; NotifyProperty asks the
 * producers and sends what they give. Add passes on current values too, so a producer and its
 * handlers may register in either order. Listeners may come and go during a walk, because removal
 * is put off until the outermost one ends.
 */
#include "core/bus/NEventManager.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/base/TakeIf.h"

DESCRIBE(NEventManager) {}

static void LogListenerError(const std::string& eventClass, const std::exception& error) {
    LogError("Exception in listener: {0}", eventClass);
    Log::Exception(error);
}

// A registered handler or producer. Both log what the function throws, and go on.
class NEventListener {
public:
    NEventListener(const NEventFunction& function, Ref<Object> owner) : function(function), owner(owner) {}
    // The listener owns the function that the template allocated, and only its destroy knows the
    // real type to delete.
    ~NEventListener() { function.destroy(function.function); }
    // A copy would delete the same function twice.
    NEventListener(const NEventListener&) = delete;

    void CallDelegate(const NGameEvent& event) const {
        // A listener whose owner is gone may still stand in the list; it is passed over.
        if (!owner) return;
        try {
            function.call(function.function, event);
        } catch (const std::exception& error) {
            LogListenerError(function.type->name(), error);
        }
    }
    // Whether there is a value now.
    bool Produce(const NEventFunction::Take& take) const {
        if (!owner) return false;
        bool hasValue = false;
        try {
            // A producer with an empty optional never calls this, so hasValue stays false. It is
            // set before take, so a value counts as given even if taking it throws.
            function.produce(function.function, [&](const NGameEvent& value) { hasValue = true, take(value); });
        } catch (const std::exception& error) {
            LogListenerError(Format("NGameListenEvent<{0}>", function.type->name()), error);
        }
        return hasValue;
    }

    const NEventFunction function;
    const Ref<Object> owner;
    bool isDeleted = false;
};

// A list that may change while it is walked.
class NEventDispatcher {
public:
    void AddListener(std::shared_ptr<NEventListener> listener) { listeners.push_back(std::move(listener)); }
    bool RemoveListener(const NEventListener& listener) {
        const auto at =
            std::find_if(listeners.begin(), listeners.end(), [&](const auto& l) { return l.get() == &listener; });
        if (at == listeners.end()) return false;
        (*at)->isDeleted = true;
        // Erasing during a walk would shift the entries under its index, so the listener is only
        // marked and the walk skips it.
        if (dispatchingLevel > 0)
            hasDeleted = true;
        else
            listeners.erase(at);
        return true;
    }
    void Clear() {
        for (const auto& listener : listeners) listener->isDeleted = true;
        hasDeleted = true;
        if (dispatchingLevel == 0) RemoveDeleted();
    }

    // The newest first.
    template <class Call>
    void ForEach(const Call& call) {
        // The walk starts from the size at this moment: with three listeners it calls 2, 1, 0, and
        // one added meanwhile at index 3 waits for the next event.
        ++dispatchingLevel;
        // Meanwhile the list only grows at its end: who leaves is marked, and taken out below.
        for (size_t i = listeners.size(); i-- > 0;)
            if (!listeners[i]->isDeleted) call(*listeners[i]);
        // If a handler sends the same event again, the inner walk ends at level 1 and leaves the
        // marked entries to the outer one, whose index must stay valid.
        if (--dispatchingLevel == 0 && hasDeleted) RemoveDeleted();
    }

    const NEventListener* First() const {
        // Skips marked entries, so the answer is right during a walk too.
        const auto at = std::find_if(listeners.begin(), listeners.end(), [](const auto& l) { return !l->isDeleted; });
        return at == listeners.end() ? nullptr : at->get();
    }

private:
    void RemoveDeleted() {
        hasDeleted = false;
        TakeIf(listeners, [](const auto& listener) { return listener->isDeleted; });
    }
    std::vector<std::shared_ptr<NEventListener>> listeners;  // in the order of registration
    int dispatchingLevel = 0;                                // nested ones included
    bool hasDeleted = false;
};

struct NEventManager::Listeners {
    NEventDispatcher handlers, producers;
};

NEventManager::NEventManager() = default;
NEventManager::~NEventManager() = default;

NEventManager::Listeners* NEventManager::Find(const NEventClass& type) const {
    // Numbers start at 1 and slot 0 stays empty, so a class that never had a listener finds null.
    return type.number < static_cast<int>(listeners.size()) ? listeners[type.number].get() : nullptr;
}

void NEventManager::Send(const NEventClass& type, const NGameEvent& event) {
    if (auto* known = Find(type))
        known->handlers.ForEach([&](const NEventListener& listener) { listener.CallDelegate(event); });
}

bool NEventManager::IsHeard(std::string_view eventClass) const {
    return std::any_of(listeners.begin(), listeners.end(), [&](const auto& known) {
        const auto* listener = known ? known->handlers.First() : nullptr;
        // Compares names, since the caller passes a text and not the NEventClass; this goes
        // through the classes one by one.
        return listener && listener->function.type->name() == eventClass;
    });
}

std::shared_ptr<NEventListener> NEventManager::Add(const NEventFunction& function, Ref<Object> owner) {
    const auto listener = std::make_shared<NEventListener>(function, owner);
    auto& type = *function.type;
    static int last = 0;
    // The number is kept in the event class itself and the counter is static, so a class keeps its
    // number for the whole run.
    if (type.number == 0) type.number = ++last;
    // The slots hold pointers, so growing the vector in the middle of a walk does not move the
    // lists being walked.
    if (type.number >= static_cast<int>(listeners.size())) listeners.resize(type.number + 1);
    auto& known = listeners[type.number];
    if (!known) known = std::make_unique<Listeners>();

    auto& [handlers, producers] = *known;
    // Only a PropertyProducer fills in produce, which is how the two kinds are told apart.
    if (function.produce) {
        producers.AddListener(listener);
        // Handlers that registered earlier get the new producer's value at once.
        listener->Produce([&](const NGameEvent& value) { Send(type, value); });
    } else {
        handlers.AddListener(listener);
        // Only the new handler is called, once for each producer with a living owner, and before
        // Add returns. Whatever the handler uses must therefore be ready when it registers.
        producers.ForEach([&](const NEventListener& producer) {
            if (!producer.owner) return;
            const auto answer = [&](const NGameEvent& value) { listener->CallDelegate(value); };
            // With no value yet, the handler gets the event's Empty() and can show a default
            // state.
            if (!producer.Produce(answer)) answer(producer.function.empty());
        });
    }
    return listener;
}

void NEventManager::NotifyProperty(const NEventClass& type) {
    if (auto* known = Find(type))
        known->producers.ForEach([&](const NEventListener& producer) {
            // A producer without a value sends nothing here, unlike in Add, where a new handler
            // gets the empty event.
            producer.Produce([&](const NGameEvent& value) { Send(type, value); });
        });
}

void NEventManager::RemoveListener(const std::shared_ptr<NEventListener>& listener) {
    // A null listener is ignored.
    auto* known = listener ? Find(*listener->function.type) : nullptr;
    if (known) (listener->function.produce ? known->producers : known->handlers).RemoveListener(*listener);
}

void NEventManager::RemoveAllListenersForEvent(const NEventClass& type) {
    // Producers stay, so handlers registered later still receive the property's value.
    if (auto* known = Find(type)) known->handlers.Clear();
}
