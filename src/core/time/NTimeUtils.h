#pragma once

#include <functional>
#include <string_view>

#include "core/time/DateTime.h"

// The one source of time for the game, in seconds since 1970:
// - the stable local clock follows the device's up-time, so that setting the wall clock does not move it. It is
//   based anew after a restart of the device, and pushed forward, never back, by the save and by the server;
// - the server clock is the last time a server told, plus the up-time since; the wall clock before that;
// - the wall clock itself, in local seconds and in UTC.
// A game day begins at 05:00 UTC of server time.
class NTimeUtils {
public:
    static inline int REFRESH_HOUR_UTC = 5;
    static constexpr DateTime epochStart{621'355'968'000'000'000, DateTime::Kind::Utc};  // 1970-01-01 00:00
    static DateTime localStart();  // 1970-01-01 00:00 UTC in local time, with the zone's offset of that day

    // Clocks
    static int GetSystemUpTime();
    static int GetLocalStableTime();
    static DateTime GetLocalStableDateTime();
    static DateTime GetLocalStableDateTime(int localStableTime);
    static int GetLocalNowTime();
    static DateTime GetLocalNow();
    static int GetLocalUtcTime();
    static int StableServerTime();
    static int StableServerTimeEx();  // starts from GetLocalUtcTime while no server has told its time
    static int MServerTime();         // as the server told it last; 0: not yet
    static int ServerLocalTimeOffset();
    static constexpr const char* KEY_UTC_TIME_OFFSET_DAY = "utcTimeOffsetDay";  // a setting for other day counts
    static int GetNormalOffsetTime();  // a shift of the server clock for debugging
    static DateTime GetUTCTDate();
    static int GetUTCTimeStamp();
    static DateTime GetServerUTCTime();
    static DateTime GetServerStableDateTime() { return GetServerUTCTime(); }
    static DateTime GetSerUtcTimeEx();

    // The game day: the date is the current one, the time of day is how long it has lasted.
    static DateTime GetNormalRefreshTime();
    static DateTime GetNormalRefreshTimeEx();
    static DateTime ConvertRefreshKind(const DateTime& time);
    static long long GetNextRefreshTime(long long time);  // the first start of a game day after that time
    static bool CheckServerTimeValid();                   // the device's clock is at most 5 days off

    // Conversions
    static DateTime TimeStampToUtcDateTime(int timeStamp);
    static int UtcDateTimeToTimeStamp(const DateTime& time);
    static long long TotalSeconds(const DateTime& dateTime);
    static DateTime TimeStampToLocalTime(int timeStamp);  // with the zone's offset of 1970
    static int LocalTimeToTimeStamp(const DateTime& time);
    static double LocalTimeToTimeStampMs(const DateTime& time);
    static int TimeToDateInt(const DateTime& time);  // 20240229
    static int GetMonthDaysCount(const DateTime& dt);
    static int GetDayOfWeek(int dayOfWeek);      // 0 for all but 1 to 6
    static int GetDayFromMonday(int dayOfWeek);  // Monday 0 to Sunday 6
    static int GetLocalHour(int hour);
    // A date as one whole number, which survives a move to another time zone.
    static std::string DateTimeText(const DateTime& dateTime);
    static DateTime ParseDateTimeText(std::string_view text, const DateTime& defaultVal);
    static void SaveDateTime(std::string_view key, const DateTime& dateTime);
    static DateTime LoadDateTime(std::string_view key, const DateTime& defaultVal);

    // Keeping the clocks right
    static void SyncServerTime(int time);  // a server has told its time
    static void CheckLocalStableTimeByServerTime(int time);
    static void CheckLocalStableTimeByStorage(int time);  // the stable time kept in the save
    static void ReadLocalTimeOffset();
    static void ResetLocalStableTime();
    static void ClearLocalTimeOffsetCache();
    static inline std::function<void(int)> keepStableTimeInSave;  // set by the user data

    // For debug tools
    static void SetDebugServerLocalTimeOffset(int offset);
    static void DebugAddLocalDay();
    static void DebugClearLocalOffset();
};
