#pragma once

#include <string>

#include "core/records/Serializer.h"

// What the data service knows of a player's time in the game.
struct UserAchievement : IJsonData {
    DESCRIBED(UserAchievement, IJsonData)

public:
    std::string user_id;
    std::string first_date;  // when he played for the first time
    int coin_gain = 0;
    int booster_fuse = 0;  // specials put together
};
