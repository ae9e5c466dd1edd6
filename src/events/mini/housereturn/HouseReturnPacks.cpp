// Packs of a festival that has come back stand for those of the festival itself.
#include "engine/base/Contains.h"
#include "events/mini/housereturn/NHouseReturnHelper.h"
#include "tables/EventTables.h"
#include "tables/HomeTables.h"
#include "tables/ShopTables.h"
#include "userdata/PackKind.h"
#include "userdata/queries/Home.h"
#include "userdata/queries/Packs.h"

using Pack = PackKind::Pack;

// Translates a pack of the return event into the festival's own pack in the same role. If the
// event sells 901 as the first room's single pack and the festival's first pack for that room is
// 301, then 901 gives 301. An id that isn't in the list, or a missing row, gives back the id
// unchanged.
int NHouseReturnHelper::FestivalPackOf(int packId) {
    const auto sold = GetCurHouseReturnEntry();
    const auto festival = GetCurFestivalEntry();
    if (!sold || !festival) return packId;
    // A room's single pack and the first of its two others both stand for the festival's pack at
    // index 0, so different ids can lead to the same result. The first match wins.
    const std::pair<int, int> packs[] = {
        {sold->FurnitureRoom1SinglepckIapId, festival->GetFurniturePackageRoom1IdByIndex(0)},
        {sold->FurnitureRoom2SinglepckIapId, festival->GetFurniturePackageRoom2IdByIndex(0)},
        {sold->GetFurnitureRoom1PckIapIdByIndex(0), festival->GetFurniturePackageRoom1IdByIndex(0)},
        {sold->GetFurnitureRoom1PckIapIdByIndex(1), festival->GetFurniturePackageRoom1IdByIndex(1)},
        {sold->GetFurnitureRoom2PckIapIdByIndex(0), festival->GetFurniturePackageRoom2IdByIndex(0)},
        {sold->GetFurnitureRoom2PckIapIdByIndex(1), festival->GetFurniturePackageRoom2IdByIndex(1)},
        {sold->GetCurrencyPckIapIdByIndex(0), festival->GetCurrencyPckIapByIndex(0)},
        {sold->GetCurrencyPckIapIdByIndex(1), festival->GetCurrencyPckIapByIndex(1)}};
    for (const auto& [id, standsFor] : packs)
        if (id != 0 && id == packId) return standsFor;
    return packId;
}

// Unlike FestivalPackOf, this gives an empty pack when the event or festival row is missing, so
// the caller can tell that there is nothing to stand for.
static Pack StandsFor(Pack bought) {
    if (!NHouseReturnHelper::GetCurHouseReturnEntry() || !NHouseReturnHelper::GetCurFestivalEntry()) return {};
    return NTableManager::GetIapStoreByID(NHouseReturnHelper::FestivalPackOf(bought->Id));
}

std::vector<Pack> NHouseReturnHelper::GetHouseReturnFurniturePackagesOfRoom(int roomId) {
    const auto row = GetCurHouseReturnEntry();
    // Without a house the search runs with id 0. Just the places 0 and 1 have columns in the
    // table; any other place, or a missing row, gives an empty list.
    const int place = NGameTableTools::GetRoomIndexOfHouse(GetCurHouseEntry() ? GetCurHouseEntry()->Id : 0, roomId);
    if (!row || place < 0 || place > 1) return {};
    const bool isFirst = place == 0;
    std::vector<Pack> packs;
    // The single pack comes first, then the other two. Ids without a row in the store table are
    // left out, so the packs returned here can be read without a check.
    for (const int id : {isFirst ? row->FurnitureRoom1SinglepckIapId : row->FurnitureRoom2SinglepckIapId,
                         isFirst ? row->GetFurnitureRoom1PckIapIdByIndex(0) : row->GetFurnitureRoom2PckIapIdByIndex(0),
                         isFirst ? row->GetFurnitureRoom1PckIapIdByIndex(1) : row->GetFurnitureRoom2PckIapIdByIndex(1)})
        if (const auto pack = NTableManager::GetIapStoreByID(id)) packs.push_back(pack);
    return packs;
}

static PackDialog DialogOf(Pack bought) {
    // Furniture is tested first and takes the festival's id along with its dialog. Of the rest,
    // currency gets the second success dialog and everything else the plain one.
    if (Contains(NHouseReturnHelper::GetHouseReturnFurniturePackages(), bought->Id))
        return {"Main_Festival_Furniture_Package_Award_Dialog", NHouseReturnHelper::GetCurFestivalId()};
    const bool isCurrency = Contains(NHouseReturnHelper::GetCurCoinPackageIapEntry(), bought->Id);
    return {isCurrency ? "Main_Purchase_Success_2_Dialog" : "Main_Purchase_Success_Dialog"};
}

// The hooks are functions that look up the current event when they are called. This object can
// therefore be built at program start, before there is any user data.
static const KnownPackKind houseReturn({
    .type = NGameTableTools::IAP_TYPE_HOUSE_RETURN,
    .standsFor = StandsFor,
    .dialog = DialogOf,
    .isShownByItsItem = false,
});
