#pragma once

#include "match3/levels/NBaseEraseLevelLogic.h"

// The levels of the elite tournament. Each won one scores there, and its ranks are shown before the player goes home.
class NEraseEliteLevelLogic : public NBaseEraseLevelLogic {
    DESCRIBED(NEraseEliteLevelLogic, NBaseEraseLevelLogic)

private:
    void registerEvents() override;
    NGameMode GameMode() const override { return NGameMode::ELITE; }
    void OnWon(const NEraseRuntimeData& play, int playCount) override;
    void Leave(NEraseEndReason reason, PopCondition popCondition, int levelId) override;
};
