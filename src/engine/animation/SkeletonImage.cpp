/*
 * Joins the playback of SkeletonPlayer to a Graphic: setting the fields restarts it, each update
 * advances it by the frame, and Draw hands its arguments straight on.
 */
#include "engine/animation/SkeletonImage.h"

#include "engine/draw/DrawList.h"
#include "engine/draw/DrawTemplates.h"

DESCRIBE(SkeletonImage) {
    FIELD(skeleton);
    OPTIONAL_FIELD(initialSkin);
    OPTIONAL_FIELD(startingAnimation);
    OPTIONAL_FIELD(isLooping);
    OPTIONAL_FIELD(timeScale);
}

void SkeletonImage::Draw(DrawList& list, const Matrix& toWorld, Paint paint) { DrawPictures(list, toWorld, paint); }
void SkeletonImage::OnFieldsSet() {
    Graphic::OnFieldsSet();
    Restart();
}
void SkeletonImage::OnUpdate() { Advance(); }
