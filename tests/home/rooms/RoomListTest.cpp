// The list of houses and rooms: what it shows, how the player moves in it, and how he gets from it into a room.
#include "engine/ui/Image.h"
#include "engine/web/Network.h"
#include "events/rewards/pet/NPetHelper.h"
#include "events/rewards/pet/PetEvents.h"
#include "home/main/HomeEvents.h"
#include "home/main/NGameHomeLogic.h"
#include "home/main/NPopDialogLogic.h"
#include "home/rooms/NRoomView.h"
#include "home/rooms/RoomListEvents.h"
#include "home/rooms/list/NMainRoomListDialog.h"
#include "home/rooms/list/NMainRoomListRoomIcon.h"
#include "home/rooms/list/NMainRoomListRoomPanel.h"
#include "home/rooms/list/NRoomChapterLogic.h"
#include "home/story/NIntroManager.h"
#include "match3/levels/LevelEvents.h"
#include "resources/BundleEvents.h"
#include "resources/NResourceManagerEx.h"
#include "resources/OtaEvents.h"
#include "resources/downloads/NResourceUpdater.h"
#include "tables/HomeTables.h"
#include "ui/GameDialogs.h"
#include "ui/PromptEvents.h"
#include "userdata/rewards/NPetData.h"

namespace {

// Moves through the list of houses and rooms as a player does and compares three things: the room
// in the middle of the list, the current room in the save, and the room that home shows. The
// constructor loads the tables, switches on the two logics and enters home; Open() then brings up
// the list, and NotifySwitchRoom makes it glide. Other tests skip the dialog and ask the helpers,
// the download events or the unlock tip directly. The helper keeps its current house and room in
// static fields, so a test has to set them or open the list before it reads them.
struct RoomList : GameDialogs {
    using Helper = NRoomChapterHelper;
    using Kind = NRoomChapterCurrentRoomType;

    RoomList() {
        NTableManager::ReloadTables("Tables", 0);
        houses.currentHouse();
        for (const ClassInfo* logic : {&NGameHomeLogic::StaticClass(), &NRoomChapterLogic::StaticClass()})
            NGameRuntime::Instance()->AddLogicInactive(*logic)->sceneObject().SetActive(true);
        Note<PromptShowTip>([](const auto& event) { return event.text; });
        NGameRuntime::GetLogic<NGameHomeLogic>()->EnterHome();
        Wait(1);
        // Entering home may have shown tips, and the tests compare the record from its first word.
        seen.clear();
    }
    static TableRow<NTableRoom> Room(int id) { return NTableManager::GetRoomByID(id); }
    // Unlocks the room, then decorates each group and gives it style 2. That style is the "_2" in
    // the picture names that the wallpaper test expects.
    void Furnish(int roomId) {
        houses.forceUnlockRoom(roomId, false, false);
        for (const auto& group : houses.getUnlockedRoom(Room(roomId))->furnitureGroups()) {
            group->decorate("");
            group->decorateWith(2, false, "");
        }
    }
    // Null when the dialog is not there, so the tests can use the result as a yes or no.
    Ref<SceneObject> List() const {
        const auto dialog = ui->FindDialogByName("Main_New_Room_Chapter_Dialog");
        return dialog ? &dialog->sceneObject() : nullptr;
    }
    void Open(int roomId) {
        Send(NGH_EnterMainRoomChapterDialog::Create(roomId));
        Wait(1);
    }
    // Follows the gliding strip from frame to frame, so it can name a room that is only being
    // passed.
    int Middle() const { return Helper::CurrentRoomEntry->Id; }
    // Changes later than houses.GetCurrentRoomId(), which has the new room as soon as "enter" is
    // tapped.
    int Shown() const { return NGameRuntime::GetLogic<NGameHomeLogic>()->RoomView()->RoomData()->id(); }
    static std::string Names(const std::vector<TableRow<NTableRoom>>& rooms) {
        std::string names;
        for (const auto& room : rooms) names += NumberText(room->Id) + " ";
        return names;
    }

