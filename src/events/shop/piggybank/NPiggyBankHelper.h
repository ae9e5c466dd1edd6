#pragma once

#include "engine/base/Enum.h"
#include "tables/NTableManager.h"

ENUM(PiggyBankState, OPEN, REFRESH, CLOSE)  // REFRESH: it was bought, and opens again after a while

// Whether the piggy bank is there, and which one. Its module tells the state.
class NPiggyBankHelper {
public:
    static PiggyBankState BankState();
    static void SetBankState(PiggyBankState state);
    static bool IsPiggyBankActive() { return BankState() == PiggyBankState::OPEN; }

    static bool SeesLatestBank();  // and always full: those who look at it before others do

    // None while there is no bank for this player.
    static TableRow<NTableEvent> GetRunningActivityEntry();
    static TableRow<NTableBank> GetRunningBankEntry() { return GetBankEntry(GetRunningActivityEntry()); }
    static TableRow<NTableIapStore> GetRunningIapEntry();
    static TableRow<NTableBank> GetBankEntry(TableRow<NTableEvent> event);

    static bool IsUnlimited(TableRow<NTableBank> bank);  // has no end, and can be bought again and again
    static int PiggyBankEventCountDown();                // seconds
    static bool CanBuy();
};
