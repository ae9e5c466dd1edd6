/*
 * Works out from the state of its bundles whether a room can be entered, and tells the rest of the
 * game by events. InitRoomBundleData fills m_roomBundles from the room table; a request for a room
 * without an entry there gets no answer. Download news updates the progress kept in the entry,
 * while the status is worked out afresh for each question, with _clickedRooms laid over it by
 * StatusOf. A second path waits for quiet moments on the home screen to show the level tip.
 */
#include "home/rooms/list/NRoomChapterLogic.h"

#include "core/time/BehaviourExt.h"
#include "core/time/NTimeUtils.h"
#include "engine/base/Log.h"
#include "engine/device/Settings.h"
#include "home/main/HomeEvents.h"
#include "home/main/PopEvents.h"
#include "home/main/ShownHome.h"
#include "home/rooms/FurnitureEvents.h"
#include "home/rooms/NOwnedHousesData.h"
#include "home/rooms/RoomEvents.h"
#include "home/rooms/RoomListEvents.h"
#include "home/story/IntroEvents.h"
#include "home/story/NIntroManager.h"
#include "home/story/StoryEvents.h"
#include "match3/levels/LevelEvents.h"
#include "resources/BundleEvents.h"
#include "resources/NResourceManager.h"
#include "resources/NResourceManagerEx.h"
#include "resources/OtaEvents.h"
#include "resources/downloads/NResourceUpdater.h"
#include "resources/loading/NAssetBundleDesc.h"
#include "runtime/NGameConfig.h"
#include "runtime/TextUtils.h"
#include "tables/HomeTables.h"
#include "ui/common/NCommonMessageImageDialog.h"
#include "ui/dialogs/NUIManager.h"
#include "userdata/NUserData.h"
#include "userdata/queries/Home.h"

DESCRIBE(NRoomChapterLogic) {}

// --- The bundles of a room ------------------------------------------------------------------------------------------

NRoomBaseBundle::NRoomBaseBundle(int roomId)
    : roomId(roomId), infos(NResourceManager::GetRoomRelatedAssetNamesWithoutFurniture(roomId)) {}

// The text "room" anywhere in the full name marks a bundle as the room's own. Progress is taken
// from such bundles, and one of them has to be loading for the room to read as Downloading.
bool NRoomBaseBundle::IsRoomBundle(const NAssetBundleInfo& info) {
    return info.name.FullName().find("room") != std::string::npos;
}

NResourceStatus NRoomBaseBundle::RoomBundleStatus() const {
    const auto& resources = NResourceManagerEx::Instance();
    // While diffInited is still false, a room outside the resources whose bundles do not pass
    // LegalRoomBundles is waiting at once, whatever its single bundles say.
    if (!NAssetBundleDesc::RoomIsInResource(roomId) && !resources.HasNoBundles() && !resources.diffInited &&
        !NAssetBundleDesc::LegalRoomBundles(infos))
        return NResourceStatus::DownloadWait;
    const bool needsLatest = NRoomChapterLogic::CheckRoomNeedLatestResource(roomId);
    // One missing bundle makes the room incomplete; an empty list counts as complete. With two
    // bundles here and a third loading, the room is Downloading if the third has "room" in its
    // name, else DownloadWait.
    bool isComplete = true, isDownloading = false;
    for (const NAssetBundleInfo& info : infos) {
        const std::string& name = info.name.FullName();
        const auto status =
            needsLatest ? NResourceManagerEx::CheckAssetLatestStatus(name) : NResourceManagerEx::CheckAssetState(name);
        isComplete &= IsDownloaded(status);
        isDownloading |= status == NResourceStatus::Downloading && IsRoomBundle(info);
    }
    if (isComplete) return NResourceStatus::BundleUnuse;
    return isDownloading ? NResourceStatus::Downloading : NResourceStatus::DownloadWait;
}

bool NRoomChapterLogic::CheckRoomNeedLatestResource(int roomId) {
    const auto room = NTableManager::GetRoomByID(roomId);
    // The saved number is the game's version at the last download, so a room falls due again when
    // the table asks for more: 120 against a MinNativeVer of 130 needs the latest, 130 against 130
    // does not. An id without a row needs nothing.
    return room && Settings::GetInt(Format(Key_Room_Min_Native_Ver, roomId)) < room->MinNativeVer;
}

void NRoomChapterLogic::SaveRoomNeedNewResource(int roomId) {
    if (NTableManager::GetRoomByID(roomId))
        Settings::Set(Format(Key_Room_Min_Native_Ver, roomId), NGameConfig::NativeVersion);
}

