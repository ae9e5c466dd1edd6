// The currency of a festival: what levels bring, what the player has, and what he still needs.
#include <algorithm>

#include "core/bus/DebugSetValue.h"
#include "core/bus/NEventManager.h"
#include "engine/base/Text.h"
#include "events/festival/NFestivalHelper.h"
#include "events/festival/currency/NFestivalCurrencyHelper.h"
#include "home/rooms/FurniturePrice.h"
#include "home/rooms/NOwnedHousesData.h"
#include "runtime/NGameRuntime.h"
#include "tables/EventTables.h"
#include "tables/HomeTables.h"
#include "tables/ItemTables.h"
#include "tables/LevelTables.h"
#include "userdata/NUserData.h"
#include "userdata/festival/NFestivalData.h"
#include "userdata/queries/Festivals.h"
#include "userdata/queries/Home.h"

int NFestivalHelper::CurrentFestivalCurrencyId() {
    const auto festival = NTableManager::GetFestivalByID(FestivalM3RelatedId());
    return festival ? festival->CurrencyId : 0;
}
std::string NFestivalHelper::CurrentFestivalCurrencyIcon() {
    const auto item = NFestivalCurrencyHelper::CurrencyOf(FestivalM3RelatedId());
    return item ? item->Icon : "";
}
std::string NFestivalHelper::CurrentFestivalCurrencyTitle() {
    const auto item = NFestivalCurrencyHelper::CurrencyOf(FestivalM3RelatedId());
    return item ? item->Title : "";
}

long long NFestivalHelper::GetFestivalCurrencyCountForId(std::string_view festivalId) {
    const auto item = NFestivalCurrencyHelper::CurrencyOf(festivalId);
    return item ? NGameRuntime::UserData()->GetFestivalCurrencys(item->Id) : 0;
}

// Without an id, the festival that belongs to the levels is taken. The result is 0 in the weekly
// challenge, when the festival or level has no row, or when the festival's M3CurMain isn't 1.
int NFestivalHelper::CurrentFestivalCurrencyCreatePercent(bool weeklyChallenge, std::string festivalId) {
    if (festivalId.empty()) festivalId = FestivalM3RelatedId();
    const auto festival = NTableManager::GetFestivalByID(festivalId);
    const auto level = NTableManager::GetM3LevelByID(NGameRuntime::UserData()->GetLevel());
    if (!festival || weeklyChallenge || festival->M3CurMain != 1 || !level) return 0;
    // The cast cuts off the fraction: a rate of 1.25 and a share of 50 make 62.5, which becomes
    // 62.
    const int percent = static_cast<int>(level->CurRate * static_cast<float>(festival->M3CurMainPct));
    NEventManager::Instance()->Send(DebugSetValue::Create(
        "festival currency percent", Format("level param {0}, final percent {1}", level->CurRate, percent)));
    return percent;
}

// --- What is still to be bought

static constexpr int festivalCurrencyPriceType = 4;

// Price type and currency must both match, for each style by itself: styles of one group may be
// sold for different things.
static bool IsSoldFor(TableRow<NTableFurnitureGroup> group, int styleIndex, int currencyId) {
    return group->GetShowPriceTypeByIndex(styleIndex) == festivalCurrencyPriceType &&
           group->GetShowPriceCurByIndex(styleIndex) == currencyId;
}

// What the place and its styles cost in the currency; with `owned` only those styles that he has.
static int PriceOf(TableRow<NTableFurnitureGroup> group, int currencyId, Found<NFurnitureGroupData> owned = {}) {
    // The base price counts with or without `owned`, so for the sum already spent only groups that
    // he has may be passed in.
    int price = group->PriceType == festivalCurrencyPriceType && group->PriceCur == currencyId ? group->PriceNum : 0;
    // Columns count from 0 and style ids from 1, hence i + 1. With a base price of 100 and two
    // styles at 30 and 40, all in this currency, the whole group costs 170; if he has only style
    // 2, the result is 140.
    for (int i = 0; i < group->SelectShowCount; ++i)
        if (IsSoldFor(group, i, currencyId) && (!owned || owned->hasOwnedSelectShowId(i + 1)))
            price += group->GetShowPriceNumByIndex(i);
    return price;
}

