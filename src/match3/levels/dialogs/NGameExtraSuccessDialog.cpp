/*
 * Shows the win of an extra level on top of LevelSuccessDialog, with its own sound and timing.
 * Show opens it, and Finish hands the callback to the base before it starts closing.
 */
#include "match3/levels/dialogs/NGameExtraSuccessDialog.h"

#include "match3/levels/dialogs/SamplePlay.h"
#include "ui/dialogs/DialogSample.h"

DESCRIBE(NGameExtraSuccessDialog) {}

SAMPLE(Game_Extra_Success_Dialog) {
    NUIManager::Instance()->PushDialog<NGameExtraSuccessDialog>(name)->Show(SampleExtraLevel(3), false, {});
}

void NGameExtraSuccessDialog::Show(LevelPlay won, bool, std::function<void()> onOpened) {
    // Skipping is turned off here, whatever the caller asks for.
    LevelSuccessDialog::Show(std::move(won), false, std::move(onOpened));
    PlaySound("m_pass_no_coin");
    Open(3 * timeScale);
}

void NGameExtraSuccessDialog::Finish(std::function<void()> onClosed) {
    LevelSuccessDialog::Finish(std::move(onClosed));
    CloseAndCallback();
}
