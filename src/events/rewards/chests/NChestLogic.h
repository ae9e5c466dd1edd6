#pragma once

#include <vector>

#include "core/bus/NLogicBase.h"
#include "events/rewards/chests/NChestConfig.h"
#include "userdata/Payout.h"

// Grants what chests give, and knows which level chest comes next. They stand in a chain: the player always works
// towards one, opens it when he has reached its level, and goes on with the one behind it.
class NChestLogic : public NLogicBase {
    DESCRIBED(NChestLogic, NLogicBase)

public:
    static bool IsLevelChestUnlocked();         // there are level chests from some level on
    static int CurrentLevelChestId();           // -1: not unlocked yet
    static int LevelToOpenCurrentLevelChest();  // -1: it can be opened now

    static int PickOneRewardFromChest(const NChestConfig& chest);  // what the first card shows, drawn by weight

    // What the turned cards show is the player's, and flies to him when their dialog closes. A chest may be asked
    // several times: its first cards open it, and the next chest takes its place.
    std::vector<Payout> ClaimRewards(NChestType type, int chestId, const OrderedMap<int, int>& pickedRewards);

private:
    void registerEvents() override;
    void OnStart() override { RefreshCurrentLevelChest(); }
    void OnPickAllByGem(const PickAllChestByGem& event);
    static void RefreshCurrentLevelChest();  // the first one comes with its level
    static bool OpenLevelChest(int id);      // false: there is none to open
};
