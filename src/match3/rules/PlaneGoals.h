#pragma once

#include "match3/model/NEraseMap.h"
#include "match3/rules/PlaneTargets.h"

class Forecast;

// What a hit of a plane does for the goals: what NRocketTargetUtil and NRocketTargetUtil3 share.
namespace PlaneGoals {

// Hits until the element on that layer is gone, less those on their way. -1: there is none, or enough are coming.
int GetTargetLevel(const NEraseCell& cell, NElementLayer layer);
// The element on the layers where the goal is counted, or null. It need not count for the goal itself.
NEraseElement* GetElementFor(const NEraseCell& cell, NLvTarget target);
bool IsHitLamp(const NEraseElement& element);  // a lamp that is lit, or will be
// Whether planes may aim at the cell: something answers them that the hits on their way leave standing.
bool TakesPlane(NEraseMap& map, NCoordinate co);
// What the blast covers that a plane carries: a whole row or column, or a bomb's cells.
Cells GetBlastCells(const NEraseFlow& flow, NCoordinate co, MsgName msg);

// Calls visit(cell, isPastHole) for the cells from which a gap at `co` is refilled, the nearest first.
template <class Visit>
void VisitCellsAbove(const NEraseMap& map, NCoordinate co, Visit visit) {
    bool isPastHole = false;
    for (int steps = map.width() * map.height(); steps > 0 && map.IsInBox(co) && !map.IsGenPosition(co); --steps) {
        NCoordinate entrance;
        if (map.GetHoleHead(co, entrance)) {
            co = entrance;
            isPastHole = true;
        } else {
            co = map.GetTopCoordinate(co);
        }
        const auto* cell = map.GetCell(co);
        if (cell ? !cell->canDrop() : !map.IsAirCell(co)) return;
        if (cell) visit(*cell, isPastHole);
    }
}
bool IsCollection(const NEraseElement* element);
bool HasCollectionAside(const NEraseMap& map, const NEraseCell& cell);      // that would slide into a gap
bool CanLeaveByCollectPoint(const NEraseMap& map, const NEraseCell& cell);  // once its cover is gone

// Whether a hit counts for a target of a decoration area. NotHere: for none of the targets that follow in the area.
enum class DecorationHit { No, NotHere, Yes };
DecorationHit HitForDecoration(const NEraseCell& cell, NDecorationAreaTarget target);
bool HasColour(std::span<NEraseElement* const> energyBombs, const NEraseCell& cell);  // one that the cell charges

// Brings the board to where the planes have taken off and what goes off with them is over.
void ForecastLaunch(NEraseFlow& flow, Forecast& forecast, const PlaneLaunch& launch);
// The level's preset targets come first, then the chosen cells; there are as many as were chosen.
void PutPresetsFirst(const NEraseMap& map, PlayList<NCoordinate>& chosen);

}  // namespace PlaneGoals
