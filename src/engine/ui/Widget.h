#pragma once

#include "engine/base/Enum.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Transform.h"

ENUM(Alignment, UpperLeft, UpperCenter, UpperRight, MiddleLeft, MiddleCenter, MiddleRight, LowerLeft, LowerCenter,
     LowerRight)
inline Vector2 PartOf(Alignment alignment) {  // from the lower left
    const int place = static_cast<int>(alignment);
    return {static_cast<float>(place % 3) / 2, 1 - static_cast<float>(place / 3) / 2};
}

// A component of the interface. Its object is a rectangle.
//
// Fields that a template fills are plain. Those that change what a layout needs to know are set with a
// setter; all others may be written at any time and are read when they are drawn or asked for.
class Widget : public Component {
    DESCRIBED(Widget, Component)

public:
    RectTransform& rect() const { return static_cast<RectTransform&>(transform()); }

protected:
    void OnAdded() override;
    void OnFieldsSet() override { MarkLayout(); }
    // Its size, or that of its children, may have to change: layouts around it settle before the next look.
    void MarkLayout();
};
