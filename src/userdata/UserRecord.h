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

    // Enumerations are saved as names. An absent one stays as it is, a name that is no member reads as `unknown`.
    template <class E>
    static void ReadMember(const JsonNode& json, E& value, E unknown) {
        if (json && !ParseExact(json.Text(), value)) value = unknown;
    }

    NUserData& _userData;
};
