#pragma once

#include "core/bus/NLogicBase.h"
#include "events/rewards/chests/NChestUtils.h"
#include "events/rewards/tasks/TaskEvents.h"
#include "tables/NTableManager.h"

class LoopedCallback;
class NGameDialogBase;
struct TryPopDialog;

// What is to be seen of the first steps has changed.
struct Refresh8DayUI : NGameEventBase<Refresh8DayUI> {};
struct Open8DayTaskDialog : NGameEventBase<Open8DayTaskDialog> {};

ENUM(N8DayTaskState, None, Claimed, NoStarted, InProgress, Completed)

// The small tasks of a player's first eight days. Each game day opens more of them; done ones open chests.
class N8DayTaskLogic : public NLogicBase {
    DESCRIBED(N8DayTaskLogic, NLogicBase)

public:
    static N8DayTaskState GetTaskStatus(int taskId);
    static int SecondsLeft();
    static bool HasReward();

    Payout ClaimTask(int taskId);                // nothing when it isn't done, or was taken
    NChestUtils::Rewards ClaimChest(int index);  // all that is in it

private:
    Ref<LoopedCallback> _updatePerSecHdl;
    bool _taskEnded = false;

    void registerEvents() override;
    static bool IsAvaliable();
    void Start();
    void UpdateTasks();
    void UpdateEnter();
    void Set(N8DayTaskType type, int value);
    void Add(N8DayTaskType type, int delta);
    void OnLevel(const UpdateM3Task& event);
    void OnTryPopDialog(const TryPopDialog& event);
    static Ref<NGameDialogBase> ShowDialog();
};
