/*
 * Lists the saved members of the juice station and of the orders nested in its _orderList.
 */
#include "userdata/NJuiceStationData.h"

DESCRIBE(NJuiceStationOrderData) {
    SAVED(_id);
    SAVED(_leftMap);
    SAVED(_startTime);
}

DESCRIBE(NJuiceStationData) {
    SAVED(_recentEventEndTime);
    SAVED(_elementNumMap);
    SAVED(_orderList);
    SAVED(_collectedOrderList);
    SAVED(_makeJuiceNum);
}
