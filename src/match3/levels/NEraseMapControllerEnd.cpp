/*
 * Takes the play from the reports of the rules to its end: on to the next page or part, through
 * the question whether the player goes on, into bonus time, and out with the result. A win is
 * shown first and told afterwards, and the bonus between them can be played, skipped or run
 * through in one go. These ways can overlap, so _isWon, _hasFinishGame and _isFinishTold mark the
 * steps already taken, and the result is sent once. The pending end lies in _ending, where either
 * the player's answer or SecureWin takes it.
 */
#include "core/bus/Ask.h"
#include "core/time/BehaviourExt.h"
#include "engine/base/Log.h"
#include "match3/levels/NBaseEraseLevelLogic.h"
#include "match3/levels/NEraseMapController.h"
#include "match3/levels/PlayEvents.h"
#include "match3/levels/dialogs/LevelSuccessDialog.h"
#include "match3/levels/screen/NEraseGameDialog.h"
#include "match3/model/NM3UserData.h"
#include "match3/rules/RuleEvents.h"
#include "match3/view/board/NEraseMapBoard.h"
#include "match3/view/recipes/BoardAnims.h"
#include "runtime/NGameRuntime.h"
#include "ui/dialogs/DialogEvents.h"
#include "ui/dialogs/NUIManager.h"
#include "userdata/NUserData.h"

template <class T>
static void Send(const T& event) {
    NEventManager::Instance()->Send(event);
}

static Ref<LevelSuccessDialog> SuccessDialogOnTop() {
    return NUIManager::Instance()->GetTop().As<LevelSuccessDialog>();
}

// The rules report --------------------------------------------------------------------------------------------------

void NEraseMapController::EraseEnd(bool success) {
    Send(GameMatchWaitForInput());
    if (success && _eraseRuntime->HasNextPage()) {
        auto goOn = Bind(this, [this] { NextPage(); });
        const auto dialogs = NUIManager::Instance();
        dialogs->ClearDialogsTillLevel(1);  // the player may have paused while the last pieces fell
        const auto banner = dialogs->PushDialog("Game_image_Next_Page_Dialog");
        // Without a banner nothing would ever close and call goOn, so the page turns at once.
        if (!banner) return goOn();
        banner->ClosedEvent.Add(goOn);
        return;
    }
    // A skip sends the result itself, in CheckSkipEnd. The new state is what stops its loop over
    // the ticks.
    if (_isSkipping) {
        _state = State::ENDED;
        return;
    }
    auto end = Bind(this, [this, success] { EndStep(success); });
    // A success that needs no question ends directly. A failure, or the end of a timed coin level
    // outside bonus time, first offers to go on.
    if (success && (IsInBonusTime() || !IsTimedCoinLevel()))
        end();
    else
        TryContinueGame(end);
}

void NEraseMapController::EndStep(bool success) {
    // Read before the state is overwritten. In bonus time the success was already shown on the way
    // in, and it must not be shown twice.
    const bool isUnshown = success && !IsInBonusTime();
    _state = State::ENDED;
    if (isUnshown)
        ShowSuccess([this, success] { Finish(success); });
    else
        Finish(success);
}

bool NEraseMapController::HasMetGoals() const {
    const auto& goal = _eraseRuntime->goal;
    const bool isCollecting = goal.IsCoinGoal() || goal.IsGemGoal();  // until the end, which is a success
    return _eraseRuntime->isInMainPage() && (isCollecting ? _eraseRuntime->IsLevelEnded() : goal.IsTargetFinished());
}

// Rests on the record of the win, not on HasMetGoals, which may turn false again once time is
// added. FollowGoals leaves such a record alone for the same reason.
bool NEraseMapController::HasWonCoins() const {
    return IsTimedCoinLevel() && !isEditor && NGameRuntime::UserData()->m3UserData().wonLevel();
}

void NEraseMapController::NoteWin() const {
    if (!isEditor) NBaseEraseLevelLogic::NoteWin(*_eraseRuntime);
}

