#pragma once

#include "tables/NTableManager.h"
#include "userdata/ItemType.h"

// Everything that can be granted, spent or shown as a reward.
TABLE(NTableItem, "item") {
    int Id = Cell("ID");
    String Name = Cell("NAME");  // for the log
    ItemType Type = Cell("TYPE");
    // Which booster, furniture, avatar and so on. Pieces of a package: "4;5"; their items have the same IDs.
    String TypeParam = Cell("TYPE_PARAM",
                            "TYPE: booster unlimited_booster=booster furniture furniture_group "
                            "furniture_package=furniture avatar=player_avatar avatar_frame festival_currency=festival");
    String Icon = Cell("ICON", "picture");
    String Title = Cell("TITLE", "string");
    String Desc = Cell("DESC", "string");
};

// Bundles of up to six rewards.
TABLE(NTableChest, "chest") {
    int Id = Cell("ID");
    String Name = Cell("NAME");
    String Title = Cell("TITLE", "string");
    String Desc = Cell("DESC", "string");
    String IconClose = Cell("ICON_CLOSE", "picture");
    String IconOpen = Cell("ICON_OPEN", "picture");
    String IconAnimation = Cell("ICON_ANIMATION", "template Dialogs/chests/");  // "_null": the dialog shows none
    int RandomType = Cell("RANDOM_TYPE");  // 0 all slots, 1 one by weight, 2 each by WEIGHT percent
    SERIES(int, Weight, 3, "WEIGHT_1..6")
    SERIES(int, ItemId, 3, "ITEM_ID_1..6", "item")  // 0 leaves the slot empty
    SERIES(int, Num, 3, "NUM_1..6")                 // of unlimited boosters and energy: seconds
};

// The boosters, under the names that saves, packs and rewards use.
TABLE(NTableBooster, "booster") {
    String Id = Cell("ID");
    String Name = Cell("NAME");
    int Order = Cell("ORDER");
    int UnlockLevel = Cell("UNLOCK_LEVEL");
    int UnlockNum = Cell("UNLOCK_NUM");  // given when it unlocks
    String Title = Cell("TITLE", "string");
    String Desc = Cell("DESC", "string");
    String UseDesc = Cell("USE_DESC", "string");
    String Resource = Cell("RESOURCE", "picture");
    String ResourcePck = Cell("RESOURCE_PCK", "picture");           // picture of the bundle in the buy dialog
    String UnlockResource = Cell("UNLOCK_RESOURCE");                // unused
    SERIES(String, ResourceSub, 1, "RESOURCE_SUB_1..2", "picture")  // when set, the player chooses one
    int BuyAble = Cell("BUY_ABLE");                                 // unused
    int BuyNum = Cell("BUY_NUM");                                   // in a bundle
    int BuyPrice = Cell("BUY_PRICE");                               // of the bundle, in gems
    int BuyPriceS = Cell("BUY_PRICE_S");                            // of a single one; 0: only bundles are sold
    int UnlimitedIntro = Cell("UNLIMITED_INTRO");                   // 1: free while the player is at UNLOCK_LEVEL
    int IapStoreId = Cell("IAP_STORE_ID", "iap_store");             // offered when gems are missing
};

// What the specials left on the board of a won level are worth, one after the other.
TABLE(NTableBoosterToCoin, "booster_to_coin") {
    int Id = Cell("ID");
    String Name = Cell("NAME");
    int Step = Cell("STEP");      // from 1; -1: all others
    float Ratio = Cell("RATIO");  // of its coins, times the level's base coins / 200
};

// More festival currency for a range of player levels; the ranges ascend.
TABLE(NTableExtraCurrency, "extra_currency") {
    int Id = Cell("ID");
    int ShowLevel = Cell("SHOW_LEVEL");  // player level from which it is announced
    int StartLevel = Cell("START_LEVEL");
    int EndLevel = Cell("END_LEVEL");
    int CurrencyAddRate = Cell("CURRENCY_ADD_RATE");  // percent on top
};

// Chests that open as the progress of something adds up.
TABLE(NTableCumulativeReward, "cumulative_reward") {
    int Id = Cell("ID");
    String Name = Cell("NAME");
    String Type = Cell("TYPE", "word daily weekly achievement 8days_login juice brand_pk monopoly");
    int ActivityNum = Cell("ACTIVITY_NUM");  // points, days or score
    int ChestId = Cell("CHEST_ID", "chest");
    int VideoDoubleRewards = Cell("VIDEO_DOUBLE_REWARDS");  // 1: a video doubles the reward
};
