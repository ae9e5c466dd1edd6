#pragma once

#include <string>

#include "core/bus/NGameEvent.h"
#include "engine/base/Enum.h"
#include "engine/base/Object.h"

class SceneObject;

// The buttons of features and events around the main screen.

ENUM(ButtonPos, Chest, Left, Right, TopRight, BottomRight)

struct MainDialogButtonLoaded : NGameEventBase<MainDialogButtonLoaded> {};          // new ones may have come
struct MainDialogUpdateNotifyMark : NGameEventBase<MainDialogUpdateNotifyMark> {};  // a red mark has come or gone

// --- The fold-out button that holds those for which there is no room ------------------------------------------------

struct CheckRightContainerButton : NGameEventBase<CheckRightContainerButton> {};  // it is to close
struct PlayRightContainerButtonAnimation : NGameEventBase<PlayRightContainerButtonAnimation> {};

// --- New buttons come in one after another, once nothing pops up any more -------------------------------------------

struct NotifyButtonShowUp : NGameEventBase<NotifyButtonShowUp> {};
struct EventButtonShowUpStarted : NGameEventBaseNoDefaultCreate<EventButtonShowUpStarted> {
    std::string ActivityTag;
};
struct EventButtonShowUpCompleted : NGameEventBaseNoDefaultCreate<EventButtonShowUpCompleted> {
    std::string ActivityTag;
};
// Meanwhile it lies above its neighbours.
struct TakeRootToAnimation : NGameEventBaseNoDefaultCreate<TakeRootToAnimation> {
    Ref<SceneObject> Button;
};
struct TakeRootToContainer : NGameEventBaseNoDefaultCreate<TakeRootToContainer> {
    Ref<SceneObject> Button;
};

// --- The first dialog of an event was seen: its button may show itself ----------------------------------------------

struct RecordStartDialogPopup : NGameEventBaseNoDefaultCreate<RecordStartDialogPopup> {
    std::string ActivityTag;
};
struct RecordFestivalDialogPopup : NGameEventBaseNoDefaultCreate<RecordFestivalDialogPopup> {
    std::string ButtonTag, FestivalId;
};
struct StartDialogPopupFinish : NGameEventBaseNoDefaultCreate<StartDialogPopupFinish> {
    std::string ActivityTag;
};
