#pragma once

#include "match3/model/EraseElements.h"
#include "match3/rules/PlayList.h"

class NEraseMap;

// The cells where obstacles put something new, and the obstacles of one kind on the board. A single cell is invalid
// when there is none.
namespace NMapPickeUtil {

NCoordinate CollectionGen(const NEraseMap& map, NCoordinate center, Cells except);
NCoordinate HatGen(const NEraseMap& map, NCoordinate center, Cells except);
NCoordinate GiftBoxDrop(const NEraseMap& map, NCoordinate center, Cells except);
Cells GenBubble(const NEraseMap& map);  // up to four

Cells GetIceBergs(const NEraseMap& map);
struct NewIce {
    NCoordinate cell = NCoordinate::invalid, iceberg = NCoordinate::invalid;
    explicit operator bool() const { return cell != NCoordinate::invalid; }
};
NewIce GenIce(const NEraseMap& map, Cells icebergs, Cells except);
Cells GetLayerOneJewelryBoxs(const NEraseMap& map);
Cells GetLayerTwoJewelryBoxs(const NEraseMap& map);
Cells GetSpreadSands(const NEraseMap& map);
NCoordinate GenSpreadSand(const NEraseMap& map, Cells sands, Cells except);
std::span<NEraseElement* const> GetEnergyBombList(const NEraseMap& map);

// The phones on top of their cells, by line: lines as a scan meets them, phones by their place in the line.
std::span<const std::span<NErasePhoneElement* const>> GetPhoneLines(const NEraseMap& map);

// The cells of ropes that come off, in that order.
std::span<const NEraseRopeElement::EraseRope> GetEraseRope(const NEraseMap& map,
                                                           std::span<const NEraseMapData::RopeData* const> ropes);

}  // namespace NMapPickeUtil
