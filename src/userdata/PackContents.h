#pragma once

#include <functional>
#include <string>
#include <vector>

#include "events/rewards/chests/NChestUtils.h"
#include "tables/NTableManager.h"
#include "userdata/Payout.h"

// What a pack gives: worked out first, then granted at once, and flown to the counters when the player has closed the
// dialog that shows it.
class PackContents {
public:
    void Add(const ItemRef& item, int count, const std::string& slot, int chestId = 0,
             const Payout::Flight& flight = {});
    void AddItem(TableRow<NTableItem> item, int count, const std::string& slot);  // also one that stands for several

    void Grant();
    void Fly() const;
    NChestUtils::Rewards Shown() const;  // each item once

private:
    struct Reward {
        int itemId, count;
        std::function<Payout()> grant;
        Payout::Flight flight;
        bool isCentred = false;  // the others start side by side
        Payout payout = {};
    };
    std::vector<Reward> rewards;
};
