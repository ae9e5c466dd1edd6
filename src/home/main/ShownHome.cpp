/*
 * Finds out over the bus whose home is on the screen and derives the current room from that.
 * Nothing is kept between calls, so each one asks anew.
 */
#include "home/main/ShownHome.h"

#include "core/bus/Ask.h"
#include "core/bus/NEventManager.h"
#include "home/main/HomeEvents.h"
#include "home/rooms/NOwnedHousesData.h"
#include "runtime/NGameRuntime.h"
#include "runtime/TextUtils.h"
#include "userdata/NUserData.h"

ShownHome ShownHome::Get() {
    ShownHome home;
    // The player's own houses stand unless a listener answers; an answer replaces both fields and
    // must come before Send returns. Without user data and answer, there is no room.
    if (const auto user = NGameRuntime::UserData()) home.houses = &user->ownedHouses();
    NEventManager::Instance()->Send(IsInOwnHome::Create([&](bool isOwn, Found<NOwnedHousesData> houses) {
        home = {isOwn, houses};
    }));
    return home;
}

static Found<NRoomData> RoomIn(const Found<NOwnedHousesData>& houses) {
    return houses ? houses->currentRoom() : nullptr;
}

Found<NRoomData> ShownHome::Room() { return RoomIn(Get().houses); }

Found<NRoomData> ShownHome::OwnRoom() {
    const ShownHome home = Get();
    return home.isOwn ? RoomIn(home.houses) : nullptr;
}

bool ShownHome::IsRoomReady(int roomId) { return IsTrue<CheckRoomBundleIsReadyForId>(roomId); }

void ShownHome::GoToRoom(int roomId) {
    // Neither event is sent for a room whose files aren't here.
    if (!IsRoomReady(roomId)) return GameUtils::Prompt("TID_CODE_ROOM_DOWNLOADING");
    const auto bus = NEventManager::Instance();
    bus->Send(GoToRoomForId{.roomId = roomId, .showWaiting = true});
    bus->Send(NGH_TryClearNewRoomHintWhenEnterRoom::Create(roomId));
}
