#include "match3/model/NErasePattern.h"

#include <algorithm>

std::vector<NCoordinate> HintMove::GetCoordinatesIncludingCosListAndMoveCoses() const {
    auto all = cos;
    for (NCoordinate co : {from, to})
        if (std::find(all.begin(), all.end(), co) == all.end()) all.push_back(co);
    return all;
}
