#pragma once

#include <vector>

#include "events/framework/EventPart.h"
#include "events/mini/juicestation/NJuiceStationLogic.h"
#include "ui/dialogs/NGameDialogBase.h"

class NJuiceStationFactoryPanel;
class NJuiceStationOrderPanel;
class NJuiceStationProgressBar;
class NMainJuiceStationDialog;

// A part of the juice stand's dialog.
class NJuiceStationComponent : public NComponentBase {
    DESCRIBED(NJuiceStationComponent, NComponentBase)

public:
    virtual void Init(Ref<NMainJuiceStationDialog> root) { RootDialog = root; }

protected:
    Ref<NMainJuiceStationDialog> RootDialog;
};

// The juice stand: three juicers, the orders that wait, and above them the way to the chests.
//
// One tap makes all the juice that the stock allows. The player has at once what that pays; then the parts show it one
// after the other, and tell the dialog when they are done.
class NMainJuiceStationDialog : public EventPart<NJuiceStationLogic, NGameDialogBase> {
    DESCRIBED(NMainJuiceStationDialog, NGameDialogBase)

public:
    void Init();
    void OnClose() override;
    bool IsIdle() const { return currentStep == Step::Idle; }
    void BlockClick(bool isBlocked) { ClickBlocker->SetActive(isBlocked); }
    const NJuiceStationProgressBar& progressBar() const { return *ProgressBar; }

    // Each goes on only at its time: three juicers say that they are done.
    void StartFillOrder();
    void StartUpdateProgress();
    void StartOpenChest();
    void StartUpdateOrder();
    void StartUpdateSpecialRewardOrder();  // only coins and gems were paid
    void FinishMakeOrder();

    NChestUtils::Rewards TakeWonChests() { return std::exchange(wonChests, {}); }

private:
    enum class Step { Idle, JuicerAnimation, FillProgress, UpdateProgress, OpenChest, UpdateOrder };
    Ref<NJuiceStationOrderPanel> OrderPanel;
    Ref<NJuiceStationFactoryPanel> FactoryPanel;
    Ref<NJuiceStationProgressBar> ProgressBar;
    Ref<SceneObject> ClickBlocker;  // while a make is shown
    Step currentStep = Step::Idle;
    NChestUtils::Rewards wonChests;  // until they are shown
    std::vector<Payout> payouts;     // they fly home when it closes

    bool Advance(Step from, Step to);
    void LayOrders();
    void OnClickMakeOrder();
    void OnClickHelp() { Logic().PushDialog("Main_Juice_Station_Help_Dialog"); }
    void OnClickClose();
};
