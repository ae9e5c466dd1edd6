/*
 * Turns taps, drags and boosters into moves of the rules, and watches the idle time between them.
 * A gesture is checked by canOperate and handed to the flow; if the flow accepts it, OnOperate
 * clears the hints and starts the clock. OnFrame runs that clock and counts towards hints, the
 * wave along turned cells and the end of a selection. When the board comes to rest, WaitForInput
 * gives praise and looks for a booster that would win. Pause and Resume wrap the state, so a move
 * made under an armed booster has to change the saved one.
 */
#include "engine/base/Log.h"
#include "engine/scene/Time.h"
#include "home/story/NIntroManager.h"
#include "match3/levels/NEraseMapController.h"
#include "match3/levels/PlayEvents.h"
#include "match3/levels/screen/NEraseGameDialog.h"
#include "match3/rules/NMsgUtil.h"
#include "match3/rules/NStableUtil.h"
#include "match3/view/board/NEraseMapBoard.h"
#include "match3/view/recipes/BoardAnims.h"
#include "runtime/NGameRuntime.h"
#include "tables/ConfigTables.h"
#include "tables/M3Tables.h"
#include "ui/PromptEvents.h"
#include "ui/SoundEvents.h"
#include "userdata/NUserData.h"

template <class T>
static void Send(const T& event) {
    NEventManager::Instance()->Send(event);
}

// Whether he may act ------------------------------------------------------------------------------------------------

bool NEraseMapController::canOperate() const {
    const auto& flow = *_eraseFlow;
    const auto& goal = _eraseRuntime->goal;
    // From two segments on the board counts as busy, unless the flow allows moves meanwhile.
    if (!flow.operatableWhileSegmentsNotEmpty() && flow.timeline.AllSegmentCount() >= 2) {
        LogWarning("Operation check {0}", flow.timeline.AllSegmentCount());
        return false;
    }
    // The goals of this part are met and the board is about to move on, so a move would come too
    // late.
    if (eraseMap().isBigMap() && goal.IsTargetAreaFinished() && NStableUtil::StablizeIsAreaFinish(eraseMap(), goal))
        return false;
    return !goal.IsTargetFinished() && flow.isRunning() && !_animPlaying && !_eraseMapBoard->isMoving() &&
           !_eraseRuntime->IsLevelEnded() && HasMoveLeft() && continueProtectTime <= 0;
}

bool NEraseMapController::IsMoveAwaited() const {
    // Asked before canOperate, whose own test would write a warning to the log whenever the board
    // is busy.
    const bool isBusy = !_eraseFlow->operatableWhileSegmentsNotEmpty() && _eraseFlow->timeline.AllSegmentCount() >= 2;
    return !isBusy && isWaitingForInput() && canOperate();
}

// The last move is taken off only when it is over.
bool NEraseMapController::HasMoveLeft() const {
    // With 3 moves left and 2 under way another one is allowed; with 3 under way it is not, though
    // the counter still shows 3. A clock sets no such limit.
    return _eraseRuntime->mode() == NMapMode::TIME || _eraseRuntime->moveLeft() > _eraseFlow->movesUnderWay;
}

// The player acts, whatever comes of it.
void NEraseMapController::EndHint() {
    BoardAnims::EndAppearance();
    _noOperationTime = 0;
    HideHintEffect();
}

void NEraseMapController::OnOperate() {
    EndHint();
    HideBoosterHint();
    // An armed booster has paused the level, and the clock starts with its use as with any move.
    State& state = _state == State::PAUSED ? _stateBeforePause : _state;
    // Other states stay as they are. Under a pause it is the saved state that starts, so Resume
    // brings back RUNNING.
    if (state == State::INIT) state = State::RUNNING;
    Send(EraseLevelOperated());
}

void NEraseMapController::Pause(bool disableInput) {
    // Input closes even where the state below is left alone.
    if (disableInput) _eraseMapBoard->input().canOperation = false;
    // A second pause must not save PAUSED as the state to return to, or Resume could not end it.
    if (_state == State::PAUSED || _state == State::BONUS_TIME) return;
    _stateBeforePause = _state;
    _state = State::PAUSED;
    HideHintEffect();
}

void NEraseMapController::Resume() {
    _eraseMapBoard->input().canOperation = true;
    // Continue may have set INIT in the meantime, and that has to stand.
    if (_state == State::PAUSED) _state = _stateBeforePause;
}

