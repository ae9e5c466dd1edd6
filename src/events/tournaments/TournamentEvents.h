#pragma once

#include "core/bus/NGameEvent.h"

// The player has seen the result of a tournament.
struct TournamentSettlementCompleted : NGameEventBase<TournamentSettlementCompleted> {};
