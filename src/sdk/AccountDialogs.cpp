/*
 * Runs the dialogs around social accounts: logging in and out, the invitation and the one-time
 * gems. Taps on account buttons don't log in or out here; they send events, and the labels change
 * when the answering events arrive. The reward dialog marks the reward as collected, and tells the
 * account dialog so through HasSocialConnectRewarded. The number of gems comes from the game
 * config both for the texts and for the payout.
 */
#include "sdk/AccountDialogs.h"

#include "engine/scene/Transform.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Text.h"
#include "runtime/NGameRuntime.h"
#include "sdk/NSocialManager.h"
#include "tables/ConfigTables.h"
#include "ui/common/NCommonMessageDialog.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/language/NLocalizeLabel.h"
#include "userdata/NUserData.h"
#include "userdata/Payout.h"

using Platform = NSocialPlatformType;

static NUserData& User() { return *NGameRuntime::UserData(); }
static int RewardGems() { return NGameRuntime::GameConfig()->FbGemReward; }

void AskForLogout(Platform platform) {
    // The platform is captured by value, since the answer comes after this function has returned.
    // Only the right button, labelled yes below, sends the logout.
    const auto question = NCommonMessageDialog::Show(true, [platform](int button) {
        if (button == NCommonMessageDialog::RIGHT_INDEX)
            NEventManager::Instance()->Send(SocialLogout::Create(platform));
    });
    // Show may give no dialog, and then there are no labels to fill.
    if (!question) return;
    const bool isApple = platform == Platform::Apple;
    question->titleBar->SetActive(false);
    NLocalizeLabel::SetText(question->messageLabel,
                            isApple ? "TID_CODE_ARE_YOU_SURE_TO_LOGOUT_APPLE" : "TID_CODE_ARE_YOU_SURE_TO_LOGOUT");
    NLocalizeLabel::SetText(question->buttonLeftLabel, "TID_UI_NO");
    NLocalizeLabel::SetText(question->buttonRightLabel, "TID_UI_YES");
}

// --- The accounts ---------------------------------------------------------------------------------------------------

DESCRIBE(NMainAccountDialog) {
    FIELD(fbBtnTxt);
    FIELD(appleBtnTxt);
    FIELD(fbButton);
    FIELD(appleButton);
    FIELD(rewardGo);
    FIELD(friendGo);
    HANDLER(OnFacebook);
    HANDLER(OnAppleSign);
}

SAMPLE(Main_Account_Dialog) { NUIManager::Instance()->PushDialog(name); }

// An id of 16 characters or fewer comes back whole, and an empty one stays empty, so that the
// label falls back to the sign-in text. Of 20 characters the first 16 remain.
std::string NMainAccountDialog::LimitAppleId(const std::string& id) { return id.substr(0, 16); }

void NMainAccountDialog::OnStart() {
    const auto& networks = NSocialManager::Instance();
    fbButton->SetActive(networks.IsPlatformSupport(Platform::Facebook));
    appleButton->SetActive(networks.IsPlatformSupport(Platform::Apple));
    // The label shows the id only if the player is logged in and the id is known; otherwise it
    // gets the text id of the invitation to connect. The listeners below copy this lambda, because
    // they outlive OnStart.
    const auto show = [](const Ref<Text>& label, bool isLoggedIn, const std::string& id, const char* otherwise) {
        NLocalizeLabel::SetText(label, isLoggedIn && !id.empty() ? id : otherwise);
    };
    Listen<SocialProps::IsLoggedIn<NSocialFB>>(
        [=, this](const auto& event) { show(fbBtnTxt, event.isLoggedIn, User().FacebookId(), "TID_CODE_FB_CONNECT"); });
    Listen<SocialProps::UserInfo<NSocialFB>>([=, this](const auto& event) {
        // User info may arrive when nobody is logged in, and must not replace the invitation then.
        // The id is taken from the event itself, not from the user data.
        if (NSocialManager::Instance().Get(Platform::Facebook)->IsLoggedIn())
            show(fbBtnTxt, true, event._id, "TID_CODE_FB_CONNECT");
    });
    Listen<SocialProps::IsLoggedIn<NSocialApple>>([=, this](const auto& event) {
        show(appleBtnTxt, event.isLoggedIn, LimitAppleId(User().AppleId()), "TID_CODE_APPLE_SIGN_IN");
    });
    // Exactly one of the two is visible: the reward while it can still be earned, the friends
    // afterwards.
    Listen<SocialProps::HasSocialConnectRewarded>([this](const auto& event) {
        rewardGo->SetActive(event.hasReward);
        friendGo->SetActive(!event.hasReward);
    });
}

