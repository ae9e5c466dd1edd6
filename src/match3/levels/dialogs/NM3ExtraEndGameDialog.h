#pragma once

#include "match3/levels/dialogs/NM3EndGameDialog.h"

class NGameEndLoseExtraLevelEnergyTip;

// Asks whether the player really wants to give an extra level up, then tells what that costs.
class NM3ExtraEndGameDialog : public NM3EndGameDialog {
    DESCRIBED(NM3ExtraEndGameDialog, NM3EndGameDialog)

public:
    void Init(LevelPlay runtime) override;
    void OnEnd() override;

private:
    Ref<NGameEndLoseExtraLevelEnergyTip> CloseTip;
};
