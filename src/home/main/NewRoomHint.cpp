/*
 * Keeps one room id with its state as JSON in the device's settings. After loading, changes go
 * through Set, which tells the listeners and then saves.
 */
#include "home/main/NewRoomHint.h"

#include "core/bus/NEventManager.h"
#include "core/records/JsonObject.h"
#include "engine/device/Settings.h"
#include "home/main/HomeEvents.h"

void NewRoomHint::load() {
    const JsonNode json = JsonNode::Parse(Settings::GetText(KEY_LOCAL_STORAGE));
    State state{};
    int roomId = INVALID_ROOM_ID;
    // Both values are parsed before either is taken over, so missing or unreadable text leaves the
    // members as they were.
    if (!ParseExact(json[KEY_STATE].Text(), state) || !ParseNumber(json[KEY_ROOM_ID].RawText(), roomId)) return;
    m_roomId = roomId;
    m_state = state;
}

void NewRoomHint::save() const {
    Settings::Set(KEY_LOCAL_STORAGE, JsonObject({{KEY_ROOM_ID, m_roomId}, {KEY_STATE, ToText(m_state)}}).Print());
}

void NewRoomHint::Set(int roomId, State state) {
    m_roomId = roomId;
    m_state = state;
    NEventManager::Instance()->Send(NGH_NewRoomHintChanged::Create(this));
    save();
}

void NewRoomHint::enterRoomList() {
    if (HasRoom()) Set(m_roomId, State::enteredRoomList);
}
void NewRoomHint::enterRoom(int roomId) {
    if (HasRoom() && roomId == m_roomId) Set(INVALID_ROOM_ID, State::none);
}
