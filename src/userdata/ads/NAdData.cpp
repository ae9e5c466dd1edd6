/*
 * Decides whether a player's purchases have ended the ads and keeps track of when the offer to
 * remove them was shown. OnTryAccumulatePayAdFree compares the total spent with the configured
 * payment and either sets the lasting flag or returns a timed reward for the caller to grant. The
 * guide and the package share one time stamp, from which the countdown is derived.
 */
#include "userdata/ads/NAdData.h"

#include <algorithm>

#include "ads/NAdLogic.h"
#include "core/numbers/GeometryUtils.h"
#include "core/time/NTimeUtils.h"
#include "engine/base/Log.h"
#include "runtime/NGameRuntime.h"
#include "tables/ConfigTables.h"
#include "userdata/NUserData.h"

DESCRIBE(NAdData) {
    SAVED(_isShowRemoveAdGuide);
    SAVED(_isAdFree);
    SAVED(_showAdGuildPackageTimestamp);
}

// There are three answers. An empty one, with a total of 0, means that the rule does not apply or
// the player is free of ads already. NO_ADS with a duration means the total is still too small.
// INVALID with the total means that the ads have ended for good, which was stored here, so nothing
// is left to grant.
NAdData::Reward NAdData::OnTryAccumulatePayAdFree() {
    if (_isAdFree || NAdLogic::CurPurchaseAdFreeType() != NAdLogic::PurchaseAdFreeType::AccumulatePay) return {};
    const auto config = NGameRuntime::GameConfig();
    const float total = _userData.GetTotalPurchaseMoney();
    LogInfo("NAd totalMoney:{0} configPurchaseRemoveAdsPayment:{1}", total, config->PurchaseRemoveAdsPayment);
    // The second test lets a total pass that falls short only by float rounding.
    if (total < config->PurchaseRemoveAdsPayment && !GameUtils::FloatEqual(total, config->PurchaseRemoveAdsPayment))
        return {ItemType::NO_ADS, config->PurchaseRemoveAdsTime, total};
    OnAdFree();
    return {ItemType::INVALID, 0, total};
}

// Works once; later calls leave the time stamp alone. Showing the guide also starts the wait for
// the package.
void NAdData::OnShowRemoveAdGuide() {
    if (_isShowRemoveAdGuide) return;
    _isShowRemoveAdGuide = true;
    OnShowAdGuildPackageTimestamp();
}

void NAdData::OnShowAdGuildPackageTimestamp() { Store(_showAdGuildPackageTimestamp, NTimeUtils::GetLocalStableTime()); }

int NAdData::ShowGuildPackageCountDown() const {
    // Shown at 1000 with a wait of 600, the offer has 200 left at 1400; at 1700 the difference is
    // -100 and 0 is returned.
    const int next = _showAdGuildPackageTimestamp + NGameRuntime::GameConfig()->RemoveAdsPackCd;
    return std::max(next - NTimeUtils::GetLocalStableTime(), 0);
}

void NAdData::Init() {
    // Clears the lasting freedom from ads as well. It gives no notice of the change; OnDebugClear
    // adds that.
    _isShowRemoveAdGuide = _isAdFree = false;
    _showAdGuildPackageTimestamp = 0;
}

void NAdData::OnDebugClear() {
    Init();
    NotifyDataChange();
}

std::string NAdData::GetDebugString() const {
    const DateTime shown = NTimeUtils::TimeStampToLocalTime(_showAdGuildPackageTimestamp);
    // Minutes are padded and hours are not, as in 9:05.
    const std::string time = Format("{0} {1}:{2:D2}", NTimeUtils::TimeToDateInt(shown), shown.Hour(), shown.Minute());
    return Format("NewAdFreeFlag:{0} IsShowRemoveAdGuide:{1}\n", _isAdFree, _isShowRemoveAdGuide) +
           Format("showAdGuildPackageTimestamp:{0} ShowGuildPackageCountDown:{1}", time, ShowGuildPackageCountDown());
}
