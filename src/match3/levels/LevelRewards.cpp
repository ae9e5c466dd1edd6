/*
 * Works out the coins and gems of a won level from its tables, its goals, what was left over and
 * its hardness. LevelRewards::Of does the sums without changing the play or the wallet, so it can
 * be asked again for a display. Whether the coins are paid is a separate question for PaysCoins,
 * while GrantGems books the gems.
 */
#include "match3/levels/LevelRewards.h"

#include <cmath>

#include "match3/model/NEraseRuntimeData.h"
#include "runtime/NGameRuntime.h"
#include "tables/ConfigTables.h"
#include "tables/LevelTables.h"
#include "userdata/NUserData.h"
#include "userdata/UserDataEvents.h"
#include "userdata/Wallet.h"
#include "userdata/queries/Levels.h"
#include "userdata/queries/Switches.h"
#include "userdata/tournaments/NEliteTourData.h"

// 0 and 1 choose coins or gems for what was left; any other value pays both.
static bool PaysBonusIn(ItemType type) {
    // The value is compared with the one that shuts the type out: at 0 gems fail the test and
    // coins pass, at 1 it is the other way round, and at 2 both pass.
    return NGameRuntime::Feature()->IsLevelAccountMode != (type == ItemType::GEM ? 0 : 1);
}

static int Collected(const NEraseRuntimeData& play, NLvTarget target) {
    int count = 0;
    // Adds up all goals with this target, and gives 0 if there is none.
    for (const auto& goal : play.goal.targets()) count += goal.target == target ? goal.current : 0;
    return count;
}

HardnessBonus BonusOfHardness(int hardness) {
    const auto config = NGameRuntime::GameConfig();
    if (hardness == 1) return {config->HardLevelExtraCoin, config->HardLevelExtraGem};
    if (hardness == 2) return {config->SuperHardExtraCoin, config->SuperHardLevelExtraGem};
    return {};
}

bool PaysCoins(const NEraseRuntimeData& play) {
    // Extra levels and challenges match neither case and pay no coins, though Of() still computes
    // some for them.
    const bool isOther = play.gameMode == NGameMode::MASTER || play.gameMode == NGameMode::ELITE;
    return play.gameMode == NGameMode::NORMAL || (isOther && play.extraMapData->IsMasterAddCoin);
}

LevelRewards LevelRewards::Of(const NEraseRuntimeData& play) { return Of(play, play.glodMultiply); }

// Master levels are old ones: they pay like the one that the player has reached, and hard ones no more than others.
static int BasicCoins(const NEraseRuntimeData& play) {
    if (play.gameMode == NGameMode::ELITE)
        return NGameRuntime::UserData()->EliteTourData().CurrentLevelData()._rewardBasicCoin;
    // Coin levels are left out here: in master mode they pay by their own row.
    if (play.gameMode == NGameMode::MASTER && !play.goal.IsCoinGoal())
        return LevelRewards::GetTableLvRewardBasicCoin(NGameRuntime::UserData()->GetLevel());
    const auto row = NTableManager::GetM3LevelByID(play.levelId);
    return row ? row->RewardBasicCoin : 0;
}

static int BasicGems(const NEraseRuntimeData& play) {
    if (play.gameMode == NGameMode::ELITE)
        return NGameRuntime::UserData()->EliteTourData().CurrentLevelData()._rewardBasicGem;
    const auto row = NTableManager::GetM3LevelByID(play.levelId);
    return row ? row->RewardBasicGem : 0;
}

LevelRewards LevelRewards::Of(const NEraseRuntimeData& play, int goldMultiply) {
    const auto config = NGameRuntime::GameConfig();
    const auto mode = play.gameMode;
    // A master level counts as hardness 0, so it gets no extra per cent.
    const int hardness = mode == NGameMode::MASTER ? 0 : NGameTableTools::GetLevelDifficulty(mode, play.levelId);
    LevelRewards rewards;

    const int collected = Collected(play, NLvTarget::COIN) * config->M3CoinLevelCoinValue;
    rewards.bonusCoins = PaysBonusIn(ItemType::COIN) ? play.bonusScore() : 0;
    const int basic = BasicCoins(play) + collected;
    // The factor covers the basic, collected and left-over coins, and the extra for hardness comes
    // on top. With 20 basic coins, 5 left over and a factor of 2 these are 50, and 50 per cent
    // more makes 75.
    const int coins = goldMultiply * (basic + rewards.bonusCoins);
    const HardnessBonus bonus = BonusOfHardness(hardness);
    // The cast drops any fraction of a coin.
    rewards.coins = static_cast<int>((static_cast<float>(bonus.coinPercent) / 100 + 1) * static_cast<float>(coins));
    // In normal mode neither collected coins nor the factor are in this measure. Elsewhere it
    // includes the collected ones.
    rewards.basicCoins = mode == NGameMode::NORMAL ? GetTableLvRewardBasicCoin(play.levelId) : basic;

    rewards.baseGems = BasicGems(play);
    // Hard levels of other modes get more coins but no extra gems, and their reason stays "level".
    if (mode == NGameMode::NORMAL && (hardness == 1 || hardness == 2)) {
        rewards.baseGems += bonus.gems;
        rewards.gemReason = hardness == 1 ? "hard_level" : "super_hard_level";
    }
    // In the remaining modes the gems for moves left and for pieces stay 0, even if the play
    // counted some.
    const bool paysMore = mode == NGameMode::NORMAL || (mode == NGameMode::ELITE && NGameTableTools::TurnGemMode());
    if (paysMore) {
        rewards.bonusGems = PaysBonusIn(ItemType::GEM) ? play.bonusScore() : 0;
        rewards.collectedGems = Collected(play, NLvTarget::GEM);
    }
    return rewards;
}

void LevelRewards::GrantGems(const std::string& play) const {
    const std::pair<int, const char*> gems[]{
        {baseGems, gemReason}, {bonusGems, "level_reward"}, {collectedGems, "play_reward"}};
    // Each part is booked on its own, so that its reason is kept. Parts of 0 leave no entry.
    for (const auto& [count, reason] : gems)
        if (count > 0) Wallet::Add({.item = ItemType::GEM, .count = count, .slot = reason, .flag = play});
}

int LevelRewards::GetTableLvRewardBasicCoin(int level) {
    // Levels without a row or without coins are skipped downwards: if 12 has no row, 11 pays 0 and
    // 10 pays 30, the answer for 12 is 30.
    for (; level > 0; --level)
        if (const auto row = NTableManager::GetM3LevelByID(level); row && row->RewardBasicCoin > 0)
            return row->RewardBasicCoin;
    return 0;
}

int M3LevelTableEntryExtension::GetLevelCoinMult(TableRow<NTableM3Level> entry, NGameMode gameMode) {
    // A missing row is allowed and multiplies by 1, as do master and extra levels.
    if (!entry || gameMode == NGameMode::MASTER || gameMode == NGameMode::EXTRALEVEL) return 1;
    // Halves go to the even number in the usual rounding mode: 50 per cent extra gives 1.5 and so
    // 2, but 150 gives 2.5 and also 2.
    return static_cast<int>(
        std::nearbyint(static_cast<float>(BonusOfHardness(entry->HardLevel).coinPercent + 100) / 100));
}
