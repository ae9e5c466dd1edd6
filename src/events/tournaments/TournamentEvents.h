#pragma once

#include "core/bus/NGameEvent.h"
#include "engine/base/Json.h"

// The player has seen the result of a tournament.
struct TournamentSettlementCompleted : NGameEventBase<TournamentSettlementCompleted> {};

// The servers have told which levels the elite tournament goes to: "levelinfos".
struct LevelInfosGot : NGameEventBase<LevelInfosGot> {
    JsonNode gameConfig;
};
