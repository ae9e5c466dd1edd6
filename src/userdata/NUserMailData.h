#pragma once

#include "userdata/UserRecord.h"

// What the player has done with the mails of the server, the oldest first.
class NUserMailData : public UserRecord {
    DESCRIBED(NUserMailData, UserRecord)

public:
    using UserRecord::UserRecord;

private:
    std::vector<std::string> _consumedIds;
    std::vector<std::string> _readIds;
    int _todayReceivedEnergy = 0;       // from friends
    int _todayReceivedBrandEnergy = 0;  // from the team
};
