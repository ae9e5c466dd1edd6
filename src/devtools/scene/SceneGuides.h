#pragma once

#include "engine/base/Math.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/Component.h"

// Small helpers that a template gets while somebody works on it: <with.HeGuideCircle m_Radius="80"/>.

// A circle or a ring around its object, in its XZ plane; red while the object is selected.
class HeGuideCircle : public Component {
    DESCRIBED(HeGuideCircle, Component)

public:
    int type = 0;  // 0: one circle, else two
    float m_Radius = 1;
    float m_Theta = 0.1f;  // radians from point to point
    Color m_Color{0, 1, 0, 1};
    float m_inR = 0, m_outR = 0;  // of the ring

    void DrawCicle(float r, const Color& color) const;

private:
    void OnLateUpdate() override;
};

// Tells which picture the image of its object shows instead of its own.
class OverrideSpriteSeeker : public Component {
    DESCRIBED(OverrideSpriteSeeker, Component)

public:
    Ref<Sprite> OverrideSprite;
    void See();

private:
    void OnStart() override { See(); }
};

// Marks an object for tools.
class TemplateExportTool : public Component {
    DESCRIBED(TemplateExportTool, Component)
};
