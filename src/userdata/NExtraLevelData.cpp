/*
 * Lists the saved members of the extra levels; the listeners are left out.
 */
#include "userdata/NExtraLevelData.h"

DESCRIBE(NExtraLevelData) {
    SAVED(_energy);
    SAVED(_levelIndex);
    SAVED(_cdStart);
    SAVED(_procRewards);
}
