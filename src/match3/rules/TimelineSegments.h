#pragma once

#include "match3/model/NEraseCell.h"
#include "match3/model/NErasePool.h"
#include "match3/rules/NTimelineExecutor.h"
#include "match3/rules/PlayList.h"

// The order within a tick.
ENUM(ETimelineSegmentType, None, Swap, DoubleTap, PreErase, Match, MagicTurn, MagicExplore, SwapDone, CellBlock,
     RocketTarget, Drop, Anims, BlockOperation, NextTick, RocketTrigger, EraseCD, Delay)

// A piece of work on the timeline. Between its insertion and its end it may hold cells and elements, so that others
// leave them alone; it gives back exactly what it took.
class NTimelineSegmentBase : public IEraseReusableItem {
public:
    const ETimelineSegmentType SegType;
    uint32_t SegCount = 1;       // ticks from its start to its end; 0 counts as 1
    NEraseFlow* flow = nullptr;  // set when it is made
    virtual void OnSegmentTriggered() {}
    virtual void OnSegmentEnd() {}
    void Reuse() override { SegCount = 1; }

protected:
    explicit NTimelineSegmentBase(ETimelineSegmentType type) : SegType(type) {}

private:
    friend class NTimelineExecutor;
    uint64_t due = 0;    // the tick of its start or end, by the executor's clock
    uint64_t order = 0;  // its type, then its insertion
    NTimelineSegmentBase* next = nullptr;
};

// Blocked cells: they neither swap nor fall.
class BlockedCells {
public:
    BlockedCells() = default;
    explicit BlockedCells(ErasePlay& play) : cells(play) {}
    void Block(NEraseCell& cell) {
        ++cell.BlockCount;
        cells.push_back(&cell);
    }
    void Release() {
        for (auto* cell : cells) --cell->BlockCount;
        cells.clear();
    }

private:
    PlayList<NEraseCell*> cells;
};

// --- Moves of the player -----------------------------------------------------------------------------------------

// Two neighbours change places at once. Their views follow; then the outcome plays, or they go back.
class NSwapSegment : public NTimelineSegmentBase {
public:
    NSwapSegment() : NTimelineSegmentBase(ETimelineSegmentType::Swap) {}
    bool Init(NCoordinate cf, NCoordinate ct);  // whether the swap stands
    void OnSegmentEnd() override;

private:
    void SwapAnim(bool needFx, bool checkEnd);

    NCoordinate _cf, _ct;
    NEraseCell *_cellf = nullptr, *_cellt = nullptr;
    NEraseElement *_ef = nullptr, *_et = nullptr;
    ResponsePtr _rsp;
    BlockedCells outcomeCells;
    PlayList<NEraseElement*> outcomeElements;  // another swap may still go back and carry one of them away
};

// A special goes off in place.
class NDoubleTapSegment : public NTimelineSegmentBase {
public:
    NDoubleTapSegment() : NTimelineSegmentBase(ETimelineSegmentType::DoubleTap) {}
    void Init(NEraseElement& element) { _tapElement = &element; }
    void OnSegmentTriggered() override;
    void OnSegmentEnd() override;

private:
    NEraseElement* _tapElement = nullptr;
};

// After a move: flaps turn, mice change their holes, phones ring on.
class NSwapDoneSegment : public NTimelineSegmentBase {
public:
    NSwapDoneSegment() : NTimelineSegmentBase(ETimelineSegmentType::SwapDone) {}
    void Init(ResponsePtr response);
    void OnSegmentTriggered() override;
    void OnSegmentEnd() override;

private:
    void FlapTrigger();
    void MousePrepare();
    void PhonePrepare();
    void FlapEnd();
    void MouseTrigger();
    void PhoneTrigger();

    ResponsePtr _rsp;  // of the move
    std::vector<NEraseFlapElement*> _flapNeedTouch;
    std::vector<NEraseMouseHoleElement*> _mouseNeedTouch;
    BlockedCells _holeCells;
    std::vector<int> _checkErasedPhoneLines;  // that the move's messages reached
    size_t _firstErasedLine = 0;              // of the flow's list, since the start
};

// --- The chain ---------------------------------------------------------------------------------------------------

