#pragma once

#include "userdata/UserRecord.h"

// The event of the dice board: won levels bring rolls, which take the player's piece around it.
class NMonopolyData : public UserRecord {
    DESCRIBED(NMonopolyData, UserRecord)

public:
    using UserRecord::UserRecord;

    NESTED_ENUM(State, OPEN, CLOSE)
    void Open(int id, bool isNew, int eventId);
    void Close() { SetState(State::CLOSE); }
    State state() const { return _state; }
    void SetState(State state) { StoreNew(_state, state); }
    int id() const { return _id; }  // of the run
    int eventId() const { return _eventId; }

    int autoDiceTimes() const { return _autoDiceTimes; }  // rolls that the player still has
    void SetAutoDiceTimes(int count) { Store(_autoDiceTimes, count); }

private:
    std::vector<int> _itemCellList;  // cells of groups that are not complete yet
    int _currentPos = 0;             // from 0
    int _movedCount = 0;             // rolls without the free ones
    int _gemsInPool = 0;
    int _lap = 0;
    int _rewardLap = 0;      // the last lap that was rewarded
    int _fixStepIndex = -1;  // the script of the first rolls; -1: not drawn yet
    int _id = 0;
    int _eventId = 0;
    int _autoDiceTimes = 0;
    bool _isFirstOpen = false;  // the board was not explained yet
    int _diceCount = 0;
    JsonNode _resultQueue;  // what the last rolls have brought and the player has not seen yet
    State _state = State::CLOSE;
};
