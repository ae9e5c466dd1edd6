/*
 * Turns tab-separated text into typed rows and indexes them by their first column. A row's field
 * initializers are its schema: each takes the next cell from the shared `reading`, so they must
 * run in the order of declaration. The constructor makes one throwaway row without cells, which
 * records the names, places and types of the columns. LoadTable then makes a row in raw memory for
 * each line, and the same initializers convert its cells. Cells that cannot be read throw, except
 * for enum members, which are only logged.
 */
#include "tables/Table.h"

#include <algorithm>

#include "engine/base/Log.h"

const std::string TableCells::none;

namespace {

// The row that is being made. Tables are loaded on the main thread only.
struct Reading {
    const char* file;
    std::vector<TableColumn>& columns;
    // Places in the file, in the order in which the fields ask for them; with interleaved series
    // the two differ.
    std::vector<int>& order;
    std::string* cells = nullptr;  // null while the columns are being listed, before the first load
    int line = 0;
    size_t next = 0;

    TableColumn& Column() { return columns[order[next - 1]]; }
};
// Field initializers cannot be handed the row they belong to, so they find it here. It is null
// outside the scope of a Reads, and no TableEntry can be made then.
Reading* reading = nullptr;

// Resets the pointer also when a bad line throws. It sets null, not the former value, so readings
// must not be nested.
struct Reads {
    explicit Reads(Reading& row) { reading = &row; }
    ~Reads() { reading = nullptr; }
};

// Columns take the first free place; those of a series stand `step` places apart.
void ListColumns(int step, std::string_view names, const char* target) {
    auto& columns = reading->columns;
    size_t place = 0;
    while (place < columns.size() && !columns[place].name.empty()) ++place;
    while (!names.empty()) {
        const ColumnRange range = ColumnRange::Take(names);
        // With three columns before them and a step of 2, TYPE_1..4 take places 3, 5, 7, 9. The
        // gaps have empty names, so PARAM_1..4 then start at 4 and take 4, 6, 8, 10.
        for (int number = range.from; number <= range.to; ++number, place += step) {
            if (place >= columns.size()) columns.resize(place + 1);
            columns[place].name = std::string(range.stem) + (range.isNumbered ? std::to_string(number) : "");
            columns[place].target = target;
            reading->order.push_back(static_cast<int>(place));
        }
    }
}

// "+5" becomes "5", but "+-5" keeps its plus so that it does not pass as -5.
std::string_view WithoutPlus(std::string_view cell) {
    cell = Trimmed(cell);
    if (cell.size() > 1 && cell[0] == '+' && cell[1] != '-') cell.remove_prefix(1);
    return cell;
}

}  // namespace

bool ParseCell(std::string_view cell, int& value) { return ParseNumber(WithoutPlus(cell), value); }

// Commas only group digits: "1,234.5" is 1234.5, and "1,5" is 15, not one and a half. A comma
// before the first digit or after the point makes the cell invalid.
bool ParseCell(std::string_view cell, float& value) {
    cell = WithoutPlus(cell);
    if (cell.find_first_not_of("0123456789+-.,eE") != cell.npos) return false;  // "inf" and "nan" are no numbers here
    if (cell.find(',') == cell.npos) return ParseNumber(cell, value);
    std::string digits;
    bool isWhole = true;  // still before the point
    for (char c : cell) {
        isWhole = isWhole && (c == ',' || c == '-' || (c >= '0' && c <= '9'));
        if (c != ',')
            digits += c;
        else if (!isWhole || digits.empty() || digits.back() == '-')
            return false;
    }
    return ParseNumber(digits, value);
}

// Runs before the fields of the derived row. The row points into the cells of its load and is
// valid only as long as they are.
TableEntry::TableEntry() {
    strCol.first = reading->cells;
    strCol.count = reading->cells ? static_cast<int>(reading->columns.size()) : 0;
}

TableEntry::TableCell TableEntry::Cell(const char* column, const char* target) {
    if (!reading->cells) ListColumns(1, column, target);
    return NextCell();
}

void TableEntry::BeginSeries(int step, const char* columns, const char* target) {
    if (!reading->cells) ListColumns(step, columns, target);
}

TableEntry::TableCell TableEntry::NextCell() {
    static std::string noCell;
    const int place = reading->order[reading->next++];
    return {reading->cells ? reading->cells[place] : noCell};
}

// While columns are listed this only notes the type and yields 0. Column() means the cell taken
// last, so convert each cell before taking the next.
TableEntry::TableCell::operator int() const {
    int value = 0;
    if (!reading->cells)
        reading->Column().type = TableColumn::Whole;
    else if (!ParseCell(text, value))
        throw NTableException::ErrorReader("{0}: \"{1}\" is no whole number", reading->Column().name, text);
    return value;
}

TableEntry::TableCell::operator float() const {
    float value = 0;
    if (!reading->cells)
        reading->Column().type = TableColumn::Decimal;
    else if (!ParseCell(text, value))
        throw NTableException::ErrorReader("{0}: \"{1}\" is no number", reading->Column().name, text);
    return value;
}

