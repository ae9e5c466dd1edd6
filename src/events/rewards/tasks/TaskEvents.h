#pragma once

#include "core/bus/NGameEvent.h"
#include "events/rewards/tasks/TaskTypes.h"

class NEraseStatistics;

struct DailyTaskProgressAdded : NGameEventBase<DailyTaskProgressAdded> {
    NDailyTaskType taskType{};
    int deltaProgress = 0;
};

// A level has ended, or a booster was used: what was done there counts for the tasks of the first eight days.
struct UpdateM3Task : NGameEventBase<UpdateM3Task> {
    const NEraseStatistics* eraseStatisticsData = nullptr;
};

struct New8DayTaskProgressAdded : NGameEventBase<New8DayTaskProgressAdded> {
    N8DayTaskType taskType{};
    int delta = 0;
};

// The tasks of the day: one has come further; points, chests or the day have changed.
struct DailyTaskListRefresh : NGameEventBase<DailyTaskListRefresh> {
    int taskId = 0;
};
struct DailyTaskActivityRefreshed : NGameEventBase<DailyTaskActivityRefreshed> {};
