#pragma once

#include "core/bus/NLogicBase.h"

// What the game does in every frame, wherever the player is.
class NGameLogic : public NLogicBase {
    DESCRIBED(NGameLogic, NLogicBase)

private:
    void OnUpdate() override;
};
