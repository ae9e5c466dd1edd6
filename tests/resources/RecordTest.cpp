/*
 * Tests the list that says which bundle holds which asset, and the settings for where bundles come
 * from. The fixture fills a record with two bundles. The tests save it or turn it into bytes, read
 * those into a second record, damage them, or exchange bundles, and then look assets up by path.
 * Later tests turn to bundle names, the packs of the store and the content server's address, whose
 * settings are static and so outlive a test.
 */
#include <gtest/gtest.h>

#include "core/records/PackageUtils.h"
#include "engine/TestFolder.h"
#include "engine/base/Log.h"
#include "resources/NOTAConfig.h"
#include "resources/records/NInPackConfigInfo.h"
#include "resources/records/NPadHelper.h"
#include "resources/records/NResourceRecord.h"
#include "runtime/NGameConfig.h"

namespace {

const std::string hash = "0123456789abcdef0123456789abcdef";

NAssetBundleInfo Info(const NAssetBundleName& name, int version = 607) {
    // The length needs more than 32 bits, so a record that narrowed it while saving or reading
    // would fail the comparison in the first test.
    return {name, NLoadType::LoadFromCache, 5'000'000'000, hash, false, version};
}

struct Records : testing::Test {
    DeviceFolder folder;
    NResourceRecord record;

    Records() {
        record.readWritePath = folder.path;
        record.version = 607;
        // Sofa is listed with two extensions. Lookups ignore the extension, so both entries lead
        // to one asset.
        record.SetBundle(Info("room3"), {"Rooms/room3/Sofa.png", "Rooms/room3/Sofa.xml", "Rooms/room3/Lamp.png"});
        record.SetBundle(Info({"sound", "hd"}), {"Sound/click.ogg"});
    }
    ~Records() override { Loop::Reset(); }
    // Gives an empty text for an asset that no bundle holds. This cannot be mistaken for a bundle,
    // as an empty name is refused with an exception.
    static std::string BundleOf(const NResourceRecord& record, std::string_view asset) {
        const auto bundle = record.GetAssetInfo(asset);
        return bundle ? bundle->FullName() : "";
    }
};

TEST_F(Records, AreReadAsTheyWereSaved) {
    ASSERT_TRUE(record.Save("resource"));
    NResourceRecord read;
    ASSERT_TRUE(read.Init(*files::Read(folder.path + "/resource")));
    EXPECT_EQ(read.version, 607u);
    // The fixture sets no nativeVersion, so this number has to come from the record's own code.
    EXPECT_EQ(read.nativeVersion, NGameConfig::NativeVersion);
    const auto sound = read.GetABInfo({"sound", "hd"});
    ASSERT_TRUE(sound);
    EXPECT_EQ(sound->name.Variant(), "hd");
    EXPECT_EQ(sound->length, 5'000'000'000);
    EXPECT_EQ(sound->hash, hash);
    EXPECT_EQ(sound->bundleVersion, 607);
    // The extension, upper or lower case and a leading Assets/Resources/ make no difference to a
    // lookup.
    for (const char* path : {"Rooms/room3/Sofa", "rooms/ROOM3/sofa.webp", "Assets/Resources/rooms/room3/sofa"})
        EXPECT_EQ(BundleOf(read, path), "room3") << path;
    // A folder is not an asset, even when assets lie inside it.
    EXPECT_EQ(BundleOf(read, "Rooms/room3"), "");
    EXPECT_EQ(BundleOf(read, "Sound/click"), record.GetAssetInfo("Sound/click")->FullName());

    // The record is to be saved below a path that is a plain file, so the folder cannot be made.
    // Save has to return false and log it.
    record.readWritePath = folder.path + "/none/";
    files::Write(folder.path + "/none", "a file where a folder should be");
    LogCapture log;
    EXPECT_FALSE(record.Save("resource"));
    EXPECT_TRUE(log.Has("resource record save fail!!"));
}

TEST_F(Records, OfOlderGamesHaveNoVersions) {
    // Built from single characters, because a literal turned into a string would end at its first
    // zero byte.
    const std::string name{4, 0, 0, 0, 'p', 'e', 't', 's', 0};
    const std::string old = "LIST" + std::string{7, 0, 0, 0, 1, 0, 0, 0} + name + std::string{9, 0, 0, 0, 0, 0, 0, 0} +
                            std::string{32, 0, 0, 0} + hash + std::string{2, 0, 0, 0} + name + std::string{5, 0, 0, 0} +
                            "a.png" + name + std::string{5, 0, 0, 0} + "a.ogg";
    NResourceRecord read;
    ASSERT_TRUE(read.Init(old));
    // The sum checks both numbers at once: together they may not exceed the 7 that follows LIST.
    EXPECT_EQ(read.version + read.nativeVersion, 7u);
    EXPECT_EQ(read.GetABInfo("pets")->length, 9);
    // a.png and a.ogg both become "a" once the extension is gone, so the list has one asset and
    // not two.
    EXPECT_EQ(read.AssetsOf("pets"), std::vector<std::string>{"a"}) << "the first of two stays";
}

TEST_F(Records, DamagedOnesAreRefused) {
    const std::string whole = record.Bytes();
    LogCapture log;
    // Cuts the bytes at each possible length, from nothing up to one byte short, so that a cut
    // inside any field has to be noticed.
    for (size_t length = 0; length < whole.size(); ++length)
        EXPECT_FALSE(NResourceRecord().Init(whole.substr(0, length))) << length;
    // The cut lists may have logged something. After clearing, the next check shows that bytes
    // with another beginning are refused without a message.
    log.lines.clear();
    EXPECT_FALSE(NResourceRecord().Init("JSON" + whole.substr(4)));
    EXPECT_TRUE(log.lines.empty());

    // Overwrites bytes in a copy and leaves its length as it is, so that a refusal comes from the
    // changed value and not from a missing end.
    const auto refuses = [&](size_t at, const std::string& bytes) {
        std::string bad = whole;
        bad.replace(at, bytes.size(), bytes);
        return !NResourceRecord().Init(bad);
    };
    // The first name's length lies at 16 here, four bytes later than in the older list above, and
    // the name itself begins at 20.
    EXPECT_TRUE(refuses(12, "\xff\xff\xff\x7f")) << "more bundles than bytes";
    EXPECT_TRUE(refuses(16, "\xff\xff\xff\xff")) << "a name of a negative length";
    EXPECT_TRUE(refuses(20, "../..")) << "a name that leads elsewhere";
    EXPECT_TRUE(log.Has("cannot be a bundle's name"));
}

TEST_F(Records, ABundleIsReplacedWithItsAssets) {
    NResourceRecord newer;
    newer.SetBundle(Info("room3", 608), {"Rooms/room3/Sofa.png", "Sound/click.ogg"});
    // Taken before the exchange, to show that a copy shares no state with its origin.
    const NResourceRecord copy = record;
    record.AdoptBundle(*newer.GetABInfo("room3"), newer);
    // The adopted bundle must not depend on the record it came from, which is emptied before the
    // checks.
    newer.Clear();
    EXPECT_EQ(record.GetABInfo("room3")->bundleVersion, 608);
    EXPECT_EQ(BundleOf(record, "Sound/click"), "room3") << "it has moved";
    EXPECT_EQ(BundleOf(record, "Rooms/room3/Lamp"), "");
    EXPECT_TRUE(record.AssetsOf({"sound", "hd"}).empty());
    EXPECT_EQ(BundleOf(copy, "Sound/click"), "sound.hd") << "copies stay as they are";

    // Leaves sound.hd without a single asset, since its click had moved to room3. Such a record
    // must still be readable.
    NResourceRecord without = record;
    without.RemoveBundle("room3");
    EXPECT_TRUE(NResourceRecord().Init(without.Bytes()));
    EXPECT_EQ(without.AssetCount(), 0u);

    // Removing the former owner must not take along an asset that has moved to another bundle.
    record.RemoveBundle({"sound", "hd"});
    EXPECT_EQ(BundleOf(record, "Sound/click"), "room3");
    // Adding a known bundle keeps its entry, so the version stays 608 and does not become 1, but
    // its assets are joined: Sofa, click and New make 3.
    record.AddBundle(Info("room3", 1), {"Rooms/room3/Sofa.png", "Rooms/room3/New.png"});
    EXPECT_EQ(record.GetABInfo("room3")->bundleVersion, 608);
    EXPECT_EQ(record.AssetCount(), 3u);
    record.RemoveBundle("room3");
    EXPECT_TRUE(record.IsEmpty());
}

TEST_F(Records, ThePackageHoldsBundlesOfItsOwnVersion) {
    files::SetPackagedFolder(folder.path);
    files::MakeFolder(folder.path + "/ota");
    for (const char* name : {"room3", "pet"}) files::Write(folder.path + "/ota/" + name, "");
    GameUtils::GetStreamingAssetNames(folder.path + "/ota");
    record.SetBundle(Info("pet", 606), {});
    record.SetBundle(Info("brand", 606), {});
    record.RefreshStreamingBundles(folder.path + "/ota");
    // room3 has a file but version 607, brand has version 606 but no file. Only pet has both, and
    // so it alone counts as lying in the package.
    for (const char* name : {"room3", "pet", "brand"})
        EXPECT_EQ(record.GetABInfo(name)->isStorageInReadOnly, name == std::string("pet")) << name;
    files::SetPackagedFolder("");
}

TEST_F(Records, NamesAreEqualWhenTheirFullNamesAre) {
    EXPECT_EQ(NAssetBundleName("a.b"), NAssetBundleName("a", "b"));
    // Equal names need equal hashes, or a hash table would miss a bundle stored under the other
    // spelling.
    EXPECT_EQ(std::hash<NAssetBundleName>()("a.b"), std::hash<NAssetBundleName>()({"a", "b"}));
    EXPECT_EQ(NAssetBundleName("a", "").FullName(), "a.");
    EXPECT_THROW(NAssetBundleName(""), std::invalid_argument);
}

TEST_F(Records, PacksOfTheStoreHoldBundlesOutsideTheStreamMode) {
    // The opening brace is absent because the two loads below put different beginnings in front.
    const std::string packs =
        R"("packages": [{"name": "rooms", "deliveryMode": "install-time", "assets": ["room2", "", 5, "room3"]},
                        {"name": "later", "deliveryMode": "inpack", "assets": ["room3", "pet"]},
                        {"name": "none", "deliveryMode": "inpack", "assets": []}, {"name": "none", "assets": ["a"]}]})";
    NInPackConfigInfo config;
    config.Load("{" + packs);
    EXPECT_TRUE(config.IsStreamingMode());
    config.Load("{\"streamMode\": false, " + packs);
    EXPECT_FALSE(config.IsStreamingMode());
    // Both rooms and later list room3, and the first pack wins. The empty text and the number 5 in
    // its list do not stop the reading.
    EXPECT_EQ(*config.GetInPackAssetInfo("room3"), (NInPackInfo{"rooms", NDeliveryMode::InstallTime}));
    EXPECT_FALSE(config.GetInPackAssetInfo("a"));

