#pragma once

#include <string>

#include "core/bus/NGameEvent.h"
#include "core/records/OrderedMap.h"
#include "core/time/DateTime.h"
#include "engine/base/Json.h"

// Records of what players are and collect.

// A photo of the album; no listener writes it down yet.
struct NGB_SendAlbumPhotoBi : NGameEventBase<NGB_SendAlbumPhotoBi> {
    std::string action;  // "getPic" or "reward"
    std::string photo_id, album_title;
    int chestId = 0;
    std::string slot;  // the album's type
};

// The player's segments have changed, or he has logged in.
struct NGB_UserType : NGameEventBase<NGB_UserType> {
    std::string target;  // all of them
};

// The player is offered to share something.
struct NGB_SendShareSendBi : NGameEventBase<NGB_SendShareSendBi> {
    std::string shareEntryId;
    std::string step;  // "show", "click", "close"
};

// A new name was paid for.
struct NGB_UserRename : NGameEventBase<NGB_UserRename> {
    int gemCost = 0;
    long long gemAfter = 0;
    int stage = 0;  // names that the player has chosen so far
    int iconId = 0;
};

// The player has used a button of the settings.
struct NGB_SendSystemTapBi : NGameEventBase<NGB_SendSystemTapBi> {
    std::string sys_type;
};

// A log-in has come to its end.
struct NGB_SendLoginNetwork : NGameEventBase<NGB_SendLoginNetwork> {
    std::string url;  // of the server that answered; "": none did
    int result = 0;   // 1: one did
    double elpased_secs = 0;
    int retryTimes = 0;  // other addresses that were tried
};

// --- Notifications and friends --------------------------------------------------------------------------------------

struct NGB_NotificationState : NGameEventBase<NGB_NotificationState> {
    int notificationSystem = 0;  // whether the phone shows them; 2: it has not been asked yet
    int notificationGame = 0;    // whether the player wants them
};
struct NGB_NotificationPush : NGameEventBase<NGB_NotificationPush> {  // the player is asked whether he does
    std::string step;                                                 // "first", "start", or what he answered
    std::string slot;                                                 // what for
};
struct NGB_SendSocialFriendStep : NGameEventBase<NGB_SendSocialFriendStep> {
    std::string step;  // the state in which the list of friends is
    std::string message;
};
struct NGB_SendEnergy : NGameEventBase<NGB_SendEnergy> {
    int times = 0;  // friends who get some
};

// --- The pet --------------------------------------------------------------------------------------------------------

struct NGB_SendPetsStage : NGameEventBase<NGB_SendPetsStage> {
    std::string slot;  // "predict" when it is announced, "receive" when it comes
    std::string step;  // "show", "system" when the dialog came by itself, "receive", "close"
};
struct NGB_PetInteract : NGameEventBase<NGB_PetInteract> {  // the pet plays
    int furnitureId = 0;                                    // with this toy
};
struct NGB_OpenFriendsDialog : NGameEventBase<NGB_OpenFriendsDialog> {
    std::string openType;  // "friends_btn", "quest"
};

// --- Rewards. Items and their numbers are maps ----------------------------------------------------------------------

struct NGB_SendDailyQuestBi : NGameEventBase<NGB_SendDailyQuestBi> {
    int questId = 0, questType = 0;
    std::string reason;  // "success": done; "finish": its reward is claimed
    int beforeActivity = 0, afterActivity = 0;
    int rewardGem = 0;
    int dailyActivity = 0, weeklyActivity = 0;
};
struct NGB_Quest8Days : NGameEventBase<NGB_Quest8Days> {
    std::string slot;  // "unlock", "expired", "success", "finish"
    int questId = 0;
    int rate = 0;  // how far it is
    OrderedMap<int, int> rewards;
};
struct NGB_8DayTaskChestReward : NGameEventBase<NGB_8DayTaskChestReward> {
    int chestId = 0;
    int questNum = 0;  // tasks done
    OrderedMap<int, int> rewards;
};
struct NGB_Login8Days : NGameEventBase<NGB_Login8Days> {
    int rewardId = 0;
    int rewardTime = 0;  // the round, from 1
    OrderedMap<int, int> rewards;
};
struct NGB_Login7Days : NGameEventBase<NGB_Login7Days> {
    std::string reason;  // "reward"
    int rewardId = 0;
    OrderedMap<int, int> rewards;
};
struct NGB_SendMonthlyBi : NGameEventBase<NGB_SendMonthlyBi> {  // a day of the monthly calendar
    DateTime date;
    std::string reward;  // "<item>_<count>"
    int monthlyActivity = 0;
};
struct NGB_SendMonthlyRewardBi : NGameEventBase<NGB_SendMonthlyRewardBi> {
    std::string reward;  // "<bonus>_<count>"
};
struct NGB_MonthlySignInRefresh : NGameEventBase<NGB_MonthlySignInRefresh> {  // the servers' time is not known
    std::string monthlyRefreshDebugInfo;                                      // what the clocks say, as JSON
};
struct NGB_RankReward : NGameEventBase<NGB_RankReward> {  // a mail with the reward for a rank is collected
    JsonNode extra;                                       // of the mail: {"slot": "ch_stage"}
    JsonNode selfRank;                                    // {"p": ["7"]}
};

// A story, or one of its steps for the first ones.
struct NGB_SendStoryBi : NGameEventBase<NGB_SendStoryBi> {
    static constexpr const char *STEP_START = "start", *STEP_SKIP = "skip", *STEP_END = "end";
    static bool IsMatchStory(std::string_view storyId);  // one that is followed step by step

    std::string storyId;
    std::string step;  // or the number of the step
    int beauty = 0;
    OrderedMap<int, int> storyReward;  // items and their numbers
};
