/*
 * Opens the dialog with currency packs on request and reports when one of them has been bought.
 * Both paths take the festival from FestivalOffers::Running, so neither does anything for packs of
 * a festival that isn't running.
 */
#include "events/festival/currency/NFestivalCurrencyPackageLogic.h"

#include "events/festival/FestivalEvents.h"
#include "events/festival/NFestivalHelper.h"
#include "events/festival/currency/NFestivalCurrencyHelper.h"
#include "events/festival/currency/NFestivalCurrencyPackageDialog.h"
#include "events/festival/offers/FestivalOffers.h"
#include "events/shop/ShopEvents.h"
#include "tables/EventTables.h"
#include "ui/dialogs/NUIManager.h"

DESCRIBE(NFestivalCurrencyPackageLogic) {}

using Helper = NFestivalCurrencyHelper;

void NFestivalCurrencyPackageLogic::registerEvents() {
    Listen<ShowFestivalCurrencyPackage>([this](const auto& event) { OnTryToShowDialog(event.lackOfCurrency); });
    Listen<IAP_PurchaseSuccessFinal>([this](const auto& event) {
        const auto festival = FestivalOffers::Running();
        // Purchases of other goods pass through this event too, so the id is compared with both
        // packs.
        if (festival &&
            (event.id == festival->GetCurrencyPckIapByIndex(0) || event.id == festival->GetCurrencyPckIapByIndex(1)))
            Send<FestivalIapPackageStateChanged>();
    });
}

void NFestivalCurrencyPackageLogic::OnTryToShowDialog(bool lackOfCurrency) {
    // Despite its name this is true while there is something to sell: a pack is set for the
    // festival and at least one isn't sold out.
    const bool isSold = Helper::HaveFestivalCurrencyPackage() && !Helper::IsFestivalCurrencyPackageSoldOut();
    if (!FestivalOffers::CanShow([=] { return isSold; })) return;
    const auto dialog = NUIManager::Instance()
                            ->PushDialogIfNotExist("Main_Festival_Cur_Pck_Dailog")
                            .As<NFestivalCurrencyPackageDialog>();
    // The result is null if no dialog of this type came back, and Init is then left out.
    if (dialog) dialog->Init(FestivalOffers::Running(), lackOfCurrency);
}
