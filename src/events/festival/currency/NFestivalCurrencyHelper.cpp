/*
 * Answers what the currency of a festival is and whether its packs can still be bought, and opens
 * the dialogs about it. The questions about packs concern the running festival, while the others
 * take the festival from the caller. Both dialogs are pushed first and filled by Init afterwards,
 * and the caller gets null if the push gave none.
 */
#include "events/festival/currency/NFestivalCurrencyHelper.h"

#include "events/festival/currency/NMainFestivalCurrencyCompleteDialog.h"
#include "events/festival/currency/NMainFestivalGetCoinDialog.h"
#include "events/festival/offers/FestivalOffers.h"
#include "tables/EventTables.h"
#include "ui/dialogs/NUIManager.h"
#include "userdata/queries/Packs.h"

using FestivalOffers::Running;

TableRow<NTableItem> NFestivalCurrencyHelper::CurrencyOf(std::string_view festivalId) {
    const auto festival = NTableManager::GetFestivalByID(festivalId);
    return festival ? NTableManager::GetItemByID(festival->CurrencyId) : nullptr;
}

bool NFestivalCurrencyHelper::HaveFestivalCurrencyPackage() {
    const auto festival = Running();
    // An id of 0 means that there is no pack in that place, and one pack is enough.
    return festival && (festival->GetCurrencyPckIapByIndex(0) != 0 || festival->GetCurrencyPckIapByIndex(1) != 0);
}

// With no festival running, or with no pack found in the table, the answer is true as well. It
// therefore doesn't tell that packs ever existed, which is what HaveFestivalCurrencyPackage is
// for.
bool NFestivalCurrencyHelper::IsFestivalCurrencyPackageSoldOut() {
    const auto festival = Running();
    if (!festival) return true;
    for (int i = 0; i < 2; ++i)
        if (const auto pack = NTableManager::GetIapStoreByID(festival->GetCurrencyPckIapByIndex(i));
            pack && !NGameTableTools::IsSoldOut(pack))
            return false;
    return true;
}

Ref<NGameDialogBase> NFestivalCurrencyHelper::ShowWaysToMore(TableRow<NTableFestival> festival, bool lackOfCurrency) {
    const auto dialog = NUIManager::Instance()->PushDialog<NMainFestivalGetCoinDialog>("Main_Festival_Get_Coin_Dialog");
    if (dialog) dialog->Init(festival, lackOfCurrency);
    return dialog;
}

Ref<NGameDialogBase> NFestivalCurrencyHelper::ShowComplete(std::string_view festivalId) {
    const auto dialog = NUIManager::Instance()->PushDialog<NMainFestivalCurrencyCompleteDialog>(
        "Main_Festival_Currency_Complete_Dialog");
    if (dialog) dialog->Init(std::string(festivalId));
    return dialog;
}
