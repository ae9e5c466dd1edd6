#pragma once

#include "core/bus/NLogicBase.h"

// Counts the rolls that won levels bring for the dice board.
class NMonopolyLogic : public NLogicBase {
    DESCRIBED(NMonopolyLogic, NLogicBase)
    void registerEvents() override;
};
