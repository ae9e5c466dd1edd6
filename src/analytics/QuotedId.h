#pragma once

#include <string>

#include "core/text/StringUtils.h"
#include "engine/base/Json.h"

// An id that stays a text in its record, though it may read like a number.
class QuotedId {
public:
    QuotedId() = default;
    QuotedId(int id) : text(NumberText(id)) {}
    QuotedId(std::string text) : text(std::move(text)) {}
    QuotedId(const char* text) : text(text) {}
    operator JsonNode() const { return GameUtils::ToJsonFormatString(text); }

private:
    std::string text;
};
