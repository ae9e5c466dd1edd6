#pragma once

#include "tables/NTableManager.h"

// The seasons of the battle pass.
TABLE(NTableBattlePass, "battle_pass") {
    int Id = Cell("ID");
    String Name = Cell("NAME");
    String Mode = Cell("MODE");  // BattlePassMode
    String PassName = Cell("PASS_NAME", "string");
    int IapId = Cell("IAP_ID", "iap_store");
    int CreditMultHard = Cell("CREDIT_MULT_HARD");  // factors on the score of hard and super hard levels
    int CreditMultSuperhard = Cell("CREDIT_MULT_SUPERHARD");
    int EnergyAddNum = Cell("ENERGY_ADD_NUM");                 // more energy while it runs
    int EnergyMissileAddNum = Cell("ENERGY_MISSILE_ADD_NUM");  // more planes for buyers when the energy bar is full
    int GoldName = Cell("GOLD_NAME");                          // 1: buyers get a golden name
    int GemSendNum = Cell("GEM_SEND_NUM");                     // gems that a buyer gives to the team
    int ExtraChestPaidId = Cell("EXTRA_CHEST_PAID_ID", "chest");
    String GemSendChatPic = Cell("GEM_SEND_CHAT_PIC", "event_picture Icon/");
    String GemSendChatIcon = Cell("GEM_SEND_CHAT_ICON", "event_picture Icon/");
    int BattlepassPackSaleTime = Cell("BATTLEPASS_PACK_SALE_TIME");  // days
    String PackTitle = Cell("PACK_TITLE");                           // unused
    String PackIcon = Cell("PACK_ICON", "picture");
    int IapBattlepassPck = Cell("IAP_BATTLEPASS_PCK", "iap_store");
    int IapPointPck = Cell("IAP_POINT_PCK", "iap_store");
};

// The levels of a pass with their free and paid rewards.
TABLE(NTableBattlePassLevel, "battle_pass_level") {
    int Id = Cell("ID");
    String Name = Cell("NAME");
    int BattlePassId = Cell("BATTLE_PASS_ID", "battle_pass");
    int Level = Cell("LEVEL");
    int Credit = Cell("CREDIT");  // score after the level before
    int ChestFreeId = Cell("CHEST_FREE_ID", "chest");
    int ChestPaidId = Cell("CHEST_PAID_ID", "chest");
    int IsPaidChestBig = Cell("IS_PAID_CHEST_BIG");    // 1: listed first
    int IsPaidChestShow = Cell("IS_PAID_CHEST_SHOW");  // 1: shown as the next goal
};

// The quests from which a pass draws its tasks.
TABLE(NTableBattlePassQuest, "battle_pass_quest") {
    int Id = Cell("ID");
    String Name = Cell("NAME");
    int BattlePassId = Cell("BATTLE_PASS_ID", "battle_pass");
    String Type = Cell("TYPE", "word time normal");
    String Target = Cell("TARGET", "word level_pass booster_use booster_combo element_remove");
    String TargetParam = Cell("TARGET_PARAM");              // boosters or pieces: "bomb;line_h"
    int ConditionLevelPass = Cell("CONDITION_LEVEL_PASS");  // 1: counts only in won levels
    int TargetNum = Cell("TARGET_NUM");
    int FirstRound = Cell("FIRST_ROUND");  // 1: only in a pass's first tasks, 0: only in later ones
    int Score = Cell("SCORE");
    int Weight = Cell("WEIGHT");
    int Order = Cell("ORDER");                      // unused
    int BattlePassPaid = Cell("BATTLE_PASS_PAID");  // 1: for buyers, 0: for all others; the first tasks ignore it
};
