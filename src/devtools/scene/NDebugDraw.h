/*
 * Keeps colored rectangles and points and draws them again at each late update, so adding them
 * once is enough until they are cleared. The static methods work without the lists: who calls them
 * has to repeat the call for as long as the shape is to be seen.
 */
#pragma once

#include <vector>

#include "engine/base/Math.h"
#include "engine/scene/Component.h"

// Draws rectangles and markers into the world, in every frame until they are cleared.
class NDebugDraw : public Component {
    DESCRIBED(NDebugDraw, Component)

public:
    // Nothing is compared, so a rectangle added twice is kept and drawn twice.
    void AddRectColor(const Rect& rect, const Color& color) { _rectColors.push_back({rect, color}); }
    void AddPointColor(const Vector3& point, const Color& color, float size) {
        _pointColors.push_back({point, color, size});
    }
    void ClearRectColors() { _rectColors.clear(); }
    void ClearPointColors() { _pointColors.clear(); }
    void ClearAll();

    static void DrawRectangle(const Rect& rectangle, const Color& color);
    static void DrawRectangle(const Vector3& position, const Color& color, const Vector3& size);
    static void DrawPoint(const Vector3& position, const Color& color, float size);  // its half extent

private:
    struct RectColor {
        Rect rect;
        Color color;
    };
    struct PointColor {
        Vector3 point;
        Color color;
        float size;
    };
    std::vector<RectColor> _rectColors;
    std::vector<PointColor> _pointColors;

    void OnLateUpdate() override;
};
