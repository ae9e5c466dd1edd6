/*
 * Offers one limited pack at a time, once the beginner packs are unlocked. While none is running,
 * TriggerLimitedPack picks the next: a fixed one for players who never paid, else one that fits
 * what they have paid. Payers first get a timed offer whose start and end are kept in their
 * purchase data; after it, FilterLimitRepaypack moves on from the last offer and how it went.
 */
#include "events/shop/beginner/LimitPackageProcessor.h"

#include <algorithm>
#include <cmath>

#include "core/text/TimeTextUtils.h"
#include "core/time/NTimeUtils.h"
#include "engine/base/Log.h"
#include "engine/device/Settings.h"
#include "events/shop/beginner/NMainBeginnerPackDetailDialog.h"
#include "runtime/NGameRuntime.h"
#include "tables/ConfigTables.h"
#include "tables/ShopTables.h"
#include "userdata/NUserData.h"
#include "userdata/queries/Packs.h"
#include "userdata/shop/NUserIAPData.h"

using Pack = IPackageProcessor::Pack;

static NUserIAPData& History() { return NGameRuntime::UserData()->iapData(); }
static int Now() { return NTimeUtils::GetLocalNowTime(); }

Pack LimitPackageProcessor::FindValidPackage() const {
    return FindPackage([](Pack pack) {
        return pack->Type == NGameTableTools::IAP_TYPE_LIMITED ||
               pack->Type == NGameTableTools::IAP_TYPE_LIMIT_REPAYPACK;
    });
}

void LimitPackageProcessor::OnInit() {
    if (NGameTableTools::IsBeginnerPackUnlocked() && !FindValidPackage()) TriggerLimitedPack();
}

void LimitPackageProcessor::TriggerLimitedPack() {
    constexpr int forThoseWhoNeverPaid = 10001;
    const auto config = NGameRuntime::GameConfig();
    const int since = Now() - History().packLineCdTime();
    if (!History().IsPaidUser()) {
        // The pause must be exceeded: with 100 seconds, 100 is too early and 101 will do.
        if (since > config->UnpayPackCd) TryTriggerPackage(NTableManager::GetIapStoreByID(forThoseWhoNeverPaid));
        return;
    }
    LogInfo("[PackageLineLogic][LimitPackageProcessor] TriggerLimitedPack -left time:{0}", config->RepayPackCd - since);
    if (since <= config->RepayPackCd) return;
    // Happens once. The times have to be set before FilterLimitRepaypack reads them below, so that
    // this same call can offer the first pack.
    if (History().isFirstPush()) {
        History().SetIsFirstPush(false);
        History().SetFirstPushActiveTime(Now());
        if (const auto pack = GetLimitRepaypackEntryByPrice(History().historyMaxPayForFirstPush()))
            History().SetFirstPushEndTime(Now() + pack->LimitdTime);
    }
    TryTriggerPackage(FilterLimitRepaypack());
}

// Of that price, else the next cheaper one, else the cheapest.
Pack LimitPackageProcessor::GetLimitRepaypackEntryByPrice(float price) {
    Pack best;
    // Pairs compare by their first number, then by the second, and the smallest wins. With packs
    // at 4.99 and 9.99, a price of 7 gives (1, 2.01) and (2, 9.99), so 4.99 is taken; a price of 2
    // puts both in group 2, and 4.99 wins as the cheapest.
    const auto rank = [&](Pack pack) {
        const float distance = price - pack->PurchaseDollar;
        // Prices are floats, so a difference of less than a cent counts as equal.
        if (std::abs(distance) < 0.009f) return std::pair(0, 0.0f);
        return distance > 0 ? std::pair(1, distance) : std::pair(2, pack->PurchaseDollar);
    };
    for (const auto& pack : NGameTableTools::GetLimitRepaypackEntries())
        if (pack->PurchaseDollar > 0 && (!best || rank(pack) < rank(best))) best = pack;
    return best;
}

Pack LimitPackageProcessor::FilterLimitRepaypack() {
    const int end = History().firstPushEndTime();
    const auto first = GetLimitRepaypackEntryByPrice(History().historyMaxPayForFirstPush());
    if (History().firstPushActiveTime() <= Now() && Now() < end) return first;
    // No first offer has an end on record, or its end isn't past yet. In the very second of the
    // end nothing is offered.
    if (end < 1 || end >= Now()) return {};
    const auto pack = History().GetLimitRepaypackLastDisappearEntry();
    const auto offer = History().GetLimitRepaypackLastDisappearProductData();
    if (!pack || !offer) return first;

    // Who has meanwhile paid as much elsewhere is offered that. Else one step up when he has bought it, or one down.
    const int start = offer->activeTime, bought = offer->boughtTime;
    // With a start at 1000 and a duration of 600, a purchase at 1300 falls within the offer, one
    // at 1600 doesn't.
    const bool wasBought = bought > start && bought < start + pack->LimitdTime;
    const auto prices = History().GetPriceListByTime(start, wasBought ? bought : start + pack->LimitdTime);
    const float highest = prices.empty() ? 0 : *std::ranges::max_element(prices);
    if (highest >= pack->PurchaseDollar) return GetLimitRepaypackEntryByPrice(highest);
    // From order 3 a purchase leads to 4, and an offer that was let go leads to 2.
    return History().GetLimitRepaypackByPurchaseOrder(pack->PurchaseOrder + (start < bought ? 1 : -1));
}

Ref<NGameDialogBase> LimitPackageProcessor::OnTryToPopPackage(const TryPopDialog&) {
    if (!NGameTableTools::IsBeginnerPackUnlocked()) return {};
    // A pack that has just become due can be shown by this same request.
    OnInit();
    TellDevelopers(FindValidPackage());
    return OnTryToShowPackage("level_pop", false);
}

Ref<NGameDialogBase> LimitPackageProcessor::OnTryToShowPackage(const std::string&, bool isManual) {
    // This key belongs to the common helper, so a show that others note under it delays this
    // dialog too.
    constexpr const char* lastTime = BeginnerPackageLineHelper::LAST_SHOW_TIME;
    if (!isManual && BeginnerPackageLineHelper::SecondsSince(lastTime) < GameUtils::ONE_DAY) return {};
    const auto pack = FindValidPackage();
    if (!pack) return {};
    Settings::Set(lastTime, Now());
    ReportShow(pack, isManual);
    return NMainLimitPackSingleDetailDialog::Open("Main_Limit_Pack_Single_Detail_Dialog", {pack}, "");
}
