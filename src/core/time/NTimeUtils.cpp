/*
 * Keeps two clocks that run on the device's up-time, so that a change of the device's clock does
 * not move them while it stays on. The stable clock is a stored offset plus the up-time, and is
 * based on the device's clock again after a restart. Server time works the same way from the last
 * time received, and falls back to the device's clock until one arrives; SyncServerTime feeds
 * both. The shared state is built on first use through Based. Other functions convert between
 * stamps, dates and the day of the game, or store dates as text.
 */
#include "core/time/NTimeUtils.h"

#include <cstdlib>
#include <optional>

#include "engine/base/Log.h"
#include "engine/base/ProcessState.h"
#include "engine/device/Clock.h"
#include "engine/device/Settings.h"

static constexpr int One_Hour_Second = 3600;
static constexpr int One_Day_Second = 86400;

// Stored settings
static constexpr auto Key_SystemUpTime = "tu.suptime2";               // when the stable clock was last based or read
static constexpr auto Key_LocalTimeOffset = "tu.ltoffset2";           // the stable clock minus the up-time
static constexpr auto Key_LastServerLocalOffset = "tu.lastsloffset";  // its lead over the server at the last sync
static constexpr auto Key_BootId = "tu.boot";                         // which run of the device the two belong to
static constexpr auto KEY_NORMAL_TIME_OFFSET_DAY = "normalTimeOffsetDay";  // from here on: shifts for debugging
static constexpr auto KEY_NORMAL_TIME_OFFSET_SEC = "normalTimeOffsetSec";
static constexpr auto KEY_LOCAL_TIME_OFFSET_DAY = "local_time_offset_day";
static constexpr auto KEY_LOCAL_TIME_OFFSET_SEC = "local_time_offset_sec";
static constexpr auto SERVER_TIME_CHECK_DISABLED_KEY = "server_time_check_disabled";
static constexpr auto KEY_DEBUG_LOCAL_DAY_OFFSET = "debug_local_day_offset";

namespace {
struct State {
    // 0 until the first sync, which is how the server clocks choose their source.
    int serverTime = 0;             // the last one received
    int serverLocalTimeOffset = 0;  // that minus the up-time at which it came
    int localTimeOffset = 0;        // the stable clock minus the up-time
    // The start of 1970 in UTC, as the device's zone showed it: 01:00 in a zone one hour ahead.
    DateTime localStart;
};
std::optional<State> state;
}  // namespace

static State& Based() {
    if (!state) {
        // The state and its `localStart` have to be there before ReadLocalTimeOffset runs, because
        // that comes back here for both; otherwise the calls would never end.
        state.emplace();
        state->localStart =
            DateTime(NTimeUtils::epochStart.AddSeconds(Clock::ZoneOffset(0)).Ticks(), DateTime::Kind::Local);
        ProcessState::OnReset([] { state.reset(); });
        NTimeUtils::ReadLocalTimeOffset();
    }
    return *state;
}

// Drops the fraction. An int holds about 68 years of seconds, so stamps counted from 1970 fit
// until January 2038.
static int Whole(TimeSpan span) { return static_cast<int>(span.ticks / TimeSpan::perSecond); }

