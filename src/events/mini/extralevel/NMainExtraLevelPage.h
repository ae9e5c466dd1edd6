#pragma once

#include "core/bus/NComponentBase.h"
#include "engine/scene/Routine.h"

class CanvasGroup;
class Image;
class TagMask;

// The page of the sketchbook, with a drawing for each level. A pencil goes across a new one, and it appears behind it.
class NMainExtraLevelPage : public NComponentBase {
    DESCRIBED(NMainExtraLevelPage, NComponentBase)

public:
    void SetPageImage(int levelIndex);  // so many are there
    Routine Draw(int levelIndex);       // the last of so many

private:
    Ref<CanvasGroup> drawings;
    std::vector<Ref<Image>> pageImages;  // by level
    Ref<TagMask> maskTrans;              // what lies under it is drawn already; its right edge moves
    Ref<SceneObject> pencilCom;

    Routine DrawImage(Image& image);
};
