/*
 * Lists the saved members of the snack bar and of the materials nested in its _materials.
 */
#include "userdata/NSnackBarEventData.h"

DESCRIBE(SnackMaterialData) {
    SAVED(_id);
    SAVED(_count);
}

DESCRIBE(NSnackBarEventData) {
    SAVED(_lastRefreshTime);
    SAVED(_todayFoodCount);
    SAVED(_targetLevel);
    SAVED(_newMaterialId);
    SAVED(_newMaterialCount);
    SAVED(_takeReward);
    SAVED(_materials);
}
