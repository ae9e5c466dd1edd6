#pragma once

#include <functional>

#include "core/bus/NGameEvent.h"

// Whether somebody is telling a story just now.
struct HasStoryRunning : NGameEventBase<HasStoryRunning> {
    std::function<void(bool)> callback;
};

struct StoryContentFinishBi : NGameEventBase<StoryContentFinishBi> {  // a part of a story was told to its end
    int storyContentId = 0;
};

// The player names himself in a story, and has done so. The second one also comes after each later change.
struct StartChangeNameFte : NGameEventBase<StartChangeNameFte> {};
struct EndChangeNameFte : NGameEventBase<EndChangeNameFte> {};
