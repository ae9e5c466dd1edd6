/*
 * Runs a play on one map. Start sets up the state and the timeline; moves and matches then become
 * timeline segments, and drops are fetched one step at a time. When a chain has run out, ChainOver
 * decides what follows: more reactions, the next area, waiting for input, the bonus mode or the
 * end. The timeline is paused at a finished area and at the end of the game, until NextArea or
 * Continue resumes it. The listener may answer from inside its calls, so state is set before it is
 * told.
 */
#include "match3/rules/NEraseFlow.h"

#include "engine/scene/Time.h"
#include "match3/model/NPatternUtil.h"
#include "match3/rules/NPatternHelper.h"
#include "match3/rules/NStableUtil.h"
#include "match3/rules/RuleEvents.h"
#include "tables/ConfigTables.h"

NEraseFlow::NEraseFlow(NEraseRuntimeData& runtime, NPredefinedAnim& catalogue, IAnimationPlayer* animPlayer,
                       IEraseFlowListener* listener)
    : runtime(runtime), timeline(*this), catalogue(catalogue), animPlayer(animPlayer), listener(listener) {
    if (const auto config = NTableManager::GetGameConfigByID(1)) bonusAutoEraseMax = config->M3CombLimitTimes;
}

// --- What a play consists of -------------------------------------------------------------------------------------

const NEraseMapExtraData& NEraseFlow::extraMapData() const {
    static const NEraseMapExtraData defaults;
    return runtime.extraMapData ? *runtime.extraMapData : defaults;
}

NPredefinedAnim& NEraseFlow::prefinedAnim() const {
    static NPredefinedAnim nothing;
    return catalogue.isEmptyAnim ? nothing : catalogue;
}

void NEraseFlow::AddAnim(Anims anims) const {
    if (animPlayer && !anims.empty()) animPlayer->AddAnim(std::move(anims));
}

ResponsePtr NEraseFlow::NewResponse() {
    // Ownership passes from the pool's pointer to the ResponsePtr. The map must be set by now,
    // since the response is tied to its play.
    ResponsePtr response(NErasePool::Get<NEraseMsgResponse>().release());
    response->play = &map->play;
    return response;
}

// --- Life --------------------------------------------------------------------------------------------------------

void NEraseFlow::Start(NEraseMap& page, bool mayEnterBonusMode) {
    // The map comes first, because SetAutoEraseRound and StablizeInit below work on it.
    map = &page;
    running = true;
    bonusMode = BonusMode::INIT;
    hasBonusMode = mayEnterBonusMode;
    operationBlockCount = 0;  // who counted there is gone with the earlier page
    movesUnderWay = 0;
    SetAutoEraseRound(0);
    NPatternHelper::Reset();
    timeline.StartTimeline();
    falls.Clear();
    NStableUtil::StablizeInit(*this);
    timeline.InsertDropSegment(true);
}

// Stops the timeline and tells the listener nothing, whereas EndGame only pauses it and reports
// the result.
void NEraseFlow::ForceEndGame() {
    timeline.StopTimeline();
    runtime.End();
}

void NEraseFlow::Continue() {
    timeline.ResumeTimeline();
    SetBonusMode(BonusMode::INIT);
}

void NEraseFlow::NextArea() {
    // The map moves first, so that the goal and the stabilizing steps below see the new area.
    map->MoveToNextArea();
    runtime.goal.NextArea(*map);
    timeline.ResumeTimeline();
    timeline.NoteChange();
    map->play.operationRound = 0;
    NStableUtil::StablizeInit(*this);
    NStableUtil::StablizeChainOver(*this, false, dropEnable);
    Report(M3NextArea::Create(map->subAreaIndex()));
}

void NEraseFlow::EndGame(bool success) {
    timeline.PauseTimeline();
    runtime.End();
    if (listener) listener->EraseEnd(success);
}

// --- Moves -------------------------------------------------------------------------------------------------------

