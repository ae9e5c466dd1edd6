#pragma once

#include <string>

#include "engine/base/Found.h"
#include "tables/NTableManager.h"

class NBeatLevelRaceData;
class NBeatLevelRaceNode;
class SceneObject;

struct BeatLevelRaceRobotData;

// The race over levels, for all who ask about it.
class NBeatLevelRaceHelper {
public:
    static constexpr const char *ActivityTag = "beat_level_race", *RobotType = "beat_level_race";
    static constexpr int PlayerRaceTrack = 2;  // of five, from the farthest to the nearest

    static NBeatLevelRaceData& EventData();
    static TableRow<NTableEvent> EventEntry();
    static TableRow<NTableBeatLevelRace> RaceEntry();
    static std::string BundleName();
    static std::string Title();  // of the event
    static bool IsEventRunning();
    static bool IsInRace();
    static bool ShouldStartNewRoundRace();  // there are levels left for another race
    // The race can end: the player is at the goal among the first three, others have taken these places, or the event
    // is over. In the first case CanClaimReward is true.
    static bool CanSettlement();
    static inline bool CanClaimReward = false;
    static bool IsEventExpired();        // it has been over for so long that its race is no longer settled
    static bool ShouldShowRaceButton();  // the way into the race: from the first notice to the end that the player saw
    // Puts the way into the race into a dialog of the levels; nothing while its art is missing.
    static Ref<NBeatLevelRaceNode> ShowBeatLevelRaceNode(SceneObject& parent);

    static Found<BeatLevelRaceRobotData> GetRobotDataByTrack(int track);
    static int GetChestIdByRank(int rank);  // -1: that place gets none
    static int GetEndCountdown();

    // Where everybody was when the player last looked: settings of the device.
    static constexpr const char* LastRankSetting = "beat_level_race_last_rank";  // of the player
    static std::string LastLevelSetting(int track);
    static std::string LastTrackSetting(int rank);  // of the racer who had it, for the first three
    static void ClearPlayerPrefs();
};
