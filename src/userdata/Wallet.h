#pragma once

#include <string>

#include "userdata/ItemType.h"

struct UserAddItem;

// What the player gains and spends: whatever an item can be. A reward that flies to its counter is a Payout.
//
//     Wallet::Add(itemId, 5, "mail");
//     if (Wallet::Pay(ItemType::GEM, price, "room")) ...
//
// What is wrong with an item stands in the log; then nothing is gained or spent, and the answer is no.
namespace Wallet {

bool Add(const ItemRef& item, int count, const std::string& slot, int chestId = 0);
bool Add(const UserAddItem& gift);

// Spends it if there is enough; else the place opens where there is more. Boosters and festival currencies are named
// by their id.
bool Pay(const ItemRef& price, int count, const std::string& slot, bool hasAnim = false);
long long Balance(const ItemRef& item);  // 0 for what cannot be spent
void ShowItemShop(const ItemRef& item);  // where the player gets more of it

}  // namespace Wallet
