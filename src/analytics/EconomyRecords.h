#pragma once

#include <string>

#include "core/bus/NGameEvent.h"
#include "core/records/OrderedMap.h"

// Records of what players gain and spend. Their fields are the parameters of the record, under the same names.

struct NGB_SendAddItemBi : NGameEventBase<NGB_SendAddItemBi> {
    int itemId = 0;  // the kind of item
    int itemCount = 0;
    int chestId = 0;
    std::string itemParam, reason, para;
};

struct NGB_SendClaimCoinBi : NGameEventBase<NGB_SendClaimCoinBi> {
    long long coinAfter = 0;
    int coinAward = 0;
    std::string reason, flag;
};
struct NGB_SendClaimGemBi : NGameEventBase<NGB_SendClaimGemBi> {
    long long gemBefore = 0;
    int gemAward = 0;
    std::string gainType, flag;
};
struct NGB_SendClaimTicketBi : NGameEventBase<NGB_SendClaimTicketBi> {
    long long ticketBefore = 0;
    int ticketAward = 0;
    std::string gainType;
};
struct NGB_SendClaimCurrencyBi : NGameEventBase<NGB_SendClaimCurrencyBi> {
    long long currencyBefore = 0;
    int currencyAward = 0;
    std::string gainType, currencyType;
};
struct NGB_PetCoin_Gain : NGameEventBase<NGB_PetCoin_Gain> {
    long long coinAfter = 0;
    int coinAward = 0;
    std::string gainType;
};
struct NGB_SendBoosterGainBi : NGameEventBase<NGB_SendBoosterGainBi> {
    std::string gainType, itemType;
    int beforeNum = 0, afterNum = 0;
    int chestId = 0;
};
struct NGB_UnlimitEnergy : NGameEventBase<NGB_UnlimitEnergy> {
    std::string slot;
    int addTime = 0;  // seconds
    int endTime = 0;
};
struct NGB_EnergyGain : NGameEventBase<NGB_EnergyGain> {
    static constexpr const char *GAINSLOT_NORMAL = "normal", *GAINSLOT_UNLIMIT = "unlimit_energy";
    static constexpr const char* GAINTYPE_LIST[] = {"system", "mail", "iap", "reward_video"};  // others are "system"

    int addNum = 0;  // of unlimited energy: minutes
    std::string slot, gainType;
};

struct NGB_SendConsumeCoinBi : NGameEventBase<NGB_SendConsumeCoinBi> {
    long long coinAfter = 0;
    int cost = 0;
    std::string costType;
};
struct NGB_SendConsumeGemBi : NGameEventBase<NGB_SendConsumeGemBi> {
    long long gemBefore = 0;
    int cost = 0;
    std::string costType;
};
struct NGB_SendConsumeTicketBi : NGameEventBase<NGB_SendConsumeTicketBi> {
    long long ticketBefore = 0;
    int cost = 0;
    std::string costType;
};
struct NGB_SendConsumeCurrencyBi : NGameEventBase<NGB_SendConsumeCurrencyBi> {
    long long currencyBefore = 0;
    int cost = 0;
    std::string costType, currencyType;
};
struct NGB_PetCoin_Cost : NGameEventBase<NGB_PetCoin_Cost> {
    long long coinAfter = 0;
    int cost = 0;
    std::string costType;
};

// A place of a room, and a style of it. `costGem` stands in for what the player lacked of a festival's currency.
struct NGB_BuyFurnitureGroup : NGameEventBase<NGB_BuyFurnitureGroup> {
    std::string costType;  // "coin", "gem", "ticket", "pets", "candy" or "candy_gem"
    int costNum = 0, costGem = 0;
    int furnitureGroupId = 0;
    int times = 0;  // places of that room that are furnished now
};
struct NGB_BuyFurniture : NGameEventBase<NGB_BuyFurniture> {
    std::string costType;
    int costNum = 0, costGem = 0;
    int furnitureId = 0;
};

// --- Purchases and packs. `productId` is the store's name of a pack, `transactionId` the store's of a purchase ------

