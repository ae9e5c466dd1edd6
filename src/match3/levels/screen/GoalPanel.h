#pragma once

#include <set>

#include "engine/base/Math.h"
#include "match3/levels/dialogs/M3Target.h"

class NEraseRuntimeData;

// What is still to do on this page. The rules have counted long before a piece arrives here, so each goal shows a
// number of its own. Coins and gems have no end: they are counted up.
class GoalPanel : public NComponentBase {
    DESCRIBED(GoalPanel, NComponentBase)

public:
    void InitTarget(const NEraseRuntimeData& play);  // a page begins
    void IncreaseTargetDisplay(NLvTarget target);    // one has arrived
    void SyncTargetDisplay(NLvTarget target);        // shows what the rules say

    Vector3 GetTargetPosition(NLvTarget target) const;
    bool IsTargetDisplayFinished(NLvTarget target) const;
    void PrepareTargetCollect(NLvTarget target);
    void PlayTargetCollect(NLvTarget target);
    bool HaveFlyTarget() const { return collectCount > 0; }

private:
    std::vector<Ref<M3Target>> targets;
    Ref<M3Target> coinTarget, gemTarget;

    const NEraseRuntimeData* play = nullptr;
    int collectCount = 0;  // on their way
    std::set<NLvTarget> targetSoundPlayed;

    M3Target& Slot(NLvTarget target) const;  // the first one for what is no goal
    void ShowReached(NLvTarget target);
};
