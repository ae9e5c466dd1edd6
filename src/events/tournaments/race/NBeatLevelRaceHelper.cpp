/*
 * Answers questions about the race from the save, the tables and the event's state, for the
 * button, the logic and the dialogs. It holds no race data itself; its one piece of shared state
 * is CanClaimReward, which CanSettlement sets anew on each call. It also names the device settings
 * that hold what the player last saw, and deletes them together when a race is finished.
 */
#include "events/tournaments/race/NBeatLevelRaceHelper.h"

#include <algorithm>

#include "core/text/TimeTextUtils.h"
#include "core/time/NTimeUtils.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/device/Settings.h"
#include "engine/template/Template.h"
#include "events/framework/NEventHelper.h"
#include "events/tournaments/elite/NEliteTournamentHelper.h"
#include "events/tournaments/race/NBeatLevelRaceNode.h"
#include "runtime/NGameRuntime.h"
#include "tables/EventTables.h"
#include "tables/TournamentTables.h"
#include "userdata/NUserData.h"
#include "userdata/queries/Levels.h"
#include "userdata/tournaments/NBeatLevelRaceData.h"

NBeatLevelRaceData& NBeatLevelRaceHelper::EventData() { return NGameRuntime::UserData()->BeatLevelRaceData(); }
bool NBeatLevelRaceHelper::IsEventRunning() { return EventData().State() == EventState::Open; }
// Places count from 1, so 0 means that no race has begun or that it has been reset.
bool NBeatLevelRaceHelper::IsInRace() { return EventData().Rank() > 0; }

TableRow<NTableEvent> NBeatLevelRaceHelper::EventEntry() { return NTableManager::GetEventByID(EventData().EventId()); }
TableRow<NTableBeatLevelRace> NBeatLevelRaceHelper::RaceEntry() {
    return NTableManager::GetBeatLevelRaceByID(EventData().EventParamId());
}
std::string NBeatLevelRaceHelper::BundleName() {
    const auto event = EventEntry();
    return event ? event->ResName : "";
}
std::string NBeatLevelRaceHelper::Title() {
    const auto event = EventEntry();
    return event ? event->Title : "";
}

// With 900 as the highest level, a player on 884 can still get a race, one on 885 can't.
bool NBeatLevelRaceHelper::ShouldStartNewRoundRace() {
    constexpr int shortestRace = 15;
    return EventData().CurLevel() < NGameTableTools::GetMaxLevel() - shortestRace;
}

bool NBeatLevelRaceHelper::CanSettlement() {
    const auto& race = EventData();
    // Cleared first, so that a true from an earlier call can't outlast its race. Read the flag
    // after a call, not before.
    CanClaimReward = false;
    if (!IsEventRunning()) return race.State() == EventState::Close && IsInRace();
    if (IsInRace() && race.CurLevel() >= race.LevelEnd() && race.Rank() <= 3) return CanClaimReward = true;
    // The player isn't at the goal among the first three here. The race is lost for him once three
    // racers hold places 1 to 3 and all of them stand at the goal; while one is still on the way,
    // it goes on.
    return std::ranges::count_if(race.Robots(), [&](const auto& robot) {
               return robot._rank <= 3 && robot._curLevel >= race.LevelEnd();
           }) == 3;
}

Found<BeatLevelRaceRobotData> NBeatLevelRaceHelper::GetRobotDataByTrack(int track) {
    for (auto& robot : EventData().Robots())
        if (robot._track == track) return &robot;
    LogError("Get robot data by track failed");
    return {};
}

int NBeatLevelRaceHelper::GetChestIdByRank(int rank) {
    const auto row = RaceEntry();
    // Places start at 1 and the table's chests at 0: with three chests, place 3 takes index 2 and
    // place 4 gets -1.
    return row && rank >= 1 && rank <= row->ChestCount ? row->GetChestByIndex(rank - 1) : -1;
}

int NBeatLevelRaceHelper::GetEndCountdown() { return NActivityHelper::GetActivityEndCountdown(EventData().EventId()); }

bool NBeatLevelRaceHelper::IsEventExpired() {
    return EventData().State() == EventState::Close &&
           NTimeUtils::StableServerTime() - EventData().EventEndTime() > 3 * GameUtils::ONE_DAY;
}

// A running elite tournament hides the button, and so does an end dialog already shown. While the
// event is open the notice must have been seen; once it is closed, just an unsettled race keeps
// the button, for up to three days.
bool NBeatLevelRaceHelper::ShouldShowRaceButton() {
    const auto& race = EventData();
    if (NEliteTournamentHelper::IsEventRunning() || race.AlreadyShowEndDialog()) return false;
    if (IsEventRunning()) return race.AlreadyShowNoticeDialog();
    return race.State() != EventState::Close || (IsInRace() && !IsEventExpired());
}

Ref<NBeatLevelRaceNode> NBeatLevelRaceHelper::ShowBeatLevelRaceNode(SceneObject& parent) {
    const int event = EventData().EventId();
    if (!NEventHelper::IsEventResReady(event)) return {};
    const auto made =
        Template::Instantiate(NEventHelper::GetBundlePath(event) + "/Templates/beat_level_race_Node", &parent);
    // The result can be empty in two ways: the event's art isn't ready, or the template couldn't
    // be made. Callers must check it.
    return made ? made->GetComponent<NBeatLevelRaceNode>() : nullptr;
}

std::string NBeatLevelRaceHelper::LastLevelSetting(int track) {
    return track == PlayerRaceTrack ? "beat_level_race_last_level"
                                    : Format("beat_level_race_last_robot{0}_level", track);
}
std::string NBeatLevelRaceHelper::LastTrackSetting(int rank) {
    return Format("beat_level_race_last_rank_{0}_track", rank);
}

void NBeatLevelRaceHelper::ClearPlayerPrefs() {
    Settings::Delete(LastRankSetting);
    // All five tracks, the player's included: for track 2, LastLevelSetting gives his own key.
    for (const int track : {1, 2, 3, 4, 5}) Settings::Delete(LastLevelSetting(track));
    for (const int rank : {1, 2, 3}) Settings::Delete(LastTrackSetting(rank));
}
