#pragma once

#include <span>
#include <vector>

#include "match3/model/NCoordinate.h"

// One found match. Its cells live in the memory of the play.
struct NErasePattern {
    PatternName name = PatternName::NONE;
    std::span<const NCoordinate> elements;  // the anchor first
    NCoordinate center;                     // where a special is made

    explicit operator bool() const { return name != PatternName::NONE; }
};

// One possible move, for hints and the bot.
struct HintMove {
    PatternName patternName = PatternName::NONE;  // the match that the move makes
    NCoordinate from, to;
    std::vector<NCoordinate> cos;  // the cells of the match; none for "no move"
    int weight = 0;

    explicit operator bool() const { return !cos.empty(); }
    std::vector<NCoordinate> GetCoordinatesIncludingCosListAndMoveCoses() const;
};
