#pragma once

#include "tables/NTableManager.h"

// The packs of the shop: which there are, whether they can be bought, and at what price.
namespace NGameTableTools {

// TYPE of a pack
inline constexpr const char *IAP_TYPE_GEM = "gem", *IAP_TYPE_PACKAGE = "package", *IAP_TYPE_BEGINNER = "beginner",
                            *IAP_TYPE_LIMITED = "limited", *IAP_TYPE_LIMIT_REPAYPACK = "limit_repaypack",
                            *IAP_TYPE_SALE_PACKAGE = "festival", *IAP_TYPE_MEMBER_CARD = "member_card",
                            *IAP_TYPE_MEMBER_PACK = "member_pack", *IAP_TYPE_BATTLE_PASS = "battle_pass",
                            *IAP_TYPE_HOUSE_RETURN = "house_return", *IAP_TYPE_BEGINNER_PACK_LINE = "beginner_line",
                            *IAP_TYPE_DAILY_PACK = "daily_iap_pck";
inline constexpr int MEMBERS_PACK = 60001;  // which only members can buy

// Those on show; all but the first question sort them.
std::vector<TableRow<NTableIapStore>> FindShowIapEntryByType(std::string_view type);
std::vector<TableRow<NTableIapStore>> GetBeginnerPackEntries();
std::vector<TableRow<NTableIapStore>> GetMemberCardEntries();
std::vector<TableRow<NTableIapStore>> GetMemberEntries();
std::vector<TableRow<NTableIapStore>> GetLimitRepaypackEntries();
TableRow<NTableMembership> GetMemberShioEntryByIapId(int packId);
bool IsPackWithItems(TableRow<NTableIapStore> pack);

int GetPackLeftTime(TableRow<NTableIapStore> pack);                   // seconds; 1 for a pack without an end
int GetNextRefreshTimeCountdownByDay(TableRow<NTableIapStore> pack);  // seconds until packs of the day are back
bool IsPackageNeedToShowExpireReminder(int leftTime, int offerLength);
int GetPurchaseCount(TableRow<NTableIapStore> pack);  // as far as it counts for the pack's limit
bool IsSoldOut(TableRow<NTableIapStore> pack);
bool IsProductTriggered(TableRow<NTableIapStore> pack);
int GetPurchaseBoughtTime(TableRow<NTableIapStore> pack);
bool IsProductActive(TableRow<NTableIapStore> pack);
bool IsProductExpired(TableRow<NTableIapStore> pack);
int GetPurchaseCout(TableRow<NTableSalePackage> salePack);

int GetFestivalGiftGiveCount(TableRow<NTableIapStore> pack, std::string_view festivalId);
bool IsFestivalGiftGone(TableRow<NTableIapStore> pack, TableRow<NTableFestival> festival);

std::string GetPackPrice(TableRow<NTableIapStore> pack);  // what the player pays: "$4.99"
// The price before the discount looks like one of a shop: 6.49, 9.99 or 10. "" for a discount of 100 %.
void GetSalePackPrice(TableRow<NTableIapStore> pack, std::string& price, std::string& crossedOutPrice);
float GetRoundBaseOnPointFive(float price);
std::string GetSalePackPrice(TableRow<NTableSalePackage> salePack);  // before the discount, in its currency
int GetRoundBaseOnFifty(float price);

bool IsBeginnerPackUnlocked();
bool IsBeginnerPackCanRecommend();

}  // namespace NGameTableTools
