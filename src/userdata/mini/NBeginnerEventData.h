#pragma once

#include "userdata/UserRecord.h"

// The series of events for new players, the rows of "beginner_event": one after the other, then a reward.
class NBeginnerEventData : public UserRecord {
    DESCRIBED(NBeginnerEventData, UserRecord)

public:
    using UserRecord::UserRecord;

    void RunBeginnerEvent(int id) { Store(_currentEventId, id); }
    void EndBeginnerEvent();
    int CurrentEventId() const { return _currentEventId; }  // -1: none runs
    int GetRunningEventId() const;                          // its row in the event table
    bool IsBeginnerEventFinished(int id) const { return Contains(_passedEvents, id); }
    const std::vector<int>& PassedEvents() const { return _passedEvents; }  // in the order in which they ended

    void AllPassed();
    bool IsAllPassed() const { return _allPassedTime > 0; }
    int AllPassedTime() const { return _allPassedTime; }  // local stable time
    void Finish() { Store(_finished, true); }
    bool Finished() const { return _finished; }
    void ClaimReward(int rewardId) { Store(_gotRewardId, rewardId); }
    int GotRewardId() const { return _gotRewardId; }
    void Reopen();  // what was passed stays so

    void PassEventTo(int id);  // both for developers
    void DebugFinish();
    std::string ToString() const;

private:
    std::vector<int> _passedEvents;
    int _currentEventId = -1;
    bool _finished = false;
    int _allPassedTime = 0;
    int _gotRewardId = 0;  // the chest; 1: ended without one
};
