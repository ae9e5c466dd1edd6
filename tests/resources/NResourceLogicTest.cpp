// Which content comes to which player, and in which order.
#include <thread>

#include "analytics/DownloadRecords.h"
#include "core/records/JsonObject.h"
#include "engine/TestFolder.h"
#include "engine/device/Settings.h"
#include "events/framework/ActivityEvents.h"
#include "events/framework/NActivityHelper.h"
#include "home/main/HomeEvents.h"
#include "home/rooms/NOwnedHousesData.h"
#include "resources/NOTAConfig.h"
#include "resources/NResourceLogic.h"
#include "resources/NResourceManager.h"
#include "resources/NResourceManagerEx.h"
#include "resources/Publish.h"
#include "resources/downloads/NResourceUpdater.h"
#include "runtime/NGameConfig.h"
#include "server/GameServer.h"
#include "tables/HomeTables.h"
#include "ui/GameDialogs.h"

namespace {

using Files = std::pair<std::string, std::vector<Bundle::Source>>;

// The one asset has the bundle's name as its text, and only names that begin with "room" go under
// Rooms/. Reading "room2" therefore means the server's copy, while the packaged one says "older".
static Files Named(const std::string& name) {
    const std::string folder = name.starts_with("room") ? "Rooms/" + name + "/" : name + "/";
    return {name, {{folder + "RoomDialog.txt", name}}};
}

// A phone with a small package, and a server with more rooms and with another name for the kitchen.
struct Phone {
    Phone() {
        files::SetPackagedFolder(package.path);
        NGameConfig::UseServer(server.address);
        server.Tell("content " + content.path);
        std::string rooms = *files::Read("build/assets/Tables/0/room_0.txt");
        Publish(package.path + "/ota", 606,
                {{"table", {{"Tables/0/room_0.txt", rooms}}},
                 Named("room1"),
                 {"room2", {{"Rooms/room2/RoomDialog.txt", "older"}}}});
        // The packaged table has to be published before this edit, as both use the same string.
        // The 9 is the length of "kitchen" with its two tabs, which make sure that a whole cell is
        // matched.
        rooms.replace(rooms.find("\tkitchen\t"), 9, "\tgalley\t");
        std::vector<Files> all{{"table", {{"Tables/0/room_0.txt", rooms}}}};
        for (const char* name : {"localize_de", "music", "house_1", "house_2", "juice", "room1", "room2", "room3",
                                 "room4", "room11", "room12"})
            all.push_back(Named(name));
        Publish(content.path + "/607/android", 607, all);
    }
    ~Phone() { files::SetPackagedFolder(""); }

    DeviceFolder device;
    const TestFolder package, content;
    GameServer server;
};

struct ResourceLogic : Phone, GameDialogs {
    ResourceLogic() {
        NTableManager::ReloadTables("Tables", 0);
        Note<NGB_DownloadAssets>([](const auto& event) { return event.result ? event.assetsName : "failed"; });
        // Only starts are kept, so begun shows the order in which downloads begin. Each name ends
        // with a space, which the tests rely on in ends_with.
        Manager().ResourceUpdateChange.Add([this](const NUpdateInfo& info, const std::string&) {
            if (info.Status == NTaskStatus::Start) begun += info.name.FullName() + " ";
        });
        user->ownedHouses().currentHouse();
        user->SetLevel(15);
        Manager().internetState = NetworkReachability::LocalNetwork;
    }

    static NResourceManagerEx& Manager() { return NResourceManagerEx::Instance(); }
    // Each turn sleeps a real millisecond, so that the server and other threads get on, then runs
    // one short frame. After 5000 turns the assertion leaves this function only; the calling test
    // goes on to its own checks.
    template <class Condition>
    static void Until(Condition isOver) {
        for (int frame = 0; !isOver(); ++frame) {
            ASSERT_LT(frame, 5000) << "it never ends";
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
            Frames(1, 0.001);
        }
    }
    void Start() {
        StartLogic<NResourceLogic>();
        Until([] { return Manager().diffResourceListReady; });
    }
    void ServersSay(const char* version, const char* nativeVersion) {
        JsonNode config = JsonNode::Object();
        config.Add("ota_version_android", version);
        config.Add("min_native_version_android", nativeVersion);
        Send(ResourceOtaConfigGot::Create(config));
    }
    int Asked() { return static_cast<int>(server.TakeQuestions().size()); }

    std::string begun;  // downloads
};

}  // namespace

