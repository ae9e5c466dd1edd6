/*
 * Fades and crops a view by giving its renderers materials of their own for as long as it is not
 * wholly visible. SetAlpha and Crop store their value, and Refresh applies both together, so
 * neither undoes the other.
 */
#include "match3/view/elements/NEraseBaseView.h"

#include "engine/scene/SceneObject.h"
#include "engine/scene/Transform.h"

DESCRIBE(NEraseBaseView) {}

void NEraseBaseView::FindRenders() {
    if (std::exchange(hasRenders, true)) return;
    for (const auto& renderer : sceneObject().GetComponentsInChildren<Renderer>(true))
        renders.push_back({renderer, renderer->material, {}});
}

void NEraseBaseView::SetAlpha(float alpha) {
    FindRenders();
    constexpr float opaque = 0.98f;
    // From 0.98 on it counts as opaque, so that the shared material returns.
    const float now = alpha >= opaque ? 1 : alpha;
    if (std::exchange(opacity, now) != now || now < 1) Refresh();
}

void NEraseBaseView::Crop(const std::optional<Rect>& world) {
    FindRenders();
    if (!crop && !world) return;
    crop = world;
    Refresh();
}

// In the space of that object, as its material wants it.
static Vector4 AreaWithin(const Transform& place, const Rect& world) {
    // A mirrored or half-turned object swaps the corners, hence the min and max. The result holds
    // for the present place only: after a move, crop again.
    const Vector2 a = place.WorldToLocal({world.x, world.y}), b = place.WorldToLocal({world.Right(), world.Top()});
    return {std::min(a.x, b.x), std::min(a.y, b.y), std::max(a.x, b.x), std::max(a.y, b.y)};
}

void NEraseBaseView::Refresh() {
    for (auto& [renderer, shared, copy] : renders) {
        if (!renderer) continue;
        if (opacity == 1 && !crop) {
            renderer->material = shared;
            continue;
        }
        if (!copy) copy = shared.Get() ? std::make_shared<Material>(*shared.Get()) : std::make_shared<Material>();
        constexpr float all = 1e6f;
        // Replaces the alpha instead of multiplying it, so repeated calls do not add up.
        copy->SetColor("_Color", copy->GetColor("_Color").WithAlpha(opacity));
        copy->SetVector("_MaskArea", crop ? AreaWithin(renderer->transform(), *crop) : Vector4{-all, -all, all, all});
        renderer->material = copy;
    }
}
