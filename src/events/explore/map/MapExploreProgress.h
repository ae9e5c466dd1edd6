#pragma once

#include "core/bus/NComponentBase.h"

class NCountdownLabel;
class NSimpleRewardBubble;
class Slider;
class Text;

// How much of the map the player has seen, with the chest at its end, and how long he still may.
class MapExploreProgress : public NComponentBase {
    DESCRIBED(MapExploreProgress, NComponentBase)

public:
    Routine _Refresh();  // the bar grows; at its end the chest opens

private:
    static constexpr float CompleteExploreWaitTime = 0.8f;
    Ref<Slider> _slrProgress;
    Ref<Text> _txtProgress;
    Ref<NCountdownLabel> timeLeft;
    Ref<NSimpleRewardBubble> _chestBubble;

    void OnStart() override;
    void Show(float percent);
    Routine TakeFinalReward();
    void BtnChestOnClick();
    void BtnGoTo();
};
