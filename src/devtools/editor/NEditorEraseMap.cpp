/*
 * Keeps the board under edit. Cells and layers belong to NEraseMapBase; marks of cells, elements
 * waiting above the board, ropes, chains, difficulties and goals lie beside them in grids and
 * lists sized or emptied by InitMap, which therefore comes first. Create makes an element without
 * placing it, and Put or one of the lists then takes it up. Ropes and chains are lists of
 * coordinates apart from the elements in the cells, so changing one side leaves the other as it
 * was, and callers keep both in step. ResizeMap touches nearly all of this: it drops what would
 * stick out, notes the rest, builds new cells and fills them again.
 */
#include "devtools/editor/NEditorEraseMap.h"

#include "engine/base/Contains.h"
#include "match3/model/EraseElements.h"
#include "match3/model/NEraseDefine.h"
#include "match3/view/elements/NEraseElementView.h"

namespace NMatch3Editor {

// IsInitCfg looks at count and elements but not at creators, so a fresh configuration still counts
// as untouched although it has these.
NEditorEraseMap::NEditorDifficultyCfg::NEditorDifficultyCfg() {
    for (int i = 0; i < NEraseDefine::Default_Drop_COUNT; ++i)
        creators.push_back(GetCreatorPoint(CreatorType::Default, i > 0));
}

// Starts an empty level. The base point and the size of the sub-areas are not reset here;
// SetBasePoint and SetSubAreaSize change them.
void NEditorEraseMap::InitMap(int w, int h) {
    NEraseMapBase::InitMap(w, h);
    _levelTargets = {};
    _collectionTargets = {};
    _extraInfos = {w, h, {}};
    _prePlacedItems = {w, h, nullptr};
    _difficultyCfgs.clear();
    _ropeList.clear();
    _subAreaCfgs.clear();
    _buttonChainListDatas.clear();
    _lampChainListDatas.clear();
    // Equal weights: no colour is preferred until a panel changes one.
    for (auto& weights : _LimitedRandomConfigArr) weights.fill(1);
    _LimitedRandomUsed.clear();
}

void NEditorEraseMap::SetSubAreaSize(int w, int h) {
    _subAreaWidth = w;
    _subAreaHeight = h;
}

NEraseElement* NEditorEraseMap::Create(NCoordinate co, NElementName name, std::string_view param, NCellShape shape) {
    // Callers have to expect null: PutNew then leaves the cell as it is, while SetPrePlacedElememt
    // empties the slot.
    if (!NTableManager::GetM3ElementByID(name)) return nullptr;
    auto* element = NEraseElementFactory::Create(play, name, play.Keep(param), shape);
    element->SetCoordinate(co);
    return element;
}

void NEditorEraseMap::Put(NEraseElement& element) {
    for (const NCoordinate co : element.GetCoordinates()) SetElement(co, element, false);
}

// Lists lower layers first, and within a layer the centre before the west and south edges. Layer 0
// is left out. An element that covers several cells turns up for each of them.
std::vector<NEraseElement*> NEditorEraseMap::ElementsAt(NCoordinate co) const {
    std::vector<NEraseElement*> elements;
    for (int layer = 1; layer < static_cast<int>(NElementLayer::COUNT); ++layer)
        for (const auto shape : {NCellShape::CENTER, NCellShape::WEST, NCellShape::SOUTH})
            if (auto* element = GetElement(co, static_cast<NElementLayer>(layer), shape)) elements.push_back(element);
    return elements;
}

// Size --------------------------------------------------------------------------------------------------------------

// What hangs together across cells goes as a whole, apart from chains: each piece of one stands for itself.
void NEditorEraseMap::RemoveWhatReachesOutside(int w, int h) {
    const auto isOutside = [w, h](NCoordinate co) { return !co.IsInBox(w, h); };
    const auto leaving = std::ranges::stable_partition(
        _ropeList, [&](const auto& rope) { return std::ranges::none_of(rope.ropeCells, isOutside); });
    // A copy, because `leaving` is only a view into _ropeList and ends with the erase below.
    const std::vector<NEraseMapData::RopeData> gone(leaving.begin(), leaving.end());
    _ropeList.erase(leaving.begin(), leaving.end());
    // Ropes may share a cell, so its element goes only if no remaining rope has it. With w = 5,
    // ropes {(3,3), (4,3)} and {(4,3), (5,3)}: the second one goes, (5,3) loses its element, and
    // (4,3) keeps it for the first.
    for (const auto& rope : gone)
        for (const NCoordinate co : rope.ropeCells)
            if (std::ranges::none_of(_ropeList, [co](const auto& other) { return Contains(other.ropeCells, co); }))
                RemoveElement(co, NElementLayer::ROPE);
    // Cells that stay on the board get a random element in place of the lost object, so they are
    // not left without one.
    const auto remove = [&](NCoordinate co) {
        RemoveElement(co, NElementLayer::OBJECT);
        if (!isOutside(co)) PutNew(co, NElementName::RANDOM);
    };
    ForEachCell([&](NCoordinate co) {
        const auto* object = GetElement(co, NElementLayer::OBJECT);
        // An object that covers several cells is handled once, at its own coordinate.
        if (!object || object->coordinate != co) return;
        // Copied, as the sides of a packing box may be added and `remove` changes the board while
        // the list is walked.
        std::vector<NCoordinate> cells(object->GetCoordinates().begin(), object->GetCoordinates().end());
        if (object->group() == NElementGroup::PACKING_BOX_CENTER)
            for (const auto side : NEraseDefine::ALL_DIRS) cells.push_back(co + side);
        // One cell outside is enough. With w = 5, an object on (4,0) and (5,0) is taken from both,
        // and (4,0) becomes random.
        if (std::ranges::any_of(cells, isOutside)) std::ranges::for_each(cells, remove);
    });
    // Walks a copy of the chains, since RemoveFromChains erases from the very cells being looped
    // over. The -1 means every chain; links that end in the cell go with it.
    for (auto* chains : {&_buttonChainListDatas, &_lampChainListDatas})
        for (const auto& chain : ChainList(*chains))
            for (const NCoordinate co : chain.buttonChainCells)
                if (isOutside(co)) RemoveFromChains(*chains, co, -1);
    for (auto& cfg : _difficultyCfgs)
        std::erase_if(cfg.elements,
                      [&](const auto* element) { return std::ranges::any_of(element->GetCoordinates(), isOutside); });
}

void NEditorEraseMap::ResizeMap(int w, int h) {
    if (w == width() && h == height()) return;
    // Has to run while the old board still stands: it looks elements up there, and the snapshot
    // below must no longer contain anything that sticks out.
    RemoveWhatReachesOutside(w, h);

    // Cells know their board's size, so all are made anew and take over what lies in the old ones.
    struct Old {
        std::vector<NEraseElement*> elements;
        NDirection direction;
        NEditorCellExtraInfo info;
        bool isCell;
    };
    // Noted now, because width() and height() give the new size after InitMap.
    const int oldWidth = width(), oldHeight = height();
    std::vector<Old> old;
    ForEachCell([&](NCoordinate co) {
        old.push_back({ElementsAt(co), dropDirections.Get(co), _extraInfos.Get(co), GetCell(co) != nullptr});
    });
    auto oldH = std::move(bambooHList), oldV = std::move(bambooVList);

    // The base version on purpose: the one of this class would also clear ropes, chains, goals and
    // difficulties, which are to survive.
    NEraseMapBase::InitMap(w, h);
    _extraInfos = {w, h, {}};
    _prePlacedItems = {w, h, nullptr};
    ForEachCell([&](NCoordinate co) {
        if (!co.IsInBox(oldWidth, oldHeight)) return PutNew(co, NElementName::RANDOM);
        // The snapshot was filled in the order of ForEachCell, column by column. With an old
        // height of 9, cell (2,3) is entry 2 * 9 + 3 = 21. The new height must not be used here.
        const auto& cell = old[co.x * oldHeight + co.y];
        // Set for this cell alone, not Put: an element over several cells was noted in each of
        // them and so returns to each.
        for (auto* element : cell.elements) GetCell(co)->Set(element->layer(), *element);
        // Makes the gaps of the old board again. SetDropDirection then finds no cell there and
        // only notes the direction.
        if (!cell.isCell) RemoveCell(co);
        SetDropDirection(co, cell.direction);
        _extraInfos.Set(co, cell.info);
        bambooHList.Set(co, oldH.Get(co));
        bambooVList.Set(co, oldV.Get(co));
    });
    // A column is still fed from above when its top was cut off.
    for (int x = 0; x < std::min(w, oldWidth); ++x)
        for (int y = h; y < oldHeight; ++y) {
            const auto& cut = old[x * oldHeight + y].info;
            auto& top = *_extraInfos.Find({x, h - 1});
            // The top row's own generator wins, then the lowest one cut off. From height 9 to 7,
            // with index 3 in (0,8) and none in (0,6) or (0,7), row 7 brings nothing and row 8
            // gives (0,6) the 3 and its type.
            if (top.dropIndex < 0) top.dropIndex = cut.dropIndex, top.type = cut.type;
            top.collectionDrop |= cut.collectionDrop;
        }
}

void NEditorEraseMap::PutNew(NCoordinate co, NElementName name) {
    if (auto* element = Create(co, name)) Put(*element);
}

// Cells -------------------------------------------------------------------------------------------------------------

void NEditorEraseMap::SetDrop(NCoordinate co, int index, CreatorType type) {
    if (auto* info = _extraInfos.Find(co)) {
        info->dropIndex = index;
        info->type = type;
    }
}

void NEditorEraseMap::SetCollectionDrop(NCoordinate co, bool value) {
    if (auto* info = _extraInfos.Find(co)) info->collectionDrop = value;
}

void NEditorEraseMap::SetCollectPoint(NCoordinate co, bool value) {
    if (auto* info = _extraInfos.Find(co)) info->collectPoint = value;
}

std::optional<NEditorEraseMap::NEditorCellExtraInfo> NEditorEraseMap::GetExtraInfo(NCoordinate co) const {
    // _extraInfos has a slot for a gap, too; what it holds is not given out while the cell is
    // missing.
    if (!GetCell(co)) return {};
    return _extraInfos.Get(co);
}

void NEditorEraseMap::SetDropDirection(NCoordinate co, NDirection d) {
    // Kept twice: in the cell, if there is one, and in dropDirections, which also remembers it for
    // gaps and answers GetDropDirection.
    if (auto* cell = GetCell(co)) cell->SetDropDirection(d);
    dropDirections.Set(co, d);
}

void NEditorEraseMap::SetBamboo(NCoordinate co, bool horizon, bool isThere) {
    // Bamboo lies in its own two lists and not in the layers of a cell, which is why ResizeMap
    // carries it over separately. Null takes the wall away.
    auto* wall = isThere ? Create(co, horizon ? NElementName::BAMBOO_H : NElementName::BAMBOO_V) : nullptr;
    (horizon ? bambooHList : bambooVList).Set(co, wall);
}

NEraseElement* NEditorEraseMap::SetPrePlacedElememt(NCoordinate co, NElementName name, std::string_view param) {
    // Turns a place above the board into a slot: with height 9, (2,10) becomes (2,1), the second
    // to fall into column 2. A place on the board gives a negative row and is refused. The element
    // itself keeps the place above the board.
    const NCoordinate slot{co.x, co.y - height()};
    if (!_prePlacedItems.IsInMap(slot.x, slot.y)) return nullptr;
    auto* element = Create(co, name, param);
    _prePlacedItems.Set(slot, element);
    return element;
}

NEraseElement* NEditorEraseMap::RemovePrePlacedElement(NCoordinate co) {
    // Only reads: the element stays in its slot until SetPrePlacedElememt writes over it.
    return _prePlacedItems.Get(co.x, co.y - height());
}

std::vector<NEraseElement*> NEditorEraseMap::GetAllPrePlacedElements() const {
    std::vector<NEraseElement*> all;
    // The slots have the size of the board, so its cells serve as their coordinates.
    ForEachCell([&](NCoordinate slot) {
        if (auto* element = _prePlacedItems.Get(slot)) all.push_back(element);
    });
    return all;
}

// Difficulty and goals ------------------------------------------------------------------------------------------------

NEraseElement* NEditorEraseMap::SetDifficultyElement(int difficultyIndex, NCoordinate co, NElementName name) {
    // Index 0 is refused because it stands for the level itself, whose elements lie on the board.
    if (difficultyIndex < 1 || difficultyIndex >= static_cast<int>(_difficultyCfgs.size())) return nullptr;
    auto* element = Create(co, name);
    if (element) _difficultyCfgs[difficultyIndex].elements.push_back(element);
    return element;
}

NEraseElement* NEditorEraseMap::RemoveDifficultyElement(int difficultyIndex, NCoordinate co) {
    if (difficultyIndex < 1 || difficultyIndex >= static_cast<int>(_difficultyCfgs.size())) return nullptr;
    auto& elements = _difficultyCfgs[difficultyIndex].elements;
    // Searched from the back: several elements may share a place, and the one added last goes
    // first.
    const auto last = std::find_if(elements.rbegin(), elements.rend(),
                                   [co](const auto* element) { return element->coordinate == co; });
    if (last == elements.rend()) return nullptr;
    auto* removed = *last;
    // base() points one behind the element found, hence the step back. With a, b, c and b found,
    // base() is at c.
    elements.erase(std::prev(last.base()));
    return removed;
}

int NEditorEraseMap::CountTargetInMap(NElementLayer layer, NLvTarget target) const {
    return NEraseDefine::CountTargetInMap(*this, layer, target);
}

int NEditorEraseMap::CountCellWithoutJamInMap() const {
    int count = 0;
    ForEachCell([&](NCoordinate co) {
        const auto* cell = GetCell(co);
        const auto* object = cell ? cell->Get(NElementLayer::OBJECT) : nullptr;
        // A cell without an object counts; one with an object counts only if HasCell agrees for
        // its name.
        count += cell && !cell->hasJam() && (!object || NEraseDefine::HasCell(object->name()));
    });
    return count;
}

// What hangs together -------------------------------------------------------------------------------------------------

void NEditorEraseMap::SetRope(NCoordinate co, int ropeIndex, int color, bool isHead) {
    // The rope element must already lie in the cell, otherwise nothing is recorded.
    auto* element = dynamic_cast<NEraseRopeElement*>(GetElement(co, NElementLayer::ROPE));
    if (!element) return;
    bool isKnown = false;
    for (auto& rope : _ropeList) {
        if (rope.ropeIndex != ropeIndex) continue;
        isKnown = true;
        if (!Contains(rope.ropeCells, co)) rope.ropeCells.push_back(co);
        if (isHead) rope.color = color;
    }
    // Only the head decides the colour in the list, so a rope begun with another cell has 0 until
    // its head is set.
    if (!isKnown) _ropeList.push_back({ropeIndex, isHead ? color : 0, {co}});
    // Emptied before Init, which gets the list only after this cell has been entered. Just this
    // cell's element is set up again, not those of the rope's other cells.
    element->ropeCellInfos = {};
    element->Init(color, _ropeList, *this);
}

void NEditorEraseMap::RemoveRope(NCoordinate co, int ropeIndex) {
    // Only the list changes: the element stays on the board, and a rope that loses its last cell
    // stays as an empty entry.
    for (auto& rope : _ropeList)
        if (ropeIndex < 0 || rope.ropeIndex == ropeIndex) std::erase(rope.ropeCells, co);
}

void NEditorEraseMap::SetChain(ChainList& chains, NCoordinate co, int index) {
    bool isKnown = false;
    for (auto& chain : chains) {
        if (chain.buttonChainListIndex != index) continue;
        isKnown = true;
        if (!Contains(chain.buttonChainCells, co)) chain.buttonChainCells.push_back(co);
    }
    // A new chain starts with this one cell and no links; SetConnection adds those.
    if (!isKnown) chains.push_back({index, 0, {co}, {}});
}

void NEditorEraseMap::SetConnection(ChainList& chains, NElementGroup group, const NEraseMapData::CoConnection& link,
                                    int index) {
    if (!IsInBox(link.co1) || !IsInBox(link.co2)) return;
    if (chains.empty()) chains.push_back({index, 0, {}, {}});
    int ends = 0;
    for (auto& chain : chains) {
        if (chain.buttonChainListIndex != index) continue;
        for (const NCoordinate co : {link.co1, link.co2}) {
            const auto* object = GetElement(co, NElementLayer::OBJECT);
            const bool isIn = Contains(chain.buttonChainCells, co);
            // An end that is not yet in the chain joins it only with an object of the right group
            // in its cell. One already in the chain is accepted without a look at the board.
            if (!isIn && (!object || object->group() != group)) continue;
            if (!isIn) chain.buttonChainCells.push_back(co);
            ++ends;
        }
        // A link needs both ends. If co1 fits and co2 is an empty cell outside the chain, ends is
        // 1: co1 has joined, but no link is stored.
        if (ends >= 2 && !Contains(chain.connections, link)) chain.connections.push_back(link);
    }
}

void NEditorEraseMap::RemoveFromChains(ChainList& chains, NCoordinate co, int index) {
    for (auto& chain : chains) {
        if (index >= 0 && chain.buttonChainListIndex != index) continue;
        // Links go with the cell, so none is left with an end that its chain no longer has. The
        // chain itself stays, even when empty.
        std::erase(chain.buttonChainCells, co);
        std::erase_if(chain.connections, [co](const auto& link) { return link.co1 == co || link.co2 == co; });
    }
}

void NEditorEraseMap::SetButtonChainConnection(const NEraseMapData::CoConnection& coConnection,
                                               int buttonChainListIndex) {
    SetConnection(_buttonChainListDatas, NElementGroup::BUTTON_CHAIN, coConnection, buttonChainListIndex);
}

void NEditorEraseMap::SetLampChainConnection(const NEraseMapData::CoConnection& coConnection, int lampChainListIndex) {
    SetConnection(_lampChainListDatas, NElementGroup::LAMP_CHAIN, coConnection, lampChainListIndex);
}

void NEditorEraseMap::SetPrePhoneLine(int currentIndex, int index) {
    ForEachCell([&](NCoordinate co) {
        auto* phone = dynamic_cast<NErasePhoneElement*>(GetElement(co, NElementLayer::OBJECT));
        // Each phone of a line carries this value itself, so one placed later does not have it
        // from here.
        if (phone && phone->phoneIndex == currentIndex) phone->prePhoneIndex = index;
    });
}

std::vector<std::vector<NErasePhoneElement*>> NEditorEraseMap::PhoneLines() const {
    std::vector<std::vector<NErasePhoneElement*>> lines;  // in the order first met
    ForEachCell([&](NCoordinate co) {
        auto* phone = dynamic_cast<NErasePhoneElement*>(GetElement(co, NElementLayer::OBJECT));
        if (!phone) return;
        // known[0] is there for every line, because a new one gets its first phone right after it
        // is inserted.
        auto line = std::ranges::find(lines, phone->phoneIndex, [](const auto& known) { return known[0]->phoneIndex; });
        if (line == lines.end()) line = lines.insert(line, std::vector<NErasePhoneElement*>());
        line->push_back(phone);
    });
    // Times are compared in whole thousandths: 1.2341 and 1.2348 both give 1234, and the stable
    // sort then keeps the order in which the board was walked.
    for (auto& line : lines)
        std::ranges::stable_sort(line, {},
                                 [](const auto* phone) { return static_cast<int>(phone->createTime * 1000); });
    return lines;
}

void NEditorEraseMap::InitPackingBox() {
    ForEachCell([this](NCoordinate co) {
        auto* center = dynamic_cast<NErasePackingBoxCenter*>(GetElement(co, NElementLayer::OBJECT));
        if (!center) return;
        // The centre comes before its borders, whose views are then set up again from their
        // elements. Sides without a border, and borders without a view, are passed over.
        center->InitPackingBox(*this);
        for (const auto side : NEraseDefine::ALL_DIRS) {
            auto* border = dynamic_cast<NErasePackingBoxBorder*>(GetElement(co + side, NElementLayer::OBJECT));
            if (border && border->view) border->view->InitElement(*border);
        }
    });
}

}  // namespace NMatch3Editor
