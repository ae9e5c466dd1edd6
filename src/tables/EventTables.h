#pragma once

#include "tables/NTableManager.h"

// The calendar of all timed events. Days begin at 05:00 UTC.
TABLE(NTableEvent, "event") {
    int Id = Cell("ID");
    String Name = Cell("NAME");  // for the log
    String Title = Cell("TITLE", "string");
    String Desc = Cell("DESC", "string");
    int Order = Cell("ORDER");              // of its download
    String ResName = Cell("RES_NAME");      // its folder in Event/, which may be downloaded; "": none
    String Icon = Cell("ICON", "picture");  // also the name of its button on the main screen
    String IconPreNotice = Cell("ICON_PRE_NOTICE", "picture");  // while it is announced
    String DescMonthly = Cell("DESC_MONTHLY", "string");
    String IconMonthly = Cell("ICON_MONTHLY", "picture");  // mark in the monthly calendar; "": not shown there
    int Level = Cell("LEVEL");                             // player level; 0: any
    int RoomId = Cell("ROOM_ID", "room");                  // must be open; 0: none
    String Type =
        Cell("TYPE",
             "word all_pass_tournament bake_cake bank battle_pass beat_level beat_level_race brand_tournament "
             "brand_treasure_chest constant_win extra_level house_return juice map_explore monopoly review "
             "snack_bar total_recharge tournament weekend_reward weekly_challenge");
    // As a rule the ID of the feature's own row.
    String EventParam = Cell("EVENT_PARAM",
                             "TYPE: all_pass_tournament bank battle_pass beat_level beat_level_race brand_tournament "
                             "brand_treasure_chest extra_level house_return map_explore snack_bar total_recharge "
                             "tournament");
    int IsWork = Cell("IS_WORK");        // 1: in force
    int EventType = Cell("EVENT_TYPE");  // by 0 and 5 the server, 1 date, 2 week, 3 month, 4 year; 6 never
    int StartYear = Cell("START_YEAR");
    int StartMonth = Cell("START_MONTH");
    int StartDay = Cell("START_DAY");  // of the month; weekly 1 Monday to 7 Sunday
    int EndYear = Cell("END_YEAR");
    int EndMonth = Cell("END_MONTH");
    int EndDay = Cell("END_DAY");                           // the first day on which it no longer runs
    int BankPckCdTime = Cell("BANK_PCK_CD_TIME");           // seconds until the bank opens again
    int BankPckLimiteTime = Cell("BANK_PCK_LIMITE_TIME");   // purchases in one run
    int BeginnerEventClash = Cell("BEGINNER_EVENT_CLASH");  // 1: waits for the end of the beginner events
    int NotificationStartId = Cell("NOTIFICATION_START_ID", "notification");
    String NotificationNoticeId = Cell("NOTIFICATION_NOTICE_ID", "notification");  // reminders: "3,4"
    int NotificationEndId = Cell("NOTIFICATION_END_ID", "notification");
    int PreNoticeHours = Cell("PRE_NOTICE_HOURS");  // hours of announcement, kinds 0 and 5 only
};

