// What the game's content costs the main thread: 500 bundles with 20,000 assets, all of them in the package.
#include <chrono>
#include <cstdio>
#include <filesystem>
#include <thread>
#include <unistd.h>

#include "FrameTimes.h"
#include "engine/assets/Bundle.h"
#include "engine/assets/Files.h"
#include "engine/assets/Md5.h"
#include "engine/assets/Package.h"
#include "resources/NOTAConfig.h"
#include "resources/NResourceLogic.h"
#include "resources/NResourceManagerEx.h"
#include "runtime/NGameConfig.h"
#include "runtime/NGameRuntime.h"
#include "userdata/NUserData.h"
#include "userdata/UserDataEvents.h"

template <class Work>
static double Milliseconds(Work work) {
    const double start = Milliseconds();
    work();
    return Milliseconds() - start;
}

template <class Work>
static double Best(Work work) {
    double best = 1e9;
    for (int i = 0; i < 10; ++i) best = std::min(best, Milliseconds(work));
    return best;
}

template <class Condition>
static void RunUntil(const char* what, Condition isOver) {
    double all = 0, longest = 0;
    int frames = 0;
    for (; !isOver(); ++frames) {
        std::this_thread::sleep_for(std::chrono::milliseconds(5));
        const double frame = Milliseconds([] { Loop::Frame(1.0 / 60); });
        all += frame;
        longest = std::max(longest, frame);
    }
    std::printf("%s: %d frames, %.1f ms of the main thread, the longest %.2f ms\n", what, frames, all, longest);
}

int main() {
    const std::string folder = std::filesystem::temp_directory_path() / ("dwellwick_" + std::to_string(getpid()));
    files::SetPersistentFolder(folder + "/data");
    files::SetPackagedFolder(folder + "/package");
    files::MakeFolder(NResourceManagerEx::ReadOnlyPath());

    NResourceRecord record;
    record.version = 606;
    record.readWritePath = NResourceManagerEx::ReadOnlyPath();
    std::vector<NAssetBundleName> names;
    for (int i = 0; i < 500; ++i) {
        const std::string name = "room" + std::to_string(i);
        std::vector<std::string> assets;
        std::vector<Bundle::Source> sources;
        for (int j = 0; j < 40; ++j) {
            assets.push_back("Rooms/" + name + "/Furniture/sofa_" + std::to_string(j) + ".png");
            sources.push_back({assets.back(), Md5(assets.back())});
        }
        const std::string bytes = Bundle::Pack(sources);
        files::Write(NResourceManagerEx::ReadOnlyPath() + "/" + name, bytes);
        record.SetBundle({name, NLoadType::LoadFromFile, static_cast<int64_t>(bytes.size()), Md5(bytes), true, 606},
                         assets);
        if (i < 60) names.emplace_back(name);
    }
    const std::string bytes = record.Bytes();
    std::printf("record of %d bundles and %zu assets: saved in %.1f ms, ", record.Bundles().Count(),
                record.AssetCount(), Best([&] { record.Save(NGameConfig::RESOURCE_LIST_FILE); }));
    std::printf("read in %.1f ms, ", Best([&] { NResourceRecord().Init(bytes); }));
    std::printf("copied in %.1f ms\n", Best([&] { NResourceRecord copy = record; }));

    auto& manager = NResourceManagerEx::Instance();
    for (const char* what : {"first start", "later start"}) {
        manager.resourceRecord.Clear();
        auto& host = SceneObject::Create("host").AddComponent<NComponentBase>();
        const RoutineHandle check = host.StartRoutine(manager.InitCheckResourcesCo());
        RunUntil(what, [&] { return !check.IsRunning(); });
    }
    bool isDone = false;
    manager.PreloadResources(names, [&] { isDone = true; });
    RunUntil("60 bundles open", [&] { return isDone; });
    Loop::Reset();

    UsePackage();
    auto& host = SceneObject::Create("host").AddComponent<NComponentBase>();
    const RoutineHandle start = host.StartRoutine(NResourceLogic::DiffCo(100, [](float) {}));
    RunUntil("the game's own content compared and open", [&] { return !start.IsRunning(); });
    Loop::Reset();

    std::filesystem::remove_all(folder + "/data");
    UsePackage("phone");
    NTableManager::ReloadTables("Tables", 0);
    NGameRuntime::Instance()->CreateUserData().SetLevel(NResourceLogic::BEGIN_DIFF_LEVEL);
    NGameRuntime::Instance()->AddLogicInactive(NResourceLogic::StaticClass())->sceneObject().SetActive(true);
    NEventManager::Instance()->Send<UserDataLoaded>();
    RunUntil("the small package compared and open", [] { return NResourceManagerEx::Instance().diffInited; });
    std::printf("priorities of all that is to come: %.2f ms\n", Milliseconds([] {
                    NEventManager::Instance()->Send(ResourceCheckResourceVersion::Create(NOTAConfig::OTAVersion));
                }));
    Loop::Reset();
    std::filesystem::remove_all(folder);
}
