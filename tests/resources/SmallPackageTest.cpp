// What a phone has before it downloads anything.
#include "engine/TestFolder.h"
#include "engine/assets/Package.h"
#include "engine/device/Settings.h"
#include "engine/draw/Sprite.h"
#include "home/main/NGameHomeLogic.h"
#include "home/rooms/NOwnedHousesData.h"
#include "resources/BundleEvents.h"
#include "runtime/Launch.h"
#include "runtime/NGameRuntime.h"
#include "tables/HomeTables.h"
#include "tables/ItemTables.h"
#include "userdata/NUserData.h"
#include "userdata/queries/Home.h"

TEST(SmallPackage, HasWhatPlayersFurnishUpToLevel15AndAllIcons) {
    const DeviceFolder device;
    UsePackage("phone");
    // Stored before the launch, so that the game starts with a player of this level.
    Settings::Set(NUserData::LEVEL_PREF_KEY, 12);
    Launch();
    for (const auto& item : NTableManager::GetItem().entries()) {
        // An icon below Rooms/ belongs to its room's bundle, which a small package may lack, so it
        // is not demanded here. Items without an icon are passed over.
        const std::string icon(item.Icon);
        const bool comesWithItsRoom = icon.starts_with("Rooms/");
        if (!comesWithItsRoom && !icon.empty()) EXPECT_TRUE(Sprite::Find(icon)) << icon << " of item " << item.Id;
    }
    for (const int id : {1, 2, 3}) {
        const auto room = NTableManager::GetRoomByID(id);
        // Rooms 1 and 2 have to be in the package, while room 3 is still to be downloaded.
        EXPECT_EQ(NGameHomeLogic::CheckRoomBundleIsReady(room), id < 3) << "room " << id;
        bool isOpen = false;
        // The callback has to come for room 3 as well, although its bundle is absent; otherwise
        // the loop below would not end.
        NEventManager::Instance()->Send(ResourcePreloadRoomBundle::Create(id, [&] { isOpen = true; }));
        while (!isOpen) Loop::Frame(0);
        for (const auto& group : NGameTableTools::GetFurGroupsByRoomId(id))
            for (int i = 0; i < group->SelectShowCount; ++i)
                if (const auto style = NTableManager::GetFurnitureByID(group->GetSelectShowByIndex(i)))
                    EXPECT_EQ(Template::Exists(style->ArtRes), id < 3) << style->ArtRes;
    }
    // The loop, the asset folders and the packaged folder are shared by the whole process, so they
    // are cleared for the tests that follow.
    Loop::Reset();
    Assets::SetFolders({});
    files::SetPackagedFolder("");
}
