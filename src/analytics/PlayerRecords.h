#pragma once

#include <string>

#include "core/bus/NGameEvent.h"
#include "core/records/OrderedMap.h"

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
    std::string systemType;
};

// A log-in has come to its end.
struct NGB_SendLoginNetwork : NGameEventBase<NGB_SendLoginNetwork> {
    std::string url;  // of the server that answered; "": none did
    int result = 0;   // 1: one did
    double elpased_secs = 0;
    int retryTimes = 0;  // other addresses that were tried
};

struct NGB_PetInteract : NGameEventBase<NGB_PetInteract> {  // the pet plays
    int furnitureId = 0;                                    // with this toy
};
struct NGB_OpenFriendsDialog : NGameEventBase<NGB_OpenFriendsDialog> {
    std::string openType;  // "friends_btn", "quest"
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
