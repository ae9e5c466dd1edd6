#pragma once

#include "engine/base/Enum.h"

ENUM(PiggyBankState, OPEN, REFRESH, CLOSE)  // REFRESH: it was bought, and opens again after a while

// Whether the piggy bank is there. Its event tells.
class NPiggyBankHelper {
public:
    static PiggyBankState BankState();
    static void SetBankState(PiggyBankState state);
    static bool IsPiggyBankActive() { return BankState() == PiggyBankState::OPEN; }
};
