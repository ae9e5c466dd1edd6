#pragma once

#include "ui/dialogs/NGameDialogBase.h"

// The short banner between two pages of a level. It closes itself.
class NM3NextPageDialog : public NGameDialogBase {
    DESCRIBED(NM3NextPageDialog, NGameDialogBase)

private:
    void OnWake() override;
    void OnAppearFinished() override;
};
