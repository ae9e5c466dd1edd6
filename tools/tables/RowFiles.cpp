#include "RowFiles.h"

#include <algorithm>
#include <set>

#include "engine/assets/Files.h"
#include "engine/base/Text.h"
#include "tables/NTableManager.h"

namespace {

const NTableInterface* TableOfName(std::string_view name) {
    for (const auto* table : NTableManager::All())
        if (table->GetInstanceFile() == name) return table;
    return nullptr;
}

// Two blanks or a tab stand between cells, so that texts can have single ones.
std::vector<std::string_view> SplitCells(std::string_view line) {
    std::vector<std::string_view> cells;
    while (!(line = Trimmed(line)).empty()) {
        const size_t end = std::min({line.find("  "), line.find('\t'), line.size()});
        cells.push_back(line.substr(0, end));
        line.remove_prefix(end);
    }
    return cells;
}

std::vector<std::string_view> SplitWords(std::string_view text) {
    std::vector<std::string_view> words;
    for (std::string_view word : Split(text, ' '))
        if (!(word = Trimmed(word)).empty()) words.push_back(word);
    return words;
}

bool IsWhole(const TableColumn& column) { return column.type == TableColumn::Whole; }

}  // namespace

class RowFiles::Reader {
public:
    Reader(RowFiles& files, const std::string& path) : files(files), path(path) {}

    void ReadLine(std::string_view text) {
        ++line;
        text = Trimmed(text);
        if (text.empty() || text.starts_with("# ") || text == "#") return;
        if (text.starts_with('[') && text.ends_with(']')) return BeginSheet(text.substr(1, text.size() - 2));
        if (!sheet.table) {
            if (!isLost) Fault("{0} stands before the first [table]", text);
            isLost = true;
            return;
        }
        const auto cells = SplitCells(text);
        const size_t equals = (std::string(cells[0]) + " ").find(" = ");
        if (const size_t colon = cells[0].find(": "); colon != text.npos && cells.size() == 1 && equals == text.npos) {
            groups[std::string(text.substr(0, colon))] = SplitWords(text.substr(colon + 1));
        } else if (equals != text.npos) {
            ReadValue(SplitWords(text.substr(0, equals)), Trimmed(text.substr(equals + 2)));
        } else {
            EndRow();
            ReadCells(cells);
        }
    }
    void End() { EndRow(); }

private:
    template <class... Values>
    void Fault(std::string_view format, const Values&... values) {
        files.faults.push_back(path + ":" + NumberText(line) + ": " + Format(format, values...));
    }

    void BeginSheet(std::string_view heading) {
        EndRow();
        headings.clear();
        groups.clear();
        const auto words = SplitWords(heading);
        sheet = {TableOfName(words.empty() ? "" : words[0]), "", 0};
        isLost = !sheet.table;
        if (!sheet.table) return Fault("there is no table \"{0}\"", heading);
        if (words[0] == "string") sheet.language = "en";
        for (size_t i = 1; i < words.size(); ++i)
            if (!ParseNumber(words[i], sheet.group)) sheet.language = words[i];
        blanks.clear();
        for (const auto& column : sheet.table->Columns()) {
            const bool isNumber = column.type == TableColumn::Whole || column.type == TableColumn::Decimal;
            blanks.push_back(isNumber ? "0" : column.members ? column.members->members.front().name : "");
        }
        patterned = blanks;
        files.sheets[sheet];  // a table without rows has a file, too
    }

    void ReadValue(const std::vector<std::string_view>& columns, std::string_view value) {
        if (columns[0] == "ID") {
            EndRow();
            BeginRow(value);
        }
        if (!isInRow) return Fault("{0} stands before an ID", columns[0]);
        for (const auto column : columns) Put(column, value);
    }

    void ReadCells(const std::vector<std::string_view>& cells) {
        if (cells[0] == "ID") {
            headings = cells;
            return;
        }
        if (cells.size() > headings.size())
            return Fault("{0} cells below {1} headings: {2}", cells.size(), headings.size(), cells.back());
        BeginRow(cells[0]);
        for (size_t i = 0; i < cells.size(); ++i)
            if (cells[i] != ".") Put(headings[i], cells[i]);
        EndRow();
    }

