#pragma once

#include "tables/NTableManager.h"

// The steps of the win streak, for each variant in ascending order.
TABLE(NTableConstantWin, "constant_win") {
    int Id = Cell("ID");
    String Name = Cell("NAME");
    String Type = Cell("TYPE", "word common newer reduce common_reskin reduce_special pre_clear common_6");
    int ConstantWinLevel = Cell("CONSTANT_WIN_LEVEL");  // wins in a row from which the step holds
    int ReduceLevel = Cell("REDUCE_LEVEL");             // what is left of a broken streak, if the type has "reduce"
    SERIES(String, ExtraBooster, 2, "EXTRA_BOOSTER_1..6", "picture Icon/M3/icon_m3_")  // placed on the board
    SERIES(int, ExtraBoosterNum, 2, "EXTRA_BOOSTER_NUM_1..6")
    int IsBreak = Cell("IS_BREAK");  // 1: levels are replaced by those of their break_level_group
};

// Rewards for a number of levels passed while the event runs.
TABLE(NTableBeatLevel, "beat_level") {
    int Id = Cell("ID");
    String Name = Cell("NAME");
    String Type = Cell("TYPE",
                       "word common newer flower flower_five flower_reskin flower_five_reskin flower_reskin_trove "
                       "beat_level_twice");
    SERIES(int, LevelNum, 2, "LEVEL_NUM_1..5")  // ascending; 0 leaves the step out
    SERIES(int, Reward, 2, "REWARD_1..5", "chest")
};

// Runs of eight extra levels, which have their own energy.
TABLE(NTableExtraLevel, "extra_level") {
    int Id = Cell("ID");
    String Name = Cell("NAME");
    SERIES(int, ChestLevel, 2, "CHEST_LEVEL_1..3")  // levels done
    SERIES(int, ChestId, 2, "CHEST_ID_1..3", "chest")
    int MaxEnergy = Cell("MAX_ENERGY");
    int EnergyRecoverCd = Cell("ENERGY_RECOVER_CD");  // seconds until it is full again
    int EnterM3Energy = Cell("ENTER_M3_ENERGY");
    int SuccessM3Energy = Cell("SUCCESS_M3_ENERGY");
    int RefillEnergyPrice = Cell("REFILL_ENERGY_PRICE");  // gems
    SERIES(int, M3Id, 1, "M3_ID_1..8", "extra_level_m3")
};

// The extra levels.
TABLE(NTableExtraLevelM3, "extra_level_m3") {
    int Id = Cell("ID");
    String Name = Cell("NAME");
    String ExtraM3File = Cell("EXTRA_M3_FILE", "level");
    int GemReward = Cell("GEM_REWARD");
};

// Sets of cakes that are exchanged for a chest.
TABLE(NTableBakeCake, "bake_cake") {
    int Id = Cell("ID");
    String Name = Cell("NAME");
    String Type = Cell("TYPE");  // EVENT_PARAM of the event
    int Chest = Cell("CHEST", "chest");
    String CakeGroup = Cell("CAKE_GROUP", "bake_cake_weight");  // "1;2;3"
};

// The cakes, and how often they are drawn.
TABLE(NTableBakeCakeWeight, "bake_cake_weight") {
    int Id = Cell("ID");
    String Name = Cell("NAME");
    String CakeGetIcon = Cell("CAKE_GET_ICON", "event_picture");
    String CakeNoGetIcon = Cell("CAKE_NO_GET_ICON", "event_picture");
    String CakeSmallIcon = Cell("CAKE_SMALL_ICON", "event_picture");
    String BakeCakeType = Cell("BAKE_CAKE_TYPE");  // EVENT_PARAM of the event
    int CakeNum = Cell("CAKE_NUM");                // in the pool
    int GetLevelLimit = Cell("GET_LEVEL_LIMIT");   // levels passed during the event before it comes
    int Weight = Cell("WEIGHT");
};

// The orders of the juice station.
TABLE(NTableJuice, "juice") {
    int Id = Cell("ID");
    String Name = Cell("NAME");
    int Group = Cell("GROUP");  // EVENT_PARAM of the event
    int Order = Cell("ORDER");
    int TargetRedNum = Cell("TARGET_RED_NUM");
    int TargetBlueNum = Cell("TARGET_BLUE_NUM");
    int TargetGreenNum = Cell("TARGET_GREEN_NUM");
    int RewardType = Cell("REWARD_TYPE");  // 1 score, 2 coins, 3 gems
    int RewardScore = Cell("REWARD_SCORE");
    int LimitTime = Cell("LIMIT_TIME");  // seconds; 0: no limit
};

// Variants of the snack bar.
TABLE(NTableSnackBar, "snack_bar") {
    int Id = Cell("ID");
    String Name = Cell("NAME");
    int LevelDropMin = Cell("LEVEL_DROP_MIN");  // ingredients that a won level brings
    int LevelDropMax = Cell("LEVEL_DROP_MAX");
    SERIES(int, CookLimit, 1, "COOK_LIMIT_1..3")  // dishes a day, more with each day that reached it
    SERIES(int, CookChest, 1, "COOK_CHEST_1..3", "chest")
    SERIES(int, RecipeId, 1, "RECIPE_ID_1..5", "snack_recipe")  // unused
};

// What is cooked at the snack bar: the keys 1 to 5.
TABLE(NTableSnackMaterial, "snack_material") {
    int Id = Cell("ID");
    String Name = Cell("NAME");
    int Order = Cell("ORDER");
    String Icon = Cell("ICON", "event_picture");
    String DetailIcon = Cell("DETAIL_ICON", "event_picture");
};

// The dishes of the snack bar.
TABLE(NTableSnackRecipe, "snack_recipe") {
    int Id = Cell("ID");
    String Name = Cell("NAME");
    String Icon = Cell("ICON", "event_picture");
    int Order = Cell("ORDER");
    int RewardItemId = Cell("REWARD_ITEM_ID", "item");
    int RewardItemNum = Cell("REWARD_ITEM_NUM");
    SERIES(int, MaterialId, 2, "MATERIAL_ID_1..5", "snack_material")  // 0: none
    SERIES(int, MaterialNum, 2, "MATERIAL_NUM_1..5")
};
