/*
 * Runs levels in MASTER mode through two events added to those of the base class: one opens the
 * start dialog, the other hands its settings to OnPlayLevel. A win is then written to the player's
 * match-3 record.
 */
#include "match3/levels/NEraseMasterLogic.h"

#include "match3/model/NEraseRuntimeData.h"
#include "match3/model/NM3UserData.h"
#include "runtime/NGameRuntime.h"
#include "userdata/NUserData.h"

DESCRIBE(NEraseMasterLogic) {}

void NEraseMasterLogic::registerEvents() {
    // The override replaces the base version, so without this call the listeners of the base class
    // would be missing.
    NBaseEraseLevelLogic::registerEvents();
    Listen<MaterPrepare>([this](const auto& event) { OpenStartDialog(event.levelId); });
    Listen<ErasePlayMaster>([this](const auto& event) {
        OnPlayLevel({.levelId = event.levelId,
                     .eraseMapDatas = event.eraseMapDatas,
                     .usedItems = event.usedItems,
                     .isUnLimitEnergy = event.isUnLimitEnergy,
                     .endLastGame = event.endLastGame,
                     .gameMode = NGameMode::MASTER});
    });
}

void NEraseMasterLogic::OnWon(const NEraseRuntimeData& play, int) {
    auto& record = NGameRuntime::UserData()->m3UserData();
    record.IncreateMasterPassed();
    record.SetMasterFailedLevel(0);  // the next one is a new one
    record.PassMasterLevel(play.levelId);
}
