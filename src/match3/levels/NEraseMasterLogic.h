#pragma once

#include "match3/levels/NBaseEraseLevelLogic.h"

// Won levels that are played again, for those who have won them all.
class NEraseMasterLogic : public NBaseEraseLevelLogic {
    DESCRIBED(NEraseMasterLogic, NBaseEraseLevelLogic)

private:
    void registerEvents() override;
    NGameMode GameMode() const override { return NGameMode::MASTER; }
    void OnWon(const NEraseRuntimeData& play, int playCount) override;
};
