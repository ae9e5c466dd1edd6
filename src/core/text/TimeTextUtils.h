#pragma once

#include <string>
#include <string_view>

#include "core/time/DateTime.h"
#include "engine/base/Text.h"

class Text;

// Durations, dates and numbers as players read them. Words come from the string table.
namespace GameUtils {

constexpr int ONE_MINUTE = 60, ONE_HOUR = 3600, ONE_DAY = 86400;

// Durations in seconds. The examples show two days and one hour.
std::string DurationToHMS(int duration);                 // 49:00:00; under an hour 59:59
std::string DurationToHMSWithDay(int duration);          // 2 days 01:00:00
std::string DurationToHMSOrDay(int duration);            // 2 days; under one day as DurationToHMS
std::string DurationToHMSOrDayUnified(int duration);     // 2 days; under two days as DurationToHMS
std::string DurationToHourOrMinute(int duration);        // 49 hours, rounded up
std::string NewDurationToHMS(int duration);              // 49 hours, rounded down
std::string UnlimitedEnergyDurationToHMS(int duration);  // 1 hour: whole days are dropped

// 2 days 1 hour, in the caller's words; under one day, or under `day` days, as DurationToHMS.
std::string DurationToHMSOrDayHour(int duration, std::string_view DayHourKey, std::string_view DayKey);
std::string DurationToHMSOrDayHourIfDayLessThan(int duration, int day, std::string_view DayHourKey,
                                                std::string_view DayKey);

// How long ago a chat message was sent, on a label that follows the player's language.
void GetFormattedTimeForBrandChat(Text& label, int seconds);

std::string GetLocalizedTime(int hour, int min, int sec);  // 01:05:09 pm, or 13:05:09
std::string GetLocalizedDate(const DateTime& day);         // 02/29/2024, 29.02.2024 or 2024/02/29

// Dates; a date stamp is written 20240229, other stamps are seconds since 1970.
DateTime ConvertStampToDateTime(int stamp);
int TimeToDateInt(const DateTime& time);
int GetPreDateStamp(int stamp);
int GetNxtDateStamp(int stamp);
int GetUnixTimeStamp();                  // of the device's clock
DateTime GetTimeStamp(int seconds = 0);  // so long after now, by the stable clock
bool IsSameDay(const DateTime& dt1, const DateTime& dt2);

// A number in a format such as "N0" or "F1", with the marks of the player's language.
std::string ToLocalizedString(const FormatArgument& num, std::string_view specifier);

void LoadingLog(std::string_view evt);

}  // namespace GameUtils
