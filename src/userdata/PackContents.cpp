/*
 * Collects the rewards of a pack as stored calls, and carries them out later. The Add methods only
 * fill the list, Grant runs the calls in order and keeps the payout of each, and Fly sends those
 * payouts to the counters. Fly therefore needs Grant before it, while Shown works from ids and
 * counts at any time. A second Grant would grant everything again.
 */
#include "userdata/PackContents.h"

#include <algorithm>

#include "core/text/StringUtils.h"
#include "match3/model/NM3UserData.h"
#include "runtime/NGameRuntime.h"
#include "tables/ItemTables.h"
#include "userdata/NUserData.h"
#include "userdata/NUserDataUtils.h"
#include "userdata/Wallet.h"
#include "userdata/queries/Items.h"

void PackContents::Add(const ItemRef& item, int count, const std::string& slot, int chestId,
                       const Payout::Flight& flight) {
    // Shown needs an item id, so a reference that only names a type is resolved here; the grant
    // still gets the reference as it came.
    const int id = item.id ? item.id : NGameTableTools::GetItemIdOfType(item.type);
    rewards.push_back({id, count, [=] { return Payout::Grant(item, count, slot, chestId); }, flight});
}

void PackContents::AddItem(TableRow<NTableItem> named, int number, const std::string& slot) {
    // From here on id and count are those of the gift, which may differ from what was named.
    const auto [id, count] = NGameTableTools::GiftOf(named->Id, number);
    const auto item = NTableManager::GetItemByID(id);
    const auto booster = NTableManager::GetBoosterByID(item->TypeParam);
    // Called within the grant, so the save is looked up then and not while the pack is worked out.
    const auto boosters = [] { return &NGameRuntime::UserData()->m3UserData(); };
    switch (item->Type) {
        case ItemType::BOOSTER:  // analytics hears of neither kind of booster
            // Without a booster row nothing is added, so the dialog won't show it either.
            if (!booster) return;
            rewards.push_back({item->Id,
                               count,
                               [=] {
                                   boosters()->AddBoosterCount(booster->Id, count);
                                   // The booster is already in the save, so this payout only
                                   // flies.
                                   return Payout::OfGranted(item->Id, count);
                               },
                               {},
                               true});
            return;
        case ItemType::UNLIMITED_BOOSTER:
            if (!booster) return;
            rewards.push_back({item->Id, count, [=] {
                                   boosters()->IncreaseBoosterUnlimitedTimeStamp(booster->Id, count);
                                   // An empty payout: Fly passes over it.
                                   return Payout();
                               }});
            return;
        case ItemType::FURNITURE_PACKAGE:
            rewards.push_back({item->Id, count, [=] {
                                   // With "12;15" and a count of 2, items 12 and 15 are each added
                                   // twice, while Shown still lists the package itself.
                                   for (const int id : GameUtils::ParseStrList(item->TypeParam, ';'))
                                       Wallet::Add(id, count, slot);
                                   return Payout();
                               }});
            return;
        default:
            rewards.push_back({item->Id,
                               count,
                               [=] { return Payout::Grant(item->Id, count, slot); },
                               {.sound = "ui_purchase"},
                               true});
    }
}

void PackContents::Grant() {
    for (Reward& reward : rewards) reward.payout = reward.grant();
}

void PackContents::Fly() const {
    float after = 0.6f;  // by then the counters of the main screen are back
    int place = 0;
    for (const Reward& reward : rewards) {
        // A reward without a payout takes up neither a place nor a delay.
        if (!reward.payout) continue;
        Payout::Flight flight = reward.flight;
        flight.after = after;
        // One centred reward followed by two others gives places 0, 0 and 1, starting after 0.6,
        // 0.7 and 0.8 seconds.
        reward.payout.FlyFrom(NUserDataUtils::GetAddItemPosOffset(reward.isCentred ? 0 : place++), flight);
        after += 0.1f;
    }
}

NChestUtils::Rewards PackContents::Shown() const {
    NChestUtils::Rewards items;
    for (const Reward& reward : rewards) {
        const auto row = NTableManager::GetItemByID(reward.itemId);
        if (!row || row->Type == ItemType::INVALID) continue;  // nobody got that
        const auto known = std::ranges::find(items, row, &NChestUtils::NChestRewardItem::ItemEntry);
        // Two rewards of 2 and 3 of the same item become one entry of 5, at the place of the
        // first.
        if (known == items.end())
            items.push_back({row, reward.count});
        else
            known->Count += reward.count;
    }
    return items;
}
