/*
 * Keeps the stack of elements in a cell together with what follows from it: the mask of taken
 * layers, the row's count of holes, what the cell permits, and its match key on the board. Set and
 * Remove keep all of this in step. Walks go from the lowest layer number upwards, which is from
 * the top of the stack down, and most questions look at active elements alone. MsgTarget uses the
 * same order to find who answers a message.
 */
#include "match3/model/NEraseCell.h"

#include <algorithm>

#include "engine/base/Contains.h"
#include "match3/model/EraseElements.h"
#include "match3/model/NEraseDefine.h"
#include "match3/model/NEraseMapExtraData.h"
#include "match3/model/RuleTables.h"

NEraseCell::NEraseCell(ErasePlay& play, NCoordinate coordinate, uint32_t* matchKey, int* rowHoles)
    : coordinate(coordinate),
      matchKey(matchKey),
      rowHoles(rowHoles),
      empty(NEraseElementFactory::Create(play, NElementName::EMPTY)),
      play(play) {
    empty->coordinate = coordinate;
    empty->currentCell = this;
    // A new cell is a hole. It is counted once here, and Take adds just the changes.
    if (rowHoles) ++*rowHoles;
}

// Elements --------------------------------------------------------------------------------------------------------

NEraseElement*& NEraseCell::Slot(NElementLayer layer, NCellShape shape) {
    if (shape == NCellShape::CENTER) return elements[static_cast<int>(layer)];
    // Made on first use; Make value-initialises the arrays, so the new slots are null.
    if (!edges) edges = play.Make<std::array<Layers, 2>>();
    return (*edges)[static_cast<int>(shape) - 1][static_cast<int>(layer)];
}

void NEraseCell::Set(NElementLayer layer, NEraseElement& element) {
    element.currentCell = this;
    Slot(layer, element.shape) = &element;
    if (element.shape != NCellShape::CENTER) return;
    Take(taken | 1 << static_cast<int>(layer));
    // Restrict can only tighten the state, which is enough for an added element. It has to come
    // before UpdateMatchKey, which reads isCellFrozen.
    if (element.isActive && layer <= NElementLayer::OBJECT) Restrict(element, layer);
    UpdateMatchKey();
}

void NEraseCell::Take(int layers) {
    const bool wasHole = IsHole();
    taken = static_cast<uint16_t>(layers);
    // The difference of two bools: filling a hole adds -1, opening one adds 1, and a change that
    // leaves the cell as it was adds 0.
    if (rowHoles) *rowHoles += IsHole() - wasHole;
}

NEraseElement* NEraseCell::Remove(NElementLayer layer, NCellShape shape) {
    auto* element = Get(layer, shape);
    // Leaving here also keeps Slot from creating edges for a cell that has none.
    if (!element) return nullptr;
    Slot(layer, shape) = nullptr;
    element->currentCell = nullptr;
    if (shape == NCellShape::CENTER) Take(taken & ~(1 << static_cast<int>(layer)));
    // A restriction may come from several elements, so it cannot simply be lifted with one of
    // them; the rest are asked again.
    UpdateState();
    return element;
}

bool NEraseCell::HasElementGroup(NElementGroup group) const {
    // Skips slot 0, as FirstActive does, but counts inactive elements too.
    return std::any_of(elements.begin() + 1, elements.end(),
                       [group](const auto* element) { return element && element->group() == group; });
}

bool NEraseCell::HasNormalElement() const {
    const auto* object = Get(NElementLayer::OBJECT);
    return object && object->group() == NElementGroup::NORMAL;
}

bool NEraseCell::HasSpreadBlcokElement() const {
    return FirstActive(NElementLayer::SAND, [](const auto& element, auto) { return element.SpreadBlock(); });
}

// Walks -----------------------------------------------------------------------------------------------------------

template <class Test>
NEraseElement* NEraseCell::FirstActive(NElementLayer end, Test test) const {
    // The mask keeps layers 1 to `end`: for 3 it is 16 - 2 = 0b1110. Each round clears the lowest
    // bit. A set bit promises an element, so there is no null check; `taken` must therefore change
    // with every slot.
    for (unsigned left = taken & ((2u << static_cast<int>(end)) - 2); left; left &= left - 1) {
        const int layer = std::countr_zero(left);
        auto* element = elements[layer];
        if (element->isActive && test(*element, static_cast<NElementLayer>(layer))) return element;
    }
    return nullptr;
}

NEraseElement* NEraseCell::GetTopElement(NElementLayer endLayer) const {
    return FirstActive(endLayer, [](const auto&, auto) { return true; });
}

