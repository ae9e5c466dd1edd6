/*
 * Plays the breaking sound as the dialog opens and holds back closing for a moment.
 */
#include "events/shop/piggybank/NMainPurchaseSuccessDialogPiggyBank.h"

#include "engine/scene/Time.h"
#include "engine/template/TemplateType.h"
#include "tables/ShopTables.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/dialogs/NUIManager.h"

DESCRIBE(NMainPurchaseSuccessDialogPiggyBank) {}

SAMPLE(Main_Bank_Open_Dialog) {
    NUIManager::Instance()->PushDialog<NMainPurchaseSuccessDialog>(name)->Init(
        NTableManager::GetIapStoreByID(53), {{NTableManager::GetItemByID(2), 420}}, {});
}

void NMainPurchaseSuccessDialogPiggyBank::OnStart() {
    _openTime = Time::steady;
    PlaySound("ui_piggy_bank_broken");
}

void NMainPurchaseSuccessDialogPiggyBank::OnClose() {
    // Earlier calls are dropped, not delayed: opened at 20.0, a close at 20.6 does nothing and one
    // at 21.0 goes through.
    if (Time::steady - _openTime >= 1) NMainPurchaseSuccessDialog::OnClose();
}
