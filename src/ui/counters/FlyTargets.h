#pragma once

#include <functional>

#include "match3/model/Vocabulary.h"
#include "ui/counters/NUserResourceTarget.h"

class ControlGroup;
class Image;
class Text;

// Where things without a counter fly to.

class NPlayerIconTarget : public NUserResourceTarget {  // avatars and their frames
    DESCRIBED(NPlayerIconTarget, NUserResourceTarget)
};
class NFurnitureTarget : public NUserResourceTarget {  // furniture, and groups of it
    DESCRIBED(NFurnitureTarget, NUserResourceTarget)
};
class NPetEnterRoomTarget : public NUserResourceTarget {  // the pet's coins, while no label counts them
    DESCRIBED(NPetEnterRoomTarget, NUserResourceTarget)
};
class NBoosterTarget : public NUserResourceTarget {
    DESCRIBED(NBoosterTarget, NUserResourceTarget)
};

// The daily quests: their button, or what closes their dialog while that is open.
class NDailyQuestNotificationTarget : public NUserResourceTarget {
    DESCRIBED(NDailyQuestNotificationTarget, NUserResourceTarget)

public:
    Ref<SceneObject> GetFlyTarget() override;

private:
    Ref<SceneObject> closeBtn, taskBtn;
};

// One kind of booster, with its number.
class NBoosterTarget2 : public NBoosterTarget {
    DESCRIBED(NBoosterTarget2, NBoosterTarget)

public:
    const std::string& BoosterId() const { return boosterId; }
    // Below 0: as many as the player has. `modify` may show another number.
    void Sync(int count = -1, const std::function<int(int)>& modify = {});

protected:
    std::string boosterId;
    void OnWake() override;

private:
    Ref<Text> txtCount;
    bool syncOnWake = false;
};

// More moves, or more time, for a level.
class NBoosterTargetMoreStep : public NBoosterTarget2 {
    DESCRIBED(NBoosterTargetMoreStep, NBoosterTarget2)

public:
    static constexpr int MoreStepAdd5 = 5, MoreStepAdd15 = 15;
    void Init(NMapMode mode, int moreStep);
    static void SetMoreSprite(int moreStep, Image& target);  // below 0: as many as the player can buy
    static int ConfigRestoreStepNum();

private:
    Ref<ControlGroup> stepMore, timeMore;
    bool useItemIcon = false;

    void OnWake() override;
    void InitIconWithItemConfig();
};
