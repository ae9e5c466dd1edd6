// bot FILE|DIR... [--runs N] [--seed N] [--level N]: plays levels and prints how it went: the plays won, the moves or
// seconds left in those, automatic shuffles, and what a play costs. `--level` is the bot's strength from 1 to 5;
// without it all five take turns, as players of every kind would.
#include <chrono>
#include <cstdio>

#include "devtools/bot/LevelFiles.h"
#include "devtools/bot/NBotTaskCollections.h"

int main(int argc, char** argv) {
    int runs = 200, seed = 1, strength = 0;
    LevelFiles levels;
    if (!levels.Read(argc, argv, {{"--runs", &runs}, {"--seed", &seed}, {"--level", &strength}}) || runs < 1)
        return std::puts("bot FILE|DIR... [--runs N] [--seed N] [--level N]"), 2;
    bool areSound = true;
    for (const auto& [name, data] : levels.levels) {
        std::vector<NBotTask::Result> results;
        const auto begin = std::chrono::steady_clock::now();
        for (int run = seed; run < seed + runs; ++run) {
            HeadlessPlay::Seed(run);
            results.push_back(NBotTask(data, strength ? strength : 1 + run % 5, false).Run());
        }
        const std::chrono::duration<double, std::milli> passed = std::chrono::steady_clock::now() - begin;
        NAIInfoNormal info(data);
        info.LoadInfo(results);
        const bool winsByItself = std::ranges::any_of(
            results, [&](const auto& run) { return run.isSuccess && run.leftMoveOrTime == data->limit; });
        const char* fault = !info.winCount ? "   nobody wins it" : winsByItself ? "   it wins by itself" : "";
        areSound &= !*fault;
        std::printf("%-14s %5.1f %%   left %5.1f of %3d   shuffles %4.1f   %6.1f ms a play%s\n", name.c_str(),
                    info.winRate, info.leftMoveAvg, data->limit, info.shuffleAvg, passed.count() / runs, fault);
        std::fflush(stdout);
    }
    return areSound ? 0 : 1;
}
