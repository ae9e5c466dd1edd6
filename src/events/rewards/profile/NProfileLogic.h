#pragma once

#include "core/bus/NLogicBase.h"

// Keeps which pictures and frames the player has for himself, and which ones he has chosen.
class NProfileLogic : public NLogicBase {
    DESCRIBED(NProfileLogic, NLogicBase)
    void registerEvents() override;
    void ListenForDialogs();
    void OnUnlockIcon(int id);
    void OnUnlockFrame(int id);
};
