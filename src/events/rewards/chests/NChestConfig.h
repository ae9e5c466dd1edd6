#pragma once

#include <array>

#include "events/rewards/chests/ChestEvents.h"

// What the row of a chest says, whichever table it stands in.
class NChestConfig {
public:
    static NChestConfig CreateChestConfig(NChestType type, int id);  // throws when there is no such row

    int GetAllNeedGem = 0;  // gems for all cards
    static constexpr int IdCount = 3;
    // -1 for a card that does not exist.
    int GetIdByIndex(int idx) const { return At(idx).id; }
    int GetNumByIndex(int idx) const { return At(idx).num; }
    int GetWeightByIndex(int idx) const { return At(idx).weight; }

private:
    struct Reward {
        int id = -1, num = -1, weight = -1;
    };
    std::array<Reward, IdCount> rewards;
    Reward At(int idx) const { return idx >= 0 && idx < IdCount ? rewards[idx] : Reward(); }
};
