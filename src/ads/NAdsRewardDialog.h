#pragma once

#include "events/shop/NOfferButton.h"
#include "ui/dialogs/NGameDialogBase.h"

class NCountdownLabel;
class NSimpleRewardItem;

// The battery on the main screen: how full it is, and how long the player waits for the next video.
class NAdsRewardIcon : public NOfferButton {
    DESCRIBED(NAdsRewardIcon, NOfferButton)

private:
    std::vector<Ref<SceneObject>> batteryLevel;
    Ref<SceneObject> redDot;

    void Refresh() override;
    void OnClick();
};

// What its cells hold. Once all are full, both rewards of the chest behind them fly out of it.
class NAdsRewardDialog : public NGameDialogBase {
    DESCRIBED(NAdsRewardDialog, NGameDialogBase)

private:
    std::vector<Ref<NSimpleRewardItem>> rewardItems;            // of the cells, then of the chest
    std::vector<Ref<ClipPlayer>> batteryBackgroundActive;       // the light of each cell
    Ref<SceneObject> batteryOutlineNormal, batteryOutlineFull;  // the battery
    Ref<SceneObject> batteryDisplayGroup, finaleDisplayGroup;
    Ref<SceneObject> watchButton, claimButton, waitButton;
    Ref<NCountdownLabel> time;

    int currentBatteryLevel = -1;
    bool isWaiting = false;

    void OnStart() override;
    void Refresh();
    void ShowLevel();
    void ShowCell(int cell);
    void onWatch();
    void OnClaim();
};
