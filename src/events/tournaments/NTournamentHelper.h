#pragma once

#include <vector>

#include "events/tournaments/TournamentEvents.h"
#include "tables/NTableManager.h"

// The tournament of the player's record. One event can have several divisions: the tournaments that its row lists.
class NTournamentHelper {
public:
    static inline NTournamentState TournamentState = NTournamentState::CLOSE;  // whether the player's own is running
    static bool IsSettlementNotCompleted();  // the last one is over, and its prizes were not taken
    static bool IsOutOfReach();              // its list is on the servers, and there is no connection

    // --- Events -------------------------------------------------------------------------------------------------
    static int GetTournamentEventId();  // the one that runs for this player; -1: none
    // The tournament that an event opens for the player, and his division there; both -1: none.
    static std::pair<int, int> GetTournamentIdForEventParam(int eventId);
    static TableRow<NTableEvent> GetTournamentEvent(int tournamentId);  // the first one that works and opens it
    static bool IsBeginnerTournament(int tournamentId);  // against robots only, without a list of the server
    // The run of the tournament event, in seconds since 1970; 0: there is none.
    static long long GetTournamentOpenTimeForBeginner();
    static long long GetTournamentEndTimeForBeginner();

    // --- The record's tournament ----------------------------------------------------------------------------------
    static TableRow<NTableTournament> GetTournamentTableEntry();
    static TableRow<NTableTournament> GetLastTournamentTableEntry();  // whose prizes are still to be taken
    static std::string GetTourmentType();  // "common", "race" or "race_reskin"; "" without a tournament
    static bool IsTournamentRaceType();
    static std::string GetBiSlotName();  // why its prizes are granted, for analytics
    static std::vector<TableRow<NTableTournament>> GetDivisionTourEntries(int eventId);  // from the lowest; or none
    static bool IsTournamentDivision();
    static std::pair<bool, bool> CheckShowUpOrDown();  // whether there is a division above, and one below
    static const char* GetCommonRankDialogName();

    // --- Ranks and prizes ---------------------------------------------------------------------------------------
    static int GetRankChest(TableRow<NTableTournament> tournament, int rank);  // from 1 on; -1: none
    // So many ranks win a chest.
    static int GetRankHasReward(TableRow<NTableTournament> tournament = GetTournamentTableEntry());
    static bool IsReachRewardRank(int rank);   // from 1 on
    static void UpdateCurRank(int rank);       // what was known becomes the last one
    static bool IsProcChestCanClaim(int idx);  // on the way: the player has the points for it, and has not taken it
    static int GetNextProcReward();            // the first one that waits for him; -1: none

    // With how many points the player has seen himself in a race, on this device.
    static constexpr const char* LastScoreSetting = "tourment_last_score";

    static inline int ChangeScore = 0;      // points of the last won level, until the contest's button has shown them
    static inline bool isShowTips = false;  // it has said that they count later: once in each run of the game
};
