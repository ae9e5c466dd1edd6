/*
 * Ties the quit dialog's two answers to their handlers: yes sends GameQuit and leaves the dialog
 * open, no just closes it.
 */
#include "runtime/GameEvents.h"
#include "ui/dialogs/DialogSample.h"

// Asks whether the player really wants to leave.
class NMainAndroidQuitDialog : public NGameDialogBase {
    DESCRIBED(NMainAndroidQuitDialog, NGameDialogBase)

private:
    void OnYes() { Send<GameQuit>(); }
    void OnNo() { CloseDialog(); }
};

DESCRIBE(NMainAndroidQuitDialog) {
    HANDLER(OnYes);
    HANDLER(OnNo);
}
SAMPLE(Main_Android_Quit_Dialog) { NUIManager::Instance()->PushDialog(name); }
