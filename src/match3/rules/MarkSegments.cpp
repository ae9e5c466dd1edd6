/*
 * Segments that mark a cell, or block operations on the flow, by raising a counter when they begin
 * and lowering it at their end; one merely hands its animations on. Counts let segments overlap:
 * with two on a cell, the first to end leaves 1, so the mark stays.
 */
#include "match3/rules/NEraseFlow.h"
#include "match3/rules/RuleEvents.h"
#include "match3/rules/TimelineSegments.h"

void NPreEraseSegment::Init(NCoordinate co, uint32_t count) {
    SegCount = count;
    _cell = flow->eraseMap().GetCell(co);
    if (!_cell) return;
    ++_cell->preEraseCount;
    auto* top = _cell->GetTopElement(NElementLayer::SAND);
    // A button chain gets ready once as many pre-erases overlap here as its level: at level 2 the
    // first counts 1 and returns, the second goes on.
    if (!top || top->group() != NElementGroup::BUTTON_CHAIN || _cell->preEraseCount < top->level()) return;
    if (auto* button = dynamic_cast<NEraseButtonChainElement*>(top)) button->SetReadyToErase();
}

void NPreEraseSegment::OnSegmentEnd() {
    if (_cell) --_cell->preEraseCount;
}

void NCellBlockSegment::Init(NCoordinate co, uint32_t count) {
    SegCount = count;
    _cell = flow->eraseMap().GetCell(co);
    if (_cell) ++_cell->BlockCount;
}

void NCellBlockSegment::OnSegmentEnd() {
    if (_cell) --_cell->BlockCount;
}

void NRocketTargetSegment::Init(NCoordinate co, uint32_t count, NEraseElement* element) {
    SegCount = count;
    _element = element;
    _cell = flow->eraseMap().GetCell(co);
    if (_cell) ++_cell->rocketTarget;
}

void NRocketTargetSegment::OnSegmentEnd() {
    if (_cell) --_cell->rocketTarget;
    if (_element) _element->OnRocketSelect(false);
}

void NAnimSegment::OnSegmentTriggered() { flow->AddAnim(std::move(_anims)); }

void NBlockOperationSegment::OnSegmentTriggered() { ++flow->operationBlockCount; }

void NBlockOperationSegment::OnSegmentEnd() {
    if (--flow->operationBlockCount == 0) Report(BlockOperationDone());
}
