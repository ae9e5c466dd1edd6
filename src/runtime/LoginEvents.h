#pragma once

#include "core/bus/NGameEvent.h"

// The player is logged in: from now on his save also goes to the server.
struct LoginFinished : NGameEventBase<LoginFinished> {};
