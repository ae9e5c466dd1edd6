/*
 * Runs a chain reaction as segments on the flow's timeline. A drop segment follows itself and,
 * once nothing moves, starts matches or ends the chain. The match and bonus segments let the flow
 * deal a message into a fresh response and play it. MATCHING marks and cell blocks that Init sets
 * are lifted in OnSegmentEnd, so a segment that was set up has to be ended as well.
 */
#include "match3/model/NEraseConfig.h"
#include "match3/model/NEraseDefine.h"
#include "match3/rules/NEraseFlow.h"
#include "match3/rules/NPatternHelper.h"
#include "match3/rules/NStableUtil.h"
#include "match3/rules/RuleEvents.h"
#include "match3/rules/TimelineSegments.h"

using Key = NEraseElement::CommonIntKey;

// --- Drop --------------------------------------------------------------------------------------------------------

void NDropSegment::OnSegmentTriggered() {
    if (flow->isWaitingForInput()) return;
    // Tick below marks the present news as seen, so what follows from it has to be asked for
    // first.
    if (flow->falls.HasNews()) {
        const auto response = flow->NewResponse();
        if (NStableUtil::StablizeDropDone(*response, *flow)) {
            flow->PlayRsp(*response);
            flow->InsertMsgsToTimeline(response->patterns);
        }
    }
    if (flow->falls.Tick()) return;
    const auto matches = flow->falls.MayMatch() ? flow->AutoMatchPattern() : Messages();
    flow->InsertMsgsToTimeline(matches);
    // More than one segment means that something is still to come. The exchange lets just the
    // first end of a chain report the first drop.
    if (matches.empty() && flow->timeline.AllSegmentCount() == 1) flow->ChainOver(std::exchange(_isFirstDrop, false));
}

void NDropSegment::OnSegmentEnd() { flow->timeline.InsertDropSegment(_isFirstDrop); }

// --- Match -------------------------------------------------------------------------------------------------------

void NMatchSegment::Init(const NEraseMsg& message, MatchingState state, const SmallFunction<void()>& onTrigger) {
    _pattern = message;
    _matchingState = state;
    _onTrigger = onTrigger;
    SegCount = message.segCount;
    auto& play = flow->eraseMap().play;
    _matchElements = PlayList<NEraseElement*>(play);
    _newElements = {};
    _blockCells = BlockedCells(play);
    if (state == MatchingState::Manual && !_pattern.origin_group_id) _pattern.origin_group_id = _pattern.group_id;
    for (NCoordinate co : _pattern.elements) {
        auto* cell = flow->eraseMap().GetCell(co);
        if (!cell) continue;
        _blockCells.Block(*cell);
        auto* target = cell->MsgTarget(_pattern);
        // A marked element belongs to another segment or is a big one met in an earlier cell. Kept
        // off the list, it is not unmarked on behalf of a segment that did not mark it.
        if (!target || target->GetCommonValue(Key::MATCHING)) continue;
        target->SetCommonValue(Key::MATCHING, 1);
        target->SetCommonValue(Key::MATCHING_STATE, static_cast<int>(state));
        _matchElements.push_back(target);
    }
}

void NMatchSegment::OnSegmentTriggered() {
    const auto response = flow->NewResponse();
    flow->DealOnePattern(_pattern, *response);
    _newElements = flow->eraseMap().play.Keep(flow->PlayRsp(*response));
    for (auto* element : _newElements) element->SetCommonValue(Key::MATCHING, 1);
    // Messages of the same group inherit the state: after a manual match of group 7, a further
    // message of group 7 stays Manual, one of group 8 does not.
    for (const auto& msg : response->patterns)
        flow->timeline.InsertMatchSegment(msg,
                                          msg.group_id == _pattern.group_id ? _matchingState : MatchingState::Defualt);
    if (_onTrigger) _onTrigger();
    Report(GameMatchAnimDone());
}

void NMatchSegment::OnSegmentEnd() {
    // These are plain pointers, so the elements have to outlive the segment even when its message
    // has erased them.
    for (auto* element : _matchElements) {
        element->SetCommonValue(Key::MATCHING, 0);
        element->SetCommonValue(Key::MATCHING_STATE, 0);
    }
    for (auto* element : _newElements) element->SetCommonValue(Key::MATCHING, 0);
    _blockCells.Release();
}

// --- Bonus mode --------------------------------------------------------------------------------------------------

void NMagicExploreSegment::Init() {
    SegCount = NEraseConfig::segConfig().BONUS_MODE_EXPLORE_INTERVAL;
    _exploreElement = NStableUtil::FindBonusSpecial(flow->eraseMap());
    if (_exploreElement) _exploreElement->SetCommonValue(Key::MATCHING, 1);
}

void NMagicExploreSegment::OnSegmentTriggered() {
    // Without a special piece nothing is dealt, and OnSegmentEnd adds no further segment, which
    // ends the series.
    if (!_exploreElement) return;
    const auto response = flow->NewResponse();
    flow->DealOnePattern(NPatternHelper::BonusTime(flow->eraseMap(), _exploreElement->coordinate), *response);
    flow->PlayRsp(*response);
    flow->InsertMsgsToTimeline(response->patterns);
}

void NMagicExploreSegment::OnSegmentEnd() {
    if (!_exploreElement) return;
    _exploreElement->SetCommonValue(Key::MATCHING, 0);
    flow->timeline.InsertMagicExploreSegment();
}

void NMagicTurnSegment::Init(NCoordinate co) {
    SegCount = 60;
    _turnCoordinate = co;
    auto* cell = flow->eraseMap().GetCell(co);
    _turnCell = BlockedCells(flow->eraseMap().play);
    if (cell) _turnCell.Block(*cell);
    // The mark goes to the piece that lies here now, while the trigger deals with the coordinate,
    // whatever lies there by then.
    _turnElement = cell ? cell->Get(NElementLayer::OBJECT) : nullptr;
    if (_turnElement) _turnElement->SetCommonValue(Key::MATCHING, 1);
}

void NMagicTurnSegment::OnSegmentTriggered() {
    const auto response = flow->NewResponse();
    flow->DealOnePattern(NPatternHelper::BonusTime(flow->eraseMap(), _turnCoordinate), *response);
    flow->PlayRsp(*response);
    flow->runtime.DoBonusOnce();
}

void NMagicTurnSegment::OnSegmentEnd() {
    _turnCell.Release();
    if (_turnElement) _turnElement->SetCommonValue(Key::MATCHING, 0);
}
