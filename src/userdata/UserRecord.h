#pragma once

#include "core/records/Serializer.h"
#include "engine/base/Enum.h"
#include "userdata/SavedFields.h"

class NUserData;

// A part of the player's save that belongs to one feature. Its source lists the saved fields with SAVED. Whatever
// changes one of them calls NotifyDataChange; the save is then written in the next frame.
class UserRecord : public IJsonUserData, public SavedFields<UserRecord> {
    DESCRIBED(UserRecord, IJsonUserData)
    friend SavedFields<UserRecord>;

public:
    explicit UserRecord(NUserData& userData) : _userData(userData) {}
    UserRecord(const UserRecord&) = delete;

protected:
    void NotifyDataChange() const;

    // Reads the name of a member. An absent one leaves the value as it is, an unknown one makes it `unknown`.
    template <class E>
    static void ReadMember(const JsonNode& json, E& value, E unknown) {
        if (json && !ParseExact(json.Text(), value)) value = unknown;
    }

    // See SAVED_NAME.
    template <auto unknown>
    static constexpr SavedType byName{
        [](const void* value) -> JsonNode { return ToText(*static_cast<const decltype(unknown)*>(value)); },
        [](void* value, const JsonNode& json) {
            ReadMember(json, *static_cast<decltype(unknown)*>(value), unknown);
            return true;
        },
        nullptr};

    NUserData& _userData;
};

// A saved enumeration, in the list of SAVED fields: it is kept by the name of its member, and reads as `unknown` when
// there is none of that name.
#define SAVED_NAME(name, unknown) describer.Add(#name, FieldMark::Saved, &Self::name, &Self::template byName<unknown>)
