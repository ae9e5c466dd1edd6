#pragma once

#include "tables/NTableManager.h"

// The calendar of all timed events. Days begin at 05:00 UTC.
TABLE(NTableEvent, "event") {
    int Id = Cell("ID");
    String Name = Cell("NAME");
    String Title = Cell("TITLE", "string");
    String Desc = Cell("DESC", "string");
    int Order = Cell("ORDER");
    String ResName = Cell("RES_NAME");
    String Icon = Cell("ICON");
    String IconPreNotice = Cell("ICON_PRE_NOTICE");
    String DescMonthly = Cell("DESC_MONTHLY", "string");
    String IconMonthly = Cell("ICON_MONTHLY");
    int Level = Cell("LEVEL");
    int RoomId = Cell("ROOM_ID", "room");
    String Type = Cell("TYPE");
    String EventParam = Cell("EVENT_PARAM");
    int IsWork = Cell("IS_WORK");
    int EventType = Cell("EVENT_TYPE");
    int StartYear = Cell("START_YEAR");
    int StartMonth = Cell("START_MONTH");
    int StartDay = Cell("START_DAY");
    int EndYear = Cell("END_YEAR");
    int EndMonth = Cell("END_MONTH");
    int EndDay = Cell("END_DAY");
    int BankPckCdTime = Cell("BANK_PCK_CD_TIME");
    int BankPckLimiteTime = Cell("BANK_PCK_LIMITE_TIME");
    int BeginnerEventClash = Cell("BEGINNER_EVENT_CLASH");
    int NotificationStartId = Cell("NOTIFICATION_START_ID", "notification");
    String NotificationNoticeId = Cell("NOTIFICATION_NOTICE_ID", "notification");
    int NotificationEndId = Cell("NOTIFICATION_END_ID", "notification");
    int PreNoticeHours = Cell("PRE_NOTICE_HOURS");
};

