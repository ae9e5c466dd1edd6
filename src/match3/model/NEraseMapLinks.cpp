// The parts of the board that hang together across cells, and the order in which its paths fall.
#include <algorithm>

#include "engine/base/Contains.h"
#include "engine/base/Log.h"
#include "match3/model/EraseElements.h"
#include "match3/model/NEraseDefine.h"
#include "match3/model/NEraseMap.h"

// Stops at the first cell without a rope element, so the cells and ropes after it get no Init.
void NEraseMap::LoadRope(const NEraseMapData& data) {
    ropes = data.ropeList;
    for (const auto& rope : ropes)
        for (NCoordinate co : rope.ropeCells) {
            auto* element = dynamic_cast<NEraseRopeElement*>(GetElement(co, NElementLayer::ROPE));
            if (!element) {
                LogError("配置中有该段绳子，却找不到该段绳子的元素！");
                return;
            }
            element->Init(rope.color, ropes, *this);
        }
}

// Hands each element its chain, then lets all of them look for their neighbours. False, and one line in the log, at
// the first cell without such an element.
template <class Element>
bool NEraseMap::LoadChains(const std::vector<NEraseMapData::ButtonChainListData>& chains) {
    const auto elementAt = [this](NCoordinate co) {
        auto* element = dynamic_cast<Element*>(GetElement(co, NElementLayer::OBJECT));
        if (!element) LogError("{0} 配置中有纽带，找不到该元素", co.ToString());
        return element;
    };
    // Works chain by chain: when one chain looks for its neighbours, the chains after it have not
    // had their Init yet. A failure leaves the earlier chains set up.
    for (const auto& chain : chains) {
        for (NCoordinate co : chain.buttonChainCells) {
            auto* element = elementAt(co);
            if (!element) return false;
            element->Init(chain, *this);
        }
        // A second pass, so that every element of the chain knows its chain before the first one
        // looks around. The pointer needs no check, as the first pass has already returned on a
        // missing element.
        for (NCoordinate co : chain.buttonChainCells) elementAt(co)->updateConnectedButtonChainConnects();
    }
    return true;
}

void NEraseMap::LoadButtonChain(const NEraseMapData& data) {
    buttonChains = data.buttonChainListDatas;
    // The result is dropped because nothing here builds on the chains; LoadLampChain does depend
    // on it.
    LoadChains<NEraseButtonChainElement>(buttonChains);
}

// The cells of one chain, in groups that its connections hold together.
static void AddGroups(const NEraseMapData::ButtonChainListData& chain, std::vector<std::vector<NCoordinate>>& groups) {
    // Groups of earlier chains lie before this index and are left out of the search, so two chains
    // never merge, even when they share a cell.
    const size_t first = groups.size();
    const auto groupOf = [&](NCoordinate co) {
        return std::find_if(groups.begin() + first, groups.end(),
                            [co](const auto& group) { return Contains(group, co); });
    };
    // Connections may come in any order: A-B, C-D, B-C first give two groups, which the third
    // joins into one. The iterators are looked up anew for each connection, since adding or
    // erasing a group invalidates them. A connection inside one group changes nothing.
    for (const auto& [co1, co2] : chain.connections) {
        const auto group1 = groupOf(co1), group2 = groupOf(co2);
        if (group1 == groups.end() && group2 == groups.end()) {
            groups.push_back({co1, co2});
        } else if (group1 == groups.end()) {
            group2->push_back(co1);
        } else if (group2 == groups.end()) {
            group1->push_back(co2);
        } else if (group1 != group2) {
            group1->insert(group1->end(), group2->begin(), group2->end());
            groups.erase(group2);
        }
    }
    // A cell without any connection forms a group of its own, so each cell of the chain ends up in
    // some group.
    for (NCoordinate co : chain.buttonChainCells)
        if (groupOf(co) == groups.end()) groups.push_back({co});
}

void NEraseMap::LoadLampChain(const NEraseMapData& data) {
    lampChains = data.LampChainListDatas;
    if (!LoadChains<NEraseLampChainElement>(lampChains)) return;
    std::vector<std::vector<NCoordinate>> groups;
    // The groups are numbered across all chains: if the first chain falls into two groups, they
    // are 0 and 1, and the next chain starts at 2.
    for (const auto& chain : lampChains) AddGroups(chain, groups);
    for (size_t i = groups.size(); i-- > 0;)  // backwards: a lamp in two groups belongs to the first
        for (NCoordinate co : groups[i])
            if (auto* lamp = dynamic_cast<NEraseLampChainElement*>(GetElement(co, NElementLayer::OBJECT)))
                lamp->ChainIndex = static_cast<int>(i);
}

void NEraseMap::InitPackingBox() {
    ForEachCell([this](NCoordinate co) {
        if (auto* box = dynamic_cast<NErasePackingBoxCenter*>(GetElement(co, NElementLayer::OBJECT)))
            box->InitPackingBox(*this);
    });
}

// Cells listed without a phone element are passed over silently, and the remaining ones still get
// their line.
void NEraseMap::InitPhone(const NEraseMapData& data) {
    for (const auto& line : data.phoneList)
        for (NCoordinate co : line.phoneCells)
            if (auto* phone = dynamic_cast<NErasePhoneElement*>(GetElement(co, NElementLayer::OBJECT)))
                phone->Init(line);
}

