#pragma once

#include <functional>
#include <memory>
#include <string>

#include "core/bus/NGameEvent.h"
#include "events/tournaments/elite/OnlineLevelInfos.h"

struct UIRankData;

// The tournament of those who have won all levels. What the levels and the servers tell it stands in
// TournamentEvents.h.
namespace NEliteTourEvent {

// Reports the player's points and asks for the rank list, which comes once; none: it can't be had now.
struct RequestRankList : NGameEventBaseNoDefaultCreate<RequestRankList> {
    std::function<void(std::shared_ptr<UIRankData> list)> Callback;
    std::string RankSubId;  // the room; "": that in which the player is
};

struct SelfRankChanged : NGameEventBase<SelfRankChanged> {};              // he has seen his place
struct TryToReceiveRankAward : NGameEventBase<TryToReceiveRankAward> {};  // the last one: now he gets his prize
struct SettlementCompleted : NGameEventBase<SettlementCompleted> {};

struct LevelInfosGetDebug : NGameEventBaseNoDefaultCreate<LevelInfosGetDebug> {  // developers release levels
    OnlineLevelInfos levelInfos;
};

}  // namespace NEliteTourEvent
