/*
 * Keeps the player's energy as a stored value and a start time, from which the points that are due
 * are worked out when asked for. RecoveredPoints counts them, and IncreaseEnergy with fromCd books
 * them and moves the start on. A level takes its cost through TempDecreaseEnergy; a win returns it
 * through GameSuccessTurnBackEnergy, and ClearTempEnergy ends the display of the taken part.
 * Unlimited energy is a separate end time that leaves the stored value alone.
 */
#include "userdata/EnergyData.h"

#include <algorithm>

#include "core/time/NTimeUtils.h"
#include "events/battlepass/NBattlePassHelper.h"
#include "runtime/NGameRuntime.h"
#include "tables/ConfigTables.h"
#include "userdata/NUserData.h"
#include "userdata/battlepass/NBattlePassData.h"

static long long Now() { return NTimeUtils::GetLocalStableTime(); }
static long long RecoverCd() { return NGameRuntime::GameConfig()->PerEnergyRecoverCd; }

// The pass counts only while its event is open, so the maximum can drop by itself; energy above it
// stays and counts as full.
int EnergyData::MaxEnergy() const {
    const bool hasPass = _userData.battlePassData().isBoughtCredit() && NBattlePassHelper::IsActivityOpen();
    return hasPass ? BattlePassMaxEnergy() : NGameRuntime::GameConfig()->MaxEnergy;
}

int EnergyData::BattlePassMaxEnergy() const {
    return NGameRuntime::GameConfig()->MaxEnergy + NBattlePassHelper::GetBattlePassEnergyAddSum();
}

// With 3 points missing, a start at 1000 and 600 seconds a point, this is 2800. Above the maximum
// it would lie before the start, so the callers ask hasFullEnergy first.
long long EnergyData::FullTime() const { return _cdStart + RecoverCd() * (MaxEnergy() - curValue()); }

std::optional<DateTime> EnergyData::energyFullDateTime() const {
    if (hasFullEnergy()) return {};
    return NTimeUtils::GetLocalStableDateTime(static_cast<int>(FullTime()));
}

bool EnergyData::hasFullEnergyInFuture(int seconds) const {
    return hasFullEnergy() || (seconds >= 0 && Now() + seconds >= FullTime());
}

bool EnergyData::hasNonEmptyEnergyInFuture(int seconds) const {
    return curValue() > 0 || (seconds >= 0 && Now() + seconds >= _cdStart + RecoverCd());
}

// Whole points only: 1500 seconds at 600 a point give 2. After StuffUp the number is far too big,
// and IncreaseEnergy cuts it to what is missing. The test of cd also prevents a division by zero.
int EnergyData::RecoveredPoints() const {
    const long long cd = RecoverCd();
    return hasFullEnergy() || cd <= 0 ? 0 : static_cast<int>((Now() - _cdStart) / cd);
}

void EnergyData::IncreaseEnergy(int delta, bool fromCd) {
    if (!fromCd) {
        _curValue += delta;
        return notifyDataChange();
    }
    if (const int missing = MaxEnergy() - curValue(); missing > 0) {
        const int recovered = std::min(delta, missing);
        _curValue += recovered;
        // Moves on by the time used up, not to now, so that a begun point isn't lost: from 1000,
        // with now at 2500 and 600 a point, 2 points lead to 2200 and 300 seconds still count.
        _cdStart += RecoverCd() * recovered;
    }
    _userData.RecoveredEvent();
    _userData.EnergyChangedEvent();
}

void EnergyData::DecreaseEnergy(int delta) {
    const int max = MaxEnergy(), before = _curValue;
    _curValue = std::max(before - delta, 0);
    // The countdown starts only on the way down from full, when the old start is stale. Below the
    // maximum it runs on, or each level played would put off the next point.
    if (before >= max && _curValue < max) _cdStart = Now();
    notifyDataChange();
}

void EnergyData::StuffUpEnergy() {
    if (!hasFullEnergy()) StuffUp();
    notifyDataChange();
}

// A start in the future, as after the clock was set back, would delay the next point.
void EnergyData::FixEnergyCd() { _cdStart = std::min(_cdStart, Now()); }

void EnergyData::TempDecreaseEnergy(int delta) {
    _tempDecrease = delta;
    // Has to come before DecreaseEnergy, which lowers _curValue. With 3 left and a cost of 5, only
    // 3 were taken and only 3 may come back beyond the maximum.
    _takenByLevel = std::min(delta, _curValue);
    DecreaseEnergy(delta);
}

void EnergyData::ClearTempEnergy() {
    _tempDecrease = 0;
    notifyDataChange();
}

// What the level took comes back, however much there is; what goes beyond that only fills up.
void EnergyData::GameSuccessTurnBackEnergy(int delta) {
    // The exchange empties _takenByLevel, so a second call can't return the same energy again.
    const int returned = std::min(delta, std::exchange(_takenByLevel, 0));
    // With a maximum of 30, a player who went from 35 to 30 gets his 5 back and has 35. If nothing
    // is noted as taken, 28 and a delta of 5 end at 30.
    _curValue = std::max(_curValue + returned, std::min(_curValue + delta, MaxEnergy()));
    notifyDataChange();
}

long long EnergyData::unlimitedEnergyRemainingTime() const { return _unlimitedTimeStamp - Now(); }

void EnergyData::IncreaseUnlimitedTimeStamp(int seconds) {
    if (seconds <= 0) return;
    // Adds to the time still running, or to now if it is over: at 1500, 600 more seconds turn an
    // end of 1000 into 2100 and one of 2000 into 2600.
    _unlimitedTimeStamp = std::max(_unlimitedTimeStamp, Now()) + seconds;
    notifyDataChange();
}

void EnergyData::DecreaseUnlimitedTimeStamp(int seconds) {
    _unlimitedTimeStamp -= seconds;
    notifyDataChange();
}

void EnergyData::notifyDataChange() {
    NotifyDataChange();
    _userData.EnergyChangedEvent();
}

JsonNode EnergyData::ToJson() const {
    JsonNode json = JsonNode::Object();
    // The stored value, without the part that curValue() adds for a running level.
    json.Add("curValue", _curValue);
    json.Add("cdStart", _cdStart);
    json.Add("unlimitedTimeStamp", _unlimitedTimeStamp);
    return json;
}

bool EnergyData::FromJson(const JsonNode& json) {
    // A save without this record is no error; the defaults stay.
    if (!json) return true;
    _curValue = static_cast<int>(json["curValue"].Integer());
    _cdStart = json["cdStart"].Integer(_cdStart);
    _unlimitedTimeStamp = json["unlimitedTimeStamp"].Integer(_unlimitedTimeStamp);
    return json.IsObject();
}
