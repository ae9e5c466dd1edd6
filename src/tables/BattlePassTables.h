#pragma once

#include "tables/NTableManager.h"

// The seasons of the battle pass.
TABLE(NTableBattlePass, "battle_pass") {
    int Id = Cell("ID");
    String Name = Cell("NAME");
    String Mode = Cell("MODE");
    String PassName = Cell("PASS_NAME", "string");
    int IapId = Cell("IAP_ID", "iap_store");
    int CreditMultHard = Cell("CREDIT_MULT_HARD");
    int CreditMultSuperhard = Cell("CREDIT_MULT_SUPERHARD");
    int EnergyAddNum = Cell("ENERGY_ADD_NUM");
    int EnergyMissileAddNum = Cell("ENERGY_MISSILE_ADD_NUM");
    int GoldName = Cell("GOLD_NAME");
    int GemSendNum = Cell("GEM_SEND_NUM");
    int ExtraChestPaidId = Cell("EXTRA_CHEST_PAID_ID", "chest");
    String GemSendChatPic = Cell("GEM_SEND_CHAT_PIC");
    String GemSendChatIcon = Cell("GEM_SEND_CHAT_ICON");
    int BattlepassPackSaleTime = Cell("BATTLEPASS_PACK_SALE_TIME");
    String PackTitle = Cell("PACK_TITLE");
    String PackIcon = Cell("PACK_ICON");
    int IapBattlepassPck = Cell("IAP_BATTLEPASS_PCK", "iap_store");
    int IapPointPck = Cell("IAP_POINT_PCK", "iap_store");
};

// The levels of a pass with their free and paid rewards.
TABLE(NTableBattlePassLevel, "battle_pass_level") {
    int Id = Cell("ID");
    String Name = Cell("NAME");
    int BattlePassId = Cell("BATTLE_PASS_ID", "battle_pass");
    int Level = Cell("LEVEL");
    int Credit = Cell("CREDIT");
    int ChestFreeId = Cell("CHEST_FREE_ID", "chest");
    int ChestPaidId = Cell("CHEST_PAID_ID", "chest");
    int IsPaidChestBig = Cell("IS_PAID_CHEST_BIG");
    int IsPaidChestShow = Cell("IS_PAID_CHEST_SHOW");
};

// The quests from which a pass draws its tasks.
TABLE(NTableBattlePassQuest, "battle_pass_quest") {
    int Id = Cell("ID");
    String Name = Cell("NAME");
    int BattlePassId = Cell("BATTLE_PASS_ID", "battle_pass");
    String Type = Cell("TYPE");
    String Target = Cell("TARGET");
    String TargetParam = Cell("TARGET_PARAM");
    int ConditionLevelPass = Cell("CONDITION_LEVEL_PASS");
    int TargetNum = Cell("TARGET_NUM");
    int FirstRound = Cell("FIRST_ROUND");
    int Score = Cell("SCORE");
    int Weight = Cell("WEIGHT");
    int Order = Cell("ORDER");
    int BattlePassPaid = Cell("BATTLE_PASS_PAID");
};
