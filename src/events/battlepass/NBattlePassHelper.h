#pragma once

#include <string>

#include "tables/NTableManager.h"

// The battle pass of the season. There is none yet.
class NBattlePassHelper {
public:
    static bool IsBattlePassSupport();  // it is switched on for this player
    static bool IsActivityOpen() { return false; }
    static bool GoldenNameOpen() { return false; }  // the player has bought the pass, and it brings a golden name
    static TableRow<NTableBattlePass> GetBattlePassEntry() { return {}; }
    static std::string GetCurBattlePassBundleName() { return {}; }
};
