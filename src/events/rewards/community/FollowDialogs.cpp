/*
 * Sends the player to the game's social pages and gives gems, once, for coming back from the
 * Facebook one. GoToFacebook marks the gift as awaited in the user data and opens the link. When
 * the game resumes, OnPause finds that mark, lets the open dialog react through OnReturn and then
 * grants the gift. The Twitter and Instagram links set no such mark, so returning from them brings
 * nothing.
 */
#include "events/rewards/community/FollowDialogs.h"

#include "engine/device/Device.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Text.h"
#include "home/main/MainEvents.h"
#include "runtime/NGameConfig.h"
#include "runtime/NGameRuntime.h"
#include "tables/ConfigTables.h"
#include "tables/ItemTables.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/language/NLocalizeLabel.h"
#include "ui/rewards/NMainRewardCommonDialog.h"
#include "userdata/NUserData.h"
#include "userdata/queries/Items.h"

DESCRIBE(FollowDialog) {}
DESCRIBE(NMainFacebookRecommendDialog) {
    FIELD(TxtDesc);
    HANDLER(OnClick);
}
DESCRIBE(NCommunityDialog) {
    FIELD(goFacebookGemReward);
    FIELD(txtFacebookGemReward);
    HANDLER(OnFacebook);
    HANDLER(OnTwitter);
    HANDLER(OnInstagram);
}

SAMPLE(Main_Facebook_Recommend_Dialog) { NUIManager::Instance()->PushDialog(name); }
SAMPLE(Main_Community_Dialog) { NUIManager::Instance()->PushDialog(name); }

static NUserData& User() { return *NGameRuntime::UserData(); }
static int Gems() { return NGameRuntime::GameConfig()->FacebookFollowGem; }

// The gift -------------------------------------------------------------------------------------------------------

void FollowDialog::GoToFacebook() {
    // The mark comes before the link, because OnPause looks for it once the game is in front
    // again.
    User().WaitForFacebookFollowGift();
    Device::OpenLink(NGameConfig::FackBook_Url);
}

void FollowDialog::OnPause(bool isPaused) {
    if (isPaused || !User().IsWaitingForFacebookFollowGift() || User().IsTakenFacebookFollowGift()) return;
    // Runs while the gift still counts as untaken, and may close the dialog. TakeRewardGem is
    // static and needs no member of it afterwards.
    OnReturn();
    TakeRewardGem();
}

void FollowDialog::TakeRewardGem() {
    const auto gem = NTableManager::GetItemByID(NGameTableTools::GetItemIdOfType(ItemType::GEM));
    NChestUtils::Rewards gift{{gem, Gems(), -1}};
    NChestUtils::Grant(gift, "facebook_follow");
    // Comes before the event, so that listeners who ask the user data find the gift taken.
    User().TakeFacebookFlowGift();
    NEventManager::Instance()->Send<FacebookFollowStateChanged>();
    NMainRewardCommonDialog::Show(std::move(gift), "TID_UI_COMMUNITY_FOLLOW_REWARD_TITLE",
                                  "TID_UI_COMMUNITY_FOLLOW_REWARD_DESC");
}

// The invitation -------------------------------------------------------------------------------------------------

void NMainFacebookRecommendDialog::OnStart() {
    NLocalizeLabel::SetText(TxtDesc, "TID_CODE_FACEBOOK_RECOMMEND_DESC", Gems());
}

void NMainFacebookRecommendDialog::OnClose() {
    NGameDialogBase::OnClose();
    Send<FacebookFollowStateChanged>();
}

// All pages ------------------------------------------------------------------------------------------------------

void NCommunityDialog::OnStart() {
    goFacebookGemReward->SetActive(!User().IsTakenFacebookFollowGift());
    txtFacebookGemReward->SetText(Format("x{0}", Gems()));
}

void NCommunityDialog::OnTwitter() { Device::OpenLink(NGameConfig::Twitter_Url); }
void NCommunityDialog::OnInstagram() { Device::OpenLink(NGameConfig::Instagra_Url); }
