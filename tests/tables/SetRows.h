#pragma once

#include <utility>
#include <vector>

#include "engine/assets/Files.h"
#include "tables/NTableManager.h"

// The cells of a row that matter, by their columns.
using Row = std::vector<std::pair<std::string_view, std::string_view>>;

// Replaces the rows of a table. Where a row says nothing numbers are 0 and texts empty:
//
//     SetRows("item", {{{"ID", "1"}, {"TYPE", "coin"}}, {{"ID", "2"}, {"TYPE", "gem"}}});
inline void SetRows(std::string_view table, const std::vector<Row>& rows) {
    for (const auto* each : NTableManager::All()) {
        if (each->GetInstanceFile() != table) continue;
        std::string content;
        for (const auto& row : rows) {
            std::vector<std::string> cells;
            for (const auto& column : each->Columns())
                cells.push_back(column.type == TableColumn::Whole || column.type == TableColumn::Decimal ? "0" : "");
            for (const auto& [column, cell] : row) cells.at(each->ColumnOf(column)) = cell;
            for (size_t i = 0; i < cells.size(); ++i) content += (i ? "\t" : "") + cells[i];
            content += '\n';
        }
        NTableManager::LoadOneTable(table, content);
        return;
    }
    throw std::logic_error("no such table: " + std::string(table));
}

// Loads a table with the rows that the game has.
inline void LoadGameRows(std::string_view table) {
    const auto text = files::Read(Format("build/assets/Tables/0/{0}_0.txt", table));
    if (!text) throw std::runtime_error(Format("no rows of {0}: tests run after the build", table));
    NTableManager::LoadOneTable(table, *text);
}
