/*
 * Checks which notifications are planned for a player who leaves, when they are sent to the
 * device, and when the player is asked to allow them. NotificationPlan takes the present time and
 * chooses from tables, energy, events and festivals; Planned prints its choice as lines of day,
 * time and text. NNotificationLogic hands such a plan to the device when the game pauses, which is
 * seen in the recorded SDK calls. The question itself comes from NotificationRequest, with pauses
 * measured on the test clock.
 */
#include <algorithm>

#include "engine/device/Clock.h"
#include "engine/device/DesktopSdk.h"
#include "engine/device/Device.h"
#include "engine/device/Settings.h"
#include "events/framework/NEventHelper.h"
#include "runtime/NGameSettings.h"
#include "sdk/NNotificationLogic.h"
#include "sdk/NotificationPlan.h"
#include "sdk/NotificationRequest.h"
#include "ui/GameDialogs.h"
#include "userdata/EnergyData.h"
#include "userdata/PlayerTest.h"

namespace {

struct Notifications : PlayerTest {
    Notifications() {
        // Day 15 at 20:00 is the moment all expected times below are counted from, unless a test
        // moves on.
        GoTo(15, 20);
        SetRows("feature", {{{"ID", "1"}}});
        std::vector<Row> rows;
        for (const char* id : {"20002", "20003"})
            rows.push_back({{"ID", id}, {"ORDER", "9"}, {"DESC_ANDROID", "come back"}});
        for (const char* id : {"30001", "30002", "30003", "30004", "30005", "30006", "30007"})
            rows.push_back({{"ID", id}, {"ORDER", "1"}, {"DESC_ANDROID", "energy"}});
        for (const char* id : {"51001", "51002", "51003", "51004"})
            rows.push_back({{"ID", id}, {"ORDER", "5"}, {"DESC_ANDROID", "all energy"}});
        SetRows("notification", rows);
        user->energyData().IncreaseEnergy(5, false);
        user->energyData().DecreaseEnergy(5);
    }
    // A plan holds seconds from now. Added to the same now they give a date text, of which the
    // eight characters from position 8 are the day, hour and minute, such as "15 20:50".
    static std::string Planned() {
        std::string all;
        const DateTime now = NTimeUtils::GetLocalNow();
        for (const auto& one : NotificationPlan(now).Choose())
            all += Format("{0} {1}\n", now.AddSeconds(one.seconds).ToText().substr(8, 8), one.text);
        return all;
    }
};

struct Bank : Object, IEventHandle {
    std::string ActivityTag() const override { return "bank"; }
    bool IsEventRunning() const override { return false; }
    int CurrentEventId() const override { return 0; }
};

}  // namespace

TEST_F(Notifications, OfWhatComesAtOnceTheMostImportantIsTold) {
    // At most one line stands at any time of day, though the tables hold many rows. The two calls
    // to come back lie 7 and 14 days after the start, on the 22nd and the 29th at 20:00.
    EXPECT_EQ(Planned(),
              "15 20:50 all energy\n16 12:20 energy\n16 20:20 all energy\n17 12:20 energy\n17 20:20 all energy\n"
              "18 12:20 energy\n18 20:20 all energy\n19 12:20 energy\n19 20:20 all energy\n20 12:20 energy\n"
              "20 20:20 all energy\n22 20:00 come back\n29 20:00 come back\n");
    // An hour and a half later nothing is left for the evening of the 15th, and the plan begins at
    // noon of the next day.
    GoTo(15, 21, 30);
    EXPECT_TRUE(Planned().starts_with("16 12:20 ")) << "nobody is woken at night";
}

TEST_F(Notifications, EventsTellWhenTheyBeginAndEnd) {
    SetRows("notification", {{{"ID", "1"}, {"ORDER", "2"}, {"DESC_ANDROID", "begins"}},
                             {{"ID", "2"}, {"ORDER", "2"}, {"DESC_ANDROID", "goes on"}},
                             {{"ID", "3"}, {"ORDER", "2"}, {"DESC_ANDROID", "ends soon"}},
                             {{"ID", "20002"}},
                             {{"ID", "20003"}}});
    SetRows("event", {{{"ID", "1"},
                       {"TYPE", "bank"},
                       {"IS_WORK", "1"},
                       {"EVENT_TYPE", "2"},
                       {"START_DAY", "5"},
                       {"END_DAY", "2"},
                       {"NOTIFICATION_START_ID", "1"},
                       {"NOTIFICATION_NOTICE_ID", "2"},
                       {"NOTIFICATION_END_ID", "3"}}});
    // The row in the table is not enough: the event also needs a registered handle whose
    // ActivityTag equals its TYPE, here "bank".
    EXPECT_FALSE(Planned().starts_with("17 ")) << "nobody has built it yet";
    Bank bank;
    // The helper is given the address of a local object, which therefore has to live until the
    // plan has been made. The plan counts the event although its handle says that it isn't
    // running.
    NEventHelper::Instance().RegisterEventHandle(&bank);
    // The first day gets the text for the start, the days between the one for the notice, and the
    // last the one for the end.
    EXPECT_TRUE(Planned().starts_with("17 12:20 begins\n18 12:20 goes on\n19 12:20 goes on\n20 12:20 ends soon\n"))
        << Planned();
}

