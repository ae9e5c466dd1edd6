#pragma once

#include "core/bus/NLogicBase.h"
#include "runtime/LoginEvents.h"

// Leads from the loading screen to the player's home, online or offline.
class NLoginLogic : public NLogicBase {
    DESCRIBED(NLoginLogic, NLogicBase)

private:
    void registerEvents() override;
    void OnStartLogin(const StartLogin& event);
};
