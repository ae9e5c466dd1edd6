// Packs of a festival that has come back stand for those of the festival itself.
#include "engine/base/Contains.h"
#include "events/mini/housereturn/NHouseReturnHelper.h"
#include "tables/EventTables.h"
#include "tables/HomeTables.h"
#include "tables/ShopTables.h"
#include "userdata/PackKind.h"
#include "userdata/queries/Packs.h"

using Pack = PackKind::Pack;

static Pack StandsFor(Pack bought) {
    const auto sold = NHouseReturnHelper::GetCurHouseReturnEntry();
    const auto festival = NHouseReturnHelper::GetCurFestivalEntry();
    if (!sold || !festival) return {};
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
        if (id == bought->Id) return NTableManager::GetIapStoreByID(standsFor);
    return bought;
}

static PackDialog DialogOf(Pack bought) {
    if (Contains(NHouseReturnHelper::GetHouseReturnFurniturePackages(), bought->Id))
        return {"Main_Festival_Furniture_Package_Award_Dialog", NHouseReturnHelper::GetCurFestivalId()};
    const bool isCurrency = Contains(NHouseReturnHelper::GetCurCoinPackageIapEntry(), bought->Id);
    return {isCurrency ? "Main_Purchase_Success_2_Dialog" : "Main_Purchase_Success_Dialog"};
}

static const KnownPackKind houseReturn({
    .type = NGameTableTools::IAP_TYPE_HOUSE_RETURN,
    .standsFor = StandsFor,
    .dialog = DialogOf,
    .isShownByItsItem = false,
});
