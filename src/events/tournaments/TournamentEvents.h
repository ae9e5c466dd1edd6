#pragma once

#include <functional>
#include <string>

#include "core/bus/NGameEvent.h"
#include "engine/base/Enum.h"
#include "engine/base/Json.h"
#include "tables/NTableManager.h"

// The player has seen the result of a tournament.
struct TournamentSettlementCompleted : NGameEventBase<TournamentSettlementCompleted> {};

// The servers have told which levels the elite tournament goes to: "levelinfos".
struct LevelInfosGot : NGameEventBase<LevelInfosGot> {
    JsonNode gameConfig;
};

// Opens the rank list of the elite tournament, from which its levels are played.
struct ShowEliteRankDialog : NGameEventBase<ShowEliteRankDialog> {
    std::function<void(std::function<void()> close)> callback;  // the player leaves it; none: it just closes
};

// Points of a won level.
struct AddTournamentScore : NGameEventBase<AddTournamentScore> {
    int addScore = 0;
};
struct AddRankScore : NGameEventBase<AddRankScore> {  // for the elite tournament
    int score = 0;
    std::string uuid;  // of the play
};

ENUM(NTournamentState, OPEN, CLOSE)
struct TournamentUpdateState : NGameEventBase<TournamentUpdateState> {  // after each look at it
    NTournamentState tournamentState = NTournamentState::CLOSE;
};

// Which tournament that event brings to the player's division; -1: none.
struct TournamentGetDivisionTourId : NGameEventBaseNoDefaultCreate<TournamentGetDivisionTourId> {
    TableRow<NTableEvent> eventEntry;
    std::function<void(int tournamentId)> callBack;
};
