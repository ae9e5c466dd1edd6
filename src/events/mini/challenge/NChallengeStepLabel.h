#pragma once

#include "ui/counters/NUserResLabel.h"

// The moves that are left for the stages of the weekly challenge.
class NChallengeStepLabel : public NUserBalanceLabel {
    DESCRIBED(NChallengeStepLabel, NUserBalanceLabel)
    ItemType GetItemType() const override { return ItemType::CHALLENGE_STEP; }
    void Follow() override;
};
