// The sub-areas of a page, what they hold, and the board's part of the record of a play.

#include <algorithm>

#include "engine/base/Json.h"
#include "match3/model/EraseElements.h"
#include "match3/model/NEraseDefine.h"
#include "match3/model/NEraseMap.h"
#include "match3/model/NEraseMapExtraData.h"
#include "match3/model/NEraseRuntimeData.h"
#include "match3/model/NTargetHelper.h"
#include "tables/ConfigTables.h"
#include "tables/M3Tables.h"

// Steps play on to the next sub-area, measures and counts what an area holds, feeds collected
// pieces to decoration areas and writes the board out as JSON. The step changes state that the
// rest of the board shares: the area index moves first, then the generator positions are set up,
// and the drop state is marked dirty so that a drop tick is due. On the last area the index stays,
// but the other steps still run. The step can also raise the fork check flag, which the fork count
// lowers again after scanning the sub-area current by then. The two JSON writers walk layers and
// cells in the same order, so their entries line up.
void NEraseMap::MoveToNextArea() {
    if (!isLastArea()) ++areaIndex;
    creator.SetupAreaGenPositions();
    dropBasis.clear();
    DirtyMapDrop();
    if (play.extraData && play.extraData->HasBakeCake()) needCheckBakeCakeForkCount = true;
}

// --- Geometry ---------------------------------------------------------------------------------------------------

NRectInt NEraseMap::GetMapAreaABBox(const NMapArea& area) const {
    // The top right corner is exclusive, so no cell of the area can equal it, and low keeps that
    // value only if no cell was found.
    NCoordinate low = area.rightTop, high = area.leftBottom - NCoordinate{1, 1};
    ForEachCell(area, [&](NCoordinate co) {
        if (!IsInside(co)) return;
        low = {std::min(low.x, co.x), std::min(low.y, co.y)};
        high = {std::max(high.x, co.x), std::max(high.y, co.y)};
    });
    // An area without cells gives a box of size zero at its own corner.
    if (low == area.rightTop) return {area.leftBottom.x, area.leftBottom.y, 0, 0};
    // Both ends are inclusive here, hence the 1: cells (2,3) and (4,3) give x 2, y 3, width 3,
    // height 1.
    return {low.x, low.y, high.x - low.x + 1, high.y - low.y + 1};
}

bool NEraseMap::IsBigMapEdge(const NMapArea& area, NDirection direction) const {
    // Starts from the box around the cells rather than from the area, so empty margins don't
    // count. Only the strip one cell thick beside the box is looked at: for a box at (2,3) of size
    // 3 by 1, BOTTOM checks columns 2 to 4 of row 2.
    const NRectInt box = GetMapAreaABBox(area);
    NMapArea beyond;
    switch (direction) {
        case NDirection::LEFT:
            beyond = {box.xMin() - 1, box.yMin(), 1, box.size.y};
            break;
        case NDirection::RIGHT:
            beyond = {box.xMax(), box.yMin(), 1, box.size.y};
            break;
        case NDirection::TOP:
            beyond = {box.xMin(), box.yMax(), box.size.x, 1};
            break;
        case NDirection::BOTTOM:
            beyond = {box.xMin(), box.yMin() - 1, box.size.x, 1};
            break;
        default:
            return true;
    }
    bool isEdge = true;
    ForEachCell(beyond, [&](NCoordinate co) { isEdge &= !IsInside(co); });
    return isEdge;
}

// --- Counts -----------------------------------------------------------------------------------------------------

bool NEraseMap::HaveElement(NElementName name, int index) const {
    const auto row = NTableManager::GetM3ElementByID(name);
    if (!row) return false;
    // An index outside the list, such as -1, means the whole page.
    const bool isArea = index >= 0 && index < static_cast<int>(subAreas.size());
    bool isThere = false;
    ForEachCell(isArea ? subAreas[index] : NEraseDefine::WHOLE_PAGE, [&](NCoordinate co) {
        const auto* element = GetElement(co, row->Layer);
        isThere |= element && element->name() == name;
    });
    return isThere;
}

int NEraseMap::CountTargetInMapArea(const NMapArea& area, NLvTarget target) const {
    return NEraseDefine::CountTargetInMap(*this, NTargetHelper::GetTargetLayer(target), target, area);
}

int NEraseMap::CountCellWithSpreadSandInMapArea(const NMapArea& area) const {
    return NEraseDefine::CountCellWithSpreadSandInMap(*this, area);
}

int NEraseMap::CountCellWithPurpleFlowerInMapArea(const NMapArea& area) const {
    return NEraseDefine::CountCellWithPurpleFlowerInMap(*this, area);
}

int NEraseMap::CountCellWithLampChainInMapArea(const NMapArea& area) const {
    return NEraseDefine::CountCellWithLampChainInMap(*this, area);
}

int NEraseMap::CountCellWithoutJamInMap(const NMapArea& area) const {
    int count = 0;
    ForEachCell(area, [&](NCoordinate co) {
        const auto* cell = GetCell(co, false);  // what a decoration area hides needs jam too
        count += cell && !cell->hasJam();
    });
    return count;
}

