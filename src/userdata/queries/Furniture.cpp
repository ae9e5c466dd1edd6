/*
 * Tells whether the special source of a piece of furniture has ended, and answers smaller
 * questions about sharing, default art and toys. IsFurnitureExpire follows one source only: a
 * festival sale, a festival pack, the recharge event or, failing these, the monthly sign-in. The
 * festival tests pass their own condition to IsSoldInFestival, which adds the check that the
 * festival has not expired.
 */
#include "userdata/queries/Furniture.h"

#include <algorithm>

#include "core/time/NTimeUtils.h"
#include "events/festival/NFestivalHelper.h"
#include "events/shop/recharge/NTotalRechargeHelper.h"
#include "runtime/NGameRuntime.h"
#include "tables/EventTables.h"
#include "tables/HomeTables.h"
#include "tables/ItemTables.h"
#include "tables/MainTables.h"
#include "tables/RewardTables.h"
#include "userdata/NUserData.h"
#include "userdata/queries/Home.h"
#include "userdata/queries/Switches.h"

// Some festival that is not over has the sale or the pack group.
template <class Condition>
static bool IsSoldInFestival(Condition condition) {
    const auto festivals = NTableManager::GetFestival().entries();
    return std::any_of(festivals.begin(), festivals.end(), [&](const auto& festival) {
        return condition(festival) && !NFestivalHelper::IsFestivalExpired(festival.Id);
    });
}

static bool IsSignInOver(int furnitureId) {
    const DateTime today = NTimeUtils::GetNormalRefreshTime();
    bool isOver = false;
    for (const auto& month : NTableManager::GetMonthlySignIn().entries()) {
        const auto item = NTableManager::GetItemByID(month.MonthlyItemId);
        if (!item || item->Type != ItemType::FURNITURE || item->TypeParam != NumberText(furnitureId)) continue;
        // The year is compared before the month: in January 2024 the row for December 2023 is
        // past, and the row for January 2024 is not.
        const bool isPast = std::pair(today.Year(), today.Month()) > std::pair(month.Year, month.Month);
        // One month that still offers the piece settles the answer, whatever past months say. With
        // the sign-in switched off, current and later months count as over too. Furniture that no
        // month offers is not over.
        if (!isPast && NGameTableTools::HasMonthlySignIn()) return false;
        isOver = true;
    }
    return isOver;
}

bool NGameTableTools::IsFurnitureExpire(int furnitureId) {
    const auto furniture = NTableManager::GetFurnitureByID(furnitureId);
    if (!furniture) return true;
    const int source = furniture->SpecialGetTypeParam;
    if (furniture->SpecialGetType == "sale_pck")
        return !IsSoldInFestival([&](const auto& festival) {
            // A sale needs its festival to be the one running now, while a pack group below needs
            // only a festival that has not expired.
            return festival.SalePackageId == source && festival.Id == NFestivalHelper::CurrentRunningFestival();
        });
    if (furniture->SpecialGetType == "festival_iap_group")
        return !IsSoldInFestival([&](const auto& festival) {
            return festival.GetIapGroupIdByIndex(0) == source || festival.GetIapGroupIdByIndex(1) == source;
        });

    const auto group = FindGroupForFurniture(furnitureId);
    // FindGroupForFurniture returns only a group whose styles include this piece, so the loop
    // finds it and ends. The index then selects the price type and price of that same style.
    int style = 0;
    while (group && group->GetSelectShowByIndex(style) != furnitureId) ++style;
    static constexpr int rechargePriceType = 6;  // its price names the variant of the event
    if (!group || group->GetShowPriceTypeByIndex(style) != rechargePriceType) return IsSignInOver(furnitureId);
    const auto event = NTotalRechargeHelper::CurrentEventEntry();
    return !event || event->EventParam != NumberText(group->GetShowPriceCurByIndex(style));
}

bool NGameTableTools::IsFurnitureShareUnlocked(int id) {
    // The first matching share row decides by its level; a piece without such a row stays locked.
    for (const auto& share : NTableManager::GetShare().entries())
        if (share.Param == id && share.Id.starts_with("get_furniture"))
            return NGameRuntime::UserData()->GetLevel() >= share.UnlockLevel;
    return false;
}

bool NGameTableTools::IsDeafultFurniture(int groupId, std::string_view artPath) {
    const auto group = NTableManager::GetFurnitureGroupByID(groupId);
    const auto furniture = group ? NTableManager::GetFurnitureByID(group->DefaultShow) : nullptr;
    return furniture && (artPath == furniture->ArtRes || artPath == furniture->GetArtResAddonsByIndex(0) ||
                         artPath == furniture->GetArtResAddonsByIndex(1));
}

TableRow<NTableToy> NGameTableTools::FindFurnitureToy(int furnitureId) {
    for (const auto& toy : NTableManager::GetToy().entries())
        if (toy.FurnitureId == furnitureId) return toy;
    return {};
}
