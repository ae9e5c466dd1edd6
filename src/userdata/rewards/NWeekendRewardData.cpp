/*
 * Loads and opens a weekend's rewards, keeping one collected flag for each of three days.
 */
#include "userdata/rewards/NWeekendRewardData.h"

DESCRIBE(NWeekendRewardData) {
    SAVED(_ifCollectedArr);
    SAVED(_isNew);
    SAVED(_id);
    SAVED_NAME(_state, State::CLOSE);
}

bool NWeekendRewardData::FromJson(const JsonNode& json) {
    const bool isComplete = UserRecord::FromJson(json);
    // Gives a shorter saved list its missing days as not collected.
    _ifCollectedArr.resize(days);
    return isComplete;
}

void NWeekendRewardData::OpenWeekendReward(int id, bool isNew) {
    _id = id;
    _isNew = isNew;
    // Opening the same weekend again keeps its flags.
    if (isNew) _ifCollectedArr.assign(days, false);
    Store(_state, State::OPEN);
}
