#pragma once

#include <functional>
#include <memory>

#include "core/bus/NGameEvent.h"
#include "engine/base/Enum.h"

struct UIRankData;

// The rank lists of the world: the finest homes, the highest levels, the weekend challenge.
ENUM(RankType, Beauty, Level, Challenge)

// Asks for a list. Its answer comes at once or late, and again each time when more names are known. `ok`: the servers
// have told it now; without them the last one is shown, or none.
using OnRank = std::function<void(bool ok, RankType type, std::shared_ptr<UIRankData> data)>;
struct ShowRank : NGameEventBase<ShowRank> {
    RankType type = RankType::Beauty;
    OnRank callback;
};

struct ShowRankDialog : NGameEventBase<ShowRankDialog> {  // the player wants to see it
    RankType type = RankType::Beauty;
};

struct UpdateChallengeRank : NGameEventBase<UpdateChallengeRank> {};  // the player has got on in the weekend challenge
