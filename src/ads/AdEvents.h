#pragma once

#include <functional>
#include <string>

#include "core/bus/NGameEvent.h"
#include "engine/base/Enum.h"

// What a rewarded video is watched for.
ENUM(RvType, levelChest, gem, energy, addSteps, addTime, challengeChest, addDailyReward, booster, getFurniture,
     levelBooster)

// Asks whether a rewarded video can be shown now. The answer comes during the send, and only for kinds that exist.
struct NGA_CheckRvAvailability : NGameEventBase<NGA_CheckRvAvailability> {
    RvType rvType = RvType::levelChest;
    std::function<void(bool)> handleAvailability;
};

// A dialog has room for a banner. The ads say when they show one, and take it away when the dialog closes.
struct NGA_TryShowBanner : NGameEventBase<NGA_TryShowBanner> {
    std::string templateName;
    std::function<void()> onShowSuccess;
};
struct NGA_HideBanner : NGameEventBase<NGA_HideBanner> {};
