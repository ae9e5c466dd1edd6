/*
 * Lets a player reopen the rooms of an earlier festival for one run and empties them afterwards.
 * Open starts the run, OpenHouseReturn records the chosen festival and prepares its rooms, Close
 * marks the run as ended, and TryEndClearData does the emptying later, once another room is on
 * screen. The run's id ties these steps together: closing copies it to the fields that tell which
 * run was closed and which still waits for its cleanup.
 */
#include "userdata/mini/NHouseReturnData.h"

#include "core/bus/NEventManager.h"
#include "engine/base/Log.h"
#include "events/mini/housereturn/HouseReturnEvents.h"
#include "events/mini/housereturn/NHouseReturnHelper.h"
#include "home/rooms/NOwnedHousesData.h"
#include "tables/HomeTables.h"
#include "tables/StoryTables.h"
#include "userdata/NUserData.h"
#include "userdata/queries/Home.h"

DESCRIBE(NHouseReturnData) {
    SAVED(_id);
    SAVED(_closeUniqueId);
    SAVED(_eventId);
    SAVED(_houseReturnId);
    SAVED(_lastEndId);
    SAVED(_lastEndShowId);
    SAVED(_festivalId);
    SAVED(_roomIds);
    SAVED(_currencyEnoughIds);
    SAVED(_LastAutoShowCoinPackageSec);
    SAVED(_lastHouseReturnFes);
}

// Shared by the notice and the opening; both drop the former choice of festival and rooms. The
// run's id is not set here, because a notice has none to give.
void NHouseReturnData::Init(int eventId, int houseReturnId) {
    StoreNew(_festivalId, std::nullopt);
    StoreNew(_eventId, eventId);
    StoreNew(_houseReturnId, houseReturnId);
    StoreNew(_lastEndShowId, -1);
    StoreNew(_roomIds, std::vector<int>());
}

void NHouseReturnData::PreNotice(int eventId, int houseReturnId) {
    LogInfo("<NHouseReturnData.PreNotice> PreNotice Event!");
    _state = EventState::NOTICE;
    Init(eventId, houseReturnId);
}

void NHouseReturnData::Open(EventState state, int eventId, int id, int houseReturnId) {
    LogInfo("<NHouseReturnData.Open> Open Event!");
    _state = state;
    StoreNew(_id, id);
    Init(eventId, houseReturnId);
}

bool NHouseReturnData::Close() {
    LogInfo("<NHouseReturnData.Close> CloseUniqueId = '{0}', UniqueId = '{1}'", _closeUniqueId, _id);
    _state = EventState::CLOSE;
    // The end of a run is recorded once; a repeated call for the same id only sets the state
    // again.
    if (_id == _closeUniqueId) return false;
    LogInfo("<NHouseReturnData.Close> Close Event!");
    _lastEndId = _lastEndShowId = _closeUniqueId = _id;
    NotifyDataChange();
    return true;
}

void NHouseReturnData::RecordCurrencyEnoughId(std::string_view festivalId) {
    // A festival already in the list sends no event, so listeners hear of it once until
    // OpenHouseReturn takes it out again.
    if (festivalId.empty() || !AddOnce(_currencyEnoughIds, festivalId)) return;
    NEventManager::Instance()->Send(UpdateHouseReturnCurrencyEnoughData());
}

// --- Rooms ---------------------------------------------------------------------------------------------------------

Found<NRoomData> NHouseReturnData::ShownRoom() const { return _userData.ownedHouses().currentRoom(); }

Found<NRoomData> NHouseReturnData::RoomOf(int roomId) const {
    return _userData.ownedHouses().getUnlockedRoom(NTableManager::GetRoomByID(roomId));
}

// A room that the player has kept is never emptied, nor is a locked one, and nothing is while no
// room is shown.
bool NHouseReturnData::MayEmpty(int roomId) const {
    const auto room = RoomOf(roomId);
    return ShownRoom() && room && !room->IsFestivalRoomReserve();
}

Found<NRoomData> NHouseReturnData::ClearRoomData(int roomId) {
    if (!MayEmpty(roomId)) return {};
    // The room's stories go back together with its data, so that both start over.
    for (const auto& story : NHouseReturnHelper::GetFesRoomStorys(roomId)) _userData.ResetStory(story->Id);
    return _userData.ownedHouses().ResetRoomData(RoomOf(roomId), false);
}

