#pragma once

#include <string>

#include "engine/base/Json.h"

// The road between the game and the ads: it switches their places on, shows them, and tells on the bus what became of
// them (NAdInterShowEvent, NAdInterClosedEvent, NRewardAdClosed).
class NAd3 {
public:
    static void Init();
    static void SetInterPlacementEnabled(const std::string& slot);
    static void SetRvPlacementEnabled(const std::string& slot);
    static bool IsRvReady(const std::string& slot);
    static void ShowInterAd(const std::string& slot);
    static void ShowRVAd(const std::string& slot, const JsonNode& info);  // for analytics
    static std::string DumpDebugAdInfo();
    static void ClearCache();  // of the networks from which ads come, as the game ends
};