// The heartbeat of a board: there is always one. In every tick it lets the pieces fall, looks for the matches that this
// makes, and ends the chain when nothing is left to do.
class NDropSegment : public NTimelineSegmentBase {
public:
    NDropSegment() : NTimelineSegmentBase(ETimelineSegmentType::Drop) {}
    void Init(bool firstDrop) { _isFirstDrop = firstDrop; }
    void OnSegmentTriggered() override;
    void OnSegmentEnd() override;

private:
    bool _isFirstDrop = false;  // until the page has come to rest for the first time
};

// An erase message, from the moment it is queued until its effects are released.
class NMatchSegment : public NTimelineSegmentBase {
public:
    NMatchSegment() : NTimelineSegmentBase(ETimelineSegmentType::Match) {}
    void Init(const NEraseMsg& message, MatchingState state, const SmallFunction<void()>& onTrigger);
    void OnSegmentTriggered() override;
    void OnSegmentEnd() override;

private:
    NEraseMsg _pattern;
    MatchingState _matchingState = MatchingState::Defualt;
    SmallFunction<void()> _onTrigger;
    PlayList<NEraseElement*> _matchElements;
    std::span<NEraseElement* const> _newElements;
    BlockedCells _blockCells;
};

// --- Bonus mode --------------------------------------------------------------------------------------------------

// Sets off the first special of the area, and then the next, until none is left.
class NMagicExploreSegment : public NTimelineSegmentBase {
public:
    NMagicExploreSegment() : NTimelineSegmentBase(ETimelineSegmentType::MagicExplore) {}
    void Init();
    void OnSegmentTriggered() override;
    void OnSegmentEnd() override;

private:
    NEraseElement* _exploreElement = nullptr;
};

// Turns a piece into a special.
class NMagicTurnSegment : public NTimelineSegmentBase {
public:
    NMagicTurnSegment() : NTimelineSegmentBase(ETimelineSegmentType::MagicTurn) {}
    void Init(NCoordinate co);
    void OnSegmentTriggered() override;
    void OnSegmentEnd() override;

private:
    NCoordinate _turnCoordinate;
    NEraseElement* _turnElement = nullptr;
    BlockedCells _turnCell;
};

// --- Marks and delays --------------------------------------------------------------------------------------------

// A hit is on its way to the cell.
class NPreEraseSegment : public NTimelineSegmentBase {
public:
    NPreEraseSegment() : NTimelineSegmentBase(ETimelineSegmentType::PreErase) {}
    void Init(NCoordinate co, uint32_t count);
    void OnSegmentEnd() override;

private:
    NEraseCell* _cell = nullptr;
};

class NCellBlockSegment : public NTimelineSegmentBase {
public:
    NCellBlockSegment() : NTimelineSegmentBase(ETimelineSegmentType::CellBlock) {}
    void Init(NCoordinate co, uint32_t count);
    void OnSegmentEnd() override;

private:
    NEraseCell* _cell = nullptr;
};

// A plane is on its way to the cell.
class NRocketTargetSegment : public NTimelineSegmentBase {
public:
    NRocketTargetSegment() : NTimelineSegmentBase(ETimelineSegmentType::RocketTarget) {}
    void Init(NCoordinate co, uint32_t count, NEraseElement* element);
    void OnSegmentEnd() override;

private:
    NEraseCell* _cell = nullptr;
    NEraseElement* _element = nullptr;  // that it has chosen
};

class NAnimSegment : public NTimelineSegmentBase {
public:
    NAnimSegment() : NTimelineSegmentBase(ETimelineSegmentType::Anims) {}
    void Init(Anims anims) { _anims = std::move(anims); }
    void OnSegmentTriggered() override;

private:
    Anims _anims;
};

// The player waits.
class NBlockOperationSegment : public NTimelineSegmentBase {
public:
    NBlockOperationSegment() : NTimelineSegmentBase(ETimelineSegmentType::BlockOperation) {}
    void Init(uint32_t count) { SegCount = count; }
    void OnSegmentTriggered() override;
    void OnSegmentEnd() override;
};

template <ETimelineSegmentType type>
class ActionSegment : public NTimelineSegmentBase {
public:
    ActionSegment() : NTimelineSegmentBase(type) {}
    void Init(const SmallFunction<void()>& function) { action = function; }
    void OnSegmentTriggered() override {
        if (action) action();
    }

private:
    SmallFunction<void()> action;
};
using NNextTickSegment = ActionSegment<ETimelineSegmentType::NextTick>;
using NDelaySegment = ActionSegment<ETimelineSegmentType::Delay>;
