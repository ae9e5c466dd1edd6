#pragma once

#include <functional>

#include "core/bus/NComponentBase.h"
#include "engine/animation/ClipPlayer.h"

// The panels that open for a place of the room. They only report what the player wants; NGameHomeLogic opens them,
// charges, and closes them.
class NDecorationPanelBase : public NComponentBase {
    DESCRIBED(NDecorationPanelBase, NComponentBase)

public:
    void PlayShowAnimation(std::function<void()> callback = {});
    void PlayHideAnimation(std::function<void()> callback = {});  // it is gone when that is over
    bool IsClosing() const { return _isClosing; }
    virtual void onCancel() {}

protected:
    Ref<SceneObject> movable;
    bool _isClosing = false;

    void OnUpdate() override;

private:
    NamedClip appearAnimation, disappearAnimation;
    float _closingTimer = 0;

    void Play(const NamedClip& clip, std::function<void()> callback);
};
