#pragma once

#include <string>
#include <vector>

#include "engine/base/Enum.h"
#include "tables/NTableManager.h"

// From "nobody has heard of it" to "it has a room of its own".
ENUM(EPetUnlockState, None, Lock, PreViewPet, PetUnlockAndUnreceive, UnlockPetLockRoom, UnlockPetRoom)

// The pet's part of the home.
class NPetHelper {
public:
    static bool IsPetEnabled();
    static constexpr const char* OPEN_CHANGE_PET_NAME_ID = "open_change_pet_name";  // a setting; 1: it was looked at
    static TableRow<NTableRoom> GetPetRoomEntry();
    static std::vector<std::string> GetPetRoomRelatedBundleNames();  // its own, its room's and that room's house
    static bool IsDownloaded(const std::string& bundle);
    static bool IsRoomDownloaded();  // all of them

    static EPetUnlockState GetCurPetState();
    static int ActivityPrenoticingCountdown();  // seconds until it can be taken in; -1: nobody waits for it
    static int GetPetCanUnlockFurCount();       // places in its room that the player can pay for
    static void TryUnlockPetRoom();
    static void GotoPetRoom();
};
