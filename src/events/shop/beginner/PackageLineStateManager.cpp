/*
 * Runs the places of all pack lines as a state machine. When a place is entered or updated,
 * RefreshProduct starts its pack, lets it expire or, after the wait, sets leavesBy to Buy or
 * Expire; the owner of the machine then advances along the table's BuyAfter or NotBuyAfter. What
 * has happened to a pack lives in the player's purchase history, not in the state, and one shared
 * time, packLineCdTime, says from when the wait counts.
 */
#include "events/shop/beginner/PackageLineStateManager.h"

#include "analytics/EconomyRecords.h"
#include "core/bus/DebugSetValue.h"
#include "core/bus/NEventManager.h"
#include "core/time/NTimeUtils.h"
#include "events/shop/ShopEvents.h"
#include "runtime/NGameRuntime.h"
#include "tables/ShopTables.h"
#include "userdata/NUserData.h"
#include "userdata/UserDataEvents.h"
#include "userdata/analytics/NUserTypeData.h"
#include "userdata/queries/Packs.h"
#include "userdata/shop/NUserIAPData.h"

static NUserData& User() { return *NGameRuntime::UserData(); }
static NUserIAPData& History() { return User().iapData(); }
static int Now() { return NTimeUtils::GetLocalNowTime(); }

// No row makes the end place, with id 0 and no pack, where a transition to 0 arrives.
PackageLineState::PackageLineState(TableRow<NTableBeginnerPackLine> row)
    : StateBase(row ? row->Id : 0), Config(row), IapEntry(row ? NTableManager::GetIapStoreByID(row->IapId) : nullptr) {}

std::string PackageLineState::ToString() const {
    if (!Config) return "PackLine: End";
    return Format("PackLine:{0}-IapId:{1},IsPackPopAgain:{2},CD:{3}", Config->Id, Config->IapId, Config->IsPackPopAgain,
                  Config->AfterLineCd);
}

void PackageLineState::Report(const std::string& slot) const {
    NEventManager::Instance()->Send(NGB_PackageLinePop{.productId = std::to_string(IapEntry->Id),
                                                       .target = User().UserTypeData().UserTypeString(),
                                                       .packType = std::to_string(Config->Id),
                                                       .slot = slot});
}

// --- Whether its pack can be had ------------------------------------------------------------------------------------

bool PackageLineState::IsProductUnlocked() const { return Config && User().GetLevel() >= Config->Level; }

int PackageLineState::GetProductLeftTime() const {
    return IapEntry->LimitdTime < 1 ? 0 : NGameTableTools::GetPackLeftTime(IapEntry);
}

bool PackageLineState::IsProductActive() const {
    if (!IapEntry || (IapEntry->BuyLimitType > 0 && NGameTableTools::IsSoldOut(IapEntry))) return false;
    // GetProductLeftTime gives 0 for a pack with LimitdTime below 1, so the time may count against
    // a pack only when it has a limit.
    if (IapEntry->LimitdTime >= 1 && GetProductLeftTime() <= 0) return false;
    return History().IsProductTriggered(IapEntry->Id);
}

// A pack started at 1000 for 600 seconds sets the time to 1600; with an AfterLineCd of 100 the
// wait ends at 1700. Bought at 1200, it sets 1200, and the wait ends at 1300.
bool PackageLineState::IsInPackageCD() const { return Now() < History().packLineCdTime() + Config->AfterLineCd; }

// --- Its course -----------------------------------------------------------------------------------------------------

void PackageLineState::OnStateEnter(const std::any&) {
    leavesBy.reset();
    if (IapEntry) RefreshProduct();
}

void PackageLineState::OnStateUpdate() {
    if (IapEntry && !IsExit) RefreshProduct();
}

void PackageLineState::OnStateExit() {
    if (IapEntry) History().StopProduct(IapEntry->Id);
}

void PackageLineState::RefreshProduct() {
    const int id = IapEntry->Id;
    if (!History().IsProductRunning(id)) {
        const bool isOffered = !History().IsProductTriggered(id) || Config->IsPackPopAgain == 1;
        // A pack that had its turn and may not return is passed over by the Buy way, even if
        // nobody bought it.
        if (!isOffered) return ExitState(PackageLineAction::Buy);
        // Below the needed level the place just waits here, and later updates try again.
        if (IsProductUnlocked()) TriggerProduct();
        return;
    }
    if (History().GetProductPackLineState(id) == 1) {
        if (GetProductLeftTime() > 0) return;
        History().ExpireProduct(id);
        Report("over");
        NEventManager::Instance()->Send(TryTriggerTag::CreateTagPackLineNotBuy(id));
    }
    if (IsInPackageCD()) return;
    // Read again, because ExpireProduct above may have changed it. State 2 leaves by the way for
    // no purchase, 3 by the one for a purchase.
    const int state = History().GetProductPackLineState(id);
    if (state == 2) ExitState(PackageLineAction::Expire);
    if (state == 3) ExitState(PackageLineAction::Buy);
}

void PackageLineState::TriggerProduct() {
    const int id = IapEntry->Id, end = Now() + IapEntry->LimitdTime;
    History().TriggerProduct(id, Now());
    History().RunProduct(id);
    // Set ahead to the offer's end for the case that nobody buys; OnIapFinished in
    // PackageLineProcessor moves it to the moment of purchase.
    History().SetPackLineCdTime(end);
    Report("start");
    // Sent after the history is written, since the button looks up the current offer when it hears
    // this.
    NEventManager::Instance()->Send<BeginnerPackageTrrigered>();
    NEventManager::Instance()->Send(DebugSetValue::Create(
        "礼包线", Format("pack id:{0}|cd:{1}", id, NTimeUtils::TimeStampToLocalTime(end).ToText())));
}

void PackageLineState::ExitState(PackageLineAction action) {
    LogInfo("[PackageLineLogic] ExitState:{0}-{1}", IapEntry->Id, ToText(action));
    IsExit = true;
    leavesBy = action;
}

// --- The machine ----------------------------------------------------------------------------------------------------

std::shared_ptr<PackageLineState> PackageLineStateManager::CurrentPackageLine() const {
    return std::static_pointer_cast<PackageLineState>(CurrentState());
}

void PackageLineStateManager::InitStates() {
    AddState(std::make_shared<PackageLineState>(nullptr));
    for (const auto& row : NTableManager::GetBeginnerPackLine().entries())
        AddState(std::make_shared<PackageLineState>(row));
}

void PackageLineStateManager::InitTransitions() {
    for (const auto& row : NTableManager::GetBeginnerPackLine().entries()) {
        AddStateTransition(row.Id, PackageLineAction::Buy, row.BuyAfter);
        AddStateTransition(row.Id, PackageLineAction::Expire, row.NotBuyAfter);
    }
}
