#pragma once

#include <string>
#include <vector>

#include "tables/NTableManager.h"
#include "userdata/Payout.h"

// What is in a chest, and the road on which it comes to the player:
//
//     auto rewards = NChestUtils::GrantChest(chestId, "mail");   // drawn once, and his in the same go
//     letters.AddClaimedId(mail->Id);                            // noted as given
//     NMainRewardCommonDialog::Show(std::move(rewards), place);  // shown; flies when that closes
class NChestUtils {
public:
    struct NChestRewardItem {
        TableRow<NTableItem> ItemEntry;
        int Count = 0;
        int fromChestId = 0;
        Payout payout = {};  // from its grant until it has flown to its counter
    };
    using Rewards = std::vector<NChestRewardItem>;

    // Chance decides anew with each call, so nobody calls it again for what is shown already.
    // `isTaken`: the player has had them, so a portrait is what he got.
    static Rewards GenerateChestItems(int chestId, bool isTaken = false);
    static Rewards GenerateChestItems(const std::vector<int>& chestIds);            // equal items added up
    static void Add(Rewards& rewards, int itemId, int count, int fromChestId = 0);  // if there is such an item
    static void Grant(Rewards& rewards, const std::string& slot);                   // `slot`: why, for analytics
    static Rewards GetSlots(int chestId, int count);                                // the first ones, without chance

    // Of one, or of a list of them.
    template <class Chests>
    static Rewards GrantChest(const Chests& chests, const std::string& slot) {
        Rewards rewards = GenerateChestItems(chests);
        Grant(rewards, slot);
        return rewards;
    }
};
