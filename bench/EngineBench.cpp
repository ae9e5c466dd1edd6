#include <benchmark/benchmark.h>

#include "Allocations.h"
#include "core/bus/NGameEventComponent.h"
#include "engine/draw/Material.h"
#include "engine/scene/Loop.h"

namespace {

struct Coin : NGameEventBase<Coin> {
    int count = 0;
};
struct Counter : NComponentBase {
    DESCRIBED(Counter, NComponentBase)
public:
    long long total = 0;
    void Watch() { Listen(&Counter::OnCoin); }
    void OnCoin(const Coin& coin) { total += coin.count; }
    void OnUpdate() override { ++total; }
};
DESCRIBE(Counter) {}

void BusSend(benchmark::State& state) {
    auto& counter = SceneObject::Create("counter").AddComponent<Counter>();
    counter.Watch();
    const auto bus = NEventManager::Instance();
    bus->Send(Coin::Create(1));
    const long long before = allocations;
    for (auto _ : state) bus->Send(Coin::Create(1));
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
    for (auto _ : state) material.SetColor("_Color", {1, 1, 1, alpha = alpha > 1 ? 0 : alpha + 0.01f});
    state.counters["allocations"] = static_cast<double>(allocations - before);
}
BENCHMARK(MaterialFades);

void FrameOfTenThousandUpdates(benchmark::State& state) {
    for (int i = 0; i < 10000; ++i) SceneObject::Create("object").AddComponent<Counter>();
    Loop::Frame(0.001);
    for (auto _ : state) Loop::Frame(0.001);
    Loop::Reset();
}
BENCHMARK(FrameOfTenThousandUpdates)->Unit(benchmark::kMillisecond);

}  // namespace

BENCHMARK_MAIN();
