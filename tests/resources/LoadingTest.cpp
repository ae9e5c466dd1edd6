/*
 * Checks where an asset is read from when it may lie in a bundle, in a loose built-in file or
 * nowhere. A bundle's asset holds the bundle's name and a loose file says "built in", so the text
 * that comes back tells its source. Tests fill the shared manager's records or let it preload the
 * package, then read at once or step frames until a callback has answered. The last test sets free
 * space and clock to see when the player is warned.
 */
#include "engine/TestFolder.h"
#include "engine/assets/Bundle.h"
#include "engine/device/Clock.h"
#include "engine/device/Device.h"
#include "resources/NResourceManager.h"
#include "resources/NResourceManagerEx.h"
#include "ui/GameDialogs.h"
#include "ui/PromptEvents.h"

namespace {

// A package with a few bundles; what each has is also built in, in an older form.
struct Package {
    const TestFolder package, builtIn;

    Package() {
        files::SetPackagedFolder(package.path);
        for (const char* name : {"room1", "room5", "rooms_common"}) Pack("ota", name);
        Pack("packs/rooms", "room6");
        files::Write(package.path + "/ota/inpack_bundle.json",
                     R"({"streamMode": false,
                         "packages": [{"name": "rooms", "deliveryMode": "install-time", "assets": ["room6"]}]})");
        for (const char* name : {"room1", "room5"}) {
            files::MakeFolder(builtIn.path + "/Rooms/" + name);
            files::Write(builtIn.path + "/Rooms/" + name + "/name.txt", "built in");
        }
    }
    ~Package() { files::SetPackagedFolder(""); }

    void Pack(const std::string& folder, const std::string& name) const {
        files::MakeFolder(package.path + "/" + folder);
        files::Write(package.path + "/" + folder + "/" + name, Bundle::Pack({{"Rooms/" + name + "/name.txt", name}}));
    }
};

// As the first base, Package has written its folders before GameDialogs is built and is taken down
// after it.
struct Loading : Package, GameDialogs {
    Loading() { Assets::UseGame({builtIn.path}); }

    static NResourceManagerEx& Manager() { return NResourceManagerEx::Instance(); }
    static void Know(const std::string& name) {
        Manager().resourceRecord.SetBundle({name, NLoadType::LoadFromFile, 9, "", true, 606}, {PathOf(name)});
    }
    static std::string PathOf(const std::string& name) { return "Rooms/" + name + "/name"; }
    static std::string Now(const std::string& name) {
        return NResourceManager::CreateSync<std::string>(PathOf(name)).value_or("none");
    }
    // The callback writes into a local, so this must not return before it has run. A missing asset
    // becomes "none" because the loop waits for a text that is not empty.
    static std::string Later(const std::string& name) {
        std::string answer;
        NResourceManager::CreateAsync<std::string>(PathOf(name), [&](auto text) { answer = text.value_or("none"); });
        while (answer.empty()) Frames(1, 0.001);
        return answer;
    }
};

TEST_F(Loading, AnAssetComesFromItsBundleOrIsBuiltIn) {
    for (const char* name : {"room1", "room5", "room6", "room9"}) Know(name);
    Manager().updateResourceRecord.SetBundle({"room10", NLoadType::LoadFromCache, 9, "", false, 607},
                                             {PathOf("room10")});
    // Both rooms have the same kinds of files and records, yet with the bundles closed only room1
    // is read from its loose file.
    EXPECT_EQ(Now("room1") + " " + Now("room5"), "built in none") << "its bundle is closed";
    EXPECT_EQ(Later("room5") + " " + Now("room5"), "room5 room5");
    EXPECT_EQ(Later("room6"), "room6") << "from a pack of the store";
    EXPECT_EQ(Later("room9") + Later("room10"), "nonenone") << "the first is lost, the second to come";

    EXPECT_EQ(Later("room1"), "built in");
    Manager().resourceRecord.version = 607;
    EXPECT_EQ(Now("room1") + " " + Later("room1"), "built in room1") << "an update has brought it";
    Manager().UnloadAsset("room5", true);
    EXPECT_EQ(Now("room5"), "none");
}

