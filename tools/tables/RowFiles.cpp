/*
 * Reads ".rows" files, which people write by hand, into complete rows of cells for each table, A/B
 * group and language. Read gives each file to a Reader of its own, which goes through it line by
 * line and keeps the current table, headings, column groups and pattern row; finished rows go to
 * `sheets`, complaints to `faults`. Finish has to come after the last file, because a cell may
 * name a row of any of them: it puts keys for names, sorts, and looks for keys used twice. ToText
 * then gives the text of a sheet, and Sheet::Path the place for it.
 */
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
        // The line has just been trimmed, so a cell is never empty here and each turn gets
        // further. "1  red seat  5" gives "1", "red seat" and "5". An empty cell therefore has to
        // be written as two quotes.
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

// "1, 2" or ""a, b", "c"" in its parts.
std::vector<std::string_view> SplitList(std::string_view list) {
    // The quotes stay on the parts, as they later tell a text from the ID of one. An empty list
    // gives one empty part, not none.
    std::vector<std::string_view> parts;
    bool isQuoted = false;
    size_t start = 0;
    // Goes one step beyond the end, which closes the last part just as a comma does, even within
    // an open quote.
    for (size_t i = 0; i <= list.size(); ++i) {
        if (i < list.size() && list[i] == '"') isQuoted = !isQuoted;
        if (i < list.size() && (isQuoted || list[i] != ',')) continue;
        parts.push_back(Trimmed(list.substr(start, i - start)));
        start = i + 1;
    }
    return parts;
}

bool IsWhole(const TableColumn& column) { return column.type == TableColumn::Whole; }

}  // namespace

// Headings and groups are views into the text that is read, so it has to live as long as the
// Reader. Read sees to that.
class RowFiles::Reader {
public:
    Reader(RowFiles& files, const std::string& path) : files(files), path(path) {}

    void ReadLine(std::string_view text) {
        // Counted before anything is left out, so that faults name the true line.
        ++line;
        text = Trimmed(text);
        // A comment needs a blank behind the "#"; "#abc" is an ordinary cell.
        if (text.empty() || text.starts_with("# ") || text == "#") return;
        if (text.starts_with('[') && text.ends_with(']')) return BeginSheet(text.substr(1, text.size() - 2));
        if (!sheet.table) {
            // One fault is enough for all lines that have no table. Below an unknown heading
            // BeginSheet has reported it already.
            if (!isLost) Fault("{0} stands before the first [table]", text);
            isLost = true;
            return;
        }
        const auto cells = SplitCells(text);
        // The added blank lets "NAME =" without a value count too: it sets an empty one. Only the
        // first cell is searched, so an " = " further on in a row does not matter, and the
        // position is the same in `text`.
        const size_t equals = (std::string(cells[0]) + " ").find(" = ");
        // A group is a line such as "PRIZE: ITEM_1..3 COUNT": one cell, with ": " and without " =
        // ".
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
        // The open row still belongs to the table before, so it has to end before `sheet` changes.
        EndRow();
        headings.clear();
        groups.clear();
        const auto words = SplitWords(heading);
        sheet = {TableOfName(words.empty() ? "" : words[0]), "", 0};
        isLost = !sheet.table;
        if (!sheet.table) return Fault("there is no table \"{0}\"", heading);
        if (words[0] == "string") sheet.language = "en";
        // "[item 2]" has the rows of item for group 2; without a number it is group 0.
        if (words.size() > 1 && !ParseNumber(words[1], sheet.group)) Fault("{0} is no A/B group", words[1]);
        blanks.clear();
        for (const auto& column : sheet.table->Columns()) {
            const bool isNumber = column.type == TableColumn::Whole || column.type == TableColumn::Decimal;
            // Numbers begin as "0" and columns with a fixed choice as its first member, so that
            // cells nobody wrote still have a valid value.
            blanks.push_back(isNumber ? "0" : column.members ? column.members->members.front().name : "");
        }
        patterned = blanks;
        files.sheets[sheet];  // a table without rows has a file, too
    }

    void ReadValue(const std::vector<std::string_view>& columns, std::string_view value) {
        // "ID = 5" ends the row before and begins a new one; the lines below add to it until the
        // next ID, row or table. The loop below also puts the ID itself into its cell.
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
        BeginRow(cells[0]);
        for (size_t i = 0; i < cells.size(); ++i) {
            // "COUNT=5" goes to the column COUNT whatever the headings say. The first character
            // that a column's name cannot have must be the "=" itself, so a cell like "a=b" stays
            // an ordinary one. A cell of this kind uses up its place in the row all the same.
            const size_t equals = cells[i].find('=');
            if (equals != cells[i].npos &&
                cells[i].find_first_not_of("ABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789_.") == equals)
                Put(cells[i].substr(0, equals), cells[i].substr(equals + 1));
            else if (i >= headings.size())
                Fault("{0} headings, but here is another cell: {1}", headings.size(), cells[i]);
            else if (cells[i] != ".")
                Put(headings[i], cells[i]);
        }
        // A row on one line is complete, so a line "NAME = ..." below it cannot add to it.
        EndRow();
    }

