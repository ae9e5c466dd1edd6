#pragma once

#include <string>

#include "match3/model/Vocabulary.h"

// The row of the element table that belongs to a kind; null for a kind without one.
struct ElementRow {
    NElementName Id = NElementName::NULL_;
    NElementGroup Group = NElementGroup::NULL_;
    NElementLayer Layer = NElementLayer::NULL_;
    int Width = 1, Height = 1, Level = 0, EraseColor = 0, RocketOrder = 0, RocketWeight = 0;
    std::string Template, Resource, GroundLayer;
    int CanSwap = 0, CanDrop = 0, CanShuffle = 0, CanErase = 0, Frozen = 0, ExploreBlock = 0, SpreadJam = 0,
        SpreadBlock = 0, HideObject = 0, PassSameLevelMsg = 0, PassNeighborMsg = 0, CanMatch = 0,
        SpreadGroundFlower = 0;
};
const ElementRow* ElementRowOf(NElementName name);
