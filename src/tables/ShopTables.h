#pragma once

#include "tables/NTableManager.h"

// Everything that is sold for money. The price of ID 1 is the unit of total recharge.
TABLE(NTableIapStore, "iap_store") {
    int Id = Cell("ID");
    String Name = Cell("NAME");  // for the log
    String Type = Cell("TYPE",   // decides the section and what is granted
                       "word gem energy booster bank battle_pass battlepass_pack daily_iap_pck house_return festival "
                       "festival_stage no_ads_forever beginner beginner_line package limited limit_repaypack "
                       "member_card member_pack");
    int PurchaseOrder = Cell("PURCHASE_ORDER");  // step of a "limit_repaypack"
    int Order = Cell("ORDER");
    int PaidOrder = Cell("PAID_ORDER");                   // for players who paid, with USE_DESCENDING
    int DefaultShow = Cell("DEFAULT_SHOW");               // 1: shown before the section is unfolded
    int RecommendOrderIos = Cell("RECOMMEND_ORDER_IOS");  // unused
    int RecommendOrderAndroid = Cell("RECOMMEND_ORDER_ANDROID");
    int IsShow = Cell("IS_SHOW");   // 1: can be offered
    int Restore = Cell("RESTORE");  // unused
    String Title = Cell("TITLE", "string");
    String Description = Cell("DESCRIPTION", "string");
    String IconRes = Cell("ICON_RES", "picture");
    int MarkType = Cell("MARK_TYPE");                // 1 hot, 2 best value, 3 member
    int FirstDouble = Cell("FIRST_DOUBLE");          // 1: twice the gems the first time
    int ExtraPercent = Cell("EXTRA_PERCENT");        // discount shown, below 100
    String Template = Cell("TEMPLATE", "template");  // dialog of a "beginner_line" pack
    int BuyLimitType = Cell("BUY_LIMIT_TYPE");       // 0 none, 2 each day, else in all
    int BuyMaxNum = Cell("BUY_MAX_NUM");
    int LimitdTime = Cell("LIMITD_TIME");            // seconds on offer; 0: no limit
    float PurchaseDollar = Cell("PURCHASE_DOLLAR");  // price
    int GemNum = Cell("GEM_NUM");
    int UnlimitedEnergy = Cell("UNLIMITED_ENERGY");  // seconds
    int PreLineErase = Cell("PRE_LINE_ERASE");
    int PreDoubleBomb = Cell("PRE_DOUBLE_BOMB");
    int PreColorErase = Cell("PRE_COLOR_ERASE");
    int InOneErase = Cell("IN_ONE_ERASE");
    int InLineErase = Cell("IN_LINE_ERASE");
    int InBombSet = Cell("IN_BOMB_SET");
    int InShuffle = Cell("IN_SHUFFLE");
    int FillEnergy = Cell("FILL_ENERGY");
    int ItemId = Cell("ITEM_ID", "item");
    int ItemNum = Cell("ITEM_NUM");
    int ChestId = Cell("CHEST_ID", "chest");
    SERIES(int, RemoveAdsOrder, 1, "REMOVE_ADS_ORDER_1..2")  // in the remove-ads dialog, as pack and as gems
    int ProductType = Cell("PRODUCT_TYPE");                  // 0 once, 2 subscription
    String ProductIdentifierIos = Cell("PRODUCT_IDENTIFIER_IOS");
    String ProductIdentifierAndroid = Cell("PRODUCT_IDENTIFIER_ANDROID");
    String ProductIdentifierFacebook = Cell("PRODUCT_IDENTIFIER_FACEBOOK");  // unused
    int ContinueOrder = Cell("CONTINUE_ORDER");                              // place among the offers in a level
    int ContinueShowLevel = Cell("CONTINUE_SHOW_LEVEL");                     // player level
    String ContinuePackageRes = Cell("CONTINUE_PACKAGE_RES", "template");    // view of that offer; "_null": none
};

// Offers to beginners, each of which leads to the next.
TABLE(NTableBeginnerPackLine, "beginner_pack_line") {
    int Id = Cell("ID");
    String Name = Cell("NAME");
    int Level = Cell("LEVEL");  // player level
    int IapId = Cell("IAP_ID", "iap_store");
    int IsPackPopAgain = Cell("IS_PACK_POP_AGAIN");                 // 1: offered again when it comes back
    int BuyAfter = Cell("BUY_AFTER", "beginner_pack_line");         // the next one after a purchase
    int NotBuyAfter = Cell("NOT_BUY_AFTER", "beginner_pack_line");  // and after none
    int AfterLineCd = Cell("AFTER_LINE_CD");                        // seconds before it is offered
};

// Piggy banks.
TABLE(NTableBank, "bank") {
    int Id = Cell("ID");
    String Name = Cell("NAME");
    String Type = Cell("TYPE");  // "unlimited" does not end with its event, else "normal"
    int BankCurrency = Cell("BANK_CURRENCY", "item");
    float BankCurrencyPercentage = Cell("BANK_CURRENCY_PERCENTAGE");  // the higher, the less is saved; never 0
    int BankGoldMinNum = Cell("BANK_GOLD_MIN_NUM");                   // worth a notice
    int BankGoldMaxNum = Cell("BANK_GOLD_MAX_NUM");                   // full
    int IapPckId = Cell("IAP_PCK_ID", "iap_store");
};

// What the daily pack holds, day by day from 1 on without gaps.
TABLE(NTableDailyIapPckMap, "daily_iap_pck_map") {
    int Id = Cell("ID");
    String Name = Cell("NAME");
    SERIES(int, Item, 2, "ITEM_1..8", "item")
    SERIES(int, Num, 2, "NUM_1..8")
};

