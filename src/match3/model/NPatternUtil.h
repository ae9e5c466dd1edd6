#pragma once

#include "match3/model/NErasePattern.h"

class NEraseElement;
class NEraseMap;

// Finds the matches on a board: groups of linked pieces of one colour and group, and within each the shapes that the
// rules know. A search marks the elements that it has taken with its own number, so nothing is cleaned up afterwards.
namespace NPatternUtil {

using Elements = std::span<NEraseElement* const>;

// All matches in the groups of these elements (null ones are skipped), in the order of their strength within each
// group. No two share an element.
std::span<const NErasePattern> FindErasePatterns(const NEraseMap& map, Elements elements);
std::span<const NErasePattern> FindErasePatterns(const NEraseMap& map);      // of the current sub-area
NErasePattern FindOneErasePattern(const NEraseMap& map, Elements elements);  // the strongest, or none

// A plain three or square through a cell, judged by the board as it lies: falling and matching pieces count.
struct EasyPattern {
    PatternName name = PatternName::NONE;
    std::array<NCoordinate, 4> elements;  // the cell itself first; the last is unused in a three
    explicit operator bool() const { return name != PatternName::NONE; }
};
EasyPattern FindEasyPattern(const NEraseMap& map, NCoordinate co, bool considerSubArea);

// At a glance: false when surely nothing in the current sub-area matches, or would after a swap.
bool MayMatch(const NEraseMap& map);
bool MayMatchAfterSwap(const NEraseMap& map, NCoordinate a, NCoordinate b);

// Whether cells that stop a blast stand between two cells.
bool isExploreBlocked(NCoordinate center, NCoordinate checkPoint, const NEraseMap& map);

}  // namespace NPatternUtil
