#pragma once

#include <vector>

#include "events/tournaments/TournamentEvents.h"
#include "tables/NTableManager.h"

// The tournament of the player's record. One event can have several divisions: the tournaments that its row lists.
class NTournamentHelper {
public:
    static inline NTournamentState TournamentState = NTournamentState::CLOSE;  // whether the player's own is running
    static bool IsBundleReady();                                               // what it needs can be used

    static bool IsBeginnerTournament(int tournamentId);  // against robots only, without a list of the server
    // The run of the tournament event, in seconds since 1970; 0: there is none.
    static long long GetTournamentOpenTimeForBeginner();
    static long long GetTournamentEndTimeForBeginner();

    static TableRow<NTableTournament> GetTournamentTableEntry();
    static std::string GetTourmentType();  // "common", "race" or "race_reskin"; "" without a tournament
    static std::vector<TableRow<NTableTournament>> GetDivisionTourEntries(int eventId);  // from the lowest; or none
    static bool IsTournamentDivision();

    // Points that the player has just won. Each who shows them does so once.
    enum class ChangeScoreKey { FlyAnim, BtnTip };
    static void UpdateChangeScore(int score);  // for all of them
    static void ResetChangeScore(ChangeScoreKey key);
    static int GetChangeScore(ChangeScoreKey key);  // -1: no level was begun yet
};
