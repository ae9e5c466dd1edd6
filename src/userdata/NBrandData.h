#pragma once

#include "userdata/UserRecord.h"

// The player's team.
class NBrandData : public UserRecord {
    DESCRIBED(NBrandData, UserRecord)

public:
    using UserRecord::UserRecord;

    bool IsInBrand() const { return !_guildId.value_or("").empty(); }

private:
    std::optional<std::string> _guildId;  // none or "": no team
    std::optional<std::string> _role;     // "leader" in any letter case owns the team
    bool _isGiftTaken = false;            // for joining the first one
    long long _enterChatSeqId = 0;        // from here on the player sees the chat
    bool _isBrandUnlockTriggered = false;
    int _lastRequestTime = 0;  // on the game day's clock
    int _todayAcceptHelpCount = 0;
    long long _lastRequestId = 0;
};
