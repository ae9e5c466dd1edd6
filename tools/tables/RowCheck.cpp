/*
 * Looks through rows that have been read for cells that do not parse, keys of rows and names of
 * files that do not exist, events and festivals that get in each other's way, and texts and sounds
 * that code names in vain. The constructor gathers the keys of all tables first, because a cell
 * may refer to a row of any table. CheckCells goes from the single cell to what it refers to and
 * then to rules over whole sheets; CheckKeys and CheckCode look from the other side, from what the
 * code expects. No check stops at a mistake in a row: each adds a sentence to the shared set
 * `findings`, where equal ones fall together.
 */
#include "RowCheck.h"

#include <algorithm>

#include "core/time/DateTime.h"
#include "engine/base/Contains.h"
#include "engine/base/Text.h"
#include "tables/NTableManager.h"

// Rows that the code asks for by their keys.
static const std::pair<std::string_view, std::string_view> fixedKeys[] = {
    {"game_config", "1"},
    {"feature", "1"},
    {"change_group_config", "1"},
    {"battle_pass", "1"},
    {"membership", "1"},
    {"audio", "1 2 3 5 2015 2045"},
    {"item", "1 2 3 4 5 6 7 11 19 20 39 40 47 101 10101 10704"},
    {"booster",
     "pre_line_erase pre_double_bomb pre_color_erase in_one_erase in_line_erase in_bomb_set in_shuffle fill_energy"},
    {"house", "1 2"},
    {"room", "1 2 102"},
    {"iap_store", "1 2001 2002 2003 10001 20001 20002 20003 30001 60001"},
    {"event", "7 8"},
    {"festival", "halloween_2018"},
    {"avatar_frame", "10001 10002"},
    {"achievement", "1110101 1150101 2070201 2070301 2070401"},
    {"story", "new_player_1 new_player_2 new_sofa_finish new_wall_finish pet_corgi_show"},
    {"new_feature",
     "achievement constant_win constant_win_newer daily_quest eight_days_login eight_days_task monthly_sign_in "
     "pet_room rank seven_days_login squre_tournament weekly_challenge"},
    {"m3_msg", "_notify_other_level _notify_neighbor _notify_msg_passed"},
    {"m3_help", "36 38"},
    {"share", "m3_win_constant m3_win_challenge_times m3_win_few_steps m3_win_cost_gems annual_review"},
    {"notification_access", "1 2 3 4 5 6 7 8 9 99"},
    {"notification", "20002 20003 30001 30002 30003 30004 30005 30006 40001 40002 41001 51001 51002 51003 68001"},
};

// Tables whose readers count up from 1 until a row is missing.
static const std::string_view countedTables[] = {"m3_level",          "monopoly_board", "monopoly_steps",
                                                 "daily_iap_pck_map", "snack_material", "map_chapter",
                                                 "7days_login",       "8days_login"};

// Series whose readers stop at the first empty cell.
static const std::pair<std::string_view, std::string_view> closedSeries[] = {
    {"house", "ROOM_"}, {"furniture_group", "SELECT_SHOW_"}, {"story", "DIALOG_"}};

// Columns that name a bundle. A misspelt one would pass for content that is here.
static const std::pair<std::string_view, std::string_view> bundleColumns[] = {{"event", "RES_NAME"},
                                                                              {"map_explore", "EX_BUNDLE"}};

// What others divide by, or wait for.
static const std::pair<std::string_view, std::string_view> aboveZero[] = {
    {"game_config", "PER_ENERGY_RECOVER_CD"}, {"iap_store", "PURCHASE_DOLLAR"}, {"bank", "BANK_CURRENCY_PERCENTAGE"}};

// What stands for "nothing" in a cell that refers to something: empty, the two null words, and
// numbers below 1 such as "0" or "-1". `number` is read only after ParseCell has set it.
static bool IsNone(std::string_view word) {
    int number;
    return word.empty() || word == "_null" || word == "null" || (ParseCell(word, number) && number < 1);
}

// The keys are views into the cells of `rows`, which therefore has to outlive this object and stay
// unchanged. Sheets of one table for several groups or languages share one set, so a row in any of
// them counts as there.
RowCheck::RowCheck(const RowFiles& rows, HasFile hasFile) : rows(rows), hasFile(std::move(hasFile)) {
    for (const auto& [sheet, lines] : rows.sheets) {
        auto& keysOfTable = keys[sheet.table->GetInstanceFile()];
        for (const Row& row : lines) keysOfTable.insert(row.cells[0]);
    }
}

