#pragma once

#include <functional>
#include <optional>

#include "core/bus/NComponentBase.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/base/Math.h"

class NFurnitureGroupView;
class RectTransform;

// The panels that open beside a place of the room. Their body moves there, with a triangle that points at the place.
// They only report what the player wants; NGameHomeLogic opens them, charges, and closes them.
class NDecorationPanelBase : public NComponentBase {
    DESCRIBED(NDecorationPanelBase, NComponentBase)

public:
    void PlayShowAnimation(std::function<void()> callback = {});
    void PlayHideAnimation(std::function<void()> callback = {});  // it is gone when that is over
    bool IsClosing() const { return _isClosing; }
    virtual void onCancel() {}

protected:
    using Triangle = Ref<SceneObject>;

    Ref<SceneObject> movable;
    bool _isClosing = false;

    // Puts the body below or above the place, and the triangle on the side of the place. `furViewRect`: where its
    // furniture is, if that is what the body stands beside.
    void InitPositionTopBottom(const NFurnitureGroupView& view, Triangle topTriangle, Triangle bottomTriangle,
                               Ref<SceneObject> panelTransform, std::optional<Rect>& furViewRect);
    // Where it would be now. `viewMovableRect` is remembered from the first time.
    Vector2 RecalcPos(const NFurnitureGroupView& view, Triangle topTriangle, Triangle bottomTriangle,
                      std::optional<Rect>& viewMovableRect);
    Rect VisibleArea() const;  // in its own space, like the places below
    Vector2 BodySize() const;
    Rect PlaceOf(const NFurnitureGroupView& view, std::optional<Rect>& furViewRect) const;
    void MoveBody(Vector2 at) const;

    void OnUpdate() override;

private:
    struct Spot {
        float x, y;
        bool isBelow;
    };
    Spot FindSpot(Rect place) const;
    float WithinScreen(float x) const;

    NamedClip appearAnimation, disappearAnimation;
    float _closingTimer = 0;

    void Play(const NamedClip& clip, std::function<void()> callback);
};
