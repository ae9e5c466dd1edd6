#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>

#include "core/bus/NGameEvent.h"
#include "core/records/OrderedMap.h"
#include "engine/base/Enum.h"

class NEraseRuntimeData;

// What a rewarded video is watched for.
ENUM(RvType, levelChest, gem, energy, addSteps, addTime, challengeChest, addDailyReward, booster, getFurniture,
     levelBooster)

// With what a video is asked for, until its reward is paid.
struct RvExtra {
    std::function<void(bool isRewarded)> callback = {};  // of who pays the reward himself
    bool fromClickIcon = false;                          // gems: from their button, not from another dialog
    std::optional<bool> autoShowTime = {};               // gems: whether the next one starts without asking
    bool watchAgain = false;                             // gems: behind another one
    bool bringsPeace = false;                            // gems: no ads for a while, too
    int rewardNumber = 0;
};

// Asks whether a rewarded video can be shown now. The answer comes during the send.
struct NGA_CheckRvAvailability : NGameEventBase<NGA_CheckRvAvailability> {
    RvType rvType = RvType::levelChest;
    std::function<void(bool)> handleAvailability;
};
struct NGA_TryInformRvAvailability : NGameEventBase<NGA_TryInformRvAvailability> {};  // somebody wants all to be told
struct NGA_InformRvAvailability : NGameEventBase<NGA_InformRvAvailability> {
    OrderedMap<RvType, bool> availability;
};
struct NGA_NetworkReachabilityChanged : NGameEventBase<NGA_NetworkReachabilityChanged> {
    bool networkReachable = false;
};

// The player wants to watch one. Some kinds tell him first what it brings, others start at once.
struct NGA_TryShowRv : NGameEventBase<NGA_TryShowRv> {
    RvType rvType = RvType::levelChest;
    RvExtra extra;
};
struct NGA_ShowRv : NGameEventBase<NGA_ShowRv> {  // he has agreed
    RvType rvType = RvType::levelChest;
    RvExtra extra;
};
// One may be asked for soon, and is made ready.
struct NGA_PrepareRvForRvType : NGameEventBase<NGA_PrepareRvForRvType> {
    RvType rvType = RvType::levelChest;
};

// How many there are left today, and when the last one was watched, in stable local seconds.
struct NGA_ReadModifyTime : NGameEventBase<NGA_ReadModifyTime> {
    RvType rvType = RvType::levelChest;
    std::function<void(int remaining, int lastWatchTime)> handleTime;
};
struct NGA_WriteModifyTime : NGameEventBase<NGA_WriteModifyTime> {  // the same, when a video has brought gems
    int timestamp = 0, remainingRewardCount = 0;
};
struct NGA_ClaimRvGemRewards : NGameEventBase<NGA_ClaimRvGemRewards> {  // the player has taken them
    bool watchAgain = false;
};
struct NGA_SuccessfullyCloseRv : NGameEventBase<NGA_SuccessfullyCloseRv> {  // a video was watched to its end
    RvType rvType = RvType::levelChest;
};
struct WatchRvEnergySuccess : NGameEventBase<WatchRvEnergySuccess> {};  // it has given energy

// For developers.
struct NGA_TestShowRv : NGameEventBase<NGA_TestShowRv> {};  // one that brings nothing
struct NGA_DumpAdInfo : NGameEventBase<NGA_DumpAdInfo> {};  // what the phone knows of its ads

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
// An ad has covered the game, or could not. Of videos, too.
struct NAdInterShowEvent : NGameEventBase<NAdInterShowEvent> {
    bool IsSuccess = false;
    std::string Slot, CustomParams;
};
struct NRewardAdClosed : NGameEventBase<NRewardAdClosed> {  // a video is over
    bool HasReward = false;
    std::string Slot, CustomParams;
};
