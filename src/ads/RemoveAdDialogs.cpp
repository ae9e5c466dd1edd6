/*
 * Fills the dialogs that sell packs against ads and closes them after a purchase. The base class
 * listens for it and calls OnBought first, where two of the dialogs send NGB_NoInter with the
 * pack's id. They choose their packs in different ways: by the order columns of the shop table, by
 * index from the config, or by a single id there. Init comes after the push, since it fills items
 * that the template provides.
 */
#include "ads/RemoveAdDialogs.h"

#include <algorithm>

#include "ads/NAdLogic.h"
#include "analytics/EconomyRecords.h"
#include "engine/template/TemplateType.h"
#include "events/shop/ShopEvents.h"
#include "events/shop/store/NShopPackItem.h"
#include "runtime/NGameRuntime.h"
#include "tables/ConfigTables.h"
#include "tables/ShopTables.h"
#include "ui/ShopInterfaces.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/dialogs/NUIManager.h"
#include "userdata/NUserData.h"
#include "userdata/ads/NAdData.h"
#include "userdata/queries/Packs.h"

DESCRIBE(NMainRemoveAdPackageBaseDialog) {}
DESCRIBE(NMainRemoveAdDialog) {
    FIELD(pack);
    FIELD(gems);
    HANDLER(OnShop);
}
DESCRIBE(NMainRemoveAdNewDialog) {
    FIELD(mainItem);
    FIELD(subItem);
}
DESCRIBE(NMainRemoveAdPackDialog) { FIELD(item); }

static void Open(const char* name) {
    NUIManager::Instance()->PushDialog<NMainRemoveAdPackageBaseDialog>(name)->Init(false);
}
SAMPLE(Main_Remove_Ad_Dialog) { Open(name); }
SAMPLE(Main_Remove_Ad_New_Dialog) { Open(name); }
SAMPLE(Main_Remove_Ad_Pack_Dialog) { Open(name); }

static void TellOfPeace(int packId) {
    NEventManager::Instance()->Send(NGB_NoInter::Create(NGB_NoInter::ADS_PACK, NumberText(packId), -1));
}

void NMainRemoveAdPackageBaseDialog::OnStart() {
    Listen<IAP_PurchaseSuccessFinal>([this](const auto& event) {
        OnBought(event.id);
        CloseDialog();
    });
}

// --- With gems ------------------------------------------------------------------------------------------------------

// Those with a number in that column, the lowest first.
static std::vector<NIapPackItemBase::Pack> PacksByOrder(int column) {
    const auto order = [column](const NIapPackItemBase::Pack& row) { return row->GetRemoveAdsOrderByIndex(column); };
    std::vector<NIapPackItemBase::Pack> packs;
    // 0 in the column means that the pack is not listed. Orders 2, 0 and 1 give the third pack,
    // then the first; the stable sort leaves equal ones as the table has them.
    for (const auto& row : NTableManager::GetIapStore().entries())
        if (order(row) != 0) packs.push_back(row);
    std::ranges::stable_sort(packs, {}, order);
    return packs;
}

void NMainRemoveAdDialog::Init(bool /*isFormAdGuild*/) {
    // Takes the first active pack of column 0 and passes over the inactive ones before it.
    for (const auto& row : PacksByOrder(0)) {
        if (!NGameTableTools::IsProductActive(row)) continue;
        pack->Init(row, "pop_up");
        break;
    }
    const auto rows = PacksByOrder(1);
    // The shorter list sets the end: with 3 places and 2 rows, the third place gets no Init.
    for (size_t i = 0; i < std::min(gems.size(), rows.size()); ++i) gems[i]->Init(rows[i], "pop_up");
}

void NMainRemoveAdDialog::OnShop() {
    ClosedEvent.Add([] {
        // The shop opens after this dialog has closed, not on top of it.
        if (const auto shop = NUIManager::Instance()->PushDialog<IShopDialog>("Main_Shop_Dialog"))
            shop->SetSlot("pop_up");
    });
    CloseDialog();
}

// --- Two packs ------------------------------------------------------------------------------------------------------

void NMainRemoveAdNewDialog::Init(bool isFormAdGuild) {
    // For a dialog that comes from the film, OpenRemoveAdGuild is not even asked and no time is
    // noted.
    if (!isFormAdGuild && NAdLogic::OpenRemoveAdGuild())
        NGameRuntime::UserData()->AdData().OnShowAdGuildPackageTimestamp();
    const auto row = [](int number) {
        return NTableManager::GetIapStoreByID(NGameRuntime::GameConfig()->GetRemoveAdPackByIndex(number));
    };
    const char* slot = isFormAdGuild ? "inter_guide" : "pop_up";
    // Index 1 goes to the main place and index 0 to the other, so swapping them in the config
    // swaps them on screen.
    mainItem->Init(row(1), slot);
    subItem->Init(row(0), slot);
}

void NMainRemoveAdNewDialog::OnBought(int packId) { TellOfPeace(packId); }

// --- One pack -------------------------------------------------------------------------------------------------------

void NMainRemoveAdPackDialog::Init(bool /*isFormAdGuild*/) {
    item->Init(NTableManager::GetIapStoreByID(NGameRuntime::GameConfig()->RvRemoveAdsIapId), "rv");
}

void NMainRemoveAdPackDialog::OnBought(int packId) { TellOfPeace(packId); }
