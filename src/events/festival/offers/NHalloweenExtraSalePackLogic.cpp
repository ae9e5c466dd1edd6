/*
 * Unlocks a second sale for buyers of the festival's current sale pack, and runs the button that
 * leads to it. The purchase sets a flag in the user data and sends a refresh, on which the button
 * decides anew whether it is due. A click only sends an event back; the logic then loads the
 * resources and opens the dialog. Logic and button meet only through these events, the user data
 * and IsRunning.
 */
#include "events/festival/offers/NHalloweenExtraSalePackLogic.h"

#include "analytics/EconomyRecords.h"
#include "core/time/NTimeUtils.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "events/festival/FestivalEvents.h"
#include "events/festival/NFestivalHelper.h"
#include "events/festival/offers/FestivalOffers.h"
#include "events/festival/offers/NMainFestivalIapPackageDialog.h"
#include "events/shop/ShopEvents.h"
#include "events/shop/sale/NSalePackageHelper.h"
#include "home/main/PopEvents.h"
#include "runtime/NGameRuntime.h"
#include "runtime/TextUtils.h"
#include "tables/EventTables.h"
#include "tables/ShopTables.h"
#include "ui/dialogs/NUIManager.h"
#include "userdata/NUserData.h"
#include "userdata/shop/NUserIAPData.h"

DESCRIBE(NHalloweenExtraSalePackLogic) {}
DESCRIBE(NHalloWeenExtraSalePackButton) { HANDLER(OnShowFestivalExtraSalePackDialog); }

using Logic = NHalloweenExtraSalePackLogic;

static NUserData& User() { return *NGameRuntime::UserData(); }

bool Logic::IsRunning() {
    const auto festival = FestivalOffers::Running();
    return festival && festival->Id == festivalId;
}

void Logic::registerEvents() {
    Listen<IAP_PurchaseSuccessFinal>([this](const auto& event) {
        // Outside this festival the sale stays null, so a purchase then unlocks nothing.
        const auto sale = IsRunning() ? NSalePackageHelper::GetCurrentSalePackage() : nullptr;
        if (!sale || sale->IapPckId != event.id) return;
        // The flag has to be set before the event goes out, because the button reads it in IsDue
        // while refreshing.
        User().SetHalloWeenExtraSaleValid(true);
        Send<RefreshHalloweenButton>();
    });
    Listen<HalloweenExtraSalePackShowDialog>([this](const auto&) {
        // The dialog waits for the result of loading; if that fails the player gets a tip instead.
        Send(LoadFesivalResAndDo::Create(Bind(this,
                                              [this](bool isLoaded) {
                                                  if (!isLoaded)
                                                      return GameUtils::Prompt("TID_CODE_FESTIVAL_RES_DOWNLOADING");
                                                  ShowDialog();
                                              }),
                                         true));
    });
    Listen<TryPopDialog>([](const auto& event) {
        if (event.eventType == PopEvent::halloween_currency_pack) event.trigger({});  // it never comes by itself
    });
}

void Logic::ShowDialog() {
    // Sent before the dialog is pushed, so it goes out even if no dialog comes of it.
    Send(NGB_SendPackPop::Create("halloween_currency_2018"));
    const auto dialog = NUIManager::Instance()
                            ->PushDialogIfNotExist("Main_Festival_Halloween_Cur_Pck_Dailog")
                            .As<NMainHalloweenExtraSalePackageDialog>();
    if (dialog) dialog->Init();
}

// --- Its button -----------------------------------------------------------------------------------------------------

void NHalloWeenExtraSalePackButton::OnStart() {
    Listen<RefreshHalloweenButton>([this](const auto&) { Refresh(); });
    Listen<FestivalStateUpdated>([this](const auto&) { Refresh(); });
    NOfferButton::OnStart();
}

bool NHalloWeenExtraSalePackButton::IsDue() {
    // In seconds: 28'800 for the wait and 172'800 for the last days.
    constexpr int wait = 8 * 3600, lastDays = 2 * 86'400;
    const int bought = User().iapData().GetProductBoughtTime(Logic::firstPack);
    // Without bought > 0 a pack that was never bought, with time 0, would pass the wait at once.
    // Bought at 100'000, the button is due after 128'800, or sooner if fewer than 172'800 seconds
    // of the festival are left. The flag and the loaded resources are needed in both cases.
    return Logic::IsRunning() && User().halloWeenExtraSaleValid() && bought > 0 &&
           NFestivalHelper::IsResourceLoaded() &&
           (NTimeUtils::GetLocalStableTime() > bought + wait ||
            NFestivalHelper::CurrentRunningFestivalLeftSecs() < lastDays);
}

void NHalloWeenExtraSalePackButton::Refresh() {
    const bool isDue = IsDue();
    sceneObject().SetActive(isDue);
    // Past this point IsDue has made sure that the resources are loaded and the festival runs,
    // which the icon and the remaining time need.
    if (!isDue) return;
    icon->SetSprite("Festival/halloween_2018/Icon/icon_festival_package_2");
    ShowTime(static_cast<int>(NFestivalHelper::CurrentRunningFestivalLeftSecs()));
}

void NHalloWeenExtraSalePackButton::OnShowFestivalExtraSalePackDialog() { Send<HalloweenExtraSalePackShowDialog>(); }
