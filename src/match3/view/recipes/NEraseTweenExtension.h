#pragma once

#include "engine/animation/Tween.h"
#include "engine/scene/Transform.h"

class NEraseElement;

// Flights of the board's pictures. They keep the depth, and whoever kills the tweens of the transform stops them.
namespace NEraseTweenExtension {

enum class Space { World, Self };  // which positions the points are

Tween DOLocalMove(Transform& tr, Vector2 endValue, float duration);
Tween DOMove(Transform& tr, Vector2 endValue, float duration);  // in the world

// Along a curve from where it is now. An ease shapes the way along it.
Tween DoBezier(Transform& tr, Vector3 controlPos, Vector3 endPos, float duration, Space relativeTo);
Tween DoBezier(Transform& tr, Vector3 controlPos1, Vector3 controlPos2, Vector3 endPos, float duration,
               Space relativeTo);

// To the element's view, wherever that moves meanwhile; it stops where it is once the view or its cell is gone. Both
// lie below the same object.
Tween DoElementChase(Transform& tr, NEraseElement& target, float duration);

}  // namespace NEraseTweenExtension
