/*
 * Lists the saved members of the win streak and adds state and win type by hand as text. Reading
 * also brings older documents up to the present form.
 */
#include "userdata/NUserConstantWinData.h"

DESCRIBE(NUserConstantWinData) {
    SAVED(_id);
    SAVED(_isNew);
    SAVED(_neverOpend);
    SAVED(_isNewUser);
    SAVED(_openTimeForNewUser);
    SAVED(_isForNewUser);
    SAVED(_animationsPlayed);
    SAVED(_constantWinCount);
    SAVED(_eventId);
}

JsonNode NUserConstantWinData::ToJson() const {
    JsonNode json = UserRecord::ToJson();
    json.Add("_state", ToText(_state));
    json.Add("_winType", ToText(_winType));
    return json;
}

bool NUserConstantWinData::FromJson(const JsonNode& json) {
    const bool isComplete = UserRecord::FromJson(json);
    ReadMember(json["_state"], _state, State::CLOSE);
    ReadMember(json["_winType"], _winType, WinType::INVALID);
    // Needs _isForNewUser, so it must come after the described fields have been read.
    if (json && !json.Has("_winType")) _winType = _isForNewUser ? WinType::NEWBIE : WinType::COMMON;  // of old saves
    // A list of 7 steps grows to 10 with false at the end; an absent list stays absent.
    if (_animationsPlayed && _animationsPlayed->size() < DefaultCount) _animationsPlayed->resize(DefaultCount);
    return isComplete;
}
