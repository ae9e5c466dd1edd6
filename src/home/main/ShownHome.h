#pragma once

#include "engine/base/Found.h"

class NOwnedHousesData;
class NRoomData;

// The home on the screen: the player's own, unless he visits a friend.
struct ShownHome {
    bool isOwn = true;
    Found<NOwnedHousesData> houses;

    static ShownHome Get();
    static Found<NRoomData> Room();     // in which the player is
    static Found<NRoomData> OwnRoom();  // the same, unless he is at a friend's

    static bool IsRoomReady(int roomId);  // its files are here
    static void GoToRoom(int roomId);     // into one of his own; a tip tells if it is still on its way
};
