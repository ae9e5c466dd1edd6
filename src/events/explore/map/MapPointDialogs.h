#pragma once

#include <functional>

#include "ui/dialogs/NGameDialogBase.h"

class Image;
class NCountdownLabel;
class NSimpleRewardBubble;
class NSimpleRewardItem;
class Slider;
class Text;

// What a target for points brings: the thing itself, or a chest if there are several. A tap tells what is in it.
class NMapScoreRewradItem : public NComponentBase {
    DESCRIBED(NMapScoreRewradItem, NComponentBase)

public:
    void Init(int chestId);
    void ShowIn(NSimpleRewardBubble& bubble) const;

private:
    Ref<NSimpleRewardItem> reward;
    Ref<Image> chestIcon;
    int chest = -1;
};

// A round for points: how far the player is, what comes next, and the best of its prizes.
class NMainMapExplorePointTaskDialog : public NGameDialogBase {
    DESCRIBED(NMainMapExplorePointTaskDialog, NGameDialogBase)

public:
    // `firstOpen`: it announces the round; then its button comes, and the map goes on.
    void Init(bool firstOpen, std::function<void()> handle);

private:
    Ref<Text> txtProgress;
    Ref<Slider> bgProgress;
    Ref<NCountdownLabel> countDown;
    Ref<NMapScoreRewradItem> rewardItem, bigRewardItem;
    Ref<NSimpleRewardBubble> bubble;

    void OnStart() override;
    void OnClickChest() { rewardItem->ShowIn(*bubble); }
    void OnClickBigChest() { bigRewardItem->ShowIn(*bubble); }
};
