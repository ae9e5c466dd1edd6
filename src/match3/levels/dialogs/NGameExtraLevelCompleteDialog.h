#pragma once

#include "match3/levels/dialogs/StageCompleteDialog.h"

// The gems of a won extra level.
class NGameExtraLevelCompleteDialog : public StageCompleteDialog {
    DESCRIBED(NGameExtraLevelCompleteDialog, StageCompleteDialog)

public:
    void Init(LevelPlay runtime, int gemCount, std::function<void()> callback);
};
