/*
 * Checks how tables are found, read and replaced: which folder and file wins, what language and
 * A/B group change, and what damaged or missing files leave behind. The tests write small files
 * into a folder of their own, let NTableManager load them and look at the rows and the captured
 * log. The tables are shared by the whole program, so a test first loads those whose rows it looks
 * at. Loading that spans frames moves on just when a test calls Loop::Frame.
 */
#include <gtest/gtest.h>
#include <set>

#include "core/text/Localization.h"
#include "engine/TestFolder.h"
#include "engine/base/Log.h"
#include "engine/scene/Loop.h"
#include "engine/scene/Transform.h"
#include "tables/ConfigTables.h"
#include "tables/MainTables.h"
#include "tables/NTableManager.h"
#include "tables/PlayerTables.h"
#include "tables/SetRows.h"
#include "tables/TextTables.h"

namespace {

class TableManager : public testing::Test {
protected:
    AssetFolder folder;
    LogCapture log;

    void SetUp() override { Loop::Reset(); }
    // The language is global and would otherwise carry over into the next test.
    void TearDown() override { Localization::language = "EN"; }

    void Write(const std::string& path, std::string_view content) { folder.Write(path + ".txt", content); }
    // A missing row gives "none", which tells it from a row with an empty text.
    static std::string Text(std::string_view id) {
        const auto row = NTableManager::GetStringByID(id);
        return row ? row->Value : "none";
    }
};

}  // namespace

// What a slip in a step or a name would break.
TEST_F(TableManager, ColumnsHaveNamesAndPointToTables) {
    std::set<std::string_view> names;
    for (const auto* table : NTableManager::All()) names.insert(table->GetInstanceFile());
    // Two tables with one name would fall together in the set and make it smaller. A new table
    // changes this number, and that of the progress reports further down.
    EXPECT_EQ(names.size(), 113u);
    // What a column may point to besides tables; the empty name is for those that point nowhere.
    names.merge(
        std::set<std::string_view>{"", "picture", "event_picture", "word", "sound", "template", "lesson", "level"});
    for (const auto* table : NTableManager::All()) {
        for (const auto& column : table->Columns()) {
            EXPECT_NE(column.name, "") << table->GetInstanceFile();
            // Without a colon the first word is the target. With one, choices follow it: "TYPE:
            // a=item b=chest" would give item and chest, the parts behind the equals signs.
            const size_t colon = column.target.find(": ");
            if (colon == column.target.npos)
                EXPECT_TRUE(names.contains(column.target.substr(0, column.target.find(' ')))) << column.name;
            else
                for (const auto choice : Split(column.target.substr(colon + 2), ' '))
                    EXPECT_TRUE(names.contains(choice.substr(choice.find('=') + 1))) << column.name;
        }
    }
    const auto& config = NTableManager::GetGameConfig();
    EXPECT_EQ(config.ColumnOfField("_New8daysOpenTime"), config.ColumnOf("NEW_8DAYS_OPEN_TIME"));
    EXPECT_EQ(config.ColumnOfField("MaxEnergy"), -1);
}

TEST_F(TableManager, LooksInTheGroupsFolderThenInThatOfItsRedirect) {
    // Sends group 7 on to folder 5 and group 10001 to folder 6.
    SetRows("table_config", {{{"ID", "conflict_dialogs"}, {"GROUP_7", "5"}, {"GROUP_10001", "6"}}});
    const NTableManager::Names names{{"conflict_dialogs"}};
    // From the last place to the first: each new file wins over the ones before.
    for (const char* path : {"5/conflict_dialogs_android_5", "5/conflict_dialogs_5", "7/conflict_dialogs_android_7",
                             "7/conflict_dialogs_7"}) {
        // Earlier files stay, so each round has one more to choose from. The cell holds the path
        // and thereby tells which file was read.
        Write(std::string("Tables/") + path, std::string("a\t") + path);
        NTableManager::ReloadTables("Tables", 7, names);
        EXPECT_EQ(NTableManager::GetConflictDialogsByID("a")->DialogsClose, path);
    }
    Write("Tables/0/conflict_dialogs_0", "a\tgroup 0");
    Write("Tables/6/conflict_dialogs_6", "a\tgroup 6");
    // Group 8 has neither a folder nor a redirect, so folder 0 serves. Folder 6 is there but must
    // not be used.
    NTableManager::ReloadTables("Tables", 8, names);
    EXPECT_EQ(NTableManager::GetConflictDialogsByID("a")->DialogsClose, "group 0");
    NTableManager::ReloadTables("Tables", 10001, names);
    EXPECT_EQ(NTableManager::GetConflictDialogsByID("a")->DialogsClose, "group 6");
    EXPECT_TRUE(log.lines.empty());
}