    // Refers into the save of the base fixture. It is declared last but still set before the body
    // of the constructor uses it.
    NOwnedHousesData& houses = user->ownedHouses();
};

}  // namespace

TEST_F(RoomList, OnlyTheNewestHouseTellsOfARoomThatIsToCome) {
    Helper::CurrentRoomType = Kind::Normal;
    const auto shown = [&](int house, const char* type) {
        // No dialog is open here to choose a house, so the static entry is set by hand before each
        // query.
        Helper::CurrentHouseEntry = NTableManager::GetHouseByID(house);
        return Names(
            Helper::DeduplicateForeshowRoomEntries(Helper::GetFilterRoomEntries(Helper::CurrentHouseEntry, type)));
    };
    EXPECT_EQ(shown(1, "main"), "1 2 3 4 5 ");
    EXPECT_EQ(shown(2, "main"), "11 12 13 14 15 16 ");
    EXPECT_EQ(shown(1, "event"), "") << "those are told of once they are open";
    const int event = NTableManager::GetHouseByID(1)->GetRoomByIndex(5);
    // Unlocking is the only change between the two queries: the one that gave nothing must now
    // name this room alone.
    houses.forceUnlockRoom(event, false, false);
    EXPECT_EQ(shown(1, "event"), NumberText(event) + " ");
}

// The last room of the first house opens the second one, from some level on.
TEST_F(RoomList, AHouseThatLacksOnlyALevelIsOpen) {
    const auto villa = NTableManager::GetHouseByID(2);
    EXPECT_TRUE(Helper::IsMainHouseNeedDisplayLock(villa));
    // Finishing room 5 takes the lock off the house although the level has not changed; the level
    // is asked for only when the house is tapped.
    Furnish(5);
    EXPECT_FALSE(Helper::IsMainHouseNeedDisplayLock(villa));
    Open(11);
    Tap("root");
    Wait(0.5);
    EXPECT_EQ(ui->GetTop()->dialogName(), "Common_Message_Image_Dialog") << "which level it is";
}

TEST_F(RoomList, ARoomGlidesToTheMiddleAndIsEntered) {
    Furnish(1);
    houses.forceUnlockRoom(2, false, false);
    houses.forceUnlockRoom(102, false, false);
    Open(1);
    EXPECT_EQ(Middle(), 1);
    // Room 3 has not been unlocked. It may still come to the middle, and the tap on "why" then
    // gives the reason as a tip.
    Send(NotifySwitchRoom::Create(3));
    Wait(2);
    EXPECT_EQ(Middle(), 3);
    Tap("why");
    EXPECT_EQ(Seen(), "TID_CODE_ROOM_LOCKED ");

    Send(NotifySwitchRoom::Create(2));
    Wait(2);
    Tap("enter");
    // The save names the new room at once, while the list stays until the door has opened, a few
    // seconds later.
    EXPECT_EQ(houses.GetCurrentRoomId(), 2);
    Tap("switch");
    PressBack();
    EXPECT_TRUE(List()) << "there is no way back in the middle of the door";
    Wait(3);
    EXPECT_FALSE(List());
    EXPECT_EQ(Shown(), 2);

    // Kept for the comparison at the end: entering the room he is in closes the list but must not
    // build another view.
    const auto view = NGameRuntime::GetLogic<NGameHomeLogic>()->RoomView();
    Open(2);
    Tap("enter");
    Wait(1);
    EXPECT_FALSE(List());
    EXPECT_EQ(NGameRuntime::GetLogic<NGameHomeLogic>()->RoomView(), view) << "he is there already";
}