// --- Upkeep after a response ------------------------------------------------------------------------------------

void NEraseMap::CollectElementForDecorationArea(NElementName name) {
    // The first area in list order that takes the target ends the search, so one offer counts in
    // at most one area.
    const auto offer = [this](NDecorationAreaTarget target) {
        for (auto& area : decorationAreaList)
            if (area.IncreaseTarget(target)) return;
    };
    const auto target = NTargetHelper::GetDecorateTarget(name);
    offer(target);
    // A special booster is offered a second time under the general target, so one piece can count
    // twice, even in two different areas.
    if (NEraseDefine::IsSpecialBoosterTargetOfDecorationArea(target)) offer(NDecorationAreaTarget::ANY_SPECIAL);
}

void NEraseMap::UpdatePackingBoxHasBorder() {
    ForEachCell([this](NCoordinate co) {
        auto* object = GetElement(co, NElementLayer::OBJECT, NCellShape::CENTER, false);
        if (!object || object->group() != NElementGroup::PACKING_BOX_CENTER) return;
        if (auto* center = dynamic_cast<NErasePackingBoxCenter*>(object)) center->UpdateBorderCount(*this);
    });
}

void NEraseMap::CheckBakeCakeCount(const NEraseRuntimeData& runtime) {
    // Lowered before the early returns, so one change of sub-area leads to one check whatever its
    // outcome.
    needCheckBakeCakeForkCount = false;
    if (play.extraData && !play.extraData->HasBakeCake()) return;
    constexpr int spare = 5, most = 20;
    const int wanted = NTableManager::GetGameConfigByID(1)->BakeCakeKnifeNum;
    if (wanted <= runtime.bakeCakeForkCount) return;
    int onBoard = 0;
    ForEachCell(currentSubArea(), [&](NCoordinate co) {
        const auto* object = GetElement(co, NElementLayer::OBJECT);
        // A piece counts only at its own coordinate, so one that is found from several cells is
        // counted once.
        onBoard += object && object->coordinate == co && object->param == NEraseDefine::bakeCakeForkElePara;
    });
    // Shifts the number by how far the forks on the board and those collected lie above or below
    // wanted plus spare. With 3 on the board, 4 collected, 8 wanted and a number of 10, 7 stands
    // against 13, so 10 drops to 4.
    bakeCakeImgNum = std::clamp(onBoard + runtime.bakeCakeForkCount + bakeCakeImgNum - wanted - spare, 0, most);
}

// --- The record of a play ---------------------------------------------------------------------------------------

JsonNode NEraseMap::SerializeBaseMap() const {
    // Holes are looked up from exit to entrance, so a cell can't tell by itself that it is an
    // entrance; they are gathered beforehand.
    std::vector<NCoordinate> entrances;
    ForEachCell([&](NCoordinate co) {
        if (NCoordinate entrance; GetHoleHead(co, entrance)) entrances.push_back(entrance);
    });
    // The first match wins: a generator that is also an entrance is CREATE, and a cell that is
    // both entrance and exit is TRANS_IN.
    const auto kind = [&](NCoordinate co) {
        if (!IsInside(co)) return IsAirCell(co) ? "AIR" : "NULL";
        if (IsGenPosition(co)) return "CREATE";
        if (std::ranges::count(entrances, co)) return "TRANS_IN";
        NCoordinate entrance;
        return GetHoleHead(co, entrance) ? "TRANS_OUT" : "COMMON";
    };

    JsonNode cells = JsonNode::Array();
    // Rows run from the bottom up. On a 9 by 9 page, layer 1, x 2, y 3 lands at index (9 + 3) * 9
    // + 2 = 110.
    for (size_t layer = 0; layer < layers.size(); ++layer)  // the same grid for each layer in use
        for (int y = 0; y < height(); ++y)
            for (int x = 0; x < width(); ++x) cells.Add(kind({x, y}));
    JsonNode json = JsonNode::Object();
    json.Add("width", width());
    json.Add("height", height());
    json.Add("cells", std::move(cells));
    return json;
}

JsonNode NEraseMap::SerializeRuntime() const {
    JsonNode json = JsonNode::Array();
    for (const NElementLayer layer : layers) {
        JsonNode items = JsonNode::Array(), params = JsonNode::Array();
        for (int y = 0; y < height(); ++y) {
            for (int x = 0; x < width(); ++x) {
                const auto* cell = GetCell(x, y);
                const auto* element = cell ? cell->Get(layer) : nullptr;
                // EMPTY is a cell with nothing on this layer, NULL a place without a cell. Both
                // still add an item and an empty param, which keeps the two arrays the same length
                // and in step.
                items.Add(element ? ToText(element->name()) : cell ? "EMPTY" : "NULL");
                params.Add(element ? element->runtimeParam() : "");
            }
        }
        JsonNode entry = JsonNode::Object();
        entry.Add("type", ToText(layer));
        entry.Add("items", std::move(items));
        entry.Add("params", std::move(params));
        json.Add(std::move(entry));
    }
    return json;
}
