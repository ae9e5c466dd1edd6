/*
 * Fills the dialog that sells a festival's currency. Init gathers the packs from the festival's
 * row and hands them to the base class with the slot for the player's situation, and each item
 * then draws its icon and amount from its own pack. The samples open the same dialog for two
 * festivals.
 */
#include "events/festival/currency/NFestivalCurrencyPackageDialog.h"

#include "engine/base/Log.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "tables/EventTables.h"
#include "tables/ItemTables.h"
#include "tables/ShopTables.h"
#include "ui/dialogs/DialogSample.h"

DESCRIBE(NFestivalCurrencyPackageDialog) {}
DESCRIBE(NFestivalCurrencyPackageItem) {
    FIELD(currencyIcon);
    FIELD(currencyCount);
}

static void OpenSample(const char* name, const char* festival) {
    NUIManager::Instance()->PushDialog<NFestivalCurrencyPackageDialog>(name)->Init(
        NTableManager::GetFestivalByID(festival), false);
}
SAMPLE(Main_Festival_Cur_Pck_Dailog) { OpenSample(name, "winter"); }
SAMPLE(Main_Festival_Cur_Pck_Dailog, sweets) { OpenSample(name, "halloween_2018"); }

void NFestivalCurrencyPackageDialog::Init(Festival festival, bool lackOfCurrency) {
    if (!festival) return;
    std::vector<Pack> packs;
    // A pack that the table doesn't know is still added, so the position in the list remains the
    // index in the festival's row.
    for (int i = 0; i < festival->CurrencyPckIapCount; ++i)
        packs.push_back(NTableManager::GetIapStoreByID(festival->GetCurrencyPckIapByIndex(i)));
    Offer(packs, SlotOf(lackOfCurrency), festival);
}

void NFestivalCurrencyPackageItem::InitUI() {
    NIapPackItemBase::InitUI();
    const auto item = NTableManager::GetItemByID(packageEntry->ItemId);
    // The base class has done its part by now. An unknown item leaves the icon and the count as
    // they were.
    if (!item)
        return LogError("can't find the item in IapPackage with id:{0}| itemId{1}", packageEntry->Id,
                        packageEntry->ItemId);
    currencyIcon->SetSprite(item->Icon);
    // An ItemNum of 500 is shown as "x500".
    currencyCount->SetText("x" + std::to_string(packageEntry->ItemNum));
}
