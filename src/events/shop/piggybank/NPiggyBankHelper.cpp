/*
 * Answers which piggy bank runs for this player, in what state it is and whether it can be bought.
 * The state is only kept here; NPiggyBankLogic works it out and sets it. The lookups build on each
 * other from event to bank to pack, and null passes through them. Players with the privilege for
 * the latest bank skip most conditions.
 */
#include "events/shop/piggybank/NPiggyBankHelper.h"

#include <utility>

#include "engine/base/ProcessState.h"
#include "events/framework/NActivityHelper.h"
#include "runtime/NGameRuntime.h"
#include "runtime/NPrivilegeManager.h"
#include "tables/EventTables.h"
#include "tables/ShopTables.h"
#include "userdata/NUserData.h"
#include "userdata/queries/Events.h"
#include "userdata/shop/NPiggyBankData.h"

using namespace NGameTableTools;

static PiggyBankState bankState = PiggyBankState::CLOSE;

bool NPiggyBankHelper::SeesLatestBank() {
    return NPrivilegeManager::HasPrivilege(NAccountPrivilege::OpenLatestPiggyBank);
}

PiggyBankState NPiggyBankHelper::BankState() { return SeesLatestBank() ? PiggyBankState::OPEN : bankState; }

void NPiggyBankHelper::SetBankState(PiggyBankState state) {
    // The new state is stored even when the comparison ends the call. The reset is asked for only
    // on a real change.
    if (state == std::exchange(bankState, state)) return;
    ProcessState::OnReset([] { bankState = PiggyBankState::CLOSE; });
}

// Other event types give null, because their parameter is no bank id.
TableRow<NTableBank> NPiggyBankHelper::GetBankEntry(TableRow<NTableEvent> event) {
    return event && event->Type == EVENT_TYPE_BANK ? NTableManager::GetBankByID(EventParamId(event)) : nullptr;
}

bool NPiggyBankHelper::IsUnlimited(TableRow<NTableBank> bank) { return bank && bank->Type == "unlimited"; }

TableRow<NTableEvent> NPiggyBankHelper::GetRunningActivityEntry() {
    const auto events = GetEventsOfType(EVENT_TYPE_BANK);
    if (SeesLatestBank()) return events.empty() ? nullptr : events.front();
    // An unlimited bank goes before a timed one, once the player has the event's level. Only if
    // there is none does the running activity count.
    for (const auto& event : events)
        if (IsUnlimited(GetBankEntry(event)) && NGameRuntime::UserData()->GetLevel() >= event->Level) return event;
    if (!NActivityHelper::IsActivityUnlock(EVENT_TYPE_BANK)) return {};
    return NTableManager::GetEventByID(NActivityHelper::GetRunningActivitiesWithTag(EVENT_TYPE_BANK));
}

TableRow<NTableIapStore> NPiggyBankHelper::GetRunningIapEntry() {
    const auto bank = GetRunningBankEntry();
    return bank ? NTableManager::GetIapStoreByID(bank->IapPckId) : nullptr;
}

int NPiggyBankHelper::PiggyBankEventCountDown() {
    // 10 times 86,400 seconds.
    constexpr int tenDays = 864'000;
    return SeesLatestBank() || IsUnlimited(GetRunningBankEntry())
               ? tenDays
               : NActivityHelper::GetActivityEndCountdown(EVENT_TYPE_BANK);
}

bool NPiggyBankHelper::CanBuy() {
    const auto event = GetRunningActivityEntry();
    const auto bank = GetBankEntry(event);
    if (!IsPiggyBankActive() || !GetRunningIapEntry()) return false;
    const NPiggyBankData& data = NGameRuntime::UserData()->piggyBankData();
    // The pack found above implies a bank and an event, so both can be read here. With a limit of
    // 2, one earlier purchase still allows another, two do not.
    return SeesLatestBank() || (data.CurrencyNum() >= bank->BankGoldMinNum &&
                                (IsUnlimited(bank) || data.BuyCount() < event->BankPckLimiteTime));
}
