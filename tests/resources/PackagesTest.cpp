// What players have before they download anything.
#include "engine/TestFolder.h"
#include "engine/assets/Package.h"
#include "engine/device/Clock.h"
#include "engine/device/Settings.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/Background.h"
#include "events/festival/NFestivalHelper.h"
#include "home/main/NGameHomeLogic.h"
#include "home/rooms/NOwnedHousesData.h"
#include "resources/BundleEvents.h"
#include "runtime/Launch.h"
#include "runtime/NGameRuntime.h"
#include "tables/HomeTables.h"
#include "tables/ItemTables.h"
#include "userdata/NUserData.h"
#include "userdata/UserDataEvents.h"
#include "userdata/queries/Home.h"

namespace {

// A player at level 12 who opens the game with this package.
struct Packages : testing::Test {
    // Clock, package and saved level have to be in place before Launch, which starts the game with
    // them.
    void Start(const std::string& package) const {
        Clock::Stop(1'798'700'000'000);  // at the end of 2026
        UsePackage(package);
        Settings::Set(NUserData::LEVEL_PREF_KEY, 12);
        Launch();
    }
    // The loop, the asset folders and the packaged folder are global, so they are put back here,
    // before the device folder goes.
    ~Packages() override {
        Loop::Reset();
        Assets::SetFolders({});
        files::SetPackagedFolder("");
    }
    const DeviceFolder device;
};

}  // namespace

TEST_F(Packages, TheSmallOneHasWhatPlayersFurnishUpToLevel15AndAllIcons) {
    Start("phone");
    for (const auto& item : NTableManager::GetItem().entries()) {
        const std::string icon(item.Icon);
        const bool comesWithItsRoom = icon.starts_with("Rooms/");
        if (!comesWithItsRoom && !icon.empty()) EXPECT_TRUE(Sprite::Find(icon)) << icon << " of item " << item.Id;
    }
    // Room 3 is the counter-check: it must not be ready and its styles must be absent, so the
    // package holds no more than rooms 1 and 2 need. Its preload has to call back all the same, or
    // the loop below would not end.
    for (const int id : {1, 2, 3}) {
        const auto room = NTableManager::GetRoomByID(id);
        EXPECT_EQ(NGameHomeLogic::CheckRoomBundleIsReady(room), id < 3) << "room " << id;
        bool isOpen = false;
        NEventManager::Instance()->Send(ResourcePreloadRoomBundle::Create(id, [&] { isOpen = true; }));
        while (!isOpen) Loop::Frame(0);
        for (const auto& group : NGameTableTools::GetFurGroupsByRoomId(id))
            for (int i = 0; i < group->SelectShowCount; ++i)
                if (const auto style = NTableManager::GetFurnitureByID(group->GetSelectShowByIndex(i)))
                    EXPECT_EQ(Template::Exists(style->ArtRes), id < 3) << style->ArtRes;
    }
}

TEST_F(Packages, WhatTheFestivalNeedsIsOpenedWithTheSave) {
    Start("package");
    NEventManager::Instance()->Send(UserDataLoaded());
    // Each round lets background work finish, then runs a frame of zero length to take up the
    // results. Loading may need several such steps in a row, hence the many rounds.
    for (int i = 0; i < 100; ++i) {
        Background::Wait();
        Loop::Frame(0);
    }
    EXPECT_TRUE(NFestivalHelper::IsResourceLoaded("winter"));
}
