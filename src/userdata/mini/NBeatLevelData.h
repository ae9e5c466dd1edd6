#pragma once

#include "core/records/OrderedMap.h"
#include "userdata/UserRecord.h"

// How many levels the player has won in the running event for won levels, and what that has brought.
class NBeatLevelData : public UserRecord {
    DESCRIBED(NBeatLevelData, UserRecord)

public:
    using UserRecord::UserRecord;

    bool FromJson(const JsonNode& json) override;

    NESTED_ENUM(State, OPEN, CLOSE)

    // --- Its run ------------------------------------------------------------------------------------------------
    void Open(int id, int beatLevelId, bool isNew, int evtId);  // what is not new goes on where it was
    void OpenLimitTime(int id, int beatLevelId, int duration, int evtId);
    void Close() { StoreNew(_state, State::CLOSE); }
    State state() const { return _state; }
    int id() const { return _id; }  // the day on which it began: 20240229
    int eventId() const { return _eventId; }
    int beatLevelId() const { return _beatLevelId; }
    int endTime() const { return _endTime; }
    bool isLimitTime() const { return _endTime > 0; }

    // --- The player in it ---------------------------------------------------------------------------------------
    void PassLevel();
    int passNum() const { return _passNum; }
    int lastAddNum() const { return _lastAddNum; }  // by the last win, until the player has seen it
    void ResetLastAdd() { _lastAddNum = 0; }
    bool HasReward(int step) const { return _gotRewardDic.Has(step) && *_gotRewardDic.Find(step); }
    void GetReward(int step);
    bool poped() const { return _poped; }  // he was told of it
    void SetPoped() { StoreNew(_poped, true); }

    // --- New players have a run of their own ----------------------------------------------------------------------
    bool IsNewUser();  // who was one stays one until the next run
    int lastRewardTime() const { return _lastRewardTime; }
    void SetLastRewardTime(int time) { Store(_lastRewardTime, time); }

private:
    void Restart();

    int _id = 0;
    int _eventId = -1;
    int _beatLevelId = 0;
    int _lastRewardTime = 0;  // of a new player's run; stable server time
    State _state = State::CLOSE;
    int _passNum = 0;
    bool _poped = false;
    bool _neverOpend = true;
    bool _isNewUser = false;
    OrderedMap<int, bool> _gotRewardDic;  // by step
    int _endTime = 0;                     // of a run that is open for a while; 0: the calendar ends it
    int _lastAddNum = 0;
};
