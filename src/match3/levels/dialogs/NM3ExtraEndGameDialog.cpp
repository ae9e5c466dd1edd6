/*
 * Variant of the give-up dialog for extra levels, which puts the reminder of CloseTip in front of
 * the shared exit in the base class.
 */
#include "match3/levels/dialogs/NM3ExtraEndGameDialog.h"

#include "core/time/BehaviourExt.h"
#include "engine/template/TemplateType.h"
#include "match3/levels/dialogs/LevelTitle.h"
#include "match3/levels/dialogs/NGameEndLoseExtraLevelEnergyTip.h"
#include "match3/levels/dialogs/SamplePlay.h"
#include "ui/dialogs/DialogSample.h"

DESCRIBE(NM3ExtraEndGameDialog) { FIELD(CloseTip); }

SAMPLE(Game_Extra_End_Confirm_Dialog) {
    NUIManager::Instance()->PushDialog<NM3ExtraEndGameDialog>(name)->Init(SampleExtraLevel(3));
}
SAMPLE(Game_Extra_End_Confirm_Dialog, give up) {
    const auto dialog = NUIManager::Instance()->PushDialog<NM3ExtraEndGameDialog>(name);
    dialog->Init(SampleExtraLevel(3));
    BehaviourExt::Delay(*dialog, 1, [dialog] { dialog->OnEnd(); });
}

// Doesn't call the base Init, so there is no heart price, no energy listener and no reprompt to
// hold up the base OnEnd.
void NM3ExtraEndGameDialog::Init(LevelPlay runtime) {
    _runtime = std::move(runtime);
    title->Show(0, "TID_UI_END_GAME_CONFIRM");
    UpdateTarget();
}

void NM3ExtraEndGameDialog::OnEnd() {
    // When Remind returns true the press ends here and the dialog stays open.
    if (!CloseTip->Remind()) NM3EndGameDialog::OnEnd();
}
