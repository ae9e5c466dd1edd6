/*
 * Keeps the places of objects and computes them only when they are read. Setters store local
 * values and mark the transform with all that is below it; the next ToWorld brings the parent up
 * to date first, then settles the transform itself and caches the matrix. A RectTransform gets its
 * size and local position from its parent's rectangle, and its extension may then change the size
 * and place the children. Place and Fit serve that moment, so they write the fields without
 * marking or reporting.
 */
#include "engine/scene/Transform.h"

#include "engine/scene/SceneObject.h"

DESCRIBE(Transform) {}
DESCRIBE(RectTransform) {}

Ref<Transform> Transform::Parent() const {
    const auto parent = sceneObject().Parent();
    return parent ? &parent->transform() : nullptr;
}

// Keeps the rule that below a marked transform all are marked. ToWorld upholds it from the other
// side by clearing the parent's mark before its own.
void Transform::MarkMoved() {
    if (hasMoved) return;  // then everything below is marked already
    hasMoved = true;
    for (int i = 0; i < sceneObject().ChildCount(); ++i) sceneObject().Child(i).transform().MarkMoved();
}

const Matrix& Transform::ToWorld() const {
    if (!hasMoved) return toWorld;
    const auto parent = Parent();
    const Matrix above = parent ? parent->ToWorld() : Matrix{};
    hasMoved = false;  // first, since settling reads the place
    Settle();
    // On a RectTransform, LocalPosition calls ToWorld again; with the mark already cleared, that
    // returns at once instead of recursing forever.
    toWorld = above * Matrix::Place(LocalPosition(), rotation, scale);
    return toWorld;
}

void Transform::SetLocalPosition(const Vector3& value) {
    if (value == position) return;
    position = value;
    MarkMoved();
}

void Transform::SetLocalRotation(const Quaternion& value) {
    if (value == rotation) return;
    rotation = value;
    MarkMoved();
}

void Transform::SetLocalScale(const Vector3& value) {
    if (value == scale) return;
    scale = value;
    MarkMoved();
}

void Transform::SetPosition(const Vector3& world) {
    const auto parent = Parent();
    SetLocalPosition(parent ? parent->WorldToLocal(world) : world);
}

Vector3 Transform::Right() const {
    const Vector3 axis = ToWorld().right;
    const float length = axis.Length();
    return length > 0 ? axis / length : Vector3{1, 0, 0};
}

// The angle is local, so the direction goes into the parent's space first. Without a parent, (0,
// 1) gives 90 degrees. Any tilt about x or y is lost.
void Transform::SetRight(const Vector3& direction) {
    const auto parent = Parent();
    const Vector3 local = parent ? parent->ToWorld().Inverse().Direction(direction) : direction;
    SetAngle(std::atan2(local.y, local.x) * 180 / pi);
}

void Transform::CopyPlace(const Transform& other) {
    position = other.position;
    rotation = other.rotation;
    scale = other.scale;
    MarkMoved();
}

void RectTransform::CopyPlace(const Transform& other) {
    const auto& rect = dynamic_cast<const RectTransform&>(other);
    anchorMin = rect.anchorMin;
    anchorMax = rect.anchorMax;
    pivot = rect.pivot;
    sizeDelta = rect.sizeDelta;
    wantedSize = rect.wantedSize;
    anchoredPosition = rect.anchoredPosition;
    Transform::CopyPlace(other);
}

Rect RectTransform::ParentRect() const {
    const auto parent = sceneObject().Parent();
    const RectTransform* rect = parent ? parent->FindRect() : nullptr;
    return rect ? rect->LocalRect() : Rect{};
}

// The point between the anchors that the pivot marks. With anchors 0 and 1, pivot 0.5 and a parent
// from -100 to 100, it is -100 + 200 * 0.5 = 0.
Vector2 RectTransform::AnchorPoint(const Rect& parent) const {
    const Vector2 anchor = anchorMin + (anchorMax - anchorMin) * pivot;
    return Vector2{parent.x, parent.y} + parent.Size() * anchor;
}

