#pragma once

#include <string>

#include "events/teams/BrandTournamentType.h"

// The contest of teams.
class NBrandTourHelper {
public:
    static bool IsEventPlayable();       // it is open, and the player is in a team
    static std::string GetTargetName();  // what scores: "level" for won levels, or a kind of piece; "": there is none
    static BrandTournamentType GetTournamentType();
};