bool NEraseFlow::Swap(NCoordinate from, NCoordinate to) {
    // A swap that the timeline does not accept leaves the flow as it was: it neither ends the
    // waiting nor counts as under way.
    if (!map->CanSwap(from, to) || !timeline.InsertSwapSegment(from, to)) return false;
    BeginOperation();
    ++movesUnderWay;
    return true;
}

bool NEraseFlow::DoubleTap(NCoordinate co) {
    const auto* cell = map->GetCell(co);
    auto* target = cell ? cell->MsgTarget(MsgName::DOUBLE_TAP) : nullptr;
    if (!target) return false;
    BeginOperation();
    ++movesUnderWay;
    timeline.InsertDoubleTapSegment(*target);
    return true;
}

void NEraseFlow::BeginOperation() { waitingForInput = hintPlayedThisRound = false; }

// --- The chain ---------------------------------------------------------------------------------------------------

const std::vector<NEraseElement*>* NEraseFlow::DropOneSeg(bool& isDropFinished) {
    isDropFinished = true;
    if (dropEnable) {
        const auto& moved = map->DropOneSeg(isDropFinished, isInBonusMode());
        for (auto* element : moved) {
            if (element->dropInfo.isGen()) EnterGenerated(*element);
            if (catalogue.isEmptyAnim) element->dropInfo.Clear();  // no view will follow its path
        }
        // Null tells the caller that nothing moved. The cake forks are counted only in that case,
        // when the board has come to rest or dropping is switched off.
        if (!moved.empty()) return &moved;
    }
    if (map->needCheckBakeCakeForkCount) map->CheckBakeCakeCount(runtime);
    return nullptr;
}

void NEraseFlow::EnterGenerated(NEraseElement& element) {
    if (element.group() == NElementGroup::PURPLE_FLOWER) {  // it brings more to clear
        runtime.goal.SyncPurpleFlower(*map);
        prefinedAnim().SyncTargetNeedDisplay(NLvTarget::FLOWER_GROUND);
    }
    prefinedAnim().DropGen(element);
}

Messages NEraseFlow::AutoMatchPattern() {
    if (operationBlockCount > 0) return {};
    const auto messages = NPatternHelper::PatternMsgs(*map, NPatternUtil::FindErasePatterns(*map));
    // However many patterns were found together, they count as one automatic erase and one combo
    // step.
    if (!messages.empty()) CountAutoErase();
    return messages;
}

void NEraseFlow::TryToAutoMatchPattern(NEraseElement& landed) {
    if (operationBlockCount > 0) return;
    const auto patterns = NPatternUtil::FindErasePatterns(*map, std::array{&landed});
    for (const auto& pattern : patterns)
        for (NCoordinate co : pattern.elements) {
            const auto* cell = map->GetCell(co);
            const auto* control = cell ? cell->GetDropControlElement() : nullptr;
            // One piece still on its way calls off the whole attempt, including patterns that are
            // already complete.
            if (control && control->dropInfo.hasMove()) return;  // the match waits for it
        }
    const auto messages = NPatternHelper::PatternMsgs(*map, patterns);
    if (messages.empty()) return;
    CountAutoErase();
    for (const auto& msg : messages) timeline.InsertMatchSegment(msg, MatchingState::Drop);
}

void NEraseFlow::InsertMsgsToTimeline(std::span<const NEraseMsg> messages) {
    for (const auto& msg : messages) timeline.InsertMatchSegment(msg);
}

int NEraseFlow::Combo() {
    // After a combo of 3, the next erase makes it 4 if it comes within the interval, the limit
    // included, and 1 if it comes later.
    combo = Time::now - lastCombo > ComboMaxInterval ? 1 : combo + 1;
    lastCombo = Time::now;
    return combo;
}

void NEraseFlow::CountAutoErase() {
    SetAutoEraseRound(autoErases + 1);
    Combo();
}

// The play keeps a copy of whether the bonus has run out, so it is renewed here and in
// SetBonusMode. Start may write bonusMode directly because it calls this afterwards.
void NEraseFlow::SetAutoEraseRound(int round) {
    autoErases = round;
    map->play.isBonusRunOut = IsBonusAutoEraseReachMax();
}

