// What the game's files become for players.
#include <cstdlib>
#include <filesystem>
#include <gtest/gtest.h>

#include "engine/assets/Files.h"
#include "engine/base/Text.h"
#include "pack/BundleList.h"

// Under a heading come the bundles of that stage, and a path is tried against the lines from top
// to bottom. A star takes at least one character and gives the bundle its name in lower case, so
// Rooms/room21/ becomes room21, while Rooms/room/ fits nothing. A folder must stand at the start
// of the path.
TEST(BundleList, TheFirstLineThatFitsSaysWhereAFileGoes) {
    const BundleList list(
        "always  # open\n"
        "-        Sound/music_loading\n"
        "sound    Sound/ Voice/\n"
        "early\n"
        "room2    Rooms/room2/\n"
        "later\n"
        "room*    Rooms/room*/\n"
        "*        Event/*/\n");
    const std::pair<const char*, const char*> places[] = {
        {"Sound/music_loading_en.ogg", "0 "},  {"Voice/hello.ogg", "0 sound"},   {"Rooms/room2/sofa.png", "1 room2"},
        {"Rooms/room21/sofa.png", "2 room21"}, {"Event/Juice/a.png", "2 juice"}, {"Event/a.png", "0 "},
        {"Rooms/room/sofa.png", "0 "},         {"Dialogs/Sound/Main.xml", "0 "}};
    for (const auto& [path, place] : places) {
        const auto bundle = list.Of(path);
        // An empty name means that the file is in no bundle and stays in the game itself, written
        // as 0. The line with a dash does this for the loading music before the sound line can
        // claim it.
        EXPECT_EQ(NumberText(bundle.name.empty() ? 0 : static_cast<int>(bundle.comes)) + " " + bundle.name, place)
            << path;
    }
    EXPECT_THROW(BundleList("sound Sound/"), std::runtime_error) << "nobody knows when it comes";
    // A bundle without folders is refused as well.
    EXPECT_THROW(BundleList("always\nsound"), std::runtime_error);
}

namespace {

struct Pack : testing::Test {
    Pack() {
        // Replaces the six X in folder with a unique ending, in place. The member already has its
        // value here, because its initializer runs before the constructor's body.
        mkdtemp(folder.data());
        Write("assets/bundles.list", "always\ntable Tables/\nlater\nroom* Rooms/room*/\n");
        Write("baked/Tables/0/room_0.txt", "old");
        Write("baked/Rooms/room3/Sofa.xml", "<Art/>");
        Write("assets/home/Dialogs/Home.xml", "<Home/>");
    }
    ~Pack() override { std::filesystem::remove_all(folder); }
    void Write(const std::string& path, std::string_view text) const {
        const std::string file = folder + "/" + path;
        files::MakeFolder(file.substr(0, file.rfind('/')));
        files::Write(file, text);
    }
    // Runs the pack tool that lies beside this test program, inside the temporary folder, and is
    // true only if the tool ends with 0. What it prints goes to the file log there. Without a
    // version the command simply has one argument less.
    bool Run(const std::string& version = "") const {
        const auto tools = std::filesystem::read_symlink("/proc/self/exe").parent_path().string();
        return std::system(Format("cd {0} && {1}/pack assets baked . {2} >log 2>&1", folder, tools, version).c_str()) ==
               0;
    }
    bool Has(const std::string& path) const { return files::Exists(folder + "/" + path); }

    std::string folder = testing::TempDir() + "dwellwickXXXXXX";
};

}  // namespace

TEST_F(Pack, APhoneGetsLessThanTheWholeGameAndTheServerHasEachVersion) {
    ASSERT_TRUE(Run());
    EXPECT_TRUE(Has("package/ota/room3") && Has("phone/ota/list") && Has("phone/game/assets/home/Dialogs/Home.xml"));
    // The table bundle comes at once, so its files are in the phone's package too; room3 comes
    // later and is left out.
    EXPECT_TRUE(Has("phone/game/baked/Tables/0/room_0.txt")) << "it is built in as well";
    EXPECT_FALSE(Has("phone/ota/room3") || Has("phone/game/baked/Rooms/room3/Sofa.xml"));

    const auto tableOf = [&](const char* version) {
        return files::Read(folder + "/content/" + version + "/android/table");
    };
    // A run without a version files its content under 606.
    const auto old = tableOf("606");
    Write("baked/Tables/0/room_0.txt", "new");
    ASSERT_TRUE(Run("607"));
    EXPECT_EQ(tableOf("606"), old);
    EXPECT_NE(tableOf("607"), old);
    // Nothing in room3 has changed, but the new version's folder must still hold it, since each
    // version is complete by itself.
    EXPECT_TRUE(Has("content/607/android/room3"));
}

TEST_F(Pack, AFirstStartKeepsItsPackageWhileTheRestIsMade) {
    ASSERT_TRUE(Run("first"));
    EXPECT_TRUE(Has("first/game/assets/home/Dialogs/Home.xml"));
    EXPECT_FALSE(Has("first/ota/room3") || Has("package") || Has("content/605")) << "unfinished";
    const auto list = files::Read(folder + "/first/ota/list");
    // The list names room3 although its bundle isn't there yet.
    EXPECT_TRUE(list && list->find("room3") != list->npos) << "it is to come";
    Write("baked/Rooms/room3/Sofa.xml", "<Art picture=\"sofa\"/>");
    ASSERT_TRUE(Run());
    EXPECT_TRUE(Has("content/606/android/room3"));
    // The full run sees a changed sofa, yet the list handed out with the first package must stay
    // as it was.
    EXPECT_EQ(files::Read(folder + "/first/ota/list"), list);
}

TEST_F(Pack, WhatFoundNoRoomOnTheDiskIsPackedOnceThereIsSome) {
    ASSERT_TRUE(Run());
    const auto old = files::Read(folder + "/package/ota/room3");
    Write("baked/Rooms/room3/Sofa.xml", "<Art picture=\"sofa\"/>");
    files::MakeFolder(folder + "/bundles/.room3.new");  // where it is written first
    // The tool has to report that it couldn't write. The next run finds the same files as this one
    // and must still pack the room anew.
    EXPECT_FALSE(Run());
    files::Remove(folder + "/bundles/.room3.new");
    ASSERT_TRUE(Run());
    EXPECT_NE(files::Read(folder + "/package/ota/room3"), old);
}

TEST_F(Pack, WhatMayNotBeThereIsNotShown) {
    // The dialog is built in, but the picture it shows belongs to a bundle that comes later and
    // might be missing, so nothing is packed.
    Write("assets/home/Dialogs/Home.xml", R"(<Home art="Rooms/room3/Sofa"/>)");
    EXPECT_FALSE(Run());
    EXPECT_FALSE(Has("package"));
    // The dialog is mended first, so that the second failure can only come from the folder's name.
    Write("assets/home/Dialogs/Home.xml", "<Home/>");
    Write("baked/Rooms/room3/v1.2/Sofa.xml", "<Art/>");
    EXPECT_FALSE(Run()) << "a folder with a point";
}
