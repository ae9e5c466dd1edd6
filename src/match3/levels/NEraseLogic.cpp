/*
 * Runs one play at a time, driven by events. A start event closes the dialogs and any play still
 * open, then Open builds the game dialog, the controller that needs it, and launches the level.
 * From then on frames, fixed steps and the player's actions are handed to the controller, and the
 * outcome of each action goes out again as a record or a used booster. The handlers for frames,
 * steps and actions hold their own copy of the controller pointer, because the member may be
 * emptied while they run. Ending a play empties that member first and lets the controller go
 * later, through the loop.
 */
#include "match3/levels/NEraseLogic.h"

#include "engine/animation/Tween.h"
#include "engine/base/Log.h"
#include "engine/draw/Drawing.h"
#include "engine/scene/Loop.h"
#include "engine/scene/Time.h"
#include "home/story/NIntroManager.h"
#include "match3/levels/NEraseMapController.h"
#include "match3/levels/screen/NEraseGameDialog.h"
#include "match3/model/NErasePool.h"
#include "match3/model/NM3UserData.h"
#include "match3/view/elements/NEraseElementPool.h"
#include "runtime/GameEvents.h"
#include "runtime/NGameRuntime.h"
#include "runtime/NGameSettings.h"
#include "tables/ConfigTables.h"
#include "ui/PromptEvents.h"
#include "ui/dialogs/NUIManager.h"
#include "userdata/NUserData.h"
#include "userdata/UserDataEvents.h"

DESCRIBE(NEraseLogic) {}

void NEraseLogic::registerEvents() {
    Listen(&NEraseLogic::OnStartGame);
    Listen(&NEraseLogic::OnStartChallenge);
    Listen<EraseExitManually>([this](const auto& event) {
        if (const auto level = _eraseController) level->EndGame(event.option);
    });
    Listen<GameMayEnd>([this](const auto&) {
        if (const auto level = _eraseController) level->SecureWin();
    });
    Listen(&NEraseLogic::OnEndGame);
    Listen<EraseGameFinish>([this](const auto&) { Send(SetEraseTimeScale::Create(1)); });
    Listen<EraseChallengeFinish>([this](const auto&) { Send(SetEraseTimeScale::Create(1)); });
    // The mask stays in force until the next one is set or OnEndGame puts it back to ALL.
    Listen<EraseSetActionAllowed>([this](const auto& event) { _eraseActionMask = FixActionMaskForFTE(event.mask); });
    // Nobody is called back when no level is open, so whoever asks has to start from false.
    Listen<IsInGame>([this](const auto& event) {
        if (_eraseController) event.callback(true);
    });
    Listen(&NEraseLogic::OnAction);
    Listen<InvalidAction>([this](const auto&) {
        if (_eraseController) _eraseController->HideTapEffect();
    });
    Listen(&NEraseLogic::OnIncreaseMove);
    Listen(&NEraseLogic::OnIntroSpecial);
    Listen(&NEraseLogic::OnTimeScale);
    Listen(&NEraseLogic::OnUseBooster);
}

// The level may end, and be freed, within its own calls.
void NEraseLogic::OnUpdate() {
    if (const auto level = _eraseController) level->OnFrame();
}
void NEraseLogic::OnFixedUpdate() {
    if (const auto level = _eraseController) level->OnFixedStep();
}

// A play begins and ends ---------------------------------------------------------------------------------------------

void NEraseLogic::OnStartGame(const EraseStartGame& event) {
    NUIManager::Instance()->ClearDialogs();
    // This must come before Open, since it empties _runtime, _eraseController and the manager's
    // pointer and would wipe out those of the new play.
    EndUnFinishedErase();
    const auto play = std::make_shared<NEraseRuntimeData>(event.levelId, event.mapDatas, event.usedItems,
                                                          event.extraData, event.mode);
    play->constantWinId = event.constantWinId;
    Open(play, event.isEditor);
    Send(EraseRecordStart::Create(Ref<NEraseMapController>(_eraseController.get())));
}

void NEraseLogic::OnStartChallenge(const EraseStartChallenge& event) {
    NUIManager::Instance()->ClearDialogs();
    EndUnFinishedErase();
    // Set after the old play has been ended: if that one was a challenge too, EndUnFinishedErase
    // has just put the flag back to false.
    NEraseManager::Instance().isInChallengeM3 = true;
    const auto play = std::make_shared<NEraseRuntimeData>(event.stageId, event.mapDatas, event.usedItems,
                                                          event.extraData, NGameMode::CHALLENGE);
    play->challengeId = event.chanllengeId;
    // The play was built with the stage's id; from here levelId is the level that the player has
    // reached, not what is on the board.
    play->levelId = NGameRuntime::UserData()->GetLevel();
    play->stageLevelIndex = event.index;
    Open(play, false);
}

