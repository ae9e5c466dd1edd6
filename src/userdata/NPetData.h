/*
 * Holds the pet's name and two flags, all of them saved, with listeners for a change of name.
 */
#pragma once

#include "engine/base/Listeners.h"
#include "userdata/UserRecord.h"

// The player's pet.
class NPetData : public UserRecord {
    DESCRIBED(NPetData, UserRecord)

public:
    using UserRecord::UserRecord;

    Listeners<> PetNameChangeEvent;

private:
    bool _hasClaimed = false;
    bool _changeName = false;
    std::optional<std::string> _petName;  // once named
};
