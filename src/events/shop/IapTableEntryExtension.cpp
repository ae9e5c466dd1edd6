/*
 * Reads rows of the shop table: it gathers what a pack holds into one reward list, picks the
 * product id for the running channel, and finds the row that belongs to a product id. The
 * functions keep no state between calls.
 */
#include "events/shop/IapTableEntryExtension.h"

#include "runtime/NGameConfig.h"
#include "tables/ItemTables.h"
#include "tables/ShopTables.h"
#include "userdata/queries/Items.h"

// Boosters the pack lacks are reported too, with whatever count the row has, so the callback must
// cope with 0.
void IapTableEntryExtension::ForAllBoosters(TableRow<NTableIapStore> pack,
                                            const std::function<void(const char* booster, int count)>& callback) {
    callback("unlimited_energy", pack->UnlimitedEnergy);
    callback("pre_double_bomb", pack->PreDoubleBomb);
    callback("pre_line_erase", pack->PreLineErase);
    callback("pre_color_erase", pack->PreColorErase);
    callback("in_one_erase", pack->InOneErase);
    callback("in_line_erase", pack->InLineErase);
    callback("in_bomb_set", pack->InBombSet);
    callback("in_shuffle", pack->InShuffle);
    callback("fill_energy", pack->FillEnergy);
}

NChestUtils::Rewards IapTableEntryExtension::GetRewards(TableRow<NTableIapStore> pack) {
    NChestUtils::Rewards rewards;
    const auto add = [&](int itemId, int count) { NChestUtils::Add(rewards, itemId, count); };
    add(NGameTableTools::GetItemIdOfType(ItemType::GEM), pack->GemNum);
    // Taking the name as std::string makes the comparison below one of text; two const char* would
    // compare addresses.
    ForAllBoosters(pack, [&](const std::string& booster, int count) {
        // Unlimited energy gets its item id by item type, the other names through the booster
        // lookup.
        const bool isEnergy = booster == "unlimited_energy";
        add(isEnergy ? NGameTableTools::GetItemIdOfType(ItemType::UNLIMITED_ENERGY)
                     : NGameTableTools::GetBoosterItemId(booster),
            count);
    });
    add(pack->ItemId, pack->ItemNum);
    for (const auto& reward : NChestUtils::GenerateChestItems(pack->ChestId)) add(reward.ItemEntry->Id, reward.Count);
    return rewards;
}

std::string IapTableEntryExtension::GetPlatformIdentifier(TableRow<NTableIapStore> pack) {
    // Every channel but the App Store uses the Android id.
    const bool isApple = NChannelInfo::ChannelType == NChannelInfo::NChannelType::AppStore;
    return isApple ? pack->ProductIdentifierIos : pack->ProductIdentifierAndroid;
}

// Both ids of a row are compared, whatever the channel. The first match in table order wins, and
// an unknown id gives an empty row that the caller has to test.
TableRow<NTableIapStore> IapTableEntryExtension::GetIapEntryByIdentifier(std::string_view productId) {
    for (const auto& pack : NTableManager::GetIapStore().entries())
        if (pack.ProductIdentifierIos == productId || pack.ProductIdentifierAndroid == productId) return pack;
    return {};
}
