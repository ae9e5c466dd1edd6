/*
 * Checks the game's ideas of time against a stopped device clock that the tests move by hand. The
 * stable time follows the up time and may be pushed forward by the save or the server, while the
 * server time runs on from the last answer. Wall clock, up time and settings are separate, which
 * lets a test change one and see which results follow it. Reopening the game reads the stored
 * offset again while the device's state stays.
 */
#include <gtest/gtest.h>

#include "core/time/NTimeUtils.h"
#include "engine/base/Log.h"
#include "engine/base/ProcessState.h"
#include "engine/device/Clock.h"
#include "engine/device/Settings.h"

namespace {
constexpr int start = 1'700'000'000, day = 86400;

struct StableClock : testing::Test {
    // The long long factor matters: 1.7 billion seconds in milliseconds do not fit into an int.
    StableClock() { Clock::Stop(start * 1000LL, 500'000); }
    // Clock and settings are shared by the whole program and would otherwise leak into the next
    // test.
    ~StableClock() override { ProcessState::Reset(); }

    // The game is closed and opened again; the device's clocks and settings live on.
    static void Reopen() { NTimeUtils::ReadLocalTimeOffset(); }
};
}  // namespace

TEST_F(StableClock, FollowsTheUpTimeWhateverThePlayerSets) {
    EXPECT_EQ(NTimeUtils::GetLocalStableTime(), start);
    // The player sets the clock back a day, but the up time still advances by 10 s, and the stable
    // time follows that.
    Clock::SetWallClock((start - day) * 1000LL);
    Clock::Advance(10);
    EXPECT_EQ(NTimeUtils::GetLocalStableTime(), start + 10);
    EXPECT_EQ(NTimeUtils::GetLocalNowTime(), start - day + 10);
    Reopen();
    EXPECT_EQ(NTimeUtils::GetLocalStableTime(), start + 10);
}

TEST_F(StableClock, IsBasedAnewAfterARestartOfTheDevice) {
    EXPECT_EQ(NTimeUtils::GetLocalStableTime(), start);
    // The first up time is lower than before, which gives the restart away. The second is higher,
    // so comparing up times alone would miss it.
    for (const long long upTime : {5'000, 900'000}) {  // the second: it has now run for longer than last time
        Clock::SetWallClock((start + day) * 1000LL);
        Clock::Restart(upTime);
        Reopen();
        EXPECT_EQ(NTimeUtils::GetLocalStableTime(), start + day) << upTime;
    }
}

TEST_F(StableClock, IsPushedForwardByTheSaveBeyondAnHour) {
    // The limit itself is still ignored; one second more is taken over.
    NTimeUtils::CheckLocalStableTimeByStorage(start + 3600);
    EXPECT_EQ(NTimeUtils::GetLocalStableTime(), start);
    NTimeUtils::CheckLocalStableTimeByStorage(start + 3601);
    EXPECT_EQ(NTimeUtils::GetLocalStableTime(), start + 3601);
    // A save that lies behind never turns the time back.
    NTimeUtils::CheckLocalStableTimeByStorage(start);
    EXPECT_EQ(NTimeUtils::GetLocalStableTime(), start + 3601);
}

TEST_F(StableClock, KeepsItsLeadOverTheServer) {
    NTimeUtils::SyncServerTime(start - 100);  // the first time only notes the lead
    EXPECT_EQ(NTimeUtils::GetLocalStableTime(), start);
    // The lead noted above is 100 s, so the server's start - 50 becomes start + 50.
    NTimeUtils::SyncServerTime(start - 50);
    EXPECT_EQ(NTimeUtils::GetLocalStableTime(), start + 50);
    // With the lead this would be start - 400, which is behind the current time and therefore
    // ignored.
    NTimeUtils::SyncServerTime(start - 500);
    EXPECT_EQ(NTimeUtils::GetLocalStableTime(), start + 50);
}

TEST_F(StableClock, ServerTimeRunsOnFromTheLastAnswer) {
    Settings::Set("normalTimeOffsetDay", 1);
    EXPECT_EQ(NTimeUtils::StableServerTime(), start + day);
    NTimeUtils::SyncServerTime(5000);
    // The half second is cut off: 5000 + 2.5 gives 5002, plus the day from the setting.
    Clock::Advance(2.5);
    EXPECT_EQ(NTimeUtils::StableServerTime(), 5002 + day);
    NTimeUtils::SyncServerTime(0);  // back to the device's clock
    EXPECT_EQ(NTimeUtils::StableServerTime(), start + 2 + day);
}

TEST_F(StableClock, LocalTimeCountsFromTheZonesOwn1970) {
    Clock::Stop(start * 1000LL, 500'000, 2 * 3600);
    EXPECT_EQ(NTimeUtils::GetLocalNowTime(), start);
    // The zone is two hours ahead, so the same moment comes out 7200 s smaller in UTC.
    EXPECT_EQ(NTimeUtils::GetLocalUtcTime(), start - 7200);
    EXPECT_EQ(NTimeUtils::GetLocalNow() - NTimeUtils::GetUTCTDate(), TimeSpan::FromSeconds(7200));
    EXPECT_EQ(NTimeUtils::GetLocalHour(1), 23);
}

TEST_F(StableClock, TheGameDayBeginsAtFiveUtc) {
    const int five = NTimeUtils::UtcDateTimeToTimeStamp(DateTime(2024, 2, 29, 5));
    // The moment of the refresh already belongs to the new day, so the next one is a full day
    // away.
    EXPECT_EQ(NTimeUtils::GetNextRefreshTime(five), five + day);
    EXPECT_EQ(NTimeUtils::GetNextRefreshTime(five - 1), five);
    NTimeUtils::SyncServerTime(five - 1);
    // At 04:59:59 on the 29th the game day is still the 28th; one second later it changes.
    EXPECT_EQ(NTimeUtils::TimeToDateInt(NTimeUtils::GetNormalRefreshTime()), 20240228);
    Clock::Advance(1);
    EXPECT_EQ(NTimeUtils::TimeToDateInt(NTimeUtils::GetNormalRefreshTime()), 20240229);
}

TEST_F(StableClock, ServerTimeMayBeFiveDaysOff) {
    // The five hours come on top of the five days, and this farthest value is still accepted.
    const int farthest = start + 5 * day + 5 * 3600;
    NTimeUtils::SyncServerTime(farthest);
    EXPECT_TRUE(NTimeUtils::CheckServerTimeValid());
    NTimeUtils::SyncServerTime(farthest + 1);
    EXPECT_FALSE(NTimeUtils::CheckServerTimeValid());
    Settings::Set("server_time_check_disabled", 1);
    EXPECT_TRUE(NTimeUtils::CheckServerTimeValid());
}

TEST_F(StableClock, DatesAreStoredWithTheirKind) {
    Clock::Stop(start * 1000LL, 500'000, 3600);
    using Kind = DateTime::Kind;
    for (const Kind kind : {Kind::Unspecified, Kind::Utc, Kind::Local}) {
        const DateTime date(2024, 2, 29, 13, 5, 9, kind);
        NTimeUtils::SaveDateTime("date", date);
        const DateTime loaded = NTimeUtils::LoadDateTime("date", {});
        EXPECT_EQ(loaded, date);
        EXPECT_EQ(loaded.GetKind(), kind);
    }
    // The local date was saved last. Adding 2^63 to the number gives 638448051090000000, the count
    // of 100 ns steps since year 1, so the sign bit marks the local kind.
    EXPECT_EQ(Settings::GetText("date"), "-8584923985764775808");  // 12:05:09 in UTC
    // A text that is not a number makes loading fall back to the given default.
    Settings::Set("date", "soon");
    EXPECT_EQ(NTimeUtils::LoadDateTime("date", NTimeUtils::epochStart), NTimeUtils::epochStart);
}

TEST(DateTime, KnowsTheCalendar) {
    const DateTime date(2024, 12, 31, 23, 59, 58);
    EXPECT_EQ(date.DayOfYear(), 366);
    // Days count from Sunday as 0, so 2 is Tuesday; GetDayFromMonday moves Sunday to the end as 6.
    EXPECT_EQ(date.DayOfWeek(), 2);
    EXPECT_EQ(date.AddSeconds(2), DateTime(2025, 1, 1));
    EXPECT_EQ(NTimeUtils::GetMonthDaysCount(DateTime(2023, 2, 1)), 28);
    EXPECT_EQ(NTimeUtils::GetDayFromMonday(0), 6);
    EXPECT_EQ(NTimeUtils::GetDayFromMonday(1), 0);
}
