#pragma once

#include "match3/levels/dialogs/NM3ContinueBaseDialog.h"

class LevelTitle;
class NBoosterTargetMoreStep;
class NEraseRuntimeData;
class IContinuePackage;
class Reprompt;

// The moves of a main, master or elite level are used up: what is still missing, and more moves for gems, for a video,
// or for a booster that the player has.
class NM3GameContinueDialog : public NM3ContinueBaseDialog {
    DESCRIBED(NM3GameContinueDialog, NM3ContinueBaseDialog)

public:
    void Init(LevelPlay runtime, std::function<void()> exit) override;
    void OnClose() override;
    Ref<Reprompt> ChangeReprompt(int confirmId);  // for developers

    // The first time in a play, a player who has the booster for more moves is offered nothing else.
    static bool OnlyDisplayBoosterMoreStep(const NEraseRuntimeData& play);

protected:
    void InitContinueButton();

    Ref<LevelTitle> title;

private:
    Ref<Text> targetUncollectedDesc;
    Ref<Text> desc;   // what he would lose, or keep
    Ref<Text> power;  // the moves that a stage of the weekly challenge has cost

    // What he gets.
    Ref<Image> move;
    Ref<SceneObject> time;
    Ref<Text> amount;

    // How he pays for it.
    Ref<SceneObject> commonButtonRoot, boosterButtonRoot;
    Ref<NBoosterTargetMoreStep> moreStepFlySrc;  // how many of the booster he has
    Ref<SceneObject> videoGo, giveUp;
    Ref<Text> videoRemain;

    Ref<SceneObject> packageRegionParentTrans;
    Ref<SceneObject> biscuit;  // begs where no offer does
    Ref<IContinuePackage> showPackageRegion;

    bool useBoosterMoreStep = false;
    Ref<Reprompt> reprompt;  // what else he would lose; none for nothing

    void OnWake() override;
    void InitDescription(int hardness);
    void FlyMoreStep();
    void InitShowPackageRegion();
    bool Pay() override;
    void PurchaseCallback() override;
    int WatchVideoRemain() const;
    void OnContinueWithVideo();
};
