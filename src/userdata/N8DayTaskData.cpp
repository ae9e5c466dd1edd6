/*
 * Lists the saved fields; Deeds.cpp finds _claimedTasks and _openedChests by name.
 */
#include "userdata/N8DayTaskData.h"

DESCRIBE(N8DayTaskData) {
    SAVED(_startTime);
    SAVED(_curDayIdx);
    SAVED(_lastTimeRefresh8DayTask);
    SAVED(_progress);
    SAVED(_claimedTasks);
    SAVED(_openedChests);
    SAVED(_ended);
}
