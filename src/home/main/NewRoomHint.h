#pragma once

#include "engine/base/Enum.h"

// The room that the player was told of last. Things point there, first on the main screen, then in the room list, until
// he enters it. It is kept with the device's settings, not in the save.
class NewRoomHint {
public:
    NESTED_ENUM(State, none, justUnlocked, enteredRoomList)
    static constexpr int INVALID_ROOM_ID = -1;

    void load();

    bool shouldShowRoomHint(int roomId) const { return roomId == m_roomId && m_state == State::justUnlocked; }
    bool shouldShowHintInMainDialog() const { return HasRoom() && m_state == State::justUnlocked; }
    bool shouldShowHintInRoomListDialog() const { return HasRoom() && m_state == State::enteredRoomList; }
    int getNewRoomIdInRoomListDialog() const { return m_state == State::none ? INVALID_ROOM_ID : m_roomId; }

    void unlockANewRoom(int roomId) { Set(roomId, State::justUnlocked); }
    void enterRoomList();
    void enterRoom(int roomId);

private:
    static constexpr const char *KEY_LOCAL_STORAGE = "nlgh.ls.new.room.id", *KEY_ROOM_ID = "roomId",
                                *KEY_STATE = "state";
    int m_roomId = INVALID_ROOM_ID;
    State m_state = State::none;

    bool HasRoom() const { return m_roomId != INVALID_ROOM_ID; }
    void Set(int roomId, State state);
    void save() const;
};
