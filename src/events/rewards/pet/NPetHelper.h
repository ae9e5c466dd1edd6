#pragma once

#include <string>
#include <vector>

#include "tables/NTableManager.h"

// The pet's part of the home.
class NPetHelper {
public:
    static bool IsPetEnabled();
    static constexpr const char* OPEN_CHANGE_PET_NAME_ID = "open_change_pet_name";  // a setting; 1: it was looked at
    static TableRow<NTableRoom> GetPetRoomEntry();
    static std::vector<std::string> GetPetRoomRelatedBundleNames();  // its own, its room's and that room's house
};
