#pragma once

#include <functional>
#include <string>

#include "core/bus/NGameEvent.h"
#include "engine/base/Found.h"
#include "tables/NTableManager.h"

struct TryPopDialog;

// A feature opens at the player's level, and he is told of it.

struct PopNewFeature : NGameEventBase<PopNewFeature> {
    std::string newFeatureId;
};
struct NewFeatureShown : NGameEventBase<NewFeatureShown> {  // and he has closed the dialog
    TableRow<NTableNewFeature> entry;
};
// It has no row in the common dialog: whoever wants to show it answers the queue himself, during the send.
struct PopNewFeatureWithoutDefaultDialog : NGameEventBase<PopNewFeatureWithoutDefaultDialog> {
    std::string newFeatureId;
    Found<const TryPopDialog> popEvent;
};
struct TriggerAchievementNewFeature : NGameEventBase<TriggerAchievementNewFeature> {};  // the pet has moved in

// Whether they run. Without an answer they don't.
struct CheckConstantWinActive : NGameEventBase<CheckConstantWinActive> {
    std::function<void(bool)> callback;
};
struct CheckChallengeActive : NGameEventBase<CheckChallengeActive> {
    std::function<void(bool)> callback;
};
