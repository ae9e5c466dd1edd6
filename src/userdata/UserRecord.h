#pragma once

#include "core/Serializer.h"
#include "engine/base/Contains.h"
#include "engine/base/Enum.h"

class NUserData;

// A part of the player's save that belongs to one feature. Its source lists the saved fields with SAVED. Whatever
// changes one of them calls NotifyDataChange; the save is then written in the next frame.
class UserRecord : public IJsonUserData {
    DESCRIBED(UserRecord, IJsonUserData)

public:
    explicit UserRecord(NUserData& userData) : _userData(userData) {}
    UserRecord(const UserRecord&) = delete;

protected:
    void NotifyDataChange() const;
    template <class Field, class Value>
    void Store(Field& field, Value&& value) {
        field = std::forward<Value>(value);
        NotifyDataChange();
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
        NotifyDataChange();
        return true;
    }

    // Enumerations are saved as names. An absent one stays as it is, a name that is no member reads as `unknown`.
    template <class E>
    static void ReadMember(const JsonNode& json, E& value, E unknown) {
        if (json && !ParseExact(json.Text(), value)) value = unknown;
    }

    NUserData& _userData;
};
