#pragma once

#include "match3/levels/dialogs/NM3StartBaseDialog.h"

class NChallengeStepLabel;

// A stage of the weekly challenge begins anew: the moves that were used in it fly back to the stock. The board still
// stands behind it; who closes the dialog leaves the stage.
class NM3WeeklyRestartDialog : public NM3StartBaseDialog {
    DESCRIBED(NM3WeeklyRestartDialog, NM3StartBaseDialog)

public:
    void Init(NGameMode mode, int id, int index) override;

private:
    Ref<NChallengeStepLabel> move;
    Ref<Transform> startPos;
    double initTime = 0;
    bool isLeaving = false;

    bool MayStart() override;
    void StartLevel(std::vector<ReplaceBooster> boosters, bool isUnLimitEnergy) override;
    void OnClose() override;
};
