#pragma once

#include "ui/counters/NUserResLabel.h"

// The moves that are left for the stages of the weekly challenge.
class NChallengeStepLabel : public NUserBalanceLabel {
    DESCRIBED(NChallengeStepLabel, NUserBalanceLabel)
    ItemType GetItemType() const override { return ItemType::CHALLENGE_STEP; }
    void Follow() override;
};

// When new ones come, while the player has none.
class NChallengeStepCountDownLabel : public NComponentBase {
    DESCRIBED(NChallengeStepCountDownLabel, NComponentBase)
    void OnStart() override;
    void Show();
    bool isInRecovery = false;
    int recoveryTime = 0;
};
