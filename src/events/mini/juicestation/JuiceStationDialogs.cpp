/*
 * Holds the behaviour of the juice station's small dialogs and the samples that open them. The
 * start dialog leads into the next level. The tip dialog is told by Init whether there is enough
 * fruit, shows the matching half, and on OK leads either to the station's main dialog or to the
 * next level.
 */
#include "events/mini/juicestation/JuiceStationDialogs.h"

#include "engine/template/TemplateType.h"
#include "match3/levels/LevelEvents.h"
#include "runtime/NGameRuntime.h"
#include "ui/dialogs/DialogSample.h"
#include "userdata/NUserData.h"

DESCRIBE(NMainJuiceStationOpenDialog) { HANDLER(OnClickStartGame); }
DESCRIBE(NMainJuiceStationFinishDialog) {}
DESCRIBE(NMainJuiceStationHelpDialog) {}
DESCRIBE(NMainJuiceStationPointTipDialog) {
    FIELD(GoEnough);
    FIELD(GoNotEnough);
    HANDLER(OnClickOk);
}

SAMPLE(Main_Juice_Station_Open_Dialog) { OpenEventSample<NJuiceStationLogic>(name); }
SAMPLE(Main_Juice_Station_Finish_Dialog) { OpenEventSample<NJuiceStationLogic>(name); }
SAMPLE(Main_Juice_Station_Help_Dialog) { OpenEventSample<NJuiceStationLogic>(name); }
static void OpenTip(bool isEnough) {
    auto& logic = *NGameRuntime::GetLogic<NJuiceStationLogic>();
    logic.BeginSample();
    logic.OpenPointTipDialog(isEnough);
}
SAMPLE(Main_Juice_Station_Point_Tip_Dialog) { OpenTip(true); }
SAMPLE(Main_Juice_Station_Point_Tip_Dialog, empty) { OpenTip(false); }

void NMainJuiceStationOpenDialog::OnClickStartGame() { NUIManager::Instance()->PopDialog(this, &PlayNextLevel); }

void NMainJuiceStationPointTipDialog::Init(bool isPointEnough) {
    isEnough = isPointEnough;
    GoEnough->SetActive(isEnough);
    GoNotEnough->SetActive(!isEnough);
}

void NMainJuiceStationPointTipDialog::OnClickOk() {
    // The flag is copied because this runs as the dialog is popped, when its members may be gone.
    // An open stand is closed before the level starts.
    NUIManager::Instance()->PopDialog(this, [isEnough = isEnough] {
        if (isEnough) return Logic().OpenMainDialog();
        if (const auto stand = NUIManager::Instance()->FindDialogByName("Main_Juice_Station_Dialog")) stand->OnClose();
        PlayNextLevel();
    });
}
