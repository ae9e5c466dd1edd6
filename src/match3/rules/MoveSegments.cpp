/*
 * Carries a player's move from the gesture to its after-effects. A swap is made on the map at once
 * and its outcome worked out in advance; the pieces and cells are held until the segment ends, and
 * then the response is played or the swap taken back. A double tap builds its response at its end
 * instead. Both pass the response on to StablizeMoveDone. The last segment takes over a response,
 * gathers flaps, mouse holes and touched phone lines when triggered, and changes their states when
 * it ends.
 */
#include "match3/model/NEraseConfig.h"
#include "match3/model/NEraseDefine.h"
#include "match3/model/NEraseRandom.h"
#include "match3/model/NPatternUtil.h"
#include "match3/rules/NEraseFlow.h"
#include "match3/rules/NMsgUtil.h"
#include "match3/rules/NPatternHelper.h"
#include "match3/rules/NStableUtil.h"
#include "match3/rules/NSwapOverUtil.h"
#include "match3/rules/RuleEvents.h"
#include "match3/rules/SpawnPickers.h"
#include "match3/rules/TimelineSegments.h"

// --- Swap --------------------------------------------------------------------------------------------------------

bool NSwapSegment::Init(NCoordinate cf, NCoordinate ct) {
    auto& map = flow->eraseMap();
    SegCount = NEraseConfig::segConfig().SWAP_SEG + 1;
    _cf = cf;
    _ct = ct;
    // Neither cell is checked for null below, so the coordinates must have passed CanSwap, as they
    // do in NEraseFlow::Swap.
    _cellf = map.GetCell(cf);
    _cellt = map.GetCell(ct);
    _ef = &_cellf->GetOrEmpty(NElementLayer::OBJECT);
    _et = &_cellt->GetOrEmpty(NElementLayer::OBJECT);
    _ef->SetCommonValue(NEraseElement::OPERATED, 1);
    _et->SetCommonValue(NEraseElement::OPERATED, 1);
    // The element pointers were taken before this and follow the pieces, while _cellf and _cellt
    // stay with the coordinates. From here on _cellf holds what came from ct.
    map.SwapElement(cf, ct);
    map.PieceArrived();

    const auto matches = NPatternUtil::FindErasePatterns(map, std::array{_ef, _et});
    _rsp = flow->NewResponse();
    NSwapOverUtil::DoSwap(*_ef, *_et, NPatternHelper::PatternMsgs(map, matches), *flow, *_rsp);

    const bool stands = _rsp->swapType != NEraseMsgResponse::SwapType::INVAILD;
    outcomeCells = BlockedCells(map.play);
    outcomeElements = PlayList<NEraseElement*>(map.play);
    if (stands)
        for (const auto& msg : _rsp->patterns)
            for (NCoordinate co : msg.elements)
                if (auto* cell = map.GetCell(co)) {
                    // The response is not played before the segment ends, so what it is going to
                    // hit is held from now on: the cell blocked, its object marked as matching.
                    outcomeCells.Block(*cell);
                    outcomeElements.push_back(&cell->GetOrEmpty(NElementLayer::OBJECT));
                    outcomeElements.back()->SetCommonValue(NEraseElement::MATCHING, 1);
                }
    if (stands && _rsp->isSpecialSwap) {
        flow->runtime.SpecialSwap();
        flow->AddAnim(flow->prefinedAnim().SpecialSwapEffect(cf, ct));
        flow->AddAnim(flow->prefinedAnim().SpecialSwap(*_ef, *_et));
    } else {
        // A swap that will be taken back is shown as well; its way back follows in OnSegmentEnd.
        SwapAnim(true, false);
    }
    // Done whatever the outcome. MATCHING is a plain value, so setting it twice on a piece that is
    // also in a pattern does no harm; BlockCount is a counter and needs exactly one decrement for
    // each increment.
    for (auto* element : {_ef, _et}) element->SetCommonValue(NEraseElement::MATCHING, 1);
    for (auto* cell : {_cellf, _cellt}) {
        cell->IsSwapping = true;
        ++cell->BlockCount;
    }
    return stands;
}

void NSwapSegment::OnSegmentEnd() {
    for (auto* element : {_ef, _et}) {
        element->SetCommonValue(NEraseElement::MATCHING, 0);
        element->SetCommonValue(NEraseElement::OPERATED, 0);
    }
    for (auto* cell : {_cellf, _cellt}) {
        cell->IsSwapping = false;
        --cell->BlockCount;
    }
    if (_rsp->swapType != NEraseMsgResponse::SwapType::INVAILD) {
        // Only a swap that stands is counted as a move and adds to the combo; one that is taken
        // back does neither.
        flow->CountMove();
        flow->Combo();
        flow->PlayRsp(*_rsp);
        // The cells of the outcome stay blocked while the response is played and are let go before
        // the match segments go in.
        outcomeCells.Release();
        for (auto* element : outcomeElements) element->SetCommonValue(NEraseElement::MATCHING, 0);
        for (const auto& msg : _rsp->patterns) flow->timeline.InsertMatchSegment(msg, MatchingState::Manual);
        // This gives the response away, so the loop over its patterns has to come first.
        NStableUtil::StablizeMoveDone(std::move(_rsp), *flow);
    } else {
        flow->eraseMap().SwapElement(_cf, _ct);
        flow->eraseMap().PieceArrived();
        SwapAnim(false, true);
        _rsp.reset();
    }
    Report(SwapFinish());
}

