/*
 * Converts between ticks and calendar dates, with std::chrono doing the calendar work. The getters
 * turn the whole days in the ticks back into a chrono day and read one part from it. Parse
 * collects numbers and checks their ranges before it calls the constructor, which checks nothing
 * itself.
 */
#include "core/time/DateTime.h"

#include <chrono>

#include "engine/base/Text.h"

using namespace std::chrono;

static constexpr sys_days firstDay = sys_days(year(1) / 1 / 1);

static sys_days DayOf(const DateTime& time) { return firstDay + days(time.Ticks() / TimeSpan::perDay); }

DateTime::DateTime(int year, int month, int day, int hour, int minute, int second, Kind kind) : kind(kind) {
    // Counting on from the first of the month lets a day beyond its end run into the next: 30
    // February 2024 becomes 1 March.
    const auto date = sys_days(std::chrono::year(year) / month / 1) + days(day - 1);
    ticks = (date - firstDay).count() * TimeSpan::perDay + (hour * 3600LL + minute * 60 + second) * TimeSpan::perSecond;
}

int DateTime::Year() const { return static_cast<int>(year_month_day(DayOf(*this)).year()); }
int DateTime::Month() const { return static_cast<int>(unsigned(year_month_day(DayOf(*this)).month())); }
int DateTime::Day() const { return static_cast<int>(unsigned(year_month_day(DayOf(*this)).day())); }
int DateTime::DayOfYear() const { return (DayOf(*this) - sys_days(year(Year()) / 1 / 1)).count() + 1; }
int DateTime::DayOfWeek() const { return static_cast<int>(weekday(DayOf(*this)).c_encoding()); }

int DateTime::DaysInMonth(int year, int month) {
    const auto last = std::chrono::year(year) / month / std::chrono::last;
    return static_cast<int>(unsigned(last.day()));
}

std::string DateTime::ToText() const {
    return Format("{0:D4}-{1:D2}-{2:D2} {3:D2}:{4:D2}:{5:D2}", Year(), Month(), Day(), Hour(), Minute(), Second());
}

bool DateTime::Parse(std::string_view text, DateTime& time) {
    int parts[6] = {}, count = 0;
    while (!text.empty() && count < 6) {
        const size_t digits = std::min(text.find_first_not_of("0123456789"), text.size());
        if (digits > 0 && !ParseNumber(text.substr(0, digits), parts[count++])) return false;
        // Removes the number and one mark after it. A mark without digits before it fills no part,
        // so ", " works as a single gap.
        text.remove_prefix(std::min(digits + 1, text.size()));
    }
    const auto [year, month, day, hour, minute, second] = parts;
    // The month is tested before DaysInMonth uses it. A missing day is still 0 and fails, while a
    // missing time means midnight.
    const bool isDate =
        year >= 1 && year <= 9999 && month >= 1 && month <= 12 && day >= 1 && day <= DaysInMonth(year, month);
    if (!isDate || hour > 23 || minute > 59 || second > 59) return false;
    time = DateTime(year, month, day, hour, minute, second);
    return true;
}
