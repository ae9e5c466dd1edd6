#pragma once

#include "userdata/UserRecord.h"

// The chance to finish the rooms of a past festival.
class NHouseReturnData : public UserRecord {
    DESCRIBED(NHouseReturnData, UserRecord)

public:
    using UserRecord::UserRecord;

    NESTED_ENUM(EventState, CLOSE, NOTICE, OPEN, PLAY)

    EventState State() const { return _state; }
    void SetState(EventState state) { Store(_state, state); }
    int HouseReturnId() const { return _houseReturnId; }
    std::string FestivalId() const { return _festivalId.value_or(""); }

private:
    EventState _state = EventState::CLOSE;  // not saved: the event finds it out anew
    int _id = 0;
    int _closeUniqueId = 0;
    int _eventId = 0;
    int _houseReturnId = 0;
    int _lastEndId = 0;  // the run whose rooms are still to be cleaned up
    int _lastEndShowId = -1;
    std::optional<std::string> _festivalId;  // the one chosen
    std::vector<int> _roomIds;
    std::vector<std::string> _currencyEnoughIds;
    long long _LastAutoShowCoinPackageSec = 0;
    std::optional<std::string> _lastHouseReturnFes;
};
