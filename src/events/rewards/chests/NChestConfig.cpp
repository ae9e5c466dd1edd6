/*
 * Copies the row of a level or challenge chest into one common form, so that callers need not know
 * its table.
 */
#include "events/rewards/chests/NChestConfig.h"

#include "tables/LevelTables.h"

NChestConfig NChestConfig::CreateChestConfig(NChestType type, int id) {
    NChestConfig config;
    // Both tables are asked for the same id, but only the row that fits the type is read, so the
    // other may be missing.
    const auto level = NTableManager::GetLevelChestByID(id);
    const auto challenge = NTableManager::GetWeeklyChallengeChestByID(id);
    const bool isChallenge = type == NChestType::CHALLENGE;
    config.GetAllNeedGem = isChallenge ? challenge->ClaimAllGem : level->GetAllNeedGem;
    for (int i = 0; i < IdCount; ++i)
        config.rewards[i] =
            isChallenge
                ? Reward{challenge->GetRewardItemIdByIndex(i), challenge->GetRewardNumByIndex(i),
                         challenge->GetRewardWeightByIndex(i)}
                : Reward{level->GetItemIdByIndex(i), level->GetItemNumByIndex(i), level->GetItemWeightByIndex(i)};
    return config;
}