// One button serves both ways: the login state at the moment of the tap decides, not what the
// label says.
void NMainAccountDialog::OnButton(Platform platform) {
    if (NSocialManager::Instance().Get(platform)->IsLoggedIn())
        AskForLogout(platform);
    else
        Send(SocialManualLogin::Create(platform, SocialManualLogin::FromWhere::main));
}

// --- The invitation -------------------------------------------------------------------------------------------------

DESCRIBE(NFacebookGuideDialog) {
    FIELD(rewardGo);
    FIELD(txtFbCoinReward);
    FIELD(txtDesc);
    HANDLER(OnGo);
}

SAMPLE(Main_FB_Guide_Dialog) {
    NUIManager::Instance()->PushDialog<NFacebookGuideDialog>(name)->SetDesc("TID_UI_FB_GUIDE_DESC");
}
SAMPLE(Main_FB_Guide_Dialog, friends) { NUIManager::Instance()->PushDialog(name); }

void NFacebookGuideDialog::OnStart() {
    // Only the reward's object is hidden once it has been collected; the amount is filled in
    // either way.
    rewardGo->SetActive(!User().IsSocialRewardCollected());
    txtFbCoinReward->SetText(Format("x{0}", RewardGems()));
}

void NFacebookGuideDialog::SetDesc(std::string_view textId) { NLocalizeLabel::SetText(txtDesc, textId); }

void NFacebookGuideDialog::OnGo() {
    // The dialog closes without waiting for the login. The origin `guide` travels with the
    // request, and NFacebookRewardDialog treats that value differently when the gems fly.
    Send(SocialManualLogin::Create(Platform::Facebook, SocialManualLogin::FromWhere::guide));
    CloseDialog();
}

// --- The reward -----------------------------------------------------------------------------------------------------

DESCRIBE(NFacebookRewardDialog) {
    FIELD(rewardLabel);
    FIELD(contentLabel);
    FIELD(icon);
    HANDLER(OnOK);
}

SAMPLE(Main_Get_Reward_Dialog) {
    NUIManager::Instance()->PushDialog<NFacebookRewardDialog>(name)->Init(Platform::Facebook, {});
}

// Resets `closed`, so that a dialog shown again can pay out again, and keeps the origin for
// OnClose. Platforms other than Apple get the Facebook text.
void NFacebookRewardDialog::Init(Platform platform, SocialManualLogin::FromWhere from) {
    closed = false;
    fromWhere = from;
    rewardLabel->SetText(Format("x{0}", RewardGems()));
    NLocalizeLabel::SetText(contentLabel,
                            platform == Platform::Apple ? "TID_UI_APPLE_GET_REWARD_DESC" : "TID_UI_COLLECT_FB_REWARD",
                            RewardGems());
}

void NFacebookRewardDialog::OnClose() {
    // The button, the automatic closing and a direct call all end here. The flag is set before
    // CloseDialog, so a second call, even one from within CloseDialog, grants nothing more.
    if (std::exchange(closed, true)) return;
    CloseDialog();
    User().SetHasBoundFb(true);
    // The reward is marked as collected and announced before the gems are granted; an open account
    // dialog then switches from reward to friends.
    User().SetIsSocialRewardCollected(true);
    Send(SocialProps::HasSocialConnectRewarded::Create(false));
    const Payout gems = Payout::Grant(ItemType::GEM, RewardGems(), "fb_login");
    // The gems start at the icon. Their counter is shown unless the login came from the guide.
    gems.FlyFrom(icon->transform().Position(), {.showsCounter = fromWhere != SocialManualLogin::FromWhere::guide});
}
