/*
 * Lists the saved fields; Deeds.cpp finds the claimed tasks and both chest lists by name.
 */
#include "userdata/NDailyTaskData.h"

DESCRIBE(NDailyTaskData) {
    SAVED(_lastTimeRefreshDailyTask);
    SAVED(_progress);
    SAVED(_dailyActivity);
    SAVED(_weeklyActivity);
    SAVED(_openedDailyChests);
    SAVED(_openedWeeklyChests);
    SAVED(_claimedDailyTasks);
}
