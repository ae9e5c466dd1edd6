#pragma once

#include "engine/base/Listeners.h"
#include "events/framework/NBaseEventData.h"

// The event of extra levels, with an energy of its own.
class NExtraLevelData : public NBaseEventData {
    DESCRIBED(NExtraLevelData, NBaseEventData)

public:
    using NBaseEventData::NBaseEventData;

    Listeners<> ExtraLevelEnergyChangedEvent;

private:
    int _energy = 0;
    int _levelIndex = 0;
    long long _cdStart = 0;  // local stable time when the energy ran out; -1 or 0: it did not
    std::vector<int> _procRewards;
};
