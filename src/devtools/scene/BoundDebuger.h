#pragma once

#include <string>
#include <vector>

#include "engine/base/Math.h"
#include "engine/scene/SceneObject.h"

class RectTransform;

// Measures what can be touched below an object.
class BoundDebuger : public Component {
    DESCRIBED(BoundDebuger, Component)

public:
    struct BoundInfo {
        std::string Path;         // "/Top/Button-vip"
        Vector3 center, extents;  // of its box; half of the size

        bool Meets(const BoundInfo& other) const;  // also when they only touch
        Rect Area() const;
    };
    using Bounds = std::vector<BoundInfo>;

    Ref<SceneObject> root;
    std::vector<Ref<SceneObject>> excluded;  // with all below them
    bool show = false;
    Color boundColor{0, 1, 0, 1};
    float scale = 2;  // of every size

    const Bounds& LoadAllBounds(bool onlyButton) { return onlyButton ? LoadAllButtonBounds() : LoadAllGrphicsBounds(); }
    const Bounds& LoadAllGrphicsBounds();  // what takes touches
    const Bounds& LoadAllButtonBounds();

    static std::string GetFullPathInTransform(const SceneObject& object, const SceneObject& root);
    static BoundInfo CalculateBounds(const RectTransform& rectTrans, float uiScaleFactor);

private:
    Bounds _bounds;

    void Add(const SceneObject& object);
    void OnLateUpdate() override;
};
