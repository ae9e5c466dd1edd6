#pragma once

#include <optional>
#include <string>

#include "core/bus/NComponentBase.h"
#include "engine/animation/Tween.h"
#include "engine/base/Math.h"
#include "userdata/ItemType.h"

class ParticleSystem;

// Marks the place to which rewards of one kind fly, and shows how they arrive and how they are spent. Each kind has a
// class of its own; FindResLabel knows which.
class NUserResourceTarget : public NComponentBase {
    DESCRIBED(NUserResourceTarget, NComponentBase)

public:
    virtual Ref<SceneObject> GetFlyTarget();  // the exact place: `flyTarget`, or its own object
    virtual void PlayAddEffect(const Vector3& pos);
    virtual void PlayDecreaseEffect(ItemType itemType, const std::string& typeParam);
    bool IsTarget() const { return isTarget; }

protected:
    Ref<SceneObject> flyTarget;
    bool isTarget = true;

private:
    Ref<ParticleSystem> _addEffect;
    Ref<SceneObject> _decreaseEffect;
    int _hitCount = 0, _decreaseCount = 0;  // of the effects that have begun
    std::optional<Tween> swelling;
    Vector3 size;  // of its picture, at rest

    void Swell();
};
