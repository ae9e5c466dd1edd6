#include "userdata/explore/NMonopolyData.h"

DESCRIBE(NMonopolyData) {
    SAVED(_itemCellList);
    SAVED(_currentPos);
    SAVED(_movedCount);
    SAVED(_gemsInPool);
    SAVED(_lap);
    SAVED(_rewardLap);
    SAVED(_fixStepIndex);
    SAVED(_id);
    SAVED(_eventId);
    SAVED(_autoDiceTimes);
    SAVED(_isFirstOpen);
    SAVED(_diceCount);
    SAVED(_resultQueue);
    SAVED_NAME(_state, State::CLOSE);
}

void NMonopolyData::Open(int id, bool isNew, int eventId) {
    _id = id;
    _state = State::OPEN;
    if (isNew) {
        _eventId = eventId;
        _currentPos = _movedCount = _gemsInPool = _lap = _rewardLap = _diceCount = 0;
        _fixStepIndex = -1;
        _autoDiceTimes = 1;  // the first one is free
        _isFirstOpen = true;
        _resultQueue = {};
        _itemCellList.clear();
    }
    NotifyDataChange();
}
