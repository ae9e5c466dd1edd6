#pragma once

#include <string>

// The treasure chest that a team fills together.
class NBrandTreasureHelper {
public:
    static bool IsEventRunning();        // for the player's team
    static bool IsEventCompleted();      // the reward of this run was taken
    static std::string GetTargetName();  // what scores: "level" for won levels, or a kind of piece; "": there is none
    static int TargetScore();            // of the run opened last; 0: there is none
};
