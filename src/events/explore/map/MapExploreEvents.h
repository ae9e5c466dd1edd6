#pragma once

#include <functional>
#include <vector>

#include "core/bus/NGameEvent.h"
#include "engine/base/Enum.h"
#include "engine/base/Math.h"
#include "events/rewards/chests/NChestUtils.h"

// Why the map opens.
ENUM(EMapExploreContext, None = 0, NodeEvent = 1, HomeEnter = 11, GameSucceed = 12, GameFailed = 13)

// Opens the map. A second one while it opens is ignored.
struct EnterMap : NGameEventBase<EnterMap> {
    EMapExploreContext Reason{};
    bool ShowFade = false;                                               // behind a covered screen
    std::function<void(std::function<void()> goOn)> FadeInFinishAction;  // it is covered
    std::function<void()> CloseAction;                                   // the player leaves the map
};

struct EventMapExploreScreenFadeOut : NGameEventBase<EventMapExploreScreenFadeOut> {  // it is in view
    EMapExploreContext context{};
};
struct ClearMap : NGameEventBase<ClearMap> {};  // it has closed

// --- Dialogs --------------------------------------------------------------------------------------------------------

struct TryShowMapExploreOpenDialog : NGameEventBase<TryShowMapExploreOpenDialog> {
    std::function<void(bool isShown)> ResultCallback;
};
struct TryShowMapExploreEndDialog : NGameEventBase<TryShowMapExploreEndDialog> {};
struct TryShowMapExploreEnergyCompleteDialog : NGameEventBase<TryShowMapExploreEnergyCompleteDialog> {};
// The energy for the map does not suffice: offers more.
struct ShowMapBuyEnergyDialog : NGameEventBase<ShowMapBuyEnergyDialog> {};

// --- What modules do while the player goes on. The map waits until `jobHandle` was called, or nobody is left who
// could.

// A place is passed: for its points, and for the quest that leads there.
struct EventMapExploreScore : NGameEventBase<EventMapExploreScore> {
    int MapNodeId = 0;
    std::function<void()> jobHandle;
};
struct EventMapExploreMission : NGameEventBase<EventMapExploreMission> {
    int MapNodeId = 0;
    std::function<void()> jobHandle;
};
// Quests and rounds may begin.
struct EventMapExploreMissionIcon : NGameEventBase<EventMapExploreMissionIcon> {
    std::function<void()> jobHandle;
};
struct EventMapExploreScoreStart : NGameEventBase<EventMapExploreScoreStart> {
    std::function<void()> jobHandle;
};
struct EventMapExploreProgressChanged : NGameEventBase<EventMapExploreProgressChanged> {  // all is done at a place
    bool allPassed = false;
    float percent = 0;
};

// --- For widgets that lead to a place -------------------------------------------------------------------------------

struct EventMapGetMapNodePos : NGameEventBase<EventMapGetMapNodePos> {  // not called for a place that the map lacks
    int mapNodeId = 0;
    std::function<void(Vector3 position)> callback;
};
struct EventMapScrollToMapNode : NGameEventBase<EventMapScrollToMapNode> {
    Vector3 pos;
    std::function<void()> callback;
};
struct EventMapShowPositionHint : NGameEventBase<EventMapShowPositionHint> {
    int mapNodeId = 0;
};
struct EventMapExploreLookAtTheAvailableNode : NGameEventBase<EventMapExploreLookAtTheAvailableNode> {};

// --- Quests and points, for their buttons. Some have to call `jobHandle` when they are done -------------------------

struct FirstShowQuestEnter : NGameEventBase<FirstShowQuestEnter> {  // the first quest
    std::function<void()> jobHandle;
};
struct UpdateQuestEventState : NGameEventBase<UpdateQuestEventState> {};
struct ShowScoreEnterButton : NGameEventBase<ShowScoreEnterButton> {  // the player has heard that a round began
    std::function<void()> jobHandle;
};
struct RefreshScoreEventState : NGameEventBase<RefreshScoreEventState> {};  // it has
struct ScoreRefreshAnim : NGameEventBase<ScoreRefreshAnim> {                // a place has brought points
    std::function<void()> jobHandle;
    int mapNodeId = 0;
    int oldClaimStage = 0, oldScore = 0;        // before them
    std::vector<NChestUtils::Rewards> rewards;  // of each target that they have reached
};

// --- For lessons: what the player has before him ---------------------------------------------------------------------

struct EventMapExploreOnStartTriggerIntro : NGameEventBase<EventMapExploreOnStartTriggerIntro> {
    EMapExploreContext Context{};
    int MajorMapNodeId = 0;
};
struct EventMapShowPositionAnimationCompleted : NGameEventBase<EventMapShowPositionAnimationCompleted> {};
struct EventMapQuestDialogShowAnimationCompleted : NGameEventBase<EventMapQuestDialogShowAnimationCompleted> {};
