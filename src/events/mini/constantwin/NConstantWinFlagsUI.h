#pragma once

#include <vector>

#include "core/bus/NComponentBase.h"
#include "userdata/mini/WinType.h"

// The flags on the play button: one for each step of the winning streak, of which the reached one shows.
class NConstantWinFlagsUI : public NComponentBase {
    DESCRIBED(NConstantWinFlagsUI, NComponentBase)

public:
    void ConstantWinCount(int index);
    void PlayConstantWinTip(int index);  // the step was just reached
    void HideConstantWinTip(int index);  // it was lost

private:
    std::vector<Ref<SceneObject>> flags;
    std::vector<Ref<ClipPlayer>> animations;
    WinType winType{};  // for which it was made

    void ShowOnly(int index);
};
