#include "userdata/shop/NTotalRechargeData.h"

DESCRIBE(NTotalRechargeData) {
    SAVED(_id);
    SAVED(_isNew);
    SAVED(_chargeNum);
    SAVED(_chargeDollarNum);
    SAVED(_passGear);
}

JsonNode NTotalRechargeData::ToJson() const {
    JsonNode json = UserRecord::ToJson();
    json.Add("_state", ToText(_state));
    return json;
}

bool NTotalRechargeData::FromJson(const JsonNode& json) {
    const bool isComplete = UserRecord::FromJson(json);
    ReadMember(json["_state"], _state, EventState::CLOSE);
    return isComplete;
}

void NTotalRechargeData::OpenEvent(int eventId, bool isNew) {
    _id = eventId;
    _isNew = isNew;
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
