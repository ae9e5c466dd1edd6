#pragma once

#include "core/bus/NLogicBase.h"
#include "events/framework/IEventHandle.h"

struct BattlePassAddScore;
struct EraseGameFinish;
struct EraseStartGame;

// Turns won levels into points or done tasks of the battle pass.
class NBattlePassLogic : public NLogicBase, public IEventHandle {
    DESCRIBED(NBattlePassLogic, NLogicBase)

public:
    std::string ActivityTag() const override;
    bool IsEventRunning() const override;
    int CurrentEventId() const override;
    std::vector<StoryTimingData> GetCorrectStoryTimings() const override { return {}; }

private:
    void registerEvents() override;
    static void OnLevelStart(const EraseStartGame& event);
    void OnLevelFinish(const EraseGameFinish& event);
    void OnAddScore(const BattlePassAddScore& event);
    static void NotifyHaveReward();  // the red mark on its button
};
