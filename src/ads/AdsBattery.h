#pragma once

#include "core/bus/NGameEvent.h"
#include "engine/base/Math.h"
#include "tables/NTableManager.h"

// A battery that videos fill. Each one brings what lies in the next of its four cells, the fifth what is first in the
// chest behind them; then all of that chest is the player's, once a day.
class AdsBattery {
public:
    static constexpr int cells = 4, finale = 5;

    static int Level();      // videos of today, up to the finale
    static int CountDown();  // seconds until the next one; a full battery doesn't wait
    static bool IsOpen();    // there is something to get

    struct AdsRewardInfo {
        TableRow<NTableItem> item;
        int count = 0;
        int chestId = 0;
    };
    // Of the cells, then both of the chest.
    static AdsRewardInfo Reward(int slot);

    static void Watch(const Vector3& from);  // the reward flies from there
    static void TakeFinale(const Vector3 (&from)[2]);
};

struct AdsRewardWatched : NGameEventBase<AdsRewardWatched> {};  // the battery is fuller
