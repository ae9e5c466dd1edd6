/*
 * Ranks boosters by the first element that their name maps to plus the way they were obtained, and
 * sorts them highest first.
 */
#include "match3/model/ReplaceBooster.h"

#include <algorithm>

#include "match3/model/NEraseDefine.h"

int ReplaceBooster::ReplaceBoosterSortOrder() const {
    const auto elements = NEraseDefine::BoosterToElements(boosterName);
    int strength = 0;
    if (!elements.empty()) switch (elements[0]) {
            case NElementName::COLOR_ERASE:
                strength = 5;
                break;
            case NElementName::BOMB:
                strength = 4;
                break;
            case NElementName::LINE_H:
            case NElementName::LINE_V:
                strength = 3;
                break;
            case NElementName::SQUARE_ERASE:
                strength = 1;
                break;
            default:
                break;
        }
    // A name without elements, or with a kind not listed above, adds 0 and ranks by GetType alone;
    // a bomb adds 4 to it.
    return strength + static_cast<int>(GetType);
}

// The sort is stable: boosters of equal order keep the order in which the caller listed them.
void SortForPlacement(std::vector<ReplaceBooster>& boosters) {
    std::stable_sort(boosters.begin(), boosters.end(), [](const auto& a, const auto& b) {
        return a.ReplaceBoosterSortOrder() > b.ReplaceBoosterSortOrder();
    });
}
