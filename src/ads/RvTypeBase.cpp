/*
 * Decides whether a type of rewarded video may be watched, counts it and passes its outcome on. A
 * request enters at HandlePreShowRv, which shows the video straight away unless a subclass does
 * otherwise. HandlePreReward then counts it and answers the callback with true, or OnShowFailed
 * answers false and counts nothing. The limits come from the ads table, the config and the money
 * paid, the counts from Settings.
 */
#include "ads/RvTypeBase.h"

#include <limits>

#include "core/bus/NEventManager.h"
#include "core/time/NTimeUtils.h"
#include "engine/device/Settings.h"
#include "runtime/NGameRuntime.h"
#include "tables/ConfigTables.h"
#include "tables/ShopTables.h"
#include "userdata/NUserData.h"
#include "userdata/shop/NUserIAPData.h"

static int Today() { return NTimeUtils::TimeToDateInt(NTimeUtils::GetLocalStableDateTime()); }

// The class declares type before the keys, so it is ready when they are built from it. Moving it
// below them would break that.
RvTypeBase::RvTypeBase(RvType rvType)
    : type(rvType),
      _keyDate(Format("nal.rv.type.date.{0}", ToText(type))),
      _keyCount(Format("nal.rv.type.count.{0}", ToText(type))),
      _keyModify(Format("nal.rv.type.modify.{0}", ToText(type))) {}

TableRow<NTableAdsVideo> RvTypeBase::entry() const {
    // Values 3 and 4 lead to the same row, and a value above 9 would read past the end.
    static constexpr const char* rows[]{
        "level_chest",      "gem",     "energy",        "add_steps_time", "add_steps_time", "challenge_chest",
        "add_daily_reward", "booster", "get_furniture", "level_booster"};
    return NTableManager::GetAdsVideoByID(rows[static_cast<int>(type)]);
}

int RvTypeBase::GetRewardParam(int index) const {
    const auto row = entry();
    return row ? row->GetRewardParamByIndex(index) : 0;
}
std::string RvTypeBase::Icon(int index) const {
    const auto row = entry();
    return row ? std::string(row->GetUiIconByIndex(index)) : "";
}

// --- How many there may be ------------------------------------------------------------------------------------------

int RvTypeBase::GetCurrentCount() const {
    return Settings::GetInt(_keyDate) == Today() ? Settings::GetInt(_keyCount) : 0;
}

// Who has paid much may watch another number of them.
int RvTypeBase::GetMaxCount() const {
    // Needs a row; GetRemainingCount, its one caller, checks for that first.
    const auto row = entry();
    const auto config = NGameRuntime::GameConfig();
    const float paid = NGameRuntime::UserData()->iapData().GetTotalMoneyOfProducts();
    int limit = row->MaxTimes;
    // The last threshold reached wins, so they must rise. With thresholds of 5 and 20 and 10 paid,
    // the first paid limit replaces MaxTimes and the second does not.
    for (int i = 0; i < std::min(config->MaxPaidForAdsCount, row->MaxTimesPaidCount); ++i)
        if (config->GetMaxPaidForAdsByIndex(i) <= paid) limit = row->GetMaxTimesPaidByIndex(i);
    return limit == -1 ? std::numeric_limits<int>::max() : limit;
}

int RvTypeBase::GetRemainingCount() const { return entry() ? std::max(GetMaxCount() - GetCurrentCount(), 0) : 0; }

int RvTypeBase::lastModifyTime() const {
    const auto row = entry();
    if (Settings::Has(_keyModify)) return Settings::GetInt(_keyModify);
    // Puts the last video exactly one AdsCd back, so that GetCdCountDown comes to 0.
    return NTimeUtils::GetLocalStableTime() - (row ? row->AdsCd : 0);
}

int RvTypeBase::GetCdCountDown() const {
    const auto row = entry();
    return row ? std::max(lastModifyTime() + row->AdsCd - NTimeUtils::GetLocalStableTime(), 0) : 0;
}

bool RvTypeBase::IsRvEnabled() const {
    const auto row = entry();
    const auto& user = *NGameRuntime::UserData();
    // The row is tested first, as the rest reads from it. The countdown has no part in this;
    // RvTypeEnergy adds it.
    return row && user.GetLevel() >= row->UnlockLevel && user.LoginDayCount() >= row->UnlockDay &&
           user.UserLocalLifeTime() >= row->UnlockTime && GetRemainingCount() > 0 &&
           (row->PayPlayerOpen == 1 || !user.iapData().IsPaidUser());
}

void RvTypeBase::IncreaseCount() const {
    // Written before the date, as GetCurrentCount still needs the old one. The events come last,
    // so that their listeners find the new count.
    Settings::Set(_keyCount, GetCurrentCount() + 1);
    Settings::Set(_keyDate, Today());
    Settings::Set(_keyModify, NTimeUtils::GetLocalStableTime());
    Settings::Flush();  // what it brings is saved at once, too
    NEventManager::Instance()->Send<NGA_TryInformRvAvailability>();
    NEventManager::Instance()->Send(NGA_SuccessfullyCloseRv::Create(type));
}

// --- What happens with one ------------------------------------------------------------------------------------------

void RvTypeBase::Show(const RvExtra& extra) const { NEventManager::Instance()->Send(NGA_ShowRv::Create(type, extra)); }

void RvTypeBase::HandlePreShowRv(const RvExtra& extra) const { Show(extra); }

void RvTypeBase::HandlePreReward(const RvExtra& extra) const {
    // Counted before the callback, which may already ask how many remain.
    IncreaseCount();
    if (extra.callback) extra.callback(true);
}

void RvTypeBase::OnShowFailed(const RvExtra& extra) const {
    NEventManager::Instance()->Send<NGA_TryInformRvAvailability>();
    if (extra.callback) extra.callback(false);
}
