/*
 * Holds the steps shared by processors that offer one pack after another. TryTriggerPackage starts
 * a pack's time and tells the listeners, and FindPackage finds it again among the packs that are
 * active and not expired. packLineCdTime holds the offer's end until a purchase moves it to the
 * present.
 */
#include "events/shop/beginner/SinglePackProcessor.h"

#include "analytics/EconomyRecords.h"
#include "core/bus/DebugSetValue.h"
#include "core/bus/NEventManager.h"
#include "core/time/NTimeUtils.h"
#include "engine/device/Settings.h"
#include "events/shop/IapTableEntryExtension.h"
#include "events/shop/ShopEvents.h"
#include "runtime/NGameRuntime.h"
#include "tables/ShopTables.h"
#include "userdata/NUserData.h"
#include "userdata/queries/Packs.h"
#include "userdata/shop/NUserIAPData.h"

static NUserIAPData& History() { return NGameRuntime::UserData()->iapData(); }

// The table's order decides when several packs fit: the first one wins. None is returned when no
// pack fits.
IPackageProcessor::Pack SinglePackProcessor::FindPackage(const std::function<bool(Pack)>& isOfThem) {
    for (const auto& pack : NTableManager::GetIapStore().entries())
        if (isOfThem(pack) && NGameTableTools::IsProductActive(pack) && !NGameTableTools::IsProductExpired(pack))
            return pack;
    return {};
}

void SinglePackProcessor::TryTriggerPackage(Pack pack) {
    // A pack that is already active is left alone, so repeated calls do not begin its time anew.
    if (!pack || NGameTableTools::IsProductActive(pack)) return;
    const int now = NTimeUtils::GetLocalNowTime(), end = now + pack->LimitdTime;
    History().TriggerProduct(pack->Id, now);
    History().SetPackLineCdTime(end);
    NEventManager::Instance()->Send(DebugSetValue::Create(
        "trigger limit pack", Format("pack id:{0}|cd:{1}", pack->Id, NTimeUtils::TimeStampToLocalTime(end).ToText())));
    NEventManager::Instance()->Send<BeginnerPackageTrrigered>();
    ReportTime(pack, "start");
}

void SinglePackProcessor::TellDevelopers(Pack onOffer) {
    const auto end = NTimeUtils::TimeStampToLocalTime(History().packLineCdTime());
    NEventManager::Instance()->Send(DebugSetValue::Create(
        "新手|循环限时礼包",
        onOffer ? Format("pack id:{0}|type:{1}|cd:{2}", onOffer->Id, onOffer->Type, end.ToText()) : "当前没有激活"));
}

// The next one may come some time after the last one on offer was bought.
void SinglePackProcessor::OnIapFinished(Pack bought) {
    ReportTime(bought, "iap");
    const int now = NTimeUtils::GetLocalNowTime();
    // With an offer ending at 1600 and a purchase at 1200, the time becomes 1200 if nothing is on
    // offer any more. If an offer still stands, as when another pack was bought, 1600 remains.
    if (!FindValidPackage() || History().packLineCdTime() < now) History().SetPackLineCdTime(now);
}

void SinglePackProcessor::ReportTime(Pack pack, const std::string& slot) {
    NEventManager::Instance()->Send(
        NGB_SendPackageTimeRemainBi{.productId = IapTableEntryExtension::GetPlatformIdentifier(pack),
                                    .packType = std::string(pack->Type),
                                    .time = NGameTableTools::GetPackLeftTime(pack),
                                    .slot = slot});
}

void SinglePackProcessor::ReportShow(Pack pack, bool isManual) {
    // Manual and automatic openings have keys of their own: pack 10001 uses manual_first_pop_10001
    // and first_pop10001. The keys stay in the settings, so a later run of the same pack is not
    // reported again.
    const std::string key = (isManual ? "manual_first_pop_" : "first_pop") + std::to_string(pack->Id);
    if (Settings::GetInt(key) != 0) return;
    ReportTime(pack, isManual ? "pop" : "system_pop");
    Settings::Set(key, 1);
}
