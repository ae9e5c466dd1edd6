/*
 * Checks how tab-separated text becomes typed table rows, using two small tables declared here and
 * one of the game's own. The tests hand text to LoadTable and then ask for rows by key, by index
 * in a series or through the list of entries. Between them they fix the order of columns, the
 * reading of numbers, what remains after a faulty line, and how a row in the list differs from a
 * row that its key finds.
 */
#include <gtest/gtest.h>

#include "engine/base/Log.h"
#include "match3/model/Vocabulary.h"
#include "tables/M3Tables.h"
#include "tables/Table.h"

namespace {

// Two series alternate, and one stands around a single column.
TABLE(NTableProbe, "probe") {
    int Id = Cell("ID");
    SERIES(float, Ratio, 2, "RATIO_1..2")
    String Name = Cell("NAME");
    // The 2 is the step from one column of a series to its next: Ratio takes columns 1 and 3
    // around Name in 2, ItemId takes 4, 6 and 8, and Icon takes 5, 7 and 9.
    SERIES(int, ItemId, 2, "ITEM_ID_1..3", "item")
    SERIES(String, Icon, 2, "ICON, ICON_1..2")
};
const std::string probeRow = "7\t0.5\ttea\t1.5\t11\ta\t12\tb\t13\tc";

TABLE(NTableWord, "word") {
    String Id = Cell("ID");
    String Value = Cell("VALUE");
};

}  // namespace

TEST(Table, ColumnsStandWhereTheirSeriesPutsThem) {
    NTableProbe table;
    table.LoadTable(probeRow);
    const auto row = table.GetEntryByID(7);
    EXPECT_EQ(row->Name, "tea");
    EXPECT_EQ(row->GetRatioByIndex(1), 1.5f);
    EXPECT_EQ(row->GetItemIdByIndex(0), 11);
    EXPECT_EQ(row->GetItemIdByIndex(2), 13);
    EXPECT_EQ(row->GetIconByIndex(2), "c");
    // An index in front of a series or behind it gives -1 for numbers and empty text for strings,
    // not an error.
    for (int outside : {-1, 3}) {
        EXPECT_EQ(row->GetRatioByIndex(outside), -1.0f);
        EXPECT_EQ(row->GetItemIdByIndex(outside), -1);
        EXPECT_EQ(row->GetIconByIndex(outside), "");
    }
    EXPECT_EQ(row->strCol[table.ColumnOf("ICON_1")], "b");
    EXPECT_EQ(row->strCol[table.ColumnOf("ICON_9")], "");
    EXPECT_EQ(table.Columns()[4].target, "item");
}

TEST(Table, CellsReadNumbersAsTheFilesWriteThem) {
    struct {
        const char* cell;
        int whole;
        float decimal;
    } const cases[] = {
        // -9: no number
        {"12", 12, 12},
        {" 12\r", 12, 12},
        {"+7", 7, 7},
        {"-3", -3, -3},
        {"", -9, -9},
        {" ", -9, -9},
        {"+-7", -9, -9},
        {"1.5", -9, 1.5f},
        {"1,5", -9, 15},
        {"1,000.25", -9, 1000.25f},
        {",5", -9, -9},
        {"1.0,5", -9, -9},
        {"2e3", -9, 2000},
        {"0x10", -9, -9},
        {"inf", -9, -9},
        {"1 2", -9, -9},
        {"1x", -9, -9},
        {"2147483648", -9, 2147483648.f},
        {"-2147483648", -2147483647 - 1, -2147483648.f},
    };
    // Both numbers start at -9, so a -9 afterwards shows that ParseCell left its target alone.
    // Commas in front of the decimal point are dropped, which makes 1,5 a 15, but a comma at the
    // start or behind the point spoils the cell.
    for (const auto& each : cases) {
        int whole = -9;
        float decimal = -9;
        ParseCell(each.cell, whole);
        ParseCell(each.cell, decimal);
        EXPECT_EQ(whole, each.whole) << each.cell;
        EXPECT_EQ(decimal, each.decimal) << each.cell;
    }
}

