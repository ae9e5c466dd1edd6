#pragma once

#include <functional>

#include "core/bus/NGameEvent.h"
#include "engine/base/Enum.h"

// Why the map opens.
ENUM(EMapExploreContext, None = 0, NodeEvent = 1, HomeEnter = 11, GameSucceed = 12, GameFailed = 13)

// Opens the map. A second one while it opens is ignored.
struct EnterMap : NGameEventBase<EnterMap> {
    EMapExploreContext Reason{};
    bool ShowFade = false;                                               // behind a covered screen
    std::function<void(std::function<void()> goOn)> FadeInFinishAction;  // it is covered
    std::function<void()> CloseAction;                                   // the player leaves the map
};

// The energy for the map does not suffice: offers more.
struct ShowMapBuyEnergyDialog : NGameEventBase<ShowMapBuyEnergyDialog> {};

// A round began in which points are spent.
struct RefreshScoreEventState : NGameEventBase<RefreshScoreEventState> {};

// --- For lessons: what the player has before him ---------------------------------------------------------------------

struct EventMapExploreOnStartTriggerIntro : NGameEventBase<EventMapExploreOnStartTriggerIntro> {
    EMapExploreContext Context{};
    int MajorMapNodeId = 0;
};
struct EventMapShowPositionAnimationCompleted : NGameEventBase<EventMapShowPositionAnimationCompleted> {};
struct EventMapQuestDialogShowAnimationCompleted : NGameEventBase<EventMapQuestDialogShowAnimationCompleted> {};
