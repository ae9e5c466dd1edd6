#pragma once

#include <functional>
#include <vector>

#include "core/bus/NGameEvent.h"
#include "engine/base/Object.h"
#include "home/main/PopTypes.h"
#include "userdata/ItemType.h"

class NGameDialogBase;
class SceneObject;
class Transform;

// What the main dialog shows and hides, and its modes for the pet's toys and for photos.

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

// The main screen is to stay as it is for a while: nothing pops up by itself.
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

// A moment has come at which things pop up on the main screen.
struct PopConditionEvent : NGameEventBase<PopConditionEvent> {
    PopCondition condition{};
};
struct CheckPopTipsCondition : NGameEventBase<CheckPopTipsCondition> {};  // something that they waited for is gone

// Something may pop up now. Who owns it calls `trigger` with the dialog that it has opened, or none; or `holdQuene` now
// and `trigger` later. Without an answer the next one has its turn.
struct TryPopDialog : NGameEventBase<TryPopDialog> {
    PopCondition condition{};
    PopEvent eventType{};
    int index = 0;  // in the queue
    std::function<void(Ref<NGameDialogBase>)> trigger;
    std::function<void()> holdQuene;
};
