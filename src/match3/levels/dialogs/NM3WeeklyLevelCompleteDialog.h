#pragma once

#include "match3/levels/dialogs/StageCompleteDialog.h"

// The tickets of a won stage of the weekly challenge.
class NM3WeeklyLevelCompleteDialog : public StageCompleteDialog {
    DESCRIBED(NM3WeeklyLevelCompleteDialog, StageCompleteDialog)

public:
    void Init(LevelPlay runtime, std::function<void()> callback);
};