    // The pack later exists already and keeps its mode, so room2 moves there from rooms and is
    // read back as InPack, not InstallTime.
    config.AddBundleName("later", NDeliveryMode::InstallTime, {"room2"});
    config.RemoveBundleName("room3");
    ASSERT_TRUE(config.Save(folder.path));
    NInPackConfigInfo read;
    read.Load(*files::Read(folder.path + "/inpack_bundle.json"));
    EXPECT_EQ(*read.GetInPackAssetInfo("room2"), (NInPackInfo{"later", NDeliveryMode::InPack}));
    EXPECT_FALSE(read.GetInPackAssetInfo("room3"));
    EXPECT_FALSE(NInPackConfigInfo().Save(folder.path)) << "there is nothing to save";

    files::SetPackagedFolder(folder.path);
    files::MakeFolder(folder.path + "/packs/later");
    files::Write(folder.path + "/packs/later/room2", "12345");
    EXPECT_EQ(NPadHelper::GetAssetLocation("later", "room2")->Size, 5u);
    // The packaged folder has no pack called rooms, so there is no location to give.
    EXPECT_FALSE(NPadHelper::GetAssetLocation("rooms", "room2"));
    files::SetPackagedFolder("");
}

TEST_F(Records, TheContentServerThatWorksIsUsedAgain) {
    const std::string first = NOTAConfig::OTAServerUrlRoot, second = "https://second";
    NOTAConfig::OTAServerUrlRoot1 = second;
    EXPECT_EQ(NOTAConfig::OTAServer(), first + "/606/android");
    NOTAConfig::ApplyOTAVersion(612);
    NOTAConfig::SwitchOTAServerRoot();
    EXPECT_EQ(NOTAConfig::OTAServer(), second + "/612/android");

    // The choice of server has to survive both a reset of the loop and a new version.
    Loop::Reset();
    NOTAConfig::ApplyOTAVersion(613);
    EXPECT_EQ(NOTAConfig::OTAServer(), second + "/613/android");
    // There are two roots, so a second switch leads back to the first.
    NOTAConfig::SwitchOTAServerRoot();
    EXPECT_EQ(NOTAConfig::OTAServer(), first + "/613/android");
    // The roots outlive this test, so the made-up second one must not stay behind.
    NOTAConfig::OTAServerUrlRoot1 = first;
}

}  // namespace
