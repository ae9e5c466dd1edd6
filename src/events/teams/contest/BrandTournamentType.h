#pragma once

#include "engine/base/Enum.h"

// Team tours: many teams ranked by score, or two teams against each other.
ENUM(BrandTournamentType, brand_tournament, brand_pk)