// Moves -------------------------------------------------------------------------------------------------------------

bool NEraseMapController::DragElement(NCoordinate co, NDirection dir) {
    // Even a drag that is refused shows that the player is there, so the hint goes and its waiting
    // time starts anew.
    EndHint();
    HideTapEffect();
    if (!canOperate() || _boosterButtonPressed) return false;
    if (eraseMap().CanSwap(co, co + dir)) return Swap(co, co + dir);
    const auto* cell = eraseMap().GetCell(co);
    // Refused pieces just show that they can't go there, and no move is spent. Off the board there
    // is no cell and nothing to show.
    if (cell && !cell->IsSwapping) animPlayer().AddAnim(anims().InValidMove(co, dir));
    return false;
}

bool NEraseMapController::Swap(NCoordinate a, NCoordinate b) {
    const bool isAccepted = _eraseFlow->Swap(a, b);
    // A refused swap is no operation: it doesn't start the clock.
    if (isAccepted) OnOperate();
    return isAccepted;
}

bool NEraseMapController::DoubleTap(NCoordinate co) {
    const bool isAccepted = _eraseFlow->isRunning() && _eraseFlow->DoubleTap(co);
    if (isAccepted) OnOperate();
    return isAccepted;
}

bool NEraseMapController::SingleTapElement(NCoordinate co) {
    EndHint();
    if (canOperate() && !_boosterButtonPressed) return SingleTap(co);
    HideTapEffect();
    return false;
}

// The first tap selects a piece; the second one swaps it with its neighbour, or sets off the special itself.
bool NEraseMapController::SingleTap(NCoordinate co) {
    if (!eraseMap().IsInArea(co)) return false;
    const auto* cell = eraseMap().GetCell(co);
    const auto* top = cell ? cell->GetTopElementExceptBubble(NElementLayer::SAND) : nullptr;
    // A piece that still falls or is being matched can't be selected, as it would be gone from the
    // cell before the second tap.
    const bool isBusy =
        top && (top->GetCommonValue(NEraseElement::FALLING) == 1 || top->GetCommonValue(NEraseElement::MATCHING) == 1);
    if (!_eraseFlow->isRunning() || !cell || cell->IsBlocked() || isBusy) {
        HideTapEffect();
        return false;
    }
    // Copied, because both Select and HideTapEffect overwrite the field.
    const NCoordinate selected = _lastTapCoordinate;
    // After a tap on (2, 3), one on (3, 3) swaps the two if the map allows it. The selection goes
    // whether or not the flow accepts.
    if (selected.IsConnect(co) && eraseMap().CanSwap(selected, co)) {
        const bool isAccepted = Swap(selected, co);
        HideTapEffect();
        return isAccepted;
    }
    const bool firesAtOnce = extraMapData().EnableSingleClickUseBooster;
    if (firesAtOnce || co != selected) {
        Select(co, *cell);
        if (!cell->MsgTarget(MsgName::DOUBLE_TAP)) {
            // Nothing here can be set off by a second tap, so the selection doesn't run out with
            // time.
            _selectTime = -1;
            return false;
        }
        _selectTime = Time::steady;
        if (!firesAtOnce) return false;
    }
    // Reached by the second tap on the selected cell, or by the first one where a single tap is
    // enough. If the flow refuses, the selection stays.
    const bool isAccepted = DoubleTap(co);
    if (isAccepted) HideTapEffect();
    return isAccepted;
}

void NEraseMapController::Select(NCoordinate co, const NEraseCell& cell) {
    // A cell that can't swap is marked but not remembered, so no swap starts from it and the next
    // tap on it counts as a first one.
    _lastTapCoordinate = cell.canSwap() ? co : NCoordinate::invalid;
    anims().ShowTapEffect(co, cell.canSwap());
    const auto* top = cell.GetTopElement(NElementLayer::SAND);
    if (!top || top->name() != NElementName::RULERBODY) return;
    // The mark appears on the head as well, while the selection stays on the tapped cell.
    if (const auto* ruler = NMsgUtil::GetRuler(*top, eraseMap())) anims().ShowTapEffect(ruler->head, cell.canSwap());
}

void NEraseMapController::HideTapEffect() {
    _selectTime = -1;
    _lastTapCoordinate = NCoordinate::invalid;
    anims().HideTapEffect();
}

