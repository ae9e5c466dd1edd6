/*
 * Lists what is saved of the elite tournament: the wins so far and, nested, the current level.
 */
#include "userdata/NEliteTourData.h"

DESCRIBE(NEliteLevelData) {
    SAVED(_levelId);
    SAVED(_isLoopLevel);
    SAVED(_levelFile);
    SAVED(_hardLevel);
    SAVED(_rewardBasicCoin);
    SAVED(_rewardBasicGem);
}

DESCRIBE(NEliteTourData) {
    SAVED(_level);
    SAVED(_levelData);
}
