/*
 * Checks the way from the written rows to the tables of the game. RowFiles reads the text and
 * turns names into keys, RowCheck looks for cells and code that name something that isn't there,
 * and Translations adds the tables of the other languages. Most tests give a small text and
 * compare all complaints, with file and line, so a changed message or an added line in a text
 * breaks them. The last test reads the tables that the build has made and needs them to exist.
 */
#include <gmock/gmock.h>

#include "RowCheck.h"
#include "Translations.h"
#include "engine/assets/Files.h"
#include "engine/base/Log.h"
#include "tables/NTableManager.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// Finish has to follow the last Read: a name may be used before the row that has it, as between
// files. The name given here is the one that complaints begin with.
RowFiles Read(std::string_view content) {
    RowFiles rows;
    rows.Read("home.rows", content);
    rows.Finish();
    return rows;
}

// The cells of a column, in the order of the rows.
std::vector<std::string> Cells(const RowFiles& rows, std::string_view table, std::string_view column) {
    std::vector<std::string> cells;
    for (const auto& [sheet, lines] : rows.sheets)
        if (sheet.table->GetInstanceFile() == table)
            for (const auto& row : lines) cells.push_back(row.cells[sheet.table->ColumnOf(column)]);
    return cells;
}

}  // namespace

TEST(RowFiles, RowsStandInLinesOrBlocksAndNameOnlyWhatMatters) {
    // The row * holds what others get where they have a dot, and a dot without such a value is an
    // empty cell.
    const RowFiles rows = Read(R"(
# Comments and blank lines say nothing to the game.
[item]
ID  NAME   TYPE     TITLE
*   .      booster  .
2   gems   gem      "Gems"
1   coins  coin     "Coins"  ICON=Icon/item/coin
3   axe    .        "Gems"

[chest]
ID = 7
ITEM_ID_1..3 = coins, axe, 2
NUM_1 NUM_2 = 50
)");
    EXPECT_THAT(rows.faults, IsEmpty());
    EXPECT_THAT(Cells(rows, "item", "NAME"), ElementsAre("coins", "gems", "axe"));  // by key
    EXPECT_THAT(Cells(rows, "item", "TYPE"), ElementsAre("coin", "gem", "booster"));
    EXPECT_THAT(Cells(rows, "item", "ICON"), ElementsAre("Icon/item/coin", "", ""));
    // A text in quotes becomes a row of string, named after table, row and column. The axe says
    // the same as row 2, which stands before it in the file, and shares its ID.
    EXPECT_THAT(Cells(rows, "item", "TITLE"), ElementsAre("TID_ITEM_1_TITLE", "TID_ITEM_2_TITLE", "TID_ITEM_2_TITLE"));
    EXPECT_THAT(Cells(rows, "string", "VALUE"), ElementsAre("Gems", "Coins"));
    // Names became keys, and a number stays: coins, axe, 2 is stored as 1, 3, 2.
    EXPECT_THAT(Cells(rows, "chest", "ITEM_ID_2"), ElementsAre("3"));
    EXPECT_THAT(Cells(rows, "chest", "NUM_2"), ElementsAre("50"));
    // Not given at all, and a number is then 0.
    EXPECT_THAT(Cells(rows, "chest", "NUM_3"), ElementsAre("0"));
}

TEST(RowFiles, SaysWhereSomethingIsWrong) {
    const RowFiles rows = Read(R"([item]
ID  NAME   TIPE
1   coins  coin
[chest]
ID  ITEM_ID_1
1   coin
1   coins
2 coins
[chests]
)");
    EXPECT_THAT(rows.faults,
                ElementsAre("home.rows:3: item has no column TIPE",
                            "home.rows:8: \"2 coins\" is read as one cell: two blanks belong between cells",
                            "home.rows:9: there is no table \"chests\"",
                            "home.rows:6: ITEM_ID_1 \"coin\": no row of item has that name",
                            "home.rows:7: chest has the key \"1\" already, in home.rows:6"));
}

