#pragma once

#include <vector>

#include "core/bus/NGameEvent.h"
#include "tables/HomeTables.h"

// The mark at the pet's name has done its work, or is due.
struct NotifyChangePetName : NGameEventBase<NotifyChangePetName> {};

// The pet was announced, has moved in, or got a room of its own.
struct PetStateChange : NGameEventBase<PetStateChange> {};

// Toys are shown: their sounds have to answer the first touch.
struct PreloadPetToyAudio : NGameEventBase<PreloadPetToyAudio> {
    std::vector<TableRow<NTableToy>> toys;
};
