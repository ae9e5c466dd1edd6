/*
 * Checks the file, path, byte, compression and package helpers against a real temporary folder or
 * against fixed bytes. The folder fixture is built anew for each test that uses it, so those tests
 * may delete and overwrite freely. Where a helper depends on program-wide state, such as the
 * screen density or the packaged folder, the test puts it back at its end because later tests see
 * the same state.
 */
#include <gtest/gtest.h>
#include <sstream>

#include "core/records/EncryptorDecryptor.h"
#include "core/records/NConverter.h"
#include "core/records/NFileUtil.h"
#include "core/records/NPath.h"
#include "core/records/PackageUtils.h"
#include "engine/TestFolder.h"

namespace {
// Every file holds its own relative name as its content. They are not written in alphabetical
// order, so a sorted result cannot come from the order of writing.
struct FolderTest : testing::Test {
    const TestFolder folder;
    // Refers into the member above, which therefore has to be declared first.
    const std::string& root = folder.path;
    FolderTest() {
        for (const char* name : {"b.txt", "a.txt", "sub/c.txt", "sub/deep/d.png"})
            NFileUtil::SaveFile(root + "/" + name, name);
        // Folders without files, for the tests about copying and removing them.
        files::MakeFolder(root + "/empty/inner");
    }
    NFileUtil::Paths Below(std::initializer_list<const char*> names) const {
        NFileUtil::Paths paths;
        for (const char* name : names) paths.push_back(root + "/" + name);
        return paths;
    }
};
using NFileUtilTest = FolderTest;
using NPathTest = FolderTest;
using PackageTest = FolderTest;
}  // namespace

TEST_F(NFileUtilTest, SearchesFoldersBeforeTheirSubfolders) {
    EXPECT_EQ(NFileUtil::SearchFiles(root, "*.txt"), Below({"a.txt", "b.txt", "sub/c.txt"}));
    // A list of names in place of the pattern leaves those files out.
    EXPECT_EQ(NFileUtil::SearchFiles(root, NFileUtil::Paths{"a.txt"}), Below({"b.txt", "sub/c.txt", "sub/deep/d.png"}));
    // Both sub/deep/d.png and b.txt fit the pattern and are missing because they are named in the
    // lists.
    EXPECT_EQ(NFileUtil::SearchFiles(root, {"deep"}, "*.*", {"b.txt"}), Below({"a.txt", "sub/c.txt"}));
    EXPECT_FALSE(NFileUtil::SearchFiles(root, {"dwellwick"}, "*"));
}

TEST_F(NFileUtilTest, TextsKeepOrLoseTheirByteOrderMark) {
    using enum NFileUtil::ENCODE_TYPE;
    const std::string path = root + "/new/text";
    EXPECT_TRUE(NFileUtil::WriteString(path, "ä", UTF8BOM));
    // The raw bytes still begin with the three of the mark, while ReadString drops them. The
    // folder "new" was made by the writing.
    EXPECT_EQ(NFileUtil::LoadFile(root + "/new", "text"), "\xEF\xBB\xBFä");
    EXPECT_EQ(NFileUtil::ReadString(path, UTF8), "ä");
    // Deleting a file that is no longer there counts as a success.
    EXPECT_TRUE(NFileUtil::DelFile(path) && NFileUtil::DelFile(path));
    EXPECT_FALSE(NFileUtil::ReadString(path, UTF8));
}

TEST_F(NFileUtilTest, CopiesFoldersAlsoIntoThemselves) {
    EXPECT_TRUE(NFileUtil::DirectoryCopy(root, root + "/copy", {"b.txt"}, false));
    // The target lies inside the source, yet the copy does not contain itself. The file b.txt was
    // left out by name.
    EXPECT_EQ(files::List(root + "/copy", true), (NFileUtil::Paths{"a.txt", "sub/c.txt", "sub/deep/d.png"}));
    EXPECT_TRUE(files::Exists(root + "/copy/empty/inner"));
    NFileUtil::SaveFile(root + "/copy/a.txt", "kept");
    // With false as the last argument the copy fails, as the files are already at the target.
    EXPECT_FALSE(NFileUtil::DirectoryCopy(root + "/sub", root + "/copy/sub", {}, false));
    EXPECT_TRUE(NPath::CopyFile(root + "/sub", root + "/copy"));
    EXPECT_EQ(files::Read(root + "/copy/a.txt"), "kept");
    EXPECT_FALSE(NFileUtil::CopyFile(root, root + "/copy", "missing"));
}

TEST_F(NPathTest, RemovesOnlyFoldersWithoutFiles) {
    EXPECT_FALSE(NPath::RemoveEmptyDirectory(root));
    // The result is false because files remain, but the empty folders found on the way are removed
    // all the same.
    EXPECT_FALSE(files::Exists(root + "/empty"));
    EXPECT_TRUE(files::Exists(root + "/sub/deep/d.png"));
    files::Remove(root + "/sub/deep/d.png");
    EXPECT_TRUE(NPath::RemoveEmptyDirectory(root + "/sub/deep"));
    EXPECT_THROW(NPath::RemoveEmptyDirectory(""), std::invalid_argument);
}

