#pragma once

#include "core/bus/NLogicBase.h"

// Lets the player choose between two copies of his save.
class NAccountLogic : public NLogicBase {
    DESCRIBED(NAccountLogic, NLogicBase)

private:
    bool isUndecided = false;

    void registerEvents() override;
    void Ask();
};
