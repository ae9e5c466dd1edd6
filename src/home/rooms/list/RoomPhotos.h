#pragma once

#include "engine/base/Object.h"

class NRoomData;
class NRoomView;
class Sprite;

// The player's rooms as he has furnished them, for the cards of the room list. They are taken when he looks away, and
// lie on the device.
namespace RoomPhotos {

void Take(NRoomView& view);
Ref<Sprite> Find(const NRoomData& room);  // none once another style has come into the room

}  // namespace RoomPhotos
