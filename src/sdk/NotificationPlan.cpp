/*
 * Plans what the phone tells the player while he is away. The constructor reads the save and the
 * tables once and gathers candidates, each with a time, a notification and its order; most of the
 * times pass IsAllowed first. Several candidates may share a moment, and none of the Add methods
 * cares about the others. Choose settles that afterwards: it walks through the moments from the
 * earliest on, keeps one candidate for each at most, and turns it into title, text and seconds
 * from now. All times are compared in local time, so moments of the game day are converted before
 * they are added.
 */
#include "sdk/NotificationPlan.h"

#include <algorithm>
#include <map>
#include <set>

#include "core/numbers/RandomUtils.h"
#include "core/time/NTimeUtils.h"
#include "engine/base/Log.h"
#include "engine/device/Device.h"
#include "events/festival/NFestivalHelper.h"
#include "events/framework/ActivityRun.h"
#include "events/framework/NActivityHelper.h"
#include "events/framework/NEventHelper.h"
#include "events/mini/beginner/NBeginnerEventHelper.h"
#include "events/mini/beginner/NNewBeginnerEventHelper.h"
#include "events/mini/challenge/NChallengeHelper.h"
#include "runtime/NGameRuntime.h"
#include "runtime/TextUtils.h"
#include "tables/ConfigTables.h"
#include "tables/MainTables.h"
#include "userdata/EnergyData.h"
#include "userdata/NUserData.h"
#include "userdata/framework/NCalenderData.h"
#include "userdata/mini/NBeginnerEventData.h"
#include "userdata/mini/NUserChallengeData.h"
#include "userdata/queries/Events.h"
#include "userdata/rewards/NDailyTaskData.h"
#include "userdata/rewards/NLoginCycleRewardData.h"
#include "userdata/rewards/NMonthlySignInData.h"
#include "userdata/rewards/NSevenDaysRewardData.h"

static constexpr int daysAhead = 6;  // of the two that come daily
static NUserData& User() { return *NGameRuntime::UserData(); }

// The player's level has opened the feature.
static bool IsOpen(std::string_view feature) {
    const auto row = NTableManager::GetNewFeatureByID(feature);
    // A feature without a row counts as closed.
    return row && User().GetLevel() >= row->UnlockLevel;
}

static DateTime At(const DateTime& day, int hour, int minute = 0) {
    return day.Date().AddSeconds(hour * 3600 + minute * 60);
}
// The times at which most is told: 12:20 and 20:20.
static constexpr int noon = 12, evening = 20;
static DateTime Told(const DateTime& day, int hour) { return At(day, hour, 20); }
// The first such time that is not before the given moment: from Monday 13:00 at noon gives Tuesday
// 12:20, from Monday 9:00 gives Monday 12:20.
static DateTime FirstTold(const DateTime& from, int hour) {
    return Told(from, hour) < from ? Told(from, hour).AddDays(1) : Told(from, hour);
}
// The last such time that is not after the given moment: until Friday 10:00 at noon gives Thursday
// 12:20. For something short this can lie before its start, so callers check the length first.
static DateTime LastTold(const DateTime& until, int hour) {
    return Told(until, hour) > until ? Told(until, hour).AddDays(-1) : Told(until, hour);
}

// The notifications that a column names, "2,3".
static std::vector<int> Known(std::string_view ids) {
    std::vector<int> known;
    for (const std::string_view text : Split(ids, ',')) {
        int id = 0;
        // What is no number or has no row is left out here, so that it takes no turn when the
        // notices rotate.
        if (ParseNumber(text, id) && NTableManager::GetNotificationByID(id)) known.push_back(id);
    }
    return known;
}

static int Seconds(TimeSpan span) { return static_cast<int>(span.TotalSeconds()); }

NotificationPlan::NotificationPlan(const DateTime& now) : now(now) {
    AddForFestivals();
    AddForEvents();
    AddForBeginnerEvent();
    AddForWeekendMoves();
    AddForEnergyFull();
    AddForInactiveUsers();
    AddFor1220();
    AddFor2020();
}

