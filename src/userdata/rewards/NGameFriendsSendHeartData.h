#pragma once

#include <string>

#include "core/records/OrderedMap.h"

// How many hearts the player has sent to each friend since the game day began. Kept on the device, not in the save.
class NGameFriendsSendHeartData {
public:
    static constexpr const char *KEY_DATE = "nsl.csh.date", *KEY_SENT_TIMES = "nsl.csh.uisht";

    bool canSendHeart(std::string_view friendFbUserId, int maxTimes) const;
    void sendHeart(std::string_view friendFbUserId);
    void load();
    void save() const;

private:
    std::string date;                        // the game day of the counts, "2024-02-29"
    OrderedMap<std::string, int> sentTimes;  // by friend
};