// The currency is that of the room's own festival, whichever one is running. A room without a
// festival costs 0.
int NFestivalHelper::GetRoomConsumeCurrencyTotalNum(int roomId) {
    const auto festival = NTableManager::GetFestivalByID(NGameTableTools::GetFestivalIdForRoomId(roomId));
    int sum = 0;
    if (festival)
        for (const auto& group : NGameTableTools::GetFurGroupsByRoomId(roomId))
            sum += PriceOf(group, festival->CurrencyId);
    return sum;
}

// Locked rooms are included, so this is the price of the whole festival and doesn't change with
// what the player buys.
int NFestivalHelper::GetAllRoomConsumeCurrencyTotalNum(std::string_view festivalId) {
    int sum = 0;
    for (const auto& room : NGameTableTools::GetFestivalRooms(festivalId))
        sum += GetRoomConsumeCurrencyTotalNum(room->Id);
    return sum;
}

// What the player has already spent, worked out from what he has at table prices: decorated groups
// in unlocked rooms, with the styles he owns. No record of payments is read.
int NFestivalHelper::GetUnlockRoomConsumeCurrencyTotalNum(std::string_view festivalId) {
    const auto festival = NTableManager::GetFestivalByID(festivalId);
    int sum = 0;
    for (const auto& room : GetFestivalAllUnlockRooms(festivalId))
        for (const auto& group : room->decoratedFurnitureGroups())
            if (group->entry()) sum += PriceOf(group->entry(), festival->CurrencyId, group);
    return sum;
}

// Compares the balance with what is left to buy. If everything costs 1000 and 600 of that is
// bought, a balance of 400 is enough and 399 isn't. A festival with nothing to sell in its
// currency gives false.
bool NFestivalHelper::CheckCurrencyEnough(std::string_view festivalId) {
    const int all = GetAllRoomConsumeCurrencyTotalNum(festivalId);
    return all > 0 &&
           GetFestivalCurrencyCountForId(festivalId) >= all - GetUnlockRoomConsumeCurrencyTotalNum(festivalId);
}

// Both the noted flag and a fresh count must agree. The flag is asked first, which spares the walk
// through all rooms while it isn't set.
bool NFestivalHelper::IsCurrencyEnough(std::string_view festivalId) {
    return NGameRuntime::UserData()->festivalData().IsCurrencyEnough(festivalId) && CheckCurrencyEnough(festivalId);
}

// Gives 0 as well when there is no current room or the running festival has no currency.
int NFestivalHelper::GetFestivalCanUnlockCount() {
    const auto room = GetCurFestivalRoomData();
    const auto currency = NFestivalCurrencyHelper::CurrencyOf(CurrentRunningFestival());
    return room && currency ? CountAffordable(*room, currency->Id) : 0;
}

// The group must be decorated, and every style sold for this currency must be his. Of three styles
// with two in the currency, those two decide; the third may be missing.
static bool HasAllOf(const NRoomData& room, TableRow<NTableFurnitureGroup> row, int currencyId) {
    const auto group = room.getFurnitureGroup(row->Id);
    if (!group || !group->decorated()) return false;
    for (int i = 0; i < row->SelectShowCount; ++i)
        if (IsSoldFor(row, i, currencyId) && !group->hasOwnedSelectShowId(i + 1)) return false;
    return true;
}

bool NFestivalHelper::CheckAllRoomFurGroupAndFurBuyComplete(std::string_view festivalId) {
    const auto festival = NTableManager::GetFestivalByID(festivalId);
    if (!festival) return false;
    for (const auto& row : NGameTableTools::GetFestivalRooms(festivalId)) {
        const auto room = NGameRuntime::UserData()->ownedHouses().getUnlockedRoom(row);
        // A room that is still locked settles it: the answer can't be true before the last room of
        // the festival is open.
        if (!room) return false;
        for (const auto& group : NGameTableTools::GetFurGroupsByRoomId(row->Id))
            if (!HasAllOf(*room, group, festival->CurrencyId)) return false;
    }
    return true;
}
