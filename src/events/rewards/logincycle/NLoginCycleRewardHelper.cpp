#include "events/rewards/logincycle/NLoginCycleRewardHelper.h"

#include "tables/ItemTables.h"
#include "userdata/queries/Tasks.h"

int NLoginCycleRewardHelper::MaxActivityNumCumulativeReward() {
    const auto chests = NGameTableTools::Get8DayCycleActivityRewardItems();
    return chests.empty() ? 0 : chests.back()->ActivityNum;
}