TEST(RowCheck, FindsWhatIsNamedAndNotThere) {
    const RowFiles rows = Read(R"([item]
ID  TYPE_PARAM  ICON      TITLE
1   .           coin      "Coins"
2   .           coyn      TID_GEMS
[chest]
ID  ITEM_ID_1  ITEM_ID_2  NUM_1  ICON_ANIMATION
1   1          -1         5      box
2   9          .          many   _null
[house]
ID  ROOM_1  ROOM_2  ROOM_3
1   1       .       2
[room]
ID
1
2
)");
    // Stands in for the assets: a kind and a path. The kind "sounds" is asked with the beginning
    // of a name.
    const std::set<std::string> files{"picture coin", "sound ui_coin", "sounds m_combo_"};
    RowCheck check(rows, [&](std::string_view kind, const std::string& path) {
        return files.contains(std::string(kind) + " " + path);
    });
    check.CheckCells();
    // A text that is followed by a plus is just a beginning, so m_combo_ is fine when some sound
    // starts that way.
    check.CheckCode("Shop.cpp",
                    R"(Translate("TID_ITEM_1_TITLE") + Translate("TID_SHOP") + Translate("TID_MONTH_" + month);
                       Play("ui_coin"); Play("ui_coyn"); Play("m_combo_" + count); Play("m_pling_" + count))");
    // The -1, the empty cell and _null in the chests name nothing and are no findings.
    EXPECT_THAT(check.findings,
                ElementsAre("Shop.cpp: no English text TID_SHOP",                      //
                            "Shop.cpp: no recipe gives the sound m_pling_",            //
                            "Shop.cpp: no recipe gives the sound ui_coyn",             //
                            "home.rows:4: ICON \"coyn\" is not there (picture coyn)",  //
                            "home.rows:4: TITLE \"TID_GEMS\" is no row of string",
                            "home.rows:7: ICON_ANIMATION \"box\" is not there (template Dialogs/chests/box)",
                            "home.rows:8: ITEM_ID_1 \"9\" is no row of item",
                            "home.rows:8: NUM_1 \"many\" is no whole number"));
    check.findings.clear();
    check.CheckKeys();
    // The rooms are 1, nothing, 2: numbered columns must be filled without a gap.
    EXPECT_TRUE(check.findings.contains("home.rows:11: ROOM_3 \"2\" stands behind an empty cell"));
    EXPECT_TRUE(check.findings.contains("house needs a row 2: the code asks for it"));
}

TEST(RowCheck, WhatACellNamesMayDependOnAnother) {
    const RowFiles rows = Read(R"([item]
ID  TYPE               TYPE_PARAM  ICON
1   avatar             fox         .
2   avatar             9           .
3   furniture_package  30;31       .
4   coin               9           .
5   coyn               .           .
[player_avatar]
ID  NAME
21  fox
[furniture]
ID
30
[story_content]
ID  OPTION_TYPE_1..2  OPTION_PARAM_1..2  CONTENT
1   4, 3              6, 6               "Hello {0"
)");
    // The avatar's name fox became its key 21. Numbers stay as they are, even the 9 that no avatar
    // has; that is left to CheckCells.
    EXPECT_THAT(Cells(rows, "item", "TYPE_PARAM"), ElementsAre("21", "9", "30;31", "9", ""));
    RowCheck check(rows, [](std::string_view, const std::string&) { return false; });
    check.CheckCells();
    EXPECT_THAT(check.findings, ElementsAre("home.rows:16: OPTION_PARAM_1 \"6\" is no row of item",
                                            "home.rows:16: VALUE \"Hello {0\" lacks a brace",
                                            "home.rows:4: TYPE_PARAM \"9\" is no row of player_avatar",
                                            "home.rows:5: TYPE_PARAM \"31\" is no row of furniture",
                                            "home.rows:7: TYPE \"coyn\" is no ItemType"));
}

TEST(RowCheck, EventsOfOneTypeTakeTurns) {
    const RowFiles rows = Read(R"([event]
ID  TYPE   IS_WORK  EVENT_TYPE  START_MONTH  START_DAY  END_MONTH  END_DAY
1   bank   1        2           0            1          0          5
2   bank   1        2           0            5          0          1
3   bank   1        2           0            7          0          2
4   bank   0        3           0            1          0          1
5   bank   1        5           0            0          0          0
6   juice  1        0           0            0          0          0
7   juice  1        0           0            0          0          0
8   juice  1        3           0            1          0          1
9   review  1       4           12           20         1          15
10  review  1       4           1            15         2          1
11  review  1       4           1            14         1          15
)");
    RowCheck check(rows, [](std::string_view, const std::string&) { return true; });
    check.CheckCells();
    // The end doesn't belong to an event, so bank 1 to 5 and 5 to 1 don't collide. Bank 7 to 2
    // runs past the end of the days and meets both. In the same way review 10 may begin on the day
    // that 9 ends, but 11 begins a day too early. Bank 4, with IS_WORK 0, is left out.
    EXPECT_THAT(check.findings, ElementsAre("home.rows:10: TYPE \"juice\" can run beside row 6",
                                            "home.rows:10: TYPE \"juice\" can run beside row 7",
                                            "home.rows:13: TYPE \"review\" can run beside row 9",
                                            "home.rows:5: TYPE \"bank\" can run beside row 1",
                                            "home.rows:5: TYPE \"bank\" can run beside row 2"));
}

