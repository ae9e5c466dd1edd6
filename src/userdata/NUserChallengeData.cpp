/*
 * Lists the saved members of the weekly challenge and adds its state, which is not in the list, by
 * hand as text under a key that both directions share.
 */
#include "userdata/NUserChallengeData.h"

DESCRIBE(NUserChallengeData) {
    SAVED(_id);
    SAVED(_stepLeft);
    SAVED(_stepUsed);
    SAVED(_rewardedStep);
    SAVED(_position);
    SAVED(_resetTimes);
    SAVED(_isNew);
    SAVED(_ticketsInChallenge);
    SAVED(_recoveryStartTime);
}

JsonNode NUserChallengeData::ToJson() const {
    JsonNode json = UserRecord::ToJson();
    json.Add("_state", ToText(_state));
    return json;
}

bool NUserChallengeData::FromJson(const JsonNode& json) {
    const bool isComplete = UserRecord::FromJson(json);
    ReadMember(json["_state"], _state, State::CLOSE);
    return isComplete;
}

void NUserChallengeData::ModifyTicketsInChallenge(long long delta) {
    // With 5 tickets, a delta of 2 gives 7, while -3 leaves 5 and stores nothing.
    if (delta >= 1) Store(_ticketsInChallenge, _ticketsInChallenge + delta);
}
