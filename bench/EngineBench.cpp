/*
 * Measures single costs of the engine: an event sent to one listener, a colour set on a material,
 * a bundle opened and closed again, and a frame over ten thousand components. Counter serves two
 * of them, as the listener in the first and as the component that is updated in the last. The
 * first two also report how far the shared allocation counter rose. Preparation is kept out of the
 * timed loops, and all but the material's benchmark end by resetting the loop.
 */
#include <benchmark/benchmark.h>

#include "Allocations.h"
#include "core/bus/NGameEventComponent.h"
#include "engine/assets/Assets.h"
#include "engine/assets/Bundle.h"
#include "engine/assets/Content.h"
#include "engine/draw/Material.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/Loop.h"

namespace {

struct Coin : NGameEventBase<Coin> {
    int count = 0;
};
struct Counter : NComponentBase {
    DESCRIBED(Counter, NComponentBase)
public:
    long long total = 0;
    // Listening is a step of its own, so the ten thousand counters of the frame benchmark only
    // update.
    void Watch() { Listen(&Counter::OnCoin); }
    void OnCoin(const Coin& coin) { total += coin.count; }
    void OnUpdate() override { ++total; }
};
DESCRIBE(Counter) {}

void BusSend(benchmark::State& state) {
    auto& counter = SceneObject::Create("counter").AddComponent<Counter>();
    counter.Watch();
    const auto bus = NEventManager::Instance();
    // One event goes through before the counting starts, so work done just for the first is left
    // out.
    bus->Send(Coin::Create(1));
    const long long before = allocations;
    for (auto _ : state) bus->Send(Coin::Create(1));
    // A total over all iterations, not an average.
    state.counters["allocations"] = static_cast<double>(allocations - before);
    benchmark::DoNotOptimize(counter.total);
    Loop::Reset();
}
BENCHMARK(BusSend);

void MaterialFades(benchmark::State& state) {
    Material material;
    material.SetColor("_Color", {1, 1, 1, 0});
    const long long before = allocations;
    float alpha = 0;
    // Alpha climbs by 0.01 until it is above 1 and then falls to 0, so no call sets the value that
    // is there already.
    for (auto _ : state) material.SetColor("_Color", {1, 1, 1, alpha = alpha > 1 ? 0 : alpha + 0.01f});
    state.counters["allocations"] = static_cast<double>(allocations - before);
}
BENCHMARK(MaterialFades);

// What the frame in which a room's bundle opens has to do: 300 pictures in an atlas, 300 files. Its index was read
// beside the main thread.
void BundleOpens(benchmark::State& state) {
    Assets::UseGame();
    Sprite::Find("Icon/coin");
    std::vector<Bundle::Source> files{{"Atlas/room.png", Pixels(2048, 2048).ToPng()}};
    std::string index = R"({"textures": ["room.png"], "pictures": {)";
    for (int i = 0; i < 300; ++i) {
        // Doubled braces come out as single ones. For i = 1 this adds a comma and sofa_1 with the
        // rect [1, 0, 64, 64]; only the first entry has no comma.
        index += Format(R"({0}"Rooms/room/sofa_{1}": {{"texture": 0, "rect": [{1}, 0, 64, 64], "size": [60, 60]}})",
                        i ? "," : "", i);
        files.push_back({Format("Rooms/room/sofa_{0}.xml", i), "<Object/>"});
    }
    // These braces do not pass through Format, so both count: one closes the pictures, one the
    // whole index.
    files.push_back({"Atlas/room.json", index + "}}"});
    const FileBytes packed(Bundle::Pack(files));
    for (auto _ : state) {
        state.PauseTiming();
        const auto bundle = Bundle::Open("room", packed);
        state.ResumeTiming();
        Content::Open(bundle);
        benchmark::DoNotOptimize(Sprite::Find("Rooms/room/sofa_1"));
        state.PauseTiming();
        Content::Close(bundle, true);
        // Whatever this search has to do after the closing happens while the timer is paused, not
        // in the next round.
        Sprite::Find("Icon/coin");
        state.ResumeTiming();
    }
    Loop::Reset();
}
BENCHMARK(BundleOpens)->Unit(benchmark::kMicrosecond);

void FrameOfTenThousandUpdates(benchmark::State& state) {
    for (int i = 0; i < 10000; ++i) SceneObject::Create("object").AddComponent<Counter>();
    // The first frame of the new objects is not timed.
    Loop::Frame(0.001);
    for (auto _ : state) Loop::Frame(0.001);
    Loop::Reset();
}
BENCHMARK(FrameOfTenThousandUpdates)->Unit(benchmark::kMillisecond);

}  // namespace

BENCHMARK_MAIN();
