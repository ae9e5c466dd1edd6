#pragma once

#include "ui/rewards/NMainRewardCommonDialog.h"

class RewardRow;

// A claimed reward of the season, and beside it what holders of the pass would have got as well.
class NMainRewardBattlePassDialog : public NMainRewardCommonDialog {
    DESCRIBED(NMainRewardBattlePassDialog, NMainRewardCommonDialog)

public:
    void InitExtraReward(const std::string& passName, const NChestUtils::Rewards& chestExtraRewards);

private:
    Ref<RewardRow> extra;
    Ref<Text> BtnBuyPassport, offer;

    std::string openWithNoChest() const override { return "Main_Reward_Battle_appear"; }
    void OnBuyPassport();
};