// --- What others ask and tell ---------------------------------------------------------------------------------------

void NRoomChapterLogic::registerEvents() {
    NResourceManagerEx::Instance().ResourceUpdateChange.Add(
        Bind(this, [this](const NUpdateInfo& task, const std::string&) { OnResourceUpdateChange(task); }));
    Listen<ResourceManagerExInitForceDiffed>([this](const auto&) { InitRoomBundleData(); });
    Listen(&NRoomChapterLogic::OnDownloadRoom);
    Listen<CheckRoomDownloadState>([this](const auto& event) {
        const auto room = m_roomBundles.find(event.roomId);
        if (room != m_roomBundles.end() && event.updateCallBack)
            event.updateCallBack(StatusOf(room->second), room->second.progress);
    });
    Listen<::ClearRoomCache>([this](const auto& event) { ClearRoomCache(event.roomId); });
    Listen<::ShowLockLevelTip>([](const auto& event) {
        const auto room = event.roomData ? event.roomData->entry() : nullptr;
        if (!room || !event.lockEntry) return;
        ShowLockLevelTip(room->LevelNextRoom, event.lockEntry->Title, "TID_CODE_KEEP_PLAY_LEVEL_DESC", [] {
            NUIManager::Instance()->PopDialog("Main_New_Room_Chapter_Dialog");
            PlayNextLevel();
        });
    });

    Listen<PlayRoomAllFinishAnim>([this](const auto& event) { m_IsRoomFinishAnimStart = event.animStart; });
    Listen<NotifyTriggerStoryLater>([this](const auto& event) { isStoryComing = event.isStart; });
    // The conditions are tested when the delay is over, not when the event comes, so a dialog or
    // story that starts in between still stops the tip. Tries may overlap: the first that shows
    // the tip writes the room's key, and the others end there.
    const auto tryLater = [this](float seconds) {
        BehaviourExt::Delay(*this, seconds, [this] { TryToShowUnlockTip(); });
    };
    Listen<PopDialogEvents::PopCondition>([tryLater](const auto& event) {
        if (event.condition == PopCondition::enter_home) tryLater(0.1f);
    });
    Listen<FteEnd>([tryLater](const auto&) { tryLater(0.1f); });
    Listen<StoryEnd>([tryLater](const auto&) { tryLater(0.1f); });
    Listen<CheckRoomUnlockTip>([tryLater](const auto&) { tryLater(0.1f); });
    Listen<FurDecoPanelClosed>([tryLater](const auto&) { tryLater(1); });
    InitRoomBundleData();
}

// The entries are made anew, so their progress is dropped and pointers sent with
// UpdateRoomDownloadState are dead after this; receivers must not keep them. The event goes out
// last, when the map can be asked again.
void NRoomChapterLogic::InitRoomBundleData() {
    m_roomBundles.clear();
    for (const auto& room : NTableManager::GetRoom().entries()) m_roomBundles.try_emplace(room.Id, room.Id);
    Send<ResourceManagerExInitRoomBundleInfosInited>();
}

// What the player has asked for reads as begun.
NResourceStatus NRoomChapterLogic::StatusOf(const NRoomBaseBundle& room) const {
    // The click covers up DownloadWait alone, so a finished room reads as finished though its id
    // is still in the set.
    const auto status = room.RoomBundleStatus();
    return status == NResourceStatus::DownloadWait && _clickedRooms.contains(room.roomId) ? NResourceStatus::Downloading
                                                                                          : status;
}

void NRoomChapterLogic::OnDownloadRoom(const DownloadRoom& event) {
    auto& resources = NResourceManagerEx::Instance();
    // The silent check decides. When space is short, the method ends before the click is noted,
    // and the callback is not called.
    resources.CheckStorageEnoughStrongly();
    if (!resources.CheckStorageEnoughSilently()) return;
    const auto room = m_roomBundles.find(event.roomId);
    if (room == m_roomBundles.end()) return;
    // Noted before StatusOf is asked, so that the caller hears Downloading right away.
    if (room->second.RoomBundleStatus() == NResourceStatus::DownloadWait) _clickedRooms.insert(event.roomId);
    const auto status = StatusOf(room->second);
    Send(ResourceSetRoomBundlesToTop::Create(event.roomId));
    LogInfo("NRoomChapterLogic DownloadRoom NResourceStatus:{0} roomId:{1}", ToText(status), event.roomId);
    if (event.updateCallBack) event.updateCallBack(status, room->second.progress);
}

