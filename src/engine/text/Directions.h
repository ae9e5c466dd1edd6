#pragma once

#include <string_view>
#include <vector>

// For each character how deep it lies in parts that run against the text around them: what has an odd number runs from
// right to left. Empty when all runs from left to right.
std::vector<signed char> FindDirections(std::u32string_view text);
