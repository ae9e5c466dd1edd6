#pragma once

#include "match3/levels/dialogs/NM3StartBaseDialog.h"

// Opens after a lost level, to try it again. The board still stands behind it; who closes the dialog leaves the level.
class NM3GameRestartDialog : public NM3StartBaseDialog {
    DESCRIBED(NM3GameRestartDialog, NM3StartBaseDialog)

public:
    void Init(NGameMode mode, int id, int index) override;

private:
    Ref<SceneObject> energyBar;
    Ref<Text> power;  // what the next attempt costs
    Ref<Image> heart;

    void ShowCost();
    void OnEnergyOut() override;
    void OnClose() override;
    void OnLoseTop() override;
    void OnBecomeTop(bool fromPush) override;
    void OnDisappearFinished() override;
};
