#pragma once

#include <type_traits>
#include <utility>

// The base of every event on the bus. An event is a plain value that says what happened, or asks:
//
//     struct UserSyncCurAvatar : NGameEventBase<UserSyncCurAvatar> {
//         int id = 0;
//     };
//     Send(UserSyncCurAvatar::Create(3));
//
// Up to three fields may be given in their order; from four fields on they are named, as any may be:
//
//     Send(UserAddItem{.item = id, .count = 5, .slot = "mail"});
//
// What is left out is at its default. An event lives only as long as its send: handlers copy what they use later.
struct NGameEvent {};

// Whether a value may fill a field. Whole numbers fill each other and floats, as callers do, but no fraction is lost
// unseen, and a truth is no number.
template <class Value, class Field, class Plain = std::remove_cvref_t<Value>>
concept Fills = std::is_same_v<Plain, bool>
== std::is_same_v<Field, bool> && (requires(Value && value, void (*take)(Field)) {
    take({std::forward<Value>(value)});
} || (std::is_arithmetic_v<Field> && std::is_arithmetic_v<Plain> &&
      (std::is_floating_point_v<Field> || std::is_integral_v<Plain>)));

template <class Value>
struct EventArgument {
    Value&& value;
    template <class Field>
    requires Fills<Value, Field>
    operator Field() const { return static_cast<Field>(std::forward<Value>(value)); }
};

struct AnyField {
    template <class Field>
    operator Field() const;
};
template <class T>
concept HasFourFields = requires {
    T{{}, AnyField(), AnyField(), AnyField(), AnyField()};
};

template <class T>
struct NGameEventBase : NGameEvent {
    template <class... Values>
    requires(sizeof...(Values) == 0 || !HasFourFields<T>) static T Create(Values&&... values) {
        return T{{}, EventArgument<Values>{std::forward<Values>(values)}...};
    }

    // What handlers get when the event is sent without a value.
    static const T& Empty() {
        static const T empty{};
        return empty;
    }
    bool IsEmpty() const { return this == &Empty(); }
};

// For events that say nothing without a value.
template <class T>
struct NGameEventBaseNoDefaultCreate : NGameEventBase<T> {
    template <class... Values>
    requires(sizeof...(Values) > 0) static T Create(Values&&... values) {
        return NGameEventBase<T>::Create(std::forward<Values>(values)...);
    }
};
