#pragma once

#include "match3/levels/dialogs/NM3StartBaseDialog.h"

// Opens before an extra level.
class NGameExtraStartDialog : public NM3StartBaseDialog {
    DESCRIBED(NGameExtraStartDialog, NM3StartBaseDialog)

private:
    bool MayStart() override;
    void StartLevel(std::vector<ReplaceBooster> boosters, bool isUnLimitEnergy) override;
};

// Opens after a lost extra level, as long as there are pencils to try it again. The board still stands behind it; who
// closes the dialog leaves the level.
class NM3GameExtraRestartDialog : public NGameExtraStartDialog {
    DESCRIBED(NM3GameExtraRestartDialog, NGameExtraStartDialog)

public:
    void Init(NGameMode mode, int id, int index) override;

private:
    Ref<Text> power;  // what the next attempt costs
    void OnClose() override;
};