NEraseElement* NEraseCell::GetTopElement(std::initializer_list<NElementLayer> ignoreLayers,
                                         NElementLayer endLayer) const {
    return FirstActive(endLayer, [&](const auto&, NElementLayer layer) { return !Contains(ignoreLayers, layer); });
}

NEraseElement* NEraseCell::GetTopElementExceptBubble(NElementLayer endLayer) const {
    return GetTopElement({NElementLayer::BUBBLE}, endLayer);
}

NEraseElement* NEraseCell::MsgTarget(MsgName msg, int color, NCellShape shape, NElementLayer startLayer,
                                     NElementLayer except) const {
    // Goes through Get instead of the mask, because `taken` knows nothing of the edges.
    for (int layer = static_cast<int>(startLayer); layer < layerCount; ++layer) {
        auto* element = Get(static_cast<NElementLayer>(layer), shape);
        if (!element || !element->isActive || layer == static_cast<int>(except)) continue;
        const auto answer = RuleTables::MsgHandleType(*element, msg, color);
        // IGNORE ends the search for the layers below and for the empty element as well; answers
        // other than IGNORE and DEAL pass the message on.
        if (answer == NEraseMsgHandleType::IGNORE) return nullptr;
        if (answer == NEraseMsgHandleType::DEAL) return element;
    }
    return RuleTables::MsgHandleType(*empty, msg, color) == NEraseMsgHandleType::DEAL ? empty : nullptr;
}

// State -----------------------------------------------------------------------------------------------------------

// What an active element forbids its cell.
void NEraseCell::Restrict(const NEraseElement& element, NElementLayer layer) {
    isCellFrozen |= element.forzen();
    isObjectHidden |= element.hide_object();
    // Elements below the object can freeze the cell or hide its object, but have no say in
    // dropping, swapping or shuffling.
    if (layer > NElementLayer::OBJECT) return;
    if (!element.canDrop() && !NEraseDefine::IfLayerIgnoreDrop(layer)) isDroppable = false;
    if (!element.canSwap()) isSwappable = false;
    if (element.canShuffle()) return;
    isAutomaticallyShuffled = false;
    // With isNewShuffleBooster a special element that cannot shuffle rules out the automatic
    // shuffle alone. Without it, or without extraData, it rules out both.
    const bool isShuffledSpecial =
        play.extraData && play.extraData->isNewShuffleBooster && NEraseDefine::IsSpecialElement(element.name());
    if (!isShuffledSpecial) isManuallyShuffled = false;
}

// Starts from a cell that permits everything and lets each active element take away its part, so
// the result does not depend on the order.
void NEraseCell::UpdateState() {
    isDroppable = isSwappable = isManuallyShuffled = isAutomaticallyShuffled = true;
    isCellFrozen = isObjectHidden = false;
    for (unsigned left = taken; left; left &= left - 1) {
        const int layer = std::countr_zero(left);
        if (elements[layer]->isActive) Restrict(*elements[layer], static_cast<NElementLayer>(layer));
    }
    UpdateMatchKey();
}

void NEraseCell::UpdateMatchKey() {
    if (!matchKey) return;
    const auto* object = Get(NElementLayer::OBJECT);
    *matchKey = object && !isCellFrozen ? object->matchKey() : 0;
}

bool NEraseCell::canSpreadJam() const { return CheckCanCreateJam(GetTopElement(NElementLayer::OBJECT)); }

bool NEraseCell::CheckExploreBlock() const {
    // The first active element with 0 or 2 decides, others are passed over: 1, 2, 0 from the top
    // blocks, 1, 0, 2 does not. Without a decisive one nothing is blocked.
    const auto* decisive = FirstActive(NElementLayer::OBJECT, [](const auto& element, auto) {
        return element.exploreBlock() == 0 || element.exploreBlock() == 2;
    });
    return decisive && decisive->exploreBlock() == 2;
}

int NEraseCell::GetNeedErasedTimes() const {
    int times = 0;
    for (const auto* element : Elements(NElementLayer::FLAP, NElementLayer::JELLY))
        if (element && element->isActive) times += element->level();

    const auto* object = Get(NElementLayer::OBJECT);
    const auto* sand = Get(NElementLayer::SAND);
    const int ground = sand ? sand->level() : 0;
    // Diamonds and fruits add no hits of their own, but the ground still counts.
    if (!object || !object->isActive || object->group() == NElementGroup::DIAMOND ||
        object->group() == NElementGroup::FRUIT)
        return times + ground;
    // An object that passes the message on is worn down together with the ground. With covers of
    // 1, an object of 2 and ground of 3 that makes 1 + 3 = 4, otherwise 1 + 2 + 3 = 6.
    return times + (object->pass_same_level_msg() ? std::max(object->level(), ground) : object->level() + ground);
}
