#pragma once

#include <string_view>

// The order in which people count names: "level_9" before "level_10".
bool ComesBefore(std::string_view a, std::string_view b);
