/*
 * Runs the full festival page from filling it to the first gift and the way out. Init fills the
 * page, sets its buttons to what is finished, then lets ShowFirstGift grant the gift and open its
 * panel. OnClickClaimFirstTimeGift and the routine EndGiftPanel take that panel away again. Two
 * flags carry the order: _isShowingGiftPanel while the gift waits to be taken, then
 * _cannotPressBackKeyAndClose until the panel has gone.
 */
#include "events/festival/pages/NMainFestivalDetailDialog.h"

#include "engine/template/TemplateType.h"
#include "engine/ui/Text.h"
#include "events/festival/NFestivalHelper.h"
#include "events/shop/sale/NSalePackageHelper.h"
#include "home/main/MainButtonEvents.h"
#include "runtime/NGameRuntime.h"
#include "runtime/TextUtils.h"
#include "tables/EventTables.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/language/NLocalizeLabel.h"
#include "ui/rewards/RewardRow.h"
#include "userdata/NUserData.h"
#include "userdata/Payout.h"

using Helper = NFestivalHelper;

DESCRIBE(NMainFestivalDetailDialog) {
    FIELD(FirstTimeGiftPanel);
    FIELD(FirstTimeGiftItem);
    FIELD(FirstTimeGiftTitle);
    FIELD(FirstTimeGiftDescription);
    HANDLER(OnClickClaimFirstTimeGift);
}

static NUserData& User() { return *NGameRuntime::UserData(); }

SAMPLE(Main_Festival_Detail_Dialog) {
    User().AddGiftClaimedFestival("winter");
    NUIManager::Instance()->PushDialog<NMainFestivalDetailDialog>(name, {}, false, "winter")->Init("winter");
}
SAMPLE(Main_Festival_Detail_Dialog, first) {
    NUIManager::Instance()->PushDialog<NMainFestivalDetailDialog>(name, {}, false, "winter")->Init("winter");
}

void NMainFestivalDetailDialog::Init(const std::string& festivalId) {
    // An unknown id leaves the page unfilled. ShowFirstGift relies on this, as it uses the
    // festival's row without testing it.
    if (!NTableManager::GetFestivalByID(festivalId)) return;
    Fill(festivalId);
    Send(RecordFestivalDialogPopup{.ButtonTag = "festival_detail", .FestivalId = festivalId});

    const auto showOneOf = [](Ref<SceneObject> usual, Ref<SceneObject> finished, bool isFinished) {
        if (!usual || !finished) return;
        usual->SetActive(!isFinished);
        finished->SetActive(isFinished);
    };
    // Read once and kept, so the look of the button and OnClickSalePackage go by the same answer
    // while the page is open. Having no package at all doesn't count as sold out.
    _salePackFinished = NSalePackageHelper::HaveSalePackage() && NSalePackageHelper::IsSalePackageSoldOut();
    showOneOf(SalePackNormalButton, SalePackFinishShow, _salePackFinished);
    showOneOf(StartGameNormalButton, StartGameFinishButton, Helper::IsCurrencyEnough(festivalId));
    OpenWith("Main_Festival_appear");
    ShowFirstGift();
}

void NMainFestivalDetailDialog::OnClickSalePackage() {
    if (!_salePackFinished) FestivalPage::OnClickSalePackage();
}

void NMainFestivalDetailDialog::OnClickStartGame() {
    // Asked afresh on each click, not kept from Init, since the player may have gained currency in
    // the meantime. The prompt leaves _hasClickStartGame alone, so it can be shown again.
    if (Helper::IsCurrencyEnough(_festivalId))
        return GameUtils::Prompt(GameUtils::Localization("TID_UI_FESTIVAL_COMPLETE_DESC", CurrencyName()));
    if (!std::exchange(_hasClickStartGame, true)) FestivalPage::OnClickStartGame();
}

// --- The first present ----------------------------------------------------------------------------------------------

// He has it as soon as the page opens, once in each festival.
void NMainFestivalDetailDialog::ShowFirstGift() {
    const auto festival = NTableManager::GetFestivalByID(_festivalId);
    FirstTimeGiftPanel->SetActive(false);
    if (User().IsGiftClaimedForFestivalId(_festivalId)) return;
    std::vector<Payout> gifts;
    // Slots with a zero id or a zero number are skipped: three slots with the numbers 5, 0 and 2
    // give two payouts.
    for (int i = 0; i < festival->GiftIdCount; ++i)
        if (festival->GetGiftIdByIndex(i) != 0 && festival->GetGiftNumByIndex(i) != 0)
            gifts.push_back(
                Payout::Grant(festival->GetGiftIdByIndex(i), festival->GetGiftNumByIndex(i), "FestivalFirstTimeGift"));
    // Leaves before the festival is marked, so one without usable gifts isn't recorded as claimed.
    if (gifts.empty()) return;
    // Granted and marked before the panel opens: the panel only shows the gift, and leaving the
    // page early neither loses it nor brings it twice.
    User().AddGiftClaimedFestival(_festivalId);

    FirstTimeGiftPanel->SetActive(true);
    FirstTimeGiftItem->Show(gifts);
    NLocalizeLabel::SetText(FirstTimeGiftTitle, festival->Title);
    NLocalizeLabel::SetText(FirstTimeGiftDescription, "TID_FESTIVAL_MAIN_GIFT_DESC",
                            GameUtils::Localization(festival->Title));
    _isShowingGiftPanel = true;
    OpenWith("Main_Festival_get_PowerGift_appear");
}

void NMainFestivalDetailDialog::OnClickClaimFirstTimeGift() {
    // The button, the back key and the close of a derived page can all lead here. Only the first
    // call gets through, so the gift flies once and one EndGiftPanel runs.
    if (!std::exchange(_isShowingGiftPanel, false)) return;
    // From here until the panel's last animation ends, OnBackKey and OnClose do nothing, which
    // keeps the page alive for the routine and its callback.
    _cannotPressBackKeyAndClose = true;
    FirstTimeGiftItem->Fly();
    StartRoutine(EndGiftPanel());
}

// The panel goes once the presents have arrived.
Routine NMainFestivalDetailDialog::EndGiftPanel() {
    co_await Payout::AllLanded();
    PlayAnimation("Main_Festival_get_PowerGift_disappear", [this] {
        FirstTimeGiftPanel->SetActive(false);
        _cannotPressBackKeyAndClose = false;  // its buttons are within reach now, and close it
        PlayAnimation("Main_Festival_get_PowerGift_link");
    });
}

void NMainFestivalDetailDialog::OnBackKey() {
    // Tested before the lock, so the back key takes a waiting gift first and can close the page
    // only later.
    if (_isShowingGiftPanel) return OnClickClaimFirstTimeGift();
    if (!_cannotPressBackKeyAndClose) FestivalPage::OnBackKey();
}

void NMainFestivalDetailDialog::OnClose() {
    if (!_cannotPressBackKeyAndClose) FestivalPage::OnClose();
}
