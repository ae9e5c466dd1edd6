#pragma once

#include "core/bus/NComponentBase.h"

// The spinner above everything while somebody waits for a server or a download. Whoever shows it also hides it:
// it turns until nobody waits any more.
class NMainWaitingDialog : public NComponentBase {
    DESCRIBED(NMainWaitingDialog, NComponentBase)

public:
    static void ShowWaiting(std::string_view tid = {});  // with a text
    static void HideWaiting();
    static bool IsShown() { return waitingDepth > 0; }

private:
    void SetUp(std::string_view tid);

    static int waitingDepth;  // who waits
    static Ref<NMainWaitingDialog> _currentDialog;
    Ref<Component> message;
};
