/*
 * Counts the videos of one type in the device's Settings and works out, with the ads table, what
 * is still allowed. The object holds only its type, so each question reads Settings anew. Its keys
 * come out the same as those of RvTypeBase, so both see and change the same numbers, and the two
 * must keep the same format.
 */
#include "ads/RvCounter.h"

#include <limits>

#include "core/time/NTimeUtils.h"
#include "engine/device/Settings.h"
#include "runtime/NGameRuntime.h"
#include "tables/ConfigTables.h"
#include "tables/ShopTables.h"
#include "userdata/NUserData.h"
#include "userdata/shop/NUserIAPData.h"

static int Today() { return NTimeUtils::TimeToDateInt(NTimeUtils::GetLocalStableDateTime()); }

std::string RvCounter::Key(const char* value) const { return Format("nal.rv.type.{0}.{1}", value, ToText(type)); }

TableRow<NTableAdsVideo> RvCounter::Entry() const {
    // The value of RvType is the index, so the order must match the enum, and a new type needs its
    // own place.
    static constexpr const char* rows[]{
        "level_chest",      "gem",     "energy",        "add_steps_time", "add_steps_time", "challenge_chest",
        "add_daily_reward", "booster", "get_furniture", "level_booster"};
    return NTableManager::GetAdsVideoByID(rows[static_cast<int>(type)]);
}

int RvCounter::CountOfToday() const {
    // An earlier day's count is not cleared; under another date it simply reads as 0.
    return Settings::GetInt(Key("date")) == Today() ? Settings::GetInt(Key("count")) : 0;
}

// Who has paid much may watch another number of them.
int RvCounter::GetMaxCount() const {
    const auto row = Entry();
    const auto config = NGameRuntime::GameConfig();
    const float paid = NGameRuntime::UserData()->iapData().GetTotalMoneyOfProducts();
    int limit = row->MaxTimes;
    for (int i = 0; i < std::min(config->MaxPaidForAdsCount, row->MaxTimesPaidCount); ++i)
        if (config->GetMaxPaidForAdsByIndex(i) <= paid) limit = row->GetMaxTimesPaidByIndex(i);
    return limit == -1 ? std::numeric_limits<int>::max() : limit;
}

int RvCounter::GetRemainingCount() const { return Entry() ? std::max(GetMaxCount() - CountOfToday(), 0) : 0; }

int RvCounter::GetCdCountDown() const {
    const auto row = Entry();
    const std::string last = Key("modify");
    // A stored 1000 with an AdsCd of 300 gives 200 at 1100, and 0 from 1300 on.
    return row && Settings::Has(last)
               ? std::max(Settings::GetInt(last) + row->AdsCd - NTimeUtils::GetLocalStableTime(), 0)
               : 0;
}

bool RvCounter::IsRvEnabled() const {
    const auto row = Entry();
    const auto& user = *NGameRuntime::UserData();
    return row && user.GetLevel() >= row->UnlockLevel && user.LoginDayCount() >= row->UnlockDay &&
           user.UserLocalLifeTime() >= row->UnlockTime && GetRemainingCount() > 0 &&
           (row->PayPlayerOpen == 1 || !user.iapData().IsPaidUser());
}

void RvCounter::IncreaseCount() {
    // The count goes before the date, because CountOfToday compares the date. After 4 videos
    // yesterday this writes 1, while the other order would write 5.
    Settings::Set(Key("count"), CountOfToday() + 1);
    Settings::Set(Key("date"), Today());
    Settings::Set(Key("modify"), NTimeUtils::GetLocalStableTime());
}
