/*
 * Puts a picture into each material of a skeleton figure. OnWake fetches the figure's own
 * materials once, and RefreshTexture pairs them by index with the paths in RawTextures. The
 * subclass differs just in the player that Figure looks for.
 */
#include "resources/pictures/NRawSpineConverter.h"

#include "engine/animation/SkeletonImage.h"
#include "engine/animation/SkeletonRenderer.h"
#include "engine/template/TemplateType.h"
#include "resources/NResourceManager.h"

DESCRIBE(NRawSpineConverter) { FIELD(RawTextures); }
DESCRIBE(NRawGraphicSpineConverter) {}

template <class Player>
static SkeletonPlayer* FigureOn(const Component& component) {
    const auto player = component.GetComponent<Player>();
    return player ? &*player : nullptr;
}
SkeletonPlayer* NRawSpineConverter::Figure() const { return FigureOn<SkeletonRenderer>(*this); }
SkeletonPlayer* NRawGraphicSpineConverter::Figure() const { return FigureOn<SkeletonImage>(*this); }

// Without a figure the list of materials stays empty, and RefreshTexture then has nothing to do.
void NRawSpineConverter::OnWake() {
    if (SkeletonPlayer* figure = Figure()) materialForAtlasAssets = figure->OwnMaterials();
    RefreshTexture();
}

void NRawSpineConverter::RefreshTexture() {
    // Surplus paths are ignored; too few would make the loop read past their end.
    if (RawTextures.size() < materialForAtlasAssets.size()) return LogError("Texture count != spine material count!");
    for (size_t i = 0; i < materialForAtlasAssets.size(); ++i) {
        if (const auto texture = NResourceManager::CreateSync<Texture>(RawTextures[i]))
            materialForAtlasAssets[i]->SetTexture("_MainTex", texture);
        else
            LogWarning("{0}: there is no picture {1}", sceneObject().name, RawTextures[i]);
    }
}
