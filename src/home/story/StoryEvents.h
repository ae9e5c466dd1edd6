#pragma once

#include <functional>
#include <string>

#include "core/bus/NGameEvent.h"

struct StoryStart : NGameEventBase<StoryStart> {
    std::string storyId;
};
struct StoryEnd : NGameEventBase<StoryEnd> {
    std::string storyId;
};
struct StoryEndCurrentStory : NGameEventBase<StoryEndCurrentStory> {};      // it doesn't fit any more
struct NotifyTriggerStoryLater : NGameEventBase<NotifyTriggerStoryLater> {  // one will begin in a moment, or has
    bool isStart = false;
};
// A dialog follows a story: it will open, and has opened.
struct StoryStartPushDialog : NGameEventBase<StoryStartPushDialog> {};
struct StoryCompletePushDialog : NGameEventBase<StoryCompletePushDialog> {};

// Whether somebody is telling a story just now, and which one ("": none).
struct HasStoryRunning : NGameEventBase<HasStoryRunning> {
    std::function<void(bool)> callback;
};
struct IsThereStoryRunning : NGameEventBase<IsThereStoryRunning> {
    std::function<void(const std::string& storyId)> callback;
};
// Whether it has the main screen to itself.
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
