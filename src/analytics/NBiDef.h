/*
 * Gathers the values that the analytics code must agree on in several places: two pieces of state
 * for the whole run, the texts of slots, chest types, reasons and share steps, a map for share
 * types and a list of unwanted field names. NBiExLogicRecords.cpp writes lastTransactionId when a
 * purchase is recorded and reads it back for the records of the items bought. It also looks share
 * entries up in the map, where an id that is not found stands for itself. Everything is a static
 * member, so no object of the type is needed. The texts are data for the services, so a changed
 * spelling counts as a new value there.
 */
#pragma once

#include <string>

#include "core/records/OrderedMap.h"

// What the records of analytics share: state, and the words that the services know.
struct NBiDef {
    // An inline static member is one object for the whole program, whichever files include this
    // header, and needs no definition in a .cpp. This value and the next live only as long as the
    // process, so each run begins with 0 and an empty id until something sets them.
    static inline long long lastLoginTimeStamp = 0;  // local seconds; 0: the servers have not answered a log-in yet
    // OnPurchase sets it from each NGB_LogPurchase, and each "iap_item" record takes its id from
    // here, not from its own event. The order of the two events therefore matters: after purchases
    // A and then B, every item reported carries the id of B, even one that belongs to A.
    static inline std::string lastTransactionId;     // of the newest purchase; "": there was none in this run

    // Where something was gained, spent or bought.
    static constexpr const char *SLOT_SALE_PACKAGE = "sale_package", *SLOT_NO_GEM = "no_gem", *SLOT_POP_UP = "pop_up",
                                *SLOT_NO_CANDY = "no_candy", *SLOT_CANDY_PACK = "candy_pack",
                                *SLOT_IAP_SHOP = "iap_shop", *SLOT_IAP = "iap", *SLOT_IAP_BANK = "iap_bank",
                                *SLOT_IAP_FESTIVAL_GIFT = "iap_festival_gift", *SLOT_DAILY_IAP_BUY = "daily_iap_buy",
                                *SLOT_DAILY_IAP_REWARD = "daily_iap_reward", *SLOT_BUY_BOOSTER_PANE = "panel",
                                *SLOT_BUY_BOOSTER_PANE1 = "panel1", *SLOT_BUY_BOOSTER_PANE2 = "panel2",
                                *SLOT_IAP_INTER_GUILD = "inter_guide", *SLOT_IAP_RV = "rv",
                                *SLOT_ADD_ITEM_NO_INTER_RV = "no_inter_rv",
                                *SLOT_ADD_ITEM_NO_INTER_IAP = "no_inter_iap", *SLOT_RV_GEM = "gem_reward_video",
                                *SLOT_RV = "reward_video", *SLOT_FB_LOGIN = "fb_login",
                                *SLOT_SEVEN_LOGIN = "seven_login", *SLOT_CYCLE_LOGIN = "login_8days",
                                *SLOT_ACCUMULATE_LOGIN = "accumulate_login", *SLOT_MONTHLY = "monthly",
                                *SLOT_DAILY_QUEST = "daily_quest", *SLOT_DAILY_ACTIVITY = "daily_activity",
                                *SLOT_WEEKLY_ACTIVITY = "weekly_activity", *SLOT_LEVEL_CHEST = "level_chest",
                                *SLOT_CHALLENGE_CHEST = "challenge_chest", *SLOT_ENERGY = "energy",
                                *SLOT_FURNITURE_GROUP = "furniture_group", *SLOT_FURNITURE = "furniture",
                                *SLOT_COIN_LEVEL_X2 = "coin_level_x2", *SLOT_COIN_LEVEL_X3 = "coin_level_x3",
                                *SLOT_SUPPLEMENT = "supplement", *SLOT_RENAME = "rename",
                                *SLOT_ACHIEVEMENT = "achievement", *SLOT_EXTRA_LEVEL = "extra_level",
                                *SLOT_GAME_CONTINUE = "game_continue";

    // Kept apart from the slots above even where the text is the same, as with "achievement",
    // "daily_activity" and "weekly_activity". The last one is only a beginning: whoever uses it
    // must append the number, so that 3 gives "chest_accumulate_login_3".
    static constexpr const char *CHEST_TYPE_LEVEL = "level", *CHEST_TYPE_ACHIEVEMENT = "achievement",
                                *CHEST_TYPE_WEEKLY_CHALLENGE = "weekly_challenge",
                                *CHEST_TYPE_DAILY_ACTIVITY = "daily_activity",
                                *CHEST_TYPE_ELITE_TOURNAMENT = "master_tournament",
                                *CHEST_TYPE_WEEKLY_ACTIVITY = "weekly_activity",
                                *CHEST_ACCUMULATE_LOGIN = "chest_accumulate_login_";  // and a number

    // Buttons of the settings and of the questions about the game.
    static constexpr const char *SYSTEM_TYPE_ENJOY_YES = "enjoy_yes", *SYSTEM_TYPE_ENJOY_NO = "enjoy_no",
                                *SYSTEM_TYPE_RATE_YES = "rate_yes", *SYSTEM_TYPE_RATE_NO = "rate_no",
                                *SYSTEM_TYPE_SEND_ENERGY = "send_energy", *SYSTEM_CONTACT_US = "contact_us";

    // The KEY_ texts name fields, the REASON_ texts are values. Like the slots, they are plain
    // pointers: == between two of them compares addresses, so one side must become a std::string
    // or std::string_view before texts are compared.
    static constexpr const char *KEY_REASON = "reason", *KEY_WATCH_AGAIN = "watchAgain", *REASON_COMMON = "common",
                                *REASON_SHOP = "shop";

    // Each name in such a declaration needs its own star. Without it the name would be a single
    // const char, and the text could not initialize it.
    static constexpr const char *SHARE_STEP_CLICK = "click", *SHARE_STEP_SHOW = "show", *SHARE_STEP_CLOSE = "close";
    // What is shared, by the row of "share". Others are called like their row.
    static inline const OrderedMap<std::string, std::string> FROM_SHARE_ENTRY_ID_TO_SHARE_TYPE = {
        {"room_photo_share", "photo"},
        {"get_furniture_1", "get_furniture"},
        {"get_group_furniture_1", "get_furniture_group"}};

    // Fields that the phone maker's SDK adds itself, or has no use for. The services count on "serverTIme" as it is.
    static constexpr const char* FIREBASE_USELESS_PARAMS[] = {"deviceOsVersion",
                                                              "mnc",
                                                              "device",
                                                              "idfv",
                                                              "idfa",
                                                              "gps_adid",
                                                              "android_id",
                                                              "game_version",
                                                              "logId",
                                                              "mcc",
                                                              "platform",
                                                              "nation",
                                                              "device_id",
                                                              "deploy_platform",
                                                              "client_time",
                                                              "client_utc_time",
                                                              "language",
                                                              "serverTIme",
                                                              "constantWinCount",
                                                              "memory",
                                                              "level",
                                                              "group_version"};
};
