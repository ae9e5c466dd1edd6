/*
 * Gives the cells of a hint, adding the ends of its swap where missing.
 */
#include "match3/model/NErasePattern.h"

#include "engine/base/Contains.h"

std::vector<NCoordinate> HintMove::GetCoordinatesIncludingCosListAndMoveCoses() const {
    auto all = cos;
    for (NCoordinate co : {from, to})
        if (!Contains(all, co)) all.push_back(co);
    return all;
}
