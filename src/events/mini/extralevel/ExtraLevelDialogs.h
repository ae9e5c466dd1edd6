#pragma once

#include "events/framework/EventPart.h"
#include "events/framework/NBaseEventStartDialog.h"
#include "events/mini/extralevel/NExtraLevelLogic.h"

class Text;

// A new sketchbook begins.
class NMainExtraLevelStartDialog : public EventPart<NExtraLevelLogic, NBaseEventStartDialog> {
    DESCRIBED(NMainExtraLevelStartDialog, NBaseEventStartDialog)

private:
    void OnClick();
};

// No pencils are left: all of them for gems.
class NMainExtraLevelEnergyDialog : public NGameDialogBase {
    DESCRIBED(NMainExtraLevelEnergyDialog, NGameDialogBase)

private:
    Ref<Text> gemText;

    void OnStart() override;
    void OnClickBuy();
};

class NMainExtraLevelHelpDialog : public NGameDialogBase {
    DESCRIBED(NMainExtraLevelHelpDialog, NGameDialogBase)
};

// The time of the run is over. It leads home.
class NMainExtraLevelTimeOutDialog : public NGameDialogBase {
    DESCRIBED(NMainExtraLevelTimeOutDialog, NGameDialogBase)

private:
    void OnClose() override;
};
