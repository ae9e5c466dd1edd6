/*
 * Holds the state of a level race: the robots, the player's rank and track, the levels where a
 * round starts and ends, and which dialogs were shown. NewOpen begins a run of the event and
 * clears the round through ResetRaceData; SetRaceData then fixes the levels of a round. Changes of
 * rank or of a robot's level also go out through RaceDataChanged, after the new values are in
 * place.
 */
#include "userdata/tournaments/NBeatLevelRaceData.h"

#include <limits>

#include "core/time/NTimeUtils.h"
#include "events/framework/NActivityHelper.h"
#include "events/tournaments/race/NBeatLevelRaceHelper.h"
#include "runtime/NGameRuntime.h"
#include "userdata/NUserData.h"
#include "userdata/framework/NCalenderData.h"
#include "userdata/queries/Levels.h"

DESCRIBE(BeatLevelRaceRobotData) {
    SAVED(_robotId);
    SAVED(_track);
    SAVED(_rank);
    SAVED(_curLevel);
    SAVED(_name);
    SAVED(_avatarId);
    SAVED(_isClaimedReward);
}

DESCRIBE(NBeatLevelRaceData) {
    SAVED(_robots);
    SAVED(_curLevelTime);
    SAVED(_raceStartSeverTime);
    SAVED(_eventEndTime);
    SAVED(_rank);
    SAVED(_track);
    SAVED(_isClaimReward);
    SAVED(_levelStart);
    SAVED(_levelEnd);
    SAVED(_alreadyShowNoticeDialog);
    SAVED(_alreadyShowOpenDialog);
    SAVED(_alreadyShowMainDialog);
    SAVED(_alreadyShowEndDialog);
    SAVED(_rounds);
}

void BeatLevelRaceRobotData::SetClaimedReward(bool isClaimed) {
    _isClaimedReward = isClaimed;
    // A robot's record has no link to the race that holds it, so the change is reported through
    // the global user data.
    NGameRuntime::UserData()->NotifyDataChange();
}

std::string BeatLevelRaceRobotData::ToString() const {
    return Format("robotId: {0} name: {1} avatarId: {2} level: {3} rank: {4}  track: {5} ", _robotId,
                  _name.value_or(""), _avatarId, _curLevel, _rank, _track);
}

// Runs of the calendar have an end of their own, all others follow the event's row.
static int EndOfRun(const NUserData& user, int eventId) {
    if (const auto run = user.calenderData().GetRunningEvent(eventId)) return run->endTime;
    const DateTime end = NActivityHelper::GetNextEndDate(eventId, NTimeUtils::GetNormalRefreshTime());
    // The limit is applied while the value is still a long long; a far end date would not fit into
    // an int.
    return static_cast<int>(std::min<long long>(NTimeUtils::TotalSeconds(end), std::numeric_limits<int>::max()));
}

void NBeatLevelRaceData::NewOpen(const EventDataArgs& args) {
    NBaseEventData::NewOpen(args);
    _alreadyShowNoticeDialog = _alreadyShowEndDialog = false;
    _eventEndTime = EndOfRun(_userData, args.EventId);
    _rounds = 0;
    ResetRaceData();
    NBeatLevelRaceHelper::ClearPlayerPrefs();
}

void NBeatLevelRaceData::SetRaceData(int level) {
    _levelStart = level;
    // Rounds up to a multiple of 5: from level 30 or 34 the round ends at 45, from 35 at 50. The
    // highest level of the game caps it, so the last rounds can be shorter.
    _levelEnd = std::min(NGameTableTools::GetMaxLevel(), (level + 11 + 4) / 5 * 5);
    NotifyDataChange();
}

void NBeatLevelRaceData::ResetRaceData() {
    _levelStart = _levelEnd = 0;
    // The notice and end dialogs and the number of rounds belong to the whole event, so only
    // NewOpen resets them.
    _alreadyShowOpenDialog = _alreadyShowMainDialog = false;
    _robots.clear();
    _curLevelTime = _raceStartSeverTime = 0;
    _rank = _track = 0;
    _isClaimReward = false;
    NotifyDataChange();
}

void NBeatLevelRaceData::RefreshRobotData(BeatLevelRaceRobotData& robot, int rank, int level) {
    // With an unknown rank the new level is dropped too, so rank and level change together.
    if (rank == -1 || (rank == robot._rank && level == robot._curLevel)) return;
    robot._rank = rank;
    robot._curLevel = level;
    NotifyDataChange();
    NotifyRaceDataChange();
}

int NBeatLevelRaceData::CurLevel() const { return _userData.GetLevel(); }

void NBeatLevelRaceData::RefreshPlayerRank(int rank) {
    if (rank == -1 || rank == _rank) return;
    Store(_rank, rank);
    NotifyRaceDataChange();
}
