#pragma once

#include <string>

#include "match3/model/Vocabulary.h"
#include "tables/NTableManager.h"

class NEraseRuntimeData;

// What a won level brings. Dialogs show what is granted, from the same sums. `coins` are also there where the play pays
// none, for the piggy bank.
struct LevelRewards {
    int coins = 0;
    int basicCoins = 0;     // by which the piggy bank measures them
    int bonusCoins = 0;     // for what was left of moves or time
    int baseGems = 0;       // of the level, and for being hard
    int bonusGems = 0;      // for what was left of moves or time
    int collectedGems = 0;  // on the board
    int Gems() const { return baseGems + bonusGems + collectedGems; }
    const char* gemReason = "level";
    void GrantGems(const std::string& play) const;

    static LevelRewards Of(const NEraseRuntimeData& play);
    static LevelRewards Of(const NEraseRuntimeData& play, int goldMultiply);  // with another factor than the player's
    static int GetTableLvRewardBasicCoin(int level);                          // of the next one below that gives coins
};

// What a hard level pays beyond others.
struct HardnessBonus {
    int coinPercent = 0, gems = 0;
};
HardnessBonus BonusOfHardness(int hardness);  // its HARD_LEVEL: 1, 2, or one that pays nothing

bool PaysCoins(const NEraseRuntimeData& play);  // master and elite levels only while there is furniture left to buy

class M3LevelTableEntryExtension {
public:
    // By how much a hard level multiplies its coins, in full hundreds of per cent.
    static int GetLevelCoinMult(TableRow<NTableM3Level> entry, NGameMode gameMode);
};