TEST_F(Loading, AllWhoWaitForABundleAreAnswered) {
    Know("room5");
    std::string answers;
    Manager().LoadBundle("room5", {[](auto&, float) { throw std::runtime_error("a listener fails"); }, {}});
    for (int i = 0; i < 5; ++i) Manager().LoadBundle("room5", {[&](auto&, float) { answers += "open "; }, {}});
    Manager().LoadBundle("room7", {{}, [&](auto&, auto status, auto&) { answers += ToText(status) + " "; }});
    float progress = 0;
    Manager().PreloadResourcesForAssetNames(
        {"room5", PathOf("room5"), "room7"}, [&] { answers += "all "; }, [&](float value) { progress = value; });
    while (!answers.ends_with("all ")) Frames(1, 0.001);
    // room7 is in no record, so its failure is told before any bundle has opened. Five turns of
    // the loop give five "open ", and the preload ends last, reaching 1 although one of its three
    // names cannot be loaded.
    EXPECT_EQ(answers, "NotReady open open open open open all ");
    EXPECT_EQ(progress, 1);
}

TEST_F(Loading, NewPlayersBeginWithWhatThePackageHas) {
    EXPECT_EQ(Manager().CheckAssetState("room5"), NResourceStatus::None) << "nobody speaks of bundles yet";
    bool isDone = false;
    Manager().ForcePreloadPackageResources({"rooms_common", "", "room7"}, [&] { isDone = true; });
    while (!isDone) Frames(1, 0.001);
    EXPECT_EQ(Now("rooms_common"), "rooms_common");
    EXPECT_EQ(Manager().CheckAssetState(PathOf("room1")), NResourceStatus::BundleReady);
    EXPECT_EQ(Manager().CheckAssetState(PathOf("room5")), NResourceStatus::BundleReady) << "it is built in";
    EXPECT_EQ(Manager().CheckAssetState("Rooms/room5/none"), NResourceStatus::DownloadWait);
    // Asked by bundle name instead of asset path, the state is DownloadWait, though the asset
    // inside has just been read.
    EXPECT_EQ(Manager().CheckAssetState("rooms_common"), NResourceStatus::DownloadWait);
}

TEST_F(Loading, AFullPhoneHoldsDownloadsBack) {
    Manager().updateResourceRecord.SetBundle({"room5", NLoadType::LoadFromCache, 5'000'000, "", false, 607}, {});
    Manager().ClearAllCachedVersions("room5", NResourceStatus::None);
    // Three times 5,000,000 bytes are 15,000 kilobytes of a thousand bytes: exactly that is still
    // enough.
    Device::Facts().freeKilobytes = 15'000;
    EXPECT_TRUE(Manager().CheckStorageEnoughSilently()) << "three times its size";
    Device::Facts().freeKilobytes = 14'999;
    Note<PromptShowTip>([](const auto&) { return "tip"; });
    // The checks fall at 0, 20 and 21 seconds and two tips are expected, so a check that follows a
    // tip too soon stays quiet.
    for (const int seconds : {0, 20, 1}) {
        Clock::Advance(seconds);
        Manager().CheckStorageEnoughWeakly();
    }
    EXPECT_EQ(Seen(), "tip tip ");
    Clock::Advance(3);
    Manager().CheckStorageEnoughStrongly();
    Frames(1, 0.02);
    ASSERT_TRUE(ui->FindDialogByName("Common_Message_text_Dialog"));
    // By now 63 seconds have passed since the last weak check, more than a second tip needed, so
    // the silence comes from the open dialog.
    Clock::Advance(60);
    Manager().CheckStorageEnoughWeakly();
    EXPECT_EQ(Seen(), "") << "the dialog says it already";
}

}  // namespace
