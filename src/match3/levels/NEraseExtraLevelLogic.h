#pragma once

#include "core/bus/NLogicBase.h"
#include "match3/levels/LevelEvents.h"
#include "match3/levels/PlayEvents.h"

// The levels of the extra-level event: a row that is won one after the other. They cost pencils in place of hearts and
// pay gems, and the player always goes back to the event.
class NEraseExtraLevelLogic : public NLogicBase {
    DESCRIBED(NEraseExtraLevelLogic, NLogicBase)

public:
    static void GoBack(NEraseEndReason reason);

private:
    void registerEvents() override;
    void OnPrepare(const ExtraLevelPrepare& event);
    void PlayGame(int levelId, const std::vector<ReplaceBooster>& usedItems, const LevelPages& eraseMapDatas);
    void OnTryContinue(const EraseTryContinueGame& event);
    static void PayLeftLevel();
    void OnGameFinish(const EraseGameFinish& event);
    void GameSuccess(const LevelPlay& runtime);
    void GameFail(const LevelPlay& runtime, NEraseExitOption option);
};
