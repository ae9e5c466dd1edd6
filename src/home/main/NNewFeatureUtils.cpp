#include "home/main/NNewFeatureUtils.h"

#include "home/rooms/NOwnedHousesData.h"
#include "runtime/NGameRuntime.h"
#include "tables/HomeTables.h"
#include "tables/MainTables.h"
#include "userdata/NUserData.h"

bool NNewFeatureUtils::IsFeatureUnlocked(std::string_view name) {
    const auto feature = NTableManager::GetNewFeatureByID(name);
    const NUserData& user = *NGameRuntime::UserData();
    if (!feature || user.GetLevel() < feature->UnlockLevel) return false;
    const auto room = NTableManager::GetRoomByID(feature->RequestRoomId);
    return !room || user.ownedHouses().isRoomUnlocked(room);
}
