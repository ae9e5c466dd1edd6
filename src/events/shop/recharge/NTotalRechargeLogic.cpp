/*
 * Keeps the player's stored run in step with the event calendar, adds up his purchases and hands
 * out the presents. Calendar, activity and login events all lead to RefreshTotalRechargeState,
 * which opens or closes the run. ClaimReward grants the chest of a gear, whether the player taps
 * or a new run replaces one he has not collected. After each change of the stored run
 * TotalRechargeChanged is sent, from which the dialogs redraw. Between the end of the event and
 * the last claim the run settles: payments no longer count, but presents can be taken.
 */
#include "events/shop/recharge/NTotalRechargeLogic.h"

#include "analytics/EconomyRecords.h"
#include "analytics/PlayerRecords.h"
#include "devtools/DebugEvents.h"
#include "engine/base/Log.h"
#include "engine/device/Settings.h"
#include "events/framework/ActivityEvents.h"
#include "events/framework/CalenderEvents.h"
#include "events/framework/NEventHelper.h"
#include "events/shop/ShopEvents.h"
#include "events/shop/recharge/NMainTotalRechargeDialog.h"
#include "events/shop/recharge/NTotalRechargeHelper.h"
#include "home/main/PopEvents.h"
#include "runtime/LoginEvents.h"
#include "runtime/NGameRuntime.h"
#include "tables/EventTables.h"
#include "tables/ItemTables.h"
#include "tables/ShopTables.h"
#include "ui/dialogs/NUIManager.h"
#include "userdata/NUserData.h"
#include "userdata/queries/Events.h"
#include "userdata/queries/Packs.h"
#include "userdata/rewards/NAlbumData.h"
#include "userdata/shop/NTotalRechargeData.h"

DESCRIBE(NTotalRechargeLogic) {}

using Helper = NTotalRechargeHelper;

static NTotalRechargeData& Data() { return NGameRuntime::UserData()->TotalRechargeData(); }

std::string NTotalRechargeLogic::ActivityTag() const { return NGameTableTools::EVENT_TYPE_TOTAL_RECHARGE; }
// Running and settling split IsOpen by whether the calendar still has the event, so they are never
// both true.
bool NTotalRechargeLogic::IsEventRunning() const { return Helper::IsOpen() && Helper::CurrentEventEntry(); }
bool NTotalRechargeLogic::IsEventSettling() const { return Helper::IsOpen() && !Helper::CurrentEventEntry(); }
int NTotalRechargeLogic::CurrentEventId() const {
    const auto event = Helper::CurrentEventEntry();
    return event ? event->Id : 0;
}

void NTotalRechargeLogic::registerEvents() {
    NEventHelper::Instance().RegisterEventHandle(this);
    Listen<ActivityStateUpdated>([this](const auto& event) {
        // Updates of other activities are passed over, as are those without an entry.
        if (event.cfg && event.cfg->Type == ActivityTag()) RefreshTotalRechargeState();
    });
    Listen<CalenderInitialized>([this](const auto&) { RefreshTotalRechargeState(); });
    Listen<LoginFinished>([this](const auto&) { RefreshTotalRechargeState(); });
    Listen<DebugNormalTimeUpdated>([this](const auto&) { Send<TotalRechargeChanged>(); });
    Listen(&NTotalRechargeLogic::OnPurchase);
    Listen(&NTotalRechargeLogic::OnTryPopDialog);
    Listen<OpenTotalRechargeDialog>([](const auto& event) {
        if (Helper::IsOpen()) NMainTotalRechargeDialog::Open(event.closeCallback);
    });
    // Catches up when the calendar was ready before these listeners were. Otherwise it returns at
    // once, and CalenderInitialized brings it back.
    RefreshTotalRechargeState();
}

// --- The run --------------------------------------------------------------------------------------------------------

