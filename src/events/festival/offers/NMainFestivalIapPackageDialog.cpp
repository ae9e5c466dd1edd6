/*
 * Opens and drives the festival dialogs that sell packs or extra days, and the one shown once
 * extra days are bought. The Halloween sale hands two fixed packs to the shared offer dialog and
 * checks once a second whether the festival still runs. The overtime dialog finds its pack through
 * the festival's row, while the success dialog goes the other way and searches the festivals for
 * the one whose row names the bought pack. Both draw the scene, currency and factor through one
 * helper, and Init has to run before a tap or a close can use the stored pack or callback.
 */
#include "events/festival/offers/NMainFestivalIapPackageDialog.h"

#include <utility>

#include "core/bus/NEventManager.h"
#include "engine/base/Log.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "events/festival/FestivalEvents.h"
#include "events/festival/NFestivalHelper.h"
#include "events/festival/NFestivalImage.h"
#include "events/festival/offers/NFestivalIapPackageHelper.h"
#include "events/shop/ShopEvents.h"
#include "runtime/CheckUtils.h"
#include "runtime/TextUtils.h"
#include "tables/EventTables.h"
#include "tables/ItemTables.h"
#include "tables/ShopTables.h"
#include "ui/NCountdownLabel.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/language/NLocalizeLabel.h"
#include "userdata/queries/Festivals.h"
#include "userdata/queries/Packs.h"

DESCRIBE(NMainFestivalIapPackageDialog) {}
DESCRIBE(NMainHalloweenExtraSalePackageDialog) {}
DESCRIBE(NMainFestivalOvertimePackDialog) {
    FIELD(scene);
    FIELD(currency);
    FIELD(txtCountdown);
    FIELD(txtTitle1);
    FIELD(txtTitle2);
    FIELD(txtDesc1);
    FIELD(txtDesc2);
    FIELD(txtLongDesc);
    FIELD(txtPrice);
    FIELD(txtCurrencyMul);
    HANDLER(OnBuy);
}
DESCRIBE(NMainFestivalOvertimePackSuccessDialog) {
    FIELD(scene);
    FIELD(currency);
    FIELD(txtSuccessDesc);
    FIELD(txtMul);
}

SAMPLE(Main_Festival_Iap_Group_Pck_Dailog) {
    NUIManager::Instance()->PushDialog<NMainFestivalIapPackageDialog>(name)->Init(
        NFestivalIapPackageHelper::GetIapGroupPackages(NTableManager::GetFestivalByID("winter")), false);
}
SAMPLE(Main_Festival_Iap_Group_Pck_2_Dailog) {
    NUIManager::Instance()->PushDialog<NMainFestivalIapPackageDialog>(name)->Init({NTableManager::GetIapStoreByID(97)},
                                                                                  false);
}
SAMPLE(Main_Festival_Halloween_Cur_Pck_Dailog) {
    NUIManager::Instance()->PushDialog<NMainHalloweenExtraSalePackageDialog>(name)->Init();
}
SAMPLE(Main_Festival_Overtime_Package_Dialog) {
    NUIManager::Instance()->PushDialog<NMainFestivalOvertimePackDialog>(name)->Init(
        NTableManager::GetFestivalByID("winter"));
}
SAMPLE(Main_Festival_Overtime_Package_Success_Dialog) {
    NUIManager::Instance()->PushDialog<NMainFestivalOvertimePackSuccessDialog>(name)->Init(
        NTableManager::GetIapStoreByID(69), {}, {});
}

// --- The sale after the sale ----------------------------------------------------------------------------------------

void NMainHalloweenExtraSalePackageDialog::Init() {
    // Both ids must exist in the store table: they are looked up here and passed on without a
    // check for a missing row.
    constexpr int limitIapPack = 20002, commonIapPack = 20003;
    ShowPacks({NTableManager::GetIapStoreByID(limitIapPack), NTableManager::GetIapStoreByID(commonIapPack)}, "pop_up");
}

void NMainHalloweenExtraSalePackageDialog::OnStart() {
    FestivalOfferDialog::OnStart();
    // With no time left at the start no timer is set. Otherwise the first tick would close the
    // dialog at once, and the sample could not be looked at outside the festival.
    if (NFestivalHelper::CurrentRunningFestivalLeftSecs() <= 0) return;  // in the gallery
    // The remaining time is read anew on each tick, so a festival that ends while the dialog is
    // open takes the sale with it. The callback returns true in the tick that closes the dialog
    // and false before that.
    GameUtils::ScheduleTimedCallback(sceneObject(), 1, [this] {
        const bool isOver = NFestivalHelper::CurrentRunningFestivalLeftSecs() <= 0;
        if (isOver) CloseDialog();
        return isOver;
    });
}

// --- More days ------------------------------------------------------------------------------------------------------

// What both dialogs show of the festival: its scene with a clock, and how much more of its currency levels bring.
static void ShowFestival(const TableRow<NTableFestival>& festival, Image& scene, Image& currency, Text& factor) {
    scene.SetSprite(NFestivalImage::PathOf(festival->Id, "longer"));
    // If the currency has no item row, the picture set in the template stays.
    if (const auto item = NTableManager::GetItemByID(festival->CurrencyId)) currency.SetSprite(item->Icon);
    // A multiple of 2 is shown as "x2".
    factor.SetText("x" + std::to_string(festival->OvertimeCurrencyMultiple));
}

