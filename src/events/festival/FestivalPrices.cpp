// What the furniture of festivals costs.
#include <cmath>

#include "events/festival/NFestivalHelper.h"
#include "events/festival/currency/NFestivalCurrencyHelper.h"
#include "events/mini/housereturn/NHouseReturnHelper.h"
#include "tables/EventTables.h"
#include "tables/HomeTables.h"
#include "tables/ItemTables.h"
#include "userdata/Wallet.h"
#include "userdata/queries/Festivals.h"

static constexpr int festivalPriceType = 4;

static TableRow<NTableFestival> FestivalOf(int roomId) {
    return NTableManager::GetFestivalByID(NGameTableTools::GetFestivalIdForRoomId(roomId));
}

TableRow<NTableItem> NFestivalHelper::GetItemFestivalForRoomId(int roomId) {
    return NFestivalCurrencyHelper::CurrencyOf(NGameTableTools::GetFestivalIdForRoomId(roomId));
}

// Its currency can't be earned any more once a festival is over.
static bool MayPayInGems(const NTableFestival::Entry& festival, int roomId) {
    // For a room that has returned, the answer of this call decides instead of the festival's end
    // date. A DiamondRatio of 0 or less rules gems out in both cases.
    bool isRoomReturn = false;
    const bool isReturnOver = NHouseReturnHelper::CheckConvertFestivalCurrencyUseDiamond(roomId, isRoomReturn);
    return festival.DiamondRatio > 0 && (isRoomReturn ? isReturnOver : NFestivalHelper::IsFestivalExpired(festival.Id));
}

// `round` makes whole gems of parts.
static FestivalPrice InGemsIfShort(const NTableFestival::Entry& festival, int price, int currency,
                                   float (*round)(float)) {
    const auto balance = Wallet::Balance(currency);
    if (balance >= price) return {.festivalNum = price};
    // With nothing to spend, festivalNum stays -1 and the whole product is rounded once; with part
    // of the price in hand, the ratio is rounded before it is multiplied. At a ratio of 1.5, a
    // price of 10 and std::ceil, a balance of 0 gives 15 gems, while a balance of 4 gives 4 of the
    // currency and 2 * 6 = 12 gems.
    if (balance < 1) return {.gemNum = static_cast<int>(round(festival.DiamondRatio * static_cast<float>(price)))};
    const int paid = static_cast<int>(balance);
    return {.festivalNum = paid, .gemNum = static_cast<int>(round(festival.DiamondRatio)) * (price - paid)};
}

FestivalPrice NFestivalHelper::ConvertFestivalCurrency(TableRow<NTableFurnitureGroup> group) {
    const auto festival = FestivalOf(group->RoomId);
    if (!festival || group->PriceType != festivalPriceType) return {};
    const bool isOvertime =
        IsFestivalOvertimeButNotPurchased(festival->Id) || IsFestivalOvertimeAndPurchased(festival->Id);
    // An extension, on sale or bought, keeps the price in the festival's currency even where gems
    // would be allowed.
    if (isOvertime || !MayPayInGems(*festival, group->RoomId)) return {.festivalNum = group->PriceNum};
    return InGemsIfShort(*festival, group->PriceNum, group->PriceCur, std::nearbyint);
}

FestivalPrice NFestivalHelper::ConvertFestivalCurrency(TableRow<NTableFurnitureGroup> group, int styleIndex) {
    const auto festival = FestivalOf(group->RoomId);
    if (!festival || group->GetShowPriceTypeByIndex(styleIndex) != festivalPriceType) return {};
    const int price = group->GetShowPriceNumByIndex(styleIndex);
    if (!MayPayInGems(*festival, group->RoomId)) return {.festivalNum = price};
    // std::ceil charges a started gem in full: 2.2 becomes 3, where the std::nearbyint of the
    // other overload gives 2.
    return InGemsIfShort(*festival, price, group->GetShowPriceCurByIndex(styleIndex), std::ceil);
}
