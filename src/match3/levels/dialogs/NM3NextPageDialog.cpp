/*
 * Plays its sound on waking and closes itself half a second after it has finished appearing.
 */
#include "match3/levels/dialogs/NM3NextPageDialog.h"

#include "core/time/BehaviourExt.h"
#include "ui/dialogs/DialogSample.h"

DESCRIBE(NM3NextPageDialog) {}

SAMPLE(Game_image_Next_Page_Dialog) { NUIManager::Instance()->PushDialog(name); }

void NM3NextPageDialog::OnWake() { PlaySound("m_next"); }

void NM3NextPageDialog::OnAppearFinished() {
    BehaviourExt::Delay(*this, 0.5f, [this] { CloseDialog(); });
}
