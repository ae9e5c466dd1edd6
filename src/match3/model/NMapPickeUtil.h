#pragma once

#include <memory_resource>
#include <vector>

#include "match3/model/NCoordinate.h"

class NEraseMap;

// Cells that an effect reaches.
namespace NMapPickeUtil {

// One way of a line, from the neighbour of `co` up to a cell that stops it. A hole and the end of the sub-area stand
// as invalid.
std::pmr::vector<NCoordinate> SameLineWithDirection(const NEraseMap& map, NCoordinate co, NDirection dir);
bool SameLineHHasJam(const NEraseMap& map, NCoordinate co);  // jam that can spread, in the row
bool SameLineVHasJam(const NEraseMap& map, NCoordinate co);  // and in the column
bool CanBeCleared(const NEraseMap& map, NCoordinate co);

}  // namespace NMapPickeUtil
