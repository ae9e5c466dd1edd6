/*
 * Answers questions about the current tournament from the player's saved record and the tables:
 * which event and division it belongs to, which prizes a rank or score brings, and which dialog
 * shows it. The saved tournament id leads to a table row, and most other answers follow from that
 * row. Missing data comes back as -1, 0, an empty text or a null row, so callers have to check for
 * these. UpdateCurRank is the one that writes to the record.
 */
#include "events/tournaments/NTournamentHelper.h"

#include <algorithm>

#include "core/text/StringUtils.h"
#include "core/time/NTimeUtils.h"
#include "engine/base/Contains.h"
#include "engine/base/Log.h"
#include "events/framework/NActivityHelper.h"
#include "runtime/NGameRuntime.h"
#include "tables/ConfigTables.h"
#include "tables/EventTables.h"
#include "tables/TournamentTables.h"
#include "userdata/NUserData.h"
#include "userdata/queries/Events.h"
#include "userdata/tournaments/NTournamentData.h"

static NTournamentData& Data() { return NGameRuntime::UserData()->tournamentData(); }

// A stored last rank id is what tells a closed tournament that still has to be settled from one
// that is done.
bool NTournamentHelper::IsSettlementNotCompleted() {
    return TournamentState == NTournamentState::CLOSE && !Data().lastRankId().empty();
}

// A beginner tournament can go on offline. An unknown id doesn't count as one, so offline it is
// out of reach too.
bool NTournamentHelper::IsOutOfReach() {
    return NGameRuntime::Instance()->IsOffline() && !IsBeginnerTournament(Data().TournamentId());
}

// --- Events ---------------------------------------------------------------------------------------------------------

int NTournamentHelper::GetTournamentEventId() {
    // The event has to be running, switched on for this player and unlocked; if one of these
    // fails, the result is -1.
    const int id = NActivityHelper::GetRunningActivitiesWithTag(NGameTableTools::EVENT_TYPE_TOURNAMENT);
    return NGameRuntime::Feature()->IsTournament == 1 && id > 0 && NActivityHelper::IsActivityIdUnlock(id) ? id : -1;
}

// Gives the tournament id and the index of the division, or -1 as index when the event has no
// divisions.
std::pair<int, int> NTournamentHelper::GetTournamentIdForEventParam(int eventId) {
    const auto event = NTableManager::GetEventByID(eventId);
    const auto divisions = GetDivisionTourEntries(eventId);
    if (divisions.empty()) return {NGameTableTools::EventParamId(event), -1};
    // The saved index may not fit the table any more: with 3 divisions, an index of 5 becomes 2.
    const int index = std::clamp(Data().DivisionIndex(), 0, static_cast<int>(divisions.size()) - 1);
    return {divisions[static_cast<size_t>(index)]->Id, index};
}

// The way back from a tournament to its event. The parameter is split at the semicolons and
// compared number by number, so 3 isn't found in "12;13". The first event that fits wins.
TableRow<NTableEvent> NTournamentHelper::GetTournamentEvent(int tournamentId) {
    for (const auto& event : NTableManager::GetEvent().entries())
        if (event.Type == NGameTableTools::EVENT_TYPE_TOURNAMENT && NGameTableTools::IsWorkOrInherited(event) &&
            Contains(GameUtils::ParseStrList(event.EventParam, ';'), tournamentId))
            return NTableManager::GetEventByID(event.Id);
    return nullptr;
}

// What marks a beginner tournament is an empty rank id in its row, not its type.
bool NTournamentHelper::IsBeginnerTournament(int tournamentId) {
    const auto tournament = NTableManager::GetTournamentByID(tournamentId);
    return tournament && GameUtils::IsConfigStringNull(tournament->RankId);
}

// Seconds of the start or end date, depending on the function passed in; 0 if no such event is
// running or it has no date. Unlike GetTournamentEventId, it doesn't ask whether the event is
// unlocked.
static long long DateOfRun(DateTime (*dateOf)(int eventId, const DateTime& date)) {
    const int eventId = NActivityHelper::GetRunningActivitiesWithTag(NGameTableTools::EVENT_TYPE_TOURNAMENT);
    if (eventId < 0) return 0;
    const DateTime date = dateOf(eventId, NTimeUtils::GetLocalStableDateTime());
    return date == NActivityHelper::noDate ? 0 : NTimeUtils::TotalSeconds(date);
}

long long NTournamentHelper::GetTournamentOpenTimeForBeginner() { return DateOfRun(NActivityHelper::GetNextStartDate); }
long long NTournamentHelper::GetTournamentEndTimeForBeginner() { return DateOfRun(NActivityHelper::GetNextEndDate); }

TableRow<NTableTournament> NTournamentHelper::GetTournamentTableEntry() {
    return NTableManager::GetTournamentByID(Data().TournamentId());
}

TableRow<NTableTournament> NTournamentHelper::GetLastTournamentTableEntry() {
    return NTableManager::GetTournamentByID(Data().LastTournamentId());
}