// An empty festival id or room list changes nothing and only reports whether a choice already
// stands. Otherwise the choice is stored, the room to unlock is worked out and tried, and a
// failure takes the choice back.
bool NHouseReturnData::OpenHouseReturn(std::string_view festivalId, const std::vector<int>& roomIds,
                                       int& unlockRoomId) {
    unlockRoomId = -1;
    if (festivalId.empty() || roomIds.empty()) return _festivalId && !_roomIds.empty();
    _festivalId = festivalId;
    _roomIds = roomIds;
    NotifyDataChange();

    // Rooms are emptied last: nothing may be lost when the festival cannot come back.
    std::vector<int> toEmpty;
    // Rooms already marked as returned are left out, so choosing them again does not wipe what was
    // built since.
    for (const int id : roomIds)
        if (MayEmpty(id) && !RoomOf(id)->IsRoomReturn()) toEmpty.push_back(id);
    const auto& festivalRooms = NGameTableTools::GetFestivalRooms(festivalId);
    const int count = static_cast<int>(festivalRooms.size());
    // Matters only for a festival of exactly two rooms; -1 makes the step that marks it further
    // down pass it by.
    int secondRoomId = count == 2 ? festivalRooms[1]->Id : -1;
    bool isAnnounced = true;
    if (count > 0 && festivalRooms[0]->Id == roomIds[0]) {
        unlockRoomId = roomIds[0];
    } else if (count > 0) {
        // The list does not begin with the festival's first room, so that room decides. With
        // festival rooms 11 and 12 and the list {12}, a decorated 11 lets 12 be unlocked; a locked
        // or undecorated 11 leaves the id at -1.
        const auto first = RoomOf(festivalRooms[0]->Id);
        const bool isDecorated = first && first->decorated() && !Contains(toEmpty, first->id());
        // Stays set only while the first room is unlocked but undecorated or due to be emptied.
        if (!first || isDecorated) secondRoomId = -1;
        if (isDecorated) {
            unlockRoomId = roomIds[0];
            isAnnounced = false;
        }
    }
    LogInfo("OpenHouseReturn fesId:{0} unlockRoomId:{1} checkSecondRoomId:{2}", festivalId, unlockRoomId, secondRoomId);
    if (unlockRoomId != -1) _userData.ownedHouses().tryUnlockRoom(unlockRoomId, true, isAnnounced);
    // With a room to unlock, failure means that it is still locked. With none, only a festival of
    // a single room fails; larger ones go on.
    if (unlockRoomId != -1 ? !RoomOf(unlockRoomId) : count == 1) {
        _festivalId.reset();
        _roomIds.clear();
        return false;
    }

    for (const int id : toEmpty) ClearRoomData(id);
    if (count == 0) return true;
    if (Contains(roomIds, secondRoomId) && RoomOf(secondRoomId)) RoomOf(secondRoomId)->ChangeRoomReturn(true);
    if (unlockRoomId != -1) RoomOf(unlockRoomId)->ChangeRoomReturn(true);

    // Taking the note out lets RecordCurrencyEnoughId record and announce the festival afresh.
    std::erase(_currencyEnoughIds, festivalId);
    const bool isKept = std::any_of(festivalRooms.begin(), festivalRooms.end(), [&](const auto& row) {
        const auto room = RoomOf(row->Id);
        return room && room->IsFestivalRoomReserve();
    });
    // A balance of 120 is changed by -120. It is left alone when a room of the festival was kept,
    // or when the festival has more than two rooms.
    if (count <= 2 && !isKept)
        _userData.ModifyFestivalCurrencys(festivalId, -_userData.GetFestivalCurrencys(festivalId));
    return true;
}

void NHouseReturnData::TryEndClearData() {
    // May be called at any time: it waits until a run has ended and the room on screen is none of
    // the chosen ones, so no room is emptied before the player's eyes.
    if (_lastEndId < 1 || !ShownRoom() || Contains(_roomIds, ShownRoom()->id())) return;
    for (const int id : _roomIds)
        if (const auto room = ClearRoomData(id)) room->ChangeRoomReturn(true);
    // A newer run may have opened since; its id differs then, and its event ids must survive.
    if (_lastEndId == _id) _eventId = _houseReturnId = 0;
    // Closes the check at the top, so each ended run is cleaned up once.
    _lastEndId = -1;
    _lastHouseReturnFes = _festivalId;
    NotifyDataChange();
}
