#pragma once

#include "events/mini/beatlevel/NMainBeatLevelOpenDialog.h"

class NFlowerItem;
class NSimpleRewardBubble;
class ScrollView;

// The flowers that the player waters with his won levels, one for each chest.
class NMainBeatLevelFlowerDialog : public NMainBeatLevelOpenDialog {
    DESCRIBED(NMainBeatLevelFlowerDialog, NMainBeatLevelOpenDialog)

public:
    void Init(bool needPlayLevel) override;

private:
    Ref<NFlowerItem> flowerItem;
    Ref<NSimpleRewardBubble> rewardBubble;
    Ref<ScrollView> scroll;

    std::vector<Ref<NFlowerItem>> flowers;

    void ShareRoom();  // the template has it for four
    void ShowLastFlowers();
    void ShowRewardBubble(int step);
    void OnHelp();
};

// Explains them.
class NMainBeatLevelHelpDialog : public NGameDialogBase {
    DESCRIBED(NMainBeatLevelHelpDialog, NGameDialogBase)

public:
    void Init();

private:
    Ref<Image> seed, flower, chest;
};
