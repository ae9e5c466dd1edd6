// Leads the player into rooms that he hasn't seen yet.
#include "engine/base/Log.h"
#include "engine/device/Settings.h"
#include "home/main/HomeEvents.h"
#include "home/main/NGameHomeLogic.h"
#include "home/main/PopEvents.h"
#include "home/rooms/RoomEvents.h"
#include "home/rooms/finish/NMainAllCompleteDialog.h"
#include "home/rooms/list/NRoomChapterHelper.h"
#include "home/rooms/list/RoomPhotos.h"
#include "runtime/NGameConfig.h"
#include "runtime/NGameRuntime.h"
#include "tables/HomeTables.h"
#include "userdata/NUserData.h"
#include "userdata/queries/Home.h"

// Keeps the hint about new rooms up to date from unlock and enter events, and hands it to those
// who ask through a callback. It also takes photos of the room and opens the room list. When
// dialogs are being chosen, it decides whether to introduce a room that came with a newer version,
// by comparing a record in Settings with the room tables and the player's houses. That decision
// usually writes the record anew, so asking has an effect and is done only for the matching event
// type.
void NGameHomeLogic::ListenForNewRooms() {
    _newRoomHint.load();
    Listen<NGH_EnterMainRoomChapterDialog>([this](const auto& event) {
        _newRoomHint.enterRoomList();
        KeepRoomPhoto();
        auto house = NGameTableTools::FindHouseForRoom(event.roomId);
        auto room = house ? NTableManager::GetRoomByID(event.roomId) : nullptr;
        // An unknown room, or one without a house, opens the list at house 1 and room 1. Both are
        // replaced together so that they still belong to each other.
        if (!room) house = NTableManager::GetHouseByID(1), room = NTableManager::GetRoomByID(1);
        NRoomChapterHelper::OpenList(house, room);
    });
    Listen<AllDecorationAnimFinished>([this](const auto&) { KeepRoomPhoto(); });
    Listen<NGH_UnlockANewRoom>([this](const auto& event) { _newRoomHint.unlockANewRoom(event.roomId); });
    Listen<NewRoomUnlocked>([this](const auto& event) {  // all others have a dialog that tells of them
        if (event.roomData->IsOfType(NGameTableTools::ROOM_TYPE_MAIN))
            _newRoomHint.unlockANewRoom(event.roomData->id());
    });
    Listen<NGH_TryClearNewRoomHintWhenEnterRoom>([this](const auto& event) { _newRoomHint.enterRoom(event.roomId); });
    Listen<NGH_CheckNewRoomHint>([this](const auto& event) {
        if (event.callback) event.callback(_newRoomHint);
    });
    Listen<TryPopDialog>([this](const TryPopDialog& event) {
        if (event.eventType == PopEvent::new_room_intro && NeedNewRoomIntro())
            event.trigger(NMainAllCompleteDialog::ShowForRoomAllFinishAndGo());
    });
}

void NGameHomeLogic::KeepRoomPhoto() const {
    if (_isInCasavela && _roomView) RoomPhotos::Take(*_roomView);
}

// --- A newer version has brought rooms ------------------------------------------------------------------------------

static constexpr const char *KEY_LATEST_VER_ROOM_INFO = "LATEST_VER_ROOM_INFO", *KEY_LATEST_ROOM = "LATEST_ROOM",
                            *KEY_PRE_LATEST_ROOM = "PRE_LATEST_ROOM";

// Version "2.1" with latest room 14 gives "NativeVer:2.1,Room:14". A change in either part makes
// it differ from the record, which is what lets NeedNewRoomIntro go on.
static std::string CurrentVerRoomInfo() {
    const auto latest = NGameTableTools::GetLatestRoom();
    return latest ? Format("NativeVer:{0},Room:{1}", NGameConfig::NativeVersion, latest->Id) : "";
}

