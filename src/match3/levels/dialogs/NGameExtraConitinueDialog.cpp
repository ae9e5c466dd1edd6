/*
 * Offers to go on when an extra level has no moves left, and puts a warning before giving up. Init
 * fills the base dialog first, then sets the title and the button.
 */
#include "match3/levels/dialogs/NGameExtraConitinueDialog.h"

#include "engine/template/TemplateType.h"
#include "match3/levels/dialogs/LevelTitle.h"
#include "match3/levels/dialogs/NGameEndLoseExtraLevelEnergyTip.h"
#include "match3/levels/dialogs/SamplePlay.h"
#include "ui/dialogs/DialogSample.h"

DESCRIBE(NGameExtraConitinueDialog) { FIELD(CloseTip); }

SAMPLE(Game_Extra_Continue_Dialog) {
    NUIManager::Instance()->PushDialog<NGameExtraConitinueDialog>(name)->Init(SampleExtraLevel(3), [] {});
}
// Closes once, which brings up the tip and leaves the dialog open.
SAMPLE(Game_Extra_Continue_Dialog, give up) {
    const auto dialog = NUIManager::Instance()->PushDialog<NGameExtraConitinueDialog>(name);
    dialog->Init(SampleExtraLevel(3), [] {});
    dialog->OnClose();
}

void NGameExtraConitinueDialog::Init(LevelPlay runtime, std::function<void()> exit) {
    NM3ContinueBaseDialog::Init(std::move(runtime), std::move(exit));
    title->Show(0, "TID_CODE_NO_MORE_STEP");
    InitContinueButton();
}

void NGameExtraConitinueDialog::OnClose() {
    // The first call only shows the tip. The base closes the dialog on a later one, when Remind
    // returns false.
    if (!CloseTip->Remind()) NM3GameContinueDialog::OnClose();
}