void NEraseMapController::UpdateTapEffect() {
    // Selected at 10.0 seconds, a special loses its mark after 11.35. A time of -1 means that
    // nothing runs out.
    if (_selectTime >= 0 && Time::steady - _selectTime > _selectDuration) HideTapEffect();
}

// Boosters ----------------------------------------------------------------------------------------------------------

bool NEraseMapController::CanUserBooster() const {
    // Stricter than for a move: animations must be over, and the limit of segments holds even
    // where the flow allows moves meanwhile.
    return canOperate() && !animPlayer().isRunning() && isWaitingForInput() &&
           _eraseFlow->timeline.AllSegmentCount() < 2;
}

void NEraseMapController::OnBooster(const std::string& id) {
    HideTapEffect();
    HideHintEffect();
    _boosterId = id;
    _boosterButtonPressed = true;
    if (id == _hintBoosterId) anims().SpecialUseHint(_boosterHintCoordinate);
}

void NEraseMapController::OnEndBooster() {
    HideTapEffect();
    HideBoosterHint();
    _boosterId.clear();
    _boosterButtonPressed = false;
}

bool NEraseMapController::BoosterTapElement(NCoordinate co, std::string& boosterId) {
    // The caller gets the id even if the booster is not used.
    boosterId = _boosterId;
    if (!_boosterButtonPressed) return false;
    _boosterButtonPressed = false;  // the screen disarms its button, too, whatever comes of it
    if (!canOperate() || !eraseMap().IsInArea(co)) return false;
    using Use = bool (NEraseFlow::*)(NCoordinate);
    static constexpr std::pair<std::string_view, Use> uses[]{{"in_one_erase", &NEraseFlow::Spade},
                                                             {"in_bomb_set", &NEraseFlow::BoomSet},
                                                             {"in_shuffle", &NEraseFlow::Shuffle},
                                                             {"in_line_erase", &NEraseFlow::CrossErase}};
    // An id that is not in the table finds no use and spends nothing.
    const auto* use = std::ranges::find(uses, std::string_view(_boosterId), &std::pair<std::string_view, Use>::first);
    if (use == std::end(uses) || !((*_eraseFlow).*(use->second))(co)) return false;
    OnOperate();
    return true;
}

// With one booster the player would win: its button tells him.
void NEraseMapController::CheckBoosterHint() {
    // Cleared first, so that a hint for an earlier board can't light up when its booster is armed.
    _hintBoosterId.clear();
    _boosterHintCoordinate = NCoordinate::invalid;
    if (!isEditor && _eraseRuntime->moveLeft() > NGameRuntime::GameConfig()->RemindBoosterMovesLeft) return;
    for (const char* booster : {"in_one_erase", "in_line_erase"}) {
        _boosterHintCoordinate = eraseMap().GetOneBoosterPassPoint(booster, _eraseRuntime->goal);
        // The first booster with a winning cell is taken, so in_line_erase is tried just when
        // in_one_erase has none. If both fail, the coordinate is left invalid.
        if (_boosterHintCoordinate == NCoordinate::invalid) continue;
        _hintBoosterId = booster;
        return Send(ShowRuntimeBoosterHint::Create(_hintBoosterId, _boosterHintCoordinate));
    }
}

void NEraseMapController::HideBoosterHint() { anims().HideSpecialBoosterUseHint(); }

// Hints -------------------------------------------------------------------------------------------------------------

bool NEraseMapController::IsInHintState() const {
    return (_state == State::INIT || _state == State::RUNNING) && !_eraseMapBoard->isMoving() &&
           !animPlayer().isRunning() && !NIntroManager::Instance()->IsIntroRunning;
}

void NEraseMapController::HintErase() {
    // True after SetQuickHintMode, which lowers the time from 3 seconds to 1.
    const bool isQuick = _hintTime < 3;
    const HintMove move = isQuick ? eraseMap().GetQuinkHint(*_eraseRuntime) : eraseMap().GetHintMove(&*_eraseRuntime);
    if (!move) return;
    switch (move.cos.size()) {
        case 1:
            anims().HintDoubleTap(move.cos[0]);
            break;
        case 2:
            for (const NCoordinate co : move.cos)
                if (eraseMap().GetElement(co, NElementLayer::OBJECT)) anims().HintSpecial(move.cos, move.from, move.to);
            break;
        case 3:
            anims().HintNormal(move.cos, move.from, move.to);
            break;
        default:
            anims().HintMerge(move.cos, move.from, move.to);
    }
    // The sound goes with the first hint of a round; later ones are silent while the flag stands.
    if (!std::exchange(_eraseFlow->hintPlayedThisRound, true)) Send(PlaySound::Create("m_combo_automatic"));
}

