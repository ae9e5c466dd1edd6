#pragma once

#include <compare>
#include <string>
#include <string_view>

// A length of time in ticks of 100 nanoseconds.
struct TimeSpan {
    static constexpr long long perSecond = 10'000'000, perDay = 86400 * perSecond;

    long long ticks = 0;

    static constexpr TimeSpan FromSeconds(long long seconds) { return {seconds * perSecond}; }

    // The parts that add up to the whole; all of them zero or negative in a negative span.
    constexpr int Days() const { return static_cast<int>(ticks / perDay); }
    constexpr int Hours() const { return static_cast<int>(ticks / (3600 * perSecond) % 24); }
    constexpr int Minutes() const { return static_cast<int>(ticks / (60 * perSecond) % 60); }
    constexpr int Seconds() const { return static_cast<int>(ticks / perSecond % 60); }

    constexpr double TotalDays() const { return static_cast<double>(ticks) / perDay; }
    constexpr double TotalHours() const { return static_cast<double>(ticks) / (3600 * perSecond); }
    constexpr double TotalMinutes() const { return static_cast<double>(ticks) / (60 * perSecond); }
    constexpr double TotalSeconds() const { return static_cast<double>(ticks) / perSecond; }

    constexpr auto operator<=>(const TimeSpan&) const = default;
};

// A date with its time of day: ticks since the start of year 1. The kind only tells how it was meant; dates
// are compared and subtracted by their ticks alone.
class DateTime {
public:
    enum class Kind { Unspecified, Utc, Local };

    constexpr DateTime() = default;
    constexpr explicit DateTime(long long ticks, Kind kind = Kind::Unspecified) : ticks(ticks), kind(kind) {}
    DateTime(int year, int month, int day, int hour = 0, int minute = 0, int second = 0, Kind kind = Kind::Unspecified);

    constexpr long long Ticks() const { return ticks; }
    constexpr Kind GetKind() const { return kind; }

    int Year() const;
    int Month() const;
    int Day() const;
    int DayOfYear() const;  // from 1
    int DayOfWeek() const;  // Sunday 0 to Saturday 6
    constexpr int Hour() const { return TimeOfDay().Hours(); }
    constexpr int Minute() const { return TimeOfDay().Minutes(); }
    constexpr int Second() const { return TimeOfDay().Seconds(); }
    constexpr TimeSpan TimeOfDay() const { return {ticks % TimeSpan::perDay}; }
    constexpr DateTime Date() const { return DateTime(ticks - ticks % TimeSpan::perDay, kind); }

    constexpr DateTime AddDays(int days) const { return DateTime(ticks + days * TimeSpan::perDay, kind); }
    constexpr DateTime AddHours(int hours) const { return AddSeconds(hours * 3600LL); }
    constexpr DateTime AddSeconds(long long seconds) const { return *this + TimeSpan::FromSeconds(seconds); }
    constexpr DateTime operator+(TimeSpan span) const { return DateTime(ticks + span.ticks, kind); }
    constexpr DateTime operator-(TimeSpan span) const { return DateTime(ticks - span.ticks, kind); }
    constexpr TimeSpan operator-(const DateTime& other) const { return {ticks - other.ticks}; }

    constexpr bool operator==(const DateTime& other) const { return ticks == other.ticks; }
    constexpr auto operator<=>(const DateTime& other) const { return ticks <=> other.ticks; }

    static int DaysInMonth(int year, int month);

    std::string ToText() const;  // "2024-02-29 05:07:09"
    // Reads a date as services write it: year, month, day and perhaps a time, with any marks between them. False, and
    // `time` unchanged, for anything else.
    static bool Parse(std::string_view text, DateTime& time);

private:
    long long ticks = 0;
    Kind kind = Kind::Unspecified;
};
