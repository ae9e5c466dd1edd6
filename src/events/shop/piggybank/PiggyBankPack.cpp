// The pack that gives the player what he has saved in the piggy bank.
#include "core/bus/NEventManager.h"
#include "events/shop/ShopEvents.h"
#include "runtime/NGameRuntime.h"
#include "tables/ItemTables.h"
#include "tables/ShopTables.h"
#include "userdata/NUserData.h"
#include "userdata/PackContents.h"
#include "userdata/PackKind.h"
#include "userdata/shop/NPiggyBankData.h"

static const NPiggyBankData& Bank() { return NGameRuntime::UserData()->piggyBankData(); }

// Goes from the bank id in the player's data to its table row, and from there to the item of its
// currency; null when the bank has no row.
static TableRow<NTableItem> BoughtCurrency() {
    const auto bank = NTableManager::GetBankByID(Bank().BuyBankId());
    return bank ? NTableManager::GetItemByID(bank->BankCurrency) : nullptr;
}

static const KnownPackKind piggyBank({
    .type = "bank",
    .standsFor = [](PackKind::Pack bought) { return BoughtCurrency() ? bought : nullptr; },
    .add =
        [](PackKind::Pack, PackContents& contents) {
            // The currency is dereferenced unchecked here, which relies on standsFor having turned
            // down a pack without one.
            contents.Add(BoughtCurrency()->Id, Bank().BuyCurrencyNum(), "iap_bank", 0, {.countAfter = 1.1f});
        },
    .whenGranted = [](PackKind::Pack) { NEventManager::Instance()->Send<BankIAPBought>(); },
    .dialog = [](PackKind::Pack) { return PackDialog{"Main_Bank_Open_Dialog"}; },
});
