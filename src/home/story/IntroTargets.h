#pragma once

#include <functional>
#include <string>
#include <vector>

#include "core/bus/NComponentBase.h"

// Something on a screen that steps of the tutorial light up. They are named in any letter case.
class NIntroHighlight : public NComponentBase {
    DESCRIBED(NIntroHighlight, NComponentBase)

public:
    std::vector<std::string> bindIntroSteps;
    std::function<void()> onIntro;  // a step lights it up
};

// A button or an area that steps of the tutorial wait for, or what holds several of which any will do.
class NIntroTargetButton : public NComponentBase {
    DESCRIBED(NIntroTargetButton, NComponentBase)

public:
    std::vector<std::string> bindIntroSteps;
    bool isToldByOwner = false;  // a tap may be refused: whoever accepts it calls OnClick

    virtual void OnClick();

protected:
    void OnStart() override;
};

// One whose tap shows something first.
class NIntroTargetButtonDelay : public NIntroTargetButton {
    DESCRIBED(NIntroTargetButtonDelay, NIntroTargetButton)

public:
    float delay = -1;  // seconds
    void OnClick() override;
};

// A node of the exploration map that a step is about. The map puts the marks on it when it makes the node.
struct MapNodeIntroTargetInfo {
    std::string IntroId;  // the step
    int MapNodeId = 0;
    bool TargetButtonEnable = true, IntroHighlightEnable = true;
};
