/*
 * Runs the dialog of the daily pack and the one of the monthly cards. Buttons that buy or claim
 * just hand the wish to NDailyPackLogic, and the dialogs change when its events arrive. A granted
 * reward plays the basket's opening and then brings up the reward, while a bought card refreshes
 * the daily dialog and closes the one with the cards. What is shown is read afresh from the daily
 * pack data, also when the countdown ends.
 */
#include "events/shop/daily/MainDailyPackDialog.h"

#include "core/time/BehaviourExt.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/scene/Time.h"
#include "engine/scene/Transform.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Text.h"
#include "events/shop/PackTiles.h"
#include "events/shop/daily/NDailyPackLogic.h"
#include "runtime/NGameRuntime.h"
#include "tables/ItemTables.h"
#include "tables/ShopTables.h"
#include "ui/NCountdownLabel.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/dialogs/NUIManager.h"
#include "ui/language/NLocalizeLabel.h"
#include "ui/rewards/NSimpleRewardBubble.h"
#include "userdata/NUserData.h"
#include "userdata/queries/Packs.h"

DESCRIBE(MainDailyPackDialog) {
    FIELD(rewardClaimAnim);
    FIELD(dailyRewardNormalObj);
    FIELD(dailyRewardClaimedObj);
    FIELD(dailyPackBoughtTxt);
    FIELD(packBoughtDescTxt);
    FIELD(buyDailyPackBtn);
    FIELD(claimMonthCardPackBtn);
    FIELD(rewardBoxBtn);
    FIELD(dailyCountDownTxt);
    FIELD(monthlyCardNormalObj);
    FIELD(monthlyCardBoughtObj);
    FIELD(normalBox);
    FIELD(downgradeBox);
    FIELD(monthlyCardLeftDayTxt);
    FIELD(rewardBubble);
    HANDLER(OnBuy);
    HANDLER(OnClaim);
    HANDLER(OnCards);
    HANDLER(OnRewardBox);
}
DESCRIBE(MainMonthlyCardDialog) {
    FIELD(normalRewardGroup);
    FIELD(downgradeRewardGroup);
    FIELD(normalPackPriceTxt);
    FIELD(normalPackOffTxt);
    FIELD(downgradePackPriceTxt);
    FIELD(downgradePackOffTxt);
    HANDLER(OnBuyNormal);
    HANDLER(OnBuyDowngrade);
}

using Kind = NDailyPackData::RewardType;

static NDailyPackData& Data() { return NGameRuntime::UserData()->dailyPackData(); }
static NDailyPackLogic& Logic() { return *NGameRuntime::GetLogic<NDailyPackLogic>(); }

SAMPLE(Main_Daily_Pack_Dialog) { NUIManager::Instance()->PushDialog(name); }
SAMPLE(Main_Daily_Pack_Dialog, claimed) {
    // The data is changed before the dialog is pushed, because the dialog reads it when it starts.
    Data().ClaimDailyReward();
    NUIManager::Instance()->PushDialog(name);
}
SAMPLE(Main_Daily_Pack_Dialog, card) {
    Data().AcceptMonthlyPack(Kind::Normal);
    NUIManager::Instance()->PushDialog(name);
}
SAMPLE(Main_Monthly_Card_Dialog) { NUIManager::Instance()->PushDialog(name); }

// --- The pack -------------------------------------------------------------------------------------------------------

void MainDailyPackDialog::OnStart() {
    Data().RecordRewardMapRefresh();
    dailyPackBoughtTxt->SetText(
        NGameTableTools::GetPackPrice(NTableManager::GetIapStoreByID(NDailyPackLogic::DailyPackIapId)));
    Listen<DailyPackOnRewardGranted>([this](const auto&) { OpenBasket(); });
    Listen<DailyPackOnMonthlyIapBought>([this](const auto&) { RefreshDailyReward(); });
    // This also fills the dialog for the first time, since StartCountdown begins with a refresh.
    StartCountdown();
}

// A new game day turns the dialog over.
void MainDailyPackDialog::StartCountdown() {
    RefreshDailyReward();
    // The end is fixed once on the real-time clock, and the label asks for what is left. With the
    // end at 500 and the clock at 440.5, the 59.5 seconds are cut to 59. When the time runs out,
    // StartCountdown runs again and takes a new end.
    dailyCountDownTxt->Init(
        [end = Time::real + NDailyPackLogic::Countdown()] { return static_cast<int>(end - Time::real); },
        [this] { StartCountdown(); });
}