TEST_F(ResourceLogic, AnUpdateBringsItsTablesAndThenWhatThePlayerNeedsFirst) {
    Start();
    Send(ResourceUseDefaultOtaConfig());  // the first log-in has failed
    ServersSay("607", "205");
    Wait(1);
    EXPECT_EQ(Asked(), 0) << "he is a beginner";
    // Level 15 from the fixture held everything back; 16 lets the downloads begin without a new
    // answer from the servers.
    user->SetLevel(16);
    Until([this] { return begun.ends_with("localize_de "); });
    EXPECT_EQ(NTableManager::GetRoomByID(2)->Name, "galley");
    // The second room can be opened next; those behind it can wait until then, and so can what events need that do not
    // run.
    EXPECT_EQ(begun, "table house_1 room2 house_2 music localize_de ");
    EXPECT_EQ(Settings::GetInt(NResourceLogic::CURRENT_OTA_VER_KEY), 607);
    Send(ResourceSetRoomBundlesToTop::Create(11));
    Until([this] { return begun.ends_with("localize_de room11 "); });
    constexpr int juiceStand = 4;
    NActivityHelper::Instance().StateDict.Set(juiceStand, NActivityState::Running);
    Send(ActivityStart::Create("juice"));
    Until([this] { return begun.ends_with("room11 juice "); });
}

TEST_F(ResourceLogic, NothingIsAppliedBeforeTheServersHaveAnswered) {
    Settings::Set(NResourceLogic::CURRENT_OTA_VER_KEY, 612);
    user->SetLevel(20);
    Start();
    EXPECT_EQ(NOTAConfig::CurrentOTAVersion, 606);
    EXPECT_EQ(Settings::GetInt(NResourceLogic::CURRENT_OTA_VER_KEY), 612);
    // The other tests get 205 accepted, but 206 is not, so 700 is passed over and the version
    // stored before the start comes into force. The answer "none" then changes nothing.
    ServersSay("700", "206");
    EXPECT_EQ(NOTAConfig::CurrentOTAVersion, 612) << "700 is for newer games";
    ServersSay("none", "205");
    EXPECT_EQ(NOTAConfig::CurrentOTAVersion, 612);
}

TEST_F(ResourceLogic, WhatTheRoomNeedsThatTheHomeFellBackFromComesFirst) {
    Start();
    Send(KickToFirstRoom::Create(11));
    ServersSay("607", "205");
    user->SetLevel(16);
    Until([this] { return begun.ends_with("localize_de "); });
    // In the first test, which has no kick, house_1 follows the table. The event is sent before
    // the servers answer, so it is known when the order is made.
    EXPECT_TRUE(begun.starts_with("table house_2 ")) << begun;
}

TEST_F(ResourceLogic, ARoomThatIsEnteredTakesTheVersionThatHasComeMeanwhile) {
    user->SetLevel(16);
    Start();
    const auto enter = [] {
        bool isOpen = false;
        // isOpen is read right after Send, so a yes has to come within the call; otherwise the
        // preload is asked for. Both callbacks write to a local, which Until waits on.
        Send(ResourceCheckRoomBundlePreloadDone::Create(2, [&](bool is) { isOpen = is; }));
        if (!isOpen) Send(ResourcePreloadRoomBundle::Create(2, [&] { isOpen = true; }));
        Until([&] { return isOpen; });
        return NResourceManager::CreateSync<std::string>("Rooms/room2/RoomDialog");
    };
    EXPECT_EQ(enter(), "older");
    ServersSay("607", "205");
    // The new bundle is on the phone but unused, as the older one was opened by the first entry;
    // the next entry switches to it.
    Until([] { return Manager().CheckAssetLatestStatus("room2") == NResourceStatus::BundleUnuse; });
    EXPECT_EQ(enter(), "room2");
}

TEST_F(ResourceLogic, AFailureIsReportedEverMoreRarely) {
    Start();
    const auto fail = [](const char* error) {
        Manager().ResourceUpdateChange({"room9", 1, "", 1, NTaskStatus::Error}, error);
    };
    Seen();
    for (int second = 0; second < 180; second += 10) {
        fail("Timeout");
        Clock::Advance(10);
    }
    EXPECT_EQ(Seen(), "failed failed ") << "at 0 and 60 seconds";
    // The clock has moved 180 seconds since the first failure. Timeout was told at 0 and 60 and
    // stayed quiet up to 170, so its next gap is longer than 110 seconds but no longer than 120.
    // The error 404 is told at the same moment, so errors are held back separately.
    fail("Timeout");
    fail("404");
    EXPECT_EQ(Seen(), "failed failed ");
}