TEST_F(RoomList, ARoomIsEnteredWhileTheStripGlidesPastIt) {
    Furnish(1);
    Furnish(2);
    Open(1);
    Send(NotifySwitchRoom::Create(3));
    while (Middle() == 1) Frames(1, 0.01);
    // The loop above ends in the first frame in which room 1 is no longer in the middle, so on the
    // way to room 3 the tap falls on room 2. Its steps are short so that room 2 is not jumped
    // over. The strip must then stay at 2 and not glide on to 3.
    Tap("enter");
    Wait(0.3);
    EXPECT_EQ(Middle(), 2) << "the picture that grows is that of the room";
    EXPECT_EQ(houses.GetCurrentRoomId(), 2);
}

TEST_F(RoomList, NothingPopsUpWhileTheDoorOpens) {
    Network::SetReachability(NetworkReachability::None);  // no log-in to wait for
    StartLogic<NPopDialogLogic>();
    Note<TryPopDialog>([](const auto& event) { return ToText(event.condition); });
    houses.forceUnlockRoom(2, false, false);
    houses.getUnlockedRoom(Room(2))->MarkBlueprintDisplayed();
    Open(2);
    Tap("enter");
    while (Shown() != 2) Frames(1, 0.02);
    Wait(0.5);
    // Home already shows room 2, but the pop-ups must still hold back; only after two more seconds
    // does the record begin with enter_home.
    EXPECT_EQ(Seen(), "");
    Wait(2);
    EXPECT_TRUE(Seen().starts_with("enter_home "));
}

TEST_F(RoomList, WhatALessonPointsAtStaysInItsPlace) {
    Furnish(1);
    Open(1);
    // Drags 400 units to the left, with a frame after each step so that it is taken as a movement
    // and not as one jump, then lets the strip settle and returns the room in the middle.
    const auto drag = [&] {
        Input::Down(0, {700, 360}), Frames(1, 0.02);
        Input::Move(0, {500, 360}), Frames(1, 0.02);
        Input::Move(0, {300, 360}), Frames(1, 0.02);
        Input::Up(0, {300, 360});
        Wait(1);
        return Middle();
    };
    NIntroManager::Instance()->IsIntroRunning = true;
    Wait(0.1);
    EXPECT_EQ(drag(), 1);
    // The same drag is repeated without the lesson, which shows that the lesson held the list and
    // not a drag that was too short.
    NIntroManager::Instance()->IsIntroRunning = false;
    Wait(0.1);
    EXPECT_NE(drag(), 1);
}

TEST_F(RoomList, ItsPictureHasTheWallpaperOfTheRoom) {
    EXPECT_EQ(NMainRoomListRoomIcon::GetIconPath(&houses, Room(2)), "Icon/room/kitchen_locked");
    Furnish(1);
    Furnish(2);
    EXPECT_EQ(NMainRoomListRoomIcon::GetIconPath(&houses, Room(1)), "Icon/room/living_room_2");
    EXPECT_EQ(NMainRoomListRoomIcon::GetIconPath(&houses, Room(2)), "RoomIcon/kitchen_2");
}

// Rooms 1 and 2 are in one house, room 11 in another.
TEST_F(RoomList, TheBundlesOfTheRoomThatWasLeftMayGo) {
    Note<ResourceUnloadRoomBundles>(
        [](const auto& event) { return NumberText(event.roomId) + " of " + NumberText(event.houseId); });
    // An unload is sent only when the room changes, and the house is -1 if the next room is in the
    // same one. The second 1 therefore gives nothing, 1 to 2 gives "1 of -1", 2 to 11 gives "2 of
    // 1", and 11 back to 2 gives "11 of 2".
    for (const int room : {1, 1, 2, 11, 2}) Send(ClearRoomCache::Create(room));
    EXPECT_EQ(Seen(), "1 of -1 2 of 1 11 of 2 ");
}

