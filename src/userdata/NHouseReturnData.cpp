/*
 * Lists the saved members of the house return; _state is not listed, so a new record starts with
 * CLOSE.
 */
#include "userdata/NHouseReturnData.h"

DESCRIBE(NHouseReturnData) {
    SAVED(_id);
    SAVED(_closeUniqueId);
    SAVED(_eventId);
    SAVED(_houseReturnId);
    SAVED(_lastEndId);
    SAVED(_lastEndShowId);
    SAVED(_festivalId);
    SAVED(_roomIds);
    SAVED(_currencyEnoughIds);
    SAVED(_LastAutoShowCoinPackageSec);
    SAVED(_lastHouseReturnFes);
}
