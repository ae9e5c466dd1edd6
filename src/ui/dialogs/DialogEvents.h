#pragma once

#include <string>

#include "core/bus/NGameEvent.h"
#include "ui/dialogs/NGameDialogBase.h"

// What the stack of dialogs tells, in the order of a dialog's life. The tutorial, the stories, the main screen's top
// bar and others follow the screen by it.

struct DialogPushBefore : NGameEventBase<DialogPushBefore> {
    std::string dialogName;
    Ref<NGameDialogBase> dialog;
};
struct DialogPush : NGameEventBase<DialogPush> {  // it is the top, and begins to open
    std::string dialogName;
    Ref<NGameDialogBase> dialog;
};
struct DialogPushFinish : NGameEventBase<DialogPushFinish> {
    std::string dialogName;
};
struct DialogPop : NGameEventBase<DialogPop> {  // it has left the stack, and begins to close
    std::string dialogName;
    Ref<NGameDialogBase> dialog;
};
struct DialogPopFinish : NGameEventBase<DialogPopFinish> {
    std::string dialogName;
};
// Many went at once. For them there is no DialogPop.
struct ClearDialog : NGameEventBase<ClearDialog> {
    int level = 0;  // so many stayed
};

// A level ends: its dialogs cover the board, or no longer.
struct SetGameEndCoverBg : NGameEventBase<SetGameEndCoverBg> {
    bool openOrClose = false;
};
struct BoosterUnlockAniPlayed : NGameEventBase<BoosterUnlockAniPlayed> {
    std::string boosterId;
};
// The empty dialog that carries a flying object closes.
struct CloseDialogEmpty : NGameEventBase<CloseDialogEmpty> {};
