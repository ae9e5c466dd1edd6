#pragma once

#include <string>
#include <string_view>

// What players write: without emoji and letters that the game's fonts don't have.
std::string Readable(std::string_view text);

// Names that players give to themselves, their pets and their teams.
constexpr int LongestName = 15;  // characters

// Such a name as it comes from outside, where it may hold anything, for labels and for sentences with tags: in one
// line, readable, without tags, and with "…" in place of what is too long.
std::string ShownName(std::string_view name);
