/*
 * Tests a level for settings that do not fit together, partly from its data and partly from the
 * board. The rules about the board look at one layer of a cell at a time and compare the group of
 * the element there. SaveCheck runs six of the rules in a fixed order and answers with the message
 * of the first that fails, so later faults show up only once the earlier ones are mended.
 */
#include "devtools/bot/NEditorCheckUtils.h"

#include <algorithm>
#include <set>

#include "engine/base/Text.h"
#include "match3/model/NEraseDefine.h"
#include "match3/model/NEraseMap.h"

// Whether some cell of the board passes a test.
template <class Test>
static bool AnyCell(const NEraseMap& map, Test test) {
    for (int x = 0; x < map.width(); ++x)
        for (int y = 0; y < map.height(); ++y)
            if (const auto* cell = map.GetCell(x, y); cell && test(*cell)) return true;
    return false;
}

// An empty layer holds no group, so a cell without an element there simply answers false.
static bool Holds(const NEraseCell& cell, NElementLayer layer, NElementGroup group) {
    const auto* element = cell.Get(layer);
    return element && element->group() == group;
}

bool NMatch3Editor::NEditorCheckUtils::CheckGiftBox(const NEraseMapData& mapData, const NEraseMap& eraseMap) {
    const bool hasBox =
        AnyCell(eraseMap, [](const auto& cell) { return Holds(cell, NElementLayer::OBJECT, NElementGroup::GIFT_BOX); });
    // Without a gift box on the board the weights do not matter. With one, a single weight of 1 or
    // more is enough.
    return !hasBox || (mapData.magicBoxCreator &&
                       std::ranges::any_of(mapData.magicBoxCreator->elements, [](const auto& e) { return e.v >= 1; }));
}

bool NMatch3Editor::NEditorCheckUtils::CheckSpecialCreator(const NEraseMapData& mapData) {
    // Goes by the positions, so a special generator that no position uses is not tested. Each
    // position's `creator` must be a valid index into `creators`.
    return std::ranges::all_of(mapData.genPositions, [&mapData](const auto& position) {
        const auto& creator = mapData.creators[position.creator];
        if (creator.creatorType != CreatorType::Special) return true;
        const auto count = std::ranges::count_if(creator.elements, [](const auto& element) {
            const auto row = NTableManager::GetM3ElementByID(element.k);
            // Counts only elements with a weight other than 0 that the table knows and that are
            // not plain pieces. Plain pieces may be mixed in freely.
            return element.v && row && row->Group != NElementGroup::NORMAL;
        });
        return count >= 1 && count <= NEraseDefine::Spectial_DropCfg_Count;
    });
}

bool NMatch3Editor::NEditorCheckUtils::CheckIceberg(const NEraseMap& eraseMap) {
    return !AnyCell(eraseMap, [](const auto& cell) {
        return Holds(cell, NElementLayer::OBJECT, NElementGroup::ICEBERG) &&
               (Holds(cell, NElementLayer::SAND, NElementGroup::SAND) ||
                Holds(cell, NElementLayer::SAND, NElementGroup::JAM));
    });
}

bool NMatch3Editor::NEditorCheckUtils::CheckJam(const NEraseMapData& mapData, const NEraseMap& eraseMap) {
    return !mapData.IsJamLevel() || AnyCell(eraseMap, [](const auto& cell) {
        return Holds(cell, NElementLayer::SAND, NElementGroup::JAM) ||
               Holds(cell, NElementLayer::OBJECT, NElementGroup::JAM_BAG);
    });
}

bool NMatch3Editor::NEditorCheckUtils::CheckRope(const NEraseMapData& mapData, const NEraseMap& eraseMap,
                                                 int& ropeIndex) {
    for (const auto& rope : mapData.ropeList) {
        const auto heads = std::ranges::count_if(rope.ropeCells, [&eraseMap](NCoordinate co) {
            const auto* cell = eraseMap.GetCell(co);
            return cell && Holds(*cell, NElementLayer::ROPE, NElementGroup::ROPE_HEAD);
        });
        // Set before the test, so that after a failure it names the rope at fault. SaveCheck
        // relies on this: it reads its unset `rope` only when this function answers false.
        ropeIndex = rope.ropeIndex;
        if (heads != 1) return false;
    }
    return true;
}

// Four kinds with the lines as one (3), or five with the lines apart (4 and 5).
bool NMatch3Editor::NEditorCheckUtils::CheckHintSort(const std::string& hintSort) {
    if (hintSort.empty()) return true;
    const auto has = [&hintSort](char kind) { return hintSort.find(kind) != std::string::npos; };
    const std::set<char> kinds(hintSort.begin(), hintSort.end());
    int number;
    // Equal sizes of set and string mean that no kind appears twice. "1236" and "12456" pass in
    // any order; "12346" fails because 3 excludes 4 and 5, and "1246" because 4 and 5 must come
    // together.
    return (hintSort.size() == 4 || hintSort.size() == 5) && kinds.size() == hintSort.size() && has('1') && has('2') &&
           has('6') && ParseNumber(hintSort, number) && !(has('3') && (has('4') || has('5'))) && has('4') == has('5');
}

bool NMatch3Editor::NEditorCheckUtils::CheckTargetCount(const NEraseMapData& mapData) {
    std::set<NLvTarget> kinds;
    // The set merges goals of the same name, so three goals of two kinds still pass.
    for (const auto& target : mapData.targets) kinds.insert(target.name);
    return kinds.size() < 3;
}

std::string NMatch3Editor::NEditorCheckUtils::SaveCheck(const NEraseMapData& mapData, const NEraseMap& eraseMap) {
    int rope;
    if (!CheckGiftBox(mapData, eraseMap)) return "神秘礼盒掉落权重配置不正确,全是0";
    if (!CheckSpecialCreator(mapData))
        return Format("某个特殊掉落点的掉落的特殊元素数量不在0到{0}之间", NEraseDefine::Spectial_DropCfg_Count);
    if (!CheckIceberg(eraseMap)) return "制冰机下面有沙地或者地毯";
    if (!CheckJam(mapData, eraseMap)) return "目标中有地毯但是盘面上却没有地毯或者地毯包";
    if (!CheckRope(mapData, eraseMap, rope)) return Format("第{0}根绳子绳头数量不为1", rope);
    if (!CheckHintSort(mapData.hintSort)) return "保存关卡失败，合成道具优先级配置错误";
    return {};
}