void NEraseMapController::HideHintEffect() { anims().HideHint(); }

void NEraseMapController::SetQuickHintMode() {
    _hintTime = 1;
    // Far beyond any waiting time, so the next idle frame gives the hint. If the player acts
    // before that, EndHint sets it to zero and 1 second has to pass.
    _noOperationTime = 100000;
}

// How pieces fall on a board where not all fall down.
void NEraseMapController::PlayQiLang() {
    if (eraseMap().haveQiLang()) anims().QiLangAnimation();
}

bool NEraseMapController::IsCanPlayQiLang() const {
    // Unlike a hint, the wave also plays during a pause.
    return (_state == State::INIT || _state == State::RUNNING || _state == State::PAUSED) &&
           !_eraseMapBoard->isMoving() && !animPlayer().isRunning();
}

// Praise for a long chain.
bool NEraseMapController::TriggerPraise() {
    if (!isEditor && NGameRuntime::UserData()->GetLevel() < NGameRuntime::GameConfig()->PraiseOpenLevel) return false;
    TableRow<NTableM3Praise> best;
    // Takes the highest step the chain has reached: with steps at 3, 5 and 8, a chain of 6 gets
    // the one for 5.
    for (const auto& praise : NTableManager::GetM3Praise().entries())
        if (praise.MatchRound > (best ? best->MatchRound : 0) && praise.MatchRound <= _eraseFlow->autoEraseRound())
            best = praise;
    // Without a picture the praise is neither shown nor counted, and AreaClear adds no delay for
    // it.
    if (!best || best->AniRes.empty()) return false;
    Send(PromptShowImage::Create(best->AniRes));
    Send(PlaySound::Create("word_" + best->AniRes));
    _eraseRuntime->EraseStatisticsData.AddPraiseCount(best->Id);
    _eraseRuntime->InCreasePraise(best->Id);
    return true;
}

// The clock and the board's rests -----------------------------------------------------------------------------------

void NEraseMapController::WaitForInput() {
    TriggerPraise();
    CheckBoosterHint();
    Send(EraseWaitForInput());
    // A wave that fell due while pieces moved comes one second after the rest, not at once: with a
    // wait of 10 seconds and 14 gone, the count goes back to 9.
    if (_noQiLangTime >= _qiLangTime && _state != State::INIT) _noQiLangTime = _qiLangTime - 1;
}

void NEraseMapController::OnFrame() {
    if (_state == State::ENDED || _isSkipping) return;
    FollowGoals();
    if (_gameUI && !_animPlaying) _eraseMapBoard->FollowRect(_gameUI->mapArea());
    const float delta = Time::delta;
    // An armed booster stops the clock while the player chooses a cell.
    if (_state == State::RUNNING && !_boosterButtonPressed) _eraseFlow->DecreaseTime(delta);  // of pages with a clock
    // Running out of time can end the play within the call above.
    if (_state == State::ENDED) return;
    if (_state != State::BONUS_TIME && !_animPlaying) _noQiLangTime += delta;
    const bool isIdle = isWaitingForInput();
    if (areBoostersDue && isIdle && IsInHintState()) PlaceHeldBoosters();
    // Asked again, as the boosters placed above may have started an animation.
    if (isIdle && IsInHintState()) {
        _noOperationTime += delta;
        if (!_boosterButtonPressed && _noOperationTime > _hintTime) {
            // Counting starts over, so hints repeat for as long as the player does nothing.
            _noOperationTime = 0;
            HintErase();
        }
    }
    if (isIdle && _noQiLangTime >= _qiLangTime && IsCanPlayQiLang()) {
        _noQiLangTime = 0;
        PlayQiLang();
    }
    // Goes on to just below zero and then rests; canOperate is satisfied from zero on.
    if (continueProtectTime > -0.1f) continueProtectTime -= delta;
    UpdateTapEffect();
}
