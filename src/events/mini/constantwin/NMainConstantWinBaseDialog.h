#pragma once

#include "ui/dialogs/NGameDialogBase.h"

class NBoosterUIItem;
class NCountdownLabel;
class Text;

// One step of a winning streak: so many wins bring these boosters into the next level.
class NMainReduceConstantItem : public NComponentBase {
    DESCRIBED(NMainReduceConstantItem, NComponentBase)

public:
    void Init(int step, bool isReached, bool isCurrent);

private:
    Ref<Text> wins;
    std::vector<Ref<NBoosterUIItem>> compBoosters;
    Ref<SceneObject> goEffect;  // this far the player has come
};

// What the running winning streak brings, and how far the player has come. All variants of the event share it: they
// differ in their steps, their title and how a lost level counts, which their description tells.
class NMainConstantWinBaseDialog : public NGameDialogBase {
    DESCRIBED(NMainConstantWinBaseDialog, NGameDialogBase)

public:
    void OnClose() override;

protected:
    void OnDisappearFinished() override;

private:
    Ref<Text> title, desc;
    Ref<NCountdownLabel> time;
    std::vector<Ref<NMainReduceConstantItem>> compRewardItems;

    bool _hasClickPlay = false;

    void OnStart() override;
    void OnPlay();
};
