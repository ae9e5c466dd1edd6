#pragma once

#include "tables/NTableManager.h"

// The packs of the shop: which there are, whether they can be bought, and at what price.
namespace NGameTableTools {

std::vector<TableRow<NTableIapStore>> GetBeginnerPackEntries();
std::vector<TableRow<NTableIapStore>> GetMemberCardEntries();
std::vector<TableRow<NTableIapStore>> GetMemberEntries();
std::vector<TableRow<NTableIapStore>> GetLimitRepaypackEntries();
TableRow<NTableMembership> GetMemberShioEntryByIapId(int packId);
bool IsPackWithItems(TableRow<NTableIapStore> pack);

int GetPackLeftTime(TableRow<NTableIapStore> pack);  // seconds; 1 for a pack without an end
int GetNextRefreshTimeCountdownByDay(TableRow<NTableIapStore> pack);
bool IsPackageNeedToShowExpireReminder(int leftTime, int offerLength);
int GetPurchaseCount(TableRow<NTableIapStore> pack);
bool IsSoldOut(TableRow<NTableIapStore> pack);
bool IsProductTriggered(TableRow<NTableIapStore> pack);
int GetPurchaseBoughtTime(TableRow<NTableIapStore> pack);
bool IsProductActive(TableRow<NTableIapStore> pack);
bool IsProductExpired(TableRow<NTableIapStore> pack);
int GetPurchaseCout(TableRow<NTableSalePackage> salePack);

int GetFestivalGiftGiveCount(TableRow<NTableIapStore> pack, std::string_view festivalId);
bool IsFestivalGiftGone(TableRow<NTableIapStore> pack, TableRow<NTableFestival> festival);

void GetSalePackPrice(TableRow<NTableIapStore> pack, std::string& price, std::string& crossedOutPrice);
std::string GetSalePackPrice(TableRow<NTableSalePackage> salePack);
float GetRoundBaseOnPointFive(float price);
int GetRoundBaseOnFifty(float price);

bool IsBeginnerPackUnlocked();
bool IsBeginnerPackCanRecommend();

}  // namespace NGameTableTools
