#include "match3/view/recipes/BoardAnims.h"

// Clear at first: it appears while it falls.
void BoardAnims::DropGen(NEraseElement& e) {
    if (!e.view && e.currentCell) _mapBoard.currentMapGrid().CreateElement(e).SetAlpha(0);
}
