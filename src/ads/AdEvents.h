#pragma once

#include <functional>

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
