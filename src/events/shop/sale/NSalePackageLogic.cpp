/*
 * Answers the events around the festival sale: requests to show it, its turn among the pop-ups,
 * furniture that leads to it and the purchase with currency. ShowDialog picks one of two dialogs
 * by the band stored for the player. A purchase has two steps: OnBuySalePack pays, records and
 * grants at once, then the currency flies and ShowBought presents the goods. The first step
 * protects the main dialog from interruption, and the protection has to be lifted on whichever way
 * the purchase ends.
 */
#include "events/shop/sale/NSalePackageLogic.h"

#include <algorithm>

#include "analytics/EconomyRecords.h"
#include "core/time/BehaviourExt.h"
#include "core/time/NTimeUtils.h"
#include "engine/base/Log.h"
#include "engine/device/Settings.h"
#include "engine/web/Network.h"
#include "events/festival/FestivalEvents.h"
#include "events/festival/offers/FestivalOffers.h"
#include "events/shop/ShopEvents.h"
#include "events/shop/sale/NMainSalePackageDialog.h"
#include "events/shop/sale/NSalePackageData.h"
#include "events/shop/sale/NSalePackageHelper.h"
#include "events/shop/sale/SaleEvents.h"
#include "home/main/MainEvents.h"
#include "home/main/PopEvents.h"
#include "home/rooms/FurnitureEvents.h"
#include "runtime/LoginEvents.h"
#include "runtime/NGameRuntime.h"
#include "runtime/NPrivilegeManager.h"
#include "runtime/TextUtils.h"
#include "tables/EventTables.h"
#include "tables/ItemTables.h"
#include "tables/ShopTables.h"
#include "ui/ResourceEvents.h"
#include "ui/common/NCommonPurchaseSuccessDialog.h"
#include "ui/dialogs/NUIManager.h"
#include "userdata/NUserData.h"
#include "userdata/Wallet.h"
#include "userdata/festival/NFestivalData.h"
#include "userdata/queries/Packs.h"

DESCRIBE(NSalePackageLogic) {}

using Helper = NSalePackageHelper;
using FestivalOffers::Running;

void NSalePackageLogic::registerEvents() {
    Listen<SalePackShowDialog>([this](const auto& event) {
        const bool isShown = OnTryShowDialog(event.lackOfCurrency);
        if (event.showCallBack) event.showCallBack(isShown);
    });
    Listen<SalePackBuy>([this](const auto& event) { OnBuySalePack(event.Id); });
    Listen<TryPopDialog>([this](const auto& event) {
        // TriggerSale reads Running()->Id straight away, so it may be called only while a festival
        // runs.
        if (event.eventType == PopEvent::sale_package && Running()) TriggerSale(event);
    });
    Listen(&NSalePackageLogic::OnOpenIfOnSale);
    Listen<IAP_PurchaseSuccessFinal>([this](const auto& event) {
        const auto sale = Running() ? Helper::GetCurrentSalePackage() : nullptr;
        // Without a running festival this gets null and returns an empty list, so neither
        // comparison below can match. Both forms of the sale are compared, because the event names
        // just the pack that was paid for.
        const auto stages = Helper::GetSaleRankPckIapList(Running());
        if ((sale && sale->IapPckId == event.id) ||
            std::ranges::any_of(stages, [&](const auto& pack) { return pack->Id == event.id; }))
            Send<SalePackageStateChanged>();
    });

    Listen<LoginFinished>([](const auto&) { UpdateFestivalSaleRankPackIap(); });
    Listen<FestivalStateUpdated>([](const auto&) { UpdateFestivalSaleRankPackIap(); });
    Listen<PopEnterOrExitCondition>([](const auto& event) {
        if (event.isEnter) UpdateFestivalSaleRankPackIap();
    });
}

// Which stages the player is offered is settled as soon as he may take part.
void NSalePackageLogic::UpdateFestivalSaleRankPackIap() {
    if (const auto festival = Running(); festival && Helper::GetRankPackEntry(festival->Id))
        NGameRuntime::UserData()->festivalData().RecordSaleRankPackFesIdAndIndex(festival->Id);
}

