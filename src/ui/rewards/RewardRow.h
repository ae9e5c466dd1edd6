#pragma once

#include <string>
#include <vector>

#include "core/bus/NComponentBase.h"
#include "events/rewards/chests/NChestUtils.h"

class NSimpleRewardItem;

// Rewards side by side, a tile for each, which stand where the template has its `tile`. The pieces Rewards (on a panel)
// and Prizes (on a stage) are such rows:
//
//     row->Show(NChestUtils::GenerateChestItems(chest));
//     row->Grant("mail");  // where nobody has done it yet
//
// What was granted flies to its counters when the dialog closes, or when `Fly` says so.
class RewardRow : public NComponentBase {
    DESCRIBED(RewardRow, NComponentBase)

public:
    void Show(NChestUtils::Rewards rewards);
    void Show(const Payout& reward) { Show(std::vector{reward}); }
    void Show(const std::vector<Payout>& rewards);
    void Grant(const std::string& slot);  // once
    void Fly();

    void Clear();
    const std::vector<Ref<NSimpleRewardItem>>& Tiles() const { return tiles; }
    static bool HasTile(const NChestUtils::NChestRewardItem& reward);  // places in rooms have none

private:
    Ref<NSimpleRewardItem> tile;
    NChestUtils::Rewards rewards;
    std::vector<Ref<NSimpleRewardItem>> tiles;
    bool isGranted = false, listens = false;

    void FlyWhenClosed();
};
