#pragma once

#include "tables/NTableManager.h"

// Tournaments and races, a row for each division.
TABLE(NTableTournament, "tournament") {
    int Id = Cell("ID");
    String Name = Cell("NAME");
    String Type = Cell("TYPE");
    String RankId = Cell("RANK_ID");
    int Order = Cell("ORDER");
    String DivisionIcon = Cell("DIVISION_ICON");
    String DivisionName = Cell("DIVISION_NAME", "string");
    int PalyerNum = Cell("PALYER_NUM");
    int DivisionUp = Cell("DIVISION_UP");
    int DivisionDown = Cell("DIVISION_DOWN");
    SERIES(int, RobotId, 2, "ROBOT_ID_1..3", "robot")
    SERIES(int, RobotNum, 2, "ROBOT_NUM_1..3")
    SERIES(int, Chest, 1, "CHEST_1..10", "chest")
    String Target = Cell("TARGET");
    SERIES(int, Point, 2, "POINT_1..3")
    SERIES(int, Reward, 2, "REWARD_1..3", "chest")
    int GuaranteeChest = Cell("GUARANTEE_CHEST", "chest");
    SERIES(String, ShareId, 1, "SHARE_ID_1..4", "share")
    String TargetIcon = Cell("TARGET_ICON");
};

// Tournaments for players who passed all main levels.
TABLE(NTableAllPassTournament, "all_pass_tournament") {
    int Id = Cell("ID");
    String Name = Cell("NAME");
    String ScoreIcon = Cell("SCORE_ICON");
    int TournamentId = Cell("TOURNAMENT_ID", "tournament");
    int EliteLineId = Cell("ELITE_LINE_ID", "elite_line");
};

// The levels of such a tournament. After the hundredth come those of the loop.
TABLE(NTableEliteLine, "elite_line") {
    int Id = Cell("ID");
    String Name = Cell("NAME");
    int MinNativeVer = Cell("MIN_NATIVE_VER");
    int RewardBasicGem = Cell("REWARD_BASIC_GEM");
    int RewardBasicCoin = Cell("REWARD_BASIC_COIN");
    int LoopType = Cell("LOOP_TYPE");
    SERIES(int, Level, 1, "LEVEL_1..100", "elite_m3_level")
};

// The levels that elite lines name.
TABLE(NTableEliteM3Level, "elite_m3_level") {
    int Id = Cell("ID");
    String Name = Cell("NAME");
    String LevelFile = Cell("LEVEL_FILE");
    int HardLevel = Cell("HARD_LEVEL");
    float CurRate = Cell("CUR_RATE");
    int ItemRecommend = Cell("ITEM_RECOMMEND");
};

// How the levels after the hundredth are chosen, in turn.
TABLE(NTableEliteM3LevelLoop, "elite_m3_level_loop") {
    int Id = Cell("ID");
    String Name = Cell("NAME");
    int Group = Cell("GROUP");
    int Order = Cell("ORDER");
    int ExpectPassRateMin = Cell("EXPECT_PASS_RATE_MIN");
    int ExpectPassRateMax = Cell("EXPECT_PASS_RATE_MAX");
    int HardLevel = Cell("HARD_LEVEL");
};

// Races against four robots.
TABLE(NTableBeatLevelRace, "beat_level_race") {
    int Id = Cell("ID");
    SERIES(String, RobotList, 1, "ROBOT_LIST_1..4", "robot")
    SERIES(int, Chest, 1, "CHEST_1..3", "chest")
    int AdditionMiddle = Cell("ADDITION_MIDDLE");
    int AdditionHard = Cell("ADDITION_HARD");
};

// Players that the game plays itself.
TABLE(NTableRobot, "robot") {
    int Id = Cell("ID");
    String Name = Cell("NAME");
    String Type = Cell("TYPE");
    int ScoreChangeLatestTime = Cell("SCORE_CHANGE_LATEST_TIME");
    float ScoreChangeIntervalMin = Cell("SCORE_CHANGE_INTERVAL_MIN");
    float ScoreChangeIntervalMax = Cell("SCORE_CHANGE_INTERVAL_MAX");
    int ScoreChangeMaxTimes = Cell("SCORE_CHANGE_MAX_TIMES");
    int ScoreMin = Cell("SCORE_MIN");
    int ScoreMax = Cell("SCORE_MAX");
};

// Rewards for a range of ranks in the three rank lists. The ranges ascend.
TABLE(NTableRankings, "rankings") {
    int Id = Cell("ID");
    String Name = Cell("NAME");
    int LeftRankRegion = Cell("LEFT_RANK_REGION");
    int RightRankRegion = Cell("RIGHT_RANK_REGION");
    int RankShow = Cell("RANK_SHOW");
    SERIES(int, LuxuryItem, 2, "LUXURY_ITEM_1..3", "item")
    SERIES(int, LuxuryNum, 2, "LUXURY_NUM_1..3")
    SERIES(int, LevelItem, 2, "LEVEL_ITEM_1..3", "item")
    SERIES(int, LevelNum, 2, "LEVEL_NUM_1..3")
    SERIES(int, ChStageItem, 2, "CH_STAGE_ITEM_1..3", "item")
    SERIES(int, ChStageNum, 2, "CH_STAGE_NUM_1..3")
};

// Team tours.
TABLE(NTableBrandTournament, "brand_tournament") {
    int Id = Cell("ID");
    String Name = Cell("NAME");
    String Type = Cell("TYPE");
    String RankId = Cell("RANK_ID");
    String Target = Cell("TARGET");
    String TargetIcon = Cell("TARGET_ICON");
    int RewardRequireScore = Cell("REWARD_REQUIRE_SCORE");
    SERIES(int, Chest, 1, "CHEST_1..10", "chest")
    int GuaranteeChest = Cell("GUARANTEE_CHEST", "chest");
};

// Chests that a team fills together.
TABLE(NTableBrandTreasureChest, "brand_treasure_chest") {
    int Id = Cell("ID");
    String Name = Cell("NAME");
    String Target = Cell("TARGET");
    String TargetIcon = Cell("TARGET_ICON");
    int BrandTreasureChestTargetScore = Cell("BRAND_TREASURE_CHEST_TARGET_SCORE");
    int BrandTreasureChest = Cell("BRAND_TREASURE_CHEST", "chest");
    SERIES(int, Chest, 1, "CHEST_1..3", "chest")
};
