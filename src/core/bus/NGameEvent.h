#pragma once

#include <utility>

// The base of every event on the bus. An event is a plain value that says what happened, or asks:
//
//     struct PlaySound : NGameEventBase<PlaySound> {
//         std::string name;
//         float volume = 1;
//         std::function<void()> finished;
//     };
//     Send(PlaySound::Create("ui_open", 1));
//
// The fields stand in the order in which Create takes them; what it leaves out is at its default. It lives
// only as long as its send: handlers copy what they use later. A second or partial Create is written by hand.
struct NGameEvent {};

// Lets an int fill a float field, as callers do.
template <class Value>
struct EventArgument {
    Value&& value;
    template <class Field>
    operator Field() const {
        return static_cast<Field>(std::forward<Value>(value));
    }
};

template <class T>
struct NGameEventBase : NGameEvent {
    template <class... Values>
    static T Create(Values&&... values) {
        return T{{}, EventArgument<Values>{std::forward<Values>(values)}...};
    }

    // What handlers get when the event is sent without a value.
    static const T& Empty() {
        static const T empty{};
        return empty;
    }
    bool IsEmpty() const { return this == &Empty(); }
};

// For events that are only made with their own Create.
template <class T>
struct NGameEventBaseNoDefaultCreate : NGameEventBase<T> {
private:
    using NGameEventBase<T>::Create;
};
