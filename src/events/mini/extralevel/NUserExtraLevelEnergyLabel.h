#pragma once

#include "core/time/NTimerManager.h"
#include "ui/counters/NUserResourceTarget.h"

class NSimpleRewardBubble;
class Text;

// The pencils for extra levels, each in its place: Templates/extra_level_energy.xml of the event. When none is left it
// tells when all of them are back.
class NUserExtraLevelEnergyLabel : public NUserResourceTarget {
    DESCRIBED(NUserExtraLevelEnergyLabel, NUserResourceTarget)

public:
    ItemType GetItemType() const { return ItemType::EXTRA_LEVEL_ENERGY; }

private:
    static constexpr int bubbleIndex = 1;

    Ref<SceneObject> timeObj, plusObj;        // while none is left
    std::vector<Ref<SceneObject>> noEnergys;  // the empty places
    Ref<Text> timeText;
    Ref<NSimpleRewardBubble> bubbleObj;
    Ref<LoopedCallback> _loopedCallback;
    bool _syncPause = false;  // the next change is not shown

    void OnStart() override;
    void OnDestroyed() override { StopSchedule(); }
    void UpdateUi();
    void SetNoEnergy(int curEnergy);
    void UpdateCountDownUi();
    void StopSchedule();
    void OnClicked();
};

// Where pencils fly to.
class NUserExtraLevelEnergyTarget : public NUserResourceTarget {
    DESCRIBED(NUserExtraLevelEnergyTarget, NUserResourceTarget)
};
