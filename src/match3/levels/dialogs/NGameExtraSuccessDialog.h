#pragma once

#include "match3/levels/dialogs/LevelSuccessDialog.h"

// Cheers for a won extra level. Nothing goes off on its board, so it soon makes way for the reward.
class NGameExtraSuccessDialog : public LevelSuccessDialog {
    DESCRIBED(NGameExtraSuccessDialog, LevelSuccessDialog)

public:
    void Show(LevelPlay won, bool canSkip, std::function<void()> onOpened) override;
    void Finish(std::function<void()> onClosed) override;
};
