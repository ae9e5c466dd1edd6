/*
 * Shows the invitation in two steps that hang on one flag in the recruit data: the present until
 * it is claimed, the way to the group afterwards. Going to the group waits a moment behind a
 * notice, and isLeaving holds off both a second tap and closing meanwhile. Closing without a
 * confirmed visit counts as a refusal, which NRecruitLogic compares with its limit before it shows
 * the dialog again.
 */
#include "events/rewards/community/NMainRecruitDialog.h"

#include "core/time/BehaviourExt.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Text.h"
#include "events/rewards/community/NRecruitLogic.h"
#include "runtime/NGameRuntime.h"
#include "runtime/TextUtils.h"
#include "tables/ConfigTables.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/language/NLocalizeLabel.h"
#include "ui/rewards/RewardRow.h"
#include "userdata/NUserData.h"
#include "userdata/rewards/NRecruitData.h"

DESCRIBE(NMainRecruitDialog) {
    FIELD(rewardRoot);
    FIELD(fbGroupRoot);
    FIELD(rewards);
    FIELD(uidLabel);
    HANDLER(OnClaim);
    HANDLER(OnFBGroup);
}

static NRecruitData& Data() { return NGameRuntime::UserData()->recruitData(); }

static void OpenSample(const char* name, bool isClaimed) {
    Data().SetIsClaimedReward(isClaimed);
    NUIManager::Instance()->PushDialog(name);
}
SAMPLE(Main_R_Recruit_Dialog) { OpenSample(name, false); }
SAMPLE(Main_R_Recruit_Dialog, group) { OpenSample(name, true); }

void NMainRecruitDialog::OnStart() {
    rewards->Show(NChestUtils::GenerateChestItems(NGameRuntime::GameConfig()->RRecruitChest));
    NLocalizeLabel::SetText(uidLabel, "TID_UI_R_RECRUIT_UID", NGameRuntime::UserData()->GetUserId());
    UpdateUI();
}

void NMainRecruitDialog::UpdateUI() {
    rewardRoot->SetActive(!Data().isClaimedReward());
    fbGroupRoot->SetActive(Data().isClaimedReward());
}

void NMainRecruitDialog::OnClaim() {
    if (Data().isClaimedReward()) return;
    // Set before the grant, so that a repeated tap ends at the check above and the present is
    // given once.
    Data().SetIsClaimedReward(true);
    rewards->Grant("recruit");
    rewards->Fly();
    UpdateUI();
}

void NMainRecruitDialog::OnFBGroup() {
    if (std::exchange(isLeaving, true)) return;
    GameUtils::Prompt("TID_CODE_UID_COPIED");
    // The 1.5 seconds leave time to read the notice before the link leads out of the game.
    BehaviourExt::Delay(*this, 1.5f, [this] {
        isLeaving = false;
        NRecruitLogic::JoinFbGroup();
    });
}

void NMainRecruitDialog::OnClose() {
    if (isLeaving) return;
    if (!Data().isFbGroupConfirmed()) Data().SetFbGroupGiveUpCount(Data().fbGroupGiveUpCount() + 1);
    NGameDialogBase::OnClose();
}