// Without a latest room the old record stays as it is. Otherwise the three values belong together:
// the text says whether the question is settled, and the latest room becomes the starting point of
// the next comparison.
static void RecordLatestRoom(int preLatestRoom) {
    const auto latest = NGameTableTools::GetLatestRoom();
    if (!latest) return;
    LogInfo("<AllComplete> NGameHomeLogic.RecordLatestRoom: {0}, PreLatest: {1}", CurrentVerRoomInfo(), preLatestRoom);
    Settings::Set(KEY_LATEST_VER_ROOM_INFO, CurrentVerRoomInfo());
    Settings::Set(KEY_LATEST_ROOM, latest->Id);
    Settings::Set(KEY_PRE_LATEST_ROOM, preLatestRoom);
    Settings::Flush();
}

template <class... Values>
static void Note(std::string_view text, const Values&... values) {
    LogInfo("<AllComplete> NGameHomeLogic.NeedNewRoomIntro: {0}", Format(text, values...));
}

// Why not, if not. What can't change any more until the next version is recorded, so that nobody asks again.
bool NGameHomeLogic::NeedNewRoomIntro() const {
    // Settles the question: once recorded, the next call stops at "Already Updated". A plain false
    // instead leaves the record alone, so the same checks run again next time. In the returns
    // below, the comma operator logs first and then yields the value on the right.
    const auto end = [](int room, bool isDue) {
        RecordLatestRoom(room);
        return isDue;
    };
    const std::string known = Settings::GetText(KEY_LATEST_VER_ROOM_INFO);
    const auto latest = NGameTableTools::GetLatestRoom();
    // With nothing recorded there is no older version to compare with. The present latest room is
    // stored as the baseline and no intro is due.
    if (known.empty()) return Note("Reject - RoomVersionInfo Never Recorded!"), end(latest ? latest->Id : 0, false);
    if (known == CurrentVerRoomInfo()) return Note("Reject - RoomVersionInfo Is Already Updated!"), false;

    const NOwnedHousesData& houses = NGameRuntime::UserData()->ownedHouses();
    // The room that was the latest when the record was written. With 5 recorded and 6 as its
    // NextRoom, the player must have decorated 5 fully and have 6 unlocked but not yet entered.
    const int pre = Settings::GetInt(KEY_LATEST_ROOM);
    const auto preRow = NTableManager::GetRoomByID(pre);
    if (!preRow) return Note("Reject - preRoomId '{0}' Without Entry!", pre), false;
    const auto preRoom = houses.getUnlockedRoom(preRow);
    if (!preRoom) return Note("Reject - preRoomId '{0}' Locked!", pre), end(pre, false);
    if (!preRoom->allDecorated()) return Note("Reject - preRoomId '{0}' Not Fully Decorated!", pre), end(pre, false);
    Note("Step0 - Old Version Fully Decorated.");

    const auto newRow = NTableManager::GetRoomByID(preRow->NextRoom);
    if (!newRow) return end(pre, false);
    const auto newRoom = houses.getUnlockedRoom(newRow);
    if (!newRoom) return Note("Reject - newRoomId '{0}' Locked!", newRow->Id), end(pre, false);
    if (!newRoom->NeedDisplayBlueprint())
        return Note("Reject - newRoomId '{0}' Has Been Entered!", newRow->Id), end(pre, false);
    Note("Step1 - New Room Not Entered.");

    // From here on the obstacles can pass: the player can leave the room, gain level or beauty, or
    // the resources can arrive. These exits therefore record nothing.
    if (IsInRoom(pre) || IsInRoom(newRow->Id)) {
        Note("Reject - Player Currently In preRoomId '{0}' or newRoomId '{1}'!", pre, newRow->Id);
        return false;
    }
    Note("Step2 - Not Stay In PreRoom.");
    if (!preRoom->IsLevelEnough() || !preRoom->IsBeautyEnough()) {
        Note("Reject - BeautyValue Or Level Not Enough!");
        Note("BeautyEnough = {0}", preRoom->IsBeautyEnough());
        Note("LevelEnough = {0}", preRoom->IsLevelEnough());
        return false;
    }
    Note("Step3 - Level & Beauty Enough.");
    if (!CheckRoomBundleIsReady(newRow) || !NMainAllCompleteDialog::IsReadyAfter(preRow)) {
        Note("Reject - Resource Not Ready!");
        return false;
    }
    Note("Step4 - Resource Ready.");
    Note("Accept - All Conditions Are Met!");
    // Recorded before the dialog is shown, so the intro is granted once for this version and room.
    return end(pre, true);
}
