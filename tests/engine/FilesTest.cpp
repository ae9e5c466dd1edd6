/*
 * Checks writing and reading of plain files, and then how assets are looked up by name across an
 * ordered list of folders.
 */
#include <gtest/gtest.h>

#include "engine/TestFolder.h"
#include "engine/base/Log.h"

TEST(Files, WriteReplacesTheWholeFileAndLeavesNothingBeside) {
    const TestFolder folder;
    EXPECT_TRUE(files::Write(folder.path + "/save", "old and long"));
    // The length of 3 is needed because a plain literal would end at its zero byte.
    EXPECT_TRUE(files::Write(folder.path + "/save", std::string("n\0w", 3), true));
    EXPECT_EQ(files::Read(folder.path + "/save"), std::string("n\0w", 3));
    EXPECT_EQ(files::List(folder.path), std::vector<std::string>{"save"});
    EXPECT_FALSE(files::Read(folder.path + "/none"));
    LogCapture log;
    EXPECT_FALSE(files::Write(folder.path + "/no/such/folder", "x"));
    EXPECT_TRUE(log.Has("cannot be written"));
}

TEST(Assets, AreFoundInAnyLetterCaseEarlierFoldersFirst) {
    const AssetFolder folder;
    // The three bytes in front are the UTF-8 byte order mark, which Text must drop.
    folder.Write("low/Tables/Items_0.txt", "\xEF\xBB\xBFlow");
    folder.Write("low/Tables/empty.txt", "");
    folder.Write("low/Tables/Items_0.png", "");
    Assets::SetFolders({folder.path + "/high", folder.path + "/low"});
    EXPECT_EQ(Assets::Text("tables/items_0"), "low");
    // An empty file still counts as found, unlike the missing one below.
    EXPECT_EQ(Assets::Text("Tables/empty"), "");
    EXPECT_FALSE(Assets::Text("Tables/missing"));
    EXPECT_TRUE(Assets::Find("Tables/Items_0", {".png"}).Path().ends_with("Items_0.png"));
    folder.Write("high/tables/items_0.txt", "high");
    Assets::SetFolders({folder.path + "/high", folder.path + "/low"});
    EXPECT_EQ(Assets::Text("Tables/Items_0"), "high");
    // The two spellings of Items_0 in the two folders count as one, "empty" is the second, and the
    // .png is left out.
    EXPECT_EQ(Assets::List("Tables", ".txt").size(), 2u);
}