// --- Showing it -----------------------------------------------------------------------------------------------------

bool NSalePackageLogic::OnTryShowDialog(bool lackOfCurrency) {
    if (!FestivalOffers::CanShow(Helper::HaveSalePackage)) return false;
    // The band has to be recorded before ShowDialog, which asks IsActiveSaleRankPack for it to
    // choose the dialog.
    UpdateFestivalSaleRankPackIap();
    ShowDialog(lackOfCurrency);
    return true;
}

Ref<NGameDialogBase> NSalePackageLogic::ShowDialog(bool lackOfCurrency) {
    const bool hasStages = Helper::IsActiveSaleRankPack();
    const auto dialog = NUIManager::Instance()->PushDialogIfNotExist(hasStages ? "Main_Sale_Package_Stage_Dialog"
                                                                               : "Main_Sale_Package_Dialog");
    // Both dialogs implement ISalePackageDialog, so one call fills either of them.
    if (const auto sale = dialog.As<ISalePackageDialog>()) sale->Init(lackOfCurrency);
    return dialog;
}

void NSalePackageLogic::TriggerSale(const TryPopDialog& event) {
    // The festival's Id is part of the key, so a new festival starts with an unset value and may
    // pop up again. The stored date is only compared with 0 here.
    const std::string shown = "sale_package_pop_date_for " + Running()->Id;
    if (Settings::GetInt(shown) != 0 || Network::Reachability() == NetworkReachability::None ||
        Helper::IsSalePackageSoldOut())
        return;
    // From here on the queue waits for an answer, so each way through the callback below has to
    // call it. The early return above comes before the hold and owes none.
    event.holdQuene();
    Send(LoadFesivalResAndDo::Create(
        [answer = event.trigger, shown](bool isLoaded) {
            // Loading takes time, and the festival may have ended meanwhile, so it is asked for
            // again. An empty answer lets the queue go on, and since the date isn't stored yet,
            // the sale can still pop up another time.
            if (!isLoaded || !Running()) return answer({});
            Settings::Set(shown, NTimeUtils::TimeToDateInt(NTimeUtils::GetLocalNow()));
            answer(ShowDialog(false));
        },
        true));
}

// Furniture that comes with a sale leads to it.
void NSalePackageLogic::OnOpenIfOnSale(const OpenDialogIfPackageIsOnSale& event) {
    if (event.type != FurnitureGroupGetWay::sale_pck || !event.callback) return;
    const auto sale = Running() ? Helper::GetCurrentSalePackage() : nullptr;
    const bool isOnSale = sale && sale->Id == event.packId;
    if (!isOnSale && event.showDialog) GameUtils::Prompt("TID_CODE_PACK_TIME_OVER");
    // Without showDialog this is a mere question, and the callback hears whether the sale is on.
    // With it, the callback hears whether the dialog was really shown.
    event.callback(isOnSale && (!event.showDialog || OnTryShowDialog(false)));
}

// --- The half that costs currency -----------------------------------------------------------------------------------

std::optional<PackContents> NSalePackageLogic::ContentsOf(const Sale& sale) {
    PackContents contents;
    for (int i = 0; i < sale->ItemIdCount; ++i) {
        const int id = sale->GetItemIdByIndex(i), count = sale->GetItemNumByIndex(i);
        // An id of 0 or a count below 1 marks an unused place and is passed over, unlike an
        // unknown item, which makes the whole sale unavailable.
        if (id == 0 || count < 1) continue;
        const auto item = NTableManager::GetItemByID(id);
        if (!item || (item->Type == ItemType::BOOSTER && !NTableManager::GetBoosterByID(item->TypeParam))) {
            LogError("The sale {0} holds {1}, which isn't there", sale->Id, id);
            return {};
        }
        contents.AddItem(item, count, "sale_package");
    }
    return contents;
}