// A run that is known goes on without a server; a new one needs it.
void NTotalRechargeLogic::RefreshTotalRechargeState() {
    if (!NActivityHelper::Instance().IsInitialized) return;
    TableRow<NTableEvent> event;
    auto state = NActivityState::NotExist;
    NActivityHelper::GetActivitieStateWithTag(ActivityTag(), event, state);
    const int run = NActivityHelper::GetLoopActivityUniqueId(ActivityTag());
    const bool isSure = state == NActivityState::Running, isKnown = run == Data().Id();
    // A LocalRunning state with another run id counts as not running, so a new run waits until the
    // state is Running.
    const bool isRunning = isSure || (state == NActivityState::LocalRunning && isKnown);
    const bool isOpen = Data().State() == NTotalRechargeData::EventState::OPEN;
    if (!isRunning) {
        // A settling run stays open so that its presents can still be taken. A later refresh
        // closes it once they are.
        if (!isOpen || IsEventSettling()) return;
        LogInfo("<TotalRecharge> Close total recharge event {0}!", Data().Id());
        Data().CloseEvent();
    } else {
        // Nothing to do when this very run is open already, and no run opens below the event's
        // level.
        if ((isOpen && isKnown) || NGameRuntime::UserData()->GetLevel() < event->Level) return;
        const bool hasPaid = isOpen && Data().ChargeNum() > 0;  // in the last run, and has not come for his presents
        // Has to come before OpenEvent, because ClaimReward works on the charge and claims of the
        // stored run. It turns down gears that were not reached or are claimed, so all can be
        // tried.
        for (int gear = 0; hasPaid && gear < NTableTotalRecharge::Entry::GearCount; ++gear) ClaimReward(gear);
        LogInfo("<TotalRecharge> Open {0} total recharge event {1}!", isKnown ? "old" : "new", run);
        // A run that was closed and comes back with the same id is opened again, but not as a new
        // one.
        Data().OpenEvent(run, !isKnown);
    }
    Send<TotalRechargeChanged>();
}

void NTotalRechargeLogic::OnPurchase(const IAP_PurchaseSuccessFinal& event) {
    const auto pack = NTableManager::GetIapStoreByID(event.id), unit = NTableManager::GetIapStoreByID(1);
    // Member cards do not count, nor does anything bought while the run only settles.
    if (!pack || !unit || pack->Type == NGameTableTools::IAP_TYPE_MEMBER_CARD || !IsEventRunning()) return;
    LogInfo("<TotalRecharge> Add charge: {0}!", pack->PurchaseDollar);
    // Gears are measured in units, so a pack for $4.99 adds about 5.04 with a unit of $0.99. The
    // dollars are kept beside it for the record that ClaimReward sends.
    Data().AddCharge(pack->PurchaseDollar / unit->PurchaseDollar);
    Data().AddChargeDollar(pack->PurchaseDollar);
    Send<TotalRechargeChanged>();
}

// --- The presents ---------------------------------------------------------------------------------------------------

NChestUtils::Rewards NTotalRechargeLogic::ClaimReward(int gear) {
    if (!Helper::IsOpen() || !Helper::IsReached(gear) || Helper::IsClaimed(gear)) return {};
    Data().ClaimGear(gear);  // first: whatever happens then, nobody gets it twice
    const int chest = Helper::CurrentRechargeEntry()->GetChestIdByIndex(gear);
    auto rewards = NChestUtils::GrantChest(chest, "pop_up");
    // The gear is recorded by now, so this holds only for the claim that completes the set.
    if (!Helper::HasRemainReward()) AddPhoto();
    Send(NGB_SendTotalRechargeRewardBi{.flag = std::to_string(CurrentEventId()),
                                       .price = Data().ChargeDollarNum(),
                                       .reason = gear,
                                       .chest_id = chest});
    // Sent after the claim and the grant, so that listeners draw the finished state.
    Send<TotalRechargeChanged>();
    return rewards;
}

// All presents together make a photo.
void NTotalRechargeLogic::AddPhoto() {
    const std::string photo = std::to_string(Helper::CurrentRechargeEntry()->PhotoId);
    // The record goes out only when the album took the photo.
    if (!NGameRuntime::UserData()->albumData().AddPhoto(photo)) return;
    NEventManager::Instance()->Send(NGB_SendAlbumPhotoBi{
        .action = "reward", .photo_id = photo, .slot = NGameTableTools::EVENT_TYPE_TOTAL_RECHARGE});
}

// --- It shows itself: once for each player, and behind a run as long as it owes him something ------------------------

void NTotalRechargeLogic::OnTryPopDialog(const TryPopDialog& event) {
    constexpr const char* hasPopped = "key_pop_main_dialog";
    if (event.eventType != PopEvent::total_recharge) return;
    // Brings the run up to date first, as the checks below read its state.
    RefreshTotalRechargeState();
    // A settling run may show itself again although the dialog has popped before, because presents
    // are still waiting.
    if (Settings::GetInt(hasPopped) >= 1 && !IsEventSettling()) return;
    // IsOpen has to be asked first: it makes sure that there is a row, from which ShowLevel is
    // then read.
    if (!Helper::IsOpen() || !Helper::HasRemainReward() ||
        NGameRuntime::UserData()->GetLevel() < Helper::CurrentRechargeEntry()->ShowLevel)
        return;
    // Set only once all checks have passed, so a player whose level is too low does not use up his
    // one time.
    Settings::Set(hasPopped, 1);
    event.trigger(NMainTotalRechargeDialog::Open({}));
}
