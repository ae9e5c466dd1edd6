/*
 * Turns seconds, dates and numbers into text for display. TimeSpan splits a duration into its
 * parts, which are then printed as a clock or put into an entry of the string table; the variants
 * differ in where they change over and in what they drop. The date helpers build on NTimeUtils and
 * its clocks. The player's language decides the order of a date, the am/pm form and the marks in
 * numbers.
 */
#include "core/text/TimeTextUtils.h"

#include <cmath>

#include "core/text/Localization.h"
#include "core/time/NTimeUtils.h"
#include "engine/base/Log.h"
#include "engine/ui/Text.h"

namespace GameUtils {

static std::string Translate(std::string_view id, int first, int second) {
    return Localization::Translate(id, first, second);
}
static std::string Translate(std::string_view id, int number) { return Localization::Translate(id, number); }

std::string DurationToHMS(int duration) {
    const TimeSpan span = TimeSpan::FromSeconds(duration);
    // Days are folded into the hours, so the count runs past 24: 90000 seconds read 25:00:00,
    // while 90 seconds read 01:30.
    const int hours = span.Days() * 24 + span.Hours();
    if (hours < 1) return Format("{0:D2}:{1:D2}", span.Minutes(), span.Seconds());
    return Format("{0:D2}:{1:D2}:{2:D2}", hours, span.Minutes(), span.Seconds());
}

std::string DurationToHMSWithDay(int duration) {
    const TimeSpan span = TimeSpan::FromSeconds(duration);
    const std::string rest = Format("{0:D2}:{1:D2}:{2:D2}", span.Hours(), span.Minutes(), span.Seconds());
    return span.Days() >= 1 ? Localization::Translate("TID_CODE_TIME_MANY_DAYS", span.Days(), rest) : rest;
}

std::string DurationToHMSOrDay(int duration) {
    const int days = duration / ONE_DAY;
    return days < 1 ? DurationToHMS(duration) : Translate("TID_CODE_TIME_MORE_THAN_ONE_DAY", days);
}

std::string DurationToHMSOrDayUnified(int duration) {
    const int days = duration / ONE_DAY;
    // The second day still runs as a clock, so the entry is filled with 2 or more: 172799 seconds
    // read 47:59:59, 172800 read 2 days.
    return days < 2 ? DurationToHMS(duration) : Translate("TID_CODE_X_DAYS", days);
}

std::string DurationToHMSOrDayHour(int duration, std::string_view DayHourKey, std::string_view DayKey) {
    return DurationToHMSOrDayHourIfDayLessThan(duration, 1, DayHourKey, DayKey);
}

std::string DurationToHMSOrDayHourIfDayLessThan(int duration, int day, std::string_view DayHourKey,
                                                std::string_view DayKey) {
    const TimeSpan span = TimeSpan::FromSeconds(duration);
    // The lower limit of 1 keeps spans under a day on the clock even when `day` is 0 or negative.
    // With `day` 3, 180000 seconds read 50:00:00, while 270000 fill DayHourKey with 3 and 3.
    if (span.Days() < std::max(day, 1)) return DurationToHMS(duration);
    return span.Hours() < 1 ? Translate(DayKey, span.Days()) : Translate(DayHourKey, span.Days(), span.Hours());
}

std::string DurationToHourOrMinute(int duration) {
    const TimeSpan span = TimeSpan::FromSeconds(duration);
    const bool isLong = span.TotalHours() >= 1;
    const auto number = static_cast<float>(isLong ? span.TotalHours() : span.TotalMinutes());
    // Rounding up keeps a countdown from reading 0 too early: 1 second is 1 minute, 3599 seconds
    // are 60 minutes and 3601 are 2 hours.
    return Translate(isLong ? "TID_CODE_HOUR" : "TID_CODE_MINUTE", static_cast<int>(std::ceil(number)));
}

static std::string HoursAndMinutes(int hours, int minutes) {
    // Also takes 0 hours and 0 minutes: 59 seconds read as 0 minutes.
    if (hours < 1) return Translate("TID_CODE_MINUTE", minutes);
    if (minutes == 0) return Translate("TID_CODE_HOUR", hours);
    return Translate("TID_CODE_HOUR_MINUTE", hours, minutes);
}
std::string NewDurationToHMS(int duration) {
    const TimeSpan span = TimeSpan::FromSeconds(duration);
    return HoursAndMinutes(span.Hours() + span.Days() * 24, span.Minutes());
}
std::string UnlimitedEnergyDurationToHMS(int duration) {
    const TimeSpan span = TimeSpan::FromSeconds(duration);
    return HoursAndMinutes(span.Hours(), span.Minutes());
}

static void Show(Text& label, const char* id, std::optional<int> number = {}) {
    // The hook gets the id and the number, not a finished text; without it the label receives the
    // translation of this moment.
    if (Localization::bind)
        Localization::bind(label, id, number);
    else
        label.SetText(number ? Localization::Translate(id, *number) : Localization::Translate(id));
}
void GetFormattedTimeForBrandChat(Text& label, int seconds) {
    // The limits rise, so each division below yields at least 1. A negative age also ends here.
    if (seconds < ONE_MINUTE) return Show(label, "TID_CODE_JUST_NOW");
    if (seconds < ONE_HOUR) return Show(label, "TID_CODE_MESSAGE_TIME1", seconds / ONE_MINUTE);
    if (seconds < ONE_DAY) return Show(label, "TID_CODE_MESSAGE_TIME2", seconds / ONE_HOUR);
    Show(label, "TID_CODE_MESSAGE_TIME3", seconds / ONE_DAY);
}

std::string GetLocalizedTime(int hour, int min, int sec) {
    const char* format = "{0:D2}:{1:D2}:{2:D2}";
    if (SameIgnoringCase(Localization::language, "en")) {
        // Chosen before 12 is taken off, since 13 would otherwise become 1 and read as am. Noon
        // stays 12 pm.
        format = hour > 11 ? "{0:D2}:{1:D2}:{2:D2} pm" : "{0:D2}:{1:D2}:{2:D2} am";
        if (hour > 12) hour -= 12;
    }
    return Format(format, hour, min, sec);
}

std::string GetLocalizedDate(const DateTime& day) {
    const auto speaks = [](const auto... languages) {
        return (SameIgnoringCase(Localization::language, languages) || ...);
    };
    // The arguments keep the order year, month, day, and the pattern rearranges them by index.
    // Languages not named here get the day first.
    const char* format = speaks("en")                      ? "{1:D2}/{2:D2}/{0}"
                         : speaks("ch", "chs", "jp", "kr") ? "{0}/{1:D2}/{2:D2}"
                                                           : "{2:D2}.{1:D2}.{0}";
    return Format(format, day.Year(), day.Month(), day.Day());
}

DateTime ConvertStampToDateTime(int stamp) {
    // 20240229 splits into 2024, 202402 % 100 = 2 and 29.
    return DateTime(stamp / 10000, stamp / 100 % 100, stamp % 100, 0, 0, 0, DateTime::Kind::Utc);
}
int TimeToDateInt(const DateTime& time) { return NTimeUtils::TimeToDateInt(time); }
// Takes a stamp in seconds, not a date stamp, and keeps the time of day.
static int OtherDay(int stamp, int days) {
    return NTimeUtils::UtcDateTimeToTimeStamp(NTimeUtils::TimeStampToUtcDateTime(stamp).AddDays(days));
}
int GetPreDateStamp(int stamp) { return OtherDay(stamp, -1); }
int GetNxtDateStamp(int stamp) { return OtherDay(stamp, 1); }
int GetUnixTimeStamp() { return NTimeUtils::GetUTCTimeStamp(); }
DateTime GetTimeStamp(int seconds) {
    return NTimeUtils::TimeStampToUtcDateTime(NTimeUtils::GetLocalStableTime()).AddSeconds(seconds);
}
// Kinds are ignored, so both dates should be meant in the same zone.
bool IsSameDay(const DateTime& dt1, const DateTime& dt2) { return dt1.Date() == dt2.Date(); }

std::string ToLocalizedString(const FormatArgument& num, std::string_view specifier) {
    std::string text;
    // A single pass lets the two marks trade places: with a comma for decimals and a dot for
    // groups, 1,234.5 becomes 1.234,5. Replacing one mark after the other would change the new
    // ones again.
    for (const char c : FormatList("{0:" + std::string(specifier) + "}", {num})) {
        if (c == '.')
            text += Localization::decimalMark;
        else if (c == ',')
            text += Localization::groupMark;
        else
            text += c;
    }
    return text;
}

void LoadingLog(std::string_view evt) {
    LogInfo("[Loading] {1}, event {0}", evt, NTimeUtils::GetLocalNow().Ticks() / TimeSpan::perSecond);
}

}  // namespace GameUtils
