/*
 * Keeps one run of a purchase event: charges add up, and claimed gears are listed by index until a
 * new run clears them.
 */
#include "userdata/shop/NTotalRechargeData.h"

DESCRIBE(NTotalRechargeData) {
    SAVED(_id);
    SAVED(_isNew);
    SAVED(_chargeNum);
    SAVED(_chargeDollarNum);
    SAVED(_passGear);
    SAVED_NAME(_state, EventState::CLOSE);
}

void NTotalRechargeData::OpenEvent(int eventId, bool isNew) {
    _id = eventId;
    _isNew = isNew;
    // Reopening the same run keeps its progress. The dollar total outlives a new run too.
    if (isNew) {
        _chargeNum = 0;
        _passGear.clear();
    }
    Store(_state, EventState::OPEN);
}

void NTotalRechargeData::ClaimGear(int index) {
    _passGear.push_back(index);
    NotifyDataChange();
}
