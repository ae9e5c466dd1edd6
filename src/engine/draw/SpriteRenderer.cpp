/*
 * Turns a sprite into quads around the object's origin and hands them to the draw list with the
 * object's world matrix. Size and pivot give the area, and the mode decides how it is filled.
 * Clips can fade the colour through the property alpha.
 */
#include "engine/draw/SpriteRenderer.h"

#include "engine/animation/Clip.h"
#include "engine/draw/DrawTemplates.h"
#include "engine/scene/Transform.h"

DESCRIBE(SpriteRenderer) {
    OPTIONAL_FIELD(sprite);
    OPTIONAL_FIELD(color);
    OPTIONAL_FIELD(flipX);
    OPTIONAL_FIELD(flipY);
    OPTIONAL_FIELD(mode);
    OPTIONAL_FIELD(size);
}

static const ClipProperty alpha("alpha", [](SceneObject& object) -> ClipProperty::Setter {
    const auto sprite = object.GetComponent<SpriteRenderer>();
    if (!sprite) return {};
    return [sprite](float value) { sprite->color.a = value; };
});

Rect SpriteRenderer::LocalArea() const {
    if (!sprite) return {};
    // Each axis falls back by itself: size {0, 3} with a sprite of {2, 1} gives {2, 3}.
    const Vector2 wanted{size.x > 0 ? size.x : sprite->size.x, size.y > 0 ? size.y : sprite->size.y};
    return {-wanted.x * sprite->pivot.x, -wanted.y * sprite->pivot.y, wanted.x, wanted.y};
}

void SpriteRenderer::Draw(DrawList& list) {
    if (!sprite || color.a <= 0) return;
    Matrix place = transform().ToWorld();
    // The pivot lies at the origin, so turning an axis round mirrors the picture about its pivot.
    if (flipX) place.right = -place.right;
    if (flipY) place.up = -place.up;
    const Paint paint{sprite->texture.Get(), material.Get(), color};
    if (mode == SpriteMode::Simple) {
        list.AddQuads(SpriteQuad(*sprite, LocalArea()), place, paint);
        return;
    }
    static std::vector<Vertex> quads;  // only to keep its memory
    quads.clear();
    AddSpriteQuads(quads, *sprite, LocalArea(), mode);
    list.AddQuads(quads, place, paint);
}