std::string NTournamentHelper::GetTourmentType() {
    const auto tournament = GetTournamentTableEntry();
    return tournament ? std::string(tournament->Type) : "";
}

// Goes by the beginning of the type, so longer names that start with "race" count as well.
bool NTournamentHelper::IsTournamentRaceType() { return GetTourmentType().starts_with("race"); }

std::string NTournamentHelper::GetBiSlotName() {
    const std::string type = GetTourmentType();
    const auto tournament = GetTournamentTableEntry();
    // The row is read only after the type has turned out to be "race", and a type that isn't empty
    // means that the row exists.
    return type == "common"                                         ? "tournament"
           : type == "race" && IsBeginnerTournament(tournament->Id) ? "race_newer"
                                                                    : type;
}

// The divisions of an event, lowest Order first; an index of a division is a place in this list.
// Entries that are unknown or of another type are logged and left out, so they take up no index.
std::vector<TableRow<NTableTournament>> NTournamentHelper::GetDivisionTourEntries(int eventId) {
    std::vector<TableRow<NTableTournament>> divisions;
    const auto event = NTableManager::GetEventByID(eventId);
    // A single id without a semicolon is a plain tournament: "12" gives an empty list, "12;13" up
    // to two divisions.
    if (!event || event->EventParam.find(';') == std::string::npos) return divisions;
    for (const int id : GameUtils::ParseStrList(event->EventParam, ';')) {
        const auto tournament = NTableManager::GetTournamentByID(id);
        if (!tournament)
            LogError("event:{0} tourId:{1} not found", eventId, id);
        else if (tournament->Type != "common")
            LogError("event:{0} tourId:{1} not the type", eventId, id);
        else
            divisions.push_back(tournament);
    }
    // Stable, so divisions with the same Order stay as the event lists them.
    std::stable_sort(divisions.begin(), divisions.end(),
                     [](const auto& a, const auto& b) { return a->Order < b->Order; });
    return divisions;
}

bool NTournamentHelper::IsTournamentDivision() {
    const auto tournament = GetTournamentTableEntry();
    return tournament && tournament->Type == "common" && !GetDivisionTourEntries(Data().EventId()).empty();
}

// First whether there is a division above, then whether there is one below. Of 3 divisions, index
// 0 gives true and false, index 2 false and true.
std::pair<bool, bool> NTournamentHelper::CheckShowUpOrDown() {
    const int index = Data().DivisionIndex(), count = static_cast<int>(GetDivisionTourEntries(Data().EventId()).size());
    return {index + 1 < count, count > 0 && index > 0};
}

const char* NTournamentHelper::GetCommonRankDialogName() {
    return IsTournamentDivision() ? "Main_Tournament_Division_Rank_Dialog" : "Main_Tournament_Rank_Dialog";
}

// --- Ranks and prizes -----------------------------------------------------------------------------------------------

int NTournamentHelper::GetRankChest(TableRow<NTableTournament> tournament, int rank) {
    // Ranks begin with 1, chests with index 0. A rank outside the table or a null row gives -1,
    // which also ends the loop in GetRankHasReward.
    return tournament && rank >= 1 && rank <= tournament->ChestCount ? tournament->GetChestByIndex(rank - 1) : -1;
}

// Counts from rank 1 up to the first gap: chests 5, 4, -1, 3 give 2, as the one after the gap
// isn't reached.
int NTournamentHelper::GetRankHasReward(TableRow<NTableTournament> tournament) {
    int ranks = 0;
    while (GetRankChest(tournament, ranks + 1) >= 0) ++ranks;
    return ranks;
}

bool NTournamentHelper::IsReachRewardRank(int rank) { return rank >= 1 && rank <= GetRankHasReward(); }

void NTournamentHelper::UpdateCurRank(int rank) {
    NTournamentData& data = Data();
    LogInfo("Tour Rank UpdateCurRank lastRank:{0}->{1} curRank:{1}->{2}", data.lastSelfRank(), data.CurSelfRank(),
            rank);
    // The current rank has to move over before it is replaced: with 5 stored and 3 coming in, the
    // last is 5 and the current 3.
    data.SetLastSelfRank(data.CurSelfRank());
    data.SetCurSelfRank(rank);
}

// The index must lie within the tournament's points, as GetNextProcReward makes sure. A slot with
// points or reward below 1 is unused and can't be claimed.
bool NTournamentHelper::IsProcChestCanClaim(int idx) {
    const auto tournament = GetTournamentTableEntry();
    if (!tournament || tournament->GetPointByIndex(idx) < 1 || tournament->GetRewardByIndex(idx) < 1) return false;
    return !Data().IsProcRewardClaimed(idx) && Data().score() >= tournament->GetPointByIndex(idx);
}

// The lowest index comes first: with 10, 20 and 30 points needed, a score of 25 and the first one
// claimed, it is 1. After each claim it has to be asked again.
int NTournamentHelper::GetNextProcReward() {
    const auto tournament = GetTournamentTableEntry();
    for (int i = 0; tournament && i < tournament->PointCount; ++i)
        if (IsProcChestCanClaim(i)) return i;
    return -1;
}
