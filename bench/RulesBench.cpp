#include <chrono>
#include <cstdio>
#include <cstdlib>
#include <new>

#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "match3/model/NEraseDefine.h"
#include "match3/model/NEraseRandom.h"
#include "match3/model/NPatternUtil.h"
#include "match3/model/RuleTables.h"
#include "match3/rules/TestPlay.h"

// Whole levels by random legal moves on one core: how many in a second, and what a tick allocates.
//     bench_rules [LEVELS] [FIRST_SEED]

static bool isCounting = false;
static long allocations = 0;

void* operator new(size_t size) {
    allocations += isCounting;
    if (void* memory = std::malloc(size)) return memory;
    throw std::bad_alloc();
}
void operator delete(void* memory) noexcept { std::free(memory); }
void operator delete(void* memory, size_t) noexcept { std::free(memory); }

using enum NElementName;

static NEraseMapData PlainLevel() {
    auto data = DrawPage({"?????????", "?????????", "?????????", "?????????", "?????????", "?????????", "?????????",
                          "?????????", "?????????"});
    AddGenerators(data, {NORMAL_A, NORMAL_B, NORMAL_C, NORMAL_D, NORMAL_E});
    data.targets = {{NLvTarget::NORMAL_A, 45}, {NLvTarget::NORMAL_B, 45}};
    return data;
}

static bool IsMove(NEraseMap& map, NCoordinate from, NCoordinate to) {
    if (!map.CanSwap(from, to)) return false;
    const auto group = [&](NCoordinate co) { return map.GetElementOrEmpty(co, NElementLayer::OBJECT)->group(); };
    if (RuleTables::SwapAction(group(from), group(to)) != RuleTables::DEFAULT_ACTION) return true;
    map.SwapElement(from, to);
    const bool matches = NPatternUtil::FindEasyPattern(map, from, true) || NPatternUtil::FindEasyPattern(map, to, true);
    map.SwapElement(from, to);
    return matches;
}

int main(int argc, char** argv) {
    const int levels = argc > 1 ? std::atoi(argv[1]) : 200, firstSeed = argc > 2 ? std::atoi(argv[2]) : 1;
    LoadRuleTables();
    Log::isWriting = false;
    const auto data = PlainLevel();
    long ticks = 0, moves = 0, won = 0, warmTicks = 0;
    const auto begin = std::chrono::steady_clock::now();
    for (int seed = firstSeed; seed < firstSeed + levels; ++seed) {
        NEraseRandom::SetSeed(seed);
        Random::Seed(seed);
        TestPlay play(data);
        play.Start();
        int movesHere = 0;
        while (play.ended < 0) {
            isCounting = movesHere > 5;  // by then the play is warm
            while (play.ended < 0 && !play.flow.isWaitingForInput()) {
                play.Tick();
                ++ticks;
                warmTicks += isCounting;
            }
            isCounting = false;
            if (play.ended >= 0) break;
            NCoordinate from, to;
            do {
                from = {NEraseRandom::Range(0, 8), NEraseRandom::Range(0, 8)};
                to = from + NEraseDefine::ALL_DIRS[NEraseRandom::Range(0, 3)];
            } while (!IsMove(play.map, from, to));
            play.flow.Swap(from, to);
            ++moves;
            ++movesHere;
        }
        won += play.ended;
    }
    const std::chrono::duration<double> passed = std::chrono::steady_clock::now() - begin;
    std::printf(
        "%d levels in %.2f s: %.0f a second; %ld won, %ld moves, %ld ticks of %.2f us; "
        "%.4f allocations in a tick of a warm play\n",
        levels, passed.count(), levels / passed.count(), won, moves, ticks, passed.count() * 1e6 / ticks,
        static_cast<double>(allocations) / warmTicks);
}
