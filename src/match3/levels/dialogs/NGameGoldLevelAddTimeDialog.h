#pragma once

#include "match3/levels/dialogs/NM3ContinueBaseDialog.h"

class LevelTitle;

// The time of a level is up: more of it for gems.
class NGameGoldLevelAddTimeDialog : public NM3ContinueBaseDialog {
    DESCRIBED(NGameGoldLevelAddTimeDialog, NM3ContinueBaseDialog)

public:
    void Init(LevelPlay runtime, std::function<void()> exit) override;

private:
    Ref<LevelTitle> title;
    Ref<Text> desc;     // what happens without
    Ref<Text> amount;   // how much more
    Ref<Text> goldMul;  // the factor of the coins
    Ref<Text> giveUp;
};