// They may be met for a moment only: until a jar that has just broken spreads its sand.
void NEraseMapController::FollowGoals() const {
    auto& record = NGameRuntime::UserData()->m3UserData();
    const bool isSettled = isEditor || _isWon || _hasFinishGame || HasWonCoins();
    // The record is touched just when it disagrees with the goals, though this is asked in every
    // running frame: met without a record notes the win, a record without met goals is cleared.
    if (isSettled || HasMetGoals() == record.wonLevel().has_value()) return;
    record.wonLevel() ? record.SetWonLevel({}) : NoteWin();
}

// More time may be bought before the rest of it turns into rewards.
bool NEraseMapController::IsTimedCoinLevel() const {
    return _eraseRuntime->goal.IsCoinGoal() && _eraseRuntime->mode() == NMapMode::TIME;
}

void NEraseMapController::WaitForEnterBonusMode() {
    auto enter = Bind(this, [this] {
        // Set before the dialog opens, so that a skip from there already finds bonus time and can
        // run it.
        _state = State::BONUS_TIME;
        ShowSuccess([this] {
            if (_eraseRuntime->gameMode == NGameMode::EXTRALEVEL)  // they have no bonus time
                Finish(true);
            else
                _eraseFlow->EnterBonusMode();
        });
    });
    IsTimedCoinLevel() ? TryContinueGame(enter) : enter();
}

// Pages and parts ---------------------------------------------------------------------------------------------------

void NEraseMapController::NextPage() {
    if (!_eraseRuntime->HasNextPage()) return;
    ++_currentPage;
    // The page number has gone up by now, so eraseMap() is the map of the new page. The drops and
    // the start wait until the board has moved there.
    _eraseRuntime->NextPage(eraseMap());
    Send(EraseGamePageChanged::Create(_eraseRuntime));
    _gameUI->HideAnimation({});
    _eraseMapBoard->MoveToPage(_currentPage, Bind(this, [this] {
                                   _eraseMapBoard->dropDriver().Init(eraseMap(), *_eraseMapBoard);
                                   StartGame(true);
                               }));
}

void NEraseMapController::AreaClear(bool doClear) {
    if (eraseMap().isLastArea()) return LogWarning("Map is in last area!");
    // After a clear with praise this makes 1.5 + 1 = 2.5 seconds, without either 0.5.
    float delay = doClear ? 1.5f : 0.5f;
    if (TriggerPraise()) {
        // The chain was praised here. Back at zero, it doesn't earn the same praise again when the
        // board comes to rest.
        _eraseFlow->SetAutoEraseRound(0);
        delay += 1;
    }
    // Keeps canOperate false through the delay and the move, until the rules have entered the next
    // part.
    _animPlaying = true;
    animPlayer().DelayCall(delay, [this] { MoveToNextArea(); });
}

void NEraseMapController::MoveToNextArea() {
    _eraseMapBoard->MoveToArea(eraseMap().currentSubArea(), eraseMap().nextSubArea(), Bind(this, [this] {
                                   _eraseFlow->NextArea();
                                   _animPlaying = false;
                               }));
}

// Going on ----------------------------------------------------------------------------------------------------------

void NEraseMapController::TryContinueGame(std::function<void()> callback) {
    // SecureWin and EndGame can't wait for an answer, so the play ends without the question.
    if (_isSecuring) return callback();
    _ending = std::move(callback);
    auto answer = Bind(this, [this](bool continuePlay) {
        const auto end = std::exchange(_ending, {});
        // SecureWin may have taken the ending while the question was open, or the answer comes a
        // second time. Then there is nothing left to do.
        if (!end) return;
        if (continuePlay || IsTimedCoinLevel()) {  // which is won, and its rewards come now
            BehaviourExt::PlayObjectAnimation(_eraseMapBoard, &_eraseMapBoard->sceneObject(), "map_scale_01");
            _gameUI->ShowAnimation({});
        }
        if (!continuePlay) end();
    });
    auto ask = Bind(this, [this, answer] {
        if (!_ending) return;
        BehaviourExt::PlayObjectAnimation(_eraseMapBoard, &_eraseMapBoard->sceneObject(), "map_scale");
        _gameUI->HideAnimation(Bind(this, [this, answer]() mutable {
            // If nobody takes up the question, it counts as a no, or the play would hang here.
            if (_ending && !Ask(EraseTryContinueGame::Create(_eraseRuntime, answer))) answer(false);
        }));
    });
    if (_gameUI->HaveFlyTarget())
        BehaviourExt::Delay(*_gameUI, 1, ask);
    else
        ask();
}

