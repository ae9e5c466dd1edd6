#pragma once

#include "core/records/OrderedMap.h"
#include "engine/base/Enum.h"
#include "engine/base/Json.h"
#include "tables/NTableManager.h"

class NRoomData;

// One place of a room that can be decorated: whether it is, and in which of its up to four styles. Styles count from 1.
class NFurnitureGroupData {
public:
    static constexpr int INVALID_SELECT_SHOW_ID = -1;
    NESTED_ENUM(State, locked, unlocked, decorated)

    explicit NFurnitureGroupData(NRoomData& room) : room(room) {}
    NFurnitureGroupData(NRoomData& room, int groupId, State state) : room(room), groupId(groupId), state(state) {}
    NFurnitureGroupData(const NFurnitureGroupData&) = delete;

    JsonNode ToJson() const;
    bool FromJson(const JsonNode& json);

    NRoomData& roomData() const { return room; }
    int id() const { return groupId; }
    TableRow<NTableFurnitureGroup> entry() const { return NTableManager::GetFurnitureGroupByID(groupId); }
    bool owned() const;  // got as a whole, not bought in its room; it then counts as decorated
    bool unlocked() const { return state == State::unlocked && !owned(); }
    bool decorated() const { return state == State::decorated || owned(); }
    bool PreFurDecorated() const;  // so are all groups that must be decorated before

    int selectShowId() const { return style; }
    bool selectShowIdInvalid() const { return style == INVALID_SELECT_SHOW_ID; }
    bool hasOwnedSelectShowId(int style) const;
    int GetSelectShowIdByFurId(int furnitureId) const;  // -1: it is no style of this group
    int beautyValue() const;                            // of the best style that the player owns

private:
    NRoomData& room;
    int groupId = -1;
    State state = State::locked;
    int style = INVALID_SELECT_SHOW_ID;
    OrderedSet<int> ownedStyles;
    int newStyle = -1;  // got without buying it and not looked at yet; this one counts from 0
};
