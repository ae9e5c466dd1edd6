#pragma once

#include <vector>

#include "engine/base/Math.h"
#include "ui/dialogs/NGameDialogBase.h"

class ActivityChest;
class Image;
class NSimpleRewardItem;
class RewardRow;
class Slider;
class Text;

// One day of the round: its shutters are open once it has come, and its present hangs there until it is taken.
class NLoginCycleRewardItem : public NComponentBase {
    DESCRIBED(NLoginCycleRewardItem, NComponentBase)

public:
    void Init(int id);
    void SetForGotState();
    Vector3 GetRewardPos() const;

private:
    Ref<SceneObject> shuttersOpen, shuttersClosed, specialObj, completeObj;
    Ref<Image> iconImg;
    Ref<NSimpleRewardItem> reward;
    Ref<Text> titleLabel;
    Color plainColor;  // of the title; that of today is white on green
    int _id = 0;

    void UpdateRewardState();
    void Show(bool isOpen, bool isToday, bool isTaken);
};

// The presents for eight days with a log-in, and the chests for many such days. A day that has been counted since the
// player was here last flies to their bar.
class NLoginCycleRewardDialog : public NGameDialogBase {
    DESCRIBED(NLoginCycleRewardDialog, NGameDialogBase)

public:
    void Init();

private:
    std::vector<Ref<NLoginCycleRewardItem>> items;
    std::vector<Ref<ActivityChest>> chestItems;  // none once all were taken
    Ref<Slider> progress;
    Ref<SceneObject> fx, nextRoot;
    Ref<Text> buttonText, nextText;
    Ref<RewardRow> nextRewards;
    bool isAnimating = false;

    void InitCumulativeReward(int days);
    void ShowNextChest(int days);
    void Grow();
    void OnComfirm();
    void Claim();
};

// The way to it on the main screen.
class N8DayLoginCycleReward : public NComponentBase {
    DESCRIBED(N8DayLoginCycleReward, NComponentBase)

private:
    void OnLoginCycleReward();
};
