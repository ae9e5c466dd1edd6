#pragma once

#include "events/framework/NBaseEventData.h"

// The event around the map that is explored node by node.
class NMapExploreEventData : public NBaseEventData {
    DESCRIBED(NMapExploreEventData, NBaseEventData)

public:
    using NBaseEventData::NBaseEventData;

    void NewOpen(const EventDataArgs& args) override;
    bool Close() override;

    bool ExploreFinished() const { return _exploreFinished; }
    float ExploreProgress() const { return _exploreProgress; }  // 0 to 1; -1: not computed yet
    void UpdateExploreProgress(bool result, float exploreProgress);

    // The end of a run is shown once: when the map is explored, or when the event is over.
    int SettlementId() const { return _settlementId; }  // the run whose end is still to be shown; -1: none
    void CompletedSettlement();
    void DebugReset();  // the save is not marked

private:
    bool _exploreFinished = false;
    float _exploreProgress = -1;
    int _settlementId = 0;
};
