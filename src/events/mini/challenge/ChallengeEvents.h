#pragma once

#include <functional>

#include "core/bus/NGameEvent.h"
#include "engine/base/Enum.h"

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
