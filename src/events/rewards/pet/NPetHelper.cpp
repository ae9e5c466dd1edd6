#include "events/rewards/pet/NPetHelper.h"

#include "engine/base/Log.h"
#include "resources/NResourceManager.h"
#include "runtime/NGameConfig.h"
#include "runtime/NGameRuntime.h"
#include "tables/ConfigTables.h"
#include "tables/HomeTables.h"
#include "userdata/queries/Home.h"

bool NPetHelper::IsPetEnabled() {
    const auto feature = NGameRuntime::Feature();
    return feature && feature->IsPetOpen == 1;
}

TableRow<NTableRoom> NPetHelper::GetPetRoomEntry() {
    for (const auto& room : NTableManager::GetRoom().entries())
        if (room.Type == NGameTableTools::ROOM_TYPE_PET) return room;
    LogError("no room is of type {0}", NGameTableTools::ROOM_TYPE_PET);
    return {};
}

std::vector<std::string> NPetHelper::GetPetRoomRelatedBundleNames() {
    std::vector<std::string> names{NGameConfig::PET_BUNDLE_NAME};
    if (const auto room = GetPetRoomEntry()) {
        names.push_back("room" + NumberText(room->Id));
        names.push_back(NResourceManager::GetRoomHouseABName(room->Id));
    }
    return names;
}
