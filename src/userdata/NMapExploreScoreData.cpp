/*
 * Lists the saved points and rounds of the map; start and end times are two parallel lists by
 * round.
 */
#include "userdata/NMapExploreScoreData.h"

DESCRIBE(NMapExploreScoreData) {
    SAVED(_stableStartTime);
    SAVED(_stableEndTime);
    SAVED(_triggerNodeId);
    SAVED(_startUniqueId);
    SAVED(_endUniqueId);
    SAVED(_round);
    SAVED(_mapExploreId);
    SAVED(_score);
    SAVED(_poped);
    SAVED(_claimStage);
}
