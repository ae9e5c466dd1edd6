/*
 * Shows the running piggy bank and lets the player buy it or go on playing to fill it. OnStart
 * sets up everything from the bank's row and the saved amount, then ShowProgress rolls the bar
 * from the amount shown last time to the present one, ticking marks on its way. What was shown is
 * saved at once, so the same gain is not played twice. The dialog does not empty the bank itself:
 * it sends the purchase and closes on an event.
 */
#include "events/shop/piggybank/NMainBankPackageDialog.h"

#include "engine/animation/Tween.h"
#include "engine/scene/Transform.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "events/shop/ShopEvents.h"
#include "events/shop/piggybank/NPiggyBankLogic.h"
#include "match3/levels/LevelEvents.h"
#include "runtime/NGameRuntime.h"
#include "runtime/TextUtils.h"
#include "tables/EventTables.h"
#include "tables/ShopTables.h"
#include "ui/NCountdownLabel.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/language/NLocalizeLabel.h"
#include "userdata/NUserData.h"
#include "userdata/UserDataEvents.h"
#include "userdata/queries/Packs.h"
#include "userdata/shop/NPiggyBankData.h"

DESCRIBE(NMainBankPackageDialog) {
    FIELD(piggy);
    FIELD(currencyItem);
    FIELD(descText);
    FIELD(discountObj);
    FIELD(discountText);
    FIELD(progressImage);
    FIELD(pointObjs);
    FIELD(doneObjs);
    FIELD(pointItems);
    FIELD(buttonBuy);
    FIELD(buttonGo);
    FIELD(buyText);
    FIELD(countdownRoot);
    HANDLER(OnClickBuy);
    HANDLER(OnClickGo);
    HANDLER(OnClickHelp);
}
DESCRIBE(NMainBankHelpDialog) { FIELD(descText); }

using Helper = NPiggyBankHelper;

static NPiggyBankData& Data() { return NGameRuntime::UserData()->piggyBankData(); }

