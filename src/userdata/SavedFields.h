#pragma once

#include <utility>

#include "engine/base/Contains.h"

// How the save and its records change their fields. `Owner` is the class itself, whose NotifyDataChange marks the save.
template <class Owner>
class SavedFields {
protected:
    template <class Field, class Value>
    void Store(Field& field, Value&& value) {
        field = std::forward<Value>(value);
        static_cast<Owner*>(this)->NotifyDataChange();
    }

    // Only marks the save when the value is another.
    template <class Field, class Value>
    void StoreNew(Field& field, const Value& value) {
        if (field != value) Store(field, value);
    }

    // Adds to a list of what the player has; false, and nothing changes, for what is there already.
    template <class List, class Value>
    bool AddOnce(List& list, const Value& value) {
        if (Contains(list, value)) return false;
        list.emplace_back(value);
        static_cast<Owner*>(this)->NotifyDataChange();
        return true;
    }
};
