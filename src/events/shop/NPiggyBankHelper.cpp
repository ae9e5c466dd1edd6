/*
 * Keeps the piggy bank's state in memory; an account with the privilege reads OPEN whatever was
 * set.
 */
#include "events/shop/NPiggyBankHelper.h"

#include "engine/base/ProcessState.h"
#include "runtime/NPrivilegeManager.h"

static PiggyBankState bankState = PiggyBankState::CLOSE;

PiggyBankState NPiggyBankHelper::BankState() {
    return NPrivilegeManager::HasPrivilege(NAccountPrivilege::OpenLatestPiggyBank) ? PiggyBankState::OPEN : bankState;
}

void NPiggyBankHelper::SetBankState(PiggyBankState state) {
    bankState = state;
    // A reset must not carry the old state over.
    ProcessState::OnReset([] { bankState = PiggyBankState::CLOSE; });
}
