#pragma once

#include <vector>

#include "events/framework/IEventButtonTimer.h"
#include "ui/dialogs/NGameDialogBase.h"

class RewardRow;
class Text;

// The present of one day: it can be taken on that day alone.
class NWeekendRewardItem : public NComponentBase {
    DESCRIBED(NWeekendRewardItem, NComponentBase)

public:
    NESTED_ENUM(itemState, waiting, canCollect, collected, outTime)
    void Init(int day);

private:
    Ref<RewardRow> rewards;
    Ref<SceneObject> ready, buttonCollect, buttonCollected, imageExpired, timeRoot;
    Ref<Text> timeTillGetReward;
    int index = 0;

    itemState State() const;
    void UpdateRewardState();
    void OnButton();
};

class NWeekendRewardDialog : public NGameDialogBase {
    DESCRIBED(NWeekendRewardDialog, NGameDialogBase)

private:
    std::vector<Ref<NWeekendRewardItem>> rewardItems;
    void OnStart() override;
};

// The way to it on the main screen. It shakes while today's present waits.
class NWeekendRewardButton : public NComponentBase, public IEventButtonTimer {
    DESCRIBED(NWeekendRewardButton, NComponentBase)

public:
    int TimerCountdown() const override;
    std::string TimerActivityTag() const override;

private:
    Ref<Text> TxtTime;

    void OnStart() override;
    void Refresh();
    void OnWeekendReward();
};