TEST(Table, ABadLineEndsTheLoadAndTheRowsBeforeItStay) {
    struct {
        std::string line;
        const char* error;
    } const cases[] = {
        {"\t1", "Read File probe as key is Empty Fail!!!"},
        {"8\t1", "Load 8, probe error as CodeSize:10 not Equal DataSize:2"},
        {"\r", "CodeSize:10 not Equal DataSize:1"},
        {probeRow, "the key \"7\" is there already"},
        {"8\t0.5\ttea\t1.5\t11\ta\t\tb\t13\tc", "ITEM_ID_2: \"\" is no whole number"},
        {"8\tx\ttea\t1.5\t11\ta\t12\tb\t13\tc", "RATIO_1: \"x\" is no number"},
    };
    for (const auto& each : cases) {
        NTableProbe table;
        try {
            table.LoadTable(probeRow + "\n\n" + each.line + "\n9\t0\t\t0\t0\t\t0\t\t0\t\n");
            ADD_FAILURE() << each.line;
        } catch (const NTableException& error) {
            EXPECT_NE(std::string(error.what()).find(each.error), std::string::npos) << error.what();
            EXPECT_EQ(error.line, 3);
        }
        EXPECT_EQ(table.entries().size(), 1u);
        EXPECT_TRUE(table.GetEntryByID(7));
        EXPECT_FALSE(table.GetEntryByID(8));
        EXPECT_FALSE(table.GetEntryByID(9));
    }
}

TEST(Table, TextKeysAreComparedExactlyAndRowsOutliveAReload) {
    NTableWord table;
    EXPECT_FALSE(table.GetEntryByID("a"));
    table.LoadTable("a\tsmall\nA\tlarge\n a\tindented\r\n");
    EXPECT_EQ(table.GetEntryByID("A")->Value, "large");
    // Text keeps the leading blank and the carriage return that number cells ignore.
    EXPECT_EQ(table.GetEntryByID(" a")->Value, "indented\r");
    // This handle must keep its row alive while the next LoadTable replaces all rows of the table.
    const TableRow<NTableWord> old = table.GetEntryByID("a");
    table.LoadTable("\n\nb\tnew");
    EXPECT_EQ(old->Value, "small");
    EXPECT_EQ(table.entries().size(), 1u);
    EXPECT_FALSE(table.GetEntryByID("a"));
    EXPECT_THROW(*table.GetEntryByID("a"), MissingReference);
    table.LoadTable("");
    EXPECT_TRUE(table.entries().empty());
}

// Pieces without a valid key stay in the list, where the developer tools show them.
TEST(Table, MembersOfEnumerationsAreCellsAndKeys) {
    NTableM3Element table;
    std::string content;
    for (const char* key : {"NORMAL_A", "normal_b", "NO_PIECE", "NORMAL_A", "NORMAL_C"}) {
        content += key;
        for (size_t i = 1; i < table.Columns().size(); ++i) {
            const auto& column = table.Columns()[i];
            content += '\t';
            content += column.name == "LAYER" ? "object" : column.type == TableColumn::Words ? "" : "0";
        }
        content += '\n';
    }
    LogCapture log;
    table.LoadTable(content);
    EXPECT_EQ(table.entries().size(), 5u);
    EXPECT_EQ(table.entries()[1].Id, NElementName::NORMAL_B);
    EXPECT_EQ(table.entries()[2].Id, NElementName::NULL_);
    EXPECT_EQ(table.entries()[3].Layer, NElementLayer::OBJECT);
    EXPECT_EQ(&*table.GetEntryByID(NElementName::NORMAL_A), &table.entries()[0]);
    // The lower-case spelling fills Id in the list, yet the lookup doesn't find it. The second
    // NORMAL_A stays listed too, while the key leads to the first; in the probe table a repeated
    // key ends the load.
    EXPECT_FALSE(table.GetEntryByID(NElementName::NORMAL_B));
    EXPECT_TRUE(table.GetEntryByID(NElementName::NORMAL_C));
    EXPECT_EQ(log.lines.size(), 4u);  // two for the unknown piece
    EXPECT_TRUE(log.Has("m3_element, line 3, ID: \"NO_PIECE\" is no NElementName"));
}
