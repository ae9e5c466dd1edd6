/*
 * Two labels driven by the StepLeft property: one passes the count to its base class, the other
 * keeps the recovery state and redraws a countdown from it on a timer.
 */
#include "events/mini/challenge/NChallengeStepLabel.h"

#include "core/text/TimeTextUtils.h"
#include "core/time/NTimeUtils.h"
#include "core/time/NTimerManager.h"
#include "engine/ui/Text.h"
#include "events/mini/challenge/ChallengeEvents.h"

DESCRIBE(NChallengeStepLabel) {}
DESCRIBE(NChallengeStepCountDownLabel) {}

void NChallengeStepLabel::Follow() {
    Listen<ChallengeProps::StepLeft>([this](const auto& event) { Sync(event.step); });
}

void NChallengeStepCountDownLabel::OnStart() {
    Listen<ChallengeProps::StepLeft>([this](const auto& event) {
        isInRecovery = event.isInRecovery;
        recoveryTime = event.recoveryTime;
        Show();
    });
    // Twice a second, so that the shown seconds don't visibly skip.
    NTimerManager::Repeat(*this, 0.5f, [this] { Show(); });
}

void NChallengeStepCountDownLabel::Show() {
    const auto label = GetComponent<Text>();
    // Stays at zero if server time passes recoveryTime before the next StepLeft arrives.
    const int left = std::max(0, recoveryTime - NTimeUtils::StableServerTime());
    if (label) label->SetText(isInRecovery ? GameUtils::DurationToHMS(left) : "");
}
