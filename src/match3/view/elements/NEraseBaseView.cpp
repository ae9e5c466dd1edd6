#include "match3/view/elements/NEraseBaseView.h"

#include "engine/scene/SceneObject.h"

DESCRIBE(NEraseBaseView) {}

void NEraseBaseView::SetAlpha(float alpha) {
    if (!std::exchange(hasRenders, true))
        for (const auto& renderer : sceneObject().GetComponentsInChildren<Renderer>(true))
            renders.push_back({renderer, renderer->material, {}});

    constexpr float opaque = 0.98f;
    const bool wasOpaque = std::exchange(isOpaque, alpha >= opaque);
    if (isOpaque && wasOpaque) return;
    for (auto& [renderer, shared, copy] : renders) {
        if (!renderer) continue;
        if (isOpaque) {
            renderer->material = shared;
            continue;
        }
        if (!copy) copy = shared.Get() ? std::make_shared<Material>(*shared.Get()) : std::make_shared<Material>();
        copy->SetColor("_Color", copy->GetColor("_Color").WithAlpha(alpha));
        renderer->material = copy;
    }
}