// Walks the layers of both cells in step, which relies on the same layer range giving two lists of
// equal length. The swap effect is played at most once, for the first element found in _cellf.
void NSwapSegment::SwapAnim(bool needFx, bool checkEnd) {
    auto& recipes = flow->prefinedAnim();
    const auto elementsf = _cellf->Elements(NElementLayer::BUTTER, NElementLayer::OBJECT);
    const auto elementst = _cellt->Elements(NElementLayer::BUTTER, NElementLayer::OBJECT);
    for (size_t i = 0; i < elementsf.size(); ++i) {
        if (elementsf[i]) {
            if (needFx) recipes.SwapEffect(*elementsf[i], _cf.y == _ct.y);
            needFx = false;
            flow->AddAnim(recipes.Swap(*elementsf[i], true, checkEnd));
        }
        if (elementst[i]) flow->AddAnim(recipes.Swap(*elementst[i], false, checkEnd));
    }
}

// --- Double tap --------------------------------------------------------------------------------------------------

void NDoubleTapSegment::OnSegmentTriggered() { _tapElement->SetCommonValue(NEraseElement::MATCHING, 1); }

void NDoubleTapSegment::OnSegmentEnd() {
    flow->CountMove();
    _tapElement->SetCommonValue(NEraseElement::MATCHING, 0);
    auto response = flow->NewResponse();
    // The coordinate is read now and not when the tap was triggered, so the pattern starts from
    // where the element is at this moment.
    flow->DealOnePattern(NPatternHelper::DoubleTapPattern(flow->eraseMap(), _tapElement->coordinate), *response);
    flow->PlayRsp(*response);
    for (const auto& msg : response->patterns) flow->timeline.InsertMatchSegment(msg, MatchingState::Manual);
    NStableUtil::StablizeMoveDone(std::move(response), *flow);
    Report(DoubleTapFinish());
}

// --- After a move ------------------------------------------------------------------------------------------------

void NSwapDoneSegment::Init(ResponsePtr response) {
    SegCount = 30;
    _rsp = std::move(response);
    _flapNeedTouch.clear();
    _mouseNeedTouch.clear();
    _holeCells = BlockedCells(flow->eraseMap().play);
    _checkErasedPhoneLines.clear();
}

void NSwapDoneSegment::OnSegmentTriggered() {
    FlapTrigger();
    MousePrepare();
    PhonePrepare();
}

void NSwapDoneSegment::OnSegmentEnd() {
    FlapEnd();
    MouseTrigger();
    PhoneTrigger();
    _rsp.reset();
}

void NSwapDoneSegment::FlapTrigger() {
    if (!flow->eraseMap().play.HasMade(NElementGroup::FLAP)) return;
    const int round = flow->operationRound();
    NStableUtil::ForEachAreaCell(flow->eraseMap(), [&](NEraseCell& cell) {
        auto* flap = dynamic_cast<NEraseFlapElement*>(cell.Get(NElementLayer::FLAP));
        // A flap turns once three rounds have passed: with currentRound 4 it is left alone in
        // rounds 5 and 6 and turns in round 7.
        if (!flap || round - flap->currentRound < 3) return;
        flap->currentRound = round;  // at once: another move may follow before this one is done
        _flapNeedTouch.push_back(flap);
        ++cell.BlockCount;
        // The animation is given the state to come, because isActive itself changes only in
        // FlapEnd. Until then the cell is blocked.
        flow->prefinedAnim().FlapActive(*flap, !flap->isActive);
    });
}

void NSwapDoneSegment::FlapEnd() {
    if (_flapNeedTouch.empty()) return;
    for (auto* flap : _flapNeedTouch) {
        flap->isActive = !flap->isActive;
        --flap->currentCell->BlockCount;
        flap->currentCell->UpdateState();
    }
    flow->eraseMap().DirtyMapDrop();
}

void NSwapDoneSegment::MousePrepare() {
    if (!flow->eraseMap().HasElementGroupByInit(NElementGroup::MOUSE_HOLE)) return;
    NStableUtil::ForEachAreaCell(flow->eraseMap(), [&](NEraseCell& cell) {
        auto* hole = dynamic_cast<NEraseMouseHoleElement*>(cell.Get(NElementLayer::OBJECT));
        if (!hole) return;
        _holeCells.Block(cell);
        _mouseNeedTouch.push_back(hole);
    });
}

