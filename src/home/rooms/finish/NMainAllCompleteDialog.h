#pragma once

#include <functional>

#include "tables/HomeTables.h"
#include "ui/dialogs/NGameDialogBase.h"

// Tells that all rooms there are have been furnished, or, after that, that a newer version has brought more.
class NMainAllCompleteDialog : public NGameDialogBase {
    DESCRIBED(NMainAllCompleteDialog, NGameDialogBase)

public:
    std::function<void()> closeCallback;  // after its button

    // None when it can't be opened; the second one also while what the new rooms need is still to come.
    static Ref<NMainAllCompleteDialog> ShowForRoomAllFinish();
    static Ref<NMainAllCompleteDialog> ShowForRoomAllFinishAndGo();
    static bool IsReadyAfter(TableRow<NTableRoom> before);  // `before`: the newest room of the last version

private:
    std::function<void()> onOk;

    static Ref<NMainAllCompleteDialog> Open(const char* name, const char* caller);
    void InitForRoomAllFinish();
    void InitForRoomAllFinishAndGo();
    void OnClickOk();
};
