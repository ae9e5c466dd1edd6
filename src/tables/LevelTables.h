#pragma once

#include "tables/NTableManager.h"

// The main levels, from 1 on without gaps.
TABLE(NTableM3Level, "m3_level") {
    int Id = Cell("ID");
    String Name = Cell("NAME");
    String LevelFile = Cell("LEVEL_FILE");
    SERIES(String, TutorialLevelFile, 1, "TUTORIAL_LEVEL_FILE_1..2")
    int TutorialCompleteIsShow = Cell("TUTORIAL_COMPLETE_IS_SHOW");
    int EntryLife = Cell("ENTRY_LIFE");
    int RewardBasicCoin = Cell("REWARD_BASIC_COIN");
    int RewardBasicGem = Cell("REWARD_BASIC_GEM");
    int ItemRecommend = Cell("ITEM_RECOMMEND");
    int ConstantFailTimes = Cell("CONSTANT_FAIL_TIMES");
    SERIES(int, ConstantFailNums, 1, "CONSTANT_FAIL_NUMS_1..2")
    float StandardPassRate = Cell("STANDARD_PASS_RATE");
    SERIES(int, DifficultyMoveReduce, 1, "DIFFICULTY_MOVE_REDUCE_1..3")
    int HardLevel = Cell("HARD_LEVEL");
    int PreBoosterRv = Cell("PRE_BOOSTER_RV");
    float CurRate = Cell("CUR_RATE");
    int BreakLevelGroup = Cell("BREAK_LEVEL_GROUP", "break_level_group");
    int IsEliteLoopLevel = Cell("IS_ELITE_LOOP_LEVEL");
    float PassRate = Cell("PASS_RATE");
    int IsUnlimitedStep = Cell("IS_UNLIMITED_STEP");
};

// Level files that take turns in place of a main level.
TABLE(NTableBreakLevelGroup, "break_level_group") {
    int Id = Cell("ID");
    String Name = Cell("NAME");
    String LevelName = Cell("LEVEL_NAME");
};

// The stages of the weekly challenge.
TABLE(NTableM3StageWeekly, "m3_stage_weekly") {
    int Id = Cell("ID");
    String Name = Cell("NAME");
    SERIES(String, M3File, 1, "M3_FILE_1..10")
    int RewardTicket = Cell("REWARD_TICKET");
    int NeedM3MainLevel = Cell("NEED_M3_MAIN_LEVEL");
    int RecommendMoves = Cell("RECOMMEND_MOVES");
};

// The price of going on, by how often the player went on in this play. The last row holds for all further times.
TABLE(NTableM3TimesPrice, "m3_times_price") {
    int Id = Cell("ID");
    String Name = Cell("NAME");
    int CostGem = Cell("COST_GEM");
    SERIES(String, ExtraBooster, 2, "EXTRA_BOOSTER_1..3", "booster")
    SERIES(int, ExtraBoosterNum, 2, "EXTRA_BOOSTER_NUM_1..3")
    int IsAdjacent = Cell("IS_ADJACENT");
};

// What players are reminded of when they are about to give up a level; the first that applies is shown.
TABLE(NTableGameContinueConfirm, "game_continue_confirm") {
    int Id = Cell("ID");
    String Name = Cell("NAME");
    String Type = Cell("TYPE");
    String TypeParam = Cell("TYPE_PARAM");
    int Order = Cell("ORDER");
    String TemplateName = Cell("TEMPLATE_NAME");
};

// The chain of chests that open with the player's level.
TABLE(NTableLevelChest, "level_chest") {
    int Id = Cell("ID");
    String Name = Cell("NAME");
    int NextChestId = Cell("NEXT_CHEST_ID", "level_chest");
    int NeedLevel = Cell("NEED_LEVEL");
    SERIES(int, ItemId, 3, "ITEM_ID_1..3", "item")
    SERIES(int, ItemNum, 3, "ITEM_NUM_1..3")
    SERIES(int, ItemWeight, 3, "ITEM_WEIGHT_1..3")
    int GetAllNeedGem = Cell("GET_ALL_NEED_GEM");
};

// The level at which each tutorial runs, for each A/B group.
TABLE(NTableLevelIntro, "level_intro") {
    String Id = Cell("ID");
    String Name = Cell("NAME");
    String Description = Cell("DESCRIPTION");
    String Type = Cell("TYPE");
    int IsExtra = Cell("IS_EXTRA");
    int IsPreIntro = Cell("IS_PRE_INTRO");
    SERIES(int, Group, 1, "GROUP_0..82, GROUP_10001..10014, GROUP_11001")
};

// The chests on the path of the weekly challenge.
TABLE(NTableWeeklyChallengeChest, "weekly_challenge_chest") {
    int Id = Cell("ID");
    String Name = Cell("NAME");
    SERIES(int, RewardItemId, 3, "REWARD_ITEM_ID_1..3", "item")
    SERIES(int, RewardNum, 3, "REWARD_NUM_1..3")
    SERIES(int, RewardWeight, 3, "REWARD_WEIGHT_1..3")
    int ClaimAllGem = Cell("CLAIM_ALL_GEM");
    String ChestIcon = Cell("CHEST_ICON");
    int StepNumber = Cell("STEP_NUMBER");
};
