/*
 * Works out when a timed event runs, as a start and an end that is itself no longer part of the
 * run. ActivityRun::At is the way in and picks the source by the event's type. Calendar, beginner
 * and manual events take the run saved for the player, else an entry of the calendar or a date
 * reckoned for returning players. The others are computed from the days in their row, once
 * HasValidDates has accepted them. An answer of noDate means that no run is known.
 */
#include "events/framework/ActivityRun.h"

#include "core/time/NTimeUtils.h"
#include "events/framework/NCalenderLogic.h"
#include "runtime/NGameRuntime.h"
#include "tables/ConfigTables.h"
#include "userdata/NUserData.h"
#include "userdata/framework/NCalenderData.h"
#include "userdata/queries/Events.h"

static NActivityType TypeOf(const NTableEvent::Entry& event) { return static_cast<NActivityType>(event.EventType); }

static DateTime DayOf(int year, int month, int day) { return DateTime(year, month, day, 0, 0, 0, DateTime::Kind::Utc); }

bool ActivityRun::IsOfCalendar(const NTableEvent::Entry& event) {
    const NActivityType type = TypeOf(event);
    return type == NActivityType::Calender || type == NActivityType::Beginner || type == NActivityType::Manual;
}

bool ActivityRun::HasValidDates(const NTableEvent::Entry& event) {
    const auto isDay = [](int year, int month, int day) {
        // The month is tested before DaysInMonth is asked, so that call gets only real months.
        return year >= 1 && year <= 9998 && month >= 1 && month <= 12 && day >= 1 &&
               day <= DateTime::DaysInMonth(year, month);
    };
    const auto areWithin = [&](int last) {
        return event.StartDay >= 1 && event.StartDay <= last && event.EndDay >= 1 && event.EndDay <= last;
    };
    // Repeating rows must name days found in every month or year, because Repeated builds the date
    // anew each time. Hence 29 February is refused for yearly events, and days 29 to 31 for
    // monthly ones.
    static constexpr int commonYear = 2023, shortestMonth = 28;
    switch (TypeOf(event)) {
        case NActivityType::OneOff:
            return isDay(event.StartYear, event.StartMonth, event.StartDay) &&
                   isDay(event.EndYear, event.EndMonth, event.EndDay);
        case NActivityType::Weekly:
            return areWithin(7);
        case NActivityType::Monthly:
            return areWithin(shortestMonth);
        case NActivityType::Yearly:
            return isDay(commonYear, event.StartMonth, event.StartDay) &&
                   isDay(commonYear, event.EndMonth, event.EndDay);
        default:
            return IsOfCalendar(event);
    }
}

Found<const CalenderEvent> ActivityRun::Saved(int eventId) {
    const auto user = NGameRuntime::UserData();
    if (!user) return {};
    // Silent runs are passed over, so to the callers such an event looks as if it had no saved
    // run.
    for (const CalenderEvent& run : user->calenderData().runningEvents())
        if (run.eventId == eventId && !run.silent) return &run;
    return {};
}

// --- By the row -----------------------------------------------------------------------------------------------------

// The run that begins in the week, month or year that lies `shift` after the one of that date.
static ActivityRun Repeated(const NTableEvent::Entry& event, const DateTime& date, int shift) {
    const bool isShort = event.EndDay > event.StartDay;  // it ends before the next week or month begins
    if (TypeOf(event) == NActivityType::Weekly) {
        // Days from `date` to the Monday of the wanted week. On a Wednesday with shift 0 this is
        // -2, so StartDay 5 lands on -2 + 5 - 1 = 2 days later, the Friday.
        const int monday = 7 * shift - NTimeUtils::GetDayFromMonday(date.DayOfWeek());
        const DateTime start = date.Date().AddDays(monday + event.StartDay - 1);
        // From day 5 to day 1 gives 1 - 5 + 7 = 3 days, Friday to Monday. Equal days give a whole
        // week.
        return {start, start.AddDays(event.EndDay - event.StartDay + (isShort ? 0 : 7))};
    }
    if (TypeOf(event) == NActivityType::Monthly) {  // as long in every month
        // Counting months from year 0 carries the shift across new year: January 2024 with shift
        // -1 is 24287, which splits into year 2023 and month 11 + 1 = 12.
        const int month = date.Year() * 12 + date.Month() - 1 + shift;
        const DateTime start = DayOf(month / 12, month % 12 + 1, event.StartDay);
        // From day 10 to day 10 makes 31 days, so a run from 10 February reaches past 10 March. At
        // cuts it off there.
        return {start, start.AddDays(event.EndDay - event.StartDay + (isShort ? 0 : 31))};
    }
    const int year = date.Year() + shift;
    const DateTime start = DayOf(year, event.StartMonth, event.StartDay);
    const DateTime end = DayOf(year, event.EndMonth, event.EndDay);
    // An end that isn't after the start belongs to the next year: 20 December to 5 January.
    return {start, end > start ? end : DayOf(year + 1, event.EndMonth, event.EndDay)};
}

