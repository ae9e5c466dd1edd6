/*
 * Checks how durations, clock times and date stamps are turned into text or moved by days.
 * Localization is replaced by a function that returns the id followed by placeholders, so an
 * expected value shows both which text was chosen and which number went into it. That function,
 * the language and the number marks are static, so the fixture puts them back after each test. The
 * date stamp tests need none of this and use no fixture.
 */
#include <gtest/gtest.h>

#include "core/text/Localization.h"
#include "core/text/TimeTextUtils.h"
#include "engine/scene/Loop.h"
#include "engine/ui/Text.h"

using namespace GameUtils;

namespace {
struct TimeTexts : testing::Test {
    TimeTexts() {
        Localization::text = [](std::string_view id) { return std::string(id) + " {0} {1}"; };
    }
    ~TimeTexts() override {
        Loop::Reset();
        Localization::text = {};
        Localization::language = "EN";
        Localization::decimalMark = ".", Localization::groupMark = ",";
    }
};
std::string Hours(int seconds) { return DurationToHMSOrDayHour(seconds, "DH", "D"); }
}  // namespace

TEST_F(TimeTexts, ShowDurations) {
    // Must be set before the table below, because its entries are computed while the array is
    // built. With {0} alone, only the first argument can be seen: "DH=1" for 90000 seconds shows
    // the day and hides the hour.
    Localization::text = [](std::string_view id) { return std::string(id) + "={0}"; };
    // The values sit on both sides of each limit. 90061 is one day, one hour, one minute and one
    // second, hence 25:01:01 where days are not split off. DurationToHourOrMinute rounds up, so
    // 3601 seconds give 2 hours and 3599 give 60 minutes, while NewDurationToHMS rounds down and
    // makes 0 minutes of 59 seconds. Three days are shown as days with a limit of 3, but as
    // 72:00:00 with a limit of 4.
    const struct {
        std::string text, expected;
    } cases[] = {
        {DurationToHMS(59), "00:59"},
        {DurationToHMS(3600), "01:00:00"},
        {DurationToHMS(90061), "25:01:01"},
        {DurationToHMSWithDay(3661), "01:01:01"},
        {DurationToHMSWithDay(90061), "TID_CODE_TIME_MANY_DAYS=1"},
        {DurationToHMSOrDay(86399), "23:59:59"},
        {DurationToHMSOrDay(86400), "TID_CODE_TIME_MORE_THAN_ONE_DAY=1"},
        {DurationToHMSOrDayUnified(172799), "47:59:59"},
        {DurationToHMSOrDayUnified(172800), "TID_CODE_X_DAYS=2"},
        {Hours(86399), "23:59:59"},
        {Hours(86400), "D=1"},
        {Hours(90000), "DH=1"},
        {DurationToHMSOrDayHourIfDayLessThan(3 * 86400, 3, "DH", "D"), "D=3"},
        {DurationToHMSOrDayHourIfDayLessThan(3 * 86400, 4, "DH", "D"), "72:00:00"},
        {DurationToHourOrMinute(3600), "TID_CODE_HOUR=1"},
        {DurationToHourOrMinute(3601), "TID_CODE_HOUR=2"},
        {DurationToHourOrMinute(3599), "TID_CODE_MINUTE=60"},
        {DurationToHourOrMinute(0), "TID_CODE_MINUTE=0"},
        {NewDurationToHMS(59), "TID_CODE_MINUTE=0"},
        {NewDurationToHMS(90000), "TID_CODE_HOUR=25"},
        {NewDurationToHMS(3660), "TID_CODE_HOUR_MINUTE=1"},
        {UnlimitedEnergyDurationToHMS(90000), "TID_CODE_HOUR=1"},
    };
    for (const auto& [text, expected] : cases) EXPECT_EQ(text, expected);

    Text& label = SceneObject::Create("label").AddComponent<Text>();
    // The function under test writes into the label and not to a result, so the text is read back
    // from there.
    const auto age = [&](int seconds) {
        GetFormattedTimeForBrandChat(label, seconds);
        return label.GetText();
    };
    // No number is filled in for the newest messages, so the placeholder stays visible.
    EXPECT_EQ(age(59), "TID_CODE_JUST_NOW={0}");
    EXPECT_EQ(age(60), "TID_CODE_MESSAGE_TIME1=1");
    EXPECT_EQ(age(7200), "TID_CODE_MESSAGE_TIME2=2");
    EXPECT_EQ(age(2 * 86400), "TID_CODE_MESSAGE_TIME3=2");
}

TEST_F(TimeTexts, FollowTheLanguage) {
    // English uses twelve hours: 13 becomes 01, noon stays 12, and the half hour after midnight
    // keeps 00.
    EXPECT_EQ(GetLocalizedTime(13, 5, 9), "01:05:09 pm");
    EXPECT_EQ(GetLocalizedTime(12, 0, 0), "12:00:00 pm");
    EXPECT_EQ(GetLocalizedTime(0, 30, 0), "00:30:00 am");
    Localization::language = "DE", Localization::decimalMark = ",", Localization::groupMark = ".";
    EXPECT_EQ(GetLocalizedTime(13, 5, 9), "13:05:09");
    // N1 keeps one decimal. 0.25 is exact in binary, so the 3 shows that halves are rounded away
    // from zero, not to the even digit.
    EXPECT_EQ(ToLocalizedString(1234567.25, "N1"), "1.234.567,3");
    Localization::text = {};
    // Without a text function the id itself is shown.
    EXPECT_EQ(DurationToHMSOrDay(86400), "TID_CODE_TIME_MORE_THAN_ONE_DAY");
}

TEST(DateStamps, MoveByCalendarDays) {
    // A date stamp holds the digits of year, month and day; the leap day must survive the way
    // there and back. The next and previous stamps below count in seconds instead, 86400 to a day.
    EXPECT_EQ(ConvertStampToDateTime(20240229), DateTime(2024, 2, 29));
    EXPECT_EQ(TimeToDateInt(ConvertStampToDateTime(20240229)), 20240229);
    EXPECT_EQ(GetNxtDateStamp(0), 86400);
    EXPECT_EQ(GetPreDateStamp(86400), 0);
    EXPECT_FALSE(IsSameDay(DateTime(2024, 2, 28), DateTime(2023, 2, 28)));
    EXPECT_TRUE(IsSameDay(DateTime(2024, 2, 28), DateTime(2024, 2, 28, 23, 59, 59)));
}