static DateTime DeviceUtc() {
    return DateTime(NTimeUtils::epochStart.Ticks() + Clock::UtcMs() * 10'000, DateTime::Kind::Utc);
}
static DateTime DeviceLocal() {
    const DateTime utc = DeviceUtc();
    return DateTime(utc.AddSeconds(Clock::ZoneOffset(Clock::UtcMs() / 1000)).Ticks(), DateTime::Kind::Local);
}
static int LocalDebugOffset() {
    return Settings::GetInt(KEY_LOCAL_TIME_OFFSET_DAY) * One_Day_Second + Settings::GetInt(KEY_LOCAL_TIME_OFFSET_SEC);
}

DateTime NTimeUtils::localStart() { return Based().localStart; }

int NTimeUtils::GetSystemUpTime() { return static_cast<int>(Clock::UpTimeMs() / 1000); }
int NTimeUtils::GetLocalStableTime() { return std::max(0, Based().localTimeOffset + GetSystemUpTime()); }
DateTime NTimeUtils::GetLocalStableDateTime() {
    // Works in milliseconds and, unlike GetLocalStableTime, does not stop at 0. The LL keeps the
    // product from overflowing an int.
    return localStart() + TimeSpan{(Clock::UpTimeMs() + Based().localTimeOffset * 1000LL) * 10'000};
}
DateTime NTimeUtils::GetLocalStableDateTime(int localStableTime) { return localStart().AddSeconds(localStableTime); }
// Both dates carry the zone's offset, so it cancels out and leaves the seconds since 1970, plus
// any change of that offset since then: an hour of summer time adds 3600.
int NTimeUtils::GetLocalNowTime() { return Whole(DeviceLocal() - localStart()) + LocalDebugOffset(); }
DateTime NTimeUtils::GetLocalNow() { return DeviceLocal().AddSeconds(LocalDebugOffset()); }
int NTimeUtils::GetLocalUtcTime() { return Whole(DeviceUtc() - localStart()); }

int NTimeUtils::StableServerTime() {
    // A time of 1000000 received at up-time 500 gives an offset of 999500, so at up-time 560 the
    // clock reads 1000060.
    const int time = Based().serverTime ? state->serverLocalTimeOffset + GetSystemUpTime() : GetLocalNowTime();
    return time + GetNormalOffsetTime();
}
int NTimeUtils::StableServerTimeEx() {
    return Based().serverTime ? StableServerTime() : GetLocalUtcTime() + GetNormalOffsetTime();
}
int NTimeUtils::MServerTime() { return Based().serverTime; }
int NTimeUtils::ServerLocalTimeOffset() { return Based().serverLocalTimeOffset; }
int NTimeUtils::GetNormalOffsetTime() {
    return Settings::GetInt(KEY_NORMAL_TIME_OFFSET_DAY) * One_Day_Second + Settings::GetInt(KEY_NORMAL_TIME_OFFSET_SEC);
}

DateTime NTimeUtils::GetUTCTDate() { return DeviceUtc(); }
int NTimeUtils::GetUTCTimeStamp() { return UtcDateTimeToTimeStamp(GetUTCTDate()); }
DateTime NTimeUtils::GetServerUTCTime() { return TimeStampToUtcDateTime(StableServerTime()); }
DateTime NTimeUtils::GetSerUtcTimeEx() { return TimeStampToUtcDateTime(StableServerTimeEx()); }

DateTime NTimeUtils::GetNormalRefreshTime() { return ConvertRefreshKind(GetServerUTCTime()); }
DateTime NTimeUtils::GetNormalRefreshTimeEx() { return ConvertRefreshKind(GetSerUtcTimeEx()); }
// Moves the change of day from midnight to the refresh: with a refresh hour of 5, 04:59 becomes
// 23:59 of the day before. The result is good for its date, not as a time to show.
DateTime NTimeUtils::ConvertRefreshKind(const DateTime& time) { return time.AddHours(-REFRESH_HOUR_UTC); }
long long NTimeUtils::GetNextRefreshTime(long long time) {
    const DateTime day = ConvertRefreshKind(TimeStampToUtcDateTime(static_cast<int>(time))).Date();
    // Later than `time` even at the refresh itself: with a refresh hour of 5, 04:59 on the 10th
    // gives 05:00 that day, and 05:00 gives 05:00 on the 11th.
    return TotalSeconds(day.AddDays(1).AddHours(REFRESH_HOUR_UTC));
}
bool NTimeUtils::CheckServerTimeValid() {
    if (Settings::GetInt(SERVER_TIME_CHECK_DISABLED_KEY) == 1) return true;
    return std::abs((GetNormalRefreshTime() - DeviceLocal()).ticks) <= 5 * TimeSpan::perDay;
}

DateTime NTimeUtils::TimeStampToUtcDateTime(int timeStamp) { return epochStart.AddSeconds(timeStamp); }
int NTimeUtils::UtcDateTimeToTimeStamp(const DateTime& time) { return Whole(time - epochStart); }
// Keeps 64 bits, unlike UtcDateTimeToTimeStamp, and so also serves dates after 2038.
long long NTimeUtils::TotalSeconds(const DateTime& dateTime) {
    return (dateTime - epochStart).ticks / TimeSpan::perSecond;
}
DateTime NTimeUtils::TimeStampToLocalTime(int timeStamp) { return localStart().AddSeconds(timeStamp); }
int NTimeUtils::LocalTimeToTimeStamp(const DateTime& time) { return Whole(time - localStart()); }
double NTimeUtils::LocalTimeToTimeStampMs(const DateTime& time) { return (time - localStart()).TotalSeconds() * 1000; }
// Later dates give larger numbers, but a difference is no count of days: 20240301 - 20240229 is
// 72.
int NTimeUtils::TimeToDateInt(const DateTime& time) { return time.Year() * 10000 + time.Month() * 100 + time.Day(); }
int NTimeUtils::GetMonthDaysCount(const DateTime& dt) { return DateTime::DaysInMonth(dt.Year(), dt.Month()); }
int NTimeUtils::GetDayOfWeek(int dayOfWeek) { return dayOfWeek >= 1 && dayOfWeek <= 6 ? dayOfWeek : 0; }
int NTimeUtils::GetDayFromMonday(int dayOfWeek) {
    // Sunday, 0, moves to the end of the week as 6, and Monday becomes 0, as do values out of
    // range.
    return dayOfWeek == 0 ? 6 : dayOfWeek >= 1 && dayOfWeek <= 6 ? dayOfWeek - 1 : 0;
}
int NTimeUtils::GetLocalHour(int hour) {
    // Takes the zone's whole hours off: hour 5 in a zone 8 hours ahead gives (5 - 8 + 24) % 24 =
    // 21. The 24 keeps the remainder from turning negative.
    return (hour - Clock::ZoneOffset(Clock::UtcMs() / 1000) / One_Hour_Second + 24) % 24;
}

// The stored number: ticks in the low 62 bits, the kind above them. Local dates are stored in UTC.
static constexpr long long tickBits = 0x3FFFFFFFFFFFFFFF;
static constexpr auto utcBit = 1ULL << 62, localBit = 1ULL << 63;

static long long SecondsOf(long long ticks) { return (ticks - NTimeUtils::epochStart.Ticks()) / TimeSpan::perSecond; }

std::string NTimeUtils::DateTimeText(const DateTime& dateTime) {
    long long ticks = dateTime.Ticks();
    if (dateTime.GetKind() == DateTime::Kind::Local) {
        const long long guess = SecondsOf(ticks);  // off by the zone's offset, which matters only when it changes
        // The inner offset brings the guess close to UTC, and the outer one is the offset in force
        // at that moment.
        ticks -= Clock::ZoneOffset(guess - Clock::ZoneOffset(guess)) * TimeSpan::perSecond;
    }
    const unsigned long long kind = dateTime.GetKind() == DateTime::Kind::Local ? localBit
                                    : dateTime.GetKind() == DateTime::Kind::Utc ? utcBit
                                                                                : 0;
    return NumberText(static_cast<long long>((ticks & tickBits) | kind));
}

DateTime NTimeUtils::ParseDateTimeText(std::string_view text, const DateTime& defaultVal) {
    long long packed = 0;
    if (!ParseLooseNumber(text, packed)) return defaultVal;
    const long long ticks = packed & tickBits;
    if (ticks >= DateTime(10000, 1, 1).Ticks()) return defaultVal;
    if (!(packed & localBit))
        return DateTime(ticks, packed & utcBit ? DateTime::Kind::Utc : DateTime::Kind::Unspecified);
    // Uses the zone of the device at reading, so after a change of zone the same moment comes back
    // with another wall time.
    return DateTime(ticks + Clock::ZoneOffset(SecondsOf(ticks)) * TimeSpan::perSecond, DateTime::Kind::Local);
}

void NTimeUtils::SaveDateTime(std::string_view key, const DateTime& dateTime) {
    Settings::Set(key, DateTimeText(dateTime));
}
DateTime NTimeUtils::LoadDateTime(std::string_view key, const DateTime& defaultVal) {
    return ParseDateTimeText(Settings::GetText(key), defaultVal);
}

// Moves the stable clock to that time.
static void SetStableTime(int time) {
    // Read once, so that the offset and the stored up-time belong to the same moment.
    const int upTime = NTimeUtils::GetSystemUpTime();
    Based().localTimeOffset = time - upTime;
    Settings::Set(Key_SystemUpTime, upTime);
    Settings::Set(Key_LocalTimeOffset, state->localTimeOffset);
}

void NTimeUtils::SyncServerTime(int time) {
    LogInfo("NPlatformUtils.Instance.GetSystemUpTime:{0}", Clock::UpTimeMs());
    Based().serverTime = time;
    state->serverLocalTimeOffset = time - GetSystemUpTime();
    CheckLocalStableTimeByServerTime(time);
}

void NTimeUtils::CheckLocalStableTimeByServerTime(int time) {
    if (time < 1) return;
    const int stable = GetLocalStableTime();
    if (Settings::Has(Key_LastServerLocalOffset)) {
        // Behind the lead over the server that it had at the last sync.
        const long long expected = static_cast<long long>(time) + Settings::GetInt(Key_LastServerLocalOffset);
        // The clock moves forward only. With a stored lead of 50 and a server time of 10000, a
        // clock at 9000 jumps to 10050, while one at 10100 stays and its lead of 100 is stored
        // below.
        if (expected > stable) {
            SetStableTime(static_cast<int>(expected));
            LogWarning("[TIME] correct local time by server {0} --> {1}", stable, GetLocalStableTime());
        }
    }
    // Comes after the correction, to store the lead of the corrected clock. On the first sync this
    // is the one step taken.
    Settings::Set(Key_LastServerLocalOffset, GetLocalStableTime() - time);
}

void NTimeUtils::CheckLocalStableTimeByStorage(int time) {
    if (time < 1) return;
    const int stable = GetLocalStableTime();
    // Being up to an hour behind is tolerated: a clock at 10000 ignores 13600 but takes over
    // 13601.
    if (static_cast<long long>(time) - stable <= One_Hour_Second) return;
    SetStableTime(time);
    LogWarning("[TIME] correct local time by storage {0} --> {1}", stable, GetLocalStableTime());
}

void NTimeUtils::ReadLocalTimeOffset() {
    const int upTime = GetSystemUpTime();
    const int storedUpTime = Settings::GetInt(Key_SystemUpTime), storedOffset = Settings::GetInt(Key_LocalTimeOffset);
    // The up-time alone misses a restart after which the device has run for longer than before.
    const bool hasRestarted =
        storedUpTime >= upTime || Settings::GetText(Key_BootId, Clock::BootId()) != Clock::BootId();
    // A stored offset fits just the run of the device in which it was made, as the up-time starts
    // over with each. After a restart, or with nothing usable stored, the device's clock becomes
    // the new base.
    if (storedUpTime < 1 || storedOffset < 1 || hasRestarted) {
        SetStableTime(GetLocalNowTime());
    } else {
        Based().localTimeOffset = storedOffset;
        Settings::Set(Key_SystemUpTime, upTime);
    }
    // Written after the comparison above, which would otherwise find no difference.
    Settings::Set(Key_BootId, Clock::BootId());
}

void NTimeUtils::ResetLocalStableTime() {
    // ReadLocalTimeOffset takes 0 as missing and bases the clock anew. The key of the lead still
    // exists, so the next sync expects a lead of 0 and lifts the clock at least to the server's
    // time.
    for (const auto key : {Key_SystemUpTime, Key_LocalTimeOffset, Key_LastServerLocalOffset}) Settings::Set(key, 0);
    ReadLocalTimeOffset();
    if (keepStableTimeInSave) keepStableTimeInSave(GetLocalStableTime());
}

// Clears the stored values alone; the running clock keeps its offset until the state is built
// again.
void NTimeUtils::ClearLocalTimeOffsetCache() {
    Settings::Delete(Key_SystemUpTime);
    Settings::Delete(Key_LocalTimeOffset);
}

// Shows in the server time once there has been a sync, and lasts until the next one overwrites it.
void NTimeUtils::SetDebugServerLocalTimeOffset(int offset) { Based().serverLocalTimeOffset = offset; }
void NTimeUtils::DebugAddLocalDay() {
    Settings::Set(KEY_DEBUG_LOCAL_DAY_OFFSET, Settings::GetInt(KEY_DEBUG_LOCAL_DAY_OFFSET) + 1);
}
void NTimeUtils::DebugClearLocalOffset() { Settings::Set(KEY_DEBUG_LOCAL_DAY_OFFSET, 0); }
