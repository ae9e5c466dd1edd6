#include "userdata/rewards/NWeekendRewardData.h"

DESCRIBE(NWeekendRewardData) {
    SAVED(_ifCollectedArr);
    SAVED(_isNew);
    SAVED(_id);
}

JsonNode NWeekendRewardData::ToJson() const {
    JsonNode json = UserRecord::ToJson();
    json.Add("_state", ToText(_state));
    return json;
}

bool NWeekendRewardData::FromJson(const JsonNode& json) {
    const bool isComplete = UserRecord::FromJson(json);
    _ifCollectedArr.resize(days);
    ReadMember(json["_state"], _state, State::CLOSE);
    return isComplete;
}

void NWeekendRewardData::OpenWeekendReward(int id, bool isNew) {
    _id = id;
    _isNew = isNew;
    if (isNew) _ifCollectedArr.assign(days, false);
    Store(_state, State::OPEN);
}
