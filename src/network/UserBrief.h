#pragma once

#include <string>

#include "engine/base/Json.h"

namespace NJson {

// What the servers tell about another player.
struct UserBrief {
    std::string Uid;  // under which he was asked for
    JsonNode Data;    // the wanted values of his save, by their paths: "_profileData._iconId"
};

}  // namespace NJson
