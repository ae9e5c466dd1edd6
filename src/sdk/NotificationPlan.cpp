#include "sdk/NotificationPlan.h"

#include <algorithm>
#include <map>
#include <set>

#include "core/numbers/RandomUtils.h"
#include "core/time/NTimeUtils.h"
#include "engine/base/Log.h"
#include "events/framework/NActivityHelper.h"
#include "events/framework/NEventHelper.h"
#include "events/mini/beginner/NBeginnerEventHelper.h"
#include "runtime/NGameRuntime.h"
#include "runtime/TextUtils.h"
#include "tables/ConfigTables.h"
#include "tables/MainTables.h"
#include "userdata/EnergyData.h"
#include "userdata/NUserData.h"
#include "userdata/queries/Events.h"
#include "userdata/rewards/NDailyTaskData.h"
#include "userdata/rewards/NLoginCycleRewardData.h"
#include "userdata/rewards/NMonthlySignInData.h"
#include "userdata/rewards/NSevenDaysRewardData.h"

static constexpr int daysAhead = 6;  // of the two that come daily
static NUserData& User() { return *NGameRuntime::UserData(); }

// The player's level has opened the feature, and this game has it.
static bool IsOpen(std::string_view feature, std::string_view logic) {
    const auto row = NTableManager::GetNewFeatureByID(feature);
    return row && ClassInfo::Find(logic) && User().GetLevel() >= row->UnlockLevel;
}

static DateTime At(const DateTime& day, int hour, int minute) {
    return day.Date().AddSeconds(hour * 3600 + minute * 60);
}

static int Seconds(TimeSpan span) { return static_cast<int>(span.TotalSeconds()); }

NotificationPlan::NotificationPlan(const DateTime& now) : now(now) {
    AddForEvents();
    AddForEnergyFull();
    AddForInactiveUsers();
    AddFor1220();
    AddFor2020();
}

// Not at night, and not when he has only just left.
bool NotificationPlan::IsAllowed(const DateTime& time, const std::string& what) const {
    constexpr int leastSeconds = 1800;
    const bool isByDay = At(time, 8, 0) < time && time < At(time, 22, 0);
    const char* const reason = time <= now                           ? "less than now"
                               : Seconds(time - now) <= leastSeconds ? "offline time less than 30min"
                               : !isByDay                            ? "not between 8:00 - 22:00"
                                                                     : nullptr;
    if (reason) LogInfo("notification {0} ignored: {1}", what, reason);
    return !reason;
}

void NotificationPlan::Add(const DateTime& time, int notificationId, bool awakensInactiveUser) {
    if (const auto row = NTableManager::GetNotificationByID(notificationId))
        candidates.push_back({time, notificationId, row->Order, awakensInactiveUser});
}

// --- What there is to tell ------------------------------------------------------------------------------------------

static bool IsTold(const NTableEvent::Entry& event) {
    const bool isOfPlayer = event.EventType == static_cast<int>(NActivityType::Beginner) ||
                            event.EventType == static_cast<int>(NActivityType::Manual);
    const bool isHeldBack = event.BeginnerEventClash == 1 && !NBeginnerEventHelper::isBeginnerEventFinished();
    return !isOfPlayer && !isHeldBack && NEventHelper::Instance().BeginsRuns(event.Type) &&
           NActivityHelper::IsActivitySupport(event.Id) && NGameTableTools::IsEventUnlock(event.Id);
}

// Local time, as the device shows it, of a moment of the game day.
static DateTime Local(const DateTime& gameDay) {
    return NTimeUtils::TimeStampToLocalTime(
        NTimeUtils::UtcDateTimeToTimeStamp(gameDay.AddHours(NTimeUtils::REFRESH_HOUR_UTC)));
}

void NotificationPlan::AddForEvents() {
    const DateTime today = NTimeUtils::GetNormalRefreshTime();
    for (const auto& event : NTableManager::GetEvent().entries()) {
        if (!IsTold(event)) continue;
        const ActivityRun run = ActivityRun::At(event, today);
        if (run.start < today.AddDays(1000) && run.end < today.AddDays(1000))
            AddForEvent(event, Local(run.start), Local(run.end));
    }
}

// At noon: it begins, it goes on, it is about to end.
void NotificationPlan::AddForEvent(const NTableEvent::Entry& event, const DateTime& start, const DateTime& end) {
    const auto noon = [](const DateTime& day) { return At(day, 12, 20); };
    const int leastTime = NGameRuntime::GameConfig()->EventLeastTime;
    if (now >= end || Seconds(end - start) < leastTime) return;
    // What the calendar runs does not begin any more when too little time is left.
    const auto isTooLate = [&](const DateTime& time) {
        return ActivityRun::IsOfCalendar(event) && now < start && Seconds(end - time) <= leastTime;
    };
    const DateTime first = noon(start) < start ? noon(start).AddDays(1) : noon(start);
    if (now < start && !isTooLate(first) && IsAllowed(first, "event")) Add(first, event.NotificationStartId);

    const DateTime last = noon(end) > end ? noon(end).AddDays(-1) : noon(end);
    const bool isLater = last.Date() != now.Date();
    if (start < end.AddDays(-1) && isLater && !isTooLate(last) && IsAllowed(last, "event"))
        Add(last, event.NotificationEndId);

    std::vector<int> notices;
    for (const std::string_view text : Split(event.NotificationNoticeId, ','))
        if (int id = 0; ParseNumber(text, id) && NTableManager::GetNotificationByID(id)) notices.push_back(id);
    if (notices.empty() || start >= end.AddDays(-2)) return;
    size_t next = 0;
    for (DateTime day = start.AddDays(1); day < end.AddDays(-1); day = day.AddDays(1)) {
        if (day.Date() == now.Date()) continue;
        if (now < noon(day)) Add(noon(day), notices[next % notices.size()]);
        ++next;
    }
}

