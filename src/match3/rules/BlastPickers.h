#pragma once

#include "match3/model/NMapPickeUtil.h"
#include "match3/rules/NPredefinedAnim.h"

class NEraseMap;

// The cells that effects cover. The order of a list is the order of the messages that are made from it.
//
// "In the sub-area" means the rectangle only, "inside" also that there is a cell.
namespace NMapPickeUtil {

// Blasts.
Cells SquareArea(const NEraseMap& map, NCoordinate co, bool checkJam);  // the cell and its neighbours, inside
Cells SquareSquareArea(const NEraseMap& map, NCoordinate center);       // 3 x 3, inside
Cells Bomb(const NEraseMap& map, NCoordinate co, bool ignoreCenter, bool isNewBomb);  // in the sub-area
Cells SuperBomb(const NEraseMap& map, NCoordinate co, bool isNewBomb);                // in the sub-area
Cells FullScreen(const NEraseMap& map);                                               // the whole sub-area
Cells ThreeLine(const NEraseMap& map, NCoordinate center);  // of a line and a bomb: three rows, three columns
NPredefinedAnim::ThreeLineEdges GetThreeLineEdges(const NEraseMap& map, Cells cells, NCoordinate co);
Cells JamThreeLine(const NEraseMap& map, NCoordinate co, bool originJam);
Cells SameLineH(const NEraseMap& map, NCoordinate co);  // the row, in the sub-area
Cells SameLineV(const NEraseMap& map, NCoordinate co);
Cells LineCross(const NEraseMap& map, NCoordinate co, NCoordinate ignore);
bool IsEdgeByDirection(const NEraseMap& map, NCoordinate co, NDirection dir);  // nothing lies beyond

// Colours.
Cells SameColor(const NEraseMap& map, int color);
Cells MaxColor(const NEraseMap& map, int& color);  // of the most frequent colour
Cells AllPaw(const NEraseMap& map);

// Single questions.
bool IsMatchBombCenter(const NEraseMsg& msg, const NEraseElement& element, bool horizontal);
NEraseElement* GetPackingBoxCenter(NCoordinate co, const NEraseMap& map);  // of the box that covers the cell, or null
Cells GetPackingBoxCos(NCoordinate co, const NEraseMap& map);
NEraseEnergyBombElement* EneryBobm(const NEraseMap& map, const NEraseElement& e);  // that the piece charges, or null
NCoordinate GetRandomTarget(const NEraseMap& map);

}  // namespace NMapPickeUtil