TEST_F(TableManager, AnUnknownGroupIsLoggedAndGetsTheTablesOfGroup0) {
    SetRows("table_config", {{{"ID", "string"}, {"GROUP_82", "3"}}});
    Write("Tables/0/string_en_0", "a\tgroup 0");
    NTableManager::ReloadTables("Tables", 83, {{"string"}});
    EXPECT_EQ(Text("a"), "group 0");
    EXPECT_TRUE(log.Has("no A/B group 83"));
    const auto row = NTableManager::GetTableConfigByID("string");
    EXPECT_EQ(NTableManager::GetTableGroupByIndex(row, 82), 3);
    // Asking for the group directly throws, while ReloadTables logs it and goes on.
    EXPECT_THROW(NTableManager::GetTableGroupByIndex(row, 83), std::out_of_range);
}

TEST_F(TableManager, TextsFollowTheLanguage) {
    Write("Tables/0/string_en_0", "a\ttwo\\nlines");
    Write("Tables/0/string_fr_0", "b\tdeux");
    NTableManager::ReloadTables("Tables", 0, {{"string"}});
    EXPECT_EQ(Text("a"), "two\nlines");
    Localization::language = "FR";
    NTableManager::ReloadLocalizationTable("Tables", 0, "string");
    EXPECT_EQ(Text("a") + Text("b"), "nonedeux");
    Localization::language = "TR";
    NTableManager::ReloadLocalizationTable("Tables", 0, "string");
    // There is no Turkish file, and the rows that were loaded before stay.
    EXPECT_EQ(Text("b"), "deux");
}

TEST_F(TableManager, StartUpReadsWhatItCanOneTableAFrame) {
    Write("Tables/0/string_en_0", "a\tA");
    // The second line has a cell too many. It is logged, and the row of the first line remains.
    Write("Tables/0/conflict_dialogs_0", "a\tb\na\tb\tc\n");
    Write("Tables/0/photo_0", "a\t\t\t\t\t");
    std::vector<float> progress;
    NTableManager::LoadTableConfig("Tables");
    EXPECT_TRUE(log.Has("Table not found: table_config_0"));
    auto& host = SceneObject::Create("host").transform();
    // The routine runs to its first pause at once, so one table is there before any frame. Tables
    // without a file report progress but take no frame, which is why three frames are enough for
    // all.
    const auto routine = host.StartRoutine(
        NTableManager::AddLoadTableTasksCo("Tables", 0, [&](float part) { progress.push_back(part); }));
    EXPECT_TRUE(NTableManager::GetConflictDialogsByID("a"));
    EXPECT_FALSE(NTableManager::GetPhotoByID("a"));
    Loop::Frame(0.01);
    EXPECT_TRUE(NTableManager::GetPhotoByID("a"));
    EXPECT_EQ(Text("a"), "none");
    Loop::Frame(0.01);
    EXPECT_EQ(Text("a"), "A");
    EXPECT_TRUE(routine.IsRunning());
    Loop::Frame(0.01);
    EXPECT_FALSE(routine.IsRunning());
    EXPECT_EQ(progress.size(), 113u);
    EXPECT_EQ(progress.back(), 1);
    EXPECT_TRUE(log.Has("conflict_dialogs, line 2: Load a, conflict_dialogs error as CodeSize:2 not Equal DataSize:3"));
    EXPECT_TRUE(log.Has("Table not found: item"));
}

TEST_F(TableManager, ThePackagesOwnServesForADownloadedOneThatIsDamaged) {
    Write("Tables/0/conflict_dialogs_0", "a\tnew\nb\tnew\tcut");
    const TestFolder package;
    files::MakeFolder(package.path + "/game/baked/Tables/0");
    files::Write(package.path + "/game/baked/Tables/0/conflict_dialogs_0.txt", "a\told\nb\told");
    files::SetPackagedFolder(package.path);
    NTableManager::ReloadTables("Tables", 0, {{"conflict_dialogs"}});
    // Set back before the checks, as the folder is global too.
    files::SetPackagedFolder("");
    // Row a was fine in the new file, yet it is the old one: a damaged file is replaced as a
    // whole.
    EXPECT_EQ(NTableManager::GetConflictDialogsByID("a")->DialogsClose, "old");
    EXPECT_EQ(NTableManager::GetConflictDialogsByID("b")->DialogsClose, "old");
    EXPECT_TRUE(log.Has("conflict_dialogs, line 2"));
}

TEST_F(TableManager, ReloadsThatSpanFramesWaitForEachOther) {
    Write("Tables/0/string_en_0", "a\tA");
    std::string ends;
    auto& host = SceneObject::Create("host").transform();
    const auto reload = [&](const char* name, std::vector<std::string> tables) {
        // The name is copied, since the callback may run in a later frame, when this call is long
        // over.
        return host.StartRoutine(NTableManager::ReloadTablesCo(
            "Tables", 0, [&, name] { ends += name; }, tables));
    };
    reload("none ", {});
    EXPECT_EQ(ends, "none ");
    const auto stopped = reload("stopped ", {"string", "item"});
    reload("second ", {"string"});
    Loop::Frame(0.01);
    // Stopped halfway, with a table still to load. The second reload must get its turn all the
    // same, and the callback of the first must not run.
    stopped.Stop();
    Loop::Frame(0.01);
    Loop::Frame(0.01);
    EXPECT_EQ(ends, "none second ");
}
