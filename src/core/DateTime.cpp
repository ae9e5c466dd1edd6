/*
 * Converts between calendar dates and ticks counted from 1 January of year 1, with the calendar of
 * std::chrono. The getters go through DayOf, which drops the time of day.
 */
#include "core/DateTime.h"

#include <chrono>

using namespace std::chrono;

static constexpr sys_days firstDay = sys_days(year(1) / 1 / 1);

static sys_days DayOf(const DateTime& time) { return firstDay + days(time.Ticks() / TimeSpan::perDay); }

DateTime::DateTime(int year, int month, int day, int hour, int minute, int second, Kind kind) : kind(kind) {
    // The day is added to the first of the month, so it may run over: 31 April becomes 1 May.
    const auto date = sys_days(std::chrono::year(year) / month / 1) + days(day - 1);
    ticks = (date - firstDay).count() * TimeSpan::perDay + (hour * 3600LL + minute * 60 + second) * TimeSpan::perSecond;
}

int DateTime::Year() const { return static_cast<int>(year_month_day(DayOf(*this)).year()); }
int DateTime::Month() const { return static_cast<int>(unsigned(year_month_day(DayOf(*this)).month())); }
int DateTime::Day() const { return static_cast<int>(unsigned(year_month_day(DayOf(*this)).day())); }
int DateTime::DayOfYear() const { return (DayOf(*this) - sys_days(year(Year()) / 1 / 1)).count() + 1; }
// 0 is Sunday, 6 is Saturday.
int DateTime::DayOfWeek() const { return static_cast<int>(weekday(DayOf(*this)).c_encoding()); }

int DateTime::DaysInMonth(int year, int month) {
    // Knows leap years: February 2024 gives 29.
    const auto last = std::chrono::year(year) / month / std::chrono::last;
    return static_cast<int>(unsigned(last.day()));
}
