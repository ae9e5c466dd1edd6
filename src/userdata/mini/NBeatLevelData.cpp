/*
 * Keeps the record of one run of an event that counts won levels. Opening either starts afresh or
 * resumes, a win raises a capped count, and claimed steps are marked in a map. A restart wipes
 * what belongs to the run but leaves the time of the last reward. The size of the last gain lives
 * in memory alone, so loading a save sets it to zero.
 */
#include "userdata/mini/NBeatLevelData.h"

#include <algorithm>

#include "core/time/NTimeUtils.h"
#include "events/mini/beatlevel/NBeatLevelHelper.h"
#include "tables/EventTables.h"
#include "userdata/NUserData.h"

DESCRIBE(NBeatLevelData) {
    SAVED(_id);
    SAVED(_eventId);
    SAVED(_beatLevelId);
    SAVED(_lastRewardTime);
    SAVED(_passNum);
    SAVED(_poped);
    SAVED(_neverOpend);
    SAVED(_isNewUser);
    SAVED(_gotRewardDic);
    SAVED(_endTime);
    SAVED_NAME(_state, State::CLOSE);
}

bool NBeatLevelData::FromJson(const JsonNode& json) {
    const bool isComplete = UserRecord::FromJson(json);
    if (json.Has("_gotReward")) {  // old saves know one chest, and two kinds of players
        bool isForNewUser = false;
        saved::ParseSimple(json["_isForNewUser"].Text(), isForNewUser);
        // The single chest of an old save becomes step 0 of the map, so HasReward(0) answers for
        // it.
        _gotRewardDic.Clear();
        saved::ParseSimple(json["_gotReward"].Text(), _gotRewardDic[0]);
        _beatLevelId = isForNewUser ? 1 : 2;
    }
    _lastAddNum = 0;
    return isComplete;
}

void NBeatLevelData::Open(int id, int beatLevelId, bool isNew, int evtId) {
    _id = id;
    _eventId = evtId;
    _beatLevelId = beatLevelId;
    _state = State::OPEN;
    if (isNew) Restart();
    NotifyDataChange();
}

void NBeatLevelData::OpenLimitTime(int id, int beatLevelId, int duration, int evtId) {
    Open(id, beatLevelId, true, evtId);
    // Has to follow Open, whose restart sets the end time to 0.
    _endTime = NTimeUtils::StableServerTime() + duration;
}

void NBeatLevelData::Restart() {
    _endTime = _passNum = _lastAddNum = 0;
    _poped = _neverOpend = _isNewUser = false;
    _gotRewardDic.Clear();
}

void NBeatLevelData::PassLevel() {
    // With 10 levels in all, a win at 9 gives 10 and a gain of 1; a further win stays at 10 with a
    // gain of 0.
    const int passed = std::min(_passNum + 1, NBeatLevelHelper::GetBeatLevelTotalCount());
    _lastAddNum = passed - _passNum;
    Store(_passNum, passed);
}

void NBeatLevelData::GetReward(int step) {
    _gotRewardDic[step] = true;
    NotifyDataChange();
}

bool NBeatLevelData::IsNewUser() {
    if (_isNewUser) return true;
    // Reached only while the flag is down, so a player who outgrows the event's level later still
    // counts as new. Without the event's row nobody becomes new.
    const auto event = NTableManager::GetEventByID(NBeatLevelHelper::NewerEventId);
    StoreNew(_isNewUser, event && _userData.GetLevel() <= event->Level);
    return _isNewUser;
}
