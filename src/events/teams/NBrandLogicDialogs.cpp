// How the player comes to the dialogs of teams.
#include "analytics/EventRecords.h"
#include "core/time/NTimeUtils.h"
#include "engine/web/Network.h"
#include "events/rewards/chests/NChestUtils.h"
#include "events/teams/BrandGateDialogs.h"
#include "events/teams/NBrandHelper.h"
#include "events/teams/NBrandLogic.h"
#include "events/teams/NMainBrandDialog.h"
#include "home/main/PopEvents.h"
#include "home/rooms/RoomEvents.h"
#include "home/story/NIntroManager.h"
#include "match3/model/NEraseManager.h"
#include "resources/NResourceManagerEx.h"
#include "runtime/NGameRuntime.h"
#include "tables/ConfigTables.h"
#include "tables/ItemTables.h"
#include "ui/dialogs/NUIManager.h"
#include "ui/rewards/NMainRewardCommonDialog.h"
#include "ui/widgets/NMainWaitingDialog.h"
#include "userdata/queries/Items.h"
#include "userdata/teams/NBrandData.h"

static NBrandData& Team() { return NBrandHelper::BrandData(); }

void NBrandLogic::ListenForDialogs() {
    Listen<BrandTakeFirstJoinGift>([this](const auto&) { TakeFirstJoinGift(); });
    Listen<TryOpenBrandDialog>([this](const auto& event) { OpenDialog(event.TabIndex); });
    Listen<TryOpenBrandPreviewDialog>([this](const auto&) { OpenPreview(); });
    Listen<LoadBrandResAndDo>([this](const auto& event) { LoadResources(event.Callback); });
    // TryPopDialog is sent for other kinds of pop-ups too. Those are left alone here, without
    // calling their trigger.
    Listen<TryPopDialog>([this](const auto& event) {
        if (event.eventType == PopEvent::new_feature_brand) PopUpUnlock(event);
    });
}

// Grants the gems once: IsGiftTaken turns away further events. The dialog comes last because it
// takes the gift over by move, after which the list can't be granted any more.
void NBrandLogic::TakeFirstJoinGift() {
    if (Team().IsGiftTaken()) return;
    const auto gem = NTableManager::GetItemByID(NGameTableTools::GetItemIdOfType(ItemType::GEM));
    NChestUtils::Rewards gift{{gem, NGameRuntime::GameConfig()->BrandFirstJionGift, -1}};
    NChestUtils::Grant(gift, Team().IsOwner() ? "create_brand" : "join_brand");
    Team().TakeFirstJoinGift();
    NMainRewardCommonDialog::Show(std::move(gift), "TID_CODE_BRAND_JOIN_FIRST", "TID_CODE_BRAND_JOIN_FIRST_DESC");
}

// Answers false at once if the files aren't downloaded and true at once if they are ready.
// Otherwise it shows the waiting dialog, preloads the bundle and answers true afterwards. The
// callback may thus run before this returns or much later, so callers must cope with both.
void NBrandLogic::LoadResources(const std::function<void(bool)>& callback) {
    const auto answer = [callback](bool ok) {
        if (callback) callback(ok);
    };
    if (!NBrandHelper::IsResourceDownloaded()) return answer(false);
    if (NBrandHelper::IsResourceReady()) return answer(true);
    NMainWaitingDialog::ShowWaiting();
    NResourceManagerEx::Instance().PreloadResources({NAssetBundleName(NBrandHelper::BundleName)}, [answer] {
        NMainWaitingDialog::HideWaiting();
        answer(true);
    });
}

// Without a team the dialog for finding one opens. With a team and its details the team's own
// dialog opens and is brought up to date. If the details are missing, they are only asked for.
void NBrandLogic::OpenDialog(int tab) {
    if (Network::Reachability() == NetworkReachability::None) {
        NUIManager::Instance()->PushDialog("Main_No_Internet_Connect_Dialog");
        return;
    }
    Send(LoadBrandResAndDo::Create([this, tab](bool ok) {
        if (!ok) return LogError("the dialogs of teams are not here yet");
        const auto dialogs = NUIManager::Instance();
        if (!Team().IsInBrand()) {
            if (const auto dialog = dialogs->PushDialog<NMainBrandDialog>("Main_Brand_Dialog")) dialog->Init(tab);
            constexpr int aMoment = 6;  // seconds
            const int now = NTimeUtils::GetLocalNowTime();
            // The time is stored at each opening, also when no check is sent, so the pause counts
            // from the last opening. Opened at 100, 104 and 110, the dialog checks at 100, not at
            // 104, as only 4 seconds have passed, and again at 110, after 6.
            if (now - std::exchange(_lastCheckTime, now) >= aMoment) Send<CheckBrand>();
        } else if (NBrandHelper::DetailData()) {
            dialogs->PushDialog("Main_Brand_System_Dialog");
            // What the others have done since the last look, new names and portraits included.
            Send(GetChatList::Create(NBrandHelper::latestChatSeqID()));
            Send<GetBrandInfo>();
        } else {
            Send<GetBrandInfo>();
        }
    }));
}

void NBrandLogic::OpenPreview() {
    if (NBrandHelper::IsBrandUnlock()) return;
    const auto dialog = NUIManager::Instance()->PushDialog<NMainBrandPreviewDialog>("Main_Brand_Preview_Dialog");
    if (dialog) dialog->Init();
}

// Once, when teams are unlocked.
void NBrandLogic::PopUpUnlock(const TryPopDialog& event) {
    // Each path has to end in trigger, with a dialog or with nothing, since whoever sent the event
    // waits for that answer.
    if (!NBrandHelper::IsBrandUnlock() || Team().IsBrandUnlockTriggered() || !NBrandHelper::IsResourceDownloaded())
        return event.trigger({});
    const auto note = [this] {
        Team().TriggerBrandUnlock();
        Send(NGB_GuildAction::Create(Team().GuildId(), "guild_open"));
    };
    // A player who already has a team needs no invitation, so the unlock is noted without a
    // dialog.
    if (Team().IsInBrand()) return note(), event.trigger({});
    // Loading may outlast this method, so the queue is held until trigger is called from the
    // callback. That is also why trigger is copied out of the event.
    event.holdQuene();
    Send(LoadBrandResAndDo::Create([note, trigger = event.trigger](bool ok) {
        // Noted only if the resources loaded. After a failure the unlock stays open for a later
        // try.
        if (ok) note();
        trigger(ok ? NUIManager::Instance()->PushDialog("Main_Brand_Open_Dialog") : nullptr);
    }));
}

// A moment after the player has left his team, unless he does something else by then.
void NBrandLogic::OfferOtherTeams() {
    const auto top = NUIManager::Instance()->GetTop();
    bool isBusy = NIntroManager::Instance()->IsIntroRunning || NEraseManager::Instance().IsInM3();
    // The answer must come while Send is running: the lambda writes to the local isBusy through a
    // reference, and the next line reads it.
    Send(HasDecorationUIShown::Create([&](bool isShown) { isBusy |= isShown; }));
    if (!isBusy && top && top->dialogName() == "Main_Dialog") Send(TryOpenBrandDialog::Open(1));
}
