/*
 * Decides which processor serves the offers that come by themselves, and passes events, purchases
 * and a one-second tick on to it. Refresh builds a queue of two, and InitProcessor takes the next
 * from its front when the current one is finished. The chosen one is shared through
 * BeginnerPackageLineHelper, where the offer's button reads it too. The last processor stays in
 * service, as the queue is then empty. Reloaded tables start the queue afresh.
 */
#include "events/shop/beginner/NBeginnerPackageLineLogic.h"

#include "core/bus/DebugSetValue.h"
#include "core/time/NTimeUtils.h"
#include "engine/base/Log.h"
#include "engine/device/Settings.h"
#include "events/shop/ShopEvents.h"
#include "events/shop/beginner/BeginnerPackageProcessor.h"
#include "events/shop/beginner/LimitPackageProcessor.h"
#include "events/shop/beginner/PackageLineProcessor.h"
#include "home/main/PopEvents.h"
#include "runtime/NGameRuntime.h"
#include "tables/ConfigTables.h"
#include "tables/ShopTables.h"
#include "ui/dialogs/NGameDialogBase.h"
#include "userdata/NUserData.h"
#include "userdata/UserDataEvents.h"
#include "userdata/queries/TableReload.h"
#include "userdata/shop/NUserIAPData.h"

DESCRIBE(NBeginnerPackageLineLogic) {}

using Offers = BeginnerPackageLineHelper;

// A stored time that lies in the future, as after the clock was set back, is pulled down to now,
// so the result is not negative: with 1000 stored and 900 on the clock, 900 is stored and 0
// returned.
int BeginnerPackageLineHelper::SecondsSince(const char* setting) {
    const int now = NTimeUtils::GetLocalNowTime();
    if (Settings::GetInt(setting) > now) Settings::Set(setting, now);
    return now - Settings::GetInt(setting);
}

static NUserIAPData& History() { return NGameRuntime::UserData()->iapData(); }

void NBeginnerPackageLineLogic::registerEvents() {
    Refresh();
    Listen<GroupTableReloaded>([this](const auto&) { Refresh(); });
    Listen<UserDataLoaded>([this](const auto&) {
        InitIapData();
        InitProcessor();
    });
    Listen<TryPopDialog>([this](const auto& event) {
        // InitProcessor runs first, so a line that has ended makes room for the next processor
        // before the dialog is chosen.
        if (event.eventType == PopEvent::beginner_pack_line) event.trigger(InitProcessor().OnTryToPopPackage(event));
    });
    Listen<BeginnerPackGemShortage>([](const auto& event) {
        event.callback(Offers::CurrentPackageProcessor()->OnTryToShowPackage(event.slot, false));
    });
    Listen<ShowPackageLineDialog>(
        [](const auto& event) { Offers::CurrentPackageProcessor()->OnTryToShowPackage(event.Slot, true); });
    Listen<DumpPackageLineInfo>([](const auto&) {
        NEventManager::Instance()->Send(
            DebugSetValue::Create("pack line dump", Offers::CurrentPackageProcessor()->OnDump()));
    });
    Listen<IAP_PurchaseSuccessFinal>([](const auto& event) { OnPurchase(event); });
    NTimerManager::Repeat(*this, 1, [] {
        History().FixTimes();
        Offers::CurrentPackageProcessor()->OnUpdate();
    });
}

void NBeginnerPackageLineLogic::Refresh() {
    const bool isLineOpen = NGameRuntime::Feature()->IsBeginnerPackLineOpen;  // a damaged table changes nothing
    // Without this InitProcessor would keep the old processor until it finished, which a
    // LimitPackageProcessor never does, and the new queue would go unused.
    Offers::SetProcessor({});
    processorQueue.clear();
    if (isLineOpen)
        processorQueue.push_back(std::make_shared<PackageLineProcessor>());
    else
        processorQueue.push_back(std::make_shared<BeginnerPackageProcessor>());
    processorQueue.push_back(std::make_shared<LimitPackageProcessor>());
    InitIapData();
    InitProcessor();
}

void NBeginnerPackageLineLogic::InitIapData() {
    for (const auto& pack : NTableManager::GetIapStore().entries()) History().InitProduct(pack.Id, 0);
    History().FixTimes();
}

IPackageProcessor& NBeginnerPackageLineLogic::InitProcessor() {
    while (!processorQueue.empty() &&
           (!Offers::CurrentPackageProcessor() || Offers::CurrentPackageProcessor()->IsFinished())) {
        Offers::SetProcessor(processorQueue.front());
        processorQueue.erase(processorQueue.begin());
        LogInfo("[PackageLineLogic] CurrentPackageProcessor--use:{0}",
                ToText(Offers::CurrentPackageProcessor()->ProcessorType()));
    }
    // OnInit runs at every call, even when the processor stays the same, so it must bear being
    // repeated.
    Offers::CurrentPackageProcessor()->OnInit();
    return *Offers::CurrentPackageProcessor();
}

void NBeginnerPackageLineLogic::OnPurchase(const IAP_PurchaseSuccessFinal& event) {
    const auto pack = NTableManager::GetIapStoreByID(event.id);
    if (!pack) return;
    const float price = pack->PurchaseDollar;
    // Only packs without a time limit join this history, as pieces of time, colon and price with a
    // closing comma, so that new ones can simply be appended.
    if (pack->LimitdTime == 0)
        History().SetHistoryNotLimitRepaypackPayStr(History().historyNotLimitRepaypackPayStr() +
                                                    Format("{0}:{1},", NTimeUtils::GetLocalNowTime(), price));
    // The highest price is raised only until firstPushActiveTime is set; after that purchases here
    // leave it as it is.
    if (History().firstPushActiveTime() == 0 && price >= History().historyMaxPayForFirstPush())
        History().SetHistoryMaxPayForFirstPush(price);
    NEventManager::Instance()->Send(TryTriggerTag::CreateTagPackLineBuy(pack->Id));
    Offers::CurrentPackageProcessor()->OnIapFinished(pack);
}
