#pragma once

#include "core/bus/NLogicBase.h"

// Biscuit's way to the player: seen first, taken in later, and with a room of his own in the end.
class NPetLogic : public NLogicBase {
    DESCRIBED(NPetLogic, NLogicBase)

public:
    void ClaimPet();

private:
    void registerEvents() override;
};
