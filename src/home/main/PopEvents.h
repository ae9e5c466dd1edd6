#pragma once

#include <functional>

#include "core/bus/NGameEvent.h"
#include "engine/base/Object.h"
#include "home/main/PopTypes.h"

class NGameDialogBase;

// The queue of what pops up by itself at home.

namespace PopDialogEvents {

// A moment has come at which things pop up.
struct PopCondition : NGameEventBase<PopCondition> {
    ::PopCondition condition{};
    std::function<void()> onPopCompeletedHandle;  // there is nothing more to show
};

}  // namespace PopDialogEvents

struct CheckPopTipsCondition : NGameEventBase<CheckPopTipsCondition> {};  // something that they waited for is gone

struct PopEnterOrExitCondition : NGameEventBase<PopEnterOrExitCondition> {  // a run begins, or was ended
    PopCondition condition{};
    bool isEnter = false;
};
struct PopDialogsFinish
    : NGameEventBase<PopDialogsFinish> {  // the last run of that moment has ended, and all is closed
    PopCondition condition{};
};

// Something may pop up now. Who owns it calls `trigger` with the dialog that it has opened, or none; or `holdQuene` now
// and `trigger` later. Without an answer the next one has its turn.
struct TryPopDialog : NGameEventBase<TryPopDialog> {
    PopCondition condition{};
    PopEvent eventType{};
    int index = 0;  // in the queue
    std::function<void(Ref<NGameDialogBase>)> trigger;
    std::function<void()> holdQuene;
};
struct PopQueryPrevent : NGameEventBase<PopQueryPrevent> {  // whether the next one is to be passed over
    std::function<void()> prevent;
};

// A level is over, and something wants to move before dialogs come: it calls `retain` now, and `release` in the end.
struct AfterLevelAnimation : NGameEventBaseNoDefaultCreate<AfterLevelAnimation> {
    std::function<void()> retain, release;
};
