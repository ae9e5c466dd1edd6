// Edits of what hangs together across cells: ropes, chains and phones. Each binds and shows all of its kind again.
#include "devtools/editor/NEditorEraseMapController.h"
#include "engine/base/Contains.h"
#include "match3/model/EraseElements.h"
#include "match3/view/elements/HiddenViews.h"

namespace NMatch3Editor {

// Ropes -------------------------------------------------------------------------------------------------------------

void NEditorEraseMapController::SetRope(NCoordinate cell, int ropeIndex, int color, bool isHead) {
    eraseMap().SetRope(cell, ropeIndex, color, isHead);
    UpdateRope();
}

// A cell may lie on several ropes. Its element goes just when no rope but this one runs through
// it; a negative index removes it in any case.
void NEditorEraseMapController::RemoveRope(NCoordinate cell, int ropeIndex) {
    const auto isAnother = [=](const auto& rope) {
        return rope.ropeIndex != ropeIndex && Contains(rope.ropeCells, cell);
    };
    if (ropeIndex < 0 || std::ranges::none_of(eraseMap().ropeList(), isAnother))
        RemoveElement(NElementLayer::ROPE, cell);
    eraseMap().RemoveRope(cell, ropeIndex);
    // UpdateRope visits cells that are on a rope. One that has left its last rope would keep the
    // old picture if it were not emptied here.
    if (_eraseMapBoard) _eraseMapBoard->SetRope(cell, {}, {});
    UpdateRope();
}

// Works in two rounds: first every rope element is bound to the ropes as they are now, then each
// is shown. A cell on two ropes is met twice, so its Init runs again with the later rope's colour.
void NEditorEraseMapController::UpdateRope() {
    auto& ropes = eraseMap().ropeList();
    std::vector<NEraseRopeElement*> elements;
    for (const auto& rope : ropes)
        for (const NCoordinate cell : rope.ropeCells) {
            auto* element = dynamic_cast<NEraseRopeElement*>(eraseMap().GetElement(cell, NElementLayer::ROPE));
            // A rope may name a cell that has no rope element; it is passed over.
            if (!element) continue;
            element->ropeCellInfos = {};  // it may lie elsewhere on its ropes by now
            element->Init(rope.color, ropes, eraseMap());
            elements.push_back(element);
        }
    for (auto* element : elements) {
        ShowAgain(*element);
        // Both lists run in step: the entry at one index names a rope and the cell's place on that
        // rope.
        std::vector<int> indexes, places;
        for (const auto& info : element->ropeCellInfos) {
            indexes.push_back(info.ropeIndex);
            places.push_back(info.ropeCellIndex);
        }
        // Without a board, the map and its elements are still brought up to date.
        if (_eraseMapBoard) _eraseMapBoard->SetRope(element->coordinate, indexes, places);
    }
}

// Chains ------------------------------------------------------------------------------------------------------------

// All know their chain before any looks for its neighbours.
template <class Element>
void NEditorEraseMapController::UpdateChains(ChainList& chains) {
    for (const auto& chain : chains) {
        // Cells of the chain without a piece of this kind are left out, so the rounds below need
        // no check for null.
        std::vector<Element*> elements;
        for (const NCoordinate cell : chain.buttonChainCells)
            if (auto* element = dynamic_cast<Element*>(ObjectAt(cell))) elements.push_back(element);
        for (auto* element : elements) element->Init(chain, eraseMap());
        for (auto* element : elements) element->updateConnectedButtonChainConnects();
        for (auto* element : elements)
            if (auto* lamp = dynamic_cast<NEraseLampChainView*>(element->view))
                lamp->InitForEditor(*element);
            else
                ShowAgain(*element);
    }
}

void NEditorEraseMapController::UpdateButtonChain() {
    UpdateChains<NEraseButtonChainElement>(eraseMap().buttonChainListDatas());
}

void NEditorEraseMapController::UpdateLampChain() {
    UpdateChains<NEraseLampChainElement>(eraseMap().lampChainListDatas());
}

// Takes the piece off the board unless another chain runs through its cell. A negative index
// removes it whatever the chains say. The chain's own data is left to the caller.
void NEditorEraseMapController::RemoveChainElement(const ChainList& chains, NCoordinate cell, int idx) {
    const auto isAnother = [=](const auto& chain) {
        return chain.buttonChainListIndex != idx && Contains(chain.buttonChainCells, cell);
    };
    if (idx < 0 || std::ranges::none_of(chains, isAnother)) RemoveElement(NElementLayer::OBJECT, cell);
}

// The piece and all that it is linked to, directly or not.
template <class Element>
std::vector<NCoordinate> NEditorEraseMapController::ConnectedCos(NCoordinate cell, int idx) const {
    // Takes cells from an open list until it is empty. A cell can get into it more than once, from
    // several neighbours; the check against those found skips the repeats and ends the walk in a
    // ring. If the first cell has no piece of this chain, the result is empty.
    std::vector<NCoordinate> found, open{cell};
    while (!open.empty()) {
        const NCoordinate next = open.back();
        open.pop_back();
        const auto* element = dynamic_cast<const Element*>(ObjectAt(next));
        if (Contains(found, next) || !element || !element->buttonChainList ||
            element->buttonChainList->buttonChainListIndex != idx)
            continue;
        found.push_back(next);
        for (const auto way : element->connectedDirs()) open.push_back(next + way);
    }
    return found;
}

static NEraseMapData::CoConnection Link(NCoordinate cell, bool isUpwards) {
    // A link is named from its lower or left cell, so it needs just one flag: from (2, 3) it goes
    // up to (2, 4) or right to (3, 3).
    return {cell, cell + (isUpwards ? NDirection::TOP : NDirection::RIGHT)};
}

static void RemoveLink(std::vector<NEraseMapData::ButtonChainListData>& chains, NCoordinate cell, NDirection dir) {
    // No index is given, so the link is looked for in all chains. If none has it, nothing changes.
    for (auto& chain : chains) std::erase(chain.connections, NEraseMapData::CoConnection{cell, cell + dir});
}

void NEditorEraseMapController::SetButtonChain(NCoordinate cell, int idx, int) {
    eraseMap().SetButtonChain(cell, idx);
    UpdateButtonChain();
}

void NEditorEraseMapController::SetButtonChainConnection(NCoordinate cell, bool VorH, int idx) {
    eraseMap().SetButtonChainConnection(Link(cell, VorH), idx);
    UpdateButtonChain();
}

void NEditorEraseMapController::RemoveButtonChain(NCoordinate cell, int idx) {
    // The piece is dealt with first, then the cell leaves the chain's data, and last all chains
    // are bound again, so that the neighbours look for their links anew.
    RemoveChainElement(eraseMap().buttonChainListDatas(), cell, idx);
    eraseMap().RemoveButtonChain(cell, idx);
    UpdateButtonChain();
}

void NEditorEraseMapController::RemoveButtonChainConnection(NCoordinate cell, NDirection dir) {
    RemoveLink(eraseMap().buttonChainListDatas(), cell, dir);
    UpdateButtonChain();
}

void NEditorEraseMapController::RemoveAllConnectedButton(NCoordinate cell, int idx) {
    // The cells are all collected before the first is removed. Each removal binds the chains
    // again, and a walk going on meanwhile would lose its way at the gap.
    for (const NCoordinate co : ConnectedCos<NEraseButtonChainElement>(cell, idx)) RemoveButtonChain(co, idx);
}

void NEditorEraseMapController::SetLampChain(NCoordinate cell, int idx, int) {
    eraseMap().SetLampChain(cell, idx);
    UpdateLampChain();
}

void NEditorEraseMapController::SetLampChainConnection(NCoordinate cell, bool VorH, int idx) {
    eraseMap().SetLampChainConnection(Link(cell, VorH), idx);
    UpdateLampChain();
}

void NEditorEraseMapController::RemoveLampChain(NCoordinate cell, int idx) {
    // Goes the same way as for buttons, but with the lamps' own list, so the indexes of the two
    // kinds do not mix.
    RemoveChainElement(eraseMap().lampChainListDatas(), cell, idx);
    eraseMap().RemoveLampChain(cell, idx);
    UpdateLampChain();
}

void NEditorEraseMapController::RemoveLampChainConnection(NCoordinate cell, NDirection dir) {
    RemoveLink(eraseMap().lampChainListDatas(), cell, dir);
    UpdateLampChain();
}

void NEditorEraseMapController::RemoveAllConnectedLampChain(NCoordinate cell, int idx) {
    for (const NCoordinate co : ConnectedCos<NEraseLampChainElement>(cell, idx)) RemoveLampChain(co, idx);
}

// Phones ------------------------------------------------------------------------------------------------------------

void NEditorEraseMapController::SetPrePhoneLine(int currentIndex, int preIndex) {
    // A line cannot come before itself, so such a choice changes nothing.
    if (currentIndex == preIndex) return;
    eraseMap().SetPrePhoneLine(currentIndex, preIndex);
    UpdatePhone();
}

// Makes all phones of a line agree on the line before theirs. The first that names one decides:
// with -1, 2, -1 all three get 2, and if none names one, all get -1.
void NEditorEraseMapController::UpdatePhone() {
    for (const auto& line : eraseMap().PhoneLines()) {
        const auto hasPrevious = [](const auto* phone) { return phone->prePhoneIndex >= 0; };
        const auto first = std::ranges::find_if(line, hasPrevious);
        const int previous = first == line.end() ? -1 : (*first)->prePhoneIndex;
        for (int place = 0; auto* phone : line) {
            phone->prePhoneIndex = previous;
            if (auto* view = dynamic_cast<NErasePhoneView*>(phone->view)) view->InitForEditor(place);
            // Counted for phones without a view, too, so that the places of those behind them stay
            // right.
            ++place;
        }
    }
}

// Rulers ------------------------------------------------------------------------------------------------------------

void NEditorEraseMapController::UpdateRuler() {
    for (const auto& ruler : rulers) {
        const auto* head = ObjectAt(ruler.head);
        // A ruler whose head cell is empty or has another view is passed over.
        if (auto* view = head ? dynamic_cast<NEraseRulerHeadView*>(head->view) : nullptr) view->SetRuler(ruler);
    }
}

}  // namespace NMatch3Editor
