#pragma once

#include "tables/NTableManager.h"

// The steps of the win streak, for each variant in ascending order.
TABLE(NTableConstantWin, "constant_win") {
    int Id = Cell("ID");
    String Name = Cell("NAME");
    String Type = Cell("TYPE");
    int ConstantWinLevel = Cell("CONSTANT_WIN_LEVEL");
    int ReduceLevel = Cell("REDUCE_LEVEL");
    SERIES(String, ExtraBooster, 2, "EXTRA_BOOSTER_1..6")
    SERIES(int, ExtraBoosterNum, 2, "EXTRA_BOOSTER_NUM_1..6")
    int IsBreak = Cell("IS_BREAK");
};

// Rewards for a number of levels passed while the event runs.
TABLE(NTableBeatLevel, "beat_level") {
    int Id = Cell("ID");
    String Name = Cell("NAME");
    String Type = Cell("TYPE");
    SERIES(int, LevelNum, 2, "LEVEL_NUM_1..5")
    SERIES(int, Reward, 2, "REWARD_1..5", "chest")
};

// Runs of eight extra levels, which have their own energy.
TABLE(NTableExtraLevel, "extra_level") {
    int Id = Cell("ID");
    String Name = Cell("NAME");
    SERIES(int, ChestLevel, 2, "CHEST_LEVEL_1..3")
    SERIES(int, ChestId, 2, "CHEST_ID_1..3", "chest")
    int MaxEnergy = Cell("MAX_ENERGY");
    int EnergyRecoverCd = Cell("ENERGY_RECOVER_CD");
    int EnterM3Energy = Cell("ENTER_M3_ENERGY");
    int SuccessM3Energy = Cell("SUCCESS_M3_ENERGY");
    int RefillEnergyPrice = Cell("REFILL_ENERGY_PRICE");
    SERIES(int, M3Id, 1, "M3_ID_1..8", "extra_level_m3")
};

// The extra levels.
TABLE(NTableExtraLevelM3, "extra_level_m3") {
    int Id = Cell("ID");
    String Name = Cell("NAME");
    String ExtraM3File = Cell("EXTRA_M3_FILE");
    int GemReward = Cell("GEM_REWARD");
};

// Sets of cakes that are exchanged for a chest.
TABLE(NTableBakeCake, "bake_cake") {
    int Id = Cell("ID");
    String Name = Cell("NAME");
    String Type = Cell("TYPE");
    int Chest = Cell("CHEST", "chest");
    String CakeGroup = Cell("CAKE_GROUP", "bake_cake_weight");
};

// The cakes, and how often they are drawn.
TABLE(NTableBakeCakeWeight, "bake_cake_weight") {
    int Id = Cell("ID");
    String Name = Cell("NAME");
    String CakeGetIcon = Cell("CAKE_GET_ICON");
    String CakeNoGetIcon = Cell("CAKE_NO_GET_ICON");
    String CakeSmallIcon = Cell("CAKE_SMALL_ICON");
    String BakeCakeType = Cell("BAKE_CAKE_TYPE");
    int CakeNum = Cell("CAKE_NUM");
    int GetLevelLimit = Cell("GET_LEVEL_LIMIT");
    int Weight = Cell("WEIGHT");
};

// The orders of the juice station.
TABLE(NTableJuice, "juice") {
    int Id = Cell("ID");
    String Name = Cell("NAME");
    int Group = Cell("GROUP");
    int Order = Cell("ORDER");
    int TargetRedNum = Cell("TARGET_RED_NUM");
    int TargetBlueNum = Cell("TARGET_BLUE_NUM");
    int TargetGreenNum = Cell("TARGET_GREEN_NUM");
    int RewardType = Cell("REWARD_TYPE");
    int RewardScore = Cell("REWARD_SCORE");
    int LimitTime = Cell("LIMIT_TIME");
};

// Variants of the snack bar.
TABLE(NTableSnackBar, "snack_bar") {
    int Id = Cell("ID");
    String Name = Cell("NAME");
    int LevelDropMin = Cell("LEVEL_DROP_MIN");
    int LevelDropMax = Cell("LEVEL_DROP_MAX");
    SERIES(int, CookLimit, 1, "COOK_LIMIT_1..3")
    SERIES(int, CookChest, 1, "COOK_CHEST_1..3", "chest")
    SERIES(int, RecipeId, 1, "RECIPE_ID_1..5", "snack_recipe")
};

// What is cooked at the snack bar: the keys 1 to 5.
TABLE(NTableSnackMaterial, "snack_material") {
    int Id = Cell("ID");
    String Name = Cell("NAME");
    int Order = Cell("ORDER");
    String Icon = Cell("ICON");
    String DetailIcon = Cell("DETAIL_ICON");
};

// The dishes of the snack bar.
TABLE(NTableSnackRecipe, "snack_recipe") {
    int Id = Cell("ID");
    String Name = Cell("NAME");
    String Icon = Cell("ICON");
    int Order = Cell("ORDER");
    int RewardItemId = Cell("REWARD_ITEM_ID", "item");
    int RewardItemNum = Cell("REWARD_ITEM_NUM");
    SERIES(int, MaterialId, 2, "MATERIAL_ID_1..5", "snack_material")
    SERIES(int, MaterialNum, 2, "MATERIAL_NUM_1..5")
};
