#pragma once

#include <functional>
#include <memory>
#include <string>

#include "core/bus/NGameEvent.h"
#include "engine/base/Enum.h"

class NEraseRuntimeData;

// What a rewarded video is watched for.
ENUM(RvType, levelChest, gem, energy, addSteps, addTime, challengeChest, addDailyReward, booster, getFurniture,
     levelBooster)

// Asks whether a rewarded video can be shown now. The answer comes during the send, and only for kinds that exist.
struct NGA_CheckRvAvailability : NGameEventBase<NGA_CheckRvAvailability> {
    RvType rvType = RvType::levelChest;
    std::function<void(bool)> handleAvailability;
};

// Shows one, if it can be shown. Calls back with whether the player has watched it to the end.
struct NGA_TryShowRv : NGameEventBase<NGA_TryShowRv> {
    RvType rvType = RvType::levelChest;
    std::function<void(bool isRewarded)> callback;
};
// One may be asked for soon, and is made ready.
struct NGA_PrepareRvForRvType : NGameEventBase<NGA_PrepareRvForRvType> {
    RvType rvType = RvType::levelChest;
};
struct WatchRvEnergySuccess : NGameEventBase<WatchRvEnergySuccess> {};  // it has given energy

// A dialog has room for a banner. The ads say when they show one, and take it away when the dialog closes.
struct NGA_TryShowBanner : NGameEventBase<NGA_TryShowBanner> {
    std::string templateName;
    std::function<void()> onShowSuccess;
};
struct NGA_HideBanner : NGameEventBase<NGA_HideBanner> {};

// An ad may come soon at that place, and is made ready.
struct NGA_PrepareInterForInterType : NGameEventBase<NGA_PrepareInterForInterType> {
    std::string adSlot;
};
// A place between two levels where an ad may come: "level_failed". Calls back once it is over, at once when there is
// none.
struct NGA_ShowInterstitial : NGameEventBase<NGA_ShowInterstitial> {
    std::string adSlot;
    std::function<void()> onFinish;
    std::shared_ptr<NEraseRuntimeData> eraseRuntimeData;
};
struct NAdInterClosedEvent : NGameEventBase<NAdInterClosedEvent> {  // it is over
    std::string Slot, CustomParams;
};
