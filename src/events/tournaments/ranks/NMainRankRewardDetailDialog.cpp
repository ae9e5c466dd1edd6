/*
 * Fills the window that lists the prizes of one rank list. Init sets the title and the player's
 * place, then copies the template row `item` once for each table region that has prizes for the
 * type, and each copy fills itself through RankRewardItem::Init. RefreshSelfRank can be called
 * again on its own, but Init adds its rows without removing earlier ones, so it should run once
 * per window.
 */
#include "events/tournaments/ranks/NMainRankRewardDetailDialog.h"

#include <algorithm>

#include "engine/template/Template.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Text.h"
#include "events/tournaments/ranks/NRankHelper.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/language/NLocalizeLabel.h"
#include "ui/rewards/RewardRow.h"

DESCRIBE(RankRewardItem) {
    FIELD(rankFlags);
    FIELD(rank);
    FIELD(rewards);
}
DESCRIBE(NMainRankRewardDetailDialog) {
    FIELD(item);
    FIELD(title);
    FIELD(myRank);
}

SAMPLE(Main_Rank_Reward_Detail_Dialog) {
    NUIManager::Instance()->PushDialog<NMainRankRewardDetailDialog>(name)->Init(RankType::Challenge, 36);
}
SAMPLE(Main_Rank_Reward_Detail_Dialog, homes) {
    NUIManager::Instance()->PushDialog<NMainRankRewardDetailDialog>(name)->Init(RankType::Beauty, -1);
}

void RankRewardItem::Init(RankType type, const NTableRankings::Entry& region) {
    const bool isOne = region.LeftRankRegion == region.RightRankRegion;
    // Places count from 1 and flags from 0: the region 2 to 2 lights flag 1. The region 5 to 5 is
    // capped at 3, the same flag that a wider region such as 4 to 10 gets.
    const int flag = isOne ? std::min(region.LeftRankRegion - 1, 3) : 3;
    for (int i = 0; i < std::ssize(rankFlags); ++i) rankFlags[static_cast<size_t>(i)]->SetActive(i == flag);
    NLocalizeLabel::SetText(rank, "TID_CODE_RANK_REWARD_DETAIL_2", region.LeftRankRegion, region.RightRankRegion);
    rewards->Show(NRankHelper::GetRewardsByRankType(type, region));
}

void NMainRankRewardDetailDialog::Init(RankType type, long long selfRank) {
    NLocalizeLabel::SetText(title, type == RankType::Beauty  ? "TID_UI_LUXURY_RANK_REWARD_DETAIL_TITLE"
                                   : type == RankType::Level ? "TID_UI_LEVEL_RANK_REWARD_DETAIL_TITLE"
                                                             : "TID_UI_RANK_REWARD_WEEKLY_DETAIL_TITLE");
    RefreshSelfRank(selfRank);
    for (const auto& region : NTableManager::GetRankings().entries()) {
        // A region can have prizes in one list and none in another, so the same table gives
        // different rows by type.
        if (NRankHelper::GetRewardsByRankType(type, region).empty()) continue;
        SceneObject& row = Template::Copy(item->sceneObject(), item->sceneObject().Parent().Get());
        row.SetActive(true);
        row.GetComponent<RankRewardItem>()->Init(type, region);
    }
}

void NMainRankRewardDetailDialog::RefreshSelfRank(long long selfRank) {
    NLocalizeLabel::SetText(myRank, selfRank < 0 ? "TID_UI_NO_RANK" : NRankHelper::RankText(selfRank));
}
