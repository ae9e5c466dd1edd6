#pragma once

#include "core/bus/NLogicBase.h"
#include "events/rewards/chests/NChestConfig.h"

// Grants what chests give, and knows which level chest comes next. They stand in a chain: the player always works
// towards one, opens it when he has reached its level, and goes on with the one behind it.
class NChestLogic : public NLogicBase {
    DESCRIBED(NChestLogic, NLogicBase)

public:
    static bool IsLevelChestUnlocked();         // there are level chests from some level on
    static int CurrentLevelChestId();           // -1: not unlocked yet
    static int LevelToOpenCurrentLevelChest();  // -1: it can be opened now

    static int PickOneRewardFromChest(const NChestConfig& chest);  // what the first card shows, drawn by weight

private:
    void registerEvents() override;
    void OnStart() override { CurrentLevelChestId(); }
    void OnPickAllByGem(const PickAllChestByGem& event);
    void OnClaim(const ClaimChest& event);
    void ClaimChestReward(const OrderedMap<int, int>& pickedRewards, const std::string& slot);
};
