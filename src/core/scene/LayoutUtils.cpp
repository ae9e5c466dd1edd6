/*
 * Measures interface rectangles, shifts their sides and moves them with tweens. The measuring
 * functions start from world corners or world bounds and, where asked, convert them into the space
 * of another object. The side setters rewrite both offsets at once, so each passes on the values
 * that it does not change. The three movement functions share Move, which differs for them just in
 * the axes that it writes.
 */
#include "core/scene/LayoutUtils.h"

#include <algorithm>
#include <cmath>

#include "engine/draw/Sprite.h"
#include "engine/input/Input.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/window/Screen.h"

namespace GameUtils {

// Sorts each axis by itself, so the size is never negative whichever corners come in: (3, 1) and
// (1, 4) give x 1, y 1, width 2, height 3.
static Rect Between(const Vector2& a, const Vector2& b) {
    const float x = std::min(a.x, b.x), y = std::min(a.y, b.y);
    return {x, y, std::max(a.x, b.x) - x, std::max(a.y, b.y) - y};
}

Rect GetWorldBoundRect(const RectTransform& trans) {
    Vector3 corners[4];
    trans.WorldCorners(corners);
    // Two opposite corners describe the area fully only while the rectangle is not rotated. For a
    // square turned by 45 degrees they lie above each other and the width is about 0; GetBounds
    // covers such cases.
    return Between(corners[0], corners[2]);
}
Rect GetRelativeBoundRect(const Transform& parentTrans, const RectTransform& trans) {
    const Rect world = GetWorldBoundRect(trans);
    const Vector2 min = parentTrans.WorldToLocal({world.x, world.y});
    const Vector2 max = parentTrans.WorldToLocal({world.Right(), world.Top()});
    // The differences are taken unsorted, so this counts on a parent that is neither mirrored nor
    // turned around.
    return {min.x, min.y, max.x - min.x, max.y - min.y};
}
Rect GetRectInCanvas(const Canvas& canvas, const RectTransform& rt) {
    Vector3 corners[4];
    rt.WorldCorners(corners);
    return Between(canvas.transform().WorldToLocal(corners[0]), canvas.transform().WorldToLocal(corners[2]));
}

Rect GetBounds(const RectTransform& target) { return target.WorldBounds(); }
Vector3 MiddleOf(const SceneObject& object) {
    const auto* rect = object.FindRect();
    return rect ? rect->LocalToWorld(rect->LocalRect().Center()) : object.transform().Position();
}

bool Contains(const RectTransform& a, const RectTransform& b) {
    const Rect outer = GetBounds(a), inner = GetBounds(b);
    return inner.x >= outer.x && inner.Right() <= outer.Right() && inner.y >= outer.y && inner.Top() <= outer.Top();
}
bool Intersection(const RectTransform& a, const RectTransform& b) {
    const Rect one = GetBounds(a), other = GetBounds(b);
    // They miss each other only if they lie apart on at least one axis. Spans of 0 to 2 and 2 to 5
    // touch, which counts.
    return other.x <= one.Right() && other.Right() >= one.x && other.y <= one.Top() && other.Top() >= one.y;
}

// Two opposite borders that together never exceed the new length.
static void AdjustPair(float& from, float& to, float oldLength, float newLength) {
    // Borders 10 and 20 on a length of 100 become 5 and 10 on 50. An old length of 0 has no ratio,
    // so the borders stay as they are.
    if (oldLength != 0) from *= newLength / oldLength, to *= newLength / oldLength;
    const float both = from + to;
    // Takes effect when the borders were longer than the old length, or that was 0. Borders 60 and
    // 60 on 100 become 30 and 30 for 50, and are then cut to 25 each.
    if (both != 0 && newLength < both) from *= newLength / both, to *= newLength / both;
}
Vector4 GetAdjustedBorders(const Image& image, const Vector4& border, const Rect& adjustedRect) {
    const Vector2 size = image.rect().Size();
    Vector4 adjusted = border;
    AdjustPair(adjusted.x, adjusted.z, size.x, adjustedRect.width);
    AdjustPair(adjusted.y, adjusted.w, size.y, adjustedRect.height);
    return adjusted;
}

void SetNativeSizeWithoutUnitScale(Image& image) {
    // The override sprite is used only when the image has no sprite of its own.
    const auto sprite = image.GetSprite() ? image.GetSprite() : image.GetOverrideSprite();
    if (sprite) image.rect().SetSize(sprite->size);
}

// Sides ---------------------------------------------------------------------------------------------------

RectTransform& SetLeft(RectTransform& tf, float left) {
    return tf.SetOffsets({left, tf.OffsetMin().y}, tf.OffsetMax()), tf;
}
RectTransform& SetBottom(RectTransform& tf, float bottom) {
    return tf.SetOffsets({tf.OffsetMin().x, bottom}, tf.OffsetMax()), tf;
}
RectTransform& SetRight(RectTransform& tf, float right) {
    // The upper offset grows outwards, so an inset of 10 is stored as -10.
    return tf.SetOffsets(tf.OffsetMin(), {-right, tf.OffsetMax().y}), tf;
}
RectTransform& SetTop(RectTransform& tf, float top) {
    return tf.SetOffsets(tf.OffsetMin(), {tf.OffsetMax().x, -top}), tf;
}

void AntimatchIPX(RectTransform& target) {
    const Rect& covered = Screen::unsafe;
    const float units = 1 / Screen::PixelsPerUnit();
    // Here x and y serve as the left and bottom margins and the size as the right and top ones,
    // converted from pixels to units. It adds to the present offsets, so a second call pushes the
    // panel out further.
    target.SetOffsets(target.OffsetMin() - Vector2{covered.x, covered.y} * units,
                      target.OffsetMax() + covered.Size() * units);
}

// Movement ------------------------------------------------------------------------------------------------

static Tween Move(RectTransform& target, Vector2 end, float seconds, bool snaps, bool movesX, bool movesY) {
    // The tween can outlast the rectangle, so both functions test this reference at each step.
    const Ref<RectTransform> rect = &target;
    const auto get = [rect] { return rect ? rect->AnchoredPosition() : Vector2{}; };
    const auto set = [=](Vector2 at) {
        if (!rect) return;
        if (snaps) at = {std::nearbyint(at.x), std::nearbyint(at.y)};
        // An axis that is not moved is read afresh at each step, so other code can change it
        // meanwhile.
        rect->SetAnchoredPosition({movesX ? at.x : get().x, movesY ? at.y : get().y});
    };
    return Tween(target).Change(get, set, end, seconds);
}
Tween DoAnchoredPosition(RectTransform& target, Vector2 endValue, float duration, bool snapping) {
    return Move(target, endValue, duration, snapping, true, true);
}
Tween DoAnchoredPositionX(RectTransform& target, float endValue, float duration, bool snapping) {
    return Move(target, {endValue, 0}, duration, snapping, true, false);
}
Tween DoAnchoredPositionY(RectTransform& target, float endValue, float duration, bool snapping) {
    return Move(target, {0, endValue}, duration, snapping, false, true);
}

bool IsPointerOverUIObject(Ref<Canvas> uiRaycaster) {
    // The order matters: front must not be called on an empty list.
    return uiRaycaster && !Input::touches.empty() && uiRaycaster->Hit(Input::touches.front().position);
}

}  // namespace GameUtils
