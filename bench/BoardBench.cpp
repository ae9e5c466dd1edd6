// What a match-3 board costs: a page read and built, ticks in which it rests and falls, and its searches.
#include <benchmark/benchmark.h>

#include "Allocations.h"
#include "engine/base/Json.h"
#include "match3/model/NEraseRandom.h"
#include "match3/model/NPatternUtil.h"
#include "match3/model/TestBoard.h"

namespace {

NEraseMapData Page() {
    auto data = DrawPage({"???????????", "???????????", "???????????", "???????????", "???????????", "???????????",
                          "???????????", "???????????", "???????????"});
    AddGenerators(data, {NElementName::NORMAL_A, NElementName::NORMAL_B, NElementName::NORMAL_C, NElementName::NORMAL_D,
                         NElementName::NORMAL_E});
    for (int x = 0; x < 11; ++x) Put(data, {x, 0}, NElementName::SAND_L2);
    return data;
}

void ReadAPage(benchmark::State& state) {
    const auto json = Page().ToJson().Print(true);
    for (auto _ : state) benchmark::DoNotOptimize(NEraseMapData::Parse(json, "page"));
    state.counters["bytes"] = static_cast<double>(json.size());
}
BENCHMARK(ReadAPage)->Unit(benchmark::kMicrosecond);

void BuildABoard(benchmark::State& state) {
    const auto data = Page();
    for (auto _ : state) benchmark::DoNotOptimize(TestBoard(data).map.width());
}
BENCHMARK(BuildABoard)->Unit(benchmark::kMicrosecond);

// With `state.range(0)` pieces taken out of the lowest row every tenth tick.
void DropTick(benchmark::State& state) {
    NEraseRandom::SetSeed(1);
    std::optional<TestBoard> board(std::in_place, Page());
    long long moved = 0, before = allocations, ticks = 0;
    for (auto _ : state) {
        if (++ticks % 100000 == 0) {  // a play is over long before
            state.PauseTiming();
            const long long now = allocations;
            board.emplace(Page());
            before += allocations - now;
            state.ResumeTiming();
        }
        if (ticks % 10 == 0)
            for (int x = 0; x < state.range(0); ++x) board->map.RemoveElement({x, 0}, NElementLayer::OBJECT);
        if (state.range(0)) board->map.DirtyMapDrop();
        bool isFinished;
        for (auto* element : board->map.DropOneSeg(isFinished, false)) {
            element->dropInfo.Clear();
            ++moved;
        }
    }
    state.counters["allocations"] = static_cast<double>(allocations - before) / static_cast<double>(ticks);
    state.counters["moved"] = static_cast<double>(moved) / static_cast<double>(ticks);
}
BENCHMARK(DropTick)->Arg(0)->Arg(3)->Arg(11);

void SearchWithoutAMatch(benchmark::State& state) {
    TestBoard board(Page());
    const long long before = allocations;
    for (auto _ : state) benchmark::DoNotOptimize(NPatternUtil::FindErasePatterns(board.map));
    state.counters["allocations"] = static_cast<double>(allocations - before);
}
BENCHMARK(SearchWithoutAMatch);

void AllMoves(benchmark::State& state) {
    TestBoard board(Page());
    for (auto _ : state) benchmark::DoNotOptimize(board.map.GetAllHintMoves());
}
BENCHMARK(AllMoves)->Unit(benchmark::kMicrosecond);

void IsAMovePossible(benchmark::State& state) {
    TestBoard board({"ABCDEF", "DEFABC", "ABCDEF", "DEFABC", "ABCDEF", "DEFABC"});
    for (auto _ : state) benchmark::DoNotOptimize(board.map.HasPossibleMove());
}
BENCHMARK(IsAMovePossible);

}  // namespace

BENCHMARK_MAIN();
