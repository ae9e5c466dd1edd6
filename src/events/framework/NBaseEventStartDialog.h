#pragma once

#include "ui/dialogs/NGameDialogBase.h"

class NCountdownLabel;

// The dialog with which a run of a timed event begins. Once it was shown the event's button comes in.
class NBaseEventStartDialog : public NGameDialogBase {
    DESCRIBED(NBaseEventStartDialog, NGameDialogBase)

protected:
    virtual std::string ActivityTag() const = 0;  // TYPE in the event table
    void OnStart() override;
    void RecordEventStartDialogPopup();

private:
    Ref<NCountdownLabel> timeLeft;  // with one it closes when the run ends
};