void NSalePackageLogic::OnBuySalePack(int saleId) {
    const auto sale = NTableManager::GetSalePackageByID(saleId);
    if (!sale) return LogError("Sale Package id not found");
    const int bought = NGameTableTools::GetPurchaseCout(sale);
    if (bought > 0 && !NPrivilegeManager::HasPrivilege(NAccountPrivilege::OpenAllBeginnerAndBoosterPack))
        return LogInfo("Sale Package already buy :{0}", bought);
    // The contents are put together before any payment, so a sale with a missing part costs the
    // player nothing.
    auto contents = ContentsOf(sale);
    if (!contents) return GameUtils::Prompt("TID_CODE_ERROR_NORMAL_DESC");

    // Switched on before paying. A failed payment switches it off at once; after a successful one
    // it stays on through the flight until ShowBought.
    Send(NGH_ProtectMainDialogFromInterrupting::Create(true));
    if (!Wallet::Pay(sale->CurrencyId, sale->CurrencyNum, "sale_package"))
        return Send(NGH_ProtectMainDialogFromInterrupting::Create(false));
    // It is the player's at once: he may quit while his currency flies.
    NGameRuntime::UserData()->salePackageData().BuyPackage(sale->Id);
    contents->Grant();
    // Sent after the count has gone up and the goods are granted, because listeners such as the
    // sale's button read the state again when they hear it.
    Send<SalePackageStateChanged>();
    const auto pack = NTableManager::GetIapStoreByID(sale->IapPckId);
    Send(NGB_SalePackageBuy{.packId = sale->Id, .iapPackStatus = pack && NGameTableTools::GetPurchaseCount(pack) > 0});

    const auto dialog =
        NUIManager::Instance()->FindDialogByName("Main_Sale_Package_Dialog").As<NMainSalePackageDialog>();
    // The flight outlasts this method, so the callback takes its own copies of the sale and the
    // contents. Without an open dialog the position is a default Vector3.
    Send(FlyUserResourceAnim{.itemId = sale->CurrencyId,
                             .fromPos = dialog ? dialog->PriceTag() : Vector3(),
                             .count = sale->CurrencyNum,
                             .onFinish = Bind(this,
                                              [this, sale, contents = *contents] {
                                                  Send<SalePackageCostMoneySuccess>();
                                                  BehaviourExt::Delay(*this, 0.3f, [this, sale, contents] {
                                                      ShowBought(sale, contents);
                                                  });
                                              }),
                             .isReverse = true});
}

void NSalePackageLogic::ShowBought(const Sale& sale, const PackContents& contents) {
    if (const auto dialog = NUIManager::Instance()->FindDialogByName("Main_Sale_Package_Dialog")) dialog->CloseDialog();
    // Ends the protection that OnBuySalePack began. It doesn't depend on whether the sale's dialog
    // was still open.
    Send(NGH_ProtectMainDialogFromInterrupting::Create(false));
    std::vector<NCommonPurchaseSuccessDialog::NRewardData> rewards;
    int furniture = 0;
    for (const auto& reward : contents.Shown()) {
        rewards.push_back({reward.ItemEntry, reward.Count});
        // Of several pieces of furniture the last one wins, and the guide leads to that one. 0
        // means there was none.
        if (reward.ItemEntry->Type == ItemType::FURNITURE) furniture = reward.ItemEntry->Id;
    }
    const auto dialog =
        NUIManager::Instance()->PushDialog<NCommonPurchaseSuccessDialog>("Main_Purchase_Success_Fur_Dialog");
    // Without the dialog nobody would call back, so the goods fly right away. They were granted
    // before, so nothing is lost here.
    if (!dialog) return contents.Fly();
    // The callback captures no this and holds its own copy of the contents, so it can run however
    // long the player leaves the dialog open.
    dialog->Init(rewards, sale->CurrencyPckTitle, [contents, furniture] {
        contents.Fly();
        if (furniture != 0) NEventManager::Instance()->Send(ShowFurnitureGuide::Create(furniture));
    });
}