void NEraseLogic::Open(LevelPlay play, bool isEditor) {
    // The speed has to be set before Launch, which reads it from NEraseManager to work out the
    // length of the opening.
    Send(SetEraseTimeScale::Create(NGameSettings::Instance()->eraseTimeScale()));
    _runtime = std::move(play);
    _gameDialog = NUIManager::Instance()->PushDialog<NEraseGameDialog>("Game_Dialog");
    _eraseController = std::make_shared<NEraseMapController>(_runtime, *_gameDialog, isEditor);
    // NEraseMapController::Current() reads this pointer, so it is set before Launch, and
    // EndUnFinishedErase clears it again.
    NEraseManager::Instance().eraseController = _eraseController.get();
    // Added before Launch, so that a change of moves or time during the set-up would already be
    // passed on to the screen.
    _runtime->MoveChangeEvent.Add(Bind(this, [this] { OnMoveChanged(); }));
    _eraseController->Launch();
    Drawing::isSkipped = true;  // to make it takes long enough; it is seen from the next frame on
    if (_runtime->mode() == NMapMode::TIME) Send(SetEraseTimeScale::Create(1));  // what was set before didn't know
}

void NEraseLogic::EndUnFinishedErase() {
    // The member is emptied before anything is sent, so a listener that leads back here finds no
    // level and does not end it a second time.
    if (const auto level = std::exchange(_eraseController, {})) {
        // _runtime is still set here, because the event carries it; it is emptied further down.
        Send(EraseExitGame::Create(_runtime));
        level->Release();
        level->EndReferences();
        // The posted lambda does nothing but hold a reference. The controller is therefore freed
        // at the earliest when the loop has run it, after the calls now on the stack have
        // returned.
        Loop::Post([level] {});  // one of its calls may be running
    }
    NEraseManager::Instance().eraseController = {};
    // The challenge flag is dropped only if the play that ended was a challenge.
    if (const auto play = std::exchange(_runtime, {}); play && play->gameMode == NGameMode::CHALLENGE)
        NEraseManager::Instance().isInChallengeM3 = false;
}

void NEraseLogic::OnEndGame(const EraseEndGame& event) {
    NUIManager::Instance()->ClearDialogs();
    _eraseActionMask = NEraseActionType::ALL;
    // The record needs the controller, which the next call takes away.
    if (_eraseController) Send(EraseRecordEnd::Create(Ref<NEraseMapController>(_eraseController.get()), event.reason));
    EndUnFinishedErase();
    Send(SetEraseTimeScale::Create(1));  // another save may have ended it in its middle
    NEraseElementPool::Instance()->Clear();
    NErasePool::Clear();
    Send(CloseTip());
    Tweens::KillAllBut("prompt_fly_res");
}

// The player acts ----------------------------------------------------------------------------------------------------

NEraseActionType NEraseLogic::FixActionMaskForFTE(NEraseActionType mask) {
    // A double tap reaches OnAction as a TAP for which SingleTapElement returns true. A mask with
    // DOUBLE_TAP alone would block it there, so TAP is added; a mask with DRAG alone stays as it
    // is.
    return Has(mask, NEraseActionType::DOUBLE_TAP) ? mask | NEraseActionType::TAP : mask;
}

void NEraseLogic::OnAction(const EraseAction& event) {
    const auto level = _eraseController;
    if (!level) return;
    if ((event.eventType & _eraseActionMask) == NEraseActionType::NONE)
        return LogWarning("{0} is blocked by action mask!", ToText(event.eventType));
    // The step is sent at the end whatever came of the action. Its type keeps its default unless
    // one of the branches below sets it, as with a drag that a lesson forbids.
    EraseRecordAction step{.controller = level.get(), .point = event.coordinate};
    // While a booster button is pressed, a tap chooses the booster's target and does not reach the
    // board as an ordinary tap.
    if (event.eventType == NEraseActionType::TAP && level->boosterButtonPressed()) {
        UseBooster(event, step);
    } else if (event.eventType == NEraseActionType::TAP) {
        if (level->SingleTapElement(event.coordinate)) step.type = EraseRecordAction::ActionType::DOUBLE_TAP;
    } else if (event.eventType == NEraseActionType::DRAG) {
        bool isAllowed = true;  // where no lesson answers
        // Both cells of the swap are asked about: a drag from (3,4) by (1,0) asks for (3,4) and
        // (4,4). The answer is written to a local and so must come while Send runs.
        if (!level->isEditor)
            Send(IsCoordsValidInFTE::Create(
                std::vector<NCoordinate>{event.coordinate, event.coordinate + event.direction},
                [&](bool isValid) { isAllowed = isValid; }));
        if (isAllowed) {
            level->DragElement(event.coordinate, event.direction);
            if (!level->isEditor) step.type = EraseRecordAction::ActionType::SWAP;
            step.direction = event.direction;
        }
    }
    Send(step);
}

