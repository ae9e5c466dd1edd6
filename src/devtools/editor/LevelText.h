#pragma once

#include <string>

class JsonNode;

namespace NMatch3Editor {

// The text of a level file once the level is no longer what it was but what it is. Everything else keeps its words and
// its blanks; what is new looks like most files.
std::string ChangedText(const std::string& source, const JsonNode& was, const JsonNode& is);

}  // namespace NMatch3Editor
