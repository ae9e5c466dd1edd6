#pragma once

#include "userdata/UserRecord.h"

// The weekly challenge: steps along a path of levels.
class NUserChallengeData : public UserRecord {
    DESCRIBED(NUserChallengeData, UserRecord)

public:
    using UserRecord::UserRecord;

    NESTED_ENUM(State, OPEN, CLOSE)

    // --- Its run ------------------------------------------------------------------------------------------------
    void OpenNewChallenge(int id, int initStep, bool isNew);
    void ResetChallenge(int initStep);  // the player starts over
    void CloseChallenge() { SetState(State::CLOSE); }
    State state() const { return _state; }
    void SetState(State state) { StoreNew(_state, state); }
    int id() const { return _id; }
    void SetId(int id) { Store(_id, id); }
    int resetTimes() const { return _resetTimes; }
    bool isNew() const { return _isNew; }
    void SetIsNew(bool isNew) { Store(_isNew, isNew); }

    // --- Steps. All that brings new ones ends the wait for them --------------------------------------------------
    int stepLeft() const { return _stepLeft; }
    void SetStepLeft(int steps) { Store(_stepLeft, steps); }
    int stepUsed() const { return _stepUsed; }
    void SetStepUsed(int steps) { Store(_stepUsed, steps); }
    void AddInGameStep(int step);
    void RemoveInGameSteps(int step) { SetStepLeft(std::max(_stepLeft - step, 0)); }
    void AddRewardedStep(int step);  // from a chest
    int rewardedStep() const { return _rewardedStep; }
    void BeginRecovery(int time) { Store(_recoveryStartTime, time); }
    void RecoveryStep(int step) { AddInGameStep(step); }
    bool isInRecovery() const { return _recoveryStartTime > 0; }
    int recoveryStartTime() const { return _recoveryStartTime; }

    int position() const { return _position; }  // on the path, from 0
    void SetPosition(int p) { Store(_position, p); }
    long long ticketsInChallenge() const { return _ticketsInChallenge; }
    void ModifyTicketsInChallenge(long long delta);  // only gains count

private:
    void StartOver(int initStep);

    int _id = 0;
    int _stepLeft = 0;
    int _stepUsed = 0;
    int _rewardedStep = 0;  // from chests, ever
    int _position = 0;
    int _resetTimes = 0;
    bool _isNew = false;  // its first dialog was not passed yet
    long long _ticketsInChallenge = 0;
    int _recoveryStartTime = 0;  // stable server time; 0: steps don't come back now
    State _state = State::OPEN;
};
