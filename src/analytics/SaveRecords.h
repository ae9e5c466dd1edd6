#pragma once

#include <string>

#include "core/bus/NGameEvent.h"

// The player had to choose between two copies of his save.
struct NGB_ChooseData : NGameEventBase<NGB_ChooseData> {
    static constexpr const char *BI_CHOOSE_DATA_SERVER = "server", *BI_CHOOSE_DATA_LOCAL = "local";
    static constexpr const char *BI_CHOOSE_DATA_SLOT_SWITCHACCOUNT = "change",
                                *BI_CHOOSE_DATA_SLOT_CONFLICT = "conflict";

    std::string flag;  // the server's copy: user, gems, coins, level
    long long gemAfter = 0, coinAfter = 0;
    int times = 0;
    std::string target;  // the local copy: the same
    long long gemBefore = 0, coin = 0;
    int time = 0;
    std::string result;  // the copy taken
    std::string slot;
};

// A copy of the save looks damaged.
struct UserProfileExceptionGot : NGameEventBase<UserProfileExceptionGot> {
    bool isLocal = false;
    std::string profileSnap;  // its document
};

struct NGF_EndLevel : NGameEventBase<NGF_EndLevel> {
    int level = 0;
};
