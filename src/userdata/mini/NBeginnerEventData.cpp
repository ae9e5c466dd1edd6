/*
 * Tracks a player's way through a series of events: the running id moves to the list of passed
 * ones when its event ends, and a time, a flag and a reward id describe what follows the last. Two
 * shortcuts write the same fields directly, to jump to an event or to the end.
 */
#include "userdata/mini/NBeginnerEventData.h"

#include "core/time/NTimeUtils.h"
#include "engine/base/Log.h"
#include "events/mini/beginner/NBeginnerEventHelper.h"
#include "tables/EventTables.h"

DESCRIBE(NBeginnerEventData) {
    SAVED(_passedEvents);
    SAVED(_currentEventId);
    SAVED(_finished);
    SAVED(_allPassedTime);
    SAVED(_gotRewardId);
}

void NBeginnerEventData::EndBeginnerEvent() {
    // Both -1 and 0 count as nothing running; without this check they would land in the list of
    // passed events.
    if (_currentEventId < 1) return LogError("没有正在进行中的新手活动!");
    _passedEvents.push_back(_currentEventId);
    Store(_currentEventId, -1);
}

// Ids of the series are not ids of the event table; the row links the two.
int NBeginnerEventData::GetRunningEventId() const {
    const auto row = NTableManager::GetBeginnerEventByID(_currentEventId);
    return row ? row->EventId : -1;
}

void NBeginnerEventData::AllPassed() { Store(_allPassedTime, NTimeUtils::GetLocalStableTime()); }

void NBeginnerEventData::Reopen() {
    _finished = false;
    _allPassedTime = _gotRewardId = 0;
    NotifyDataChange();
}

void NBeginnerEventData::PassEventTo(int id) {
    _passedEvents.clear();
    // Takes the ids to run from 1 without gaps: id 4 fills the list with 1, 2 and 3, id 1 leaves
    // it empty.
    for (int passed = 1; passed < id; ++passed) _passedEvents.push_back(passed);
    _currentEventId = id;
    Reopen();
}

void NBeginnerEventData::DebugFinish() {
    _passedEvents.clear();
    for (const auto& row : NTableManager::GetBeginnerEvent().entries()) _passedEvents.push_back(row.Id);
    _finished = true;
    // IsAllPassed asks only for a time above 0, so 1 is enough.
    _allPassedTime = 1;
    _gotRewardId = 100;
    _currentEventId = -1;
    NotifyDataChange();
}

std::string NBeginnerEventData::ToString() const {
    return Format("day: {0} running: {1}", NBeginnerEventHelper::GetBeginnerDayNum(), _currentEventId);
}