// The festivals with their houses, currency, packs and art. Days begin at 05:00 UTC.
TABLE(NTableFestival, "festival") {
    String Id = Cell("ID");
    String Name = Cell("NAME");
    String Title = Cell("TITLE", "string");
    String Desc = Cell("DESC", "string");
    int Level = Cell("LEVEL");  // player level
    int StartYear = Cell("START_YEAR");
    int StartMonth = Cell("START_MONTH");
    int StartDay = Cell("START_DAY");
    int EndYear = Cell("END_YEAR");  // the first day that no longer belongs to it
    int EndMonth = Cell("END_MONTH");
    int EndDay = Cell("END_DAY");
    int PreNoticeHours = Cell("PRE_NOTICE_HOURS");
    SERIES(int, GiftId, 2, "GIFT_ID_1..3", "item")  // the first time
    SERIES(int, GiftNum, 2, "GIFT_NUM_1..3")
    int RoomCompRewardId = Cell("ROOM_COMP_REWARD_ID", "item");  // when all furniture of its rooms is bought
    int RoomCompRewardNum = Cell("ROOM_COMP_REWARD_NUM");
    String FestivalUi = Cell("FESTIVAL_UI", "template");     // detail dialog; "": none
    String FestivalIcon = Cell("FESTIVAL_ICON", "picture");  // "": no button
    String PreNoticeRes = Cell("PRE_NOTICE_RES", "picture");
    String PreNoticeDesc = Cell("PRE_NOTICE_DESC", "string");
    String PreNoticeIcon = Cell("PRE_NOTICE_ICON", "picture");  // "": no button
    int FestivalHouseId = Cell("FESTIVAL_HOUSE_ID", "house");
    String RoomButtonName = Cell("ROOM_BUTTON_NAME", "string");
    String RoomUnlockAnimation = Cell("ROOM_UNLOCK_ANIMATION", "template");  // in its own folder; "_null": none
    int CurrencyId = Cell("CURRENCY_ID", "item");
    int M3CurMain = Cell("M3_CUR_MAIN");         // 1: its currency drops in main levels
    int M3CurMainPct = Cell("M3_CUR_MAIN_PCT");  // chance in percent
    int SalePackageId = Cell("SALE_PACKAGE_ID", "sale_package");
    SERIES(int, CurrencyPckIap, 1, "CURRENCY_PCK_IAP_1..2", "iap_store")
    int OpenRankPack = Cell("OPEN_RANK_PACK", "festival_rank_pack");  // 0: none
    String CharacterTemplateRes = Cell("CHARACTER_TEMPLATE_RES", "template");
    String CurrencyPckIcon = Cell("CURRENCY_PCK_ICON", "picture");
    float DiamondRatio = Cell("DIAMOND_RATIO");  // gems for each missing unit, a whole number; 0: none
    SERIES(int, FurniturePackageRoom1Id, 2, "FURNITURE_PACKAGE_ROOM1_ID_1..2", "iap_store")
    SERIES(int, FurniturePackageRoom1Reserve, 2, "FURNITURE_PACKAGE_ROOM1_RESERVE_1..2")  // 1: keeps the room
    SERIES(int, FurniturePackageRoom2Id, 2, "FURNITURE_PACKAGE_ROOM2_ID_1..2", "iap_store")
    SERIES(int, FurniturePackageRoom2Reserve, 2, "FURNITURE_PACKAGE_ROOM2_RESERVE_1..2")
    String FurniturePackRoom1Icon = Cell("FURNITURE_PACK_ROOM1_ICON", "picture");
    String FurniturePackRoom2Icon = Cell("FURNITURE_PACK_ROOM2_ICON", "picture");
    SERIES(String, FurniturePackageRoom1Panel, 1, "FURNITURE_PACKAGE_ROOM1_PANEL_1..2", "furniture_group")
    SERIES(String, FurniturePackageRoom2Panel, 1, "FURNITURE_PACKAGE_ROOM2_PANEL_1..2", "furniture_group")
    int FestivalOverDialog = Cell("FESTIVAL_OVER_DIALOG");  // days after the end on which it is still announced
    int NotificationStartId = Cell("NOTIFICATION_START_ID", "notification");
    String NotificationNoticeId = Cell("NOTIFICATION_NOTICE_ID", "notification");  // reminders: "3,4"
    int NotificationEndId = Cell("NOTIFICATION_END_ID", "notification");
    SERIES(int, IapGroupId, 1, "IAP_GROUP_ID_1..2", "iap_store")  // 0: none
    String IapGroupIcon = Cell("IAP_GROUP_ICON", "picture");
    int IapGemGiveawayId = Cell("IAP_GEM_GIVEAWAY_ID", "item");  // on top of gem packs
    int IapGemGiveawayNum = Cell("IAP_GEM_GIVEAWAY_NUM");
    int IapGemGiveawayTimes = Cell("IAP_GEM_GIVEAWAY_TIMES");  // for each pack
    String IapGemGiveawayMark = Cell("IAP_GEM_GIVEAWAY_MARK", "picture");
    int FurnitureGift = Cell("FURNITURE_GIFT");                             // 1: it gives furniture away
    int FurnitureGiftRandomCdTime = Cell("FURNITURE_GIFT_RANDOM_CD_TIME");  // days before the same can come again
    SERIES(String, M3Element, 1, "M3_ELEMENT_1..6", "picture")              // pictures of the six colours
    String FestivalReturnIcon = Cell("FESTIVAL_RETURN_ICON", "picture");
    int FestivalReturnPriority = Cell("FESTIVAL_RETURN_PRIORITY");  // the lowest comes back first
    int OvertimeIapId = Cell("OVERTIME_IAP_ID", "iap_store");
    int OvertimeIapHours = Cell("OVERTIME_IAP_HOURS");  // after the end in which an extension is sold; 0: none
    int OvertimeDays = Cell("OVERTIME_DAYS");           // from the purchase on
    int OvertimeCurrencyMultiple = Cell("OVERTIME_CURRENCY_MULTIPLE");  // factor on its currency in that time
    String OvertimePackIcon = Cell("OVERTIME_PACK_ICON", "picture");
    String NotificationTitleAndroid = Cell("NOTIFICATION_TITLE_ANDROID");  // unused
    String NotificationAndroid = Cell("NOTIFICATION_ANDROID");             // unused
    String NotificationTitleIos = Cell("NOTIFICATION_TITLE_IOS");          // unused
    String NotificationIos = Cell("NOTIFICATION_IOS");                     // unused
    String IconMonthly = Cell("ICON_MONTHLY");                             // unused
    String DescMonthly = Cell("DESC_MONTHLY", "string");
};

// Festival packs by the most that a player paid at once: "from;to", and the two packs "101;102".
TABLE(NTableFestivalRankPack, "festival_rank_pack") {
    int Id = Cell("ID");
    String Name = Cell("NAME");
    SERIES(String, RankPayment, 2, "RANK_PAYMENT_1..9")         // "0;5", open above: "100;-1"
    SERIES(String, RankPack, 2, "RANK_PACK_1..9", "iap_store")  // "101;102"
};

// The events of a player's first days, in the order in which they come.
TABLE(NTableBeginnerEvent, "beginner_event") {
    int Id = Cell("ID");
    String Name = Cell("NAME");
    int EventId = Cell("EVENT_ID", "event");
    int StartDay = Cell("START_DAY");                    // of the player's life, from 1, by local time
    int LastTime = Cell("LAST_TIME");                    // days; 0: a year
    int PreEvent = Cell("PRE_EVENT", "beginner_event");  // 0: none
};
