#pragma once

#include "events/tournaments/elite/OnlineLevelInfos.h"
#include "tables/NTableManager.h"
#include "userdata/tournaments/NEliteTourData.h"

// The tournament of those who have won all levels, for all who ask about it.
class NEliteTournamentHelper {
public:
    static constexpr const char* ActivityTag = "all_pass_tournament";

    // --- Where it stands ----------------------------------------------------------------------------------------
    static NEliteTourData& EventData();
    static bool IsEventRunning() { return EventData().State() == EventState::Open; }
    static bool IsEventPause();     // the player has points, and something that it needs is missing now
    static bool IsEventSettling();  // it is over, and the player hasn't seen how he came in
    static bool IsEventOpenButNeverShowStartDialog();  // it is new to him

    // --- The run opened last; none without a row ----------------------------------------------------------------
    static TableRow<NTableAllPassTournament> EliteTourEntry();
    static TableRow<NTableTournament> TournamentEntry();  // its rank list and prizes
    static int GetRankHasReward();                        // so many ranks win a chest
    static bool IsReachRewardRank(int rank);              // from 1 on
    static std::string BundleName();
    static bool IsOtaBundleReady();      // its files are there, in a version that knows all of its levels
    static void SaveMinNativeVersion();  // they have come

    // --- The main levels that are released ----------------------------------------------------------------------
    static void SetMaxLevelInfo(std::optional<OnlineLevelInfos> infos) { _maxLevelInfos = std::move(infos); }
    static int GetMaxLevel();  // for the player's group; -1: the servers have not told it
    static bool IsPassAll();   // he has won them all
    // While there are new ones the tournament goes on; at its end they are announced, once.
    static void DelayNewLevelOpen();
    static bool IsNewLevelDelay();

    // --- The points of the last level, until he has seen them in the rank list ----------------------------------
    static void SetLastScore(int score) { _lastScore = score; }
    static int GetAndClearLastScore() { return std::exchange(_lastScore, 0); }

private:
    static inline std::optional<OnlineLevelInfos> _maxLevelInfos;
    static inline int _lastScore = 0;
};