TEST(Translations, FillTheTablesOfAllLanguages) {
    RowFiles rows = Read(R"([string]
ID        VALUE
TID_OPEN  Open
TID_IS    Open
TID_LEFT  {0} left
[string_loading]
ID        EN
TID_WAIT  Open
)");
    Translations translations;
    translations.Read("home.translations", R"(# Doors
Open
  de Öffnen
  jp 開く

TID_IS
  de Offen
Settings
  de Einstellungen
)");
    // Asked before Fill. That the code says "Set" is not enough for "Settings", as the whole text
    // has to match.
    EXPECT_THAT(translations.FindUnused(rows, {"<Text text='Set'/>"}),
                ElementsAre("home.translations:8: nobody says \"Settings\""));
    translations.Fill(rows);
    EXPECT_THAT(translations.faults, IsEmpty());
    const auto texts = [&](std::string_view language) {
        std::string all;
        for (const auto& [sheet, lines] : rows.sheets)
            if (sheet.language == language)
                for (const auto& row : lines) all += row.cells[0] + "=" + row.cells[1] + " ";
        return all;
    };
    EXPECT_EQ(texts("en"), "TID_OPEN=Open TID_IS=Open TID_LEFT={0} left ");
    // TID_IS has a translation of its own, which wins over the one for its text "Open". TID_LEFT
    // has none and stays English. Behind the IDs stand the translated texts themselves, as keys
    // for code that says them without an ID.
    EXPECT_EQ(texts("de"), "TID_OPEN=Öffnen TID_IS=Offen TID_LEFT={0} left Open=Öffnen Settings=Einstellungen ");
    EXPECT_EQ(texts("tr"), "TID_OPEN=Open TID_IS=Open TID_LEFT={0} left ");
    // This table has a column for each language instead of a sheet, and its text is translated by
    // the same entry.
    EXPECT_THAT(Cells(rows, "string_loading", "JP"), ElementsAre("開く"));
}

TEST(Translations, TellWhatIsWrong) {
    Translations translations;
    translations.Read("a", "  de Hallo\nHello {0}\n  de Hallo\n  xx Hallo\n  jp {0}さん\n  jp {0}\nHello {0}\n");
    translations.Read("b", "Gift\n  de Geschenk\nPoison\n  de Gift\n");
    RowFiles rows;
    translations.Fill(rows);
    // The German text for "Hello {0}" lacks the {0}. "Poison" becomes "Gift", which is here an
    // English text as well and would turn into "Geschenk" if it were looked up again.
    EXPECT_THAT(translations.faults,
                ElementsAre("a:1: \"de Hallo\" is no text with its language before it",
                            "a:4: \"xx Hallo\" is no text with its language before it", "a:6: jp stands there twice",
                            "a:7: \"Hello {0}\" stands already in a:2", "a:2: the de text has other {0} or <tags>",
                            "b:3: \"Gift\" would be translated again, to \"Geschenk\""));
}

// Every row of the game can be read.
TEST(RowFiles, TheGameReadsAllItsTables) {
    for (NTableInterface* table : NTableManager::All()) {
        const std::string name(table->GetInstanceFile());
        // The file of string has the language in its name, here English.
        const auto text = files::Read("build/assets/Tables/0/" + name + (name == "string" ? "_en_0.txt" : "_0.txt"));
        ASSERT_TRUE(text) << name;
        const LogCapture log;
        EXPECT_NO_THROW(table->LoadTable(*text)) << name;
        // The message is put together just when the check fails, so there is a first line to show.
        EXPECT_TRUE(log.lines.empty()) << name << ": " << log.lines[0].text;
        // Tables are global, and other tests shouldn't find these rows.
        table->Clear();
    }
}
