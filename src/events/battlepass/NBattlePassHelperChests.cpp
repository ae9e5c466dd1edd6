// What is in the chests of the battle pass.
#include <algorithm>

#include "engine/draw/Sprite.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Image.h"
#include "events/battlepass/NBattlePassHelper.h"
#include "tables/BattlePassTables.h"
#include "tables/ItemTables.h"
#include "tables/PlayerTables.h"
#include "userdata/battlepass/NBattlePassData.h"
#include "userdata/queries/Pictures.h"
#include "userdata/queries/Switches.h"

using Helper = NBattlePassHelper;
using Reward = Helper::Reward;

static bool IsAvatar(TableRow<NTableItem> item) { return item->Type == ItemType::AVATAR; }
static bool IsFrame(TableRow<NTableItem> item) { return item->Type == ItemType::AVATAR_FRAME; }

// What the player gets there, or has got.
static std::vector<Reward> RewardsOf(Helper::Level level, bool isPaid) {
    // Claims are recorded for the season in EventData alone, so the levels of any other season
    // come out as not taken. IsRewardClaimed asks whether the reward is the free one, hence the
    // negation.
    const auto& data = Helper::EventData();
    const bool isTaken = data.battlePassId() == level->BattlePassId && data.IsRewardClaimed(level->Level, !isPaid);
    return NChestUtils::GenerateChestItems(isPaid ? level->ChestPaidId : level->ChestFreeId, isTaken);
}

// The first icon among the paid rewards of the player's season.
template <class IconOf>
static std::string FindPaidIcon(IconOf iconOf) {
    // Levels are tried in table order and the search stops at the first icon that isn't empty. A
    // matching item without an icon is passed over like one of the wrong type, so an empty result
    // covers both "no such item" and "no icon".
    for (const Helper::Level& level : Helper::GetBattleLevelEntries(Helper::EventData().battlePassId()))
        for (const Reward& reward : RewardsOf(level, true))
            if (const std::string icon = iconOf(reward.ItemEntry); !icon.empty()) return icon;
    return {};
}

std::string Helper::GetAvatarFrameIcon() {
    return FindPaidIcon([](TableRow<NTableItem> item) -> std::string { return IsFrame(item) ? item->Icon : ""; });
}

std::string Helper::GetAvatarIcon() {
    return FindPaidIcon(
        [](TableRow<NTableItem> item) { return IsAvatar(item) ? NGameTableTools::GetAvatarIconPath(item) : ""; });
}

// Rewards are grouped by type but not merged: the same item on two levels gives two entries in its
// group. A type has a key only if at least one reward of it was found.
OrderedMap<ItemType, std::vector<Reward>> Helper::GetBattlePassTotalChestRewardItem(int battlePassId, bool isPaid) {
    OrderedMap<ItemType, std::vector<Reward>> rewards;
    for (const Level& level : GetBattleLevelEntries(battlePassId))
        for (const Reward& reward : RewardsOf(level, isPaid)) rewards[reward.ItemEntry->Type].push_back(reward);
    return rewards;
}

OrderedMap<ItemType, int> Helper::GetBattlePassTotalItemNum(int battlePassId, bool isPaid) {
    OrderedMap<ItemType, int> counts;
    // Counts are summed over different items of one type too. Two rewards of a type with counts 3
    // and 5 give 8.
    for (const auto& [type, rewards] : GetBattlePassTotalChestRewardItem(battlePassId, isPaid))
        for (const Reward& reward : rewards) counts[type] += reward.Count;
    return counts;
}

int Helper::GetMultipleRewardChestTotalNum(int battlePassId, bool isPaid) {
    // It is the number of entries that matters, not their counts: a chest with one item five times
    // isn't included.
    return static_cast<int>(std::ranges::count_if(
        GetBattleLevelEntries(battlePassId), [&](const Level& level) { return RewardsOf(level, isPaid).size() > 1; }));
}

OrderedMap<ItemType, int> Helper::GetItemNumInChests(int battlePassId, bool isPaid) {
    OrderedMap<ItemType, int> counts;
    for (const Level& level : GetBattleLevelEntries(battlePassId)) {
        const auto rewards = RewardsOf(level, isPaid);
        // Levels with a single reward, or none, add nothing. If one level brings 10 of a type and
        // another brings 20 of it beside a second item, the result for that type is 20.
        if (rewards.size() < 2) continue;
        for (const Reward& reward : rewards) counts[reward.ItemEntry->Type] += reward.Count;
    }
    return counts;
}

