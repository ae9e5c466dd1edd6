#pragma once

#include "match3/view/recipes/PlainAnims.h"

// The catalogue that draws: all that the rules make visible on the board, and what only the level's controller and the
// falls ask for. What recipes are made from stands in AnimKit.h; each group below has a source of its own.
class BoardAnims : public PlainAnims {
public:
    using PlainAnims::PlainAnims;

    // --- Swaps and taps: MoveAnims.cpp --------------------------------------------------------------------------
    Anims Swap(NEraseElement& e, bool isFrom, bool checkEnd) override;
    void SwapEffect(NEraseElement& e, bool horizontal) override;
    Anims InValidMove(NCoordinate co, NDirection dir);  // a drag that is no swap
    void PlayElementTap(NCoordinate co);

    // --- Erases: EraseAnims.cpp ---------------------------------------------------------------------------------
    Anims NormalErase(NEraseElement& e, float delay, bool isPatternMatch, int combo) override;

    // --- New pieces: GenAnims.cpp -------------------------------------------------------------------------------
    void DropGen(NEraseElement& e) override;

    // --- States of obstacles, and views: ObstacleAnims.cpp ------------------------------------------------------
    void OpenDecorationArea(const DecorationArea& area) override;
    void RemoveByLogic(NEraseElement& e) override;
};
