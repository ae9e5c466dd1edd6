#pragma once

#include "ui/dialogs/NGameDialogBase.h"

class Button;
class ClipPlayer;
class NCountdownLabel;
class NSimpleRewardBubble;
class PackTiles;
class Text;

// The pack of the day: what is in it, and its price or, with a card, the way to take it. Beside it the cards.
class MainDailyPackDialog : public NGameDialogBase {
    DESCRIBED(MainDailyPackDialog, NGameDialogBase)

private:
    Ref<ClipPlayer> rewardClaimAnim;
    Ref<PackTiles> dailyRewardNormalObj, dailyRewardClaimedObj;
    Ref<Text> dailyPackBoughtTxt, packBoughtDescTxt;
    Ref<SceneObject> buyDailyPackBtn, claimMonthCardPackBtn, rewardBoxBtn;
    Ref<NCountdownLabel> dailyCountDownTxt;
    Ref<SceneObject> monthlyCardNormalObj, monthlyCardBoughtObj;
    Ref<SceneObject> normalBox, downgradeBox;  // the card that he has
    Ref<Text> monthlyCardLeftDayTxt;
    Ref<NSimpleRewardBubble> rewardBubble;
    bool isOpening = false;  // the basket

    void OnStart() override;
    void OnClose() override;
    void RefreshDailyReward();
    void StartCountdown();
    void OpenBasket();
    void OnBuy();
    void OnClaim();
    void OnCards();
    void OnRewardBox();
};

// The two cards for a month, side by side.
class MainMonthlyCardDialog : public NGameDialogBase {
    DESCRIBED(MainMonthlyCardDialog, NGameDialogBase)

private:
    Ref<PackTiles> normalRewardGroup, downgradeRewardGroup;
    Ref<Text> normalPackPriceTxt, normalPackOffTxt, downgradePackPriceTxt, downgradePackOffTxt;

    void OnStart() override;
    void OnBuyNormal();
    void OnBuyDowngrade();
};