void RowCheck::Report(const Row& row, const TableColumn& column, std::string_view cell, std::string_view what) {
    findings.insert(Format("{0}: {1} \"{2}\" {3}", row.place, column.name, cell, what));
}

void RowCheck::CheckCells() {
    for (const auto& [sheet, lines] : rows.sheets)
        for (const Row& row : lines)
            for (size_t i = 0; i < row.cells.size(); ++i) {
                // The cells of a row stand in the order of the columns, one for each.
                const TableColumn& column = sheet.table->Columns()[i];
                // The target is asked for row by row, since another cell of the row may decide
                // what this one refers to.
                CheckCell(row, column, row.cells[i], RowFiles::TargetOf(*sheet.table, column, row));
            }
    CheckNumbers();
    CheckBundles();
    CheckEvents();
    CheckFestivals();
}

void RowCheck::CheckCell(const Row& row, const TableColumn& column, std::string_view cell, std::string_view target) {
    int whole;
    float decimal;
    // A cell of the wrong type gets this one finding and no others, which would only follow from
    // it.
    if (column.type == TableColumn::Whole && !ParseCell(cell, whole))
        return Report(row, column, cell, "is no whole number");
    if (column.type == TableColumn::Decimal && !ParseCell(cell, decimal))
        return Report(row, column, cell, "is no number");
    if (column.members && !column.members->FindAnyCase(cell))
        return Report(row, column, cell, Format("is no {0}", column.members->name));
    // Compares the numbers of braces, not their order: "{0" is reported, "{0}" is not. The target
    // is still looked at afterwards.
    if (std::ranges::count(cell, '{') != std::ranges::count(cell, '}')) Report(row, column, cell, "lacks a brace");
    if (target.empty()) return;
    // A target with a blank, like "picture Icon/item/", or one that is no table, names a kind of
    // file. Its cell is looked up whole, except for "level", whose cells can be lists like those
    // of tables.
    const bool isFile = target.find(' ') != target.npos || !keys.contains(target);
    if (isFile && target != "level") return CheckTarget(row, column, cell, target);
    // "4;5" gives "4" from 0 to 1 and "5" from 2 to 3; then `from` is 4, beyond the size of 3. The
    // "<=" lets an empty cell or the end of "4;" give an empty word, which CheckTarget takes for
    // nothing.
    for (size_t from = 0; from <= cell.size();) {  // lists: "4;5"
        const size_t to = std::min(cell.find_first_of(";,", from), cell.size());
        CheckTarget(row, column, cell.substr(from, to - from), target);
        from = to + 1;
    }
}

void RowCheck::CheckTarget(const Row& row, const TableColumn& column, std::string_view word, std::string_view target) {
    if (IsNone(word)) return;
    // The name of a table goes before a kind of file. Otherwise the target is "word" with the
    // allowed words, or a kind with the beginning of a path: "picture Icon/item/" and the cell
    // "coin" ask for the picture "Icon/item/coin".
    if (const auto table = keys.find(target); table != keys.end()) {
        if (!table->second.contains(word)) Report(row, column, word, Format("is no row of {0}", target));
        return;
    }
    const size_t space = std::min(target.find(' '), target.size());
    // Without a blank the kind is the whole target and the rest is empty. The std::min is needed
    // then, as substr throws for a start beyond the end.
    const std::string_view kind = target.substr(0, space), rest = target.substr(std::min(space + 1, target.size()));
    if (kind == "word") {
        if (!Contains(Split(rest, ' '), word)) Report(row, column, word, Format("is none of: {0}", rest));
        return;
    }
    const std::string path = std::string(rest) + std::string(word);
    if (!hasFile(kind, path)) Report(row, column, word, Format("is not there ({0} {1})", kind, path));
}

void RowCheck::CheckBundles() {
    for (const auto& [sheet, lines] : rows.sheets)
        for (const auto& [table, name] : bundleColumns) {
            if (table != sheet.table->GetInstanceFile()) continue;
            // The columns in `bundleColumns` must exist: ColumnOf gives a negative number for an
            // unknown one, and this is used as an index. The same holds for `aboveZero`.
            const int column = sheet.table->ColumnOf(name);
            for (const Row& row : lines) CheckTarget(row, sheet.table->Columns()[column], row.cells[column], "bundle");
        }
}

