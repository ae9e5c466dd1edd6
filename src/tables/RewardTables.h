#pragma once

#include "events/rewards/tasks/TaskTypes.h"
#include "tables/NTableManager.h"

// The rewards of the first seven days, by their place in the file.
TABLE(NTable7daysLogin, "7days_login") {
    int Id = Cell("ID");  // the day shown
    String Name = Cell("NAME");
    int ItemId = Cell("ITEM_ID", "item");
    int ItemNum = Cell("ITEM_NUM");
    String RewardIconRes = Cell("REWARD_ICON_RES", "picture");
};

// The cycle of eight days, by its key: the first and all later rounds.
TABLE(NTable8daysLogin, "8days_login") {
    int Id = Cell("ID");
    String Name = Cell("NAME");
    SERIES(int, ItemId, 3, "ITEM_ID_1..2", "item")  // for the first round, and for all later ones
    SERIES(int, ItemNum, 3, "ITEM_NUM_1..2")
    SERIES(String, RewardIconRes, 3, "REWARD_ICON_RES_1..2", "picture")
};

// The calendar of each month.
TABLE(NTableMonthlySignIn, "monthly_sign_in") {
    int Id = Cell("ID");
    String Name = Cell("NAME");
    int Year = Cell("YEAR");
    int Month = Cell("MONTH");
    int MinSignInTimes = Cell("MIN_SIGN_IN_TIMES");  // days for the bonus
    int MonthlyItemId = Cell("MONTHLY_ITEM_ID", "item");
    int MonthlyItemNum = Cell("MONTHLY_ITEM_NUM");
    String MonthlyItemIcon = Cell("MONTHLY_ITEM_ICON", "picture");
    SERIES(int, DayItemId, 2, "DAY_ITEM_ID_1..31", "item")
    SERIES(int, DayItemNum, 2, "DAY_ITEM_NUM_1..31")
};

// The daily tasks, one of each type.
TABLE(NTableDailyQuest, "daily_quest") {
    int Id = Cell("ID");
    String Name = Cell("NAME");
    String Desc = Cell("DESC", "string");  // {0} is PARAM
    String Icon = Cell("ICON", "picture");
    int Type = Cell("TYPE");                                      // NDailyTaskType
    int Param = Cell("PARAM");                                    // how often; 0: once, without a bar
    String RelevantDialog = Cell("RELEVANT_DIALOG", "template");  // opened by its button
    int Order = Cell("ORDER");
    int RewardActivity = Cell("REWARD_ACTIVITY");  // points
    int RewardItem1 = Cell("REWARD_ITEM_1", "item");
    int RewardItemNum1 = Cell("REWARD_ITEM_NUM_1");
    int ShowLevel = Cell("SHOW_LEVEL");  // player level
};

// The tasks of a player's first eight days.
TABLE(NTableQuestNew8days, "quest_new_8days") {
    int Id = Cell("ID");
    int DayNum = Cell("DAY_NUM");  // from which it is listed
    N8DayTaskType Type = Cell("TYPE");
    int Order = Cell("ORDER");
    int Param = Cell("PARAM");                            // how often; 0: once
    String Desc = Cell("DESC", "string");                 // {0} is PARAM
    String LinkDialog = Cell("LINK_DIALOG", "template");  // opened by its button; "_null": no button
    int RewardItem = Cell("REWARD_ITEM", "item");
    int RewardNum = Cell("REWARD_NUM");
};

// Achievements. Rows of one type and parameters count together.
TABLE(NTableAchievement, "achievement") {
    int Id = Cell("ID");
    String Name = Cell("NAME");
    int IsHide = Cell("IS_HIDE");             // 1: a surprise until it is done
    String UnlockType = Cell("UNLOCK_TYPE");  // "level", "new_feature", "event" ...; any other word: open
    // The level, or the name of what must be open.
    String UnlockTypeParam = Cell("UNLOCK_TYPE_PARAM", "UNLOCK_TYPE: new_feature ads_video festival event");
    String Icon = Cell("ICON", "picture Icon/achievement/");
    String Title = Cell("TITLE", "string");
    String Desc = Cell("DESC", "string");
    int Group = Cell("GROUP", "achievement_group");
    int Order = Cell("ORDER");
    int PreAchievementId = Cell("PRE_ACHIEVEMENT_ID", "achievement");  // claimed before this one is listed; -1: none
    String Type = Cell("TYPE",                                         // what counts
                       "word achievement_chain praise challenge_level level_success level_success_zero "
                       "normal_constant_win create_booster create_booster_in_one_level trigger_booster combine_booster "
                       "collect_pet login_days collect_daily_quest daily_activity_days get_item cost_item "
                       "watch_ads_video_success send_energy share_game collect_furniture_group_count "
                       "collect_furniture_count collect_room_count save_festival_room finish_house beat_level "
                       "constant_win monopoly_circles tournament_rank_number level_success_no_failed");
    SERIES(
        String, TypeParam, 1, "TYPE_PARAM1..2",
        "TYPE: achievement_chain=achievement get_item=item cost_item=item finish_house=house save_festival_room=room "
        "beat_level=event constant_win=event monopoly_circles=event")
    int Count = Cell("COUNT");
    int RewardAchievement = Cell("REWARD_ACHIEVEMENT");  // points
    int RewardItemId = Cell("REWARD_ITEM_ID", "item");
    int RewardNum = Cell("REWARD_NUM");
};

// The tabs of the achievements.
TABLE(NTableAchievementGroup, "achievement_group") {
    int Id = Cell("ID");
    String Name = Cell("NAME");
    String Title = Cell("TITLE", "string");
    String Icon = Cell("ICON");  // unused
    int Order = Cell("ORDER");
};
