/*
 * Closes the dialog when the play button is tapped, and only then starts the next level.
 */
#include "match3/levels/dialogs/NMainNewLevelOpenDialog.h"

#include "match3/levels/LevelEvents.h"
#include "ui/dialogs/DialogSample.h"
#include "userdata/NUserData.h"

DESCRIBE(NMainNewLevelOpenDialog) { HANDLER(OnPlay); }

SAMPLE(Main_New_Level_Open_Dialog) { NUIManager::Instance()->PushDialog(name); }

void NMainNewLevelOpenDialog::OnPlay() {
    CloseDialog();
    PlayNextLevel();
}
