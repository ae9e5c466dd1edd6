#pragma once

#include <functional>
#include <memory>

#include "core/bus/NGameEvent.h"
#include "engine/base/Found.h"

class NGameFriendInfo;
class NOwnedHousesData;
class NRoomView;

// How the player moves between rooms and homes.

// The player comes home, be it from the loading screen, a level, or another room.
struct CurrentlyEnterHome : NGameEventBase<CurrentlyEnterHome> {};
struct FirstEnterMain : NGameEventBase<FirstEnterMain> {};  // for the first time since the game was started

// Whose home is shown: the player's own, or that of a friend. Without an answer it is his own.
struct IsInOwnHome : NGameEventBase<IsInOwnHome> {
    std::function<void(bool isOwn, Found<NOwnedHousesData> houses)> callback;
};

struct CheckRoomBundleIsReadyForId : NGameEventBase<CheckRoomBundleIsReadyForId> {
    int roomId = 0;
    std::function<void(bool isReady)> callBack;
};

struct GoToRoomForId : NGameEventBase<GoToRoomForId> {
    int roomId = 0;
    bool showWaiting = false, showFade = false;
    std::function<void()> onCovered, onFinished;
    std::function<void(Ref<NRoomView>)> onLoadFinished;
};
struct BackToCurRoom : NGameEventBase<BackToCurRoom> {
    bool popSwitchRoom = false, showWaiting = false;
    std::function<void(bool isBack)> finishCallBack;
    std::function<void(Ref<NRoomView>)> onLoadFinished;
};
struct BackToMainRoom : NGameEventBase<BackToMainRoom> {};  // the newest room of the player's houses

// The room that was to be entered is not there: the first one is.
struct KickToFirstRoom : NGameEventBase<KickToFirstRoom> {
    int roomId = 0;
};

struct EnterFriendRoom : NGameEventBase<EnterFriendRoom> {
    std::shared_ptr<NGameFriendInfo> friendInfo;
};
struct GoBackToOwnHome : NGameEventBase<GoBackToOwnHome> {};

struct CheckShowRoomName : NGameEventBase<CheckShowRoomName> {};
struct ForceCheckFestivalRoom : NGameEventBase<ForceCheckFestivalRoom> {};
struct ClearCurrentRoomData : NGameEventBase<ClearCurrentRoomData> {};  // for developers

struct ShowSettingDialog : NGameEventBase<ShowSettingDialog> {};
