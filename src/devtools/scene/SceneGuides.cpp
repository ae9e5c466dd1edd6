/*
 * Draws guide circles as line segments through FrameLines and looks up the override sprite of an
 * image. A circle is drawn anew at each late update from points in the object's local space, so it
 * follows the object when that moves or turns.
 */
#include "devtools/scene/SceneGuides.h"

#include <algorithm>
#include <cmath>

#include "engine/draw/FrameLines.h"
#include "engine/scene/Transform.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "engine/ui/Pointers.h"

DESCRIBE(HeGuideCircle) {
    FIELD(type);
    FIELD(m_Radius);
    FIELD(m_Theta);
    FIELD(m_Color);
    FIELD(m_inR);
    FIELD(m_outR);
}

void HeGuideCircle::OnLateUpdate() {
    // A step of 0 or less would keep the loop in DrawCicle from ending.
    m_Theta = std::max(m_Theta, 0.0001f);
    const Color color = Pointers::Selected() == &sceneObject() ? Color{1, 0, 0, 1} : m_Color;
    if (type == 0) return DrawCicle(m_Radius, color);
    DrawCicle(m_inR, color);
    DrawCicle(m_outR, color);
}

void HeGuideCircle::DrawCicle(float r, const Color& color) const {
    static constexpr float wholeTurn = 6.2831855f;
    const auto at = [&](float angle) {
        return transform().LocalToWorld({r * std::cos(angle), 0, r * std::sin(angle)});
    };
    const Vector3 first = at(0);
    Vector3 last = first;
    for (float angle = m_Theta; angle < wholeTurn; angle += m_Theta) {
        const Vector3 next = at(angle);
        FrameLines::Add(last, next, color);
        last = next;
    }
    // Closes the gap that the last step leaves: with steps of 0.1 the last point lies at 6.2,
    // about 0.083 short of the whole turn.
    FrameLines::Add(first, last, color);
}

DESCRIBE(OverrideSpriteSeeker) {}

void OverrideSpriteSeeker::See() {
    if (const auto image = GetComponent<Image>()) OverrideSprite = image->GetOverrideSprite();
}

DESCRIBE(TemplateExportTool) {}
