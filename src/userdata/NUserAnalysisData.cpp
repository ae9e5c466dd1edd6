/*
 * Lists the saved launch times and the lengths of the streaks.
 */
#include "userdata/NUserAnalysisData.h"

DESCRIBE(NUserAnalysisData) {
    SAVED(_firstLaunchTime);
    SAVED(_firstConstLaunchDay);
    SAVED(_firstConstLaunchEnded);
    SAVED(_lastLaunchTime);
    SAVED(_constLaunchDay);
}
