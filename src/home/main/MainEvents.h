#pragma once

#include <functional>
#include <vector>

#include "core/bus/NGameEvent.h"
#include "engine/base/Object.h"
#include "userdata/ItemType.h"

class NMainDialog;
class SceneObject;
class Transform;

// What the main dialog shows and hides, and its modes for the pet's toys and for photos.

struct MainDialogInitialized : NGameEventBaseNoDefaultCreate<MainDialogInitialized> {  // there is a new one
    Ref<NMainDialog> MainDialog;
};
struct NGH_MainDialogDestroyed : NGameEventBase<NGH_MainDialogDestroyed> {};
struct MainDialogBecameTop : NGameEventBase<MainDialogBecameTop> {};  // and nothing lies over it
struct CheckMainDialogMenu : NGameEventBase<CheckMainDialogMenu> {};  // its menu is to close
struct MainDialogClick : NGameEventBase<MainDialogClick> {};
struct MainAnimHintPlay : NGameEventBase<MainAnimHintPlay> {};  // the play button asks to be tapped
struct FacebookFollowStateChanged : NGameEventBase<FacebookFollowStateChanged> {};

// Its elements slide in or out.
struct NGH_AllMainDialogUiElementAnimationBegin : NGameEventBase<NGH_AllMainDialogUiElementAnimationBegin> {
    bool isVisible = false;
};
struct NGH_AllMainDialogUiElementAnimationCompleted : NGameEventBase<NGH_AllMainDialogUiElementAnimationCompleted> {
    bool isVisible = false;
};

struct QueryRoomRootNode : NGameEventBase<QueryRoomRootNode> {  // what holds the room on the screen
    std::function<void(Ref<SceneObject>)> callback;
};

// Shows or hides the counter of a kind of item while some of it arrives.
struct PlaySingleFaceElementAnimation : NGameEventBase<PlaySingleFaceElementAnimation> {
    ItemType itemType = ItemType::INVALID;
    bool isShow = false;
};

// A story begins, and ends.
struct SetAllMainDialogUiElementInvisible : NGameEventBase<SetAllMainDialogUiElementInvisible> {
    std::function<void(const std::vector<Ref<SceneObject>>&)> getMovedSceneObjects;
};
struct SetAllMainDialogUiElementVisible : NGameEventBase<SetAllMainDialogUiElementVisible> {
    std::vector<Ref<SceneObject>> movedSceneObjects;
};

// --- The pet's toys -------------------------------------------------------------------------------------------------

struct HaveToyFurnitures : NGameEventBaseNoDefaultCreate<HaveToyFurnitures> {  // whether the room has any
    std::function<void(bool)> ResultCallback;
};
struct EnterPetToyMode : NGameEventBase<EnterPetToyMode> {};
struct BorrowToyFurnitures : NGameEventBaseNoDefaultCreate<BorrowToyFurnitures> {  // they come before all others
    Ref<Transform> TempRoot;
};
struct ReturnToyFurnitures : NGameEventBaseNoDefaultCreate<ReturnToyFurnitures> {
    float delay = 0;  // seconds until the pet is back
};
struct PlayPetToyAnimation : NGameEventBaseNoDefaultCreate<PlayPetToyAnimation> {
    int ToyFurId = 0, FurGroupId = 0;
};

// --- Photos ---------------------------------------------------------------------------------------------------------

struct NGH_EnterPhotoMode : NGameEventBase<NGH_EnterPhotoMode> {};
struct NGH_ExitPhotoMode : NGameEventBase<NGH_ExitPhotoMode> {};
struct NGH_IsInPhotoMode : NGameEventBase<NGH_IsInPhotoMode> {
    std::function<void(bool)> isInPhotoMode;
};

struct NGTP_ShowMainRoomPhotoDialog : NGameEventBase<NGTP_ShowMainRoomPhotoDialog> {
    bool isDecorate = false;
    std::function<void()> callback;
};
struct NGTP_ShowFtueWhenFirstEnterPhotoMode : NGameEventBase<NGTP_ShowFtueWhenFirstEnterPhotoMode> {};
struct NGTP_CloseRoomPhotoDialog : NGameEventBase<NGTP_CloseRoomPhotoDialog> {};
struct NGTP_ExitPhotoMode : NGameEventBase<NGTP_ExitPhotoMode> {};
struct NGTP_ClearFtueShowFlag : NGameEventBase<NGTP_ClearFtueShowFlag> {};  // for developers
struct NGTP_RequestGalleryPermission : NGameEventBase<NGTP_RequestGalleryPermission> {
    std::function<void(bool isGranted)> callBack;
};
struct PhotoCloseButtonShowUp : NGameEventBase<PhotoCloseButtonShowUp> {};

// --- Furniture ------------------------------------------------------------------------------------------------------

// The main screen takes no touches and stays as it is for a while. The last sender wins: every road that sends true
// must end with false.
struct NGH_ProtectMainDialogFromInterrupting : NGameEventBase<NGH_ProtectMainDialogFromInterrupting> {
    bool protecting = false;
};

// A place of the room was tapped, and its panel opens.
struct FurnitureSelectDialogOpened : NGameEventBase<FurnitureSelectDialogOpened> {};
// The main screen makes room for the styles of a place.
struct AdjustMainDialogUiAccordingToDecorationSelectPanelVisibility
    : NGameEventBase<AdjustMainDialogUiAccordingToDecorationSelectPanelVisibility> {
    bool decorationSelectPanelVisible = false;
};
