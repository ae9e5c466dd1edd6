#pragma once

#include <functional>

#include "core/bus/NGameEvent.h"
#include "engine/base/Found.h"
#include "resources/NResourceStatus.h"
#include "tables/NTableManager.h"

class NRoomData;
struct NRoomBaseBundle;
class SceneObject;

// What the parts of the room list tell each other.

struct SwitchHouse : NGameEventBase<SwitchHouse> {
    int HouseId = 0;
    bool IsForcibly = false;  // also when it is shown already
};
struct SwitchRoom : NGameEventBase<SwitchRoom> {  // another room has come to the middle
    int PreviousRoomId = 0, CurrentRoomId = 0;
};
struct NotifySwitchRoom : NGameEventBase<NotifySwitchRoom> {  // this one is to come there
    int RoomId = 0;
};
struct SetListViewTouchEnable : NGameEventBase<SetListViewTouchEnable> {
    bool Enable = false;
};
struct CloseRoomListUI : NGameEventBase<CloseRoomListUI> {};
struct RoomPanelEnterAnimShown : NGameEventBase<RoomPanelEnterAnimShown> {};

// The player goes into the room of this icon.
struct EnterHome : NGameEventBase<EnterHome> {
    Ref<SceneObject> RoomIcon;
    std::function<void()> CallbackAfter;
};

// Tells the player from which level on the next room opens.
struct ShowLockLevelTip : NGameEventBase<ShowLockLevelTip> {
    Found<NRoomData> roomData;
    TableRow<NTableRoom> lockEntry;
};
struct CheckRoomUnlockTip : NGameEventBase<CheckRoomUnlockTip> {};

// --- What rooms need to be entered ------------------------------------------------------------------------------

// Wants the room next, and tells how it stands. Without an answer there is no place for it, or no such room.
struct DownloadRoom : NGameEventBase<DownloadRoom> {
    int roomId = 0;
    std::function<void(NResourceStatus status, float progress)> updateCallBack;
};
struct CheckRoomDownloadState : NGameEventBase<CheckRoomDownloadState> {
    int roomId = 0;
    std::function<void(NResourceStatus status, float progress)> updateCallBack;
};
struct UpdateRoomDownloadState : NGameEventBase<UpdateRoomDownloadState> {
    Found<const NRoomBaseBundle> roomBaseBundle;
};
struct ResourceManagerExInitRoomBundleInfosInited : NGameEventBase<ResourceManagerExInitRoomBundleInfosInited> {
};  // ask again