// Not at night, and not when he has only just left.
bool NotificationPlan::IsAllowed(const DateTime& time, const std::string& what) const {
    constexpr int leastSeconds = 1800;
    // Both limits are strict: 8:00 and 22:00 sharp are refused. So is a time exactly 30 minutes
    // from now. Only the first reason that fits is logged.
    const bool isByDay = At(time, 8) < time && time < At(time, 22);
    const char* const reason = time <= now                           ? "less than now"
                               : Seconds(time - now) <= leastSeconds ? "offline time less than 30min"
                               : !isByDay                            ? "not between 8:00 - 22:00"
                                                                     : nullptr;
    if (reason) LogInfo("notification {0} ignored: {1}", what, reason);
    return !reason;
}

// An id without a row is dropped silently. Choose relies on this when it looks up the row again
// and uses it unchecked. The limits of IsAllowed are not applied here; a caller that wants them
// has to ask before.
void NotificationPlan::Add(const DateTime& time, int notificationId, bool awakensInactiveUser) {
    if (const auto row = NTableManager::GetNotificationByID(notificationId))
        candidates.push_back({time, notificationId, row->Order, awakensInactiveUser});
}

// --- What there is to tell ------------------------------------------------------------------------------------------

static bool IsTold(const NTableEvent::Entry& event) {
    // Beginner events have a run of their own for each player and are handled in
    // AddForBeginnerEvent. An event with a BeginnerEventClash of 1 is held back until both kinds
    // of beginner event are finished.
    const bool isOfPlayer = event.EventType == static_cast<int>(NActivityType::Beginner) ||
                            event.EventType == static_cast<int>(NActivityType::Manual);
    const bool isHeldBack = event.BeginnerEventClash == 1 &&
                            !(NBeginnerEventHelper::isBeginnerEventFinished() && NNewBeginnerEventHelper::IsFinished());
    return !isOfPlayer && !isHeldBack && NEventHelper::Instance().Find(event.Type) &&
           NActivityHelper::IsActivitySupport(event.Id) && NGameTableTools::IsEventUnlock(event.Id);
}

// Local time, as the device shows it, of a moment of the game day.
static DateTime Local(const DateTime& gameDay) {
    // The game day begins at the refresh hour in UTC, so that hour is added before the conversion;
    // otherwise a run would seem to start and end too early.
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
    // In seconds, and used twice: a run shorter than this is not told at all, and a run of the
    // calendar must have more than this left when it is told before its start.
    const int leastTime = NGameRuntime::GameConfig()->EventLeastTime;
    if (now >= end || Seconds(end - start) < leastTime) return;
    // What the calendar runs does not begin any more when too little time is left.
    const auto isTooLate = [&](const DateTime& time) {
        return ActivityRun::IsOfCalendar(event) && now < start && Seconds(end - time) <= leastTime;
    };
    // A run from Monday 10:00 to Friday 10:00 is told on Monday and, for its end, on Thursday,
    // both at 12:20. AddNotices fills Tuesday and Wednesday, so the three kinds don't meet on one
    // day.
    const DateTime first = FirstTold(start, noon), last = LastTold(end, noon);
    if (now < start && !isTooLate(first) && IsAllowed(first, "event")) Add(first, event.NotificationStartId);
    // No word about the end if it would come today, and none for a run of one day or less.
    const bool isLater = last.Date() != now.Date();
    if (start < end.AddDays(-1) && isLater && !isTooLate(last) && IsAllowed(last, "event"))
        Add(last, event.NotificationEndId);
    AddNotices(event.NotificationNoticeId, start, end, noon);
}

