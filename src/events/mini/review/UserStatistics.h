#pragma once

#include <optional>
#include <string>

#include "events/mini/review/UserAchievement.h"

// Asks the data service for a player's figures.
struct GetUserStatisticsRequest {
    RECORD(GetUserStatisticsRequest)
    std::string project;
    std::string user_id;
};

struct GetUserStatisticsReply {
    RECORD(GetUserStatisticsReply)
    std::string err_code;
    std::optional<UserAchievement> user_achievement;  // none: the code says why
};
