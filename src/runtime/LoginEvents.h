#pragma once

#include "core/NGameEvent.h"

// The player is logged in: from now on his save also goes to the server.
struct LoginFinished : NGameEventBase<LoginFinished> {};
