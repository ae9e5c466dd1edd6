#pragma once

#include "core/bus/NLogicBase.h"
#include "match3/levels/LevelEvents.h"
#include "match3/levels/PlayEvents.h"

// The stages of the weekly challenge. They cost moves of its one stock, which is also their limit, and pay tickets.
class NEraseChallengeGameLogic : public NLogicBase {
    DESCRIBED(NEraseChallengeGameLogic, NLogicBase)

public:
    static int TicketsOf(const NEraseRuntimeData& play);  // for winning it

private:
    void registerEvents() override;
    void OnPrepare(const ChallengePrepare& event);
    void OnPlay(const ErasePlayChallenge& event);
    void PlayGame(int stageId, int index, const std::vector<ReplaceBooster>& usedItems,
                  const LevelPages& eraseMapDatas);
    void OnTryContinue(const EraseTryContinueGame& event);
    void OnIncreaseMove(const EraseIncreaseMove& event);
    void OnRestart(const EraseChallengeRestart& event);

    void PayLeftStage();
    void OnFinish(const EraseChallengeFinish& event);
    void ChallengeSuccess(const LevelPlay& runtime);
    void ChallengeFail(const LevelPlay& runtime, NEraseExitOption option);
    void GoBackAfterWin();
    void GoBackAfterLoss(int moveUsed, NEraseExitOption option);
};
