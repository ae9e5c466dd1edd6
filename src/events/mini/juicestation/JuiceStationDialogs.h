#pragma once

#include "events/framework/EventPart.h"
#include "events/framework/NBaseEventStartDialog.h"
#include "events/mini/juicestation/NJuiceStationLogic.h"

// The juice stand opens.
class NMainJuiceStationOpenDialog : public EventPart<NJuiceStationLogic, NBaseEventStartDialog> {
    DESCRIBED(NMainJuiceStationOpenDialog, NBaseEventStartDialog)

private:
    void OnClickStartGame();
};

// All orders are filled.
class NMainJuiceStationFinishDialog : public NGameDialogBase {
    DESCRIBED(NMainJuiceStationFinishDialog, NGameDialogBase)
};

class NMainJuiceStationHelpDialog : public NGameDialogBase {
    DESCRIBED(NMainJuiceStationHelpDialog, NGameDialogBase)
};

// There is no room for more fruit, and the player should make juice; or too little, and he should win levels.
class NMainJuiceStationPointTipDialog : public EventPart<NJuiceStationLogic, NGameDialogBase> {
    DESCRIBED(NMainJuiceStationPointTipDialog, NGameDialogBase)

public:
    void Init(bool isPointEnough);

private:
    Ref<SceneObject> GoEnough, GoNotEnough;
    bool isEnough = false;

    void OnClickOk();
};
