#pragma once

#include "tables/MiniEventTables.h"
#include "ui/dialogs/NGameDialogBase.h"

class NBoosterUIItem;
class NChallengeMap;
class NCountdownLabel;
class ScrollView;
class Text;

// One step of a winning streak: so many wins bring these boosters into the next level.
class NMainReduceConstantItem : public NComponentBase {
    DESCRIBED(NMainReduceConstantItem, NComponentBase)

public:
    // `ahead`: so many steps before the player; 0: he stands here.
    void Init(const NTableConstantWin::Entry& step, int ahead);

private:
    Ref<Text> wins;
    std::vector<Ref<NBoosterUIItem>> compBoosters;
    std::vector<Ref<SceneObject>> goPassed, goHere, goLocks;  // what shows behind the player, with him, and before him
};

// What the running winning streak brings, and how far the player has come. Its variants look different, and that is all
// in their templates: balloons, a lawn with planes, a shelf with jars, and a garden through which the player walks.
class NMainConstantWinBaseDialog : public NGameDialogBase {
    DESCRIBED(NMainConstantWinBaseDialog, NGameDialogBase)

public:
    void OnClose() override;

protected:
    bool LetsTipsPop() const override { return true; }

private:
    Ref<Text> title, desc;
    Ref<NCountdownLabel> time;
    std::vector<Ref<NMainReduceConstantItem>> compRewardItems;
    Ref<SceneObject> ready;           // no step is reached yet
    Ref<ScrollView> scrollRect;       // for steps that need more than the width of the dialog
    Ref<NChallengeMap> challengeMap;  // glides behind them

    bool _hasClickPlay = false;

    void OnStart() override;
    void ShowSteps();
    void ScrollTo(int step);
    void OnPlay();
};

// Told of a streak that begins soon, the player sees what all of them bring.
class NMainConstantWinPreNoticeDialog : public NGameDialogBase {
    DESCRIBED(NMainConstantWinPreNoticeDialog, NGameDialogBase)

private:
    Ref<NCountdownLabel> time;
    Ref<NMainReduceConstantItem> step;  // the first of the list

    void OnStart() override;
};
