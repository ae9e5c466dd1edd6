/*
 * Adds an offer of the pass to the common reward dialog: a row of extra rewards, a line of text
 * and a button. InitExtraReward fills them for the caller, and the button leaves the rewards
 * behind and asks for the buying dialog by an event.
 */
#include "events/battlepass/NMainRewardBattlePassDialog.h"

#include "engine/template/TemplateType.h"
#include "engine/ui/Text.h"
#include "events/battlepass/BattlePassEvents.h"
#include "events/battlepass/NBattlePassHelper.h"
#include "events/battlepass/NBattlePassLogic.h"
#include "runtime/TextUtils.h"
#include "tables/BattlePassTables.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/language/NLocalizeLabel.h"
#include "ui/rewards/RewardRow.h"

DESCRIBE(NMainRewardBattlePassDialog) {
    FIELD(extra);
    FIELD(BtnBuyPassport);
    FIELD(offer);
    HANDLER(OnBuyPassport);
}

SAMPLE(Main_Reward_Battle_Pass_Dialog) {
    NBattlePassLogic::BeginSeason(6);
    // The score is raised to that of level 6 first, so that the free reward of level 5 lies within
    // reach when it is claimed.
    NBattlePassHelper::EventData().SetScore(NBattlePassHelper::GetScoreByLevel(6));
    NBattlePassHelper::EventData().SetUnlockRewardLevel(6);
    NEventManager::Instance()->Send(
        ClaimBattlePassReward{.rewardLevel = 5, .isFree = true, .showRewardDialog = true, .callback = {}});
}

void NMainRewardBattlePassDialog::InitExtraReward(const std::string& passName,
                                                  const NChestUtils::Rewards& chestExtraRewards) {
    // Translated once here, since both texts below take the finished name as their argument.
    const std::string pass = GameUtils::Localization(passName);
    NLocalizeLabel::SetText(offer, "TID_UI_GET_REWARD_BUY_DESC", pass);
    NLocalizeLabel::SetText(BtnBuyPassport, "TID_UI_GET_REWARD_BUY", pass);
    extra->Show(chestExtraRewards);
}

// The counters follow at once: nothing flies over the next dialog.
void NMainRewardBattlePassDialog::OnBuyPassport() {
    ForgetRewards();
    CloseDialog();
    Send(ShowBattlePassBuyDialog::Create("battlepass"));
}
