#pragma once

#include <functional>
#include <initializer_list>

#include "engine/base/Object.h"
#include "match3/levels/BoardEvents.h"
#include "match3/levels/LevelEvents.h"
#include "tables/NTableManager.h"

class Transform;
struct NTableM3TimesPrice;

// What happens while a level is played, beyond the board itself.

// --- Moves and boosters ---------------------------------------------------------------------------------------------

// Moves or seconds have changed; only the pair of the mode counts.
struct EraseMoveChange : NGameEventBase<EraseMoveChange> {
    NMapMode mode{};
    int stepLeft = 0, stepTotal = 0;
    float timeLeft = 0, timeTotal = 0;

    static EraseMoveChange CreateMoveMode(int stepLeft, int stepTotal) {
        return {.mode = NMapMode::MOVE, .stepLeft = stepLeft, .stepTotal = stepTotal};
    }
    static EraseMoveChange CreateTimeMode(float timeLeft, float timeTotal) {
        return {.mode = NMapMode::TIME, .timeLeft = timeLeft, .timeTotal = timeTotal};
    }
};
struct EraseWaitForInput : NGameEventBase<EraseWaitForInput> {};    // the board rests
struct EraseLevelOperated : NGameEventBase<EraseLevelOperated> {};  // a move or a booster was accepted

// Which gestures the board takes.
struct EraseSetActionAllowed : NGameEventBase<EraseSetActionAllowed> {
    NEraseActionType mask = NEraseActionType::NONE;

    static EraseSetActionAllowed Create(std::initializer_list<NEraseActionType> actions) {
        EraseSetActionAllowed event;
        for (const auto action : actions) event.mask |= action;
        return event;
    }
};

struct ShowRuntimeBoosterHint : NGameEventBase<ShowRuntimeBoosterHint> {  // with it the player would win at once
    std::string boosterID;
    NCoordinate co;
};
struct GameTargetDisplayDialogClosed : NGameEventBase<GameTargetDisplayDialogClosed> {};  // the opening is over
struct EraseBoosterUnlockFinished : NGameEventBase<EraseBoosterUnlockFinished> {};  // a new one has had its entrance
struct UseBoosterItemDone : NGameEventBase<UseBoosterItemDone> {
    bool success = false;
    std::string boosterId;
    bool isHint = false;            // where a hint pointed
    int boosterNum = 0;             // to be taken from the player; below 0: one, unless it is free
    bool isInBoosterIntro = false;  // a lesson asked for it
};
struct EraseBoosterItemExpanded : NGameEventBase<EraseBoosterItemExpanded> {};

// --- Going on after the last move -----------------------------------------------------------------------------------

// Moves or time are out: offers more. Calls back once, with whether the play goes on.
struct EraseTryContinueGame : NGameEventBase<EraseTryContinueGame> {
    LevelPlay runtime;
    std::function<void(bool continuePlay)> callback;
};
struct AddMoveOrTime : NGameEventBase<AddMoveOrTime> {};
struct PurchaseContinue : NGameEventBase<PurchaseContinue> {
    TableRow<NTableM3TimesPrice> entry;
    NMapMode mode{};
};
struct EraseContinueWithVideo : NGameEventBase<EraseContinueWithVideo> {
    LevelPlay runtime;
    std::function<void(bool isRewarded)> callback;
};
struct EraseIncreaseMove : NGameEventBase<EraseIncreaseMove> {
    int move = 0;  // or seconds
    std::vector<ReplaceBooster> booster;
    bool boosterBeside = false;  // they lie side by side
    bool isWatchVideo = false;
};
struct EraseGamePageChanged : NGameEventBase<EraseGamePageChanged> {
    LevelPlay runtime;
};

// --- Speed ----------------------------------------------------------------------------------------------------------

// One factor for the rules, the animations and the clips of a level. Plays against the clock keep to 1.
struct SetEraseTimeScale : NGameEventBase<SetEraseTimeScale> {
    float timeScale = 1;
};
struct BreakSetEraseTimeScale : NGameEventBase<BreakSetEraseTimeScale> {};  // the next dialog leaves it as it is

// --- The screen around the board ------------------------------------------------------------------------------------

struct EraseHideFestivalCurrency : NGameEventBase<EraseHideFestivalCurrency> {};  // it has flown to the last screen
struct GoldMultiply : NGameEventBase<GoldMultiply> {                              // of the coins of this play
    int multiply = 1;
};
struct GetChallengeRecomendUI : NGameEventBase<GetChallengeRecomendUI> {  // where the tickets of a stage are counted
    std::function<void(Ref<Transform>)> callback;
};
struct M3HelpChecked : NGameEventBase<M3HelpChecked> {};
struct M3HelpClosed : NGameEventBase<M3HelpClosed> {};
