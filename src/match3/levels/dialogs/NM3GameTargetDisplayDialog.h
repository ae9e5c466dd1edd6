#pragma once

#include "match3/levels/LevelEvents.h"
#include "match3/levels/dialogs/M3Target.h"
#include "ui/dialogs/NGameDialogBase.h"

class SkeletonImage;

// Tells what a coin level is about, and lets the player multiply its coins for gems. Without that offer it closes by
// itself.
class NM3GameTargetDisplayDialog : public NGameDialogBase {
    DESCRIBED(NM3GameTargetDisplayDialog, NGameDialogBase)

public:
    void Init(LevelPlay play, bool isEditor, std::function<void()> callback);  // which comes once, when it is closed
    static void OnCommonCloseAction();  // the music comes back, also where no such dialog was shown

    void OnClickX1();  // the coins as they are
    void OnClose() override;

private:
    std::vector<Ref<M3Target>> targets;
    Ref<SceneObject> normalLevelRoot, coinLevelRoot;
    Ref<SceneObject> gemIcon;            // the offer
    std::vector<Ref<SceneObject>> btnX;  // as it is, twice, three times
    std::vector<Ref<Text>> gemText;      // what the latter cost
    Ref<Text> coinDescText;
    Ref<Image> CoinImg;
    Ref<SkeletonImage> portraitAnimation;

    bool isEditor = false, autoContinue = true;
    std::function<void()> callback;

    void OnWake() override { SetIgnoreMask(true); }
    void OnAppearFinished() override;
    void ShowCoins(const NEraseRuntimeData& play);
    void ShowGoals(const NEraseRuntimeData& play);
    void OnClickX2() { Multiply(0, "coin_level_x2"); }
    void OnClickX3() { Multiply(1, "coin_level_x3"); }
    void Multiply(int offer, const char* slot);
    void Choose(int factor);
};
