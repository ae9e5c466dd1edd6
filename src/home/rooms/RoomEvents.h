#pragma once

#include "core/bus/NGameEvent.h"
#include "engine/base/Found.h"

class NFurnitureGroupData;
class NHouseData;
class NRoomData;

// A place of a room can be furnished from now on.
struct FurnitureGroupUnlocked : NGameEventBase<FurnitureGroupUnlocked> {
    Found<NFurnitureGroupData> furnitureGroupData;
};

// The player has a new room; none was before the first one.
struct NewRoomUnlocked : NGameEventBase<NewRoomUnlocked> {
    Found<NRoomData> room, previous;
};
struct NewHouseUnlocked : NGameEventBase<NewHouseUnlocked> {
    Found<NHouseData> house, previous;
};

// All of the room is decorated, for the first time.
struct RoomDecoratedMark : NGameEventBase<RoomDecoratedMark> {
    Found<NRoomData> data;
};
