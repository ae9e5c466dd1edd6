/*
 * Drives the two buttons that lead to teams, one before the unlock and one after it. Both lead
 * their events into the virtual CheckState, which works out afresh from NBrandHelper what is
 * visible, so neither has to remember an earlier state. The shared base follows the download of
 * the resources and lets a press through only when they are there and have been loaded.
 */
#include "events/teams/NBrandButton.h"

#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "events/teams/BrandEvents.h"
#include "events/teams/NBrandHelper.h"
#include "resources/NResourceManagerEx.h"
#include "resources/OtaEvents.h"
#include "resources/downloads/NResourceUpdater.h"
#include "runtime/NGameRuntime.h"
#include "runtime/TextUtils.h"
#include "tables/ConfigTables.h"
#include "ui/dialogs/NUIManager.h"
#include "userdata/UserDataProps.h"

DESCRIBE(BrandButtonBase) {
    FIELD(ProgressNode);
    FIELD(ProgressBar);
}
DESCRIBE(NBrandButton) {
    FIELD(GoRedPoint);
    FIELD(GoFirstJoinGift);
    FIELD(GoUnRead);
    FIELD(TxtUnreadCount);
    FIELD(TxtGift);
    HANDLER(OnClick);
}
DESCRIBE(NBrandNoticeButton) {
    FIELD(RewardNode);
    FIELD(JoinRewardLabel);
    HANDLER(OnClick);
}

static std::string Gift() { return "+" + NumberText(NGameRuntime::GameConfig()->BrandFirstJionGift); }

// --- What both share ------------------------------------------------------------------------------------------------

void BrandButtonBase::OnStart() {
    ProgressBar->fillAmount = 0;
    NResourceManagerEx::Instance().ResourceUpdateChange.Add(
        Bind(this, [this](const NUpdateInfo& info, const std::string&) { ResourceCallback(info); }));
    Listen<ResourceManagerExInitForceDiffed>([this](const auto&) { CheckState(); });
    // The call is virtual: it runs the check of the derived button, from within that button's own
    // OnStart.
    CheckState();
}

void BrandButtonBase::CheckState() {
    const bool isThere = NBrandHelper::IsResourceDownloaded();
    ProgressNode->SetActive(!isThere);
    // Loading is asked for as soon as the files are there, ahead of any press. Each later check
    // asks again.
    if (isThere) Send<LoadBrandResAndDo>();
}

void BrandButtonBase::ResourceCallback(const NUpdateInfo& info) {
    // Updates of other bundles arrive here too and must not move this bar. Only Done leads to a
    // new check, which hides the bar and starts the loading.
    if (info.name.FullName() != NBrandHelper::BundleName) return;
    ProgressBar->fillAmount = info.Arrived();
    if (info.Status == NTaskStatus::Done) CheckState();
}

// A plain function pointer takes only lambdas that capture nothing. The callback therefore holds
// nothing of the button, which may be gone when loading ends.
void BrandButtonBase::LoadAndSend(void (*open)()) {
    if (!NBrandHelper::IsResourceDownloaded()) return GameUtils::Prompt("TID_CODE_BRAND_DOWNLOADING");
    Send(LoadBrandResAndDo::Create([open](bool ok) {
        if (ok) open();
    }));
}

// --- The team -------------------------------------------------------------------------------------------------------

void NBrandButton::OnStart() {
    BrandButtonBase::OnStart();
    Listen<BrandStateUpdate>([this](const auto&) { CheckState(); });
    Listen<BrandRefreshUnreadMsg>([this](const auto&) { CheckState(); });
}

void NBrandButton::CheckState() {
    BrandButtonBase::CheckState();
    const bool isThere = NBrandHelper::IsResourceDownloaded(), isIn = NBrandHelper::IsInBrand();
    const int unread = NBrandHelper::unreadMsgCount();
    TxtUnreadCount->SetText(NBrandHelper::UnreadText(unread));
    // At most one of the three marks is visible. A member can only see the count of unread
    // messages; a player without a team sees the gift until it is taken and the red point
    // afterwards. With 3 unread messages but no team, the count stays hidden.
    GoUnRead->SetActive(isThere && isIn && unread > 0);
    GoRedPoint->SetActive(isThere && !isIn && NBrandHelper::IsGiftTaken());
    GoFirstJoinGift->SetActive(isThere && !isIn && !NBrandHelper::IsGiftTaken());
    TxtGift->SetText(Gift());
}

void NBrandButton::OnClick() {
    if (NGameRuntime::Instance()->IsOffline()) {
        NUIManager::Instance()->PushDialog("Main_No_Internet_Connect_Dialog");
        return;
    }
    LoadAndSend([] { NEventManager::Instance()->Send(TryOpenBrandDialog::Open(1)); });
}

// --- Before it ------------------------------------------------------------------------------------------------------

void NBrandNoticeButton::OnStart() {
    JoinRewardLabel->SetText(Gift());
    BrandButtonBase::OnStart();
    Listen<UserDataProps::Level>([this](const auto&) { CheckState(); });
}

void NBrandNoticeButton::CheckState() {
    const bool isShown = NBrandHelper::IsBrandShown() && !NBrandHelper::IsBrandUnlock();
    sceneObject().SetActive(isShown);
    // A hidden button stops before the check of the base, so it doesn't ask for loading. A new
    // level leads back here, which is how the button comes up and goes away again at the unlock.
    if (!isShown) return;
    BrandButtonBase::CheckState();
    // The reverse of the base's ProgressNode: the reward shows just when the progress doesn't.
    RewardNode->SetActive(NBrandHelper::IsResourceDownloaded());
}

void NBrandNoticeButton::OnClick() {
    LoadAndSend([] { NEventManager::Instance()->Send<TryOpenBrandPreviewDialog>(); });
}