// The membership card: ID 1.
TABLE(NTableMembership, "membership") {
    int Id = Cell("ID");
    String Name = Cell("NAME");
    int IapId = Cell("IAP_ID", "iap_store");
    String LastCycle = Cell("LAST_CYCLE");  // unused
    int FreeDays = Cell("FREE_DAYS");       // on trial
    SERIES(int, PerDayItemId, 2, "PER_DAY_ITEM_ID_1..3", "item")
    SERIES(int, PerDayItemNum, 2, "PER_DAY_ITEM_NUM_1..3")
    SERIES(int, OnceRewardItemId, 2, "ONCE_REWARD_ITEM_ID_1..3", "item")
    SERIES(int, OnceRewardItemNum, 2, "ONCE_REWARD_ITEM_NUM_1..3")
    int ShowSaleOff = Cell("SHOW_SALE_OFF");     // percent
    int SupplementGem = Cell("SUPPLEMENT_GEM");  // price of a missed day of the monthly sign-in
};

// Festival sales: a pack for money beside one for festival currency.
TABLE(NTableSalePackage, "sale_package") {
    int Id = Cell("ID");
    String Name = Cell("NAME");
    String Icon = Cell("ICON", "picture");
    String Title = Cell("TITLE", "string");  // unused
    String DialogAnimation = Cell("DIALOG_ANIMATION", "template");
    String IapPckBgBefore = Cell("IAP_PCK_BG_BEFORE", "picture");
    String IapPckBgAfter = Cell("IAP_PCK_BG_AFTER", "picture");
    String IapPckAnimation = Cell("IAP_PCK_ANIMATION", "template");
    int IapPckId = Cell("IAP_PCK_ID", "iap_store");
    String CurrencyPckBgBefore = Cell("CURRENCY_PCK_BG_BEFORE", "picture");
    String CurrencyPckBgAfter = Cell("CURRENCY_PCK_BG_AFTER", "picture");
    String CurrencyPckAnimation = Cell("CURRENCY_PCK_ANIMATION", "template");  // on the pack once it is bought
    String CurrencyPckTitle = Cell("CURRENCY_PCK_TITLE", "string");
    int CurrencyId = Cell("CURRENCY_ID", "item");
    int CurrencyNum = Cell("CURRENCY_NUM");
    int ExtraPct = Cell("EXTRA_PCT");  // discount shown, below 100
    SERIES(int, ItemId, 2, "ITEM_ID_1..5", "item")
    SERIES(int, ItemNum, 2, "ITEM_NUM_1..5")
};

// Rewards for all that a player pays while the event runs.
TABLE(NTableTotalRecharge, "total_recharge") {
    int Id = Cell("ID");                      // EVENT_PARAM of the event
    int ShowLevel = Cell("SHOW_LEVEL");       // player level
    int PhotoId = Cell("PHOTO_ID", "photo");  // for the album, when all steps are claimed
    SERIES(float, Gear, 4, "GEAR_1..4")       // in prices of pack 1; 0: free
    SERIES(int, ChestId, 4, "CHEST_ID_1..4", "chest")
    SERIES(String, Pic, 4, "PIC_1..4", "picture")
    SERIES(String, PhotoPic, 4, "PHOTO_PIC_1..4")  // unused
};

// The placements of the ad partners. Nothing reads them.
TABLE(NTableAdConfig, "ad_config") {
    int Id = Cell("ID");
    int GroupId = Cell("GROUP_ID");
    String Country = Cell("COUNTRY");
    String Platform = Cell("PLATFORM");
    int IsInPlacement = Cell("IS_IN_PLACEMENT");
    String PlacementName = Cell("PLACEMENT_NAME");
    SERIES(String, PlacementSlot, 1, "PLACEMENT_SLOT_1..2")
    String AdType = Cell("AD_TYPE");
    String Partner = Cell("PARTNER");
    String Unit = Cell("UNIT");
    int IsInitFloor = Cell("IS_INIT_FLOOR");
    int IsBidding = Cell("IS_BIDDING");
    float ReferenceEcpm = Cell("REFERENCE_ECPM");
    int RetryCount = Cell("RETRY_COUNT");
    int CacheLimitation = Cell("CACHE_LIMITATION");
    int IsSequentialCache = Cell("IS_SEQUENTIAL_CACHE");
};

// When each kind of rewarded video is offered, and what it pays.
TABLE(NTableAdsVideo, "ads_video") {
    String Id = Cell("ID");
    String Name = Cell("NAME");
    int UnlockLevel = Cell("UNLOCK_LEVEL");              // player level
    int UnlockDay = Cell("UNLOCK_DAY");                  // days of log-in
    int UnlockTime = Cell("UNLOCK_TIME");                // seconds since the first start
    int MaxTimes = Cell("MAX_TIMES");                    // each day; -1: no limit
    SERIES(int, MaxTimesPaid, 1, "MAX_TIMES_PAID_1..3")  // for those above the totals of MAX_PAID_FOR_ADS
    SERIES(String, UiIcon, 1, "UI_ICON_1..2", "picture")
    // For each view of the day: gems of "gem", chests of "booster".
    SERIES(int, RewardParam, 1, "REWARD_PARAM_1..5", "ID: booster=chest")
    int PayPlayerOpen = Cell("PAY_PLAYER_OPEN");             // 1: also for those who paid
    int AdsCd = Cell("ADS_CD");                              // seconds until the next
    int IdfaRequestRvMode = Cell("IDFA_REQUEST_RV_MODE");    // 1: only plays when tracking is allowed
    int IdfaRequestLimitRv = Cell("IDFA_REQUEST_LIMIT_RV");  // videos of the day before it is asked; -1: never
};
