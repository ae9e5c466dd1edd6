#pragma once

#include "match3/levels/dialogs/NM3EndGameDialog.h"

// Giving up a stage of the weekly challenge costs the moves that were used in it, or gems.
class NM3WeeklyEndConfirmDialog : public NM3EndGameDialog {
    DESCRIBED(NM3WeeklyEndConfirmDialog, NM3EndGameDialog)

public:
    void Init(LevelPlay runtime) override;
    void OnEnd() override;
    void OnBuy();

private:
    Ref<Text> moveUsed, gemCost;
};
