/*
 * Sells boosters for gems and reports the outcome to the caller. Offer chooses the dialog and
 * gives it the answer callback. A purchase runs from the button to BuyBooster, which takes the
 * gems, adds the boosters and answers after the pop; closing answers with false and 0. Both ways
 * empty the callback first, so the caller hears just one of them.
 */
#include "match3/levels/dialogs/NM3BuyBoosterDialog.h"

#include "analytics/EconomyRecords.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "events/shop/ShopEvents.h"
#include "match3/levels/dialogs/NGameBuyBoosterPackageDialog.h"
#include "match3/model/NM3UserData.h"
#include "runtime/NGameRuntime.h"
#include "tables/ItemTables.h"
#include "ui/ShopInterfaces.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/language/NLocalizeLabel.h"
#include "userdata/NUserData.h"
#include "userdata/Wallet.h"

DESCRIBE(NM3BuyBoosterDialog) {
    FIELD(title);
    FIELD(desc);
    FIELD(boosterNum);
    FIELD(price);
    FIELD(icon);
    HANDLER(OnBuy);
}

SAMPLE(Game_Buy_Booster_Dialog) {
    NUIManager::Instance()->PushDialog<NM3BuyBoosterDialog>(name)->Init("pre_line_erase", {});
}
SAMPLE(Game_Buy_Booster_2type_Dialog) {
    NUIManager::Instance()->PushDialog<NM3BuyBoosterDialog>(name)->Init("in_one_erase", {});
}

void NM3BuyBoosterDialog::Offer(TableRow<NTableBooster> booster, Single single, Answer answer) {
    // Boosters with a package go to a dialog of their own, where ForFewGems allows single ones
    // just as Always does. In the plain dialogs below, ForFewGems is treated like Never.
    if (NGameBuyBoosterPackageDialog::IsFor(booster)) {
        const bool sellsSingleOnes = single != Single::Never;
        NEventManager::Instance()->Send(
            NGB_SendIapItemBi::Create(booster->Id, sellsSingleOnes ? "panel2" : "panel1", "show"));
        return NUIManager::Instance()
            ->PushDialog<NGameBuyBoosterPackageDialog>("Game_Buy_Booster_Package_Dialog")
            ->Init(booster->Id, std::move(answer), sellsSingleOnes);
    }
    NEventManager::Instance()->Send(NGB_SendIapItemBi::Create(booster->Id, "panel", "show"));
    NUIManager::Instance()
        ->PushDialog<NM3BuyBoosterDialog>(single == Single::Always ? "Game_Buy_Booster_2type_Dialog"
                                                                   : "Game_Buy_Booster_Dialog")
        ->Init(booster->Id, std::move(answer));
}

void NM3BuyBoosterDialog::Init(const std::string& id, Answer answer) {
    booster = NTableManager::GetBoosterByID(id);
    callback = std::move(answer);
    // With an unknown id nothing is filled in and the buttons do nothing, but the callback is kept
    // and closing still answers it.
    if (booster) InitUI();
}

void NM3BuyBoosterDialog::InitUI() {
    boosterNum->SetText("x" + std::to_string(booster->BuyNum));
    price->SetText(std::to_string(booster->BuyPrice));
    NLocalizeLabel::SetText(desc, booster->Desc);
    NLocalizeLabel::SetText(title, booster->Title);
    icon->SetSprite(booster->ResourcePck.empty() ? booster->Resource : booster->ResourcePck);
}

void NM3BuyBoosterDialog::OnBuy() {
    if (booster) BuyBooster(booster->BuyNum, booster->BuyPrice);
}

void NM3BuyBoosterDialog::BuyBooster(int buyNum, int gemCost) {
    // Without this, another tap while the dialog goes away would pay a second time.
    if (!NUIManager::Instance()->IsDialogShow(this)) return;  // he has bought some
    if (Wallet::Balance(ItemType::GEM) < gemCost) {
        Ref<IShortageOffer> offer;
        // The listener must hand over its dialog while Send is running: offer is a local caught by
        // reference and is read right afterwards.
        Send(BeginnerPackGemShortage::Create(
            "low_gem", [&](Ref<NGameDialogBase> dialog) { offer = dialog.As<IShortageOffer>(); }));
        if (offer) {
            // The offer takes over from here. Nothing has been paid, and this dialog stays open
            // with its callback for another try.
            offer->transitionType = ItemType::GEM;
            return;
        }
    }
    // The boosters are added only after the payment has gone through.
    if (!Wallet::Pay(ItemType::GEM, gemCost, booster->Id)) return;
    NGameRuntime::UserData()->m3UserData().AddBoosterCount(booster->Id, buyNum);
    SendBuyBoostersSuccessBI();
    // The callback is moved out before the pop, so that a later OnClose finds none and can't
    // report a failure after the purchase. The price travels along by value, because the answer
    // comes when the dialog has gone.
    NUIManager::Instance()->PopDialog(this, [answer = std::exchange(callback, {}), gemCost] {
        if (answer) answer(true, gemCost);
    });
}

void NM3BuyBoosterDialog::FinishBuy(bool success, int gems) {
    if (const auto answer = std::exchange(callback, {})) answer(success, gems);
}

void NM3BuyBoosterDialog::OnClose() {
    NGameDialogBase::OnClose();
    FinishBuy(false, 0);
}

// Two ways to buy ----------------------------------------------------------------------------------------------------

DESCRIBE(NM3BuyBooster2TypeDialog) {
    FIELD(oneImage);
    FIELD(onePrice);
    FIELD(originalPrice);
    HANDLER(OnBuyOne);
}

// Init calls this through the virtual InitUI, so the base needn't know which of the two layouts it
// fills.
void NM3BuyBooster2TypeDialog::InitUI() {
    NM3BuyBoosterDialog::InitUI();
    onePrice->SetText(std::to_string(booster->BuyPriceS));
    // What the bundle would cost one by one: 3 boosters at 30 gems each show 90, to compare with
    // the price of the bundle.
    originalPrice->SetText(std::to_string(booster->BuyPriceS * booster->BuyNum));
    oneImage->SetSprite(booster->Resource);
}

void NM3BuyBooster2TypeDialog::OnBuyOne() {
    if (booster) BuyBooster(1, booster->BuyPriceS);
}
