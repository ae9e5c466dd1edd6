/*
 * Builds one tile for each reward that can be shown, and holds the payouts until they fly to their
 * counters. Showing rewards first clears the old row, then copies the hidden template. Payouts
 * that come with the rewards, or that Grant adds later, make the row wait for its own dialog to
 * close, and that starts the flight.
 */
#include "ui/rewards/RewardRow.h"

#include "engine/scene/Transform.h"
#include "engine/template/TemplateType.h"
#include "tables/ItemTables.h"
#include "ui/counters/FindResLabel.h"
#include "ui/dialogs/DialogEvents.h"
#include "ui/dialogs/NUIManager.h"
#include "ui/rewards/NSimpleRewardItem.h"

DESCRIBE(RewardRow) { FIELD(tile); }

bool RewardRow::HasTile(const NChestUtils::NChestRewardItem& reward) {
    return reward.Count > 0 && reward.ItemEntry->Type != ItemType::FURNITURE_GROUP;
}

void RewardRow::Clear() {
    tile->sceneObject().SetActive(false);
    for (const auto& shown : tiles)
        if (shown) shown->sceneObject().DestroyNow();
    tiles.clear();
    rewards.clear();
}

void RewardRow::Show(NChestUtils::Rewards shown) {
    Clear();
    rewards = std::move(shown);
    isGranted = false;
    for (const auto& reward : rewards) {
        // One payout is enough to count the whole row as granted, so a later Grant does nothing.
        isGranted = isGranted || reward.payout;
        if (!HasTile(reward)) continue;
        auto& made = NSimpleRewardItemExtension::Create(*tile, *tile->sceneObject().Parent());
        made.Init(reward.ItemEntry->Id, reward.Count);
        tiles.push_back(&made);
    }
    if (isGranted) FlyWhenClosed();
}

void RewardRow::Show(const std::vector<Payout>& payouts) {
    NChestUtils::Rewards shown;
    for (const Payout& payout : payouts)
        if (payout) shown.push_back({NTableManager::GetItemByID(payout.ItemId()), payout.Count(), 0, payout});
    Show(std::move(shown));
}

void RewardRow::Grant(const std::string& slot) {
    if (std::exchange(isGranted, true)) return;
    NChestUtils::Grant(rewards, slot);
    FlyWhenClosed();
}

void RewardRow::FlyWhenClosed() {
    // The listener outlives Clear and serves all later rewards; a second one would call Fly twice.
    if (std::exchange(listens, true)) return;
    Listen<DialogPop>([this, dialog = sceneObject().GetComponentInParent<NGameDialogBase>()](const auto& event) {
        if (event.dialog == dialog) Fly();
    });
}

// A popup still covers the main screen, and its counter with it.
static bool IsCovered(const NChestUtils::NChestRewardItem& reward) {
    const auto ui = NUIManager::Instance();
    const auto counter = FindResLabel::GetTargetByFlyType(reward.ItemEntry->Type);
    const auto dialog = counter ? counter->sceneObject().GetComponentInParent<NGameDialogBase>() : nullptr;
    return dialog && ui->GetDialogDepth() > 1 && ui->FindDialogIndex(dialog) == 0;
}

void RewardRow::Fly() {
    float after = 0;
    auto from = tiles.begin();
    // Tiles has entries only for rewards that pass HasTile, so the iterator moves on for each of
    // those, even without a payout. Of a coin, a furniture group and a booster, the booster takes
    // tiles[1] and flies 0.1 s after the coin.
    for (auto& reward : rewards) {
        // Taking the payout out lets it fly only once, however often Fly is called.
        const Payout payout = std::exchange(reward.payout, {});
        if (!HasTile(reward)) continue;
        const Ref<NSimpleRewardItem> shown = *from++;
        if (!payout || !shown) continue;
        payout.FlyFrom(shown->transform().Position(), {.after = after, .showsCounter = IsCovered(reward)});
        after += 0.1f;
    }
}
