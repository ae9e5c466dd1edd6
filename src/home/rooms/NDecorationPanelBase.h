#pragma once

#include <functional>
#include <optional>

#include "core/bus/NComponentBase.h"
#include "engine/base/Math.h"

class NFurnitureGroupView;
class RectTransform;

// The panels that open beside a place of the room. Its body moves there, with a triangle that points at the place. They
// only report what the player wants; NGameHomeLogic opens them, charges, and closes them.
class NDecorationPanelBase : public NComponentBase {
    DESCRIBED(NDecorationPanelBase, NComponentBase)

public:
    void PlayShowAnimation(std::function<void()> callback = {});
    void PlayHideAnimation(std::function<void()> callback = {});  // hides it when it is over
    bool IsClosing() const { return _isClosing; }
    virtual void onCancel() {}

protected:
    Ref<SceneObject> movable;
    bool _isClosing = false;

private:
    float _closingTimer = 0;
    void OnUpdate() override;
};
