#pragma once

#include <functional>
#include <string>
#include <vector>

#include "core/bus/NGameEvent.h"
#include "engine/base/Math.h"

struct StoryStart : NGameEventBase<StoryStart> {
    std::string storyId;
};
struct StoryEnd : NGameEventBase<StoryEnd> {
    std::string storyId;
};

// What the player does in a story's dialog.
struct StoryNextStep : NGameEventBase<StoryNextStep> {};
struct StoryNextStory : NGameEventBase<StoryNextStory> {
    int optId = 0;  // his answer, 1 to 3
};
struct StorySkip : NGameEventBase<StorySkip> {};
// Whether a dialog opens as soon as this step is over.
struct IsOpenDialogInStoryEnd : NGameEventBase<IsOpenDialogInStoryEnd> {
    int currentStep = 0;
    std::function<void(bool)> callback;
};

struct StoryStepTriggered : NGameEventBase<StoryStepTriggered> {  // it is about to be shown
    int step = 0;
};
// What of the screen stays light during a step. Whoever answers later tells with CheckRectListForStory.
struct GetRectListForStory : NGameEventBase<GetRectListForStory> {
    int stepId = 0;
    std::function<void(const std::vector<Rect>&)> callback;
};
struct CheckRectListForStory : NGameEventBase<CheckRectListForStory> {};
struct StoryCloseCurrentDialog : NGameEventBase<StoryCloseCurrentDialog> {};

// Somebody wants stories to be told, if one is due.
struct ForceCheckLTStory : NGameEventBase<ForceCheckLTStory> {};  // of the player's first days
struct CheckTriggerEventStory : NGameEventBaseNoDefaultCreate<CheckTriggerEventStory> {
    std::string activityTag;
};
struct TriggerStoryByStoryID : NGameEventBaseNoDefaultCreate<TriggerStoryByStoryID> {
    std::string StoryId;
    std::function<void(bool hasBegun)> TriggerCallback;
};
struct StoryEnterHomeNotTriggered : NGameEventBase<StoryEnterHomeNotTriggered> {};  // lessons may begin
struct WeeklyOpenStoryNeeded : NGameEventBase<WeeklyOpenStoryNeeded> {
    std::function<void(bool)> callback;
};

// Stories are interrupted, or kept from beginning.
struct StoryEndCurrentStory : NGameEventBase<StoryEndCurrentStory> {};  // it doesn't fit any more, and comes again
struct StoryForceFinishAll : NGameEventBase<StoryForceFinishAll> {};    // it counts as told
struct StoryJumpToLastStep : NGameEventBase<StoryJumpToLastStep> {};
struct DebugTriggerStory : NGameEventBaseNoDefaultCreate<DebugTriggerStory> {  // whatever stands against it
    std::string StoryId;
};
struct BlockStory : NGameEventBase<BlockStory> {};  // each one changes between on and off
struct NotifyTriggerStoryLater
    : NGameEventBaseNoDefaultCreate<NotifyTriggerStoryLater> {  // one will begin in a moment, or has
    bool isStart = false;
};
// A dialog follows a story: it will open, and has opened.
struct StoryStartPushDialog : NGameEventBase<StoryStartPushDialog> {};
struct StoryCompletePushDialog : NGameEventBase<StoryCompletePushDialog> {};

// Whether somebody is telling a story just now, and which one ("": none).
bool IsStoryRunning();
struct HasStoryRunning : NGameEventBase<HasStoryRunning> {
    std::function<void(bool)> callback;
};
struct IsThereStoryRunning : NGameEventBase<IsThereStoryRunning> {
    std::function<void(const std::string& storyId)> callback;
};
// Whether it has the main screen to itself.
bool IsHomeHiddenByStory();
struct IsUIElementsHiddenByStory : NGameEventBase<IsUIElementsHiddenByStory> {
    std::function<void(bool)> callback;
};

struct FurnitureSetAnimPlayed : NGameEventBase<FurnitureSetAnimPlayed> {};  // the progress of the room was shown

struct StoryContentFinishBi : NGameEventBase<StoryContentFinishBi> {  // a part of a story was told to its end
    int storyContentId = 0;
};

// The player names himself in a story, and has done so. The second one also comes after each later change.
struct StartChangeNameFte : NGameEventBase<StartChangeNameFte> {};
struct EndChangeNameFte : NGameEventBase<EndChangeNameFte> {};
