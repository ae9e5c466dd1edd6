// A record of analytics, from its event into the cache of those that wait for the service; and what it costs to wait.
#include <benchmark/benchmark.h>
#include <filesystem>

#include "Allocations.h"
#include "analytics/EconomyRecords.h"
#include "analytics/LevelRecords.h"
#include "analytics/NBiExLogic.h"
#include "analytics/NTrackingManager.h"
#include "analytics/NTrackingProviderInHouse.h"
#include "analytics/NTrackingProviderMivoSdk.h"
#include "engine/assets/Assets.h"
#include "engine/assets/Files.h"
#include "engine/base/Log.h"
#include "engine/device/Clock.h"
#include "engine/scene/Loop.h"
#include "engine/web/Network.h"
#include "runtime/NGameRuntime.h"
#include "tables/NTableManager.h"
#include "userdata/NUserData.h"

namespace {

// The game as it is when nobody answers.
struct Game {
    Game() {
        Log::isWriting = false;
        Clock::Stop(1'709'280'000'000);
        files::SetPersistentFolder((std::filesystem::temp_directory_path() / "bench_analytics").string());
        Assets::UseGame();
        NTableManager::ReloadTables("Tables", 0);
        Network::SetReachability(NetworkReachability::None);
        NGameRuntime::Instance()->CreateUserData();
        NGameRuntime::Instance()->AddLogicInactive(NBiExLogic::StaticClass())->sceneObject().SetActive(true);
        NTrackingManager::Instance().RegisterProvider(std::make_unique<NTrackingProviderMivoSdk>());
        NTrackingManager::Instance().RegisterProvider(std::make_unique<NTrackingProviderInHouse>());
    }
    ~Game() {
        Loop::Reset();
        std::filesystem::remove_all(files::PersistentFolder());
    }
};

void Add(benchmark::State& state) {
    const Game game;
    auto& bus = *NEventManager::Instance();
    const long long before = allocations;
    for (auto _ : state)
        bus.Send(NGB_SendClaimCoinBi{.coinAfter = 12'345, .coinAward = 50, .reason = "level_chest", .flag = "free"});
    state.counters["allocations"] =
        benchmark::Counter(static_cast<double>(allocations - before), benchmark::Counter::kAvgIterations);
}

// The longest one.
void AddLevel(benchmark::State& state) {
    const Game game;
    auto& bus = *NEventManager::Instance();
    for (auto _ : state)
        bus.Send(NGB_SendSettleLevelBi{.success = 1,
                                       .playTime = 93,
                                       .flag = "0f8fad5b-d9cb-469f-a165-70867728950e",
                                       .playType = "main",
                                       .levelName = "level_120"});
}

// A second of a game that is offline and has something to tell.
void Wait(benchmark::State& state) {
    const Game game;
    NEventManager::Instance()->Send(NGB_SendSkipBi::Create("x"));
    for (int i = 0; i < 20; ++i) {
        Clock::Advance(1);
        Loop::Frame(1);
    }
    const long long before = allocations;
    for (auto _ : state) {
        Clock::Advance(1);
        Loop::Frame(1);
    }
    state.counters["allocations"] = static_cast<double>(allocations - before);
}

}  // namespace

// The cache takes no more than 500.
BENCHMARK(Add)->Unit(benchmark::kMicrosecond)->Iterations(480)->Repetitions(20)->ReportAggregatesOnly();
BENCHMARK(AddLevel)->Unit(benchmark::kMicrosecond)->Iterations(480)->Repetitions(20)->ReportAggregatesOnly();
BENCHMARK(Wait)->Unit(benchmark::kMicrosecond)->Iterations(1000);
