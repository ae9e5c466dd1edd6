#pragma once

#include <string>

// The road between the game and the ads: it switches their places on, shows them, and tells on the bus what became of
// them (NAdInterShowEvent, NAdInterClosedEvent, NRewardAdClosed).
class NAd3 {
public:
    static void Init();
    static void SetInterPlacementEnabled(const std::string& slot);
    static void SetRvPlacementEnabled(const std::string& slot);
    static bool IsRvReady(const std::string& slot);
    // `reason`: from where the player has come to the video, for analytics. "" leaves it out.
    static void ShowInterAd(const std::string& slot);
    static void ShowRVAd(const std::string& slot, const std::string& reason = {});
};
