/*
 * Draws a SkeletonPlayer at its object's world matrix and advances it with each update; a material
 * set here replaces those of the pictures.
 */
#include "engine/animation/SkeletonRenderer.h"

#include "engine/draw/DrawList.h"
#include "engine/scene/Transform.h"

DESCRIBE(SkeletonRenderer) {
    FIELD(skeleton);
    OPTIONAL_FIELD(initialSkin);
    OPTIONAL_FIELD(startingAnimation);
    OPTIONAL_FIELD(isLooping);
    OPTIONAL_FIELD(timeScale);
    OPTIONAL_FIELD(color);
}

void SkeletonRenderer::Draw(DrawList& list) {
    DrawPictures(list, transform().ToWorld(), {nullptr, material.Get(), color});
}
void SkeletonRenderer::OnUpdate() { Advance(); }
