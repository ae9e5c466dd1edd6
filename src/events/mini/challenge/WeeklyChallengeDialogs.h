#pragma once

#include "events/framework/NBaseEventStartDialog.h"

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
class NWeeklyChallengeDetailDialog : public NBaseEventStartDialog {
    DESCRIBED(NWeeklyChallengeDetailDialog, NBaseEventStartDialog)
    std::string ActivityTag() const override;
    void OnStart() override;
    void UpdateTime();
    void OnGo();
    Ref<Text> title, timeLabel;
    bool isOpen = false;
    int countBegin = 0, countTime = 0;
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
