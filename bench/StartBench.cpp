// What the start costs: from the first picture to the end of loading, and on to the home.
//     bench_start [MILLISECONDS]    also tells the frames that take longer, and what was logged in them
#include "FrameTimes.h"
#include "core/bus/NEventManager.h"
#include "engine/assets/Assets.h"
#include "engine/assets/Files.h"
#include "engine/assets/Package.h"
#include "engine/base/Log.h"
#include "engine/scene/Background.h"
#include "engine/web/Network.h"
#include "engine/window/Screen.h"
#include "home/main/HomeEvents.h"
#include "runtime/start/StartEvents.h"

// Frames until the end of something, and those among them that take long.
struct Watch {
    double most;
    FrameTimes times;

    void Frame() {
        const double before = times.sum;
        LogCapture log;
        times.Run();
        Background::Wait();  // bundles open beside the main thread
        if (times.sum - before < most) return;
        std::printf("  frame %zu: %.1f ms\n", times.count, times.sum - before);
        for (const LogLine& line : log.lines) std::printf("      %.110s\n", line.text.c_str());
    }
    template <class Event>
    void Until(const char* what) {
        bool isOver = false;
        NEventManager::Instance()->Listen<Event>([&](const auto&) { isOver = true; });
        while (!isOver) Frame();
        NEventManager::Instance()->RemoveAllListenersForEvent<Event>();
        Print(what);
    }
    void Print(const char* what) {
        times.Print(what);
        std::printf("%34s %.0f ms in all\n", "", times.sum);
        times = {};
    }
};

int main(int count, char** given) {
    const double begin = Milliseconds();
    char name[] = "/tmp/bench.XXXXXX";
    const std::string folder = mkdtemp(name);
    files::SetPersistentFolder(folder);
    Log::isWriting = false;
    Network::SetReachability(NetworkReachability::None);
    Screen::width = 1364, Screen::height = 768;
    UsePackage();
    Watch watch{count > 1 ? std::atof(given[1]) : 1e9, {}};
    Loop::ChangeScene("Scenes/Splash");
    watch.Frame();
    std::printf("%-34s %.0f ms\n", "from the start of the program", Milliseconds() - begin);
    watch.Print("the first picture");
    while (Loop::scene != "Scenes/Main") watch.Frame();
    watch.Print("the splash, and the next scene");
    watch.Until<LoadingFinish>("until LoadingFinish");
    watch.Until<GameStart>("until GameStart");
    watch.Until<FirstEnterMain>("until the home stands");
    for (int i = 0; i < 120; ++i) watch.Frame();
    watch.Print("the first two seconds there");
    files::Remove(folder);
}
