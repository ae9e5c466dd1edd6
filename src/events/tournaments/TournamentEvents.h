#pragma once

#include "core/NGameEvent.h"

// The player has seen the result of a tournament.
struct TournamentSettlementCompleted : NGameEventBase<TournamentSettlementCompleted> {};