void NEraseMapController::Continue(int added, const std::vector<ReplaceBooster>& boosters, bool boosterBeside) {
    if (_isWon) return;  // its rewards had to come at once
    // The clock stands again until the first move, as on a fresh page.
    _state = State::INIT;
    _eraseRuntime->Continue();
    _eraseFlow->Continue();
    _eraseFlow->ReplaceBoosterItems(false, boosters, {}, boosterBeside);
    // canOperate refuses moves until OnFrame has counted these seconds down.
    continueProtectTime = anims().AddMoveOrTime(added);
}

// The end -----------------------------------------------------------------------------------------------------------

static const char* SuccessDialogOf(NGameMode mode) {
    switch (mode) {
        case NGameMode::CHALLENGE:
            return "Game_Weekly_Success_Dialog";
        case NGameMode::EXTRALEVEL:
            return "Game_Extra_Success_Dialog";
        default:
            return "Game_Success_Dialog";
    }
}

void NEraseMapController::ShowSuccess(std::function<void()> callback) {
    // From here on Continue is refused and FollowGoals can't take the win back.
    _isWon = true;
    NoteWin();  // with all that has still fallen
    const auto dialogs = NUIManager::Instance();
    dialogs->ClearDialogsTillLevel(1);
    const auto dialog = dialogs->PushDialog<LevelSuccessDialog>(SuccessDialogOf(_eraseRuntime->gameMode));
    // The callback carries the play on, so it has to run without a dialog, too.
    if (dialog)
        dialog->Init(*this, Bind(this, std::move(callback)));
    else
        callback();
}

void NEraseMapController::Finish(bool success) {
    const bool isChallenge = _eraseRuntime->gameMode == NGameMode::CHALLENGE;
    const auto option = isChallenge ? NEraseExitOption::CHALLENGE_REDUCE_MOVE : NEraseExitOption::NULL_;
    auto exit = Bind(this, [this, success, option] { ExitMap(success, option); });
    const auto dialog = SuccessDialogOnTop();
    dialog ? dialog->Finish(exit) : exit();
}

void NEraseMapController::EndGame(NEraseExitOption option) {
    if (HasWonCoins()) {  // he only goes without the time that he has bought
        _isSecuring = true;
        // With no time left the rules come to the end by themselves, and _isSecuring lets it pass
        // without a question. That is also why the next step returns without leaving the map.
        _eraseFlow->DecreaseTime(_eraseRuntime->timeLeft());
    }
    // What still fell while the player made up his mind has won the level.
    if (HasMetGoals()) return Send(SetGameEndCoverBg::Create(false));
    _eraseFlow->ForceEndGame();
    ExitMap(false, option);
}

void NEraseMapController::ExitMap(bool success, NEraseExitOption option) {
    // The first caller settles how the play ends; later ones change nothing.
    if (std::exchange(_hasFinishGame, true)) return;
    if (!success) return SendFinish(false, option);
    LeaveScreen();
    // For these 0.8 seconds the end is settled but not told. SecureWin may tell it meanwhile, and
    // SendFinish then drops the late call.
    MapDisappear([this, option] { SendFinish(true, option); });
}

void NEraseMapController::LeaveScreen() {
    if (_eraseRuntime->mode() == NMapMode::TIME && _eraseRuntime->gameMode != NGameMode::CHALLENGE)
        _gameUI->SetHide(true);
    CloseScreen();
}

