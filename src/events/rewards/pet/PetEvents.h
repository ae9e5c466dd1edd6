#pragma once

#include <vector>

#include "core/bus/NGameEvent.h"
#include "tables/HomeTables.h"

// Toys are shown: their sounds have to answer the first touch.
struct PreloadPetToyAudio : NGameEventBase<PreloadPetToyAudio> {
    std::vector<TableRow<NTableToy>> toys;
};
