#pragma once

#include <functional>
#include <vector>

#include "core/bus/NGameEvent.h"
#include "engine/base/Math.h"

// How the game moves between its home and the levels.

// The home takes the place of a level.
struct GameToHome : NGameEventBase<GameToHome> {
    bool showFade = false, showWaiting = false;
    std::function<void()> onCovered, onFinished;
};

// Whether a level is being played. Nobody answers while there is no home yet, which means no.
struct IsInGame : NGameEventBase<IsInGame> {
    std::function<void(bool)> callback;
};

// --- The end of the game --------------------------------------------------------------------------------------------

struct GameAskForQuit : NGameEventBase<GameAskForQuit> {};  // the player is asked first
struct GameQuit : NGameEventBase<GameQuit> {};

// --- Days -----------------------------------------------------------------------------------------------------------

// A game day has begun since the player was here last, or begins while he plays.
struct NormalDayRefresh : NGameEventBase<NormalDayRefresh> {};
struct NormalDayNotRefreshWhenLogin : NGameEventBase<NormalDayNotRefreshWhenLogin> {};  // it is still the same

// --- The player -----------------------------------------------------------------------------------------------------

// Whether he is online, despite its name. One who is not is told so before the answer comes.
struct CheckUserOffline : NGameEventBase<CheckUserOffline> {
    std::function<void(bool isOnline)> callback;
};
// He has been away for long, and takes the chest that welcomes him back.
struct GetRegressReward : NGameEventBase<GetRegressReward> {
    std::vector<Vector3> rewardPoints;  // where its rewards stand on the screen
};
struct DebugVersionUpdate : NGameEventBase<DebugVersionUpdate> {};  // asks the servers for a newer version now