void NSwapDoneSegment::MouseTrigger() {
    using enum NEraseMouseHoleElement::HoleState;
    const auto& map = flow->eraseMap();
    auto& holes = _mouseNeedTouch;
    // The mice are dealt out anew over the holes that can take part. One that sits in a hole that
    // cannot is taken off the number first: with 3 mice and 5 holes, one of them blocked with a
    // mouse inside, 2 mice go to the other 4 holes.
    int mice = map.currentMouseRefresh();
    // The segment's own blocks have to go first, or the IsBlocked test below would find them and
    // rule the holes out.
    _holeCells.Release();
    // Runs backwards, so that erasing an entry does not shift those still to be looked at.
    for (size_t i = holes.size(); i-- > 0;) {
        auto* hole = holes[i];
        const auto* cell = hole->currentCell;  // null when something took its place since the move
        if (!cell || cell->IsBlocked() || cell->IsRocketTarget() || !map.IsTopElement(*hole)) {
            if (cell && hole->holeState == MOUSE) --mice;  // it stays
            holes.erase(holes.begin() + i);
        } else if (hole->holeState == MOUSE) {
            hole->SetHoleState(EMPTY);
        }
    }
    if (holes.empty()) return;
    if (flow->runtime.goal.IsTargetFinished(NLvTarget::MOUSE)) mice = 0;
    bool* isMouse = static_cast<bool*>(map.play.Allocate(holes.size(), 1));
    std::fill_n(isMouse, holes.size(), false);
    // More mice may stay where they are than the refresh asks for: 1 wanted and 2 staying gives
    // -1, which counts as none.
    NEraseRandom::RandomPut({isMouse, holes.size()}, std::max(mice, 0));
    for (size_t i = 0; i < holes.size(); ++i) {
        holes[i]->SetHoleState(isMouse[i] ? MOUSE : EMPTY);
        flow->AddAnim(flow->prefinedAnim().MouseHoleRefresh(*holes[i]));
    }
}

void NSwapDoneSegment::PhonePrepare() {
    const auto& map = flow->eraseMap();
    // Remembers how long the list is now, so that PhoneTrigger looks only at lines erased after
    // this point.
    _firstErasedLine = flow->erasedPhoneLines.size();
    if (!map.HasElementGroupByInit(NElementGroup::PHONE)) return;
    const auto reach = [this](const NEraseElement* element) {
        const auto* phone = dynamic_cast<const NErasePhoneElement*>(element);
        if (phone && !Contains(_checkErasedPhoneLines, phone->phoneIndex))
            _checkErasedPhoneLines.push_back(phone->phoneIndex);
    };
    // Collects the phone lines that the move reaches, directly, through a message to a neighbor or
    // through the erased elements. PhoneTrigger does not move these on merely because their time
    // has come.
    for (const auto& msg : _rsp->patterns) {
        const bool tellsNeighbors = NMsgUtil::ShouldNotifyNeighbor(msg.msg);
        for (NCoordinate co : msg.elements) {
            if (const auto* cell = map.GetCell(co)) reach(cell->MsgTarget(msg.msg));
            if (!tellsNeighbors) continue;
            for (NDirection dir : NEraseDefine::ALL_DIRS)
                if (const auto* cell = map.GetCell(co + dir)) reach(cell->MsgTarget(MsgName::NEIGHBOR_NOTIFY));
        }
    }
    for (const auto* element : _rsp->erases) reach(element);
}

void NSwapDoneSegment::PhoneTrigger() {
    using enum NErasePhoneElement::PhoneState;
    if (!flow->eraseMap().HasElementGroupByInit(NElementGroup::PHONE)) return;
    // Each erased phone moves its line on once, whichever of two overlapping moves ends first.
    std::span erased(flow->erasedPhoneLines);
    // If the list has become shorter in the meantime, the start is cut to its size and the span is
    // empty instead of out of range.
    erased = erased.subspan(std::min(_firstErasedLine, erased.size()));
    const auto lines = NMapPickeUtil::GetPhoneLines(flow->eraseMap());
    const int round = flow->operationRound();
    for (const auto line : lines) {
        if (!NStableUtil::MayRing(lines, line)) continue;
        const auto& first = *line[0];
        const bool isErased = Contains(erased, first.phoneIndex);
        // An untouched line is due after two rounds: with currentRound 5 it moves on in round 7.
        // An erased line does not wait for that.
        const bool isDue = first.currenEnableIndex >= 0 && round - first.currentRound >= 2 &&
                           !Contains(_checkErasedPhoneLines, first.phoneIndex);
        if (!isErased && !isDue) continue;

        const auto ringing = std::ranges::find(line, Enable, &NErasePhoneElement::state);
        auto* lit = isErased || ringing == line.end() ? nullptr : *ringing;
        if (lit && lit->currentCell->IsRocketTarget()) break;  // the lines after it wait, too
        if (lit) lit->state = Disable;
        auto* next = NStableUtil::RingNext(line, round);
        // Equal when the same phone is chosen again, or when there is neither an old nor a new
        // one; then there is no change to show.
        if (lit == next) continue;
        for (auto* phone : {next, lit})
            if (phone) flow->AddAnim(flow->prefinedAnim().SyncPhoneState(*phone, false));
    }
    // The entries are overwritten and not removed, because other segments may hold a start index
    // into this list.
    for (int& line : erased) line = -1;
}
