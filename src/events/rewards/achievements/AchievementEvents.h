#pragma once

#include <string>

#include "core/bus/NGameEvent.h"
#include "engine/base/Enum.h"
#include "tables/NTableManager.h"

// What achievements count.
ENUM(EAchievementType, None, Achievement_Chain, Praise, Challenge_Level, Level_Sucess, Level_Sucess_Zero,
     Normal_Constant_Win, Create_Booster, Create_Booster_In_One_Level, Triger_Booster, Combine_Booster, Collect_Pet,
     Login_Days, Collect_Daily_Quest, Daily_Activity_Days, Get_Item, Cost_Item, Watch_Ads_Video_Success, Send_Energy,
     Share_Game, Collect_Furniture_Group_Count, Collect_Furniture_Count, Collect_Room_Count, Save_Festival_Room,
     Finish_House, Beat_Level, Constant_Win, Monopoly_Circles, Tournament_Rank_Number, Level_Success_No_Failed)

struct AchievementAction : NGameEventBase<AchievementAction> {
    EAchievementType type = EAchievementType::None;
    std::string prama1, prama2;  // what they mean depends on the type
    int count = 0;
    bool notify = false;  // the progress is worth a save of its own
};

// An achievement was reached for the first time.
struct AchievementComplete : NGameEventBase<AchievementComplete> {
    TableRow<NTableAchievement> entry;
};

struct ClaimAchievementBI : NGameEventBase<ClaimAchievementBI> {  // its reward was claimed, and is granted
    TableRow<NTableAchievement> entry;
};

// The score bar looks at its value again.
struct AchievementScoreRefresh : NGameEventBase<AchievementScoreRefresh> {
    bool isClaimChest = false;  // a chest of the bar was claimed
};

// The player was told that there are achievements.
struct AchievementUnlock : NGameEventBase<AchievementUnlock> {};
