// The racers that the game plays itself. Each has a time for every level, which follows from the start of the race, his
// row and his number alone: so he is where he should be, however long the game was closed.
#include "core/numbers/RandomUtils.h"
#include "core/text/StringUtils.h"
#include "core/time/NTimeUtils.h"
#include "engine/base/Log.h"
#include "events/tournaments/NTourRankDataTool.h"
#include "events/tournaments/race/NBeatLevelRaceHelper.h"
#include "events/tournaments/race/NBeatLevelRaceLogic.h"
#include "tables/LevelTables.h"
#include "tables/TournamentTables.h"

using Race = NBeatLevelRaceHelper;

// Draws one racer from each of the row's lists of IDs. Each needs a track of his own, because
// _raceDatas has one slot per track; track 2 is missing from the choice as it is the player's.
// Four tracks are left, so a row may hold at most four lists.
bool NBeatLevelRaceLogic::GenerateRobotData() {
    auto& race = *EventData();
    const auto row = Race::RaceEntry();
    if (!row) return false;
    auto names = NTourRankDataTool::GetPlayerNamesCurLang();
    auto avatars = NTourRankDataTool::GetFreeAvatars();
    std::vector<int> tracks{1, 3, 4, 5};
    race.Robots().clear();
    for (int i = 0; i < row->RobotListCount; ++i) {
        const int id = GameUtils::RandomElement(GameUtils::ParseStrList(row->GetRobotListByIndex(i), ';'));
        const auto robot = NTableManager::GetRobotByID(id);
        if (!robot || robot->Type != Race::RobotType) {
            LogError("The robot ID {0} is not beat_level_race", id);
            return false;
        }
        const int track = GameUtils::TakeRandomElement(tracks);
        race.Robots().push_back({._robotId = id,
                                 ._track = track,
                                 ._rank = track,
                                 ._curLevel = race.CurLevel(),
                                 ._name = GameUtils::TakeRandomElement(names),
                                 ._avatarId = GameUtils::TakeRandomElement(avatars)});
    }
    // By track, which at the start is also by place.
    std::ranges::sort(race.Robots(), {}, &BeatLevelRaceRobotData::_track);
    return true;
}

// Builds each racer's timetable: entry 0 is the start of the race, entry n the time at which he
// reaches LevelStart + n. The save doesn't hold these times, so the same input has to give the
// same result on every call.
void NBeatLevelRaceLogic::SetRobotRefreshTimeList() {
    const auto& race = *EventData();
    const auto row = Race::RaceEntry();
    _robotRefreshTimeDict.clear();
    scheduledRace = race.RaceStartSeverTime();
    for (const auto& racer : race.Robots()) {
        auto& times = _robotRefreshTimeDict[racer._robotId];
        times.push_back(scheduledRace);
        const auto robot = NTableManager::GetRobotByID(racer._robotId);
        // Without his row he keeps the single entry and stays at the start, and lookups by his ID
        // still find him.
        if (!robot || !row) continue;
        // With start 41, goal 56 and at most 8 changes, he stops at 49 and doesn't reach the goal.
        const int last = std::min(race.LevelStart() + robot->ScoreChangeMaxTimes, race.LevelEnd());
        for (int level = race.LevelStart() + 1; level <= last; ++level) {
            // The table gives minutes. The seed is the level plus the racer's ID, so he takes the
            // same time for that level whenever the list is rebuilt.
            const float seconds = GameUtils::RandomBySeed(
                robot->ScoreChangeIntervalMin * 60, robot->ScoreChangeIntervalMax * 60 + 1, level + racer._robotId);
            const auto played = NTableManager::GetM3LevelByID(level);
            const int hardness = played ? played->HardLevel : 0;
            // Times add up: from 1000, with 600 seconds drawn and 120 added for a level of
            // hardness 1, he arrives at 1720. A level without a row adds nothing.
            times.push_back(times.back() + static_cast<int>(seconds) +
                            (hardness == 1   ? row->AdditionMiddle
                             : hardness == 2 ? row->AdditionHard
                                             : 0));
        }
    }
}

// He never falls back.
int NBeatLevelRaceLogic::GetRobotNewestLevel(const BeatLevelRaceRobotData& robot) const {
    // This throws for a racer without a timetable, so CalculateRank makes sure of the list first.
    const auto& times = _robotRefreshTimeDict.at(robot._robotId);
    const int start = EventData()->LevelStart(), now = NTimeUtils::StableServerTime();
    // The search begins at his saved level, kept within the list. With start 41, times 1000, 1700
    // and 2500 and the clock at 1800, it stops at entry 1: level 42.
    int level = std::clamp(robot._curLevel - start, 0, static_cast<int>(times.size()) - 1);
    while (level + 1 < static_cast<int>(times.size()) && now >= times[level + 1]) ++level;
    return start + level;
}

void NBeatLevelRaceLogic::CalculateRank() {
    auto& race = *EventData();
    // The timetable lives in memory alone. It is empty after a restart, and a different start time
    // shows that it belongs to another race.
    if (_robotRefreshTimeDict.empty() || scheduledRace != race.RaceStartSeverTime()) SetRobotRefreshTimeList();
    // A level won without a connection left 0 here; the first refresh online counts as his
    // arrival.
    if (race.CurLevelTime() == 0) race.SetCurLevelTime(NTimeUtils::StableServerTime());
    _raceDatas.fill({});
    // Cut off at the goal, so that playing on beyond it doesn't put him ahead of a racer who got
    // there earlier.
    _raceDatas[Race::PlayerRaceTrack - 1] = {std::min(race.CurLevel(), race.LevelEnd()), race.CurLevelTime()};
    for (auto& robot : race.Robots()) {
        robot._curLevel = GetRobotNewestLevel(robot);
        const int time = _robotRefreshTimeDict.at(robot._robotId)[robot._curLevel - race.LevelStart()];
        _raceDatas.at(robot._track - 1) = {robot._curLevel, time};
    }
}

// Who has come farther is ahead, then who was there first, then the one farther from us.
int NBeatLevelRaceLogic::RankOf(int track) const {
    const auto place = [this](int of) {
        const RaceData& racer = _raceDatas.at(of - 1);
        // Tuples compare from the left and the smallest is ahead, hence the minus before the
        // level. Level 45 at time 800 beats level 45 at 900, and both beat level 44. The track
        // differs for each, so no two share a place.
        return std::tuple(-racer.level, racer.levelTime, of);
    };
    int rank = 1;
    // Each one ahead adds 1. A track without a racer has level 0 and falls behind those who run.
    for (int other = 1; other <= static_cast<int>(_raceDatas.size()); ++other) rank += place(other) < place(track);
    return rank;
}

bool NBeatLevelRaceLogic::RefreshRank() {
    auto& race = *EventData();
    // Without a connection there is no server time to go by, and place 0 means that there is no
    // race.
    if (NGameRuntime::Instance()->IsOffline() || race.Rank() == 0) return false;
    // All five slots have to be filled before the first RankOf, which compares a track with the
    // others.
    CalculateRank();
    for (auto& robot : race.Robots()) race.RefreshRobotData(robot, RankOf(robot._track), robot._curLevel);
    race.RefreshPlayerRank(RankOf(Race::PlayerRaceTrack));
    return false;  // the timer goes on
}
