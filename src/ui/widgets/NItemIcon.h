#pragma once

#include "core/bus/NComponentBase.h"

class Image;
class Text;

// An item of the player, and how much of it: "x3", or how long it lasts.
class NItemIcon : public NComponentBase {
    DESCRIBED(NItemIcon, NComponentBase)

public:
    void Init(int id, int count);  // an unknown item is logged, and leaves the template's look

private:
    Ref<Image> icon;
    Ref<Text> num;
    Ref<SceneObject> unlimitedBoosterIcon;
};
