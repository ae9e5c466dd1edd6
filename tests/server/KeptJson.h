#pragma once

#include <string>
#include <string_view>

#include "engine/base/Json.h"

// A JSON object that outlasts the program, in a file of its own. One that cannot be read is put aside, and begins anew.
class KeptJson {
public:
    explicit KeptJson(std::string path = "");  // "": kept only while the program runs

    const JsonNode& operator[](std::string_view key) const { return json[key]; }
    void Set(std::string_view key, JsonNode value);
    // To write into; an empty array where there is nothing yet.
    JsonNode& Change(std::string_view key, JsonNode otherwise = JsonNode::Array());

    void Write();  // if something has changed

private:
    std::string path;
    JsonNode json = JsonNode::Object();
    bool hasChanged = false;
};