// In the evening, the same. A festival whose beginning can't be told is told about the next time.
void NotificationPlan::AddForFestivals() {
    for (const auto& festival : NTableManager::GetFestival().entries()) {
        const auto local = [](const DateTime& utc) {
            return NTimeUtils::TimeStampToLocalTime(NTimeUtils::UtcDateTimeToTimeStamp(utc));
        };
        const DateTime start = local(NFestivalHelper::GetFestivalStartTime(festival.Id));
        const DateTime end = local(NFestivalHelper::GetFestivalEndTime(festival.Id));
        if (now > end || User().GetLevel() < festival.Level) continue;
        if (now < start) {
            const DateTime first = FirstTold(start, evening);
            // With a start at 20:10 and the plan made at 20:00, the first time is only 20 minutes
            // away and refused. The end and the notices are then passed over as well.
            if (!IsAllowed(first, "festival")) continue;
            Add(first, festival.NotificationStartId);
        }
        if (start < end.AddDays(-1)) {
            const DateTime last = LastTold(end, evening);
            // Leaving here costs no notice. If the last time is today at 20:20, the end comes
            // before 20:20 tomorrow, and AddNotices stops a day before the end, so no later day is
            // left for it.
            if (last.Date() == now.Date() || !IsAllowed(last, "festival")) continue;
            Add(last, festival.NotificationEndId);
        }
        AddNotices(festival.NotificationNoticeId, start, end, evening);
    }
}

// The ids take turns, one a day, and start again when they are used up. The days are counted in
// steps of 24 hours from the start; only the date of each step matters for the time told.
void NotificationPlan::AddNotices(std::string_view ids, const DateTime& start, const DateTime& end, int hour) {
    const std::vector<int> notices = Known(ids);
    if (notices.empty() || start >= end.AddDays(-2)) return;
    size_t next = 0;
    for (DateTime day = start.AddDays(1); day < end.AddDays(-1); day = day.AddDays(1)) {
        // Today takes no turn, but a past day does. With notices 2 and 3, a plan made on the third
        // day counts the second, passes over the third and gives notice 3 to the fourth.
        if (day.Date() == now.Date()) continue;
        if (now < Told(day, hour)) Add(Told(day, hour), notices[next % notices.size()]);
        ++next;
    }
}

// Twice, from the next time on that day.
void NotificationPlan::AddForBeginnerEvent() {
    const int id = User().beginnerEventData().CurrentEventId();
    const auto row = NTableManager::GetBeginnerEventByID(id);
    const auto event = row ? NTableManager::GetEventByID(row->EventId) : nullptr;
    if (!event || User().GetLevel() < event->Level) return;
    const std::vector<int> notices = Known(event->NotificationNoticeId);
    const DateTime today = NTimeUtils::TimeStampToLocalTime(NTimeUtils::GetUTCTimeStamp());
    const auto run = ActivityRun::Saved(row->EventId);
    const bool isFirst = id == NTableManager::GetBeginnerEvent().entries().front().Id;
    // The first beginner event is taken to last two more days from now, whatever its saved run
    // says. Another one without a saved run ends now, so that no time fits before its end.
    const DateTime end = isFirst ? today.AddDays(2) : run ? NTimeUtils::TimeStampToLocalTime(run->endTime) : today;
    std::vector<DateTime> times;
    // At 3:00 the times are 12:20 today and 12:20 tomorrow; at 9:00 they are 20:20 today and 12:20
    // tomorrow. From 12:20 on nothing is told today, and both fall at noon on the next two days,
    // if the event lasts that long.
    const bool isNight = today < At(today, 5);
    if (const DateTime next = Told(today, isNight ? noon : evening); today < Told(today, noon) && next < end)
        times.push_back(next);
    for (DateTime time = Told(today, noon).AddDays(1); time < end && times.size() < 2; time = time.AddDays(1))
        times.push_back(time);
    size_t told = 0;
    for (const DateTime& time : times)
        if (!notices.empty() && IsAllowed(time, "beginner event")) Add(time, notices[told++ % notices.size()]);
}

// From Friday to Sunday, as the game counts its days.
static bool IsWeekend(const DateTime& utc) {
    // The shift makes the day change at the refresh hour: the hour before Monday's refresh still
    // counts as Sunday. Sunday is 0, Friday 5 and Saturday 6.
    const int day = utc.AddHours(-NTimeUtils::REFRESH_HOUR_UTC).DayOfWeek();
    return day == 0 || day >= 5;
}

