#pragma once

#include "events/framework/EventPart.h"
#include "events/framework/NBaseEventStartDialog.h"
#include "events/mini/challenge/NChallengeLogic.h"

class Text;

// The small dialogs of the weekly challenge.

// Its stock of moves: the run begins.
class NMainWeeklyChallengeStartDialog : public NGameDialogBase {
    DESCRIBED(NMainWeeklyChallengeStartDialog, NGameDialogBase)
    void OnStart() override;
    void OnStartRun();
    Ref<Text> title, desc, initMoveLabel;
};

// Invites to a run that has just opened.
class NWeeklyChallengeDetailDialog : public EventPart<NChallengeLogic, NBaseEventStartDialog> {
    DESCRIBED(NWeeklyChallengeDetailDialog, NBaseEventStartDialog)
    void OnStart() override;
    bool UpdateTime();  // true when it is over
    void OnGo();
    Ref<Text> title, timeLabel;
};

// The player may begin anew once in each run.
class NWeeklyChallengeRestartDialog : public NGameDialogBase {
    DESCRIBED(NWeeklyChallengeRestartDialog, NGameDialogBase)
    void OnStart() override;
    void OnRestart();
    Ref<Text> initStepLabel, priceLabel;
};

class NMainWeeklyChallengeHelpDialog : public NGameDialogBase {
    DESCRIBED(NMainWeeklyChallengeHelpDialog, NGameDialogBase)
    void OnStart() override;
    Ref<SceneObject> resetDesNode;
};

// Who doesn't want to wait for new moves buys them. It closes when they have come.
class NMainWeeklyChallengeMoveRecoverPurchaseDialog : public NGameDialogBase {
    DESCRIBED(NMainWeeklyChallengeMoveRecoverPurchaseDialog, NGameDialogBase)
    void OnStart() override;
    void OnBuy();
    Ref<Text> stepLabel, priceLabel;
};
