#pragma once

#include <vector>

#include "core/bus/NGameEvent.h"
#include "tables/HomeTables.h"

// The mark at the pet's name has done its work, or is due.
struct NotifyChangePetName : NGameEventBase<NotifyChangePetName> {};

// Toys are shown: their sounds have to answer the first touch.
struct PreloadPetToyAudio : NGameEventBase<PreloadPetToyAudio> {
    std::vector<TableRow<NTableToy>> toys;
};
