#pragma once

#include "engine/base/Listeners.h"
#include "events/framework/NBaseEventData.h"

// The event of extra levels, won one after the other. They take an energy of their own, which comes back as a whole
// some time after it ran out.
class NExtraLevelData : public NBaseEventData {
    DESCRIBED(NExtraLevelData, NBaseEventData)

public:
    using NBaseEventData::NBaseEventData;

    void NewOpen(const EventDataArgs& args) override;

    Listeners<> ExtraLevelEnergyChangedEvent;
    void NotifyExtraLevelEnergyChange() { ExtraLevelEnergyChangedEvent(); }
    int energy() const { return _energy; }
    void IncreaseEnergy(int delta);
    void DecreaseEnergy(int delta);  // the caller marks the save
    long long CdStart() const { return _cdStart; }
    void SetCdStart(long long time) { Store(_cdStart, time); }

    int LevelIndex() const { return _levelIndex; }  // of the next level, from 0; their number once all are won
    void EnterGame(int deltaEnergy);
    void Success(int deltaEnergy);
    void Fail();
    void ResetLevel();
    void ChangeLevelIndex(int delta);  // the caller marks the save

    bool IsProcRewardClaimed(int chestId) const { return Contains(_procRewards, chestId); }
    void ReceiveProcReward(int chestId) { AddOnce(_procRewards, chestId); }
    void ClearProcReward();

private:
    int _energy = 0;
    int _levelIndex = 0;
    long long _cdStart = 0;  // local stable time when the energy ran out; -1 or 0: it did not
    std::vector<int> _procRewards;
};
