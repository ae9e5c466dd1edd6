#pragma once

#include "tables/NTableManager.h"

// Everything that can be granted, spent or shown as a reward.
TABLE(NTableItem, "item") {
    int Id = Cell("ID");
    String Name = Cell("NAME");
    String Type = Cell("TYPE");
    String TypeParam = Cell("TYPE_PARAM");
    String Icon = Cell("ICON");
    String Title = Cell("TITLE", "string");
    String Desc = Cell("DESC", "string");
};

// Bundles of up to six rewards.
TABLE(NTableChest, "chest") {
    int Id = Cell("ID");
    String Name = Cell("NAME");
    String Title = Cell("TITLE", "string");
    String Desc = Cell("DESC", "string");
    String IconClose = Cell("ICON_CLOSE");
    String IconOpen = Cell("ICON_OPEN");
    String IconAnimation = Cell("ICON_ANIMATION");
    int RandomType = Cell("RANDOM_TYPE");
    SERIES(int, Weight, 3, "WEIGHT_1..6")
    SERIES(int, ItemId, 3, "ITEM_ID_1..6", "item")
    SERIES(int, Num, 3, "NUM_1..6")
};

// The boosters, under the names that saves, packs and rewards use.
TABLE(NTableBooster, "booster") {
    String Id = Cell("ID");
    String Name = Cell("NAME");
    int Order = Cell("ORDER");
    int UnlockLevel = Cell("UNLOCK_LEVEL");
    int UnlockNum = Cell("UNLOCK_NUM");
    String Title = Cell("TITLE", "string");
    String Desc = Cell("DESC", "string");
    String UseDesc = Cell("USE_DESC", "string");
    String Resource = Cell("RESOURCE");
    String ResourcePck = Cell("RESOURCE_PCK");
    String UnlockResource = Cell("UNLOCK_RESOURCE");
    SERIES(String, ResourceSub, 1, "RESOURCE_SUB_1..2")
    int BuyAble = Cell("BUY_ABLE");
    int BuyNum = Cell("BUY_NUM");
    int BuyPrice = Cell("BUY_PRICE");
    int BuyPriceS = Cell("BUY_PRICE_S");
    int UnlimitedIntro = Cell("UNLIMITED_INTRO");
    int IapStoreId = Cell("IAP_STORE_ID", "iap_store");
};

// What the specials left on the board of a won level are worth, one after the other.
TABLE(NTableBoosterToCoin, "booster_to_coin") {
    int Id = Cell("ID");
    String Name = Cell("NAME");
    int Step = Cell("STEP");
    float Ratio = Cell("RATIO");
};

// More festival currency for a range of player levels; the ranges ascend.
TABLE(NTableExtraCurrency, "extra_currency") {
    int Id = Cell("ID");
    int ShowLevel = Cell("SHOW_LEVEL");
    int StartLevel = Cell("START_LEVEL");
    int EndLevel = Cell("END_LEVEL");
    int CurrencyAddRate = Cell("CURRENCY_ADD_RATE");
};

// Chests that open as the progress of something adds up.
TABLE(NTableCumulativeReward, "cumulative_reward") {
    int Id = Cell("ID");
    String Name = Cell("NAME");
    String Type = Cell("TYPE");
    int ActivityNum = Cell("ACTIVITY_NUM");
    int ChestId = Cell("CHEST_ID", "chest");
    int VideoDoubleRewards = Cell("VIDEO_DOUBLE_REWARDS");
};
