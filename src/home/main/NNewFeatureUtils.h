#pragma once

#include <string_view>

// Features that open with the player's level.
class NNewFeatureUtils {
public:
    static bool IsFeatureUnlocked(std::string_view name);
};