// The festivals with their houses, currency, packs and art. Days begin at 05:00 UTC.
TABLE(NTableFestival, "festival") {
    String Id = Cell("ID");
    String Name = Cell("NAME");
    String Title = Cell("TITLE", "string");
    String Desc = Cell("DESC", "string");
    int Level = Cell("LEVEL");
    int StartYear = Cell("START_YEAR");
    int StartMonth = Cell("START_MONTH");
    int StartDay = Cell("START_DAY");
    int EndYear = Cell("END_YEAR");
    int EndMonth = Cell("END_MONTH");
    int EndDay = Cell("END_DAY");
    int PreNoticeHours = Cell("PRE_NOTICE_HOURS");
    SERIES(int, GiftId, 2, "GIFT_ID_1..3", "item")
    SERIES(int, GiftNum, 2, "GIFT_NUM_1..3")
    int RoomCompRewardId = Cell("ROOM_COMP_REWARD_ID", "item");
    int RoomCompRewardNum = Cell("ROOM_COMP_REWARD_NUM");
    String FestivalUi = Cell("FESTIVAL_UI");
    String FestivalIcon = Cell("FESTIVAL_ICON");
    String PreNoticeRes = Cell("PRE_NOTICE_RES");
    String PreNoticeDesc = Cell("PRE_NOTICE_DESC", "string");
    String PreNoticeIcon = Cell("PRE_NOTICE_ICON");
    int FestivalHouseId = Cell("FESTIVAL_HOUSE_ID", "house");
    String RoomButtonName = Cell("ROOM_BUTTON_NAME", "string");
    String RoomUnlockAnimation = Cell("ROOM_UNLOCK_ANIMATION");
    int CurrencyId = Cell("CURRENCY_ID", "item");
    int M3CurMain = Cell("M3_CUR_MAIN");
    int M3CurMainPct = Cell("M3_CUR_MAIN_PCT");
    int SalePackageId = Cell("SALE_PACKAGE_ID", "sale_package");
    SERIES(int, CurrencyPckIap, 1, "CURRENCY_PCK_IAP_1..2", "iap_store")
    int OpenRankPack = Cell("OPEN_RANK_PACK", "festival_rank_pack");
    String CharacterTemplateRes = Cell("CHARACTER_TEMPLATE_RES");
    String CurrencyPckIcon = Cell("CURRENCY_PCK_ICON");
    float DiamondRatio = Cell("DIAMOND_RATIO");
    SERIES(int, FurniturePackageRoom1Id, 2, "FURNITURE_PACKAGE_ROOM1_ID_1..2", "iap_store")
    SERIES(int, FurniturePackageRoom1Reserve, 2, "FURNITURE_PACKAGE_ROOM1_RESERVE_1..2")
    SERIES(int, FurniturePackageRoom2Id, 2, "FURNITURE_PACKAGE_ROOM2_ID_1..2", "iap_store")
    SERIES(int, FurniturePackageRoom2Reserve, 2, "FURNITURE_PACKAGE_ROOM2_RESERVE_1..2")
    String FurniturePackRoom1Icon = Cell("FURNITURE_PACK_ROOM1_ICON");
    String FurniturePackRoom2Icon = Cell("FURNITURE_PACK_ROOM2_ICON");
    SERIES(String, FurniturePackageRoom1Panel, 1, "FURNITURE_PACKAGE_ROOM1_PANEL_1..2", "furniture_group")
    SERIES(String, FurniturePackageRoom2Panel, 1, "FURNITURE_PACKAGE_ROOM2_PANEL_1..2", "furniture_group")
    int FestivalOverDialog = Cell("FESTIVAL_OVER_DIALOG");
    int NotificationStartId = Cell("NOTIFICATION_START_ID", "notification");
    String NotificationNoticeId = Cell("NOTIFICATION_NOTICE_ID", "notification");
    int NotificationEndId = Cell("NOTIFICATION_END_ID", "notification");
    SERIES(int, IapGroupId, 1, "IAP_GROUP_ID_1..2", "iap_store")
    String IapGroupIcon = Cell("IAP_GROUP_ICON");
    int IapGemGiveawayId = Cell("IAP_GEM_GIVEAWAY_ID", "item");
    int IapGemGiveawayNum = Cell("IAP_GEM_GIVEAWAY_NUM");
    int IapGemGiveawayTimes = Cell("IAP_GEM_GIVEAWAY_TIMES");
    String IapGemGiveawayMark = Cell("IAP_GEM_GIVEAWAY_MARK");
    int FurnitureGift = Cell("FURNITURE_GIFT");
    int FurnitureGiftRandomCdTime = Cell("FURNITURE_GIFT_RANDOM_CD_TIME");
    SERIES(String, M3Element, 1, "M3_ELEMENT_1..6")
    String FestivalReturnIcon = Cell("FESTIVAL_RETURN_ICON");
    int FestivalReturnPriority = Cell("FESTIVAL_RETURN_PRIORITY");
    int OvertimeIapId = Cell("OVERTIME_IAP_ID", "iap_store");
    int OvertimeIapHours = Cell("OVERTIME_IAP_HOURS");
    int OvertimeDays = Cell("OVERTIME_DAYS");
    int OvertimeCurrencyMultiple = Cell("OVERTIME_CURRENCY_MULTIPLE");
    String OvertimePackIcon = Cell("OVERTIME_PACK_ICON");
    String NotificationTitleAndroid = Cell("NOTIFICATION_TITLE_ANDROID");
    String NotificationAndroid = Cell("NOTIFICATION_ANDROID");
    String NotificationTitleIos = Cell("NOTIFICATION_TITLE_IOS");
    String NotificationIos = Cell("NOTIFICATION_IOS");
    String IconMonthly = Cell("ICON_MONTHLY");
    String DescMonthly = Cell("DESC_MONTHLY", "string");
};

// Festival packs by the most that a player paid at once: "from;to", and the two packs "101;102".
TABLE(NTableFestivalRankPack, "festival_rank_pack") {
    int Id = Cell("ID");
    String Name = Cell("NAME");
    SERIES(String, RankPayment, 2, "RANK_PAYMENT_1..9")
    SERIES(String, RankPack, 2, "RANK_PACK_1..9", "iap_store")
};

// The events of a player's first days, in the order in which they come.
TABLE(NTableBeginnerEvent, "beginner_event") {
    int Id = Cell("ID");
    String Name = Cell("NAME");
    int EventId = Cell("EVENT_ID", "event");
    int StartDay = Cell("START_DAY");
    int LastTime = Cell("LAST_TIME");
    int PreEvent = Cell("PRE_EVENT", "beginner_event");
};
