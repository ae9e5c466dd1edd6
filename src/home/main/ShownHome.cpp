#include "home/main/ShownHome.h"

#include "core/bus/NEventManager.h"
#include "home/main/HomeEvents.h"
#include "home/rooms/NOwnedHousesData.h"
#include "runtime/NGameRuntime.h"
#include "userdata/NUserData.h"

ShownHome ShownHome::Get() {
    ShownHome home;
    if (const auto user = NGameRuntime::UserData()) home.houses = &user->ownedHouses();
    NEventManager::Instance()->Send(IsInOwnHome::Create([&](bool isOwn, Found<NOwnedHousesData> houses) {
        home = {isOwn, houses};
    }));
    return home;
}

static Found<NRoomData> RoomIn(const Found<NOwnedHousesData>& houses) {
    const auto house = houses ? houses->currentHouse() : nullptr;
    return house ? house->currentRoom() : nullptr;
}

Found<NRoomData> ShownHome::Room() { return RoomIn(Get().houses); }

Found<NRoomData> ShownHome::OwnRoom() {
    const ShownHome home = Get();
    return home.isOwn ? RoomIn(home.houses) : nullptr;
}
