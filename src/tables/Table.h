#pragma once

#include <memory>
#include <span>
#include <stdexcept>
#include <string>
#include <string_view>
#include <type_traits>
#include <unordered_map>
#include <vector>

#include "engine/base/Enum.h"
#include "engine/base/Object.h"
#include "engine/base/Text.h"

// Configuration tables are tab-separated texts without a heading: a line is a row, its first cell the key.
// A table is declared by its columns, one member for each, in the order of the cells:
//
//     // Chests, and how their rewards are drawn.
//     TABLE(NTableChest, "chest") {
//         int Id = Cell("ID");
//         String IconOpen = Cell("ICON_OPEN");
//         int RandomType = Cell("RANDOM_TYPE");           // 0 all slots, 1 one by weight, 2 each by its chance
//         SERIES(int, ItemId, 3, "ITEM_ID_1..6", "item")  // every third cell; each names a row of "item"
//     };
//
// Apart from a line in TableList.h nothing else is needed: each member fills itself from its cell while a
// row is made. It is read as row->RandomType, a series as row->GetItemIdByIndex(0).
//
// What a cell names stands behind its column, and check_tables looks whether it exists: a row of a table, or a
// "picture", "event_picture" (in the folder of an event), "sound", "template" or "level" file, if need be with the
// folder: "picture Icon/help/". Where it depends on another cell: "TYPE: chest avatar=player_avatar"; # stands for the
// number of the column. "word on off": one of these words.
//
// In a text cell "_null" means the same as nothing (GameUtils::IsConfigStringNull). NAME is for those who
// write the rows. Cells noted as unused are read all the same: a number must stand there.

// A line that cannot be read. The rows before it stay in the table.
struct NTableException : std::runtime_error {
    using runtime_error::runtime_error;
    template <class... Values>
    static NTableException ErrorReader(std::string_view format, const Values&... values) {
        return NTableException(Format(format, values...));
    }
    int line = 0;  // of the file, from 1
};

// A number as cells hold it, with blanks or a plus sign before it. False, and the value unchanged, for
// anything else. Commas between the digits of a decimal number are skipped: "1,5" is 15.
bool ParseCell(std::string_view cell, int& value);
bool ParseCell(std::string_view cell, float& value);

struct TableColumn {
    enum Type { Whole, Decimal, Words, Member };
    std::string name;         // "ITEM_ID_1"
    std::string_view target;  // what its cells name, or ""
    Type type = Words;
    const EnumTexts* members = nullptr;  // of a Member
};

// The columns "GROUP_0..82", or a single one.
struct ColumnRange {
    std::string_view stem;
    int from = 0, to = 0;
    bool isNumbered = false;

    // Takes the first range off a list: "ICON, ICON_1..4".
    static constexpr ColumnRange Take(std::string_view& list) {
        const size_t end = std::min(list.find(", "), list.size());
        ColumnRange range{list.substr(0, end)};
        list.remove_prefix(std::min(end + 2, list.size()));
        const size_t dots = range.stem.find("..");
        if (dots == std::string_view::npos) return range;
        for (char digit : range.stem.substr(dots + 2)) range.to = range.to * 10 + digit - '0';
        size_t start = dots;
        while (range.stem[start - 1] >= '0' && range.stem[start - 1] <= '9') --start;
        for (char digit : range.stem.substr(start, dots - start)) range.from = range.from * 10 + digit - '0';
        range.stem = range.stem.substr(0, start);
        range.isNumbered = true;
        return range;
    }
    static consteval int Count(std::string_view list) {
        int count = 0;
        while (!list.empty()) {
            const ColumnRange range = Take(list);
            count += range.to - range.from + 1;
        }
        return count;
    }
};

// The cells of a row as the file has them. A column that is not there reads as "".
class TableCells {
public:
    const std::string& operator[](int column) const { return column >= 0 && column < count ? first[column] : none; }
    int Count() const { return count; }
    static const std::string none;

private:
    friend class TableEntry;
    const std::string* first = nullptr;
    int count = 0;
};

// What every row derives from.
class TableEntry {
public:
    TableCells strCol;

protected:
    using String = const std::string&;

    // A cell, read as what the member is.
    struct TableCell {
        std::string& text;
        operator int() const;
        operator float() const;
        operator const std::string&() const { return text; }
        operator const std::string*() const { return &text; }
        template <class E>
        requires std::is_enum_v<E>
        operator E() const { return static_cast<E>(Member(TextsOf<E>())); }
        int Member(const EnumTexts& members) const;
        const std::string& WithLineBreaks() const;  // the file has "\n" where the text breaks its line
    };
    TableEntry();
    static TableCell Cell(const char* column, const char* target = "");