void NEraseLogic::UseBooster(const EraseAction& event, EraseRecordAction& step) {
    const auto level = _eraseController;
    // Compared before the tap is carried out, so that nothing the booster does can change the
    // outcome.
    const bool isHint = event.coordinate == level->boosterHintCoordinate();
    std::string id;
    // The id is filled in by the call and may be set even if the booster was not used.
    const bool isUsed = level->BoosterTapElement(event.coordinate, id);
    if (isUsed) {
        const auto& owned = NGameRuntime::UserData()->m3UserData();
        const bool isInLesson = IsBoosterOfLesson(id);
        const bool isFree =
            owned.IfBoosterUnlimitedInCurrentLevel(id) || owned.ifBoosterUnlimted(id) || IsGivenByLesson(id);
        // A free booster goes out with the number 0. That keeps NEraseGameLogic::OnBoosterUsed
        // from charging it and OnUseBooster below from counting it as the player's own.
        Send(UseBoosterItemDone{.success = true,
                                .boosterId = id,
                                .isHint = isHint,
                                .boosterNum = isFree ? 0 : 1,
                                .isInBoosterIntro = isInLesson});
        step.type = EraseRecordAction::ActionType::USE_BOOSTER;
        step.boosterId = id;
    }
    // The dialog is told of a failed use too, as long as it is known which booster it was.
    if (!id.empty() && _gameDialog) _gameDialog->FinishBooster(id, isUsed);
}

bool NEraseLogic::IsBoosterOfLesson(const std::string& boosterId) {
    std::string lesson;
    NEventManager::Instance()->Send(
        QueryBoosterForFte::Create(NGameRuntime::UserData()->GetLevel(), [&](const std::string& id) { lesson = id; }));
    // Without an answer the lesson stays empty and nothing matches, not even an empty id.
    return !lesson.empty() && lesson == boosterId;
}

bool NEraseLogic::IsGivenByLesson(const std::string& boosterId) {
    return IsBoosterOfLesson(boosterId) && NIntroManager::Instance()->IsIntroRunning &&
           NGameRuntime::Feature()->IsFreeBoosterOpen == 1;
}

// Boosters that the player owned, as the save tells later who plays without them.
void NEraseLogic::OnUseBooster(const UseBoosterItemDone& event) {
    const auto& owned = NGameRuntime::UserData()->m3UserData();
    const std::string& id = event.boosterId;
    // A number of 0 already means free. The boosters of the opening come with -1 instead, so the
    // other ways of being free are tested here as well.
    if (!_runtime || !_runtime->extraMapData || event.boosterNum == 0 || owned.ifBoosterUnlimted(id) ||
        owned.IfBoosterUnlimitedInCurrentLevel(id) || IsGivenByLesson(id))
        return;
    if (id.starts_with("pre_")) ++_runtime->extraMapData->UseInventoryPreBoosterCount;
    if (id.starts_with("in_")) ++_runtime->extraMapData->UseInventoryInBooster;
}

// Moves, time, speed -------------------------------------------------------------------------------------------------

void NEraseLogic::OnMoveChanged() {
    if (!_runtime) return;
    const int limit = _runtime->mapData().limit;
    if (_runtime->mode() == NMapMode::TIME)
        Send(EraseMoveChange::CreateTimeMode(_runtime->timeLeft(), static_cast<float>(limit)));
    else
        Send(EraseMoveChange::CreateMoveMode(_runtime->moveLeft(), limit));
}

void NEraseLogic::OnIncreaseMove(const EraseIncreaseMove& event) {
    const auto level = _eraseController;
    if (!level) return;
    if (_runtime->mode() == NMapMode::TIME) {
        _runtime->AddTime(event.move, false);
    } else {
        _runtime->AddMove(event.move, false);
        // Just the move mode keeps this account: a video raises a counter, and anything else marks
        // the play as one with paid moves.
        if (event.isWatchVideo)
            ++_runtime->extraMapData->WatchRvAddStepCount;
        else
            _runtime->extraMapData->UsePaidAddStep = true;
    }
    // This comes last, so that the level goes on with the added moves or time already in the play.
    level->Continue(event.move, event.booster, event.boosterBeside);
}

void NEraseLogic::OnTimeScale(const SetEraseTimeScale& event) {
    // The controller is tested first, as _runtime is empty when no play is open.
    const bool isAgainstClock = _eraseController && _runtime->mode() == NMapMode::TIME;
    // All three places get the same value. In a timed level whatever speed is asked for becomes 1,
    // so the clock cannot be slowed down or sped up.
    Time::scale = timeScale = NEraseManager::Instance().timeScale = isAgainstClock ? 1 : event.timeScale;
}

// Lessons ------------------------------------------------------------------------------------------------------------

void NEraseLogic::OnIntroSpecial(const IntroSpecialEvent& event) {
    if (!_eraseController) return;
    // One less than the maximum is added: with a maximum of 30 that is 29, so a play that starts
    // from zero is one short of full.
    if (event.eventName == IntroSpecial::M3_FULL_ENERGY)
        _runtime->IncreaseScore(NGameRuntime::GameConfig()->M3MaxEnergy - 1);
    if (event.eventName == IntroSpecial::M3_QUICK_HINT) _eraseController->SetQuickHintMode();
}
