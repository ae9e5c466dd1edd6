#include "events/rewards/pet/NPetHelper.h"

#include "engine/base/Log.h"
#include "tables/HomeTables.h"
#include "userdata/queries/Home.h"

TableRow<NTableRoom> NPetHelper::GetPetRoomEntry() {
    for (const auto& room : NTableManager::GetRoom().entries())
        if (room.Type == NGameTableTools::ROOM_TYPE_PET) return room;
    LogError("no room is of type {0}", NGameTableTools::ROOM_TYPE_PET);
    return {};
}
