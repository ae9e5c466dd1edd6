// The way of the board into a level's record and back.
#include <numeric>

#include "devtools/editor/EditorError.h"
#include "devtools/editor/NEditorEraseMap.h"
#include "engine/base/Contains.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "match3/model/EraseElements.h"
#include "match3/model/NEraseDefine.h"
#include "match3/model/NTargetHelper.h"

namespace NMatch3Editor {

// Some steps empty their part of the record first, but generators, layers, ropes, chains, phones
// and targets are appended, so these expect a record without them. The targets are written in the
// order common, booster, collection. The flower count needs the drop limits, which no step here
// fills in, to be in the record beforehand.
bool NEditorEraseMap::Save(NEraseMapData& record) {
    SaveDropDirection(record);
    SaveGen(record);
    SaveLayers(record);
    SaveBamboo(record);
    SavePrePlacedElements(record);
    SaveDiffcultyCfgs(record);
    SaveRope(record);
    SaveChains<NEraseButtonChainElement>(_buttonChainListDatas, record.buttonChainListDatas);
    SaveChains<NEraseLampChainElement>(_lampChainListDatas, record.LampChainListDatas);
    SaveSubArea(record);
    SavePhone(record);
    SaveCommonTargets(record);
    SaveBoosterTargets(record);
    SaveCollectionTarget(record);
    SaveLimitRandomNormalConfigArr(record);
    return true;
}

// LoadLayers has to come before the ropes, chains and phones, which look up their elements on the
// board, and before LoadCommonTarget, which compares saved counts with what lies there. Elements
// that cannot be made and ropes that lack an element are logged, and the method still returns
// true.
bool NEditorEraseMap::Load(const NEraseMapData& record) {
    LoadDropDirection(record);
    LoadGen(record);
    LoadLayers(record);
    LoadBamboo(record);
    LoadPrePlacedElements(record);
    LoadDifficultyCfgs(record);
    LoadRope(record);
    LoadChains<NEraseButtonChainElement>(record.buttonChainListDatas, _buttonChainListDatas,
                                         "配置中有纽带，找不到该元素");
    LoadChains<NEraseLampChainElement>(record.LampChainListDatas, _lampChainListDatas, "配置中有灯链，找不到该元素");
    LoadSubArea(record);
    LoadPhone(record);
    LoadCommonTarget(record);
    LoadCollectionTarget(record);
    InitPackingBox();
    LoadLimitRandomNormalConfigArr(record);
    return true;
}

// Cells -------------------------------------------------------------------------------------------------------------

void NEditorEraseMap::SaveDropDirection(NEraseMapData& record) const {
    record.dropDirections.resize(static_cast<size_t>(width()) * height());
    // Cells are stored row after row, at x + y * width: on a board 9 wide, cell (2, 3) lands at 2
    // + 27 = 29. The layers and walls use the same index.
    ForEachCell([&](NCoordinate co) { record.dropDirections[co.x + co.y * width()] = dropDirections.Get(co); });
}

void NEditorEraseMap::LoadDropDirection(const NEraseMapData& record) {
    if (record.dropDirections.empty()) return;
    ForEachCell([&](NCoordinate co) { SetDropDirection(co, record.dropDirections[co.x + co.y * width()]); });
}

void NEditorEraseMap::SaveGen(NEraseMapData& record) const {
    ForEachCell([&](NCoordinate co) {
        const auto info = GetExtraInfo(co);
        if (!info) return;
        if (info->dropIndex != -1) record.genPositions.push_back({co.x, co.y, info->dropIndex});
        if (info->collectionDrop) record.collectionTarget.genPos.push_back(co);
        if (info->collectPoint) record.collectionTarget.collectPos.push_back(co);
    });
}

void NEditorEraseMap::LoadGen(const NEraseMapData& record) {
    // The stored index must belong to a creator in this record: at() throws when it does not, and
    // the type that SetDrop needs is taken from there.
    for (const auto& [x, y, creator] : record.genPositions)
        SetDrop({x, y}, creator, record.creators.at(creator).creatorType);
    for (const NCoordinate co : record.collectionTarget.genPos) SetCollectionDrop(co, true);
    for (const NCoordinate co : record.collectionTarget.collectPos) SetCollectPoint(co, true);
}

void NEditorEraseMap::SaveLayers(NEraseMapData& record) const {
    // Walks the enumerators by number from FLAP to SAND, so their order decides what is saved: a
    // layer placed outside this range would be left out.
    for (auto layer = NElementLayer::FLAP; layer <= NElementLayer::SAND;
         layer = static_cast<NElementLayer>(static_cast<int>(layer) + 1)) {
        const size_t cells = static_cast<size_t>(width()) * height();
        NEraseMapData::LayerData data{layer, std::vector(cells, NElementName::EMPTY), std::vector<std::string>(cells)};
        bool hasAny = false, hasParam = false;
        ForEachCell([&](NCoordinate co) {
            const size_t index = co.x + co.y * width();
            const auto* cell = GetCell(co);
            // A hole in the board is marked NULL_, while a cell without an element stays EMPTY.
            // LoadLayers reads this mark in the OBJECT layer and removes the cell.
            if (!cell) data.elements[index] = NElementName::NULL_;
            for (const auto shape : {NCellShape::CENTER, NCellShape::WEST, NCellShape::SOUTH}) {
                const auto* element = cell ? cell->Get(layer, shape) : nullptr;
                if (!element) continue;
                hasAny = true;
                hasParam |= !element->param.empty();
                if (shape != NCellShape::CENTER) continue;
                data.elements[index] = element->name();
                data.eleParams[index] = element->param;
            }
        });
        if (!hasParam) data.eleParams.clear();
        if (hasAny) record.layers.push_back(std::move(data));
    }
}

void NEditorEraseMap::LoadLayers(const NEraseMapData& record) {
    for (const auto& layer : record.layers)
        ForEachCell([&](NCoordinate co) {
            const size_t index = co.x + co.y * width();
            const auto name = layer.elements[index];
            const bool isObject = layer.layer == NElementLayer::OBJECT;
            if (isObject && name == NElementName::NULL_) return RemoveCell(co);
            // Outside the OBJECT layer just fixed elements are made, so the filler names there are
            // passed over. A place that is already taken in this layer keeps its element: the
            // first one wins.
            if ((!isObject && !NEraseDefine::IsFixedElement(name)) || GetElement(co, layer.layer)) return;
            if (auto* element = Create(co, name, layer.Param(index)))
                Put(*element);
            else
                LogError("There is no element {0}", ToText(name));
        });
}

void NEditorEraseMap::SaveBamboo(NEraseMapData& record) const {
    std::vector<bool> horizontal(static_cast<size_t>(width()) * height()), vertical = horizontal;
    ForEachCell([&](NCoordinate co) {
        horizontal[co.x + co.y * width()] = bambooHList.Get(co);
        vertical[co.x + co.y * width()] = bambooVList.Get(co);
    });
    // Without a wall nothing is written, and LoadBamboo takes an empty list as nothing to do. With
    // a single horizontal wall both lists are written, the vertical one full of false.
    if (!Contains(horizontal, true) && !Contains(vertical, true)) return;
    record.bambooHList = std::move(horizontal);
    record.bambooVList = std::move(vertical);
}

void NEditorEraseMap::LoadBamboo(const NEraseMapData& record) {
    const auto load = [&](const std::vector<bool>& walls, bool isHorizontal) {
        if (walls.empty()) return;
        ForEachCell([&](NCoordinate co) { SetBamboo(co, isHorizontal, walls[co.x + co.y * width()]); });
    };
    load(record.bambooHList, true);
    load(record.bambooVList, false);
}

void NEditorEraseMap::SavePrePlacedElements(NEraseMapData& record) const {
    record.prePlacedElement.clear();
    for (int x = 0; x < width(); ++x) {
        // A column without items still gets an entry, because the position in the list is the
        // column number when loading.
        auto& [elements, params] = record.prePlacedElement.emplace_back();
        for (int i = 0; const auto* element = _prePlacedItems.Get(x, i); ++i) {
            elements.push_back(element->name());
            params.emplace_back(element->param);
        }
    }
}

void NEditorEraseMap::LoadPrePlacedElements(const NEraseMapData& record) {
    for (int x = 0; x < std::min(width(), static_cast<int>(record.prePlacedElement.size())); ++x) {
        const auto& [elements, params] = record.prePlacedElement[x];
        // These items are placed above the board: with a height of 9, item 0 goes to row 9 and
        // item 2 to row 11. A missing parameter becomes empty text.
        for (size_t i = 0; i < elements.size(); ++i)
            SetPrePlacedElememt({x, height() + static_cast<int>(i)}, elements[i], i < params.size() ? params[i] : "");
    }
}

void NEditorEraseMap::SaveSubArea(NEraseMapData& record) const {
    record.subAreas.clear();
    for (const auto& area : _subAreaCfgs) record.subAreas.push_back({area.basePoint});
    const bool isBig = HasSubArea();
    record.basePoint = isBig ? _basePoint : NCoordinate::zero;
    record.subAreaWidth = isBig ? _subAreaWidth : width();
    record.subAreaHeight = isBig ? _subAreaHeight : height();
}

void NEditorEraseMap::LoadSubArea(const NEraseMapData& record) {
    _subAreaCfgs.clear();
    for (const auto& area : record.subAreas) _subAreaCfgs.push_back({area.basePoint});
    _basePoint = record.basePoint;
    // A size below 1 falls back to the size of the whole board: subAreaWidth 0 on a board 12 wide
    // gives 12.
    SetSubAreaSize(record.subAreaWidth < 1 ? record.width : record.subAreaWidth,
                   record.subAreaHeight < 1 ? record.height : record.subAreaHeight);
}

// What hangs together -----------------------------------------------------------------------------------------------

void NEditorEraseMap::SaveRope(NEraseMapData& record) const {
    // The loop works on copies, so erasing cells here leaves the editor's own ropes as they are. A
    // rope with no cell left is not written.
    for (auto rope : _ropeList) {  // without what was painted over
        std::erase_if(rope.ropeCells, [this](NCoordinate co) { return !GetElement(co, NElementLayer::ROPE); });
        if (!rope.ropeCells.empty()) record.ropeList.push_back(std::move(rope));
    }
}

void NEditorEraseMap::LoadRope(const NEraseMapData& record) {
    const auto elementAt = [this](NCoordinate co) {
        return dynamic_cast<NEraseRopeElement*>(GetElement(co, NElementLayer::ROPE));
    };
    for (const auto& rope : record.ropeList) {
        // The first rope that lacks an element ends the loop: if the second of three is broken,
        // just the first is kept.
        if (!std::ranges::all_of(rope.ropeCells, elementAt)) {
            LogError("配置中有该段绳子，却找不到该段绳子的元素！");
            break;
        }
        _ropeList.push_back(rope);
    }
    // Done in a second loop, because Init is handed the whole list and should find it complete.
    // The pointers are used without a test, since the ropes added above have passed the check for
    // their elements.
    for (const auto& rope : _ropeList)
        for (const NCoordinate co : rope.ropeCells) elementAt(co)->Init(rope.color, _ropeList, *this);
}

template <class Element>
void NEditorEraseMap::SaveChains(const ChainList& chains, ChainList& record) const {
    for (const auto& chain : chains) {
        NEraseMapData::ButtonChainListData saved{chain.buttonChainListIndex, chain.color, {}, {}};
        // The chain may still name cells that were painted over, or list a cell twice; what stays
        // is the first mention of a cell whose object is still an Element.
        for (const NCoordinate co : chain.buttonChainCells)
            if (dynamic_cast<const Element*>(GetElement(co, NElementLayer::OBJECT)) &&
                !Contains(saved.buttonChainCells, co))
                saved.buttonChainCells.push_back(co);
        for (const auto& link : chain.connections)
            if (!Contains(saved.connections, link)) saved.connections.push_back(link);
        saved.DelateConnectionsNotUsed();
        if (!saved.buttonChainCells.empty()) record.push_back(std::move(saved));
    }
}

template <class Element>
void NEditorEraseMap::LoadChains(const ChainList& record, ChainList& chains, std::string_view problem) {
    chains = record;  // elements point into it
    const auto forEach = [&](const auto& chain, auto action) {
        for (const NCoordinate co : chain.buttonChainCells)
            if (auto* element = dynamic_cast<Element*>(GetElement(co, NElementLayer::OBJECT)))
                action(*element);
            else
                LogError("{0} {1}", co.ToString(), problem);
    };
    for (const auto& chain : chains) {
        // The whole chain is set up before the first connection is updated, so no element is
        // updated while another of its chain still lacks its Init. A cell without a fitting
        // element is logged and passed over.
        forEach(chain, [&](Element& element) { element.Init(chain, *this); });
        forEach(chain, [](Element& element) { element.updateConnectedButtonChainConnects(); });
    }
}

void NEditorEraseMap::SavePhone(NEraseMapData& record) const {
    for (const auto& line : PhoneLines()) {
        auto& data = record.phoneList.emplace_back();
        // The first phone gives the number of the line and the last one its preceding line, so a
        // line must hold at least one phone. The order of the cells is kept, as LoadPhone derives
        // each phone's place from it.
        data.phoneIndex = line[0]->phoneIndex;
        data.preIndex = line.back()->prePhoneIndex;
        for (const auto* phone : line) data.phoneCells.push_back(phone->coordinate);
    }
}

void NEditorEraseMap::LoadPhone(const NEraseMapData& record) {
    for (const auto& line : record.phoneList)
        for (size_t i = 0; i < line.phoneCells.size(); ++i)
            if (auto* phone =
                    dynamic_cast<NErasePhoneElement*>(GetElement(line.phoneCells[i], NElementLayer::OBJECT))) {
                // The position in the list becomes the place in the line: the third cell gets 2.
                // Cells without a phone are skipped but still count.
                phone->InitForEditor(line.phoneIndex, static_cast<float>(i));
                phone->prePhoneIndex = line.preIndex;
            }
}

// Difficulty --------------------------------------------------------------------------------------------------------

void NEditorEraseMap::SaveDiffcultyCfgs(NEraseMapData& record) const {
    record.difficultyConfig.clear();
    for (const auto& cfg : _difficultyCfgs) {
        auto& data = record.difficultyConfig.emplace_back();
        data.playCount = cfg.count;
        for (const auto* element : cfg.elements)
            data.elements.push_back({element->coordinate.x, element->coordinate.y, element->name()});
        // Creators are matched by position when loading, so an empty one between two others must
        // stay. Empty ones at the end are cut off: of used, empty, used, empty the first three are
        // saved.
        for (const auto& point : cfg.creators) {
            auto& creator = data.creators.emplace_back();
            creator.creatorType = point.type;
            for (const auto& item : point.cfg)
                if (const int weight = ToNumber(item.weight); weight > 0)
                    creator.elements.push_back({item.type, weight});
        }
        while (!data.creators.empty() && data.creators.back().elements.empty()) data.creators.pop_back();
    }
}

void NEditorEraseMap::LoadDifficultyCfgs(const NEraseMapData& record) {
    _difficultyCfgs.clear();
    for (int index = 0; const auto& data : record.difficultyConfig) {
        auto& cfg = _difficultyCfgs.emplace_back();
        cfg.count = data.playCount;
        for (const auto& [x, y, name] : data.elements) SetDifficultyElement(index, {x, y}, name);
        // The record just fills in weights for items that exist already: each weight is first "0"
        // and then replaced if the record has a pair for that type. Weights and creators left out
        // when saving thus come back as "0".
        for (size_t i = 0; i < cfg.creators.size(); ++i)
            for (auto& item : cfg.creators[i].cfg) {
                item.weight = "0";
                if (i < data.creators.size())
                    for (const auto& [name, weight] : data.creators[i].elements)
                        if (name == item.type) item.weight = NumberText(weight);
            }
        ++index;
    }
}

void NEditorEraseMap::SaveLimitRandomNormalConfigArr(NEraseMapData& record) {
    constexpr int count = NEraseDefine::MAX_LIMITED_RANDOM_NORMAL_NUM;
    _LimitedRandomUsed.clear();
    record.LimitRandomNormalUsed.resize(count);
    // Values count from 1 while the array counts from 0, hence value - 1 in the sort. The sort is
    // stable: with just three values that allow 3, 1 and 3 colours, the order becomes 2, 1, 3.
    std::iota(record.LimitRandomNormalUsed.begin(), record.LimitRandomNormalUsed.end(), 1);
    // The fewer colours a value may have, the sooner it chooses.
    std::ranges::stable_sort(record.LimitRandomNormalUsed, {}, [this](int value) {
        return std::ranges::count_if(_LimitedRandomConfigArr[value - 1], [](int weight) { return weight > 0; });
    });
    // One count serves for values and colours, so the table is square. It is stored colour by
    // colour: with a count of 6, value index 2 and colour 1 land at 2 + 6 * 1 = 8. The loader has
    // to use the same formula.
    record.LimitRandomNormalConfig.resize(count * count);
    for (int value = 0; value < count; ++value)
        for (int colour = 0; colour < count; ++colour)
            record.LimitRandomNormalConfig[value + count * colour] = _LimitedRandomConfigArr[value][colour];
}

void NEditorEraseMap::LoadLimitRandomNormalConfigArr(const NEraseMapData& record) {
    constexpr int count = NEraseDefine::MAX_LIMITED_RANDOM_NORMAL_NUM;
    if (!record.LimitRandomNormalConfig.empty())
        for (int value = 0; value < count; ++value)
            for (int colour = 0; colour < count; ++colour)
                _LimitedRandomConfigArr[value][colour] = record.LimitRandomNormalConfig[value + count * colour];
    _LimitedRandomUsed = record.LimitRandomNormalUsed;
}

// Goals -------------------------------------------------------------------------------------------------------------

static int Count(const std::string& typed) {  // what is no number counts as 0
    int count = 0;
    ParseNumber(typed, count);
    return count;
}

int NEditorEraseMap::CountOnBoard(const NEraseMapData& record, NLvTarget target) const {
    switch (target) {
        case NLvTarget::SAND:
            return NEraseDefine::CountCellWithSandInMap(*this);
        case NLvTarget::SPREAD_SAND:
            return NEraseDefine::CountCellWithSpreadSandInMap(*this);
        case NLvTarget::JAM:
            return CountCellWithoutJamInMap();
        case NLvTarget::FLOWER_GROUND: {
            // Flowers still to fall count too: a limit of 3 in total adds 3 times
            // PURPLE_FLOWER_TO_FLOWER to those on the board.
            int count = NEraseDefine::CountCellWithPurpleFlowerInMap(*this);
            for (const auto& limit : record.dropElementCountConfig)  // those that fall in
                if (limit.elementGroupName == "PURPLE_FLOWER")
                    count += NEraseDefine::PURPLE_FLOWER_TO_FLOWER * limit.total;
            return count;
        }
        default:
            return CountTargetInMap(NTargetHelper::GetTargetLayer(target), target);
    }
}

void NEditorEraseMap::SaveCommonTargets(NEraseMapData& record) const {
    const auto add = [&](NLvTarget target, const std::string& typed, bool isAuto) {
        const int count = isAuto ? CountTargetInMap(NTargetHelper::GetTargetLayer(target), target) : Count(typed);
        record.targets.push_back({target, count, isAuto});
    };
    const EditorTargetMenu& menu = _levelTargets;
    for (const auto& item : menu.normalTargets.items)
        if (item.selected) add(item.id, item.value, false);
    if (menu.breadTarget.selected) add(NLvTarget::BREAD, menu.breadTarget.value, false);
    if (menu.conchTarget.selected) add(NLvTarget::CONCH, menu.conchTarget.value, menu.conchAuto);
    // The word auto in the value is the switch here, and LoadCommonTarget puts the same word back,
    // so both have to agree on it.
    for (const auto& item : menu.specificCountTarget.items)
        if (item.selected) add(item.id, item.value, item.value == "auto");
    for (const auto& item : menu.specialTarget.items)
        if (item.selected)
            record.targets.push_back({item.id, item.given ? *item.given : CountOnBoard(record, item.id)});
}

void NEditorEraseMap::SaveBoosterTargets(NEraseMapData& record) const {
    if (!_levelTargets.boosterTargetGroup) return;
    const int count = ToNumber(_levelTargets.boosterTargetCount);
    std::vector<NLvTarget> chosen;
    std::vector<NEraseMapData::Target> apart;  // in the file each may be a goal of its own
    for (const auto& item : _levelTargets.boosterTarget.items) {
        if (!item.selected) continue;
        // A value that is not empty asks for two of the same kind swapped together: the item is
        // written as both halves of the swap, and the method ends without looking at the others.
        if (!item.value.empty()) {  // with its like
            record.specialSwapTarget = {item.id, item.id, count};
            return;
        }
        chosen.push_back(item.id);
        if (item.given) apart.push_back({item.id, *item.given});
    }
    // Several chosen kinds become goals of their own when each brought its count from the record;
    // if one lacks it, the first two form a swap with the shared count. A single kind uses the
    // shared count, not its given one, and no kind at all means ANY_SPECIAL.
    if (chosen.size() > 1 && apart.size() == chosen.size())
        record.targets.insert(record.targets.end(), apart.begin(), apart.end());
    else if (chosen.size() > 1)
        record.specialSwapTarget = {chosen[0], chosen[1], count};
    else
        record.targets.push_back({chosen.empty() ? NLvTarget::ANY_SPECIAL : chosen[0], count});
}

void NEditorEraseMap::SaveCollectionTarget(NEraseMapData& record) const {
    // The binding goes by position, so these names hold as long as the order of the fields stays
    // the same; LoadCollectionTarget uses the fields by name.
    const auto& [total, min, first, second, third, isSelected] = _collectionTargets;
    auto& data = record.collectionTarget;
    data.isTarget = isSelected;
    if (!isSelected) return;
    data.total = ToNumber(total);
    data.min = ToNumber(min);
    record.targets.push_back({NLvTarget::COLLECTION, data.total});
    data.elements.clear();
    if (first) data.elements.push_back(NElementName::COLLECTION1);
    if (second) data.elements.push_back(NElementName::COLLECTION2);
    if (third) data.elements.push_back(NElementName::COLLECTION3);
}

void NEditorEraseMap::LoadCommonTarget(const NEraseMapData& record) {
    auto& menu = _levelTargets;
    menu = {};
    const auto clear = [](TargetList& list, const char* value) {
        for (auto& item : list.items) {
            item.Select(false);
            if (value) item.value = value;
        }
    };
    clear(menu.normalTargets, nullptr);
    clear(menu.specificCountTarget, "auto");
    clear(menu.specialTarget, "");
    clear(menu.boosterTarget, "");
    menu.normalTargetGroup = false;

    const auto find = [](TargetList& list, NLvTarget target) -> TargetList::Item* {
        const auto item = std::ranges::find(list.items, target, &TargetList::Item::id);
        return item == list.items.end() ? nullptr : &*item;
    };
    const auto openBoosters = [&](int count) {
        menu.boosterTargetGroup = true;
        menu.boosterTargetCount = NumberText(count);
    };
    for (const auto& [target, count, isAuto] : record.targets) {
        const auto choose = [&, text = isAuto ? "auto" : NumberText(count)](TargetList::Item& item) {
            item.selected = true;
            item.value = text;
        };
        if (auto* item = find(menu.specificCountTarget, target)) choose(*item);
        // given stays empty when the saved count equals the board's, so SaveCommonTargets counts
        // anew after later edits: a saved 12 with 12 on the board follows the board, a saved 10
        // stays 10.
        if (auto* item = find(menu.specialTarget, target)) {
            item->selected = true;
            // Some of it falls in, or the designer wants less than there is.
            if (count != CountOnBoard(record, target)) item->given = count;
        }
        if (auto* item = find(menu.normalTargets, target)) {
            choose(*item);
            menu.normalTargetGroup = true;
        }
        if (target == NLvTarget::ANY_SPECIAL) openBoosters(count);
        // The count goes into the item and into the shared field, since SaveBoosterTargets reads
        // the first for several goals and the second for a single one.
        if (auto* item = find(menu.boosterTarget, target)) {
            item->selected = true;
            item->given = count;
            openBoosters(count);
        }
        if (target == NLvTarget::BREAD) choose(menu.breadTarget);
        if (target == NLvTarget::CONCH) {
            choose(menu.conchTarget);
            menu.conchAuto = isAuto;
            menu.conchManual = !isAuto;
        }
    }
    const auto& swap = record.specialSwapTarget;
    if (swap.specialElement1 == NLvTarget::NULL_ || swap.specialElement2 == NLvTarget::NULL_) return;
    openBoosters(swap.count);
    for (const auto target : {swap.specialElement1, swap.specialElement2})
        if (auto* item = find(menu.boosterTarget, target)) {
            // With the same kind twice, the first pass selects the item and the second finds it
            // selected and sets the value, which SaveBoosterTargets reads as a pair of equals. Two
            // different kinds not chosen before are just selected.
            if (item->selected) item->value = "true";
            item->selected = true;
        }
}

// Items may be collected that lie on the board from the start, and none fall in.
void NEditorEraseMap::LoadCollectionTarget(const NEraseMapData& record) {
    const auto& data = record.collectionTarget;
    const auto goal = std::ranges::find(record.targets, NLvTarget::COLLECTION, &NEraseMapData::Target::name);
    _collectionTargets = {};
    _collectionTargets.selected = data.isTarget || goal != record.targets.end();
    if (!_collectionTargets.selected) return;
    _collectionTargets.collection1 = Contains(data.elements, NElementName::COLLECTION1);
    _collectionTargets.collection2 = Contains(data.elements, NElementName::COLLECTION2);
    _collectionTargets.collection3 = Contains(data.elements, NElementName::COLLECTION3);
    _collectionTargets.min = NumberText(data.min);
    // Without the flag the selection came from the goal, so goal is valid here and supplies the
    // count.
    _collectionTargets.total = NumberText(data.isTarget ? data.total : goal->count);
}

}  // namespace NMatch3Editor