void NEraseFlow::SetBonusMode(BonusMode mode) {
    bonusMode = mode;
    map->play.isBonusRunOut = IsBonusAutoEraseReachMax();
}

// --- The end of a chain ------------------------------------------------------------------------------------------

void NEraseFlow::ChainOver(bool initChain) {
    // An area that is about to open wakes the chain again, and so does the bonus mode.
    if (isBonusModeWaiting() || std::any_of(map->decorationAreaList.begin(), map->decorationAreaList.end(),
                                            [](const auto& area) { return area.isInDelaySegment; }))
        return;
    runtime.goal.CheckAreaNeed(*map);
    // True means that this step has taken over, so the decision about the play is left for a later
    // call.
    if (NStableUtil::StablizeChainOver(*this, initChain, dropEnable)) return;

    const auto& goal = runtime.goal;
    if (!goal.IsTargetFinished() && !isInBonusMode()) {
        if (NStableUtil::StablizeIsAreaFinish(*map, goal)) {
            const bool doClear = NStableUtil::StablizeAreaClear(*this);
            // Paused before the listener is told: it may call NextArea at once, which resumes the
            // timeline, and a pause after that would halt the new area.
            timeline.PauseTimeline();
            if (listener) listener->AreaClear(doClear);
            return;
        }
        // Input needs both a limit not yet reached and a possible move. Without one of them the
        // play is lost, except with a coin or gem goal, which goes on to the bonus chain as a
        // success.
        if (!runtime.IsLimitReached() && map->HasPossibleMove()) return WaitForInput();
        // Coins and gems are collected for as long as it goes on, and that is a success.
        if (!goal.IsCoinGoal() && !goal.IsGemGoal()) return EndGame(false);
    }
    BonusModeChain();
}

void NEraseFlow::WaitForInput() {
    // The chain can run out again while the player is still thinking; the report and the call are
    // made just once for each wait.
    if (waitingForInput) return;
    Report(GameMatchWaitForInput());
    // Set before the listener is called, as a move made from inside that call clears it again.
    waitingForInput = true;
    if (listener) listener->WaitForInput();
    SetAutoEraseRound(0);
}

void NEraseFlow::BonusModeChain() {
    if (isInBonusMode()) {
        // Each call takes one more bonus step; the first that finds nothing left to do ends the
        // game. The success was recorded before the bonus mode began, so it is not recorded again.
        if (!NStableUtil::StablizeBonus(*this)) EndGame(true);
        return;
    }
    if (hasBonusMode && NStableUtil::IsNeedEnterBonusMode(*this)) {
        runtime.RecordLevelSuccess();
        // Has to precede the call to the listener, since EnterBonusMode refuses in any other mode
        // and may be called from in there.
        SetBonusMode(BonusMode::WAITING);
        if (listener)
            listener->WaitForEnterBonusMode();
        else
            EnterBonusMode();
        return;
    }
    runtime.RecordLevelSuccess();
    EndGame(true);
}

bool NEraseFlow::EnterBonusMode() {
    // A second answer is refused, because the mode is RUNNING by then.
    if (!hasBonusMode || !isBonusModeWaiting()) return false;
    SetBonusMode(BonusMode::RUNNING);
    waitingForInput = false;
    BonusModeChain();
    return true;
}

void NEraseFlow::DecreaseTime(float seconds) {
    if (isBonusModeWaiting() || runtime.hasEnded()) return;
    runtime.DecreaseTime(seconds);
    // Time that runs out during a chain does not cut it short; ChainOver checks the limit itself
    // once the chain is done.
    if (!waitingForInput || !runtime.IsLimitReached()) return;
    if (!runtime.goal.IsCoinGoal() && !runtime.goal.IsGemGoal()) return EndGame(false);
    // With a coin or gem goal, running out of time is a success and leads to the bonus mode or the
    // end.
    waitingForInput = false;
    BonusModeChain();
}
