#pragma once

#include <bit>

#include "match3/model/NEraseElement.h"
#include "match3/model/NEraseMsg.h"

// Whether a piece can reach a cell, from a generator or through its sources.
enum class NCellDropState : signed char { UNKNOW, BLOCK, FREE };

// One cell of a page: a stack of elements by layer and place, the state that follows from them, the counters that
// the timeline keeps on it, and the cells that refill it. Where no place is named, only CENTER elements count.
class NEraseCell {
public:
    // `matchKey`: where the board keeps what this cell matches with; null for a cell without a board.
    NEraseCell(ErasePlay& play, NCoordinate coordinate, uint32_t* matchKey = nullptr, int* rowHoles = nullptr);

    const NCoordinate coordinate;
    // From the pieces up to the flaps, which stay like everything on BUTTER and SPIDER_NET.
    static constexpr uint16_t fallingLayers = 0b111'1111'0000;

    // Kept by the timeline.
    int BlockCount = 0;     // running segments that hold the cell: it neither swaps nor drops
    int preEraseCount = 0;  // erases on their way
    int rocketTarget = 0;   // planes on their way
    bool IsSwapping = false;
    bool willGenJam = false;
    bool IsBlocked() const { return BlockCount > 0; }
    bool IsRocketTarget() const { return rocketTarget > 0; }

    // Kept by the drop engine.
    uint32_t dropTurn = 0, createTurn = 0;   // the first turns in which it may take and make an element again
    NCoordinate top = NCoordinate::invalid;  // the cell that refills this one
    NEraseTopType topType = NEraseTopType::REAL;
    std::array<NCoordinate, 2> topSides{NCoordinate::invalid, NCoordinate::invalid};
    std::array<NDirection, 2> sideDir{};
    NCellDropState dropState = NCellDropState::UNKNOW;
    NCoordinate generator = NCoordinate::invalid;  // that feeds it while it is FREE
    void InitSide() {
        top = generator = NCoordinate::invalid;
        topType = NEraseTopType::REAL;
        topSides.fill(NCoordinate::invalid);
        dropState = NCellDropState::UNKNOW;
    }

    NDirection dropDirection() const { return direction == NDirection::NONE ? NDirection::BOTTOM : direction; }
    void SetDropDirection(NDirection d) { direction = d; }

    // Elements.
    NEraseElement* Get(NElementLayer layer, NCellShape shape = NCellShape::CENTER) const {
        if (shape == NCellShape::CENTER) return elements[static_cast<int>(layer)];
        return edges ? (*edges)[static_cast<int>(shape) - 1][static_cast<int>(layer)] : nullptr;
    }
    // Those of CENTER from one layer down to another, null where there is none.
    std::span<NEraseElement* const> Elements(NElementLayer first, NElementLayer last) const {
        return std::span(elements).subspan(static_cast<size_t>(first),
                                           static_cast<int>(last) - static_cast<int>(first) + 1);
    }
    NEraseElement& GetOrEmpty(NElementLayer layer, NCellShape shape = NCellShape::CENTER) const {
        auto* element = Get(layer, shape);
        return element ? *element : *empty;
    }
    NEraseElement& Empty() const { return *empty; }  // answers messages that no layer takes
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
    NEraseElement* GetDropControlElement() const {  // the one whose fall the cell follows, or null
        return IsHole() ? nullptr : elements[std::bit_width(static_cast<unsigned>(taken & fallingLayers)) - 1];
    }
    bool IsHole() const { return !(taken & fallingLayers); }  // without such an element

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
    bool hasJam() const {
        const auto* ground = Get(NElementLayer::SAND);
        return ground && ground->name() == NElementName::JAM;
    }
    bool canSpreadJam() const;
    bool CheckExploreBlock() const;  // whether it stops what a blast carries through it
    int GetNeedErasedTimes() const;  // hits that its elements still need

private:
    static constexpr int layerCount = static_cast<int>(NElementLayer::COUNT);
    using Layers = std::array<NEraseElement*, layerCount>;

    NEraseElement*& Slot(NElementLayer layer, NCellShape shape);
    void Restrict(const NEraseElement& element, NElementLayer layer);
    void UpdateMatchKey();
    void Take(int layers);
    template <class Test>
    NEraseElement* FirstActive(NElementLayer end, Test test) const;

    // A tick reads these of every cell, so they lie together.
    uint16_t taken = 0;  // a bit for each layer with a CENTER element
    bool isDroppable = true, isSwappable = true, isManuallyShuffled = true, isAutomaticallyShuffled = true;
    bool isCellFrozen = false, isObjectHidden = false;
    NDirection direction = NDirection::NONE;
    Layers elements{};
    uint32_t* matchKey;
    int* rowHoles;                           // counts the holes among the cells of its row
    std::array<Layers, 2>* edges = nullptr;  // of WEST and SOUTH; rarely there
    NEraseElement* empty;
    ErasePlay& play;
};