int TableEntry::TableCell::Member(const EnumTexts& members) const {
    int value = 0;
    if (!reading->cells) {
        reading->Column().type = TableColumn::Member;
        reading->Column().members = &members;
    } else if (!ParseEnum(members, text, value)) {
        LogError("{0}, line {1}, {2}: \"{3}\" is no {4}", reading->file, reading->line, reading->Column().name, text,
                 members.name);
    }
    return value;
}

const std::string& TableEntry::TableCell::WithLineBreaks() const {
    return text = Replaced(std::move(text), "\\n", "\n");
}

// `make` gets bare bytes, here and in LoadTable, and no destructor of a row is run; row types must
// not own anything that needs one.
NTableInterface::NTableInterface(const char* file, size_t rowSize, MakeRow make)
    : file(file), rowSize(rowSize), make(make) {
    Reading list{file, columns, order};
    const Reads reads(list);
    make(std::make_unique<std::byte[]>(rowSize).get());
}

// Frees the memory of all loads, so rows handed out earlier must no longer be used.
void NTableInterface::Clear() {
    ++changes;
    byNumber.clear();
    byText.clear();
    rows = nullptr;
    count = 0;
    loads.clear();
}

// Earlier loads stay in memory, so rows already handed out remain valid until Clear. If a line
// throws, the table holds the new rows before it.
void NTableInterface::LoadTable(std::string_view content) {
    ++changes;
    byNumber.clear();
    byText.clear();
    count = 0;
    // An upper bound, as empty lines are skipped. Full size from the start means that rows and
    // cells never move, which the indexes rely on.
    const size_t lines = std::count(content.begin(), content.end(), '\n') + 1;
    const auto& load = loads.emplace_back(Load{std::make_unique<std::string[]>(lines * columns.size()),
                                               std::make_unique_for_overwrite<std::byte[]>(lines * rowSize)});
    rows = load.rows.get();

    Reading row{file, columns, order};
    const Reads reads(row);
    while (!content.empty()) {
        ++row.line;
        const std::string_view line = content.substr(0, content.find('\n'));
        content.remove_prefix(std::min(line.size() + 1, content.size()));
        if (line.empty()) continue;
        try {
            std::string* const cells = &load.cells[count * columns.size()];
            Cut(line, cells);
            row.cells = cells;
            row.next = 0;
            AddKey(*make(&load.rows[count * rowSize]), row.line);
            // Only now does the row belong to the table; after a throw its slot is not counted.
            ++count;
        } catch (NTableException& error) {
            error.line = row.line;
            throw;
        }
    }
}

void NTableInterface::Cut(std::string_view line, std::string* cells) const {
    const auto size = static_cast<size_t>(std::count(line.begin(), line.end(), '\t') + 1);
    if (line.starts_with('\t')) throw NTableException::ErrorReader("Read File {0} as key is Empty Fail!!!", file);
    // Must come before the loop, since `cells` has room for exactly one row of columns.
    if (size != columns.size())
        throw NTableException::ErrorReader("Load {0}, {1} error as CodeSize:{2} not Equal DataSize:{3}",
                                           line.substr(0, line.find('\t')), file, columns.size(), size);
    for (size_t i = 0; i < size; ++i) {
        cells[i] = line.substr(0, line.find('\t'));
        line.remove_prefix(std::min(cells[i].size() + 1, line.size()));
    }
}

// A repeated number or text ends the load, while a repeated enum key is only logged and the first
// row keeps it.
void NTableInterface::AddKey(const TableEntry& row, int line) {
    const std::string& key = row.strCol[0];
    if (const auto* members = columns[0].members) {
        // Such a row stays in the list, but no key finds it.
        const auto* member = members->Find(key);
        if (!member)
            LogError("{0}, line {1}: the key \"{2}\" is no {3}", file, line, key, members->name);
        else if (!byNumber.emplace(member->value, &row).second)
            LogError("{0}, line {1}: the key \"{2}\" is there already", file, line, key);
        return;
    }
    bool isNew;
    if (columns[0].type == TableColumn::Whole) {
        int number = 0;
        // Cannot fail here: the key field has already converted this cell, or thrown. "7" and "+7"
        // are the same key.
        ParseCell(key, number);
        isNew = byNumber.emplace(number, &row).second;
    } else {
        isNew = byText.emplace(key, &row).second;
    }
    if (!isNew) throw NTableException::ErrorReader("the key \"{0}\" is there already", key);
}

const TableEntry* NTableInterface::Find(int key) const {
    const auto found = byNumber.find(key);
    return found == byNumber.end() ? nullptr : found->second;
}

const TableEntry* NTableInterface::Find(std::string_view key) const {
    const auto found = byText.find(key);
    return found == byText.end() ? nullptr : found->second;
}

int NTableInterface::ColumnOf(std::string_view name) const {
    for (size_t i = 0; i < columns.size(); ++i)
        if (columns[i].name == name) return static_cast<int>(i);
    return -1;
}

// Matches a column to a field name with a leading underscore: "REWARD_ITEM_1" is found as
// "_rewardItem1". Yields -1 if there is none.
int NTableInterface::ColumnOfField(std::string_view name) const {
    for (size_t i = 0; i < columns.size(); ++i)
        if (SameIgnoringCase("_" + Replaced(columns[i].name, "_", ""), name)) return static_cast<int>(i);
    return -1;
}