// Drop directions and the wave along them -------------------------------------------------------------------------

// Numbers the cells downstream from each generator, so that a wave can show how a page falls. Where paths meet, the
// larger number wins.
class NEraseMap::WaveNumbers {
public:
    // Writes straight into the map's cellIndices, which must have its size before the first wave.
    // The step budget is shared by all waves of this object, 8100 on a 9 by 9 board, and Begin
    // does not refill it.
    explicit WaveNumbers(NEraseMap& map)
        : map(map), numbers(map.cellIndices), cellCount(map.width() * map.height()), steps(100 * cellCount) {}

    void Begin(NCoordinate co) {
        seen = NMapUtil<char>(map.width(), map.height(), false);
        seen.Set(co, true);
    }

    // Gives the cell its number, follows the path from it, then spreads the same number to cells
    // abreast that have the same direction, so that a row falls together. The depth limits a
    // single path, the steps limit the work of all branches.
    void Number(NCoordinate co, int number, bool isForward, int depth = 0) {
        const auto dir = map.GetCellDirection(co, true);
        seen.Set(co, true);
        // Directions can form a circle.
        if (dir == NDirection::NONE || depth > cellCount || --steps < 0) return;
        numbers.Set(co, std::max(numbers.Get(co), number));
        Next(co, dir, number, isForward, depth);
        for (NDirection side : NEraseDefine::GetCrossDirection(dir)) {
            // Collected before going on, because the recursion marks more cells as seen while it
            // runs.
            std::vector<NCoordinate> beside;
            for (NCoordinate at = co; map.GetCell(at) && map.GetCellDirection(at, true) == dir; at = at + side)
                if (!seen.Get(at)) beside.push_back(at);
            for (NCoordinate at : beside) {
                // A cell that already has this number or a larger one is not followed again, which
                // cuts off repeated branches.
                if (numbers.Get(at) >= number) continue;
                numbers.Set(at, number);
                Next(at, dir, number, isForward, depth);
            }
        }
    }

private:
    // Forward goes one cell along the direction and counts up; backward asks the map for the cell
    // that feeds this one and counts down, not below 0. Forward also stops where two cells point
    // at each other.
    void Next(NCoordinate co, NDirection dir, int number, bool isForward, int depth) {
        NEraseTopType type;
        const NCoordinate next = isForward ? co + dir : map.GetTopCoordinate(co, type, false);
        const auto nextDir = map.GetCellDirection(next, true);
        if (nextDir == NDirection::NONE || (isForward && next + nextDir == co)) return;
        Number(next, isForward ? number + 1 : std::max(number - 1, 0), isForward, depth + 1);
    }

    NEraseMap& map;
    NMapUtil<int>& numbers;
    NMapUtil<char> seen;
    // cellCount has to stay before steps, which is computed from it, as members are initialised in
    // the order of declaration.
    int cellCount, steps;
};

void NEraseMap::InitDropDirection(const NEraseMapData& data) {
    if (data.dropDirections.empty()) return;
    ForEachCell([&](NCoordinate co) {
        // The list is stored row by row: at width 9, the cell (2, 3) reads entry 29.
        const auto dir = data.dropDirections[co.x + width() * co.y];
        dropDirections.Set(co, dir);
        if (auto* cell = GetCell(co)) cell->SetDropDirection(dir);
        hasOwnDropDirections |= dir != NDirection::NONE;
    });
    if (!hasOwnDropDirections) return;

    // Every cell starts at 0, so any wave can raise it.
    cellIndices = {width(), height(), 0};
    WaveNumbers wave(*this);
    ForEachCell([&](NCoordinate co) {
        if (!IsGenPosition(co)) return;
        auto dir = GetCellDirection(co, true);
        if (dir == NDirection::NONE) dir = NDirection::BOTTOM;
        wave.Begin(co);
        // The cell that the generator drops into gets 1, not the generator's own cell.
        wave.Number(co + dir, 1, true);
    });

    // Along a straight run the numbers rise by one.
    std::vector<NCoordinate> jumps;
    // Finds where a longer path has joined a straight run: 3 followed by 7, for example. Numbering
    // back from the 7 raises the 3 to 6 and goes on upstream. The places are collected first
    // because that pass changes the numbers compared here.
    ForEachCell([&](NCoordinate co) {
        const auto* cell = GetCell(co);
        const auto* next = cell ? GetCell(co + cell->dropDirection()) : nullptr;
        if (next && next->dropDirection() == cell->dropDirection() &&
            cellIndices.Get(next->coordinate) - cellIndices.Get(co) > 1)
            jumps.push_back(next->coordinate);
    });
    for (NCoordinate co : jumps) {
        wave.Begin(co);
        // The number is read only now, as an earlier jump may have raised it.
        wave.Number(co, cellIndices.Get(co), false);
    }
}

// Gives -1 outside the numbered area, and 0 for a cell inside it that no wave has raised.
int NEraseMap::GetCellIndex(NCoordinate co) const { return cellIndices.IsInMap(co.x, co.y) ? cellIndices.Get(co) : -1; }
