#pragma once

#include "core/bus/NGameEvent.h"

// The player gets an avatar, or a frame for it.
struct UnlockIcon : NGameEventBase<UnlockIcon> {
    int iconID = 0;
};
struct UnlockAvatarFrame : NGameEventBase<UnlockAvatarFrame> {
    int FrameId = 0;
};

struct OpenProfileDialog : NGameEventBase<OpenProfileDialog> {};
struct ProfileDialogOpen : NGameEventBase<ProfileDialogOpen> {};  // it is there, and shows what is new
struct SocialDialogOpen : NGameEventBase<SocialDialogOpen> {};    // the player sees others, as they see him
// The player has set up his profile, or chosen anew; false: something new waits there.
struct SetProfileSetted : NGameEventBase<SetProfileSetted> {
    bool ifSetted = true;
};
struct SetAvatarFrame : NGameEventBase<SetAvatarFrame> {  // the frame that he wears now
    int FrameId = 0;
};

// The profile shows this avatar from now on.
struct SetNewProfileIconId : NGameEventBase<SetNewProfileIconId> {
    int id = 0;
};
