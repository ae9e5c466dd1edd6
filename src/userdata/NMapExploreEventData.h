#pragma once

#include "events/framework/NBaseEventData.h"

// The event around the map that is explored node by node.
class NMapExploreEventData : public NBaseEventData {
    DESCRIBED(NMapExploreEventData, NBaseEventData)

public:
    using NBaseEventData::NBaseEventData;

private:
    bool _exploreFinished = false;
    float _exploreProgress = -1;  // 0 to 1; -1: not computed yet
    int _settlementId = 0;        // the run whose end is still to be shown
};