void MainDailyPackDialog::RefreshDailyReward() {
    const bool isClaimed = Data().IsDailyRewardClaimed();
    const Kind card = Data().GetMonthlyType();
    const bool hasCard = card != Kind::None;
    dailyRewardNormalObj->sceneObject().SetActive(!isClaimed);
    dailyRewardClaimedObj->sceneObject().SetActive(isClaimed);
    (isClaimed ? dailyRewardClaimedObj : dailyRewardNormalObj)->Show(NDailyPackLogic::GetMapRewards());
    // Of the two buttons at most one shows: buying for a player without a card, claiming for one
    // who holds a card, and neither once the day's reward is claimed.
    buyDailyPackBtn->SetActive(!isClaimed && !hasCard);
    claimMonthCardPackBtn->SetActive(!isClaimed && hasCard);
    packBoughtDescTxt->sceneObject().SetActive(isClaimed);
    // The text depends on the card alone and is set every time, though it is seen only after
    // claiming.
    NLocalizeLabel::SetText(packBoughtDescTxt, hasCard ? "TID_CODE_DAILYPACK_DESC_3" : "TID_CODE_DAILYPACK_DESC_2");

    monthlyCardNormalObj->SetActive(!hasCard);
    monthlyCardBoughtObj->SetActive(hasCard);
    normalBox->SetActive(card == Kind::Normal);
    downgradeBox->SetActive(card == Kind::Downgrade);
    NLocalizeLabel::SetText(monthlyCardLeftDayTxt, "TID_CODE_DAILY_PACK_TIME_LEFT", Data().GetMonthlyPackLeftDays());
}

// What was in it lies on a dialog of its own; with that one this ends.
void MainDailyPackDialog::OpenBasket() {
    // Set before the animation so that OnClose does nothing from now on; the dialog ends through
    // the CloseDialog handed to ShowReward below.
    isOpening = true;
    RefreshDailyReward();
    const float seconds = rewardClaimAnim->Length("Reward");
    rewardClaimAnim->Play("Reward");
    PlaySound("ui_daily_pack_claim");
    // The wait is as long as the clip, so the reward appears when the basket has finished opening.
    BehaviourExt::Delay(*this, seconds, [this] { Logic().ShowReward(Bind(this, [this] { CloseDialog(); })); });
}

void MainDailyPackDialog::OnClose() {
    if (!isOpening) NGameDialogBase::OnClose();
}

void MainDailyPackDialog::OnBuy() { Logic().BuyDailyPack(); }
void MainDailyPackDialog::OnClaim() { Logic().ClaimByMonthlyCard(); }
void MainDailyPackDialog::OnCards() { NUIManager::Instance()->PushDialogIfNotExist("Main_Monthly_Card_Dialog"); }

void MainDailyPackDialog::OnRewardBox() {
    const Kind card = Data().GetMonthlyType();
    // Without a card the box shows what the normal card would add.
    rewardBubble->InitReward(NDailyPackLogic::GetExtraRewards(card == Kind::None ? Kind::Normal : card));
    rewardBubble->SetWorldPos(rewardBoxBtn->transform().Position());
    rewardBubble->Show();
}

// --- The cards ------------------------------------------------------------------------------------------------------

void MainMonthlyCardDialog::OnStart() {
    normalRewardGroup->Show(NDailyPackLogic::GetCurTotalRewards(Kind::Normal));
    downgradeRewardGroup->Show(NDailyPackLogic::GetCurTotalRewards(Kind::Downgrade));
    // GetSalePackPrice fills both strings, the price to pay and the one before the sale, and the
    // same steps serve both cards.
    const auto showPrice = [](Text& now, Text& old, int packId) {
        std::string price, before;
        NGameTableTools::GetSalePackPrice(NTableManager::GetIapStoreByID(packId), price, before);
        now.SetText(price);
        old.SetText(before);
    };
    showPrice(*normalPackPriceTxt, *normalPackOffTxt, NDailyPackLogic::DailyPackNormalMonthlyIapId);
    showPrice(*downgradePackPriceTxt, *downgradePackOffTxt, NDailyPackLogic::DailyPackDowngradeMonthlyIapId);
    // The daily dialog listens for the same event and refreshes itself, so this one need not tell
    // it anything.
    Listen<DailyPackOnMonthlyIapBought>([this](const auto&) { CloseDialog(); });
}

void MainMonthlyCardDialog::OnBuyNormal() { Logic().BuyMonthlyCard(Kind::Normal); }
void MainMonthlyCardDialog::OnBuyDowngrade() { Logic().BuyMonthlyCard(Kind::Downgrade); }
