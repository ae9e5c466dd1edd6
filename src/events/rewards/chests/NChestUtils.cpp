#include "events/rewards/chests/NChestUtils.h"

#include "core/numbers/RandomUtils.h"
#include "tables/ItemTables.h"

// Which of the six slots are given: all, one by weight, or each weight decides for itself.
namespace {
enum RandomType { None, Total, One };
}

std::vector<NChestUtils::NChestRewardItem> NChestUtils::GenerateChestItems(int chestId) {
    std::vector<NChestRewardItem> rewards;
    const auto chest = NTableManager::GetChestByID(chestId);
    if (!chest) return rewards;
    const auto add = [&](int slot) {
        if (const auto item = NTableManager::GetItemByID(chest->GetItemIdByIndex(slot)))
            rewards.push_back({item, chest->GetNumByIndex(slot), chestId});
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
            for (const int weight : weights)
                if (GameUtils::RandomIndexByWeight(std::vector{weight, 100 - weight}) == 0) add(0);
            break;
    }
    return rewards;
}
