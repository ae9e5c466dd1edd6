#pragma once

#include "ui/dialogs/NGameDialogBase.h"

// Tells who has won all levels that there are new ones, and leads to them.
class NMainNewLevelOpenDialog : public NGameDialogBase {
    DESCRIBED(NMainNewLevelOpenDialog, NGameDialogBase)

public:
    static constexpr const char* TEMPLATE = "Main_New_Level_Open_Dialog";

private:
    void OnPlay();
};
