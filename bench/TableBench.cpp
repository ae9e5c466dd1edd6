// Loading all 113 tables with 100 rows each, a few times what the game has, and finding rows.
#include <benchmark/benchmark.h>

#include "tables/ItemTables.h"

static std::string Content(const NTableInterface& table) {
    const TableColumn& key = table.Columns()[0];
    std::string content;
    for (size_t row = 0; row < (key.members ? key.members->members.size() : 100); ++row) {
        if (key.members)
            content += key.members->members[row].name;
        else
            content += (key.type == TableColumn::Words ? "a_booster_" : "") + std::to_string(row);
        for (size_t i = 1; i < table.Columns().size(); ++i)
            content += table.Columns()[i].type == TableColumn::Words ? "\tTID_A_TEXT" : "\t1234";
        content += '\n';
    }
    return content;
}

static void LoadAllTables(benchmark::State& state) {
    std::vector<std::string> contents;
    for (const auto* table : NTableManager::All()) contents.push_back(Content(*table));
    for (auto _ : state) {
        for (size_t i = 0; i < contents.size(); ++i) {
            NTableManager::All()[i]->Clear();
            NTableManager::All()[i]->LoadTable(contents[i]);
        }
    }
}
BENCHMARK(LoadAllTables)->Unit(benchmark::kMillisecond);

static void FindByNumber(benchmark::State& state) {
    NTableManager::LoadOneTable("item", Content(NTableManager::GetItem()));
    int id = 0;
    for (auto _ : state) {
        id = (id + 37) % 100;
        benchmark::DoNotOptimize(NTableManager::GetItemByID(id)->Id);
    }
}
BENCHMARK(FindByNumber);

static void FindByText(benchmark::State& state) {
    NTableManager::LoadOneTable("booster", Content(NTableManager::GetBooster()));
    const std::string ids[] = {"a_booster_3", "a_booster_47", "a_booster_99", "pre_line_erase"};
    int i = 0;
    for (auto _ : state) benchmark::DoNotOptimize(NTableManager::GetBoosterByID(ids[++i & 3]));
}
BENCHMARK(FindByText);
