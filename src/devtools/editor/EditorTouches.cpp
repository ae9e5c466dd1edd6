/*
 * Turns a touch on the board into an edit of the level. OnTouch picks a helper by the current
 * layer, the helper reads the chosen menu entry and the typed numbers, and the board's controller
 * gets the result. Rulers and wormhole ends are also kept in lists beside the board
 * (board().rulers and level.wormHoles), and list and board have to change together. Generators are
 * copied into cells by SetDrop, and UpdateDrop repeats that for the cells that already hold the
 * selected one.
 */
#include <cmath>

#include "devtools/editor/EditorPalette.h"
#include "engine/base/Text.h"
#include "engine/scene/Time.h"
#include "match3/model/EraseElements.h"
#include "match3/model/NEraseDefine.h"

namespace NMatch3Editor {

using enum NElementName;

// Lets SetChain serve buttons and lamps with one body. Both tables are filled by position, and
// `remove` and `removeAll` have the same type, so swapping these two would still compile.
struct EditorPalette::ChainEdits {
    using C = NEditorEraseMapController;
    void (C::*set)(NCoordinate cell, int idx, int level);
    void (C::*connect)(NCoordinate cell, bool VorH, int idx);
    void (C::*remove)(NCoordinate cell, int idx);
    void (C::*disconnect)(NCoordinate cell, NDirection dir);
    void (C::*removeAll)(NCoordinate cell, int idx);
};

void EditorPalette::SetElement(NCoordinate cell, NElementName name, std::string_view param) {
    board().SetElement(cell, name, param);
}

// `place` is the same touch in fractions of a cell. Only bamboo needs it, as it stands on an edge
// and not in a cell.
void EditorPalette::OnTouch(NCoordinate cell, Vector2 place) {
    switch (level._layerMenu.GetId()) {
        case Editor_Layer::Object:
            return OnTouchObjGroup(cell);
        case Editor_Layer::Rope:
            return SetRope(cell);
        case Editor_Layer::WormHole:
            return SetWormHole(cell);
        case Editor_Layer::Weight:
            return SetWeight(cell);
        case Editor_Layer::Bamboo: {
            const auto edge = FindEdge(place);
            // A touch in the middle of a cell or at a corner means no edge, so nothing is set or
            // removed.
            if (!edge) return;
            if (level._BambooLayerMenu.GetId() == NULL_)
                board().RemoveBamboo(edge->cell, edge->horizon);
            else
                board().SetBamboo(edge->cell, edge->horizon);
            return;
        }
        case Editor_Layer::Button: {
            using C = NEditorEraseMapController;
            static const ChainEdits edits{&C::SetButtonChain, &C::SetButtonChainConnection, &C::RemoveButtonChain,
                                          &C::RemoveButtonChainConnection, &C::RemoveAllConnectedButton};
            return SetChain(cell, level._ButtonChainLayerMenu, edits);
        }
        case Editor_Layer::Other:
            return SetOther(cell);
        default: {
            const ElementList& palette = *PaletteOfLayer();
            // Erasing clears a single layer, the one that the table gives for the palette's first
            // entry, whichever entry is chosen. That first entry must therefore have a row in the
            // table.
            if (palette.GetId() == EMPTY)
                board().RemoveElement(NTableManager::GetM3ElementByID(palette.GetId(0))->Layer, cell);
            else
                SetElement(cell, palette.GetId(), palette.GetValue(palette.currentIndex));
        }
    }
}

// Whole numbers are the lines between cells. (2.1, 3.6) is 0.1 from the line x = 2 but 0.4 from y
// = 4, so it gives the vertical edge of cell (2, 3). (2.5, 3.9) gives the horizontal edge of cell
// (2, 4).
std::optional<EditorPalette::Edge> EditorPalette::FindEdge(Vector2 place) {
    constexpr float reach = 0.25f;  // cells
    const Vector2 nearest{std::round(place.x), std::round(place.y)};
    const bool isNearVertical = std::abs(place.x - nearest.x) < reach,
               isNearHorizontal = std::abs(place.y - nearest.y) < reach;
    // Near both lines is a corner and near neither is the middle of a cell; both are ambiguous. A
    // distance of exactly 0.25 doesn't count as near.
    if (isNearVertical == isNearHorizontal) return {};
    // The cell is the one that begins at the line. floor, unlike a bare cast, keeps a place just
    // below zero out of cell 0.
    if (isNearVertical) return Edge{{static_cast<int>(nearest.x), static_cast<int>(std::floor(place.y))}, false};
    return Edge{{static_cast<int>(std::floor(place.x)), static_cast<int>(nearest.y)}, true};
}

// Pieces -----------------------------------------------------------------------------------------------------------

void EditorPalette::OnTouchObjGroup(NCoordinate cell) {
    using G = Editor_Element_Group;
    const ElementList* palette = PaletteOfGroup();
    // Groups without a list of pieces have no palette, and NULL_ stands in so that the cases below
    // needn't test the pointer.
    const NElementName chosen = palette ? palette->GetId() : NULL_;
    switch (level._objectGroupMenu.GetId()) {
        case G::RainBowCake: {
            std::string colours;
            // One index after the other, in the order of the menus: 2, 0 and 3 become "203". Each
            // place has one digit only while its index is below 10.
            for (const auto& place : level._objectRainbowCakeMenus) colours += std::to_string(place.currentIndex);
            return SetElement(cell, RAINBOW_CAKE, colours);
        }
        case G::ColorBox: {
            if (chosen == EMPTY) return board().RemoveElement(NElementLayer::WOOD, cell);
            std::string colour;
            // If several colours are selected, the last one counts. If none is, the text stays
            // empty.
            for (const auto& one : level._objectColor.items)
                if (one.selected) colour = std::to_string(one.id);
            return SetElement(cell, chosen, colour);
        }
        case G::Dish:
            return SetElement(cell, chosen, std::to_string(_dishCount));
        case G::LimitRandomNormal:
            return SetElement(cell, LIMIT_RANDOM_NORMAL, std::to_string(_limitRandomNormal));
        case G::StrongBox:
            return SetElement(cell, chosen, std::to_string(_strongBoxCount));
        case G::MouseHole:
            return level._mouseMenu.OnTouch(board(), cell);
        case G::Phone:
            return SetPhone(cell);
        case G::PackingBox: {
            NElementName name = EMPTY;
            ParseExact(level._packingBoxMenu.GetId(), name);
            if (_packingBoxColor > 0) board().SetPackingBox(cell, EMPTY, {});  // it would keep its colour
            return board().SetPackingBox(cell, name, std::to_string(_packingBoxColor));
        }
        case G::Ruler:
            return SetRuler(cell);
        case G::LampChain: {
            using C = NEditorEraseMapController;
            // The order must be that of the fields of ChainEdits. The values in the lamp menu mean
            // the same tools as those in the button menu, since SetChain reads both.
            static const ChainEdits edits{&C::SetLampChain, &C::SetLampChainConnection, &C::RemoveLampChain,
                                          &C::RemoveLampChainConnection, &C::RemoveAllConnectedLampChain};
            return SetChain(cell, level._LampChainMenu, edits);
        }
        default:
            if (palette) SetElement(cell, chosen);
    }
}

void EditorPalette::SetPhone(NCoordinate cell) {
    const bool isSet = level._phoneMenu.GetId() == PhoneMenu::Set;
    SetElement(cell, isSet ? PHONE : EMPTY);
    // Looked up only after SetElement, as the phone has to be on the board first. The cast gives
    // null if the object layer holds something else or nothing, hence the test before
    // InitForEditor.
    auto* phone = dynamic_cast<NErasePhoneElement*>(board().eraseMap().GetElement(cell, NElementLayer::OBJECT));
    if (isSet && phone) phone->InitForEditor(_selectedPhoneLineIndex, static_cast<float>(Time::now));
    // Needed after removing as well as after setting, so it stands outside the condition.
    board().UpdatePhone();
}

// What hangs together ------------------------------------------------------------------------------------------------

void EditorPalette::SetRope(NCoordinate cell) {
    const ElementList& menu = level._ropeLayerMenu;
    const std::string& value = menu.GetValue(menu.currentIndex);
    // The menu may have two erasing entries: one without a value passes the selected rope, one
    // with a value passes -1 instead of an index.
    if (menu.GetId() == EMPTY) return board().RemoveRope(cell, value.empty() ? _selectedRopeIndex : -1);
    const bool isHead = menu.GetId() != ROPE_BODY;
    int colour = 0;
    // Only ends carry a colour as their value; a body keeps 0.
    if (isHead) ParseNumber(value, colour);
    SetElement(cell, menu.GetId());
    board().SetRope(cell, _selectedRopeIndex, colour, isHead);
}

// The value of the menu entry is the number of a tool. Up to 5 it is a level to place, 6 and 7
// connect, 8 and 9 cut the link to the left or to the bottom, and 10 removes all that is
// connected. A value that isn't a number does nothing.
void EditorPalette::SetChain(NCoordinate cell, const ElementList& menu, const ChainEdits& edits) {
    constexpr int chain = 0;  // there is one for all
    if (menu.GetId() == EMPTY) return (board().*edits.remove)(cell, chain);
    int tool = 0;
    if (!ParseNumber(menu.GetValue(menu.currentIndex), tool)) return;
    if (tool <= 5) {
        // The piece goes in before its chain data. With "3" the cell gets the menu's piece, then
        // set(cell, 0, 3).
        SetElement(cell, menu.GetId());
        (board().*edits.set)(cell, chain, tool);
    }
    // The flag VorH is true for 7 and false for 6.
    if (tool == 6 || tool == 7) (board().*edits.connect)(cell, tool == 7, chain);
    if (tool == 8) (board().*edits.disconnect)(cell, NDirection::LEFT);
    if (tool == 9) (board().*edits.disconnect)(cell, NDirection::BOTTOM);
    if (tool == 10) (board().*edits.removeAll)(cell, chain);
}

void EditorPalette::RemoveRuler(size_t index) {
    // A copy, because erase destroys the entry while its cells are still needed below. Rulers
    // behind it move down by one index.
    const NEraseMapData::Ruler ruler = board().rulers[index];
    board().rulers.erase(board().rulers.begin() + static_cast<long>(index));
    SetElement(ruler.head, EMPTY);
    for (const NCoordinate body : ruler.bodies) SetElement(body, EMPTY);
}

// The touched cell becomes the head, and the bodies follow in the chosen direction. All checks
// come before the first change, so a refused ruler leaves the board as it was.
void EditorPalette::SetRuler(NCoordinate cell) {
    auto& rulers = board().rulers;
    if (level._rulerMenu.GetId() == RulerMenu::Remove) {
        // Touching any cell of a ruler removes the whole of it.
        const auto there = std::ranges::find_if(rulers, [&](const auto& ruler) { return ruler.HasCoord(cell); });
        if (there != rulers.end()) RemoveRuler(static_cast<size_t>(there - rulers.begin()));
        return;
    }
    const RulerDirMenu direction = level._rulerDirMenu.GetId();
    const NEditorEraseMap& map = board().eraseMap();
    const bool isLevel = direction == RulerDirMenu::Left || direction == RulerDirMenu::Right;
    int length = 0;
    // The length counts the head, so 2 is the shortest ruler, and it can't exceed the board along
    // its direction.
    if (!ParseNumber(_rulerNumber, length) || length < 2 || length > (isLevel ? map.width() : map.height())) return;
    const NCoordinate step = isLevel ? NCoordinate{direction == RulerDirMenu::Right ? 1 : -1, 0}
                                     : NCoordinate{0, direction == RulerDirMenu::Top ? 1 : -1};
    std::vector<NCoordinate> cells;
    // Head (3, 2), direction Left and length 3 give (3, 2), (2, 2) and (1, 2).
    for (int i = 0; i < length; ++i) cells.push_back({cell.x + i * step.x, cell.y + i * step.y});
    // The ruler is straight, so if both ends are on the board, all between them is too.
    if (!cells.back().IsInBox(map.width(), map.height()) || !cell.IsInBox(map.width(), map.height())) return;
    const NEraseMapData::Ruler made{cell, {cells.begin() + 1, cells.end()}, direction};
    // Touching again with the same settings changes nothing, instead of removing and rebuilding an
    // equal ruler.
    for (const auto& ruler : rulers)
        if (ruler.head == made.head && ruler.dir == made.dir && ruler.bodies == made.bodies) return;
    // Rulers can't overlap, so those in the way go entirely, even their cells outside the new one.
    // This has to precede the new pieces, as RemoveRuler empties cells. Counting down keeps the
    // remaining indices right while entries are erased.
    for (const NCoordinate covered : cells)
        for (size_t i = rulers.size(); i-- > 0;)
            if (rulers[i].HasCoord(covered)) RemoveRuler(i);
    SetElement(cell, RULERHEAD);
    for (const NCoordinate body : made.bodies) SetElement(body, RULERBODY);
    rulers.push_back(made);
    // Comes last, when both the pieces and the list have the new ruler.
    board().UpdateRuler();
}

// Marks of cells -----------------------------------------------------------------------------------------------------

void EditorPalette::SetWormHole(NCoordinate cell) {
    // Holes count from 1 here, and 0 means erase. With hole 2 and operation 1, the end is
    // wormHoles[1][1].
    if (_selectedWormHole > 0) {
        NCoordinate& end = level.wormHoles[_selectedWormHole - 1][_wormHoleOperation];
        // An end has one place. Its old cell is cleared before the new one is noted, otherwise the
        // old mark would stay on the board with nothing pointing to it.
        if (end != NCoordinate::invalid) board().RemoveWormHole(end);
        end = cell;
        return board().AddWormHole(cell, _wormHoleOperation == 0, _selectedWormHole - 1);
    }
    // More than one end may be noted at the same cell, so the search goes on after a match.
    for (auto& pair : level.wormHoles)
        for (NCoordinate& end : pair)
            if (end == cell) {
                end = NCoordinate::invalid;
                board().RemoveWormHole(cell);
            }
}

// For the weights, the index of the menu entry is itself the mark of the cell. Saving writes only
// marks 1 and 2, so entries of these menus can't be reordered freely.
void EditorPalette::SetWeight(NCoordinate cell) {
    switch (level._weightLayerMenu.GetId()) {
        case WeightMenu::Booster:
            board().SetItemBoosterType(cell, level._itemBoosterMenu.selectedIndex);
            break;
        case WeightMenu::Cell:
            board().SetCellWeightType(cell, level._cellWeightMenu.selectedIndex);
            break;
        case WeightMenu::Collection:
            board().SetCollectionWeightType(cell, level._collectionWeightMenu.selectedIndex);
            break;
        case WeightMenu::GiftBox:
            board().SetGiftBoxWeightType(cell, level._giftBoxWeightMenu.selectedIndex);
            break;
        case WeightMenu::Hat:
            board().SetHatWeightType(cell, level._HatWeightMenu.selectedIndex);
            break;
        case WeightMenu::Intro:
            board().SetIntroCell(cell, _addIntroCell);
            break;
        case WeightMenu::Plane_Target:
            board().SetPlaneTargetCell(cell, _addPlanePresetTargetCell);
            break;
    }
    ShowMarks();
}

void EditorPalette::SetOther(NCoordinate cell) {
    switch (level._otherLayerMenu.GetId()) {
        case Editor_Other_Layer::Gen:
            return SetDrop(cell);
        case Editor_Other_Layer::RemoveGen:
            return board().RemoveDrop(cell);
        case Editor_Other_Layer::CollectionGen:
            return board().SetCollectionDrop(cell);
        case Editor_Other_Layer::RemoveCollectionGen:
            return board().RemoveCollectionDrop(cell);
        case Editor_Other_Layer::CollectPoint:
            return board().SetCollectPoint(cell);
        case Editor_Other_Layer::RemoveCollectPoint:
            return board().RemoveCollectPoint(cell);
        case Editor_Other_Layer::Top:
            return board().SetDropDirection(cell, NDirection::TOP);
        case Editor_Other_Layer::Bottom:
            return board().SetDropDirection(cell, NDirection::BOTTOM);
        case Editor_Other_Layer::Left:
            return board().SetDropDirection(cell, NDirection::LEFT);
        case Editor_Other_Layer::Right:
            return board().SetDropDirection(cell, NDirection::RIGHT);
        case Editor_Other_Layer::Remove:
            // Takes away the direction of the cell and leaves its pieces alone.
            return board().SetDropDirection(cell, NDirection::NONE);
    }
}

void EditorPalette::SetDrop(NCoordinate cell) {
    const CreatorPoint& generator = level._dropConfigs[level._selectedDropIndex];
    std::vector<NElementName> shown;
    for (const auto& item : generator.cfg)
        if (item.weight != "0") shown.push_back(item.type);
    // Pieces of the fixed order follow the weighted ones, and a piece that is in both is listed
    // twice.
    for (const auto& label : generator.cycleDrop) shown.push_back(GetDropElementName(label, generator.cfg));
    board().SetDrop(cell, level._selectedDropIndex, generator.type, shown);
}

void EditorPalette::UpdateDrop() {
    const NEditorEraseMap& map = board().eraseMap();
    for (int x = 0; x < map.width(); ++x)
        for (int y = 0; y < map.height(); ++y) {
            const auto info = map.GetExtraInfo({x, y});
            // Setting the drop again with the same index refreshes what the cell shows of the
            // generator. Cells of other generators are left alone.
            if (info && info->dropIndex == level._selectedDropIndex) SetDrop({x, y});
        }
}

}  // namespace NMatch3Editor
