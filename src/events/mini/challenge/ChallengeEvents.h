#pragma once

#include <functional>

#include "core/bus/NGameEvent.h"
#include "engine/base/Enum.h"
#include "engine/base/Math.h"

// Why the player's place on the weekly challenge's map changes.
ENUM(NChallengeChangePositionReason, NONE, INIT, LEVEL_FINISH, GIFT_OPEN, RESET)

// Opens the map of the weekly challenge.
struct EnterChallenge : NGameEventBase<EnterChallenge> {
    NChallengeChangePositionReason reason = NChallengeChangePositionReason::INIT;
    bool showWaiting = false;
    std::function<void(bool hasEntered)> onEnter;
};

// What it needs is wanted after all.
struct ReDownloadChallengeResource : NGameEventBase<ReDownloadChallengeResource> {};

struct ChallengeM3Success : NGameEventBase<ChallengeM3Success> {  // a stage is won
    int stageId = 0;
};
struct ChallengeCostStep : NGameEventBase<ChallengeCostStep> {  // moves were used in a stage
    int step = 0;
};
// Moves fly to their counter, which then shows what there is.
struct ChallengeSyncStepWithAnim : NGameEventBase<ChallengeSyncStepWithAnim> {
    Vector3 startPos;
};

struct ChallengePlayM3 : NGameEventBase<ChallengePlayM3> {};  // the player wants its next level

namespace ChallengeProps {

struct StepLeft : NGameEventBase<StepLeft> {  // a property: the moves that are left for all stages
    int step = 0;
    bool isInRecovery = false;
    int recoveryTime = 0;  // stable server time when new ones come
};

// Whether the player can take part. A new listener gets the current value at once.
struct Avaiable : NGameEventBase<Avaiable> {
    bool avaible = false;
};
}  // namespace ChallengeProps
