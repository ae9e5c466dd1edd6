/*
 * Turns rows of the item, chest and reward tables into Gains, so that unlike rewards can be added
 * up. Item translates one stack, Chest sums or averages its slots through Item, and Cumulated adds
 * the chests of a points track. An id without a row, or an item of a type not named here, brings
 * nothing instead of failing.
 */
#include "economy/Gains.h"

#include "tables/ItemTables.h"

// Both operators walk this list, so a field of Gains that isn't in it would be lost in sums and
// products.
static constexpr double Gains::*kinds[] = {
    &Gains::coins,    &Gains::gems,    &Gains::boosters, &Gains::minutes,
    &Gains::pawCoins, &Gains::tickets, &Gains::lanterns, &Gains::festivalCurrency};

Gains& Gains::operator+=(const Gains& other) {
    for (const auto kind : kinds) this->*kind += other.*kind;
    return *this;
}

Gains operator*(const Gains& one, double times) {
    Gains product;
    for (const auto kind : kinds) product.*kind = one.*kind * times;
    return product;
}

Gains Gains::Item(int id, double num) {
    static constexpr double secondsOfABooster = 600;  // two or three levels
    const auto item = NTableManager::GetItemByID(id);
    if (!item) return {};
    if (item->Type == ItemType::COIN) return {.coins = num};
    if (item->Type == ItemType::GEM) return {.gems = num};
    if (item->Type == ItemType::BOOSTER) return {.boosters = num};
    // The number is in seconds: 1800 of them count as 3 boosters here, and as 30 minutes of hearts
    // in the next line.
    if (item->Type == ItemType::UNLIMITED_BOOSTER) return {.boosters = num / secondsOfABooster};
    if (item->Type == ItemType::UNLIMITED_ENERGY) return {.minutes = num / 60};
    if (item->Type == ItemType::PET_COIN) return {.pawCoins = num};
    if (item->Type == ItemType::TICKET) return {.tickets = num};
    if (item->Type == ItemType::MAP_EXPLORE_ENERGY) return {.lanterns = num};
    if (item->Type == ItemType::FESTIVAL_CURRENCY) return {.festivalCurrency = num};
    return {};
}

Gains Gains::Chest(int id) {
    const auto chest = NTableManager::GetChestByID(id);
    if (!chest) return {};
    const int slots = chest->ItemIdCount;
    const auto idAt = [&](int i) { return chest->GetItemIdByIndex(i); };
    const auto numAt = [&](int i) { return chest->GetNumByIndex(i); };
    const auto weightAt = [&](int i) { return chest->GetWeightByIndex(i); };
    if (chest->RandomType == 1) return OneOf(slots, idAt, numAt, weightAt);
    Gains all;
    // With type 2 each slot has its own chance in percent, so 2 things at weight 50 count as 1.
    // Types other than 1 and 2 give every slot whole.
    for (int i = 0; i < slots; ++i) all += Item(idAt(i), numAt(i)) * (chest->RandomType == 2 ? weightAt(i) / 100. : 1);
    return all;
}

Gains Gains::Cumulated(std::string_view type, double points) {
    Gains gains;
    for (const auto& reward : NTableManager::GetCumulativeReward().entries())
        if (reward.Type == type && points >= reward.ActivityNum) gains += Chest(reward.ChestId);
    return gains;
}
