/*
 * Turns chest rows into lists of rewards, by chance or slot by slot, and grants such lists. The
 * generators only draw; nothing belongs to the player until Grant has put a payout into each
 * entry. A list is therefore drawn once, granted, and then passed on as it is.
 */
#include "events/rewards/chests/NChestUtils.h"

#include <algorithm>

#include "core/numbers/RandomUtils.h"
#include "tables/ItemTables.h"
#include "userdata/queries/Items.h"

// Which of the six slots are given: all, one by weight, or each weight decides for itself.
namespace {
enum RandomType { None, Total, One };
}

NChestUtils::Rewards NChestUtils::GenerateChestItems(int chestId, bool isTaken) {
    Rewards rewards;
    const auto chest = NTableManager::GetChestByID(chestId);
    if (!chest) return rewards;
    const auto add = [&](int slot) {
        std::pair gift(chest->GetItemIdByIndex(slot), chest->GetNumByIndex(slot));
        // For contents still to be given, GiftOf may put another item or number in place of what
        // the row names; those already taken keep the row's own.
        if (!isTaken) gift = NGameTableTools::GiftOf(gift.first, gift.second);
        // A slot whose item has no row is left out, so the list can be shorter than the chest's
        // slots.
        if (const auto item = NTableManager::GetItemByID(gift.first)) rewards.push_back({item, gift.second, chestId});
    };
    std::vector<int> weights;
    for (int i = 0; i < chest->WeightCount; ++i) weights.push_back(chest->GetWeightByIndex(i));

    switch (chest->RandomType) {
        case None:
            for (int i = 0; i < chest->ItemIdCount; ++i) add(i);
            break;
        case Total:
            add(GameUtils::RandomIndexByWeight(weights));
            break;
        case One:  // a chance in percent for one more of the first slot
            // Each weight is drawn against the rest up to 100. Weights 100 and 30 give the first
            // slot once for certain, and a second time in 30 of 100 cases, as an entry of its own.
            for (const int weight : weights)
                if (GameUtils::RandomIndexByWeight(std::vector{weight, 100 - weight}) == 0) add(0);
            break;
    }
    return rewards;
}

NChestUtils::Rewards NChestUtils::GenerateChestItems(const std::vector<int>& chestIds) {
    Rewards merged;
    for (const int id : chestIds)
        for (const auto& reward : GenerateChestItems(id)) {
            // Equal items become one entry, which keeps the chest id of the first: 2 and 3 of an
            // item give a single 5.
            const auto known = std::find_if(merged.begin(), merged.end(),
                                            [&](const auto& one) { return one.ItemEntry->Id == reward.ItemEntry->Id; });
            if (known != merged.end())
                known->Count += reward.Count;
            else if (reward.Count >= 1)
                merged.push_back(reward);
        }
    return merged;
}

void NChestUtils::Add(Rewards& rewards, int named, int number, int fromChestId) {
    const auto [itemId, count] = NGameTableTools::GiftOf(named, number);
    if (const auto item = NTableManager::GetItemByID(itemId); item && count > 0)
        rewards.push_back({item, count, fromChestId});
}

void NChestUtils::Grant(Rewards& rewards, const std::string& slot) {
    for (auto& reward : rewards)
        reward.payout = Payout::Grant(reward.ItemEntry->Id, reward.Count, slot, reward.fromChestId);
}

NChestUtils::Rewards NChestUtils::GetSlots(int chestId, int count) {
    Rewards rewards;
    const auto chest = NTableManager::GetChestByID(chestId);
    // Without a chest row the loop doesn't start. Add drops slots with no item or no count, so
    // fewer than `count` may come back.
    for (int slot = 0; chest && slot < count; ++slot)
        Add(rewards, chest->GetItemIdByIndex(slot), chest->GetNumByIndex(slot), chestId);
    return rewards;
}
