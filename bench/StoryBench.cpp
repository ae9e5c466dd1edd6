// What stories and lessons cost: finding them, and a frame while somebody talks or a lesson points at something.
#include "FrameTimes.h"
#include "engine/assets/Assets.h"
#include "engine/assets/Files.h"
#include "engine/base/Log.h"
#include "engine/device/Clock.h"
#include "engine/web/Network.h"
#include "engine/window/Screen.h"
#include "home/main/HomeEvents.h"
#include "home/story/IntroEvents.h"
#include "home/story/NIntroBase.h"
#include "home/story/NIntroLogic.h"
#include "home/story/StoryEvents.h"
#include "runtime/NGameRuntime.h"
#include "userdata/NUserData.h"
#include "userdata/queries/Stories.h"
#include "userdata/queries/StoryTriggers.h"
#include "userdata/queries/TableReload.h"

// main stops the clock, so it is moved on by hand before each frame, by a sixtieth of a second:
// 120 frames are two seconds of game time.
static void Pass(FrameTimes& times, int frames) {
    for (; frames > 0; --frames) {
        Clock::Advance(1.0 / 60);
        times.Run();
    }
}

// Runs the work once untimed, so that first-time loading does not count, then gives the mean of
// 100 runs.
template <class Work>
static void Measure(const char* what, Work work) {
    constexpr int times = 100;
    work();
    const double begin = Milliseconds();
    for (int i = 0; i < times; ++i) work();
    std::printf("%-34s %.4f ms\n", what, (Milliseconds() - begin) / times);
}

int main() {
    char name[] = "/tmp/bench.XXXXXX";
    files::SetPersistentFolder(mkdtemp(name));
    Clock::Stop(1'700'000'000'000);
    Log::isWriting = false;
    Network::SetReachability(NetworkReachability::None);
    Assets::UseGame();
    Screen::width = 1364, Screen::height = 768;
    Loop::ChangeScene("Scenes/Main");
    Loop::Frames(3);
    const auto bus = NEventManager::Instance();
    bool isThere = false;
    // Listens before any frame of the wait is run, so the event cannot be missed there. The flag
    // is captured by reference and has to outlive the listener's calls.
    bus->Listen<NGH_EnterHomeAnimFinished>([&](const auto&) { isThere = true; });
    // other takes the frames between the measured stretches and is never printed.
    FrameTimes other, story, lesson;
    while (!isThere) Pass(other, 1);
    Pass(other, 60);
    Pass(story, 120);
    story.Print("a story");
    // Each round skips what is being told and gives the game a second to go on, until a lesson
    // runs.
    while (!NIntroManager::Instance()->IsIntroRunning) {  // the first stories lead to one
        bus->Send<StorySkip>();
        Pass(other, 60);
    }
    // Two seconds for the lesson to settle before its frames count.
    Pass(other, 120);
    Pass(lesson, 120);
    lesson.Print("a lesson");

    Measure("the stories due at home", [] { NGameTableTools::GetUntriggeredStoryWhenEnterHome(1, true); });
    // Each run destroys the logic that the run before has added, so there is one at a time. The
    // last one stays and hears the offers measured next.
    Measure("all lessons anew", [&] {
        NGameRuntime::GetLogic<NIntroLogic>()->sceneObject().Destroy();
        NGameRuntime::Instance()->AddLogicInactive(NIntroLogic::StaticClass())->sceneObject().SetActive(true);
    });
    Measure("an offer to all lessons",
            [&] { bus->Send(IntroTrigger{.trigger = NIntroManager::Trigger::DialogPopFinish, .info = "none"}); });
    // mkdtemp has written the real name of the folder into name.
    files::Remove(name);
}
