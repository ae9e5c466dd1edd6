#pragma once

#include <functional>
#include <string>
#include <vector>

#include "core/bus/NGameEvent.h"

// What is still to be downloaded.

struct ResourceBundleDownloadDone : NGameEventBase<ResourceBundleDownloadDone> {
    std::string bundleName;
};
struct ResourceSetFurnitureGroupBundlesToTop : NGameEventBase<ResourceSetFurnitureGroupBundlesToTop> {  // comes next
    int furGroupId = 0;
};
struct ResourceSetRoomBundlesToTop : NGameEventBase<ResourceSetRoomBundlesToTop> {
    int roomId = 0;
};
struct ResourceChangeFestivalPriority : NGameEventBase<ResourceChangeFestivalPriority> {  // its rooms come next
    std::string festivalId;
};
struct DownloadOldGroupEventResource : NGameEventBase<DownloadOldGroupEventResource> {  // the player's run goes on
    int eventId = 0;
};
struct BiResourceDownloadChange : NGameEventBase<BiResourceDownloadChange> {};  // downloads may go on, or must wait

// --- The pictures of rooms ------------------------------------------------------------------------------------------

// Whether those of a room are in memory. Without an answer they are read when they are needed.
struct ResourceCheckRoomBundlePreloadDone : NGameEventBase<ResourceCheckRoomBundlePreloadDone> {
    int RoomId = 0;
    std::function<void(bool)> CallBack;
};
struct ResourcePreloadRoomBundle : NGameEventBase<ResourcePreloadRoomBundle> {
    int roomId = 0;
    std::function<void()> doneCallback;
};
struct ResourcePreloadBundle : NGameEventBase<ResourcePreloadBundle> {
    std::vector<std::string> assetNames;
    std::function<void()> doneCallback;
    std::function<void(float)> callbackProgress;  // 0 to 1
};
struct ResourceUnloadRoomBundles : NGameEventBase<ResourceUnloadRoomBundles> {  // nobody sees the room any more
    int roomId = 0;
    int houseId = -1;  // the player has left its house, too
};
struct ClearRoomCache : NGameEventBase<ClearRoomCache> {  // he is in this room now: the others may go
    int roomId = 0;
};
