/*
 * Keeps the button in step with the bank's state and saved amount, and opens the bank's dialog.
 */
#include "events/shop/piggybank/NPiggyBankButton.h"

#include "engine/template/TemplateType.h"
#include "engine/ui/Text.h"
#include "events/shop/piggybank/NPiggyBankHelper.h"
#include "runtime/NGameRuntime.h"
#include "ui/dialogs/NUIManager.h"
#include "userdata/NUserData.h"
#include "userdata/shop/NPiggyBankData.h"

DESCRIBE(NPiggyBankButton) { HANDLER(OnClick); }

void NPiggyBankButton::Refresh() {
    sceneObject().SetActive(NPiggyBankHelper::IsPiggyBankActive());
    const NPiggyBankData& bank = NGameRuntime::UserData()->piggyBankData();
    label->SetText(NumberText(bank.CurrencyNum()));
    SetUrgent(bank.IsFull());
}

void NPiggyBankButton::OnClick() {
    // Asked again, since visibility was set at the last Refresh and the bank may have closed after
    // that.
    if (NPiggyBankHelper::IsPiggyBankActive()) NUIManager::Instance()->PushDialogIfNotExist("Main_Bank_Package_Dialog");
}
