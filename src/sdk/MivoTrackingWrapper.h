#pragma once

#include <functional>
#include <string>

#include "engine/base/Enum.h"

// The tracking part of the phone maker's SDK.
class MivoTrackingWrapper {
public:
    static void SetUserId(const std::string& userId);
    static std::string GetAdjustId();  // of the attribution service; "" while the SDK has none
    static std::string GetGpsAdid();   // under which ads know the phone

    // Whether other apps and their ads may know the player. Some phones ask him, once, and after that only their
    // settings change it. This one doesn't; whoever brings the game to one that does fills in the question.
    NESTED_ENUM(ATTrackingManagerAuthorizationStatus, NotDetermined, Restricted, Denied, Authorized)
    using Status = ATTrackingManagerAuthorizationStatus;
    struct Question {
        std::function<Status()> status;
        std::function<void(std::function<void(Status)>)> ask;
        std::function<void()> openSettings;
    };
    static inline Question question;
    static Status GetTrackingAuthorizationStatus() {
        return question.status ? question.status() : Status::NotDetermined;
    }
    static void RequestTrackingAuthorizationWithCompletionHandler(const std::function<void(Status)>& onAnswer) {
        question.ask ? question.ask(onAnswer) : onAnswer(Status::NotDetermined);
    }

    // Records. Their parameters are a JSON object.
    static void TrackEvent(const std::string& name, const std::string& param);
    static void TrackEventOnlyOnce(const std::string& name, const std::string& param);  // the SDK counts it once
    static void TrackStandardPurchase(float revenue, const std::string& currency, const std::string& param);
    static void TrackStandardLevelAchieved(int level, const std::string& param);
    static void TrackStandardTutorialBegin(const std::string& contentId, const std::string& param);
    static void TrackStandardTutorialComplete(const std::string& contentId, const std::string& param);
    static void TrackStandardUnlockAchievement(const std::string& achievementId, const std::string& param);
};