void NEraseMapController::CloseScreen() {
    anims().LeaveScreen();
    NUIManager::Instance()->PopDialog(Ref<NGameDialogBase>(_gameUI));
}

void NEraseMapController::SendFinish(bool success, NEraseExitOption option) {
    if (std::exchange(_isFinishTold, true)) return;
    if (_eraseRuntime->gameMode == NGameMode::CHALLENGE)
        Send(EraseChallengeFinish::Create(_eraseRuntime, success, option));
    else
        Send(EraseGameFinish::Create(_eraseRuntime, success, option));
}

// The player doesn't want to wait for the rewards: the rules go on without pictures -----------------------------------

static constexpr int maxSkippedTicks = 7000;

Routine NEraseMapController::SkipBonusMode() {
    constexpr int ticksInFrame = 20;
    DoSkipBonusMode();
    // At most 7000 / 20 = 350 rounds, so a bonus that doesn't end still lets the play finish. Once
    // the dialog is gone there is nothing to watch, and the rest runs without waiting for frames.
    for (int ticks = 0; IsInBonusTime() && ticks < maxSkippedTicks; ticks += ticksInFrame) {
        RunBonusTime(ticksInFrame);
        if (!_skipAnimFinished) co_await NextFrame();
    }
    _skipSimFinished = true;
    CheckSkipEnd();
}

void NEraseMapController::DoSkipBonusMode() {
    _isSkipping = true;
    CloseScreen();
    MapDisappear({});
    auto end = Bind(this, [this] {
        _skipAnimFinished = true;
        CheckSkipEnd();
    });
    const auto dialog = SuccessDialogOnTop();
    dialog ? dialog->CloseWithSkip(end) : end();
    // A win can also be shown after the last step, with the state at ENDED. Then no bonus is left
    // to run.
    if (!IsInBonusTime()) return;
    // Comes before the bonus starts, so that its ticks find the animations already off.
    HidePictures();
    _eraseFlow->EnterBonusMode();  // unless it has already
}

void NEraseMapController::HidePictures() {
    _eraseMapBoard->dropDriver().ClearAllDrop();
    anims().isEmptyAnim = true;
}

void NEraseMapController::RunBonusTime(int ticks) {
    // A tick can end the bonus through EraseEnd, so the state is asked before each one.
    for (; IsInBonusTime() && ticks > 0; --ticks) _eraseFlow->timeline.Tick();
}

void NEraseMapController::CheckSkipEnd() {
    // Called when the ticks are done and when the dialog is closed, in either order. The exchange
    // stands last on purpose: further left, the first call would settle the end and the second
    // would send nothing.
    if (!_skipSimFinished || !_skipAnimFinished || std::exchange(_hasFinishGame, true)) return;
    SendFinish(true, NEraseExitOption::NULL_);
}

// The game may not come back from the background. If it does, the player finds his reward as after a skip.
void NEraseMapController::SecureWin() {
    if (!_isWon && HasMetGoals()) {  // the last pieces still fall
        HidePictures();
        // Must be set before the ending and the ticks, either of which may lead to
        // TryContinueGame.
        _isSecuring = true;
        if (const auto end = std::exchange(_ending, {})) end();
        // ShowSuccess sets _isWon, which stops these ticks; the limit holds if the win doesn't
        // come after all.
        for (int ticks = 0; !_isWon && ticks < maxSkippedTicks; ++ticks) _eraseFlow->timeline.Tick();
    }
    if (!_isWon || _isFinishTold) return;
    if (!_isSkipping && !_hasFinishGame) DoSkipBonusMode();
    // Set before the bonus runs, so that neither ExitMap nor a skip still under way ends the play
    // a second time. The rewards of the bonus are in when the result is sent below.
    _hasFinishGame = true;
    RunBonusTime(maxSkippedTicks);
    SendFinish(true, NEraseExitOption::NULL_);
}
