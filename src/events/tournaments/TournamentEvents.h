#pragma once

#include <functional>
#include <memory>
#include <string>

#include "core/bus/NGameEvent.h"
#include "engine/base/Enum.h"
#include "engine/base/Json.h"
#include "engine/scene/Component.h"
#include "tables/NTableManager.h"

class NTournamentRankItem;
struct UIRankData;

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

struct UpdateTournamentState : NGameEventBase<UpdateTournamentState> {};  // look at it once more

// Asks for the rank list of the tournament, or for that of a finished one by its id. Only the latest owner is answered,
// once, and with none when there is no connection.
struct RequestTournamentRank : NGameEventBaseNoDefaultCreate<RequestTournamentRank> {
    Ref<Component> owner;
    std::string lastRankId;
    std::function<void(std::shared_ptr<UIRankData> list)> callback;
};
struct TournamentUpdateRank : NGameEventBase<TournamentUpdateRank> {};  // the player's own rank is known anew

// The player has seen the last rank list of a tournament, or of a race: now he gets his prizes.
struct TournamentComplete : NGameEventBase<TournamentComplete> {
    int selfRank = 0, selfScore = 0;
};
struct CloseTournamentRankDialog : NGameEventBase<CloseTournamentRankDialog> {  // he has left it
    bool isLastRank = false;                                                    // with his prize
};
struct RaceTournamentAutoCollectReward : NGameEventBase<RaceTournamentAutoCollectReward> {
    int selfRank = 0;
    std::function<void(bool isSettled)> callback;
};

struct TournamentProcessRewardClaimed : NGameEventBase<TournamentProcessRewardClaimed> {};  // a chest on the way
// The player knows in which league he plays next.
struct TournamentDivisionChangeDialogClose : NGameEventBase<TournamentDivisionChangeDialogClose> {};

// Which tournament that event brings to the player's division; -1: none.
struct TournamentGetDivisionTourId : NGameEventBaseNoDefaultCreate<TournamentGetDivisionTourId> {
    TableRow<NTableEvent> eventEntry;
    std::function<void(int tournamentId)> callBack;
};

// The chest of a row was tapped: who owns the list tells what is in it.
struct TournamentClickRankReward : NGameEventBase<TournamentClickRankReward> {
    Ref<NTournamentRankItem> item;
};
