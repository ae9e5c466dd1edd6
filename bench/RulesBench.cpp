/*
 * Plays whole levels on the bare rules, without scene or views, and reports speed and allocations.
 * Each seed gives one level: the play ticks until it waits for input, a random legal move is
 * swapped in, and so on until it has ended. The rule tables must be loaded before the level is
 * built. Allocations are read from a running counter, as the difference before and after each
 * stretch of ticks.
 */
#include <chrono>
#include <cstdio>

#include "Allocations.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "match3/model/NEraseDefine.h"
#include "match3/model/NEraseRandom.h"
#include "match3/rules/TestPlay.h"

// Whole levels by random legal moves on one core: how many in a second, and what a tick allocates.
//     bench_rules [LEVELS] [FIRST_SEED]

using enum NElementName;

// A full board of nine by nine with five colours and two goals of 45 pieces.
static NEraseMapData PlainLevel() {
    auto data = DrawPage({"?????????", "?????????", "?????????", "?????????", "?????????", "?????????", "?????????",
                          "?????????", "?????????"});
    AddGenerators(data, {NORMAL_A, NORMAL_B, NORMAL_C, NORMAL_D, NORMAL_E});
    data.targets = {{NLvTarget::NORMAL_A, 45}, {NLvTarget::NORMAL_B, 45}};
    return data;
}

int main(int argc, char** argv) {
    const int levels = argc > 1 ? std::atoi(argv[1]) : 200, firstSeed = argc > 2 ? std::atoi(argv[2]) : 1;
    LoadRuleTables();
    Log::isWriting = false;
    const auto data = PlainLevel();
    long long ticks = 0, moves = 0, won = 0, warmTicks = 0, warmAllocations = 0;
    const auto begin = std::chrono::steady_clock::now();
    for (int seed = firstSeed; seed < firstSeed + levels; ++seed) {
        // Seeding both generators for each level makes it independent of those before: bench_rules
        // 1 7 plays the same level as the seventh of a default run.
        NEraseRandom::SetSeed(seed);
        Random::Seed(seed);
        TestPlay play(data);
        play.Start();
        int movesHere = 0;
        // ended stays negative while the level runs. Afterwards its value is added to won as it
        // is.
        while (play.ended < 0) {
            const long long ticksBefore = ticks, allocationsBefore = allocations;
            for (; play.ended < 0 && !play.flow.isWaitingForInput(); ++ticks) play.Tick();
            // Counts the ticks from the sixth move on, when movesHere is 6. What the opening and
            // the first five moves set off is left out.
            if (movesHere > 5) {  // by then the play is warm
                warmTicks += ticks - ticksBefore;
                warmAllocations += allocations - allocationsBefore;
            }
            // The last ticks may have ended the level, and then no move may follow.
            if (play.ended >= 0) break;
            NCoordinate from, to;
            // Draws a cell and a direction until they make a legal move, so it relies on the board
            // having one whenever it waits for input.
            do {
                from = {NEraseRandom::Range(0, 8), NEraseRandom::Range(0, 8)};
                to = from + NEraseDefine::ALL_DIRS[NEraseRandom::Range(0, 3)];
            } while (!play.map.IsMove(from, to));
            play.flow.Swap(from, to);
            ++moves;
            ++movesHere;
        }
        won += play.ended;
    }
    const std::chrono::duration<double> passed = std::chrono::steady_clock::now() - begin;
    // The time for a tick is the whole time divided by ticks, so it includes setting up levels and
    // looking for moves.
    std::printf(
        "%d levels in %.2f s: %.0f a second; %lld won, %lld moves, %lld ticks of %.2f us; "
        "%.4f allocations in a tick of a warm play\n",
        levels, passed.count(), levels / passed.count(), won, moves, ticks, passed.count() * 1e6 / ticks,
        static_cast<double>(warmAllocations) / warmTicks);
}