namespace {
// When an event runs by its own dates: within each week, month or year, or once.
struct EventDays {
    EventDays(const NTableInterface& table, const std::vector<std::string>& cells) {
        const auto number = [&](std::string_view column) {
            int value = 0;
            ParseCell(cells[table.ColumnOf(column)], value);
            return value;
        };
        isOn = number("IS_WORK") == 1;
        kind = number("EVENT_TYPE");
        // By kind: 1 runs once, 2 by the week, 3 by the month, 4 by the year. For 1 the period is
        // so long that no date comes round again, and yet the sum of two such numbers stays within
        // an int.
        const int lengths[] = {0, 1 << 30, 7, 31, 12 * 31};
        // Other kinds have no entry in `lengths`. Their period stays 0, so Meets must not divide
        // by it.
        if (kind < 1 || kind > 4) return;
        period = lengths[kind];
        // Each kind counts just the parts that change within its period. For kind 4, day 5 of
        // month 3 is 3 * 31 + 5 = 98; for kind 3 it is 5. The last day of a full period becomes 0:
        // day 7 of a week, for example.
        const auto day = [&](std::string_view which) {
            const int month = kind == 3 ? 0 : number(Format("{0}_MONTH", which)) * 31;
            const int year = kind == 1 ? number(Format("{0}_YEAR", which)) * 12 * 31 : 0;
            return (number(Format("{0}_DAY", which)) + (kind == 2 ? 0 : month + year)) % period;
        };
        start = day("START");
        // Can go across the end of the period: in a week from day 6 to day 2 it is (2 - 6 + 7) % 7
        // = 3, the days 6, 0 and 1. The end itself is not part of it. An equal start and end mean
        // the whole period.
        length = (day("END") - start + period) % period;
        if (length == 0) length = period;
    }
    // Those of the servers' calendar follow one another; those of the first days and of a return go first.
    bool Meets(const EventDays& other) const {
        // An event that is off meets nothing, and neither do kinds above 4. Two of kind 0 do not
        // meet either, which also keeps their period of 0 out of the division below.
        if (!isOn || !other.isOn || kind > 4 || other.kind > 4 || (kind == 0 && other.kind == 0)) return false;
        // Different kinds have no common circle, so they count as meeting whatever their days are.
        if (kind != other.kind) return true;
        // Two spans on a circle overlap if one begins within the other. In a week, 3 days from day
        // 6 and 2 days from day 1: (1 - 6 + 7) % 7 = 2 is below 3, so they meet.
        return (other.start - start + period) % period < length ||
               (start - other.start + period) % period < other.length;
    }
    bool isOn;
    int kind, period = 0, start = 0, length = 0;
};
}  // namespace

// What is won in one of two would go to the other.
void RowCheck::CheckEvents() {
    for (const auto& [sheet, lines] : rows.sheets) {
        if (std::string_view(sheet.table->GetInstanceFile()) != "event") continue;
        const int type = sheet.table->ColumnOf("TYPE");
        // Each pair of rows of one sheet is compared once, and the later row is reported.
        for (auto row = lines.begin(); row != lines.end(); ++row)
            for (auto other = lines.begin(); other != row; ++other)
                if (row->cells[type] == other->cells[type] &&
                    EventDays(*sheet.table, row->cells).Meets(EventDays(*sheet.table, other->cells)))
                    Report(*row, sheet.table->Columns()[type], row->cells[type],
                           Format("can run beside row {0}", other->cells[0]));
    }
}

// The days that can be bought after a festival end before the next one begins, or they would belong to that.
void RowCheck::CheckFestivals() {
    for (const auto& [sheet, lines] : rows.sheets) {
        if (std::string_view(sheet.table->GetInstanceFile()) != "festival") continue;
        const auto number = [&](const Row& row, std::string_view column) {
            int value = 0;
            ParseCell(row.cells[sheet.table->ColumnOf(column)], value);
            return value;
        };
        const auto day = [&](const Row& row, const std::string& which) {
            return DateTime(number(row, which + "_YEAR"), number(row, which + "_MONTH"), number(row, which + "_DAY"));
        };
        // Only neighbours are compared, so the festivals have to stand in the order of their
        // dates. The first has none before it.
        for (size_t i = 1; i < lines.size(); ++i) {
            const Row& last = lines[i - 1];
            // With an end on October 31, 24 hours and 2 days, the next festival may begin on
            // November 3 but not on November 2.
            const DateTime free =
                day(last, "END").AddHours(number(last, "OVERTIME_IAP_HOURS")).AddDays(number(last, "OVERTIME_DAYS"));
            if (day(lines[i], "START") < free)
                Report(lines[i], sheet.table->Columns()[0], lines[i].cells[0],
                       Format("begins before the days are over that {0} sells", last.cells[0]));
        }
    }
}

