/*
 * Lists the saved progress through the events for new players.
 */
#include "userdata/NBeginnerEventData.h"

DESCRIBE(NBeginnerEventData) {
    SAVED(_passedEvents);
    SAVED(_currentEventId);
    SAVED(_finished);
    SAVED(_allPassedTime);
    SAVED(_gotRewardId);
}
