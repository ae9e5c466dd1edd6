#pragma once

#include <optional>

#include "core/bus/NComponentBase.h"
#include "engine/animation/Tween.h"
#include "engine/base/Math.h"

class NEraseRuntimeData;
class Text;

// The moves or the time that are left. It warns when they run out, and counts up when some are added.
class LimitLabel : public NComponentBase {
    DESCRIBED(LimitLabel, NComponentBase)

public:
    void Init(const NEraseRuntimeData& play);  // a page begins
    void MoveChanged();
    void EndWarning();
    void SetTimeScale(float timeScale);  // the warning keeps its pace
    Vector3 NumberPosition() const;

private:
    Ref<Text> title, number;
    Ref<SceneObject> unLimitFlag;                   // instead of the number
    std::vector<Ref<SceneObject>> limitLabelBgArr;  // while it warns
    Ref<SceneObject> fxMove;                        // of added moves

    const NEraseRuntimeData* play = nullptr;
    int currentMove = 0;                // shown
    bool playedLimitAni = false;        // the warning has begun
    std::optional<Tween> runMoveTween;  // while it counts
    int countTo = 0;

    int Left() const;
    void CountTo(int left);
    void StopCounting();
    void SetMoveText(int value);
    void Warn(bool isLow);
};