    void BeginRow(std::string_view key) {
        if (key.find(' ') != key.npos) Fault("\"{0}\" is read as one cell: two blanks belong between cells", key);
        // A new "*" row begins from the blanks and not from the last pattern, so patterns do not
        // pile up.
        row = {key == "*" ? blanks : patterned, path + ":" + NumberText(line)};
        isInRow = true;
    }
    // May be called at any time: without an open row it does nothing. A "*" row does not become a
    // row of the table but the start of those that follow.
    void EndRow() {
        if (!isInRow) return;
        isInRow = false;
        if (row.cells[0] == "*") {
            patterned = std::move(row.cells);
            return;
        }
        // Begins at 1 because the first cell is the key. Only texts in quotes are taken; without
        // them the cell is an ID already.
        for (size_t i = 1; i < row.cells.size(); ++i)
            if (sheet.table->Columns()[i].target == "string" && row.cells[i].starts_with('"')) GiveTextId(i);
        files.sheets[sheet].push_back(std::move(row));
    }

    // A text that stands where its ID belongs becomes a row of "string". Equal texts of one column share it.
    void GiveTextId(size_t column) {
        std::string& cell = row.cells[column];
        const std::string table = sheet.table->GetInstanceFile(), name = sheet.table->Columns()[column].name;
        // Kept in `files` rather than here, so that texts are shared between files, too. The first
        // row with a text gives it its ID: for row 3 of item and the column NAME it is
        // TID_ITEM_3_NAME.
        const auto [id, isNew] = files.textIds.emplace(table + name + cell, "");
        if (isNew) {
            id->second = ToUpper(Format("TID_{0}_{1}_{2}", table, row.cells[0], name));
            // The closing quote may be missing: both "Coin" in quotes and the same with only the
            // first give Coin.
            const std::string_view text = std::string_view(cell).substr(1, cell.size() - (cell.ends_with('"') ? 2 : 1));
            files.sheets[{TableOfName("string"), "en", sheet.group}].push_back(
                {{id->second, std::string(text)}, row.place});
        }
        // Has to be last, as `text` and the key in `textIds` are made from the old cell.
        cell = id->second;
    }

