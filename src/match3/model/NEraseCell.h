#pragma once

#include "match3/model/NEraseElement.h"
#include "match3/model/NEraseMsg.h"

// One cell of a page: a stack of elements by layer and place, the state that follows from them, the counters that
// the timeline keeps on it, and the cells that refill it. Where no place is named, only CENTER elements count.
class NEraseCell {
public:
    NEraseCell(ErasePlay& play, NCoordinate coordinate);

    const NCoordinate coordinate;

    // Kept by the timeline.
    int BlockCount = 0;     // running segments that hold the cell: it neither swaps nor drops
    int preEraseCount = 0;  // erases on their way
    int rocketTarget = 0;   // planes on their way
    bool IsSwapping = false;
    bool willGenJam = false;
    bool IsBlocked() const { return BlockCount > 0; }
    bool IsRocketTarget() const { return rocketTarget > 0; }

    // Kept by the drop engine. Delays are counted in turns.
    int DropDelay = 0, CreateDelay = 0;
    NCoordinate top = NCoordinate::invalid;  // the cell that refills this one
    NEraseTopType topType = NEraseTopType::REAL;
    std::array<NCoordinate, 2> topSides{NCoordinate::invalid, NCoordinate::invalid};
    std::array<NDirection, 2> sideDir{};
    void InitSide();

    NDirection dropDirection() const { return direction == NDirection::NONE ? NDirection::BOTTOM : direction; }
    void SetDropDirection(NDirection d) { direction = d; }

    // Elements.
    NEraseElement* Get(NElementLayer layer, NCellShape shape = NCellShape::CENTER) const {
        return elements[static_cast<int>(shape)][static_cast<int>(layer)];
    }
    NEraseElement& GetOrEmpty(NElementLayer layer, NCellShape shape = NCellShape::CENTER) const {
        auto* element = Get(layer, shape);
        return element ? *element : *empty;
    }
    void Set(NElementLayer layer, NEraseElement& element);
    NEraseElement* Remove(NElementLayer layer, NCellShape shape = NCellShape::CENTER);  // null when there was none
    bool HasElementGroup(NElementGroup group) const;
    bool HasNormalElement() const;
    bool HasSpreadBlcokElement() const;
    static bool CheckCanCreateJam(const NEraseElement* topElement) { return !topElement || topElement->SpreadJam(); }

    // The first active element from the top layer down to `endLayer`, or null.
    NEraseElement* GetTopElement(NElementLayer endLayer) const;
    NEraseElement* GetTopElement(std::initializer_list<NElementLayer> ignoreLayers, NElementLayer endLayer) const;
    NEraseElement* GetTopElementExceptBubble(NElementLayer endLayer) const;
    NEraseElement* GetDropControlElement() const;  // the one whose fall the cell follows, or null

    // Who receives a message, or null. Asking changes nothing.
    NEraseElement* MsgTarget(MsgName msg, int color = 0, NCellShape shape = NCellShape::CENTER,
                             NElementLayer startLayer = NElementLayer::NULL_,
                             NElementLayer except = NElementLayer::NULL_) const;
    NEraseElement* MsgTarget(const NEraseMsg& msg, NElementLayer except = NElementLayer::NULL_) const {
        return MsgTarget(msg.msg, msg.color, msg.shape, msg.startLayer, except);
    }

    // State. Whoever changes an element in place calls UpdateState.
    void UpdateState();
    bool canDrop() const { return isDroppable; }
    bool canSwap() const { return isSwappable; }
    bool canManualShuffle() const { return isManuallyShuffled; }
    bool canAutoShuffle() const { return isAutomaticallyShuffled; }
    bool isFrozen() const { return isCellFrozen; }
    bool hideObject() const { return isObjectHidden; }
    bool hasJam() const { return holdsJam; }
    bool canSpreadJam() const;
    bool CheckExploreBlock() const;  // whether it stops what a blast carries through it
    int GetNeedErasedTimes() const;  // hits that its elements still need

private:
    static constexpr int layerCount = static_cast<int>(NElementLayer::COUNT);

    void Restrict(const NEraseElement& element, NElementLayer layer);
    template <class Test>
    NEraseElement* FirstActive(NElementLayer end, Test test) const;

    ErasePlay& play;
    NEraseElement* elements[static_cast<int>(NCellShape::COUNT)][layerCount]{};
    NEraseElement* empty;  // answers messages that no layer takes
    NDirection direction = NDirection::NONE;
    bool isDroppable = true, isSwappable = true, isManuallyShuffled = true, isAutomaticallyShuffled = true;
    bool isCellFrozen = false, isObjectHidden = false, holdsJam = false;
};
