/*
 * Answers whether the recharge event is open, which gears are reached or claimed, and how amounts
 * are written. It reads the event tables and the player's stored run and changes neither. Charges
 * and gears are counted in prices of shop entry 1 and become dollars only for comparing and
 * showing. Most answers rest on CurrentRechargeEntry, which still finds a row after the event's
 * end as long as the stored run is open.
 */
#include "events/shop/recharge/NTotalRechargeHelper.h"

#include <cmath>

#include "core/text/TimeTextUtils.h"
#include "engine/base/Log.h"
#include "events/framework/NActivityHelper.h"
#include "runtime/NGameRuntime.h"
#include "tables/EventTables.h"
#include "tables/ShopTables.h"
#include "userdata/NUserData.h"
#include "userdata/queries/Events.h"
#include "userdata/shop/NTotalRechargeData.h"

static constexpr const char* tag = NGameTableTools::EVENT_TYPE_TOTAL_RECHARGE;

static const NTotalRechargeData& Data() { return NGameRuntime::UserData()->TotalRechargeData(); }

TableRow<NTableEvent> NTotalRechargeHelper::CurrentEventEntry() {
    return NTableManager::GetEventByID(NActivityHelper::GetRunningActivitiesWithTag(tag));
}

static bool HasRun() { return Data().State() == NTotalRechargeData::EventState::OPEN; }

TableRow<NTableTotalRecharge> NTotalRechargeHelper::CurrentRechargeEntry() {
    auto event = CurrentEventEntry();
    if (!event && HasRun()) {  // its row also tells what was reached when it is over
        const auto events = NGameTableTools::GetEventsOfType(tag);
        if (!events.empty()) event = events.front();
    }
    const int id = NGameTableTools::EventParamId(event);
    // No event at all is an ordinary case and is not logged; only an event that names no valid row
    // is.
    if (event && id < 1)
        LogError("<TotalRecharge> Cannot find a recharge entry because the given recharge id is invalid: {0}", id);
    return NTableManager::GetTotalRechargeByID(id);
}

bool NTotalRechargeHelper::IsOpen() {
    // After the event's end it stays open only for a player who has paid and has a reached present
    // left. Free gears alone do not keep it open.
    return HasRun() && CurrentRechargeEntry() &&
           (CurrentEventEntry() || (Data().ChargeNum() > 0 && HasClaimableReward()));
}

// Whole cents make sums of float quotients comparable: with a unit of $0.99, both 2.9999999 and 3
// units give 297.
static long Cents(float gearNum) {
    const auto unit = NTableManager::GetIapStoreByID(1);
    return unit ? std::lround(gearNum * unit->PurchaseDollar * 100) : 0;
}

bool NTotalRechargeHelper::IsClaimed(int gear) { return Contains(Data().PassGear(), gear); }

bool NTotalRechargeHelper::IsReached(int gear) {
    const auto row = CurrentRechargeEntry();
    // The index is checked before the row is read, so a gear out of range simply counts as not
    // reached.
    return row && gear >= 0 && gear < row->GearCount && Cents(Data().ChargeNum()) >= Cents(row->GetGearByIndex(gear));
}

bool NTotalRechargeHelper::HasRemainReward() {
    // Looks at claims only; a gear that is not reached yet remains as well.
    for (int gear = 0; gear < NTableTotalRecharge::Entry::GearCount; ++gear)
        if (!IsClaimed(gear)) return true;
    return false;
}

bool NTotalRechargeHelper::HasClaimableReward() {
    for (int gear = 0; HasRun() && gear < NTableTotalRecharge::Entry::GearCount; ++gear)
        if (IsReached(gear) && !IsClaimed(gear)) return true;
    return false;
}

int NTotalRechargeHelper::GetEndCountdown() { return NActivityHelper::GetActivityEndCountdown(tag); }

// With a unit of $0.99 and one unit, rounding down works on 0.9901: 99.01 cents are cut to 99,
// which gives "$0.99". Without the dust a product of 0.98999 would become "$0.98". From one dollar
// up the cents are cut off, so 5.97 gives "$5".
std::string NTotalRechargeHelper::GetPrice(float gearNum, bool roundDown) {
    constexpr double dust = 0.0001;  // what products of floats may lack
    const auto unit = NTableManager::GetIapStoreByID(1);
    const double amount = static_cast<double>(gearNum) * (unit ? unit->PurchaseDollar : 0) + dust;
    const bool isWhole = roundDown && amount >= 1;
    const double shown = isWhole ? std::floor(amount) : roundDown ? std::floor(amount * 100) / 100 : amount;
    return "$" + GameUtils::ToLocalizedString(shown, isWhole ? "F0" : "F2");
}
