/*
 * Answers which cells an effect reaches, reading the map without changing it. Lines are walked
 * cell by cell inside the current area, and the jam tests scan a whole row or column of it.
 */
#include "match3/model/NMapPickeUtil.h"

#include "match3/model/NEraseMap.h"

std::pmr::vector<NCoordinate> NMapPickeUtil::SameLineWithDirection(const NEraseMap& map, NCoordinate co,
                                                                   NDirection dir) {
    std::pmr::vector<NCoordinate> line(map.play.Memory());
    do {
        co = co + dir;
        const auto* cell = map.GetAreaCell(co);
        // The cell is added before the test for a block, so the one that stops the line is its
        // last entry. A hole does not stop it.
        line.push_back(cell ? co : NCoordinate::invalid);
        if (cell && cell->CheckExploreBlock()) break;
    } while (map.IsInArea(co));
    return line;
}

static bool HasSpreadingJam(const NEraseCell* cell) { return cell && cell->hasJam() && cell->canSpreadJam(); }

bool NMapPickeUtil::SameLineHHasJam(const NEraseMap& map, NCoordinate co) {
    for (int x = map.areaXBegin(); x <= map.areaXEnd(); ++x)
        if (HasSpreadingJam(map.GetCell(x, co.y))) return true;
    return false;
}

bool NMapPickeUtil::SameLineVHasJam(const NEraseMap& map, NCoordinate co) {
    for (int y = map.areaYBegin(); y <= map.areaYEnd(); ++y)
        if (HasSpreadingJam(map.GetCell(co.x, y))) return true;
    return false;
}

bool NMapPickeUtil::CanBeCleared(const NEraseMap& map, NCoordinate co) {
    const auto* cell = map.GetCell(co);
    if (!cell) return false;
    const auto* top = cell->GetTopElementExceptBubble(NElementLayer::SAND);
    const auto* object = cell->Get(NElementLayer::OBJECT);
    // An empty cell counts as clearable. Otherwise the top element must be erasable, and an object
    // lying under something else rules the cell out.
    return !top || (top->canErase() && (!object || top == object));
}