    void BeginRow(std::string_view key) {
        row = {key == "*" ? blanks : patterned, path + ":" + NumberText(line)};
        isInRow = true;
    }
    void EndRow() {
        if (!isInRow) return;
        isInRow = false;
        if (row.cells[0] == "*")
            patterned = std::move(row.cells);
        else
            files.sheets[sheet].push_back(std::move(row));
    }

    // `heading`: a column; a group of columns, which all get the cell; or a series "ITEM_ID_1..6", over which a list
    // "1, 2, 5" is spread.
    void Put(std::string_view heading, std::string_view cell) {
        if (cell == "\"\"") cell = {};
        if (const auto group = groups.find(std::string(heading)); group != groups.end()) {
            for (const auto column : group->second) PutCell(column, cell);
        } else if (heading.find("..") != heading.npos) {
            std::string_view list = heading;
            const ColumnRange range = ColumnRange::Take(list);
            const auto parts = cell.empty() ? std::vector<std::string_view>() : Split(cell, ',');
            if (static_cast<int>(parts.size()) > range.to - range.from + 1)
                Fault("{0} has no room for {1} values", heading, parts.size());
            for (int i = 0; i < static_cast<int>(parts.size()) && range.from + i <= range.to; ++i)
                PutCell(std::string(range.stem) + NumberText(range.from + i), Trimmed(parts[i]));
        } else {
            PutCell(heading, cell);
        }
    }
    void PutCell(std::string_view column, std::string_view cell) {
        const int place = sheet.table->ColumnOf(column);
        if (place < 0) return Fault("{0} has no column {1}", sheet.table->GetInstanceFile(), column);
        row.cells[place] = cell;
    }

    RowFiles& files;
    const std::string& path;
    int line = 0;
    bool isLost = false;  // below the heading of a table that does not exist
    Sheet sheet{nullptr, "", 0};
    std::map<std::string, std::vector<std::string_view>> groups;
    std::vector<std::string_view> headings;
    std::vector<std::string> blanks;     // a row of which nothing is said
    std::vector<std::string> patterned;  // the same below a row "*"
    Row row;
    bool isInRow = false;
};

std::string RowFiles::Sheet::Path() const {
    return Format("Tables/{0}/{1}{2}_{0}.txt", group, table->GetInstanceFile(), language.empty() ? "" : "_" + language);
}

void RowFiles::Read(const std::string& path, std::string_view content) {
    Reader reader(*this, path);
    for (const std::string_view line : Split(content, '\n')) reader.ReadLine(line);
    reader.End();
}

void RowFiles::ReadFolder(const std::string& folder) {
    for (const std::string& name : files::List(folder, true)) {
        if (!name.ends_with(".rows")) continue;
        const std::string path = folder + "/" + name;
        Read(path, files::Read(path).value_or(""));
    }
}

void RowFiles::Finish() {
    for (auto& [sheet, rows] : sheets) {
        if (IsWhole(sheet.table->Columns()[0])) {
            const auto number = [](const Row& row) {
                int value = 0;
                ParseCell(row.cells[0], value);
                return value;
            };
            std::stable_sort(rows.begin(), rows.end(),
                             [&](const Row& a, const Row& b) { return number(a) < number(b); });
        }
        std::map<std::string_view, std::string_view> places;
        for (const Row& row : rows) {
            const auto [place, isNew] = places.emplace(row.cells[0], row.place);
            if (!isNew)
                faults.push_back(Format("{0}: {1} has the key \"{2}\" already, in {3}", row.place,
                                        sheet.table->GetInstanceFile(), row.cells[0], place->second));
        }
    }
}

std::string ToText(const std::vector<RowFiles::Row>& rows) {
    std::string text;
    for (const auto& row : rows) {
        for (const std::string& cell : row.cells) text += cell + '\t';
        text.back() = '\n';
    }
    return text;
}