void NotificationPlan::AddForWeekendMoves() {
    const auto& challenge = User().challengeData();
    if (!NChallengeHelper::IsChallengeOpen() || !IsWeekend(NTimeUtils::GetServerStableDateTime()) ||
        challenge.state() != NUserChallengeData::State::OPEN || !challenge.isInRecovery())
        return;
    // A timestamp in seconds. The weekend is checked twice, for now and for this moment: moves
    // that are back only after the weekend are not worth telling. That check takes UTC, while the
    // notification itself needs local time.
    const int full = challenge.recoveryStartTime() + NGameRuntime::GameConfig()->WeeklyChMovesRcvCd;
    const DateTime time = NTimeUtils::TimeStampToLocalTime(full);
    if (IsWeekend(NTimeUtils::TimeStampToUtcDateTime(full)) && IsAllowed(time, "weekend step")) Add(time, 68001);
}

void NotificationPlan::AddForEnergyFull() {
    const auto time = User().energyData().energyFullDateTime();
    // The time may be missing, so it is tested before it is used. One of several texts is drawn
    // anew with each plan.
    if (User().energyData().hasEmptyEnergy() && time && IsAllowed(*time, "energy full"))
        Add(*time, Random::Range(51001, 51004));
}

void NotificationPlan::AddForInactiveUsers() {
    // A plan made on the 1st at 15:00 tells him on the 8th and the 15th at 15:00. The flag makes
    // other notifications give way for some hours after each, see IsNearAwakening.
    for (const auto& [days, id] : {std::pair(7, 20002), std::pair(14, 20003)}) Add(now.AddDays(days), id, true);
}

// Each day's 12:20 is judged by what the save will look like by then, so the questions take the
// seconds until that time. Whatever holds is added, even several things for one moment, since
// Choose keeps only one. The first day is today, which IsAllowed refuses once 12:20 is too near or
// past.
void NotificationPlan::AddFor1220() {
    for (int i = 0; i < daysAhead; ++i) {
        const DateTime time = Told(now, noon).AddDays(i);
        if (!IsAllowed(time, Format("1220({0})", i))) continue;
        const int seconds = Seconds(time - now);
        if (IsOpen("seven_days_login") && User().sevenDaysData().HasNewRewardInFuture(seconds)) Add(time, 40001);
        auto& signIn = User().monthlySignInData();
        if (IsOpen("monthly_sign_in") && NGameRuntime::Instance()->HasLoggedIn() &&
            signIn.HasUnclaimedInFuture(seconds) && !signIn.isClose())
            Add(time, 40002);
        // For today there must be a reward already; on a later day a new one is taken for granted.
        if (IsOpen("eight_days_login") && (User().loginCycleRewardData().HasNewReward() || time.Date() != now.Date()))
            Add(time, 40002);
        if (IsOpen("daily_quest") && !User().dailyTaskData().IsSmallestDailyChestOpenableInFuture(seconds))
            Add(time, 41001);
        if (User().energyData().hasNonEmptyEnergyInFuture(seconds)) Add(time, Random::Range(30001, 30004));
    }
}

// Works like AddFor1220, but asks partly different questions: at noon the daily quests are told
// while the smallest chest can't be opened yet, in the evening when rewards are waiting.
void NotificationPlan::AddFor2020() {
    for (int i = 0; i < daysAhead; ++i) {
        const DateTime time = Told(now, evening).AddDays(i);
        if (!IsAllowed(time, Format("2020({0})", i))) continue;
        const int seconds = Seconds(time - now);
        if (IsOpen("eight_days_login") && (User().loginCycleRewardData().HasNewReward() || time.Date() != now.Date()))
            Add(time, 40002);
        if (User().energyData().hasFullEnergyInFuture(seconds)) Add(time, Random::Range(51001, 51004));
        if (IsOpen("daily_quest") &&
            User().dailyTaskData().HasUnclaimedRewardIncludingChestAndActivityInFuture(seconds))
            Add(time, 41001);
        // If the id drawn here was already told at noon that day, Choose drops it.
        if (User().energyData().hasNonEmptyEnergyInFuture(seconds)) Add(time, Random::Range(30004, 30007));
    }
}

