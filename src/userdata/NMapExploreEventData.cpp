/*
 * Lists the saved members that this event adds to its base.
 */
#include "userdata/NMapExploreEventData.h"

DESCRIBE(NMapExploreEventData) {
    SAVED(_exploreFinished);
    SAVED(_exploreProgress);
    SAVED(_settlementId);
}
