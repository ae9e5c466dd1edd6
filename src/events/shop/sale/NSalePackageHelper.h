#pragma once

#include <string_view>

// Which sale a festival makes to this player.
class NSalePackageHelper {
public:
    static float GetSelectSinglePurchaseMaxMoney();  // the highest price that the player has ever paid at once
    // The price band of the festival's packs, from 0, for somebody who has paid that much at once; -1: there is none.
    static int TryGetFestivalRankPackIndexByMaxMoney(std::string_view festivalId, float paid);
};
