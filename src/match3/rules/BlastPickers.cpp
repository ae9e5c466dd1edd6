#include "match3/rules/BlastPickers.h"

#include <cstdlib>

#include "match3/model/NEraseDefine.h"
#include "match3/model/NEraseMap.h"
#include "tables/ConfigTables.h"

// Blasts ----------------------------------------------------------------------------------------------------------

Cells NMapPickeUtil::SquareArea(const NEraseMap& map, NCoordinate co, bool checkJam) {
    PlayList<NCoordinate> area(map.play, 5);
    for (NDirection dir : {NDirection::NONE, NDirection::LEFT, NDirection::RIGHT, NDirection::TOP, NDirection::BOTTOM})
        if (const auto* cell = map.GetAreaCell(co + dir); cell && (!checkJam || cell->canSpreadJam()))
            area.push_back(co + dir);
    return area;
}

Cells NMapPickeUtil::Bomb(const NEraseMap& map, NCoordinate co, bool ignoreCenter, bool isNewBomb) {
    static constexpr NCoordinate rounded[]{{0, 0},  {0, 1},   {0, -1},  {1, 0},  {-1, 0}, {1, 1},  {1, -1},
                                           {-1, 1}, {-1, -1}, {0, 2},   {0, -2}, {2, 0},  {-2, 0}, {1, 2},
                                           {1, -2}, {-1, 2},  {-1, -2}, {2, 1},  {2, -1}, {-2, 1}, {-2, -1}};
    PlayList<NCoordinate> area(map.play, 25);
    const auto add = [&](NCoordinate offset) {
        if (map.IsInArea(co + offset) && !(ignoreCenter && offset == NCoordinate::zero)) area.push_back(co + offset);
    };
    if (isNewBomb)
        for (int dy : {0, -1, -2, 1, 2})
            for (int dx = -2; dx <= 2; ++dx) add({dx, dy});
    else
        for (NCoordinate offset : rounded) add(offset);
    return area;
}

Cells NMapPickeUtil::ThreeLine(const NEraseMap& map, NCoordinate center) {
    PlayList<NCoordinate> area(map.play, 64);
    // Steps on from `co`, which itself is not looked at, until something stops the line.
    const auto row = [&](NCoordinate co, NDirection dir) {
        for (co = co + dir; map.IsInArea(co); co = co + dir) {
            const auto* cell = map.GetCell(co);
            if (!cell) continue;
            if (std::abs(co.x - center.x) > 1) area.push_back(co);
            if (cell->CheckExploreBlock()) return;
        }
    };
    const auto column = [&](NCoordinate co, NDirection dir) {
        for (; map.IsInArea(co); co = co + dir) {
            const auto* cell = map.GetCell(co);
            if (!cell) continue;
            area.push_back(co);
            if (co.y != center.y && cell->CheckExploreBlock()) return;
        }
    };
    for (int i = -1; i <= 1; ++i) {
        row({center.x, center.y + i}, NDirection::LEFT);
        row({center.x, center.y + i}, NDirection::RIGHT);
        column({center.x + i, center.y}, NDirection::TOP);
        column({center.x + i, center.y - 1}, NDirection::BOTTOM);
    }
    return area;
}

Cells NMapPickeUtil::SquareSquareArea(const NEraseMap&, NCoordinate) { return {}; }
Cells NMapPickeUtil::SuperBomb(const NEraseMap&, NCoordinate, bool) { return {}; }
Cells NMapPickeUtil::FullScreen(const NEraseMap&) { return {}; }
NPredefinedAnim::ThreeLineEdges NMapPickeUtil::GetThreeLineEdges(const NEraseMap&, Cells, NCoordinate) { return {}; }
Cells NMapPickeUtil::JamThreeLine(const NEraseMap&, NCoordinate, bool) { return {}; }
Cells NMapPickeUtil::SameLineH(const NEraseMap&, NCoordinate) { return {}; }
Cells NMapPickeUtil::SameLineV(const NEraseMap&, NCoordinate) { return {}; }
Cells NMapPickeUtil::LineCross(const NEraseMap&, NCoordinate, NCoordinate) { return {}; }
bool NMapPickeUtil::IsEdgeByDirection(const NEraseMap&, NCoordinate, NDirection) { return false; }

// Colours ---------------------------------------------------------------------------------------------------------

Cells NMapPickeUtil::SameColor(const NEraseMap&, int) { return {}; }
Cells NMapPickeUtil::MaxColor(const NEraseMap&, int&) { return {}; }
Cells NMapPickeUtil::AllPaw(const NEraseMap&) { return {}; }

// Single questions ------------------------------------------------------------------------------------------------

NEraseEnergyBombElement* NMapPickeUtil::EneryBobm(const NEraseMap& map, const NEraseElement& e) {
    const int capacity = NTableManager::GetGameConfigByID(1)->M3EnergyBombCapacity;
    NEraseEnergyBombElement *charging = nullptr, *oldest = nullptr;
    map.ForEachCell(map.currentSubArea(), [&](NCoordinate co) {
        const auto* cell = map.GetCell(co);
        auto* object = cell ? cell->Get(NElementLayer::OBJECT) : nullptr;
        if (!object || object->group() != NElementGroup::ENERGY_BOMB || object->color() != e.color()) return;
        auto* bomb = static_cast<NEraseEnergyBombElement*>(object);
        if (bomb->energy <= 0) return;
        if (cell->MsgTarget(MsgName::ENERGY_BOMB) != bomb) return;
        if (!charging && bomb->energy < capacity) charging = bomb;
        if (!oldest || bomb->id < oldest->id) oldest = bomb;
    });
    return charging ? charging : oldest;
}

bool NMapPickeUtil::IsMatchBombCenter(const NEraseMsg&, const NEraseElement&, bool) { return false; }
NEraseElement* NMapPickeUtil::GetPackingBoxCenter(NCoordinate, const NEraseMap&) { return nullptr; }
Cells NMapPickeUtil::GetPackingBoxCos(NCoordinate, const NEraseMap&) { return {}; }
NCoordinate NMapPickeUtil::GetRandomTarget(const NEraseMap&) { return {}; }
