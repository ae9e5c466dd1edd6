#include "events/mini/challenge/NChallengeStepLabel.h"

#include "events/mini/challenge/ChallengeEvents.h"

DESCRIBE(NChallengeStepLabel) {}

void NChallengeStepLabel::Follow() {
    Listen<ChallengeProps::StepLeft>([this](const auto& event) { Sync(event.step); });
}
