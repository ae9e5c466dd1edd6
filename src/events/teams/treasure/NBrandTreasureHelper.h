#pragma once

// The treasure chest that a team fills together.
class NBrandTreasureHelper {
public:
    static int TargetScore();  // of the run opened last; 0: there is none
};
