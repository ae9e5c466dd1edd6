#pragma once

#include "match3/levels/dialogs/NM3GameContinueDialog.h"

class NGameEndLoseExtraLevelEnergyTip;

// The moves of an extra level are used up. Who gives up first hears what that costs him.
class NGameExtraConitinueDialog : public NM3GameContinueDialog {
    DESCRIBED(NGameExtraConitinueDialog, NM3GameContinueDialog)

public:
    void Init(LevelPlay runtime, std::function<void()> exit) override;
    void OnClose() override;

private:
    Ref<NGameEndLoseExtraLevelEnergyTip> CloseTip;
};
