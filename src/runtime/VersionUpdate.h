#pragma once

#include <string>
#include <vector>

#include "engine/base/Enum.h"
#include "engine/base/Json.h"

// Asks the servers whether there is a newer version for this player.
struct VersionUpdateRequest {
    static JsonNode WriteJson();  // as things are now
};

// Their answer. The rewards only adorn the notice.
struct VersionUpdateContent {
    NESTED_ENUM(UpdateType, NONE, SUGGEST_UPDATE, MUST_UPDATE, NO_NEED_UPDATE)
    struct reward {
        int id = 0, count = 0;
    };

    std::string err_code, version_update_title, version_update_content;
    UpdateType update_type = UpdateType::NONE;
    std::vector<reward> update_rewards;

    bool ReadJson(const JsonNode& json);  // false without an update type that this client knows
};