// --- By the calendar ------------------------------------------------------------------------------------------------

static const std::vector<NCalenderEvent>& CalendarEntries() {
    // Static, so that the reference returned stays valid while there is no calendar.
    static const std::vector<NCalenderEvent> none;
    const auto calendar = NGameRuntime::GetLogic<NCalenderLogic>();
    return calendar && calendar->Events() ? *calendar->Events() : none;
}

Found<const NCalenderEvent> ActivityRun::Announced(const NTableEvent::Entry& event, const DateTime& date) {
    if (event.PreNoticeHours <= 0) return {};
    for (const NCalenderEvent& entry : CalendarEntries()) {
        if (entry.eventId != event.Id) continue;
        // With 24 hours of notice, an entry that starts on the 5th at 10:00 is announced from the
        // 4th at 10:00 until just before it starts.
        if (entry.DateStart().AddHours(-event.PreNoticeHours) <= date && date < entry.DateStart()) return &entry;
    }
    return {};
}

// One that has begun and has enough time left, else the nearest to come.
static ActivityRun FromCalendar(int eventId, const DateTime& date) {
    // Begins as noDate, so the first entry still to come replaces it, and noDate is the answer
    // when none is left.
    ActivityRun next;
    for (const NCalenderEvent& entry : CalendarEntries()) {
        const ActivityRun run{entry.DateStart(), entry.DateEnd()};
        if (entry.eventId != eventId || run.end <= date) continue;
        if (run.start > date) {
            if (run.start < next.start) next = run;
        } else if (date <= run.end.AddSeconds(-NGameRuntime::GameConfig()->EventLeastTime)) {
            return run;
        }
    }
    return next;
}

// Who comes back after a long time gets this event at once: nobody knows yet when that will be.
static ActivityRun ForReturn(const NTableEvent::Entry& event) {
    if (event.Type != NGameTableTools::EVENT_TYPE_BEAT_LEVEL) return {};
    // Reckoned from now at each call, so this start stays five days ahead and no countdown to it
    // runs out.
    const DateTime start = NTimeUtils::GetLocalNow().AddDays(5);
    return {start, start.AddSeconds(NGameRuntime::GameConfig()->PlayerBackEventTime)};
}

ActivityRun ActivityRun::At(const NTableEvent::Entry& event, const DateTime& date) {
    if (IsOfCalendar(event)) {
        // The saved run comes first, so the least time in FromCalendar doesn't cut short a run the
        // player already has.
        if (const auto run = Saved(event.Id)) return {run->DateStartTime(), run->DateEndTime()};
        return TypeOf(event) == NActivityType::Manual ? ForReturn(event) : FromCalendar(event.Id, date);
    }
    if (!HasValidDates(event)) return {};
    if (TypeOf(event) == NActivityType::OneOff) {
        // The run stops at midnight as the end day begins: the 1st to the 3rd covers two days.
        const ActivityRun run{DayOf(event.StartYear, event.StartMonth, event.StartDay),
                              DayOf(event.EndYear, event.EndMonth, event.EndDay)};
        return run.end < date ? ActivityRun() : run;
    }
    // Starts one period back, as that run may still go on: for Thursday to Tuesday, asked on a
    // Monday, it is last week's run that counts. Each round cuts the run at the start of the next
    // and returns the first that ends after `date`.
    ActivityRun run = Repeated(event, date, -1);
    for (int shift = 0;; ++shift) {
        const ActivityRun next = Repeated(event, date, shift);
        run.end = std::min(run.end, next.start);  // a long one ends early where a short month brings the next
        if (run.end > date) return run;
        run = next;
    }
}
