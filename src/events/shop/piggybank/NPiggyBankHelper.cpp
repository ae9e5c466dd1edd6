#include "events/shop/piggybank/NPiggyBankHelper.h"

#include <utility>

#include "engine/base/ProcessState.h"
#include "runtime/NPrivilegeManager.h"

static PiggyBankState bankState = PiggyBankState::CLOSE;

PiggyBankState NPiggyBankHelper::BankState() {
    return NPrivilegeManager::HasPrivilege(NAccountPrivilege::OpenLatestPiggyBank) ? PiggyBankState::OPEN : bankState;
}

void NPiggyBankHelper::SetBankState(PiggyBankState state) {
    if (state == std::exchange(bankState, state)) return;
    ProcessState::OnReset([] { bankState = PiggyBankState::CLOSE; });
}
