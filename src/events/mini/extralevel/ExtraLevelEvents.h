#pragma once

#include <functional>

#include "core/bus/NGameEvent.h"
#include "engine/base/Enum.h"

// The player stands at another one of the extra levels, or a new run has begun.
struct ExtraLevelUpdated : NGameEventBase<ExtraLevelUpdated> {};

// Why the screen of the extra levels opens.
ENUM(NExtraLevelPositionReason, NONE, INIT, LEVEL_FINISH)

struct EnterExtraLevel : NGameEventBase<EnterExtraLevel> {
    NExtraLevelPositionReason reason = NExtraLevelPositionReason::INIT;
    std::function<void(bool hasEntered)> onEnter;
};
struct CheckStartExtraLevel : NGameEventBase<CheckStartExtraLevel> {};        // the player wants the next one
struct ExtraLevelBackToMainRoom : NGameEventBase<ExtraLevelBackToMainRoom> {  // from there home
    std::function<void(bool)> finishCallBack;
};
// Their screen takes no touches while something is still to come. The last sender wins.
struct MainExtraLevelDialogFromInterrupting : NGameEventBase<MainExtraLevelDialogFromInterrupting> {
    bool protecting = false;
};
