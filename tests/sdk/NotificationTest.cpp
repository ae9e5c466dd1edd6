#include <algorithm>

#include "engine/device/DesktopSdk.h"
#include "runtime/NGameSettings.h"
#include "sdk/NNotificationLogic.h"
#include "sdk/NotificationPlan.h"
#include "userdata/EnergyData.h"
#include "userdata/PlayerTest.h"

namespace {

struct Notifications : PlayerTest {
    Notifications() {
        GoTo(15, 20);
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
    static std::string Planned() {
        std::string all;
        const DateTime now = NTimeUtils::GetLocalNow();
        for (const auto& one : NotificationPlan(now).Choose())
            all += Format("{0} {1}\n", now.AddSeconds(one.seconds).ToText().substr(8, 8), one.text);
        return all;
    }
};

}  // namespace

TEST_F(Notifications, OfWhatComesAtOnceTheMostImportantIsTold) {
    EXPECT_EQ(Planned(),
              "15 20:50 all energy\n16 12:20 energy\n16 20:20 all energy\n17 12:20 energy\n17 20:20 all energy\n"
              "18 12:20 energy\n18 20:20 all energy\n19 12:20 energy\n19 20:20 all energy\n20 12:20 energy\n"
              "20 20:20 all energy\n22 20:00 come back\n29 20:00 come back\n");
    GoTo(15, 21, 30);
    EXPECT_TRUE(Planned().starts_with("16 12:20 ")) << "nobody is woken at night";
}

TEST_F(Notifications, OnlyPlayersWhoAreAwayAndWantItAreTold) {
    DesktopSdk& sdk = DesktopSdk::Get();
    NGameRuntime::Instance()->AddLogicInactive(NNotificationLogic::StaticClass())->sceneObject().SetActive(true);
    const auto settings = NGameSettings::Instance();
    Frames(10);
    EXPECT_TRUE(settings->notificationEnabled()) << "the device has allowed it";
    const auto count = [&](bool isPaused) {
        sdk.isRecording = true;
        sdk.calls.clear();
        Loop::Pause(isPaused);
        EXPECT_TRUE(std::ranges::find(sdk.calls, "Utils.unScheduleNotification(null)") != sdk.calls.end());
        return std::ranges::count_if(sdk.calls, [](auto& call) { return call.starts_with("Utils.addNotification"); });
    };
    EXPECT_EQ(count(true), 13);
    EXPECT_EQ(count(false), 0);
    settings->SetNotificationEnabled(false);
    EXPECT_EQ(count(true), 0);
}
