#pragma once

#include "match3/levels/dialogs/NM3EndGameDialog.h"

class Selectable;

// Giving up a stage of the weekly challenge costs the moves that were used in it, or gems.
class NM3WeeklyEndConfirmDialog : public NM3EndGameDialog {
    DESCRIBED(NM3WeeklyEndConfirmDialog, NM3EndGameDialog)

public:
    void Init(LevelPlay runtime) override;
    void OnEnd() override;
    void OnBuy();
    // What still falls may win the stage: moves are bought back only while the board waits for the next one.
    static bool CanKeepMoves();

private:
    void OnUpdate() override;
    Ref<Selectable> keep;
    Ref<Text> moveUsed, gemCost;
};