TEST_F(RoomList, ARoomThatIsToComeIsDownloadedOnWish) {
    auto& resources = NResourceManagerEx::Instance();
    const auto bundle = [](const char* name) {
        return NAssetBundleInfo(NAssetBundleName(name), NLoadType::LoadFromCache, 10, std::string(32, 'a'), false, 1);
    };
    // Only room 2 gets a record, so it counts as still to be fetched, while room 1, which has
    // none, needs no download.
    resources.updateResourceRecord.SetBundle(bundle("room2"), {"Rooms/room2/RoomAnchor"});
    resources.diffInited = true;
    NResourceStatus status{};
    // Each check reads the status right after Send, so the answer has to come within the call and
    // not in a later frame.
    const auto note = [&](NResourceStatus now, float) { status = now; };
    Send(ResourceManagerExInitForceDiffed());
    Send(CheckRoomDownloadState::Create(1, note));
    EXPECT_EQ(status, NResourceStatus::BundleUnuse) << "it comes with the game";
    Send(CheckRoomDownloadState::Create(2, note));
    EXPECT_EQ(status, NResourceStatus::DownloadWait);
    Note<ResourceSetRoomBundlesToTop>([](const auto& event) { return NumberText(event.roomId); });
    // The wish both moves the bundles of the room to the top and answers with Downloading at once,
    // before a frame has run.
    Send(DownloadRoom::Create(2, note));
    EXPECT_EQ(status, NResourceStatus::Downloading);
    EXPECT_EQ(Seen(), "2 ");
    Send(CheckRoomDownloadState::Create(2, note));
    EXPECT_EQ(status, NResourceStatus::Downloading) << "also before it begins";
}

TEST_F(RoomList, TheDogsButtonTellsHowFarHisRoomHasCome) {
    user->SetStoryPassed("pet_corgi_get2", 0, false);
    user->PetData().SetHasClaimed(true);
    houses.forceUnlockRoom(NPetHelper::GetPetRoomEntry()->Id, true, true);
    auto& resources = NResourceManagerEx::Instance();
    resources.updateResourceRecord.SetBundle(
        NAssetBundleInfo("room301", NLoadType::LoadFromCache, 10, std::string(32, 'a'), false, 1),
        {"Rooms/room301/RoomAnchor"});
    resources.diffInited = resources.diffResourceListReady = true;
    resources.ClearAllCachedVersions("room301", NResourceStatus::DownloadWait);
    // Reports a state of the download and reads how far the bar on the button is filled, or gives
    // -1 if the button has no bar.
    const auto bar = [&](NTaskStatus status, float progress) {
        resources.ResourceUpdateChange(NUpdateInfo{.name = "room301", .Status = status, .Progress = progress}, "");
        const auto shown = FindBelow(*FindBelow(ui->GetTop()->sceneObject(), "places"), "comes");
        return shown ? shown->Child(0).GetComponent<Image>()->fillAmount : -1;
    };
    Send(PetStateChange());
    // The bar has three equal parts, two of them full and the room half loaded: (1 + 1 + 0.5) / 3,
    // about 0.83. An error empties the whole bar and not just the last part.
    EXPECT_FLOAT_EQ(bar(NTaskStatus::Doing, 0.5f), 2.5f / 3) << "he and the house are here";
    EXPECT_EQ(bar(NTaskStatus::Error, 0.5f), 0);
    // With no record left there is nothing to wait for, and the bar itself must go.
    resources.updateResourceRecord = {};
    EXPECT_EQ(bar(NTaskStatus::Done, 1), -1);
}

TEST_F(RoomList, OnceForEachRoomThePlayerIsToldWhichLevelOpensTheNext) {
    const auto logic = NGameRuntime::GetLogic<NRoomChapterLogic>();
    logic->TryToShowUnlockTip();
    EXPECT_EQ(ui->GetTop()->dialogName(), "Main_Dialog") << "there is furniture to buy";
    Furnish(1);
    logic->TryToShowUnlockTip();
    EXPECT_EQ(ui->GetTop()->dialogName(), "Common_Message_Image_Dialog");
    PressBack();
    Wait(1);
    // Nothing has changed since the first tip, so a second call for the same room must leave the
    // main dialog on top.
    logic->TryToShowUnlockTip();
    EXPECT_EQ(ui->GetTop()->dialogName(), "Main_Dialog");
}
