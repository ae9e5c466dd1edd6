#pragma once

#include <string>
#include <string_view>

#include "tables/NTableManager.h"

// Features that open with the player's level, and with a room. Each is announced once.
class NNewFeatureUtils {
public:
    static bool IsFeatureAvaiable(std::string_view id);  // at any level: this game has it, for this player
    static bool IsFeatureUnlocked(std::string_view name);
    static bool IsFeaturePoped(std::string_view id);  // it was announced
    // What is to be announced at that level.
    static TableRow<NTableNewFeature> GetEntryOpenByLevel(int level);
    static TableRow<NTableNewFeature> GetSpecialCheckFeature();  // old saves may have missed it
    static std::string GetNewFeatureDesc(std::string_view name);
};