    template <class T, int count>
    class Series {
    public:
        explicit Series(int step, const char* columns, const char* target = "") {
            BeginSeries(step, columns, target);
            for (auto& value : values) value = NextCell();
        }
        T At(int index) const {
            const bool isThere = index >= 0 && index < count;
            if constexpr (std::is_same_v<T, String>)
                return isThere ? *values[index] : TableCells::none;
            else
                return isThere ? values[index] : -1;
        }

    private:
        std::conditional_t<std::is_same_v<T, String>, const std::string*, T> values[count];
    };

private:
    static void BeginSeries(int step, const char* columns, const char* target);
    static TableCell NextCell();
};

// Columns of one kind that are read by their number, from 0. Any other number reads -1, -1.0 or "".
// `step`: 1 when they stand side by side, 3 when they alternate with two other series.
#define SERIES(Type, Name, step, columns, ...)                                  \
    static constexpr int Name##Count = ColumnRange::Count(columns);             \
    Type Get##Name##ByIndex(int index) const { return series##Name.At(index); } \
    Series<Type, Name##Count> series##Name{step, columns __VA_OPT__(, ) __VA_ARGS__};

// A row, or none: tests as false when there is none, and throws when it is used then. It may be kept: rows
// live as long as their table, also after the table was loaded anew, and the manager's tables for ever.
template <class Table>
class TableRow {
public:
    TableRow() = default;
    TableRow(std::nullptr_t) {}
    template <class Entry>
    requires std::is_same_v<Entry, typename Table::Entry> TableRow(const Entry& entry) : entry(&entry) {}
    explicit TableRow(const TableEntry* entry) : entry(entry) {}

    explicit operator bool() const { return entry; }
    const auto& operator*() const {
        if (!entry) throw MissingReference(std::string("no such row: ") + TypeName<Table>());
        return *static_cast<const typename Table::Entry*>(entry);
    }
    const auto* operator->() const { return &**this; }
    bool operator==(const TableRow&) const = default;

private:
    const TableEntry* entry = nullptr;
};

// What all tables share: their rows in the order of the file, and a look-up by key.
class NTableInterface {
public:
    NTableInterface(const NTableInterface&) = delete;

    // Replaces all rows. Throws an NTableException at the first line that cannot be read.
    void LoadTable(std::string_view content);
    void Clear();                        // ends the rows of all loads
    static inline unsigned changes = 0;  // counts the changes of all tables, for TableCache

    const char* GetInstanceFile() const { return file; }
    const std::vector<TableColumn>& Columns() const { return columns; }
    int ColumnOf(std::string_view name) const;       // its place in strCol, or -1
    int ColumnOfField(std::string_view name) const;  // that of "SHOW_AD_LEVEL" by the name "_ShowAdLevel"

protected:
    using MakeRow = TableEntry* (*)(void* place);
    NTableInterface(const char* file, size_t rowSize, MakeRow make);
    ~NTableInterface() = default;

    const TableEntry* Find(int key) const;
    const TableEntry* Find(std::string_view key) const;

    const std::byte* rows = nullptr;  // side by side
    size_t count = 0;

private:
    void Cut(std::string_view line, std::string* cells) const;
    void AddKey(const TableEntry& row, int line);

    struct Load {
        std::unique_ptr<std::string[]> cells;
        std::unique_ptr<std::byte[]> rows;
    };
    const char* file;
    size_t rowSize;
    MakeRow make;
    std::vector<TableColumn> columns;
    std::vector<int> order;  // the columns as the members of a row read them
    std::unordered_map<int, const TableEntry*> byNumber;
    std::unordered_map<std::string_view, const TableEntry*> byText;
    std::vector<Load> loads;
};

template <class Table>
class TableOf : public NTableInterface {
public:
    TableOf() : NTableInterface(Table::TAB_FILE_DATA, sizeof(typename Table::Entry), Make<typename Table::Entry>) {}

    // The key is what the member Id is: a number, a text, or a member of an enumeration.
    template <class Key>
    TableRow<Table> GetEntryByID(const Key& key) const {
        using Id = std::remove_cvref_t<decltype(Table::Entry::Id)>;
        if constexpr (std::is_same_v<Id, std::string>)
            return TableRow<Table>(Find(std::string_view(key)));
        else
            return TableRow<Table>(Find(static_cast<int>(Id{key})));
    }

    // In the order of the file.
    auto entries() const { return std::span(reinterpret_cast<const typename Table::Entry*>(rows), count); }

private:
    template <class Entry>
    static TableEntry* Make(void* place) {
        static_assert(std::is_trivially_destructible_v<Entry>);
        return new (place) Entry;
    }
};

#define TABLE(Name, file)                             \
    struct Name : TableOf<Name> {                     \
        static constexpr char TAB_FILE_DATA[] = file; \
        struct Entry;                                 \
    };                                                \
    struct Name::Entry : TableEntry
