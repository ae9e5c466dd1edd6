#pragma once

#include "tables/NTableManager.h"

// The pet's part of the home.
class NPetHelper {
public:
    static bool IsPetEnabled();
    static TableRow<NTableRoom> GetPetRoomEntry();
};
