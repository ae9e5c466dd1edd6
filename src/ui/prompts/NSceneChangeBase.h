#pragma once

#include "core/bus/NComponentBase.h"
#include "ui/ScreenFadeType.h"

// On a cover of the screen that looks different for each change of scenes.
class NSceneChangeBase : public NComponentBase {
    DESCRIBED(NSceneChangeBase, NComponentBase)

public:
    virtual void Init(ScreenFadeType type) = 0;
};