void NRoomChapterLogic::OnResourceUpdateChange(const NUpdateInfo& task) {
    // A bundle may stand in the lists of several rooms, so the search goes on after a hit; the
    // breaks below leave just the switch.
    for (auto& [roomId, room] : m_roomBundles)
        for (const NAssetBundleInfo& info : room.infos) {
            if (info.name != task.name) continue;
            const bool isOwn = NRoomBaseBundle::IsRoomBundle(info);
            switch (task.Status) {
                case NTaskStatus::Start:
                case NTaskStatus::Doing:
                    if (!isOwn) break;
                    // This is the progress of the bundle that reported last, not a sum over the
                    // room.
                    room.progress = task.Progress;
                    Send(UpdateRoomDownloadState::Create(&room));
                    break;
                case NTaskStatus::Todo:
                    room.progress = 0;
                    break;
                case NTaskStatus::Done:
                    if (isOwn) {
                        room.progress = 1;
                        SaveRoomNeedNewResource(roomId);
                    }
                    // Bundles that are not the room's own are announced too, since the last of
                    // them can be what completes the status.
                    Send(UpdateRoomDownloadState::Create(&room));
                    break;
                case NTaskStatus::Error:
                    break;
            }
        }
}

// Takes the room that is entered; the one to unload is remembered from the call before. The first
// call and a repeat of the same room unload nothing. Going from room 3 to room 4 within one house
// sends (3, -1); if room 3 is in house 1 and room 4 in another or in none, it sends (3, 1).
void NRoomChapterLogic::ClearRoomCache(int roomId) {
    const int left = std::exchange(_lastRoomId, roomId);
    if (left == -1 || left == roomId) return;
    LogInfo("NRoomChapterLogic Asset ClearRoomCacahe curRoomId:{0} clearId:{1}", roomId, left);
    const auto house = NGameTableTools::FindHouseForRoom(left), now = NGameTableTools::FindHouseForRoom(roomId);
    const bool isOtherHouse = house && (!now || now->Id != house->Id);
    Send(ResourceUnloadRoomBundles::Create(left, isOtherHouse ? house->Id : -1));
}

// --- The level that opens the next room -----------------------------------------------------------------------------

void NRoomChapterLogic::ShowLockLevelTip(int leveNextRoom, const std::string& title, const std::string& descCode,
                                         std::function<void()> doneAction) {
    NCommonMessageImageDialog::Show()
        ->SetTitle("TID_UI_KEEP_PLAY_LEVEL")
        .SetDesc(GameUtils::Localization(descCode, leveNextRoom, GameUtils::Localization(title)))
        .SetButtonText("TID_CODE_GO")
        .SetImage("Icon/go_to_m3/pic_go_m3", true, 1)
        .SetDoneAction(std::move(doneAction));
}

// The newest room of the player, when he is in it and lacks nothing but a level for the next one.
TableRow<NTableRoom> NRoomChapterLogic::RoomToPointAt() const {
    const auto home = ShownHome::Get();
    const auto room = home.isOwn && home.houses ? home.houses->GetCurRoom() : nullptr;
    const auto newest = room ? home.houses->MainNewRoomData() : nullptr;
    return newest && newest->id() == room->id() && room->IsBeautyEnoughAndNotLevelEnough() ? room->entry() : nullptr;
}

void NRoomChapterLogic::TryToShowUnlockTip() {
    const bool isBusy =
        isStoryComing || m_IsRoomFinishAnimStart || NIntroManager::Instance()->IsIntroRunning || IsStoryRunning();
    // The refusals come before the key is written, so a try at a bad moment does not use up the
    // room's one tip.
    if (isBusy || !NUIManager::Instance()->IsTop("Main_Dialog")) return;
    const auto room = RoomToPointAt();
    const auto next = room && room->NextRoom >= 1 ? NTableManager::GetRoomByID(room->NextRoom) : nullptr;
    if (!next) return;
    const std::string key = Format(Key_Room_Unlock_Reinder, room->Id);
    if (Settings::GetInt(key) != 0) return;
    // Any value but 0 bars the tip for this room from now on. It is written before the dialog
    // opens, so that a try close behind finds it.
    Settings::Set(key, NTimeUtils::GetLocalNowTime());
    ShowLockLevelTip(room->LevelNextRoom, next->Title, "TID_CODE_KEEP_PLAY_LEVEL_DESC_IN_ROOM", PlayNextLevel);
}
