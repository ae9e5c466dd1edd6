#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "events/rewards/chests/NChestUtils.h"

// What the rows of packs say in several columns.
class IapTableEntryExtension {
public:
    // Each of the nine kinds that have a column, also those of which the pack has none. All but "unlimited_energy",
    // which is counted in seconds, are boosters.
    static void ForAllBoosters(TableRow<NTableIapStore> pack,
                               const std::function<void(const char* booster, int count)>& callback);
    static NChestUtils::Rewards GetRewards(TableRow<NTableIapStore> pack);    // chests are drawn anew each time
    static std::string GetPlatformIdentifier(TableRow<NTableIapStore> pack);  // the product's name at the store
    static TableRow<NTableIapStore> GetIapEntryByIdentifier(std::string_view productId);  // of either store
};
