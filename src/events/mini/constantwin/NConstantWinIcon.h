#pragma once

#include "ui/dialogs/NPageBase.h"

class Image;
class NCountdownLabel;

// At the play button: a winning streak runs, and how long it still does.
class NConstantWinIcon : public NUINode {
    DESCRIBED(NConstantWinIcon, NUINode)

private:
    Ref<Image> icon;
    Ref<NCountdownLabel> time;
    Ref<SceneObject> timeNode;  // around all of it

    void OnStart() override;
    void OnButton();
};