// Sets the player's real bank data to a fresh run and forces the state to OPEN, as the dialog
// reads both. With 0 coins nothing is saved up.
static void OpenSample(const char* name, int wonCoins) {
    const auto event = NTableManager::GetEventByID(3);
    Data().ResetBank(event->Id, 1, Helper::GetBankEntry(event)->Id, true, true);
    Helper::SetBankState(PiggyBankState::OPEN);
    if (wonCoins > 0) Data().TryToSave(wonCoins, 400);
    NUIManager::Instance()->PushDialog(name);
}
SAMPLE(Main_Bank_Package_Dialog) { OpenSample(name, 16'800); }
SAMPLE(Main_Bank_Package_Dialog, few) { OpenSample(name, 4'000); }
SAMPLE(Main_Bank_Package_Dialog, full) { OpenSample(name, 99'000); }
SAMPLE(Main_Bank_Help_Dialog) { OpenSample(name, 0); }

void NMainBankPackageDialog::OnStart() {
    // The listeners come before the early return below, so the dialog can be closed from outside
    // even if no pack is found.
    Listen<UserAcceptIAP>([this](const auto&) { CloseDialog(); });
    Listen<PiggyBankCurrentState>([this](const auto& event) {
        if (event.bankState == PiggyBankState::CLOSE) CloseDialog();
    });
    // An unlimited bank has no end to count down to. PiggyBankEventCountDown gives a fixed number
    // for it, which would stand still on the label.
    countdownRoot->sceneObject().SetActive(!Helper::IsUnlimited(Helper::GetRunningBankEntry()));
    countdownRoot->Init([] { return Helper::PiggyBankEventCountDown(); }, {});

    NPiggyBankData& data = Data();
    const auto bank = NTableManager::GetBankByID(data.BankId());
    const auto pack = bank ? NTableManager::GetIapStoreByID(bank->IapPckId) : nullptr;
    if (!pack) return;
    const int now = data.CurrencyNum(), least = bank->BankGoldMinNum, most = bank->BankGoldMaxNum;
    // Three looks follow from these two. With least 6,000 and most 15,000: 5,000 is few and shows
    // the go button, 6,000 is half and can be bought, 15,000 is full and shows the discount as
    // well.
    const bool isFull = now >= most, canBuy = now >= least;
    piggy->SetSprite(isFull ? "Shop/piggy_full" : canBuy ? "Shop/piggy_half" : "Shop/piggy_few");
    currencyItem->SetText(NumberText(now));
    NLocalizeLabel::SetText(descText,
                            !canBuy  ? "TID_CODE_BANK_PCK_DESC_1"
                            : isFull ? "TID_CODE_BANK_PCK_DESC_3"
                                     : "TID_CODE_BANK_PCK_DESC_2",
                            canBuy ? most : least);
    discountObj->SetActive(isFull);
    NLocalizeLabel::SetText(discountText, "TID_CODE_SALE", GameUtils::ConvertExtraToOffByLanguage(pack->ExtraPercent));
    buttonBuy->SetActive(canBuy);
    buttonGo->SetActive(!canBuy);
    buyText->SetText(NGameTableTools::GetPackPrice(pack));

    // Each mark is placed at its share of the bar by its horizontal anchors, while the vertical
    // ones stay. With 6,000 and 15,000 the places are 0.4 and 1, so the second mark always sits at
    // the end.
    const int points[] = {least, most};
    for (size_t i = 0; i < 2; ++i) {
        const float place = static_cast<float>(points[i]) / static_cast<float>(most);
        const auto rect = pointObjs[i]->GetComponent<RectTransform>();
        rect->SetAnchors({place, rect->AnchorMin().y}, {place, rect->AnchorMax().y});
        pointItems[i]->SetText(NumberText(points[i]));
    }
    progressImage->maxValue = static_cast<float>(most);
    // Must come before the saved amount is overwritten, or from and to would be equal and nothing
    // would roll.
    ShowProgress(data.LastShowDialogCurrencyNum(), now);
    if (data.LastShowDialogCurrencyNum() != now) data.SetLastShowDialogCurrencyNum(now);
    // NPiggyBankLogic opens this dialog after a level while one of these flags is set. Seeing the
    // dialog uses the news up, however it was opened.
    if (data.IsShowExceedMinLimitAnim()) data.SetIsShowExceedMinLimitAnim(false);
    if (data.IsShowExceedMaxLimitAnim()) data.SetIsShowExceedMaxLimitAnim(false);
}

// The marks that it passes are ticked off.
void NMainBankPackageDialog::ShowProgress(int from, int to) {
    progressImage->SetValue(static_cast<float>(from));
    ShowReached(from);
    if (from == to) return;
    Tween()
        .Wait(PushTime() + 0.3f)
        .Then(Bind(this, [this] { PlaySound("ui_piggy_bank_rate_grow"); }))
        .Run(0.8f, Bind(this,
                        [this, from, to](float part) {
                            // From 4,000 to 10,000, half way through gives 7,000. ShowReached gets
                            // each value on the way, so a mark is ticked off as the bar gets to
                            // it.
                            const float value = static_cast<float>(from) + part * static_cast<float>(to - from);
                            progressImage->SetValue(value);
                            ShowReached(static_cast<int>(value));
                        }))
        .Wait(0.3f)  // the last mark is ticked off first
        .Then(Bind(this, [this, from, to] {
            const auto bank = NTableManager::GetBankByID(Data().BankId());
            // A mark counts only if this roll has crossed it: from 6,000 on, a mark at 6,000 is
            // old. When both are crossed at once, the full sound wins, as it is asked first.
            const auto passes = [=](int mark) { return from < mark && to >= mark; };
            if (passes(bank->BankGoldMaxNum))
                PlaySound("ui_piggy_bank_full");
            else if (passes(bank->BankGoldMinNum))
                PlaySound("ui_piggy_bank_put_gem");
        }));
}

void NMainBankPackageDialog::ShowReached(int count) {
    const auto bank = NTableManager::GetBankByID(Data().BankId());
    const int points[] = {bank->BankGoldMinNum, bank->BankGoldMaxNum};
    for (size_t i = 0; i < 2; ++i) {
        const bool isReached = count >= points[i];
        // Called at every step of the roll, so only a change of the tick goes further. Otherwise
        // the sound and the bounce would start again with each frame.
        if (isReached == doneObjs[i]->IsActiveSelf()) continue;
        doneObjs[i]->SetActive(isReached);
        // Taking a tick away makes no sound, nor does ticking while the bar stands at zero.
        if (!isReached || progressImage->GetValue() <= 0) continue;
        PlaySound("ui_piggy_bank_point");
        Tween(*pointObjs[i]).ScaleTo(1.25f, 0.12f).ScaleTo(1, 0.2f).Ease(Easing::OutBack);
    }
}

void NMainBankPackageDialog::OnClickBuy() {
    // CanBuy asks again at the click, as the run may have ended since the dialog opened. It is
    // false without a pack, so the pack below needs no check of its own.
    if (!Helper::CanBuy()) return;
    // Recorded before the request goes out: when the purchase comes through, NPiggyBankLogic
    // compares the run noted here with the running one.
    Data().RecordBuyCurrency();
    Send(IAP_BuyProduct::Create(Helper::GetRunningIapEntry()->Id, ""));
}

void NMainBankPackageDialog::OnClickGo() { NUIManager::Instance()->PopDialog(this, PlayNextLevel); }

void NMainBankPackageDialog::OnClickHelp() { NUIManager::Instance()->PushDialogIfNotExist("Main_Bank_Help_Dialog"); }

void NMainBankHelpDialog::OnStart() {
    Listen<PiggyBankCurrentState>([this](const auto& event) {
        if (event.bankState == PiggyBankState::CLOSE) CloseDialog();
    });
    // If the bank has been cleared, there is no row and the text stays as it is.
    if (const auto bank = NTableManager::GetBankByID(Data().BankId()))
        NLocalizeLabel::SetText(descText, "TID_CODE_BANK_HELP_DESC", bank->BankGoldMinNum, bank->BankGoldMaxNum);
}
