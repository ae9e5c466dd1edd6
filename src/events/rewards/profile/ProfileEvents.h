#pragma once

#include "core/bus/NGameEvent.h"

// The player gets an avatar, or a frame for it.
struct UnlockIcon : NGameEventBase<UnlockIcon> {
    int iconID = 0;
};
struct UnlockAvatarFrame : NGameEventBase<UnlockAvatarFrame> {
    int FrameId = 0;
};

// The profile shows this avatar from now on.
struct SetNewProfileIconId : NGameEventBase<SetNewProfileIconId> {
    int id = 0;
};