std::vector<int> Helper::GetPaidChestId(int battlePassId) {
    auto levels = GetBattleLevelEntries(battlePassId);
    std::ranges::stable_sort(levels, {}, [](const Level& level) {
        const bool isBig = level->IsPaidChestBig == 1;
        // False sorts before true, so the big chests come first, the highest level leading, and
        // the others follow from the lowest level up. Big chests at 10 and 20 with plain ones at 1
        // and 2 give 20, 10, 1, 2.
        return std::pair(!isBig, isBig ? -level->Level : level->Level);
    });
    std::vector<int> chests;
    // The limit is read from the player's current data whatever season was asked for. A chest id
    // of 0 means that the level has no paid chest.
    for (const Level& level : levels)
        if (level->Level <= EventData().unlockRewardLevel() && level->ChestPaidId != 0)
            chests.push_back(level->ChestPaidId);
    return chests;
}

// Extra moves come right behind the avatars and frames at the beginning.
static void MoveForward(std::vector<Reward>& rewards) {
    const auto isExtraMoves = [](const Reward& reward) { return reward.ItemEntry->TypeParam == "more_step"; };
    const auto isPortrait = [](const Reward& reward) {
        return IsAvatar(reward.ItemEntry) || IsFrame(reward.ItemEntry);
    };
    const auto moves = std::ranges::find_if(rewards, isExtraMoves);
    // These checks also guard the lines around them: without the first, the look at the entry
    // before would leave the list, and without the second the rotation would run past its end. An
    // empty list stops here as well.
    if (moves == rewards.begin() || moves == rewards.end() || isPortrait(*(moves - 1))) return;
    // Only the first such entry moves, and the ones it passes keep their order: avatar, coins,
    // booster, moves becomes avatar, moves, coins, booster.
    std::rotate(std::find_if_not(rewards.begin(), moves, isPortrait), moves, moves + 1);
}

std::vector<Reward> Helper::GetPaidChestRewardItems(int battlePassId) {
    std::vector<Reward> rewards;
    // An item found in several chests stays where it first appeared and grows in count, so the
    // chest order decides the reward order. The move forward has to wait until this merging is
    // done.
    for (const int chest : GetPaidChestId(battlePassId))
        SetExtraRewardList(0, NChestUtils::GenerateChestItems(chest), rewards);
    MoveForward(rewards);
    return rewards;
}

int Helper::GetExtraPaidChestId(int battlePassId) {
    const auto pass = NTableManager::GetBattlePassByID(battlePassId);
    return pass ? pass->ExtraChestPaidId : -1;
}

std::vector<Reward> Helper::GetExtraPaidChestRewardItems(int battlePassId, bool isSort) {
    auto rewards = NChestUtils::GenerateChestItems(GetExtraPaidChestId(battlePassId));
    if (isSort) std::ranges::stable_sort(rewards, {}, [](const Reward& reward) { return reward.ItemEntry->Id; });
    return rewards;
}

void Helper::SetExtraPaidChestUi(TableRow<NTableBattlePass> entry, Ref<SceneObject> root, Image& image) {
    if (!root) return;
    // Without an entry the list is empty, which hides the root and leaves the image alone. The
    // chest's own order is kept, and with several rewards the first one names the chest to draw.
    const auto rewards = entry ? GetExtraPaidChestRewardItems(entry->Id, false) : std::vector<Reward>();
    root->SetActive(!rewards.empty());
    if (rewards.size() == 1) image.SetSprite(Sprite::Find(rewards.front().ItemEntry->Icon));
    if (rewards.size() > 1) NGameTableTools::ShowCloseChest(rewards.front().fromChestId, image, false);
}

// Entries before start are skipped, and result may already hold items. With A x2 in result and A
// x3, B x1 in items, start 0 gives A x5, B x1, while start 1 gives A x2, B x1.
void Helper::SetExtraRewardList(int start, const std::vector<Reward>& items, std::vector<Reward>& result) {
    for (int i = start; i < static_cast<int>(items.size()); ++i) {
        const auto same =
            std::ranges::find(result, items[i].ItemEntry->Id, [](const Reward& r) { return r.ItemEntry->Id; });
        if (same == result.end())
            result.push_back(items[i]);
        else
            same->Count += items[i].Count;
    }
}
