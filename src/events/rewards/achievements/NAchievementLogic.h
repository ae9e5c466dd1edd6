#pragma once

#include "core/bus/NLogicBase.h"
#include "events/rewards/chests/NChestUtils.h"

class NGameDialogBase;

// Counts what the game tells for the achievements, pays those that were reached and the chests of their score, and
// tells at home of new ones.
class NAchievementLogic : public NLogicBase {
    DESCRIBED(NAchievementLogic, NLogicBase)

public:
    Payout Claim(int achievementId);  // nothing when it isn't reached, or was taken
    static NChestUtils::Rewards ClaimChest(int chestId);

private:
    void registerEvents() override;
    void SyncHouseFinishProgress();
    void ApplyOldUserData();
    static Ref<NGameDialogBase> CheckAchievementCompletion();
};
