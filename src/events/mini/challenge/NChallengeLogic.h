#pragma once

#include "core/bus/NLogicBase.h"
#include "events/mini/challenge/ChallengeEvents.h"

// The weekly challenge: its stages share one stock of moves, and each won one leads on along the path.
class NChallengeLogic : public NLogicBase {
    DESCRIBED(NChallengeLogic, NLogicBase)

private:
    void registerEvents() override;
    void OnCostStep(const ChallengeCostStep& event);
    void OnStageWon(const ChallengeM3Success& event);
    void OnFlySteps(const ChallengeSyncStepWithAnim& event);
};