// --- The words ------------------------------------------------------------------------------------------------------

// The system's version up to its first dot; 0 when it tells none.
static int SystemVersion() {
    int major = 0;
    const std::string& version = Device::Facts().systemVersion;
    // "13.2" gives 13. Without a dot, find returns npos and substr takes the whole text.
    return ParseNumber(version.substr(0, version.find('.')), major) ? major : 0;
}

// Old phones show no titles but the game's name, and very old ones no emoji.
static std::string Title(const NTableNotification::Entry& row) {
    constexpr int firstWithTitles = 7;
    // An unknown version, 0, counts as old here and gets the plain title, whereas Text treats it
    // as new and keeps the emoji.
    return GameUtils::Localization(SystemVersion() < firstWithTitles ? "TID_NOTIFICATION_TITLE_ANDROID"
                                                                     : std::string(row.TitleAndroid));
}
static std::string Text(const NTableNotification::Entry& row) {
    constexpr int firstWithEmoji = 6;
    std::string text = GameUtils::Localization(row.DescAndroid);
    if (const int version = SystemVersion(); version == 0 || version >= firstWithEmoji) return text;
    std::u16string plain = ToUtf16(text);
    // In UTF-16 an emoji beyond U+FFFF is a pair of units, both between D800 and DFFF. Erasing all
    // units of that range removes whole characters and never half of one. Symbols that fit in one
    // unit stay.
    std::erase_if(plain, [](char16_t unit) { return unit >= 0xD800 && unit < 0xE000; });
    return ToUtf8(plain);
}

// --- The choice -----------------------------------------------------------------------------------------------------

bool NotificationPlan::IsNearAwakening(const DateTime& time) const {
    // An awakening at 15:00 silences what comes after it until 7:00 the next day, so 20:20 that
    // evening is lost and 12:20 the next day is not. The limits themselves are free.
    return std::any_of(candidates.begin(), candidates.end(), [&](const Candidate& one) {
        return one.awakensInactiveUser && one.time < time && time < one.time.AddHours(16);
    });
}

std::vector<NNotification::sNotification> NotificationPlan::Choose() const {
    // The map puts the moments in order and gathers what falls on the same one. The pointers hold
    // because candidates doesn't change while this runs.
    std::map<DateTime, std::vector<const Candidate*>> byTime;
    for (const Candidate& one : candidates) byTime[one.time].push_back(&one);
    std::set<std::pair<DateTime, int>> noons;  // the days on which something was told at noon: not again in the evening
    std::vector<NNotification::sNotification> chosen;
    for (auto& [time, all] : byTime) {
        std::erase_if(all, [&](const Candidate* one) {
            return noons.contains({one->time.Date(), one->notificationId});
        });
        if (all.empty()) continue;
        // Of orders 5, 9 and 9 the 5 goes, and chance decides between the other two. What was
        // already told that day has to be gone before, or it could push out something new.
        const int most = (*std::ranges::max_element(all, {}, &Candidate::order))->order;
        std::erase_if(all, [most](const Candidate* one) { return one->order < most; });
        const Candidate& one = *GameUtils::RandomElement(all);
        // If the one drawn has to give way, the moment stays empty and no other takes its place.
        // It is not noted as told either, so it may still come later that day.
        if (!one.awakensInactiveUser && IsNearAwakening(time)) continue;
        noons.insert({time.Date(), one.notificationId});
        const auto row = NTableManager::GetNotificationByID(one.notificationId);
        chosen.push_back({.id = static_cast<int>(chosen.size()),
                          .seconds = Seconds(time - now),
                          .title = Title(*row),
                          .text = Text(*row)});
        // Going by time, this keeps the earliest ones and drops the most distant.
        if (chosen.size() == MAX_NOTIFICATION_COUNT) break;
    }
    return chosen;
}
