#pragma once

#include <string>

// The tracking part of the phone maker's SDK.
class MivoTrackingWrapper {
public:
    static void SetUserId(const std::string& userId);
    static std::string GetAdjustId();  // of the attribution service; "" while the SDK has none
    static std::string GetGpsAdid();   // under which ads know the phone

    // Records. Their parameters are a JSON object.
    static void TrackEvent(const std::string& name, const std::string& param);
    static void TrackEventOnlyOnce(const std::string& name, const std::string& param);  // the SDK counts it once
    static void TrackStandardPurchase(float revenue, const std::string& currency, const std::string& param);
    static void TrackStandardLevelAchieved(int level, const std::string& param);
    static void TrackStandardTutorialBegin(const std::string& contentId, const std::string& param);
    static void TrackStandardTutorialComplete(const std::string& contentId, const std::string& param);
    static void TrackStandardUnlockAchievement(const std::string& achievementId, const std::string& param);
};
