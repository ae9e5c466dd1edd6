#pragma once

#include <initializer_list>
#include <utility>

#include "engine/base/Json.h"

// A small object in one go; values that are none are left out: JsonObject({{"name", name}, {"level", 5}})
inline JsonNode JsonObject(std::initializer_list<std::pair<const char*, JsonNode>> entries) {
    JsonNode json = JsonNode::Object();
    for (const auto& [key, value] : entries) json.Add(key, value);
    return json;
}
