#pragma once

#include "match3/levels/dialogs/NM3ContinueBaseDialog.h"

class LevelTitle;
class NBoosterUIItem;

// What a player would lose with his winning streak: the step that he has reached, and what it brings.
class StreakAtStake : public NComponentBase {
    DESCRIBED(StreakAtStake, NComponentBase)

    std::vector<Ref<SceneObject>> constantWinFlags;  // by step; the last one also for further ones
    std::vector<Ref<NBoosterUIItem>> constantWinbooster;

    void OnStart() override;
};

// The moves are used up, and the streak with them, unless he goes on.
class NGameConstantWinFailDialog : public NM3ContinueBaseDialog {
    DESCRIBED(NGameConstantWinFailDialog, NM3ContinueBaseDialog)

public:
    void Init(LevelPlay runtime, std::function<void()> exit) override;

private:
    Ref<LevelTitle> title;
    Ref<Text> power;  // the hearts that a lost level costs
};

// Giving the level up ends the streak.
class NGameConstantWinQuitDialog : public NGameDialogBase {
    DESCRIBED(NGameConstantWinQuitDialog, NGameDialogBase)

    Ref<LevelTitle> title;

    void OnStart() override;
    void OnGiveUp();
    void OnPlay() { OnClose(); }
};