void RowCheck::CheckNumbers() {
    for (const auto& [sheet, lines] : rows.sheets) {
        for (const auto& [table, name] : aboveZero) {
            if (table != sheet.table->GetInstanceFile()) continue;
            const int column = sheet.table->ColumnOf(name);
            float value;
            // A cell that is no number is passed over here; CheckCell reports it by the type of
            // its column.
            for (const Row& row : lines)
                if (ParseCell(row.cells[column], value) && value <= 0)
                    Report(row, sheet.table->Columns()[column], row.cells[column], "must be above 0");
        }
    }
}

void RowCheck::CheckKeys() {
    // Has to come first: `keys[table]` below makes an empty entry for a table that has none, and
    // then it would no longer be missing here.
    for (const auto* table : NTableManager::All())
        if (!keys.contains(table->GetInstanceFile()))
            findings.insert(Format("{0} is missing", table->GetInstanceFile()));
    for (const auto& [table, fixed] : fixedKeys)
        for (const std::string_view key : Split(fixed, ' '))
            if (!keys[table].contains(key))
                findings.insert(Format("{0} needs a row {1}: the code asks for it", table, key));
    // With n rows the keys have to be 1 to n. For 1, 2 and 4 the size is 3, and the missing 3 is
    // found. It is enough to find the first gap, since the readers stop there.
    for (const std::string_view table : countedTables)
        for (size_t i = 1; i <= keys[table].size(); ++i)
            if (!keys[table].contains(NumberText(i))) findings.insert(Format("{0} has a gap: no row {1}", table, i));
    for (const auto& [sheet, lines] : rows.sheets) {
        for (const auto& [table, stem] : closedSeries) {
            if (table != sheet.table->GetInstanceFile()) continue;
            for (const Row& row : lines) {
                bool isOver = false;
                // Goes through ROOM_1, ROOM_2 and so on until there is no such column. For the
                // cells "3", "0", "5" the second ends the series, and the third is reported
                // because no reader would get to it.
                for (int i = 1, column; (column = sheet.table->ColumnOf(Format("{0}{1}", stem, i))) >= 0; ++i) {
                    if (isOver && !IsNone(row.cells[column]))
                        Report(row, sheet.table->Columns()[column], row.cells[column], "stands behind an empty cell");
                    isOver = isOver || IsNone(row.cells[column]);
                }
            }
        }
    }
}

void RowCheck::CheckCode(const std::string& place, std::string_view text) {
    const auto isPart = [](char c) { return (c >= 'A' && c <= 'Z') || (c >= '0' && c <= '9') || c == '_'; };
    // The inner loop goes over at least the four characters of "TID_", so the search moves on each
    // time.
    for (size_t from = text.find("TID_"); from != text.npos; from = text.find("TID_", from)) {
        const size_t begin = from;
        while (from < text.size() && isPart(text[from])) ++from;
        const std::string_view id = text.substr(begin, from - begin);
        // The first part passes over a "TID_" in the middle of a longer name.
        if ((begin && isPart(text[begin - 1])) || id.ends_with('_')) continue;  // "TID_CODE_MONTH_NUM_" + month
        if (!keys["string"].contains(id)) findings.insert(Format("{0}: no English text {1}", place, id));
    }

    // Sounds: "m_wood", a list of them, or "m_combo_" + count.
    for (const std::string_view kind : {"\"m_", "\"ui_", "\"word_", "\"music_"}) {
        for (size_t from = text.find(kind); from != text.npos; from = text.find(kind, from + 1)) {
            if (text.substr(0, from).ends_with("field=")) continue;  // of a template: m_level
            // If the closing quote is missing, the name goes to the end of the text.
            const size_t end = std::min(text.find('"', from + 1), text.size());
            // With "m_combo_" + count only the beginning is known, so any sound that begins so
            // will do.
            const bool isBeginning = text.substr(end).starts_with("\" +");
            const std::string_view names = text.substr(from + 1, end - from - 1);
            for (const std::string_view name : Split(names, ',')) {
                const bool isField = std::ranges::any_of(name, [](char c) { return c >= 'A' && c <= 'Z'; });  // m_Title
                if (!isField && !hasFile(isBeginning ? "sounds" : "sound", std::string(name)))
                    findings.insert(Format("{0}: no recipe gives the sound {1}", place, name));
            }
        }
    }
}