    // `heading`: a column; a group of columns, which all get the cell; or a series "ITEM_ID_1..6", over which a list
    // "1, 2, 5" is spread.
    void Put(std::string_view heading, std::string_view cell) {
        // Two quotes make a cell empty although the pattern gives it a value.
        if (cell == "\"\"") cell = {};
        if (const auto group = groups.find(std::string(heading)); group != groups.end()) {
            // Here each column of a range gets the whole cell; nothing is spread.
            for (std::string_view column : group->second) {
                const ColumnRange range = ColumnRange::Take(column);
                for (int i = range.from; i <= range.to; ++i)
                    PutCell(std::string(range.stem) + (range.isNumbered ? NumberText(i) : ""), cell);
            }
        } else if (heading.find("..") != heading.npos) {
            std::string_view list = heading;
            const ColumnRange range = ColumnRange::Take(list);
            // An empty cell must give no parts, since SplitList would give one. So it changes
            // nothing in the series.
            const auto parts = cell.empty() ? std::vector<std::string_view>() : SplitList(cell);
            if (static_cast<int>(parts.size()) > range.to - range.from + 1)
                Fault("{0} has no room for {1} values", heading, parts.size());
            // For "ITEM_ID_1..6" and "1, 2, 5" the columns 1 to 3 get 1, 2 and 5, while 4 to 6
            // keep what the pattern says. Values beyond the last column are dropped after the
            // fault.
            for (int i = 0; i < static_cast<int>(parts.size()) && range.from + i <= range.to; ++i)
                PutCell(std::string(range.stem) + NumberText(range.from + i), parts[i]);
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

// Group 0 of item is "Tables/0/item_0.txt", and its English texts are "Tables/0/string_en_0.txt".
std::string RowFiles::Sheet::Path() const {
    return Format("Tables/{0}/{1}{2}_{0}.txt", group, table->GetInstanceFile(), language.empty() ? "" : "_" + language);
}

void RowFiles::Read(const std::string& path, std::string_view content) {
    // A new Reader for each file, so no heading or pattern carries over to the next one.
    Reader reader(*this, path);
    for (const std::string_view line : Split(content, '\n')) reader.ReadLine(line);
    // No heading or ID follows the last row, so it has to be ended here.
    reader.End();
}

void RowFiles::ReadFolder(const std::string& folder) {
    for (const std::string& name : files::List(folder, true)) {
        if (!name.ends_with(".rows")) continue;
        const std::string path = folder + "/" + name;
        Read(path, files::Read(path).value_or(""));
    }
}

std::string_view RowFiles::TargetOf(const NTableInterface& table, const TableColumn& column, const Row& row) {
    // A target can depend on another cell: with "TYPE: 1=item 2=booster" a row whose TYPE is 1
    // refers to item. If no choice fits, the target is empty and the cell refers to nothing.
    const size_t colon = column.target.find(": ");
    if (colon == column.target.npos) return column.target;
    std::string chooser(column.target.substr(0, colon));
    // In a series each column has its own chooser: "TYPE_#" for the column ITEM_ID_2 is TYPE_2.
    // Only the last character is taken over, so such a series can go up to 9.
    if (chooser.ends_with('#')) chooser.back() = column.name.back();
    for (const std::string_view choice : SplitWords(column.target.substr(colon + 1))) {
        const size_t equals = choice.find('=');
        if (row.cells[table.ColumnOf(chooser)] == choice.substr(0, equals)) return choice.substr(equals + 1);
    }
    return {};
}

// Cells that hold the keys of other rows may name them: "coins" instead of 1. Lists too: "4;5".
void RowFiles::PutKeysForNames() {
    // By table and name, with the keys of all rows that have the name, so that a name used twice
    // can be told from one that fits.
    std::map<std::string_view, std::map<std::string_view, std::vector<std::string_view>>> keys;
    for (const auto& [sheet, rows] : sheets) {
        const int name = sheet.table->ColumnOf("NAME");
        if (name < 0 || !IsWhole(sheet.table->Columns()[0])) continue;
        for (const Row& row : rows)
            if (!row.cells[name].empty()) keys[sheet.table->GetInstanceFile()][row.cells[name]].push_back(row.cells[0]);
    }
    const auto keyFor = [&](std::string_view word, std::string_view target, const TableColumn& column, const Row& row) {
        int number;
        const auto table = keys.find(target);
        // Empty cells, numbers and cells for tables without names stay as they are.
        if (word.empty() || ParseNumber(word, number) || table == keys.end()) return std::string(word);
        const auto found = table->second.find(word);
        if (found != table->second.end() && found->second.size() == 1) return std::string(found->second[0]);
        if (word != "_null")
            faults.push_back(Format("{0}: {1} \"{2}\": {3} of {4} {5} that name", row.place, column.name, word,
                                    found == table->second.end() ? "no row" : "more than one row", target,
                                    found == table->second.end() ? "has" : "have"));
        return std::string(word);
    };
    std::vector<std::pair<std::string*, std::string>> changes;  // made at the end: `keys` looks into the rows
    for (auto& [sheet, rows] : sheets) {
        // The first column is left out: it is the row's own key.
        for (size_t i = 1; i < sheet.table->Columns().size(); ++i) {
            const TableColumn& column = sheet.table->Columns()[i];
            if (column.target.empty()) continue;
            for (Row& row : rows) {
                // As the changes wait until the end, a cell that chooses the target is still seen
                // as it was written.
                const std::string_view target = TargetOf(*sheet.table, column, row);
                if (!keys.contains(target)) continue;
                std::string list;
                // The separators are kept: "coins;gems" becomes "1;2" if these are their keys.
                for (size_t from = 0; from <= row.cells[i].size();) {
                    const size_t to = std::min(row.cells[i].find_first_of(";,", from), row.cells[i].size());
                    list += keyFor(std::string_view(row.cells[i]).substr(from, to - from), target, column, row);
                    if (to < row.cells[i].size()) list += row.cells[i][to];
                    from = to + 1;
                }
                if (list != row.cells[i]) changes.push_back({&row.cells[i], std::move(list)});
            }
        }
    }
    // The pointers are still good because no row was added or moved since they were taken.
    for (auto& [cell, value] : changes) *cell = std::move(value);
}

void RowFiles::Finish() {
    PutKeysForNames();
    for (auto& [sheet, rows] : sheets) {
        // Numeric keys are sorted as numbers, so 10 comes after 9. One that does not parse counts
        // as 0. Tables with other keys keep the order in which they were read.
        if (IsWhole(sheet.table->Columns()[0])) {
            const auto number = [](const Row& row) {
                int value = 0;
                ParseCell(row.cells[0], value);
                return value;
            };
            // Stable, so that of two rows with the same key the one read later gets the fault,
            // which names the place of the first.
            std::stable_sort(rows.begin(), rows.end(),
                             [&](const Row& a, const Row& b) { return number(a) < number(b); });
        }
        // Made anew for each sheet, so another group may have the same key. It holds views into
        // the rows and must therefore come after the sorting, which moves them.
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
        // The last tab of a row becomes its line end: "1" and "red" give 1, a tab, red and a new
        // line. Each row needs at least one cell for that.
        text.back() = '\n';
    }
    return text;
}
