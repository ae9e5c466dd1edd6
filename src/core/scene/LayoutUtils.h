#pragma once

#include "engine/animation/Tween.h"
#include "engine/scene/Transform.h"

class Canvas;
class Image;

// Measures and places rectangles of the interface.
namespace GameUtils {

// Upright areas from the lower left to the upper right corner of a rectangle: in the world, in another object's
// space, and in that of a canvas.
Rect GetWorldBoundRect(const RectTransform& trans);
Rect GetRelativeBoundRect(const Transform& parentTrans, const RectTransform& trans);
Rect GetRectInCanvas(const Canvas& canvas, const RectTransform& rt);

Rect GetBounds(const RectTransform& target);                        // around all its corners, in the world
Vector3 MiddleOf(const SceneObject& object);                        // in the world; also of what is no rectangle
bool Contains(const RectTransform& a, const RectTransform& b);      // b lies within the bounds of a; edges count
bool Intersection(const RectTransform& a, const RectTransform& b);  // the bounds of both touch or overlap

// The borders of a nine-slice, left, bottom, right and top, for the image at another size.
Vector4 GetAdjustedBorders(const Image& image, const Vector4& border, const Rect& adjustedRect);
void SetNativeSizeWithoutUnitScale(Image& image);

// How far inside the anchors a side lies.
RectTransform& SetLeft(RectTransform& tf, float left);
RectTransform& SetBottom(RectTransform& tf, float bottom);
RectTransform& SetRight(RectTransform& tf, float right);
RectTransform& SetTop(RectTransform& tf, float top);

// Makes a panel that fills the safe area reach the edges of the screen again.
void AntimatchIPX(RectTransform& target);

// Moves it in whole units when it snaps. The last two leave the other coordinate to others.
Tween DoAnchoredPosition(RectTransform& target, Vector2 endValue, float duration, bool snapping = false);
Tween DoAnchoredPositionX(RectTransform& target, float endValue, float duration, bool snapping = false);
Tween DoAnchoredPositionY(RectTransform& target, float endValue, float duration, bool snapping = false);

// Whether the first finger is on something that this canvas shows.
bool IsPointerOverUIObject(Ref<Canvas> uiRaycaster);

}  // namespace GameUtils
