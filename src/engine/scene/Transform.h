#pragma once

#include <memory>

#include "engine/base/Math.h"
#include "engine/scene/Component.h"

class RectTransform;

// What the interface toolkit keeps for an object: its widgets, and the layout of its children.
class RectExtension {
public:
    virtual ~RectExtension() = default;
    // The rectangle has its size, and nobody has read it yet: the moment to change it with Fit and to place
    // the children with Place. Called only when it is read or drawn.
    virtual void Settle(RectTransform& rect) = 0;
    // Children came, left, changed places, were shown, hidden or resized.
    virtual void OnChildrenChanged(RectTransform& rect) = 0;
    // One of the object's components was switched on or off.
    virtual void OnWidgetsChanged(RectTransform& rect) = 0;
};

// Where an object is, relative to its parent and in the world. One world unit is one canvas unit, y upwards.
class Transform : public Component {
    DESCRIBED(Transform, Component)

public:
    virtual Vector3 LocalPosition() const { return position; }
    virtual void SetLocalPosition(const Vector3& value);
    const Quaternion& LocalRotation() const { return rotation; }
    void SetLocalRotation(const Quaternion& value);
    const Vector3& LocalScale() const { return scale; }
    void SetLocalScale(const Vector3& value);
    void SetLocalScale(float value) { SetLocalScale({value, value, value}); }
    float Angle() const { return rotation.ToEuler().z; }  // degrees about z, counter-clockwise
    void SetAngle(float degrees) { SetLocalRotation(Quaternion::AboutZ(degrees)); }

    const Matrix& ToWorld() const;
    Vector3 Position() const { return ToWorld().origin; }
    void SetPosition(const Vector3& world);
    Vector3 Right() const;                    // its x axis in the world, of length 1
    void SetRight(const Vector3& direction);  // turned about z
    Vector3 WorldToLocal(const Vector3& point) const { return ToWorld().Inverse().Point(point); }
    Vector3 LocalToWorld(const Vector3& point) const { return ToWorld().Point(point); }

    Ref<Transform> Parent() const;
    virtual void CopyPlace(const Transform& other);  // the local one, of a transform of the same class
    void MarkMoved();                                // its place must be computed anew, with all that is below it

protected:
    friend class Component;
    friend class SceneObject;
    virtual void Settle() const {}  // called when the place is computed anew, parents first
    virtual void OnChildrenChanged() {}
    virtual void OnComponentsChanged() {}

    Vector3 position, scale{1, 1, 1};
    Quaternion rotation;
    mutable Matrix toWorld;
    mutable bool hasMoved = true;
};

// A rectangle of the interface. The anchors are parts of the parent's rectangle; the size is the distance
// between them plus sizeDelta; anchoredPosition leads from the anchors to the pivot. Reading any of it
// settles pending layout first.
class RectTransform : public Transform {
    DESCRIBED(RectTransform, Transform)

public:
    Vector2 AnchorMin() const { return ToWorld(), anchorMin; }
    Vector2 AnchorMax() const { return ToWorld(), anchorMax; }
    Vector2 Pivot() const { return pivot; }
    Vector2 AnchoredPosition() const { return ToWorld(), anchoredPosition; }
    void SetAnchors(Vector2 min, Vector2 max);
    void SetPivot(Vector2 value);
    void SetSizeDelta(Vector2 value);
    void SetAnchoredPosition(Vector2 value);
    // How far its lower left and its upper right corner lie from their anchors.
    Vector2 OffsetMin() const { return AnchoredPosition() - sizeDelta * pivot; }
    Vector2 OffsetMax() const { return OffsetMin() + sizeDelta; }
    void SetOffsets(Vector2 min, Vector2 max);
    void Stretch();  // fills its parent

    Vector3 LocalPosition() const override;
    void SetLocalPosition(const Vector3& value) override;

    void CopyPlace(const Transform& other) override;

    Vector2 Size() const;
    void SetSize(Vector2 size);  // whatever the anchors are
    Rect LocalRect() const;      // around its own origin, the pivot
    // In the world: bottom left, top left, top right, bottom right.
    void WorldCorners(Vector3 (&corners)[4]) const;
    // The upright rectangle around them, in the world or in another object's own space.
    Rect WorldBounds() const { return Bounds({}); }
    Rect BoundsIn(const Transform& space) const { return Bounds(space.ToWorld().Inverse()); }

    // For layouts, which work while the parent settles. Nothing here settles or reports anything.
    Vector2 WantedSize() const { return wantedSize; }  // as it was set, whatever a layout made of it; 0: never
    std::unique_ptr<RectExtension> extension;
    Vector2 SizeWithin(Vector2 parentSize) const { return parentSize * (anchorMax - anchorMin) + sizeDelta; }
    void Place(Vector2 anchor, Vector2 position, Vector2 size);  // both anchors in one point of the parent
    void Fit(Vector2 size);                                      // about its pivot

protected:
    void Settle() const override;
    void OnChildrenChanged() override;
    void OnComponentsChanged() override;
    Rect ParentRect() const;
    Rect Bounds(const Matrix& fromWorld) const;
    Vector2 AnchorPoint(const Rect& parent) const;

    Vector2 anchorMin{0.5f, 0.5f}, anchorMax{0.5f, 0.5f}, pivot{0.5f, 0.5f}, sizeDelta{100, 100}, anchoredPosition;
    Vector2 wantedSize;
    mutable Vector2 size;
};
