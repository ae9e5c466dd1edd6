#include "match3/levels/LevelRewards.h"

#include <cmath>

#include "match3/model/NEraseRuntimeData.h"
#include "runtime/NGameRuntime.h"
#include "tables/ConfigTables.h"
#include "tables/LevelTables.h"
#include "userdata/ItemType.h"

// 0 and 1 choose coins or gems for what was left; any other value pays both.
static bool PaysBonusIn(ItemType type) {
    return NGameRuntime::Feature()->IsLevelAccountMode != (type == ItemType::GEM ? 0 : 1);
}

static int Collected(const NEraseRuntimeData& play, NLvTarget target) {
    int count = 0;
    for (const auto& goal : play.goal.targets()) count += goal.target == target ? goal.current : 0;
    return count;
}

bool PaysCoins(const NEraseRuntimeData& play) {
    const bool isOther = play.gameMode == NGameMode::MASTER || play.gameMode == NGameMode::ELITE;
    return play.gameMode == NGameMode::NORMAL || (isOther && play.extraMapData->IsMasterAddCoin);
}

LevelRewards LevelRewards::Of(const NEraseRuntimeData& play) { return Of(play, play.glodMultiply); }

LevelRewards LevelRewards::Of(const NEraseRuntimeData& play, int goldMultiply) {
    const auto config = NGameRuntime::GameConfig();
    const auto row = NTableManager::GetM3LevelByID(play.levelId);
    const int hardness = row ? row->HardLevel : 0;
    LevelRewards rewards;

    const int collected = Collected(play, NLvTarget::COIN) * config->M3CoinLevelCoinValue;
    const int bonus = PaysBonusIn(ItemType::COIN) ? play.bonusScore() : 0;
    const int coins = goldMultiply * ((row ? row->RewardBasicCoin : 0) + collected + bonus);
    const int extraPercent = hardness == 1   ? config->HardLevelExtraCoin
                             : hardness == 2 ? config->SuperHardExtraCoin
                                             : 0;
    rewards.coins = static_cast<int>((static_cast<float>(extraPercent) / 100 + 1) * static_cast<float>(coins));

    const int extraGems = hardness == 1   ? config->HardLevelExtraGem
                          : hardness == 2 ? config->SuperHardLevelExtraGem
                                          : 0;
    rewards.baseGems = (row ? row->RewardBasicGem : 0) + extraGems;
    rewards.bonusGems = PaysBonusIn(ItemType::GEM) ? play.bonusScore() : 0;
    rewards.collectedGems = Collected(play, NLvTarget::GEM);
    return rewards;
}

int M3LevelTableEntryExtension::GetLevelCoinMult(TableRow<NTableM3Level> entry, NGameMode gameMode) {
    if (!entry || gameMode == NGameMode::MASTER || gameMode == NGameMode::EXTRALEVEL) return 1;
    const auto config = NGameRuntime::GameConfig();
    const int percent = entry->HardLevel == 1   ? config->HardLevelExtraCoin
                        : entry->HardLevel == 2 ? config->SuperHardExtraCoin
                                                : 0;
    return static_cast<int>(std::nearbyint(static_cast<float>(percent + 100) / 100));
}
