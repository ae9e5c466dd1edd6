#pragma once

#include <array>

#include "core/bus/NLogicBase.h"
#include "events/tournaments/ranks/RankEvents.h"
#include "events/tournaments/ranks/UIRankData.h"

// The rank lists of the world: it tells the servers whenever the player has got on, and fetches a list for whoever
// wants to see it (`ShowRank`).
class NRankLogic : public NLogicBase {
    DESCRIBED(NRankLogic, NLogicBase)

private:
    std::array<std::shared_ptr<UIRankData>, 3> lists;  // by type, as they came last

    void registerEvents() override;
    void SendBeautyRank();
    void SendLevelRank();
    void SendChallengeRank();
    void RequestRank(RankType type, OnRank callback);
};
