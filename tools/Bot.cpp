// bot FILE|DIR... [--runs N] [--seed N] [--level N] [--sees N] [--lost N] [--tries N]: plays levels and prints how it
// went: the plays won, the moves or seconds left in those, automatic shuffles, and what a play costs. `--level` is the
// bot's strength from 1 to 5; without it all five take turns, as players of every kind would. People overlook moves: an
// average player `--sees` 50 of a hundred, a tired one 30. Who has `--lost` the level before gets the game's help, and
// who has several `--tries` goes on until he wins.
#include <chrono>
#include <cstdio>

#include "devtools/bot/LevelFiles.h"
#include "devtools/bot/NBotTaskCollections.h"
#include "tables/LevelTables.h"

// 0 for pages that are no main level.
static int IdOf(const std::string& file) {
    for (const auto& level : NTableManager::GetM3Level().entries())
        if (level.LevelFile == file) return level.Id;
    return 0;
}

int main(int argc, char** argv) {
    int runs = 200, seed = 1, strength = 0, sees = 100, lost = 0, tries = 1;
    LevelFiles levels;
    if (!levels.Read(argc, argv,
                     {{"--runs", &runs},
                      {"--seed", &seed},
                      {"--level", &strength},
                      {"--sees", &sees},
                      {"--lost", &lost},
                      {"--tries", &tries}}) ||
        runs < 1 || tries < 1)
        return std::puts("bot FILE|DIR... [--runs|--seed|--level|--sees|--lost|--tries N]..."), 2;
    bool areSound = true;
    for (const auto& [name, data] : levels.levels) {
        const int id = IdOf(name);
        std::vector<NBotTask::Result> results;
        const auto begin = std::chrono::steady_clock::now();
        for (int run = seed; run < seed + runs; ++run) {
            HeadlessPlay::Seed(run);
            NBotTask::Result result;
            for (int fails = lost; fails < lost + tries && !result.isSuccess; ++fails) {
                const auto settings = NBotTask::GameSwitches(data, id);
                settings->OpenProtect(id, fails);
                NBotTask play(data, strength ? strength : 1 + run % 5, false, settings);
                play.ai.seenPercent = sees;
                result = play.Run();
            }
            results.push_back(result);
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
