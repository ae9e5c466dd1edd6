/*
 * Holds the state of one challenge run. Opening a new one and resetting both go through StartOver,
 * which leaves the total of rewarded steps alone; gained steps go through AddInGameStep.
 */
#include "userdata/mini/NUserChallengeData.h"

DESCRIBE(NUserChallengeData) {
    SAVED(_id);
    SAVED(_stepLeft);
    SAVED(_stepUsed);
    SAVED(_rewardedStep);
    SAVED(_position);
    SAVED(_resetTimes);
    SAVED(_isNew);
    SAVED(_ticketsInChallenge);
    SAVED(_recoveryStartTime);
    SAVED_NAME(_state, State::CLOSE);
}

void NUserChallengeData::ModifyTicketsInChallenge(long long delta) {
    if (delta >= 1) Store(_ticketsInChallenge, _ticketsInChallenge + delta);
}

void NUserChallengeData::OpenNewChallenge(int id, int initStep, bool isNew) {
    _id = id;
    _state = State::OPEN;
    // A run that is merely resumed keeps its position, steps and tickets.
    if (!isNew) return;  // nothing that is worth a save
    _resetTimes = 0;
    StartOver(initStep);
}

void NUserChallengeData::ResetChallenge(int initStep) {
    _state = State::OPEN;
    ++_resetTimes;
    StartOver(initStep);
}

void NUserChallengeData::StartOver(int initStep) {
    _position = 0;
    _stepLeft = initStep;
    _stepUsed = 0;
    _isNew = true;
    _recoveryStartTime = 0;
    _ticketsInChallenge = 0;
    NotifyDataChange();
}

void NUserChallengeData::AddInGameStep(int step) {
    // Cleared before the steps are stored, so both changes belong together.
    _recoveryStartTime = 0;
    SetStepLeft(_stepLeft + step);
}

void NUserChallengeData::AddRewardedStep(int step) {
    // With 5 rewarded and 2 left, 3 more make 8 and 5.
    _rewardedStep += step;
    AddInGameStep(step);
}