// Each evening, and at the end on the last one that is early enough.
TEST_F(Notifications, FestivalsAreToldInTheEvening) {
    SetRows("notification", {{{"ID", "1"}, {"ORDER", "2"}, {"DESC_ANDROID", "begins"}},
                             {{"ID", "2"}, {"ORDER", "2"}, {"DESC_ANDROID", "goes on"}},
                             {{"ID", "3"}, {"ORDER", "2"}, {"DESC_ANDROID", "ends soon \xF0\x9F\x8E\x81"}},
                             {{"ID", "20002"}},
                             {{"ID", "20003"}}});
    // The festival runs from the 17th to the 20th. Its last notice comes on the evening of the
    // 19th, since 20:20 on the 20th would be too late.
    const DateTime start = NTimeUtils::GetLocalNow().AddDays(2), end = start.AddDays(3);
    const std::string dates[]{std::to_string(start.Year()), std::to_string(start.Month()), std::to_string(start.Day()),
                              std::to_string(end.Year()),   std::to_string(end.Month()),   std::to_string(end.Day())};
    SetRows("festival", {{{"ID", "snow"},
                          {"START_YEAR", dates[0]},
                          {"START_MONTH", dates[1]},
                          {"START_DAY", dates[2]},
                          {"END_YEAR", dates[3]},
                          {"END_MONTH", dates[4]},
                          {"END_DAY", dates[5]},
                          {"NOTIFICATION_START_ID", "1"},
                          {"NOTIFICATION_NOTICE_ID", "2"},
                          {"NOTIFICATION_END_ID", "3"}}});
    EXPECT_TRUE(Planned().starts_with("17 20:20 begins\n18 20:20 goes on\n19 20:20 ends soon \xF0\x9F\x8E\x81\n"))
        << Planned();
    Device::Facts().systemVersion = "5.1";
    // Only the emoji is taken out; the space before it stays, so the line ends with a blank.
    EXPECT_NE(Planned().find("ends soon \n"), std::string::npos) << "old phones have no emoji";
}

TEST_F(Notifications, OnlyPlayersWhoAreAwayAndWantItAreTold) {
    DesktopSdk& sdk = DesktopSdk::Get();
    StartLogic<NNotificationLogic>();
    const auto settings = NGameSettings::Instance();
    // The logic needs some frames before the device's permission shows in the settings.
    Frames(10);
    EXPECT_TRUE(settings->notificationEnabled()) << "the device has allowed it";
    // Clears the record first, so only calls made by this one change of pause are counted. The
    // former notifications must be cancelled each time, on leaving as well as on coming back, and
    // also when the player wants none.
    const auto count = [&](bool isPaused) {
        sdk.isRecording = true;
        sdk.calls.clear();
        Loop::Pause(isPaused);
        EXPECT_TRUE(std::ranges::find(sdk.calls, "Utils.unScheduleNotification(null)") != sdk.calls.end());
        return std::ranges::count_if(sdk.calls, [](auto& call) { return call.starts_with("Utils.addNotification"); });
    };
    // As many as the lines expected in the first test: one on the 15th, two on each of the five
    // days after it, and two calls to come back.
    EXPECT_EQ(count(true), 13);
    EXPECT_EQ(count(false), 0);
    settings->SetNotificationEnabled(false);
    EXPECT_EQ(count(true), 0);
}

using NotificationQuestion = GameDialogs;

// Other phones than Android's are asked by a dialog of the game, less often the more the player has refused.
TEST_F(NotificationQuestion, HasItsPauses) {
    SetRows("game_config", {{{"ID", "1"},
                             {"NOTIFICATION_REQUEST_CD_1", "100"},
                             {"NOTIFICATION_REQUEST_CD_2", "1000"},
                             {"NOTIFICATION_REQUEST_CD_3", "10000"}}});
    using enum RequestNotificationType;
    const auto asks = [](RequestNotificationType type) {
        const auto dialog = NotificationRequest::TryShow(type);
        // Closes the dialog at once, so the next question doesn't meet the last one on the screen.
        if (dialog) NUIManager::Instance()->ClearDialogs();
        return static_cast<bool>(dialog);
    };
    EXPECT_FALSE(asks(Days8));
    Device::Facts().platform = "iOS";
    EXPECT_TRUE(asks(Days8));
    EXPECT_FALSE(asks(DailyTask)) << "it shares its pause with the other";
    // The pause that DailyTask shares with Days8 does not hold this type back.
    EXPECT_TRUE(asks(AllLevelClear));
    Clock::Advance(100);
    EXPECT_TRUE(asks(DailyTask));
    // With three refusals the second pause counts, 1000 instead of 100: still silent after 999
    // seconds, asking again one second later.
    Settings::Set("notification_request_close_count", 3);
    Clock::Advance(999);
    EXPECT_FALSE(asks(DailyTask));
    Clock::Advance(1);
    EXPECT_TRUE(asks(DailyTask));
}
