#pragma once

#include "match3/levels/streak/NGameConstantWinBaseDialog.h"

// The usual streak: up to three boosters come out of one place. So does the streak that looks different.
class NGameConstantWinDialog : public NGameConstantWinBaseDialog {
    DESCRIBED(NGameConstantWinDialog, NGameConstantWinBaseDialog)

private:
    std::vector<Ref<Image>> boosters;
    std::vector<Ref<SceneObject>> balls;  // one for each length of the streak, and for all longer ones

    void InitBoosters() override;
    float ShowBoosters() override;
};

// A streak that falls back step by step: all its boosters are seen, also those that are not reached yet.
class NGameReduceConstantDialog : public NGameConstantWinBaseDialog {
    DESCRIBED(NGameReduceConstantDialog, NGameConstantWinBaseDialog)

private:
    std::vector<Ref<Image>> boosterFakeSprites, boosterSprites;  // the latter fly
    std::vector<Ref<SceneObject>> goLocks;

    void InitBoosters() override;
};

// The same, with as many boosters as the player has won.
class NGameReduceSpecialConstantDialog : public NGameConstantWinBaseDialog {
    DESCRIBED(NGameReduceSpecialConstantDialog, NGameConstantWinBaseDialog)

private:
    std::vector<Ref<Image>> goItems;

    void InitBoosters() override;
};

// Planes clear cells before the level begins. They start from the picture of the step.
class NGameConstantWinPreClearDialog : public NGameConstantWinBaseDialog {
    DESCRIBED(NGameConstantWinPreClearDialog, NGameConstantWinBaseDialog)

private:
    std::vector<Ref<SceneObject>> Boosters;

    void InitBoosters() override;
    float ShowBoosters() override { return boosterWait; }
};

// The one of six steps: up to six boosters jump out of a jar, and it closes with the last one that lands.
class NGameCommon6ConstantDialog : public NGameConstantWinBaseDialog {
    DESCRIBED(NGameCommon6ConstantDialog, NGameConstantWinBaseDialog)

public:
    void CloseConstantWinDialog() override;

private:
    Ref<Image> jar;
    std::string jarPicture;           // "{0}" stands for the number of boosters in it
    std::vector<Ref<Image>> goItems;  // its boosters
    int _boosterReplaceCount = 0;     // that have not landed yet

    void InitBoosters() override;
    float Duration() const override { return 5.65f; }
    float ShowBoosters() override;
};