// The store has taken the player's money.
struct NGB_LogPurchase : NGameEventBase<NGB_LogPurchase> {
    float dollar = 0;
    std::string productId, transactionId;
    std::string slot;         // where the player began it
    bool is_sandbox = false;  // a test, without money
};
struct NGB_SendIapBi : NGameEventBase<NGB_SendIapBi> {
    std::string productId, slot;
    float gemBefore = 0;
    bool is_sandbox = false;
    std::string transactionId;
};
struct NGB_SendIapItemBi : NGameEventBase<NGB_SendIapItemBi> {  // boosters are offered
    std::string reason;                                         // the booster
    std::string slot;                                           // "panel", with packs beside it "panel1" or "panel2"
    std::string step;                                           // "show", "success1", "close"
};
struct NGB_OpenShopUI : NGameEventBase<NGB_OpenShopUI> {};  // the shop opens
struct NGB_SendBeginnerBi : NGameEventBase<NGB_SendBeginnerBi> {
    std::string slot;      // "pop": a beginner pack is offered; "click_buy"
    std::string openType;  // where
    int times = 0;         // how often one was offered on this device

    static NGB_SendBeginnerBi Create(std::string slot, std::string openType);  // counts
};
struct NGB_LostPop : NGameEventBase<NGB_LostPop> {  // a pack stands beside a lost level
    std::string reason;                             // the dialog
    std::string step;                               // "icon", "pop", "iap"
    std::string productId, transactionId;
};
struct NGB_SendIapStepBi : NGameEventBase<NGB_SendIapStepBi> {
    std::string step;  // "claimed": what was bought is granted and seen
    std::string productId, transactionId;
};
struct NGB_SendPackageTimeRemainBi : NGameEventBase<NGB_SendPackageTimeRemainBi> {
    std::string productId, packType;
    int time = 0;      // seconds that the offer has left
    std::string slot;  // "start", "pop", "system_pop", "iap"
};
struct NGB_SendPackPop : NGameEventBase<NGB_SendPackPop> {  // an offer shows itself
    std::string packType;
};
struct NGB_PackageLinePop : NGameEventBase<NGB_PackageLinePop> {
    std::string productId;
    std::string target;    // the player's segments
    std::string packType;  // the row of the line
    std::string slot;      // "start", "pop", "iap", "over"
};
struct NGB_SalePackageBuy : NGameEventBase<NGB_SalePackageBuy> {
    int packId = 0;
    int iapPackStatus = 0;  // 1: it had been bought before
};
struct NGB_DailyPackIap : NGameEventBase<NGB_DailyPackIap> {
    int stage = 0;       // the row of its rewards
    std::string reason;  // "pop_up", "open", "buy", "reward"
    std::string slot;
};
struct NGB_MemberCardStep : NGameEventBase<NGB_MemberCardStep> {
    std::string step;    // "show", "click", "success"
    std::string reason;  // what led there: "supplement", "popup_energy", "shop", ""
};
struct NGB_SendTotalRechargeRewardBi : NGameEventBase<NGB_SendTotalRechargeRewardBi> {
    std::string flag;  // the event
    float price = 0;   // dollars spent in it
    int reason = 0;    // which of its rewards
    int chest_id = 0;
};

// The player gets rid of interstitials, for a time or for good.
struct NGB_NoInter : NGameEventBase<NGB_NoInter> {
    static constexpr const char *GEM_RV = "gem_rv", *ADS_PACK = "ads_pack", *TOTAL_IAP = "total_iap";

    std::string reason;
    std::string slot;  // the pack, or the total of all purchases
    int time = 0;      // seconds; -1: not known
};

struct NGB_InterGuide : NGameEventBase<NGB_InterGuide> {  // he is told how
    std::string step;                                     // "begin", "pop", "buy", "end"
    std::string slot;                                     // the pack he buys
};

struct NGB_SendRewardVideoBi : NGameEventBase<NGB_SendRewardVideoBi> {  // a video for gems was agreed to
    std::string openType;                                               // "contrast": and the next ones, too
};

struct NGB_SendChestOpenBi : NGameEventBase<NGB_SendChestOpenBi> {
    std::string chestType;
    int chestId = 0;
    std::string openType;  // "free", "gem", "video" or ""
    int gemCost = 0;
    long long gemAfter = 0;
    OrderedMap<int, int> rewards;  // how many, by item id
};
struct NGB_SendLevelChestOpenBi : NGameEventBase<NGB_SendLevelChestOpenBi> {
    std::string chestType;  // "level", "weekly_challenge"
    int chestId = 0;
    bool pickedFree = false, usedGem = false, watchedRV = false;
    int gemCost = 0;
    long long gemAfter = 0;
    OrderedMap<int, int> freeRewards, totalRewards;
};
