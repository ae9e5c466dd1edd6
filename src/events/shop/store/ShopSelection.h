#pragma once

#include <vector>

#include "tables/NTableManager.h"

// What the shop sells to this player.
namespace ShopSelection {

using Pack = TableRow<NTableIapStore>;

std::vector<Pack> AllPacks();  // but gems, in their order
std::vector<Pack> AllGems();   // the cheapest first

// Those that it shows before it is unfolded: up to three packs, and so many gems as there is room for beside them.
std::vector<Pack> RecommendedPacks(const std::vector<Pack>& packs);
std::vector<Pack> RecommendedGems(const std::vector<Pack>& gems, const std::vector<Pack>& shownPacks);

}  // namespace ShopSelection
