#pragma once

#include "engine/base/Found.h"
#include "userdata/UserRecord.h"

class NRoomData;

// The chance to furnish the rooms of a past festival once more. When the event is over they are emptied again, except
// for those that the player has finished or bought.
class NHouseReturnData : public UserRecord {
    DESCRIBED(NHouseReturnData, UserRecord)

public:
    using UserRecord::UserRecord;

    NESTED_ENUM(EventState, CLOSE, NOTICE, OPEN, PLAY)

    // --- Its run ------------------------------------------------------------------------------------------------
    void PreNotice(int eventId, int houseReturnId);
    void Open(EventState state, int eventId, int id, int houseReturnId);
    bool Close();  // whether the run had not been closed before
    EventState State() const { return _state; }
    void SetState(EventState state) { _state = state; }
    int Id() const { return _id; }
    void SetId(int id) { Store(_id, id); }
    int CloseUniqueId() const { return _closeUniqueId; }
    int EventId() const { return _eventId; }
    int HouseReturnId() const { return _houseReturnId; }

    // --- The festival that the player has chosen ----------------------------------------------------------------
    // Empties the rooms and opens them. False, and they stay as they are, when they cannot be opened.
    // `unlockRoomId`: the one opened by it, or -1.
    bool OpenHouseReturn(std::string_view festivalId, const std::vector<int>& roomIds, int& unlockRoomId);
    std::string FestivalId() const { return _festivalId.value_or(""); }
    const std::vector<int>& RoomIds() const { return _roomIds; }
    bool IsCurrencyEnough(std::string_view festivalId) const { return Contains(_currencyEnoughIds, festivalId); }
    void RecordCurrencyEnoughId(std::string_view festivalId);
    const std::vector<std::string>& CurrencyEnoughIds() const { return _currencyEnoughIds; }

    // --- After its end ------------------------------------------------------------------------------------------
    void TryEndClearData();                      // empties the rooms once the player has left them
    Found<NRoomData> ClearRoomData(int roomId);  // the emptied room; the caller marks the save
    int LastEndId() const { return _lastEndId; }
    int LastEndShowId() const { return _lastEndShowId; }
    void SetLastEndShowId(int id) { Store(_lastEndShowId, id); }
    std::string LastHouseReturnFes() const { return _lastHouseReturnFes.value_or(""); }
    void SetLastHouseReturnFes(std::string_view festivalId) { _lastHouseReturnFes = festivalId; }
    long long LastAutoShowCoinPackageSec() const { return _LastAutoShowCoinPackageSec; }

private:
    void Init(int eventId, int houseReturnId);
    Found<NRoomData> ShownRoom() const;
    Found<NRoomData> RoomOf(int roomId) const;  // none while it is locked
    bool MayEmpty(int roomId) const;

    EventState _state = EventState::CLOSE;  // not saved: the event finds it out anew
    int _id = 0;
    int _closeUniqueId = 0;
    int _eventId = 0;
    int _houseReturnId = 0;
    int _lastEndId = 0;                      // the run whose rooms are still to be emptied
    int _lastEndShowId = -1;                 // the run whose end the player was shown
    std::optional<std::string> _festivalId;  // the one chosen
    std::vector<int> _roomIds;
    std::vector<std::string> _currencyEnoughIds;
    long long _LastAutoShowCoinPackageSec = 0;
    std::optional<std::string> _lastHouseReturnFes;
};