void NotificationPlan::AddForEnergyFull() {
    const auto time = User().energyData().energyFullDateTime();
    if (User().energyData().hasEmptyEnergy() && time && IsAllowed(*time, "energy full"))
        Add(*time, Random::Range(51001, 51004));
}

void NotificationPlan::AddForInactiveUsers() {
    for (const auto& [days, id] : {std::pair(7, 20002), std::pair(14, 20003)}) Add(now.AddDays(days), id, true);
}

void NotificationPlan::AddFor1220() {
    for (int i = 0; i < daysAhead; ++i) {
        const DateTime time = At(now, 12, 20).AddDays(i);
        if (!IsAllowed(time, Format("1220({0})", i))) continue;
        const int seconds = Seconds(time - now);
        if (IsOpen("seven_days_login", "NSevenDaysRewardLogic") && User().sevenDaysData().HasNewRewardInFuture(seconds))
            Add(time, 40001);
        auto& signIn = User().monthlySignInData();
        if (IsOpen("monthly_sign_in", "NMonthlySignInLogic") && NGameRuntime::Instance()->HasLoggedIn() &&
            signIn.HasUnclaimedInFuture(seconds) && !signIn.isClose())
            Add(time, 40002);
        if (IsOpen("eight_days_login", "NLoginCycleRewardLogic") &&
            (User().loginCycleRewardData().HasNewReward() || time.Date() != now.Date()))
            Add(time, 40002);
        if (IsOpen("daily_quest", "NDailyTaskLogic") &&
            !User().dailyTaskData().IsSmallestDailyChestOpenableInFuture(seconds))
            Add(time, 41001);
        if (User().energyData().hasNonEmptyEnergyInFuture(seconds)) Add(time, Random::Range(30001, 30004));
    }
}

void NotificationPlan::AddFor2020() {
    for (int i = 0; i < daysAhead; ++i) {
        const DateTime time = At(now, 20, 20).AddDays(i);
        if (!IsAllowed(time, Format("2020({0})", i))) continue;
        const int seconds = Seconds(time - now);
        if (IsOpen("eight_days_login", "NLoginCycleRewardLogic") &&
            (User().loginCycleRewardData().HasNewReward() || time.Date() != now.Date()))
            Add(time, 40002);
        if (User().energyData().hasFullEnergyInFuture(seconds)) Add(time, Random::Range(51001, 51004));
        if (IsOpen("daily_quest", "NDailyTaskLogic") &&
            User().dailyTaskData().HasUnclaimedRewardIncludingChestAndActivityInFuture(seconds))
            Add(time, 41001);
        if (User().energyData().hasNonEmptyEnergyInFuture(seconds)) Add(time, Random::Range(30004, 30007));
    }
}

// --- The choice -----------------------------------------------------------------------------------------------------

bool NotificationPlan::IsNearAwakening(const DateTime& time) const {
    return std::any_of(candidates.begin(), candidates.end(), [&](const Candidate& one) {
        return one.awakensInactiveUser && one.time < time && time < one.time.AddHours(16);
    });
}

std::vector<NNotification::sNotification> NotificationPlan::Choose() const {
    std::map<DateTime, std::vector<const Candidate*>> byTime;
    for (const Candidate& one : candidates) byTime[one.time].push_back(&one);
    std::set<std::pair<DateTime, int>> noons;  // the days on which something was told at noon: not again in the evening
    std::vector<NNotification::sNotification> chosen;
    for (auto& [time, all] : byTime) {
        std::erase_if(all, [&](const Candidate* one) {
            return noons.contains({one->time.Date(), one->notificationId});
        });
        if (all.empty()) continue;
        const int most = (*std::ranges::max_element(all, {}, &Candidate::order))->order;
        std::erase_if(all, [most](const Candidate* one) { return one->order < most; });
        const Candidate& one = *GameUtils::RandomElement(all);
        if (!one.awakensInactiveUser && IsNearAwakening(time)) continue;
        noons.insert({time.Date(), one.notificationId});
        const auto row = NTableManager::GetNotificationByID(one.notificationId);
        chosen.push_back({.id = static_cast<int>(chosen.size()),
                          .seconds = Seconds(time - now),
                          .title = GameUtils::Localization(row->TitleAndroid),
                          .text = GameUtils::Localization(row->DescAndroid)});
        if (chosen.size() == MAX_NOTIFICATION_COUNT) break;
    }
    return chosen;
}
