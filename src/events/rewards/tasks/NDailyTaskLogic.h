#pragma once

#include "core/bus/NLogicBase.h"
#include "events/rewards/chests/NChestUtils.h"
#include "events/rewards/tasks/TaskEvents.h"

class NGameDialogBase;

// The tasks of the day. Features tell what the player does, and it counts for the task of its kind. Done tasks bring
// points, which open chests of the day and of the week. All begin anew with the game day.
class NDailyTaskLogic : public NLogicBase {
    DESCRIBED(NDailyTaskLogic, NLogicBase)

public:
    static bool IsUnlocked();
    Payout ClaimDailyTask(int taskId);                                  // nothing when it isn't done, or was taken
    NChestUtils::Rewards ClaimChest(int chestId, bool isDoubleReward);  // of the day or of the week
    static NChestUtils::Rewards InChest(TableRow<NTableCumulativeReward> chest);

private:
    void registerEvents() override;
    void AddTaskProgress(NDailyTaskType type, int delta);
    void UpdateCheckTaskRefresh();
    Ref<NGameDialogBase> CheckDailyTaskCompletion();
    static void RefreshDailyTaskEntrance();
};