TEST(NPath, JoinsWithForwardSlashes) {
    // A later part that starts with a slash discards what came before it, so "a", "/b", "c" gives
    // "/b/c". A path that already has a scheme stays as it is, and no parts at all give an empty
    // text.
    const struct {
        std::string path, expected;
    } cases[] = {
        {NPath::GetCombinePath("a\\b", "c"), "a/b/c"},          {NPath::GetCombinePath("a/", "b"), "a/b"},
        {NPath::GetCombinePath("a", "/b", "c"), "/b/c"},        {NPath::GetCombinePath(), ""},
        {NPath::GetRemotePath("/data", "x"), "file:///data/x"}, {NPath::GetRemotePath("data"), "file:///data"},
        {NPath::GetRemotePath("jar://x"), "jar://x"},           {NPath::GetRemotePath(), ""},
    };
    for (const auto& [path, expected] : cases) EXPECT_EQ(path, expected);
}

TEST(EncryptorDecryptor, TwiceGivesTheTextBack) {
    std::string text = "{\"_name\":\"Äb中😀\",\n\"x\":1}";
    for (char c = 0; c >= 0 && c < 127; ++c) text += c;  // one of them becomes the character 0
    const std::string scrambled = EncryptorDecryptor::EncryptDecrypt(text);
    EXPECT_NE(scrambled, text);
    // Length is kept in UTF-16 units, of which the emoji takes two, and the result must remain
    // valid UTF-8.
    EXPECT_EQ(LengthUtf16(scrambled), LengthUtf16(text));
    EXPECT_EQ(ValidUtf8(scrambled), scrambled);
    EXPECT_EQ(EncryptorDecryptor::EncryptDecrypt(scrambled), text);
}

TEST(NConverter, WritesTheLeastSignificantByteFirst) {
    // The length is given because the literal would otherwise end at its first zero byte.
    EXPECT_EQ(NConverter::GetBytes(1), std::string("\1\0\0\0", 4));
    EXPECT_EQ(NConverter::GetInt32("\xFF\xFF\xFF\xFF"), -1);
    // The second argument is where reading starts, here past the x.
    EXPECT_EQ(NConverter::GetUInt32("x\xFF\xFF\xFF\xFF", 1), 4294967295u);
    EXPECT_TRUE(NConverter::GetBoolean("\2"));
    EXPECT_EQ(NConverter::GetDouble(NConverter::GetBytes(0.1)), 0.1);
    EXPECT_EQ(NConverter::GetString(NConverter::GetBytes("ä")), "ä");
    // From index 2 only three of the five bytes are left, one too few for an int.
    EXPECT_THROW(NConverter::GetInt32("12345", 2), std::out_of_range);
    EXPECT_THROW(NConverter::GetInt32("12345", -1), std::out_of_range);
}

TEST(NConverter, LengthsNeedTheScreen) {
    EXPECT_THROW(NConverter::GetPixelsFromInches(1), std::logic_error);
    NConverter::ScreenDpi = 160;
    // At 160 dots per inch, 160 pixels are one inch, which is 2.54 cm.
    EXPECT_EQ(NConverter::GetCentimetersFromPixels(160), 2.54f);
    EXPECT_EQ(NConverter::GetPixelsFromInches(1), 160);
    NConverter::ScreenDpi = 0;
}

TEST(Compression, GivesBackWhatItTook) {
    std::string text;
    // Gives a text of more than 150,000 characters; the short and the empty one cover the other
    // end.
    for (int i = 0; i < 20000; ++i) text += std::to_string(i * 7919);
    for (const std::string& data : {text, std::string("x"), std::string()}) {
        const std::string compressed = GameUtils::CompressToArray(data);
        EXPECT_EQ(compressed.back(), '\0');
        EXPECT_EQ(GameUtils::DecompressToArray(compressed), data);
        // The closing zero is optional when reading, so data that lost it still unpacks.
        EXPECT_EQ(GameUtils::DecompressToArray(compressed.substr(0, compressed.size() - 1)), data);
    }
    EXPECT_THROW(GameUtils::DecompressToArray("\xFF text"), std::runtime_error);
    // Data that breaks off in the middle throws instead of giving back a part of the text.
    EXPECT_THROW(GameUtils::DecompressToArray(GameUtils::CompressToArray(text).substr(0, 5000)), std::runtime_error);
    std::istringstream from(text);
    std::ostringstream to;
    // The 1000 does not limit what is copied: the far longer text arrives whole.
    GameUtils::CopyToDst(from, to, 1000);
    EXPECT_EQ(to.str(), text);
}

TEST_F(PackageTest, FilesAreFoundInTheListedFolderAndInInstalledPacks) {
    files::SetPackagedFolder(root);
    GameUtils::GetStreamingAssetNames(root + "/sub");
    // The hook is asked for the bare name "big", without the folder, and stands in for a file that
    // is not on the disk.
    GameUtils::findInstalledPack = [](const std::string& name) {
        return name == "big" ? std::optional<std::string>("pack") : std::nullopt;
    };
    EXPECT_TRUE(GameUtils::IsFileExistInStreamingAssetsPath(root + "/sub/c.txt"));
    EXPECT_TRUE(GameUtils::IsFileExistInStreamingAssetsPath(root + "/sub/big"));
    // This file exists one folder higher, which does not count.
    EXPECT_FALSE(GameUtils::IsFileExistInStreamingAssetsPath(root + "/sub/a.txt"));
    EXPECT_EQ(GameUtils::ReadFileFromStreamingAssetsPath(root + "/a.txt"), "a.txt");
    GameUtils::findInstalledPack = {};
    files::SetPackagedFolder("");
}
