#pragma once

#include "engine/draw/MeshRenderer.h"

// Lets only a part of the board be seen while a big page moves behind it: the level's background, drawn once more above
// the board, with a hole. The hole has soft edges.
class BoardWindow : public MeshRenderer {
    DESCRIBED(BoardWindow, MeshRenderer)

public:
    void SetHole(const Rect& world);
    const Rect& Hole() const { return hole; }

private:
    Rect hole;
};