void RectTransform::Settle() const {
    size = SizeWithin(ParentRect().Size());
    if (extension) extension->Settle(const_cast<RectTransform&>(*this));
}

// Shifts sizeDelta by the same amount, so that SizeWithin still gives the size: from 100 to 130, a
// sizeDelta of -20 becomes 10. wantedSize stays as it was set.
void RectTransform::Fit(Vector2 fitted) {
    sizeDelta += fitted - size;
    size = fitted;
}

void RectTransform::Place(Vector2 anchor, Vector2 place, Vector2 fixedSize) {
    anchorMin = anchorMax = anchor;
    anchoredPosition = place;
    sizeDelta = fixedSize;
}

void RectTransform::OnChildrenChanged() {
    if (extension) extension->OnChildrenChanged(*this);
}
void RectTransform::OnComponentsChanged() {
    if (extension) extension->OnWidgetsChanged(*this);
}

Vector2 RectTransform::Size() const {
    ToWorld();
    return size;
}

Rect RectTransform::LocalRect() const {
    const Vector2 own = Size();
    return {-own.x * pivot.x, -own.y * pivot.y, own.x, own.y};
}

Vector3 RectTransform::LocalPosition() const {
    ToWorld();
    const Vector2 place = AnchorPoint(ParentRect()) + anchoredPosition;
    return {place.x, place.y, position.z};
}

void RectTransform::SetLocalPosition(const Vector3& value) {
    anchoredPosition = Vector2(value) - AnchorPoint(ParentRect());
    position.z = value.z;
    MarkMoved();
}

void RectTransform::SetAnchors(Vector2 min, Vector2 max) {
    if (min == anchorMin && max == anchorMax) return;
    anchorMin = min;
    anchorMax = max;
    MarkMoved();
    sceneObject().ReportToParent();
}

void RectTransform::SetPivot(Vector2 value) {
    pivot = value;
    MarkMoved();
}

void RectTransform::SetSizeDelta(Vector2 value) {
    // A layout may have changed sizeDelta since, while wantedSize keeps the old request, so both
    // must match before the call can be skipped.
    if (value == sizeDelta && value == wantedSize) return;
    wantedSize = value;
    sizeDelta = value;
    MarkMoved();
    sceneObject().ReportToParent();
}

void RectTransform::SetAnchoredPosition(Vector2 value) {
    if (value == anchoredPosition) return;
    anchoredPosition = value;
    MarkMoved();
}

void RectTransform::SetOffsets(Vector2 min, Vector2 max) {
    SetSizeDelta(max - min);
    // Reads the sizeDelta just set, so the order matters: offsets 10 and -10 with pivot 0.5 give
    // 10 + -20 * 0.5 = 0.
    SetAnchoredPosition(min + sizeDelta * pivot);
}

void RectTransform::Stretch() {
    SetAnchors({0, 0}, {1, 1});
    SetOffsets({0, 0}, {0, 0});
}

// Solves SizeWithin for sizeDelta: 300 wide in a parent of 400 with anchors 0 and 1 needs -100.
void RectTransform::SetSize(Vector2 value) { SetSizeDelta(value - ParentRect().Size() * (anchorMax - anchorMin)); }

void RectTransform::WorldCorners(Vector3 (&corners)[4]) const {
    const Rect rect = LocalRect();
    const Matrix& place = ToWorld();
    corners[0] = place.Point({rect.x, rect.y});
    corners[1] = place.Point({rect.x, rect.Top()});
    corners[2] = place.Point({rect.Right(), rect.Top()});
    corners[3] = place.Point({rect.Right(), rect.y});
}

// Takes all four corners, since after a turn any of them may be the outermost.
Rect RectTransform::Bounds(const Matrix& fromWorld) const {
    Vector3 corners[4];
    WorldCorners(corners);
    Extent extent;
    for (const Vector3& corner : corners) extent.Add(fromWorld.Point(corner));
    return extent.Area();
}
