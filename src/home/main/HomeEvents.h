#pragma once

#include <functional>
#include <memory>

#include "core/bus/NGameEvent.h"
#include "engine/base/Found.h"

class NGameFriendInfo;
class NOwnedHousesData;
class NRoomView;
class NewRoomHint;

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

struct NGH_EnterHomeAnimFinished : NGameEventBase<NGH_EnterHomeAnimFinished> {};  // for the first time, all of it
// Goes to the room of that furniture, and shows the styles of its place.
struct NGH_EnterHomeAndOpenFurniturePanel : NGameEventBase<NGH_EnterHomeAndOpenFurniturePanel> {
    int itemId = 0;  // that grants the furniture, which has the same id
};
// Tell who plays the whole game by itself that it can go on.
struct BackToRoom : NGameEventBase<BackToRoom> {};
struct TryBuyFurnitureResult : NGameEventBase<TryBuyFurnitureResult> {
    bool result = false;
};

struct ShowSettingDialog : NGameEventBase<ShowSettingDialog> {};

// --- A room that the player hasn't seen yet -------------------------------------------------------------------------

struct NGH_UnlockANewRoom : NGameEventBase<NGH_UnlockANewRoom> {  // he has just been told of it
    int roomId = 0;
};
struct AnnounceNewRoom : NGameEventBase<AnnounceNewRoom> {  // tell him of it
    int roomId = 0;
};
struct AnnouncePet : NGameEventBase<AnnouncePet> {  // tell him where his pet is
    int roomId = 0;
};
struct NGH_EnterMainRoomChapterDialog : NGameEventBase<NGH_EnterMainRoomChapterDialog> {  // the room list, at this room
    int roomId = 0;
};
struct NGH_TryClearNewRoomHintWhenEnterRoom : NGameEventBase<NGH_TryClearNewRoomHintWhenEnterRoom> {
    int roomId = 0;
};
struct NGH_CheckNewRoomHint : NGameEventBase<NGH_CheckNewRoomHint> {
    std::function<void(const NewRoomHint&)> callback;
};
struct NGH_NewRoomHintChanged : NGameEventBase<NGH_NewRoomHintChanged> {
    Found<const NewRoomHint> newRoomHint;
};
