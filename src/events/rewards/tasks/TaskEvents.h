#pragma once

#include "core/bus/NGameEvent.h"
#include "events/rewards/tasks/TaskTypes.h"

struct DailyTaskProgressAdded : NGameEventBase<DailyTaskProgressAdded> {
    NDailyTaskType taskType{};
    int deltaProgress = 0;
};
