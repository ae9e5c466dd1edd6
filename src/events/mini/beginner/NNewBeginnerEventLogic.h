#pragma once

#include "core/bus/NLogicBase.h"

struct TryPopDialog;

// For some new players both first events begin as soon as their levels are reached, and end together.
class NNewBeginnerEventLogic : public NLogicBase {
    DESCRIBED(NNewBeginnerEventLogic, NLogicBase)

private:
    void registerEvents() override;
    void OnPop(const TryPopDialog& event);
};
