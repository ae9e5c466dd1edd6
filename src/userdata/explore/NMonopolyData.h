#pragma once

#include <deque>

#include "userdata/UserRecord.h"
#include "userdata/explore/MonopolyResult.h"

// The event of the dice board: won levels bring rolls, which take the player's plane around it. What a roll brings is
// settled and saved before anything is shown, and paid one result after the other (NMonopolyLogic).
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
    bool isFirstOpen() const { return _isFirstOpen; }
    void SetIsFirstOpen(bool isFirst) { StoreNew(_isFirstOpen, isFirst); }

    JsonNode ToJson() const override;
    bool FromJson(const JsonNode& json) override;

    // --- Rolling ----------------------------------------------------------------------------------------------
    int autoDiceTimes() const { return _autoDiceTimes; }  // rolls that the player still has
    void SetAutoDiceTimes(int count);
    void AutoRoll();  // all of them; what they bring waits in the queue
    void GenerateResult(int currentPosOnBoard, MonopolyResult::ResultType type, bool debug = false);
    int debugDiceNum = 0;  // what the next roll shows, for developers; 0: chance decides
    std::string TestCellWeight(int cellPos, int gemInPool, int times);  // for them, too: where rolls from there end

    const std::deque<MonopolyResult>& resultQueue() const { return _resultQueue; }
    std::optional<MonopolyResult> TakeResult();  // the oldest one

    // --- The board --------------------------------------------------------------------------------------------
    int currentPos() const { return _currentPos; }  // from 0
    int gemsInPool() const { return _gemsInPool; }
    int lap() const { return _lap; }
    int rewardLap() const { return _rewardLap; }
    void SetRewardLap(int lap) { Store(_rewardLap, lap); }
    int AddItemCell(int cellPos);  // the group that is complete with it; -1: none
    bool IsContainItemCell(int cellPos) const { return Contains(_itemCellList, cellPos); }

private:
    int Roll(int from);
    void AddResult(MonopolyResult::ResultType type, int param1, int param2, bool isAgain);

    std::deque<MonopolyResult> _resultQueue;
    std::vector<int> _itemCellList;  // cells of groups that are not complete yet
    int _currentPos = 0;
    int _movedCount = 0;  // rolls without the free ones
    int _gemsInPool = 0;
    int _lap = 0;
    int _rewardLap = 0;      // the last lap that was rewarded
    int _fixStepIndex = -1;  // the script of the first rolls; -1: not drawn yet
    int _id = 0;
    int _eventId = 0;
    int _autoDiceTimes = 0;
    bool _isFirstOpen = false;  // the board was not explained yet
    int _diceCount = 0;
    State _state = State::CLOSE;
};
