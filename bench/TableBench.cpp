// Loading all tables of the game, and finding rows.
#include <benchmark/benchmark.h>

#include "engine/assets/Assets.h"
#include "tables/ItemTables.h"

// Content("string", "_en") reads Tables/0/string_en_0 and Content("item") reads Tables/0/item_0. A
// text that is not found comes back empty.
static std::string Content(std::string_view table, std::string_view language = "") {
    return Assets::Text(Format("Tables/0/{0}{1}_0", table, language)).value_or("");
}

// Reads all texts before the loop, so that only clearing and parsing is timed, not the files.
static void LoadAllTables(benchmark::State& state) {
    Assets::UseGame();
    std::vector<std::string> contents;
    size_t size = 0;
    for (const auto* table : NTableManager::All()) {
        const std::string_view name = table->GetInstanceFile();
        // Kept in the order of All(), since the loop below pairs text and table by index. The
        // string table alone has a file for each language.
        contents.push_back(Content(name, name == "string" ? "_en" : ""));
        size += contents.back().size();
    }
    for (auto _ : state) {
        for (size_t i = 0; i < contents.size(); ++i) {
            // Emptied first, so that each round fills a table from nothing.
            NTableManager::All()[i]->Clear();
            NTableManager::All()[i]->LoadTable(contents[i]);
        }
    }
    state.counters["KB"] = static_cast<double>(size) / 1024;
}
BENCHMARK(LoadAllTables)->Unit(benchmark::kMillisecond);

static void FindByNumber(benchmark::State& state) {
    Assets::UseGame();
    NTableManager::LoadOneTable("item", Content("item"));
    const int ids[] = {1, 47, 10101, 1020101};
    int i = 0;
    // & 3 walks round the four numbers, as 1, 2, 3, 0, and works only while there are exactly
    // four. All of them must be in the table, because the row is read at once.
    for (auto _ : state) benchmark::DoNotOptimize(NTableManager::GetItemByID(ids[++i & 3])->Id);
}
BENCHMARK(FindByNumber);

static void FindByText(benchmark::State& state) {
    Assets::UseGame();
    NTableManager::LoadOneTable("string", Content("string", "_en"));
    // The strings are made before the loop, so their construction is not part of the search. The
    // last one stands for a text that is asked for in vain.
    const std::string ids[] = {"TID_UI_OK", "TID_CODE_LEVEL", "TID_STORY_NAME_CORGI", "TID_NOT_THERE"};
    int i = 0;
    for (auto _ : state) benchmark::DoNotOptimize(NTableManager::GetStringByID(ids[++i & 3]));
}
BENCHMARK(FindByText);
