#pragma once

#include <optional>

#include "core/time/DateTime.h"
#include "userdata/UserRecord.h"

// The energy that levels cost. It comes back point by point up to a maximum; gifts may go beyond. For a time it can
// also be unlimited. Times are local stable seconds.
class EnergyData : public UserRecord {
public:
    using UserRecord::UserRecord;

    // A level that is being played still shows the energy that it has taken.
    int curValue() const { return _curValue + _tempDecrease; }
    int MaxEnergy() const;
    int BattlePassMaxEnergy() const;  // for those who buy the pass
    bool hasFullEnergy() const { return curValue() >= MaxEnergy(); }
    bool hasEmptyEnergy() const { return curValue() < 1; }
    long long cdStart() const { return _cdStart; }
    std::optional<DateTime> energyFullDateTime() const;  // none when it is full
    bool hasFullEnergyInFuture(int seconds) const;
    bool hasNonEmptyEnergyInFuture(int seconds) const;

    void IncreaseEnergy(int delta, bool fromCd);  // fromCd: it has come back by itself
    void DecreaseEnergy(int delta);
    int RecoveredPoints() const;  // that are due since the last one
    void StuffUpEnergy();         // all comes back at the next check
    void StuffUp() { _cdStart = -1; }
    void FixEnergyCd();

    // A level takes its energy when it begins, so that it is lost when the game is left.
    void TempDecreaseEnergy(int delta);
    void ClearTempEnergy();                     // it has ended
    void GameSuccessTurnBackEnergy(int delta);  // it was won

    long long unlimitedTimeStamp() const { return _unlimitedTimeStamp; }
    bool hasUnlimitedEnergy() const { return unlimitedEnergyRemainingTime() > 0; }
    long long unlimitedEnergyRemainingTime() const;
    void IncreaseUnlimitedTimeStamp(int seconds);
    void DecreaseUnlimitedTimeStamp(int seconds);

    void notifyDataChange();
    JsonNode ToJson() const override;
    bool FromJson(const JsonNode& json) override;

private:
    long long FullTime() const;  // when all has come back

    int _curValue = 0;
    int _tempDecrease = 0;              // of the running level; not saved
    int _takenByLevel = 0;              // the same, until it is given back
    long long _cdStart = -1;            // the next point is counted from here; -1: all are due
    long long _unlimitedTimeStamp = 0;  // the end; 0: none
};
