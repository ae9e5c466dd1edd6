#pragma once

#include <string>
#include <vector>

#include "core/bus/NComponentBase.h"

// Something on a screen that steps of the tutorial light up. They are named in any letter case.
class NIntroHighlight : public NComponentBase {
    DESCRIBED(NIntroHighlight, NComponentBase)

public:
    std::vector<std::string> bindIntroSteps;
};

// A button that steps of the tutorial wait for, or what holds several of which any will do.
class NIntroTargetButton : public NComponentBase {
    DESCRIBED(NIntroTargetButton, NComponentBase)

public:
    std::vector<std::string> bindIntroSteps;
    bool isToldByOwner = false;  // a tap may be refused: whoever accepts it calls OnClick

    void OnClick();

private:
    void OnStart() override;
};
