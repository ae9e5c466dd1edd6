/*
 * Drives the start of the game on a simulated loop: weighted first steps, a whole Launch, settings
 * kept over a restart, and a splash scene giving way to the next. Steps and listeners go into
 * InitTask through static members before Execute is started as a routine; Loop::Frames then moves
 * it on, and the tests compare what was heard. The other tests look at the singletons after
 * Launch, or at the scene and at what a touch hits.
 */
#include <gtest/gtest.h>

#include "engine/TestFolder.h"
#include "engine/device/Settings.h"
#include "engine/ui/Canvas.h"
#include "runtime/Launch.h"
#include "runtime/NGameRuntime.h"
#include "runtime/NGameSettings.h"
#include "runtime/SettingsEvents.h"
#include "runtime/start/InitTask.h"
#include "runtime/start/StartUp.h"
#include "tables/SetRows.h"
#include "userdata/NUserData.h"

namespace {

// The test framework builds a new fixture for each test, so the folder and the device are made
// before its body runs and go away after it, the device first.
struct Start : testing::Test {
    const AssetFolder folder;
    const DeviceFolder device;
};

struct Host : Component {
    DESCRIBED(Host, Component)
public:
    Routine Fail() {
        co_await NextFrame();
        throw std::runtime_error("no network");
    }
};
DESCRIBE(Host) {}

}  // namespace

// The weights add up to 125: the first step ends at 5/125 = 0.04, half of the second makes (5 +
// 60)/125 = 0.52, and its Done gives 1.00. The end is told after the last progress.
TEST_F(Start, StepsFillTheBarByTheirWeight) {
    std::string seen;
    InitTask* slow = nullptr;
    InitTask::AddTask([](InitTask& task) { task.Done(); }, 5);
    // This step stays open until the test calls Done through the kept pointer, so the bar rests at
    // 0.04 meanwhile.
    InitTask::AddTask([&](InitTask& task) { slow = &task; }, 120);
    InitTask::onProgresEvent.Add([&](float progress) { seen += Format("{0:F2} ", progress); });
    InitTask::onFinishEvent.Add([&] { seen += "end"; });
    SceneObject::Create("host").AddComponent<Host>().StartRoutine(InitTask::Execute());
    Loop::Frames(2);
    EXPECT_TRUE(slow);
    slow->SetProgress(0.5f);
    slow->Done();
    Loop::Frames(2);
    EXPECT_EQ(seen, "0.00 0.04 0.52 1.00 end");
}

TEST_F(Start, AStepThatFailsEndsOnlyItself) {
    bool isOver = false;
    auto& host = SceneObject::Create("host").AddComponent<Host>();
    const LogCapture log;
    InitTask::AddTask([](InitTask&) { throw std::runtime_error("no table"); });
    // This one fails a frame later, inside the routine given to DoneAfter, while the step before
    // throws straight from its call. Both must count as over, or the end would not come.
    InitTask::AddTask([&](InitTask& task) { task.DoneAfter(host, host.Fail()); });
    InitTask::onFinishEvent.Add([&] { isOver = true; });
    host.StartRoutine(InitTask::Execute());
    Loop::Frames(10);
    EXPECT_TRUE(isOver);
    EXPECT_TRUE(log.Has("no table") && log.Has("no network"));
}

// Whatever is missing or damaged, the player comes to his home.
TEST_F(Start, EndsWithoutAnyFiles) {
    Launch();
    EXPECT_TRUE(NGameRuntime::UserData());
    EXPECT_EQ(Settings::GetInt(NUserData::AB_TEST_PREF_KEY), 82);
}

TEST_F(Start, SettingsLastAndTellWhoListens) {
    Launch();
    std::string heard;
    NEventManager::Instance()->Listen<MusicEnabled>(
        [&](const auto& event) { heard += event.enabled ? "on " : "off "; });
    NGameSettings::Instance()->SetMusicEnabled(false);
    // The listener came after Launch and the only change was to off, so the leading "on" is the
    // present state, told to a latecomer.
    EXPECT_EQ(heard, "on off ");
    NGameSettings::Instance()->SetCurrentLanguage("XX");
    NGameSettings::Instance()->SetEraseTimeScale(1.25f);  // which was the fast one once
    Loop::Reset();
    SetRows("game_config", {{{"ID", "1"}, {"M3_SPEED", "1.5"}}});
    Launch();
    EXPECT_FALSE(NGameSettings::Instance()->musicEnabled());
    EXPECT_TRUE(NGameSettings::Instance()->soundEnabled());
    EXPECT_EQ(NGameSettings::Instance()->currentLanguage(), "EN");
    // The 1.25 set before the restart does not come back: the speed now follows M3_SPEED of the
    // new table.
    EXPECT_EQ(NGameSettings::Instance()->eraseTimeScale(), 1.5f);
}

// What a splash leaves behind would take every touch.
TEST_F(Start, TheFirstPictureGivesWayToTheGame) {
    folder.Write("Scenes/Splash.xml", R"(<NSplashSceneManager nextScene="Scenes/Next">
        <NMainSplashDialog field="splashDialog"> <with.Canvas/> <Image field="bg" size="9,9"/> <Image field="logo" size="9,9"/>
        </NMainSplashDialog> </NSplashSceneManager>)");
    folder.Write("Scenes/Next.xml", "<Object/>");
    Loop::ChangeScene("Scenes/Splash");
    const auto middle = [] { return Canvas::HitAny({682, 384}); };
    Loop::Frames(60);
    EXPECT_TRUE(middle());
    Loop::Frames(100);
    EXPECT_EQ(Loop::scene, "Scenes/Next");
    EXPECT_FALSE(middle());
    Loop::Frames(60);
    EXPECT_FALSE(SceneObject::Root().GetComponentInChildren<Canvas>(true));
}
