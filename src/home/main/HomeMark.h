#pragma once

#include "core/bus/NComponentBase.h"

class Text;

// On a button that leads home from another kind of room: how many places he could furnish there.
class HomeMark : public NComponentBase {
    DESCRIBED(HomeMark, NComponentBase)

private:
    Ref<SceneObject> mark;
    Ref<Text> number;

    void OnStart() override;
};