void NMainFestivalOvertimePackDialog::Init(TableRow<NTableFestival> festival) {
    // A missing festival and a festival whose OvertimeIapId has no store row both end as a null
    // entry, so the single check below covers the two cases.
    _entry = festival ? NTableManager::GetIapStoreByID(festival->OvertimeIapId) : nullptr;
    if (!_entry) return CloseDialog();
    // The offer ends by the festival's clock, whatever the player does to that of his phone.
    const bool isOnSale = NFestivalHelper::FestivalOverTimePackCountdown() > 0;
    // With no seconds left the clock is hidden and gets no closing callback, so the dialog stays
    // open for looking at. OnBuy asks for the countdown again and closes it then.
    txtCountdown->sceneObject().SetActive(isOnSale);
    // The function itself is passed, not its present value, so the label can ask for the time
    // again as it runs.
    if (isOnSale) txtCountdown->Init(NFestivalHelper::FestivalOverTimePackCountdown, [this] { CloseDialog(); });
    // The content of the event is not looked at. The request to renew the festival's info goes out
    // first, then the dialog closes.
    Listen<IAP_PurchaseSuccessFinal>([this](const auto&) {
        Send<ForceInitFesInfo>();
        CloseDialog();
    });

    ShowFestival(festival, *scene, *currency, *txtCurrencyMul);
    const auto item = NTableManager::GetItemByID(festival->CurrencyId);
    // Without an item row the name is empty, and the texts below are still set.
    const std::string name = item ? GameUtils::Localization(item->Title) : "";
    const int factor = festival->OvertimeCurrencyMultiple;
    NLocalizeLabel::SetText(txtTitle1, "TID_CODE_FESTIVAL_OVERTIME_TITLE1");
    NLocalizeLabel::SetText(txtDesc1, "TID_CODE_FESTIVAL_OVERTIME_DESC1", festival->OvertimeDays);
    // Title and description take the factor first and the currency's name second, so their
    // translations must count the placeholders in that order.
    NLocalizeLabel::SetText(txtTitle2, "TID_CODE_FESTIVAL_OVERTIME_TITLE2", factor, name);
    NLocalizeLabel::SetText(txtDesc2, "TID_CODE_FESTIVAL_OVERTIME_DESC2", factor, name);
    NLocalizeLabel::SetText(txtLongDesc, "TID_CODE_FESTIVAL_OVERTIME_DESC", GameUtils::Localization(festival->Title));
    txtPrice->SetText(NGameTableTools::GetPackPrice(_entry));
}

void NMainFestivalOvertimePackDialog::OnBuy() {
    // The offer may have run out since the dialog was opened, so the time is checked again before
    // anything is bought. 0 seconds closes, 1 second still sells.
    if (NFestivalHelper::FestivalOverTimePackCountdown() < 1) return CloseDialog();
    // A sold out pack is logged and not ordered, and the dialog stays open.
    if (NGameTableTools::IsSoldOut(_entry)) return LogError("[IapPackage is sold out]{0}", _entry->Id);
    Send(IAP_BuyProduct::Create(_entry->Id, ""));
}

void NMainFestivalOvertimePackSuccessDialog::Init(TableRow<NTableIapStore> pack, const NChestUtils::Rewards&,
                                                  std::function<void()> callback) {
    // Stored before the search, so that the callback is there for OnPop even when no festival is
    // found and the dialog closes right away.
    _callback = std::move(callback);
    for (const auto& festival : NGameTableTools::GetFestivals()) {
        // The bought pack is matched by its id, and the first festival that names it wins. Two
        // festivals with the same OvertimeIapId would both lead to the earlier one in the list.
        if (festival->OvertimeIapId != pack->Id) continue;
        ShowFestival(festival, *scene, *currency, *txtMul);
        NLocalizeLabel::SetText(txtSuccessDesc, "TID_CODE_FESTIVAL_OVERTIME_SUCCESS_DESC",
                                GameUtils::Localization(festival->Title));
        return;
    }
    LogError("Can not find corresponding festival config for this iap id");
    CloseDialog();
}

float NMainFestivalOvertimePackSuccessDialog::OnPop(std::function<void()> callback) {
    // Taking the callback out of the member leaves it empty, so a second OnPop can neither run it
    // again nor send the event again. The local copy also remembers below whether there was one.
    const auto onClosed = std::exchange(_callback, {});
    if (onClosed) Guarded(ClassName(), onClosed);
    // This is the callback of the one who pops the dialog, not the one given to Init. The base
    // class decides how many seconds are returned.
    const float seconds = NGameDialogBase::OnPop(std::move(callback));
    // Sent after the stored callback and the base class have had their turn, and left out when
    // Init got an empty callback, as in the sample.
    if (onClosed) NEventManager::Instance()->Send<FestivalOTPackPurchasedDlgClosed>();
    return seconds;
}
