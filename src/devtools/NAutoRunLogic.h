#pragma once

#include "core/bus/NLogicBase.h"
#include "devtools/bot/NBotAI.h"

class NGameDialogBase;
struct DialogPush;

ENUM(NAutoRunState, NotActive, WaitingForSignal, InRoomIdle, StartSelectFurniture, SelectFurniture1, SelectFurniture2,
     SelectFurniture3, InM3Idle, InM3Playing, InRoomSelection)

// Lets the game play itself for as long as it is left on. At home it buys and furnishes one place after the other; when
// the coins run out it plays the next level for more. It presses what a player would press, closes every dialog that
// comes between, and follows the game by its events.
class NAutoRunLogic : public NLogicBase {
    DESCRIBED(NAutoRunLogic, NLogicBase)

public:
    static void Toggle();  // makes the module when it is first wanted
    bool autoRun() const { return _autoRun; }

private:
    bool _autoRun = false;
    NAutoRunState _state = NAutoRunState::NotActive;
    NBotAI _ai{false};
    Ref<NGameDialogBase> waitingIn;  // the dialog on top while nothing is done
    float idleTime = 0;              // for so many seconds

    void registerEvents() override;
    void OnUpdate() override;
    void OnToggle();
    void After(float seconds, std::function<void()> action);  // unless it is switched off meanwhile
    void AIMove();

    // Dialogs that come between.
    void CloseStranger() const;
    static void Answer(NGameDialogBase& dialog);

    // At home.
    void StepAtHome();
    void Step(std::function<NAutoRunState()> action);
    NAutoRunState TryStyle(int selectShowId, NAutoRunState next) const;
    NAutoRunState ConfirmStyle() const;
    NAutoRunState ChooseRoom();
    void PlayForCoins();
    void RecoverFromStandstill();
};
