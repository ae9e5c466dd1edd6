#pragma once

#include <string>
#include <vector>

#include "tables/NTableManager.h"

// Which packs of a type the shop shows first. The device remembers them, and each purchase moves them to the prices
// around it.
class NShopShowItems {
public:
    using Pack = TableRow<NTableIapStore>;

    explicit NShopShowItems(std::string type);

    std::vector<Pack> GetFullList(bool forceIgnoreDescending = false) const;  // those shown first, then the others
    void AddPurchase(Pack bought);
    static void AddPurchase(int packId);
    // As the table has them. Those who have paid may have an order of their own.
    static void Sort(std::vector<Pack>& packs, bool forceIgnoreDescending = false);

private:
    const std::string _type;
    size_t _showCount;
    std::vector<Pack> _entries;  // all that are on offer, the dearest first
    std::vector<Pack> _showEntries;

    bool IsCandidate(Pack pack) const;
    void AddIfThereIsRoom(Pack pack);
};
