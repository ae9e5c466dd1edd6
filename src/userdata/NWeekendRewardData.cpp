/*
 * Saves the weekend rewards, with the state added by hand to the described fields.
 */
#include "userdata/NWeekendRewardData.h"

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
    // Read after the base fields; the result speaks for those alone.
    ReadMember(json["_state"], _state, State::CLOSE);
    return isComplete;
}
