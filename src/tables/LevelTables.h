#pragma once

#include "tables/NTableManager.h"

// The main levels, from 1 on without gaps.
TABLE(NTableM3Level, "m3_level") {
    int Id = Cell("ID");
    String Name = Cell("NAME");
    String LevelFile = Cell("LEVEL_FILE", "level");  // with "_shuffle" or "_b_shuffle" behind it for its shuffled forms
    SERIES(String, TutorialLevelFile, 1, "TUTORIAL_LEVEL_FILE_1..2", "level")  // played first, until passed
    int TutorialCompleteIsShow = Cell("TUTORIAL_COMPLETE_IS_SHOW");            // 1: played also after that
    int EntryLife = Cell("ENTRY_LIFE");                                        // unused
    int RewardBasicCoin = Cell("REWARD_BASIC_COIN");
    int RewardBasicGem = Cell("REWARD_BASIC_GEM");
    int ItemRecommend = Cell("ITEM_RECOMMEND");                  // unused
    int ConstantFailTimes = Cell("CONSTANT_FAIL_TIMES");         // attempts that are normal for the level
    SERIES(int, ConstantFailNums, 1, "CONSTANT_FAIL_NUMS_1..2")  // failures until the player is helped; 0: never
    float StandardPassRate = Cell("STANDARD_PASS_RATE");  // a fraction; 0: plays say nothing of the player's skill
    SERIES(int, DifficultyMoveReduce, 1, "DIFFICULTY_MOVE_REDUCE_1..3")  // moves that dynamic difficulty takes
    int HardLevel = Cell("HARD_LEVEL");                                  // 0 normal, 1 hard, 2 super hard
    int PreBoosterRv = Cell("PRE_BOOSTER_RV");  // booster for a video: 0 never, 1 always, 2 once played
    float CurRate = Cell("CUR_RATE");           // factor on the chance of festival currency
    int BreakLevelGroup = Cell("BREAK_LEVEL_GROUP", "break_level_group");  // negative: none
    int IsEliteLoopLevel = Cell("IS_ELITE_LOOP_LEVEL");                    // 1: elite lines may use it
    float PassRate = Cell("PASS_RATE");                                    // from 5, never won, to 25, always
    int IsUnlimitedStep = Cell("IS_UNLIMITED_STEP");                       // 1: no limit of moves
};

// Level files that take turns in place of a main level.
TABLE(NTableBreakLevelGroup, "break_level_group") {
    int Id = Cell("ID");
    String Name = Cell("NAME");
    String LevelName = Cell("LEVEL_NAME", "level");  // level files: "a,b,c"
};

// The stages of the weekly challenge.
TABLE(NTableM3StageWeekly, "m3_stage_weekly") {
    int Id = Cell("ID");
    String Name = Cell("NAME");
    SERIES(String, M3File, 1, "M3_FILE_1..10", "level")
    int RewardTicket = Cell("REWARD_TICKET");
    int NeedM3MainLevel = Cell("NEED_M3_MAIN_LEVEL");  // main level that opens the stage
    int RecommendMoves = Cell("RECOMMEND_MOVES");
};

// The price of going on, by how often the player went on in this play. The last row holds for all further times.
TABLE(NTableM3TimesPrice, "m3_times_price") {
    int Id = Cell("ID");
    String Name = Cell("NAME");
    int CostGem = Cell("COST_GEM");
    SERIES(String, ExtraBooster, 2, "EXTRA_BOOSTER_1..3", "booster")  // "": none
    SERIES(int, ExtraBoosterNum, 2, "EXTRA_BOOSTER_NUM_1..3")
    int IsAdjacent = Cell("IS_ADJACENT");  // 1: many boosters are placed side by side
};

// What players are reminded of when they are about to give up a level; the first that applies is shown.
TABLE(NTableGameContinueConfirm, "game_continue_confirm") {
    int Id = Cell("ID");
    String Name = Cell("NAME");  // for the log
    String Type = Cell("TYPE", "word festival event");
    String TypeParam = Cell("TYPE_PARAM", "TYPE: event");
    int Order = Cell("ORDER");  // the lowest is tried first
    String TemplateName = Cell("TEMPLATE_NAME", "template");
};

// The chain of chests that open with the player's level.
TABLE(NTableLevelChest, "level_chest") {
    int Id = Cell("ID");
    String Name = Cell("NAME");
    int NextChestId = Cell("NEXT_CHEST_ID", "level_chest");
    int NeedLevel = Cell("NEED_LEVEL");
    SERIES(int, ItemId, 3, "ITEM_ID_1..3", "item")
    SERIES(int, ItemNum, 3, "ITEM_NUM_1..3")
    SERIES(int, ItemWeight, 3, "ITEM_WEIGHT_1..3")  // one of the three is drawn
    int GetAllNeedGem = Cell("GET_ALL_NEED_GEM");   // price of getting all three
};

// The level at which each tutorial runs, for each A/B group.
TABLE(NTableLevelIntro, "level_intro") {
    String Id = Cell("ID");  // the template; with "_12" behind it that of group 12
    String Name = Cell("NAME");
    String Description = Cell("DESCRIPTION");  // unused
    String Type = Cell("TYPE");      // once a tutorial of a kind is passed, no other of it runs; "_null": no kind
    int IsExtra = Cell("IS_EXTRA");  // 1: levels of the extra-level event, 0: main levels
    int IsPreIntro = Cell("IS_PRE_INTRO");  // 1: before the level is entered
    SERIES(int, Group, 1, "GROUP_0..82, GROUP_10001..10014, GROUP_11001")
};

// The chests on the path of the weekly challenge.
TABLE(NTableWeeklyChallengeChest, "weekly_challenge_chest") {
    int Id = Cell("ID");
    String Name = Cell("NAME");
    SERIES(int, RewardItemId, 3, "REWARD_ITEM_ID_1..3", "item")
    SERIES(int, RewardNum, 3, "REWARD_NUM_1..3")
    SERIES(int, RewardWeight, 3, "REWARD_WEIGHT_1..3")  // one of the three is drawn
    int ClaimAllGem = Cell("CLAIM_ALL_GEM");            // price of getting all three
    String ChestIcon = Cell("CHEST_ICON");              // unused
    int StepNumber = Cell("STEP_NUMBER");               // moves added to the path
};
