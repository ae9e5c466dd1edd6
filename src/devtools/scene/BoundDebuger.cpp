/*
 * Collects flat boxes around the graphics that take touches, or around the buttons, below a root
 * object, and can draw their outlines. A load clears the list, then Add leaves out objects without
 * a rectangle and those below an excluded object, and measures the others. Both loads return the
 * same list, so a result holds only until the next load on this component; comparing two sets
 * takes two components.
 */
#include "devtools/scene/BoundDebuger.h"

#include <algorithm>
#include <cmath>

#include "devtools/scene/NDebugDraw.h"
#include "engine/scene/Transform.h"
#include "engine/ui/Button.h"
#include "engine/ui/Graphic.h"

DESCRIBE(BoundDebuger) {}

bool BoundDebuger::BoundInfo::Meets(const BoundInfo& other) const {
    // Centers 0 and 30 with halves 10 and 20 just touch, and that counts.
    const auto overlaps = [](float a, float aHalf, float b, float bHalf) { return std::abs(a - b) <= aHalf + bHalf; };
    return overlaps(center.x, extents.x, other.center.x, other.extents.x) &&
           overlaps(center.y, extents.y, other.center.y, other.extents.y) &&
           overlaps(center.z, extents.z, other.center.z, other.extents.z);
}

Rect BoundDebuger::BoundInfo::Area() const {
    return {center.x - extents.x, center.y - extents.y, 2 * extents.x, 2 * extents.y};
}

std::string BoundDebuger::GetFullPathInTransform(const SceneObject& object, const SceneObject& root) {
    std::string path = "/" + object.name;
    // The root's own name is left out. The walk also ends at the top when the object is not below
    // the root.
    for (auto above = object.Parent(); above && above != &root; above = above->Parent())
        path = "/" + above->name + path;
    return path;
}

BoundDebuger::BoundInfo BoundDebuger::CalculateBounds(const RectTransform& rectTrans, float uiScaleFactor) {
    Vector3 corners[4];
    rectTrans.WorldCorners(corners);  // the pivot of furniture is where it stands
    // The factor widens the box around its center: a width of 100 with factor 2 gives a half of
    // 100, so a box 200 wide.
    const Vector2 half = rectTrans.Size() * (uiScaleFactor / 2);
    return {"", (corners[0] + corners[2]) * 0.5f, {half.x, half.y, 0}};
}

void BoundDebuger::Add(const SceneObject& object) {
    const auto holds = [&](const auto& other) { return other && object.IsBelow(*other); };
    if (!object.FindRect() || std::ranges::any_of(excluded, holds)) return;
    BoundInfo& added = _bounds.emplace_back(CalculateBounds(*object.FindRect(), scale));
    added.Path = GetFullPathInTransform(object, *root);
}

const BoundDebuger::Bounds& BoundDebuger::LoadAllGrphicsBounds() {
    _bounds.clear();
    for (const auto& graphic : root->GetComponentsInChildren<Graphic>())
        if (graphic->takesTouches && graphic->sceneObject().IsActiveInHierarchy()) Add(graphic->sceneObject());
    return _bounds;
}

const BoundDebuger::Bounds& BoundDebuger::LoadAllButtonBounds() {
    _bounds.clear();
    for (const auto& button : root->GetComponentsInChildren<Button>()) Add(button->sceneObject());
    return _bounds;
}

void BoundDebuger::OnLateUpdate() {
    if (!show) return;
    for (const BoundInfo& bound : _bounds) NDebugDraw::DrawRectangle(bound.Area(), boundColor);
}
