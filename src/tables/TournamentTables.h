#pragma once

#include "tables/NTableManager.h"

// Tournaments and races, a row for each division.
TABLE(NTableTournament, "tournament") {
    int Id = Cell("ID");
    String Name = Cell("NAME");
    String Type = Cell("TYPE", "word common race race_reskin");
    String RankId = Cell("RANK_ID");  // the server's list; "_null": against robots only
    int Order = Cell("ORDER");        // from the lowest division up
    String DivisionIcon = Cell("DIVISION_ICON", "picture");
    String DivisionName = Cell("DIVISION_NAME", "string");
    int PalyerNum = Cell("PALYER_NUM");                // places, robots included
    int DivisionUp = Cell("DIVISION_UP");              // the last rank that goes up
    int DivisionDown = Cell("DIVISION_DOWN");          // the first rank that goes down
    SERIES(int, RobotId, 2, "ROBOT_ID_1..3", "robot")  // negative: none
    SERIES(int, RobotNum, 2, "ROBOT_NUM_1..3")
    SERIES(int, Chest, 1, "CHEST_1..10", "chest")       // by rank; -1 behind the last
    String Target = Cell("TARGET", "word red square");  // pieces or specials that score
    SERIES(int, Point, 2, "POINT_1..3")                 // score for the reward beside it; 0: none
    SERIES(int, Reward, 2, "REWARD_1..3", "chest")
    int GuaranteeChest = Cell("GUARANTEE_CHEST", "chest");  // for all other ranks; 0: none
    SERIES(String, ShareId, 1, "SHARE_ID_1..4", "share")    // for ranks 1, 2, 3 and 4 to 10
    String TargetIcon = Cell("TARGET_ICON", "picture Event/tournament_common/UI/");
};

// Tournaments for players who passed all main levels.
TABLE(NTableAllPassTournament, "all_pass_tournament") {
    int Id = Cell("ID");
    String Name = Cell("NAME");
    String ScoreIcon = Cell("SCORE_ICON", "picture");
    int TournamentId = Cell("TOURNAMENT_ID", "tournament");
    int EliteLineId = Cell("ELITE_LINE_ID", "elite_line");
};

// The levels of such a tournament. After the hundredth come those of the loop.
TABLE(NTableEliteLine, "elite_line") {
    int Id = Cell("ID");
    String Name = Cell("NAME");
    int MinNativeVer = Cell("MIN_NATIVE_VER");  // resource version that it needs
    int RewardBasicGem = Cell("REWARD_BASIC_GEM");
    int RewardBasicCoin = Cell("REWARD_BASIC_COIN");
    int LoopType = Cell("LOOP_TYPE");  // GROUP of the loop's rows
    SERIES(int, Level, 1, "LEVEL_1..100", "elite_m3_level")
};

// The levels that elite lines name.
TABLE(NTableEliteM3Level, "elite_m3_level") {
    int Id = Cell("ID");
    String Name = Cell("NAME");
    String LevelFile = Cell("LEVEL_FILE", "level");
    int HardLevel = Cell("HARD_LEVEL");          // 1 hard, 2 super hard
    float CurRate = Cell("CUR_RATE");            // unused
    int ItemRecommend = Cell("ITEM_RECOMMEND");  // unused
};

// How the levels after the hundredth are chosen, in turn.
TABLE(NTableEliteM3LevelLoop, "elite_m3_level_loop") {
    int Id = Cell("ID");
    String Name = Cell("NAME");
    int Group = Cell("GROUP");
    int Order = Cell("ORDER");                             // within the group
    int ExpectPassRateMin = Cell("EXPECT_PASS_RATE_MIN");  // percent
    int ExpectPassRateMax = Cell("EXPECT_PASS_RATE_MAX");
    int HardLevel = Cell("HARD_LEVEL");  // 1 hard, 2 super hard
};

// Races against four robots.
TABLE(NTableBeatLevelRace, "beat_level_race") {
    int Id = Cell("ID");
    SERIES(String, RobotList, 1, "ROBOT_LIST_1..4", "robot")  // one of each is drawn: "11;12;13"
    SERIES(int, Chest, 1, "CHEST_1..3", "chest")              // for the first three
    int AdditionMiddle = Cell("ADDITION_MIDDLE");             // seconds that a hard level costs a robot
    int AdditionHard = Cell("ADDITION_HARD");                 // and a super hard one
};

// Players that the game plays itself.
TABLE(NTableRobot, "robot") {
    int Id = Cell("ID");
    String Name = Cell("NAME");
    String Type = Cell("TYPE");                                        // "beat_level_race" for those races
    int ScoreChangeLatestTime = Cell("SCORE_CHANGE_LATEST_TIME");      // hours that its steps take at least
    float ScoreChangeIntervalMin = Cell("SCORE_CHANGE_INTERVAL_MIN");  // minutes
    float ScoreChangeIntervalMax = Cell("SCORE_CHANGE_INTERVAL_MAX");
    int ScoreChangeMaxTimes = Cell("SCORE_CHANGE_MAX_TIMES");  // steps
    int ScoreMin = Cell("SCORE_MIN");                          // of one step
    int ScoreMax = Cell("SCORE_MAX");
};

// Rewards for a range of ranks in the three rank lists. The ranges ascend.
TABLE(NTableRankings, "rankings") {
    int Id = Cell("ID");
    String Name = Cell("NAME");
    int LeftRankRegion = Cell("LEFT_RANK_REGION");          // first rank
    int RightRankRegion = Cell("RIGHT_RANK_REGION");        // last rank
    int RankShow = Cell("RANK_SHOW");                       // 1: ranks up to here are shown
    SERIES(int, LuxuryItem, 2, "LUXURY_ITEM_1..3", "item")  // for beauty
    SERIES(int, LuxuryNum, 2, "LUXURY_NUM_1..3")
    SERIES(int, LevelItem, 2, "LEVEL_ITEM_1..3", "item")  // for levels
    SERIES(int, LevelNum, 2, "LEVEL_NUM_1..3")
    SERIES(int, ChStageItem, 2, "CH_STAGE_ITEM_1..3", "item")  // for the weekly challenge
    SERIES(int, ChStageNum, 2, "CH_STAGE_NUM_1..3")
};

// Team tours.
TABLE(NTableBrandTournament, "brand_tournament") {
    int Id = Cell("ID");
    String Name = Cell("NAME");
    String Type = Cell("TYPE", "word brand_tournament brand_pk");
    String RankId = Cell("RANK_ID");                          // the server's list
    String Target = Cell("TARGET", "word level red square");  // won levels, or what scores in them
    String TargetIcon = Cell("TARGET_ICON");                  // unused
    int RewardRequireScore = Cell("REWARD_REQUIRE_SCORE");    // a member's own score
    SERIES(int, Chest, 1, "CHEST_1..10", "chest")  // by the team's rank; in a contest the first is for the winners
    int GuaranteeChest = Cell("GUARANTEE_CHEST", "chest");  // unused
};

// Chests that a team fills together.
TABLE(NTableBrandTreasureChest, "brand_treasure_chest") {
    int Id = Cell("ID");
    String Name = Cell("NAME");
    String Target = Cell("TARGET", "word level red square");
    String TargetIcon = Cell("TARGET_ICON");  // unused
    int BrandTreasureChestTargetScore = Cell("BRAND_TREASURE_CHEST_TARGET_SCORE");
    int BrandTreasureChest = Cell("BRAND_TREASURE_CHEST", "chest");  // for everyone
    SERIES(int, Chest, 1, "CHEST_1..3", "chest")                     // on top for the three best; 0: none
};
