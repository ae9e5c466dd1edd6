#pragma once

#include "engine/base/Listeners.h"
#include "userdata/UserRecord.h"

// The player's pet.
class NPetData : public UserRecord {
    DESCRIBED(NPetData, UserRecord)

public:
    using UserRecord::UserRecord;

    Listeners<> PetNameChangeEvent;
    std::string PetName() const;  // until the player names it, a name in his language
    void SetPetName(std::string_view name);
    bool HasClaimed() const { return _hasClaimed; }
    void SetHasClaimed(bool hasClaimed) { Store(_hasClaimed, hasClaimed); }

private:
    bool _hasClaimed = false;
    bool _changeName = false;
    std::optional<std::string> _petName;  // once named
};
