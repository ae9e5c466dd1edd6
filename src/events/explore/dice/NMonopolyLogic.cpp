/*
 * Runs the dice board from the opening of a run to the payment of its last result. Won rolls are
 * counted up in the player's data, and OpenDialog turns them into stored results at once. PayNext
 * then takes these out one by one, for the dialog while it plays or for PayAll when nobody
 * watches. Lap chests are paid apart from the results, by PayLap, which remembers the last paid
 * lap. PayAll has to come before a new run is opened, since both use the same board data.
 */
#include "events/explore/dice/NMonopolyLogic.h"

#include "analytics/EventRecords.h"
#include "devtools/DebugEvents.h"
#include "events/explore/dice/MonopolyEvents.h"
#include "events/explore/dice/NMainMonopolyDialog.h"
#include "events/explore/dice/NMonopolyHelper.h"
#include "events/framework/ActivityEvents.h"
#include "events/framework/NEventHelper.h"
#include "tables/ExploreTables.h"
#include "tables/ItemTables.h"
#include "ui/PromptEvents.h"
#include "ui/dialogs/NUIManager.h"
#include "userdata/UserDataEvents.h"
#include "userdata/UserDataProps.h"
#include "userdata/queries/Events.h"
#include "userdata/queries/Items.h"

DESCRIBE(NMonopolyLogic) {}

using Board = NMonopolyHelper;
using ResultType = MonopolyResult::ResultType;

std::string NMonopolyLogic::ActivityTag() const { return Board::activityTag; }
bool NMonopolyLogic::IsEventRunning() const { return Board::IsActivityOpen(); }
int NMonopolyLogic::CurrentEventId() const { return Board::Data().eventId(); }
int NMonopolyLogic::CurrentRun() const { return Board::Data().id(); }

void NMonopolyLogic::registerEvents() {
    NEventHelper::Instance().RegisterEventHandle(this);
    // The property is a function that reads the board's state, so CheckState and BeginSample
    // announce it after they may have changed that state.
    DefineProperty<MonopolyProp::State>([] { return MonopolyProp::State::Create(Board::Data().state()); });
    Listen<ActivityStateUpdated>([this](const auto& event) {
        if (event.cfg && event.cfg->Type == ActivityTag()) CheckState();
    });
    Listen<UserDataProps::Level>([this](const auto&) { CheckState(); });
    Listen<DebugNormalTimeUpdated>([this](const auto&) { NotifyProperty<MonopolyProp::State>(); });
    // Results left in the save from an earlier session are paid here without being shown.
    Listen<UserDataLoaded>([this](const auto&) { PayAll(false); });
    // A roll is only counted here, and only while a run is open; the dice are thrown in
    // OpenDialog.
    Listen<AddAutoDiceTimes>([](const auto&) {
        auto& board = Board::Data();
        if (Board::IsActivityOpen()) board.SetAutoDiceTimes(board.autoDiceTimes() + 1);
    });
    Listen<OpenMonopolyDialog>([this](const auto&) {
        if (Board::IsResourceReady())
            OpenDialog();
        else
            Send(PromptShowTip::Create("TID_CODE_EVENT_RES_DOWNLOADING"));
    });
    Listen(&NMonopolyLogic::OnPop);
    Listen<MonoPolyDebugOpen>([this](const auto&) { BeginSample(); });
    Listen<DebugDiceNum>([](const auto& event) { Board::Data().debugDiceNum = event.diceNum; });
    // The listeners hear only of later changes, so the present state is checked once by hand.
    CheckState();
}

// --- Its runs -------------------------------------------------------------------------------------------------------

void NMonopolyLogic::CheckState() {
    // Until the activities are initialized nothing is opened or closed, so an open run is not shut
    // because its event is not known yet.
    if (!Board::IsMonopolyOpen() || !NActivityHelper::Instance().IsInitialized) return;
    TableRow<NTableEvent> event;
    NActivityState state{};
    NActivityHelper::GetActivitieStateWithTag(ActivityTag(), event, state);
    const bool isSupported = event && NGameTableTools::IsConstWinSupport(event->EventParam);
    const bool isOpen = Board::IsActivityOpen();
    if (!isSupported) {
        if (isOpen) Board::Data().Close();
    } else if (const int run = NActivityHelper::GetLoopActivityUniqueId(event->Id); !isOpen || run != CurrentRun()) {
        if (state == NActivityState::Running && NActivityHelper::IsActivityIdUnlock(event->Id))
            Open(run, run > CurrentRun(), event->Id);
        else if (isOpen)
            Board::Data().Close();
    }
    NotifyProperty<MonopolyProp::State>();
}

// The old results must be paid before the data moves on, also because the analytics of PayAll take
// the run's id from that data. EventOpen goes out last, when the new run is already in place.
void NMonopolyLogic::Open(int id, bool isNew, int eventId) {
    PayAll(false);  // a new run begins with an empty board
    Board::Data().Open(id, isNew, eventId);
    Send(EventOpen::Create(ActivityTag()));
}

void NMonopolyLogic::BeginSample() {
    if (const auto run = NEventHelper::BeginSampleRun(ActivityTag())) Open(run->first, true, run->second);
    NotifyProperty<MonopolyProp::State>();
}

// --- What rolls bring -----------------------------------------------------------------------------------------------

static NChestUtils::Rewards One(int itemId, int count) {
    NChestUtils::Rewards rewards;
    NChestUtils::Add(rewards, itemId, count);
    return rewards;
}

// Steps that nobody has seen are told apart by the kind of the event only: it may be over.
static void TellStep(const NMonopolyLogic::Gain& gain, const std::string& slot, bool isShown) {
    const int event = NActivityHelper::GetRunningActivitiesWithTag(Board::activityTag);
    if (isShown && event < 1) return;
    const bool hasAny = !gain.rewards.empty();
    NEventManager::Instance()->Send(
        NGB_MonopolyStep{.slot = slot,
                         .chestType = "monopoly_reward",
                         .itemId = hasAny ? NumberText(gain.rewards[0].ItemEntry->Id) : "",
                         .addNum = hasAny ? NumberText(gain.rewards[0].Count) : "0",
                         .flag = Format("{0}_{1}", Board::Data().id(), gain.result.currentLap),
                         .act_type = isShown ? NumberText(event) : Board::GetMonopolyTypeBiString(),
                         .reason = Board::GetMonopolyReason(gain.result)});
}

// The result leaves the save before its reward is granted, so a second call gets the next one.
// What the parameters mean depends on the result: a move has its target cell in param2, a random
// event its id in param1, and the pool its gems in param1. isShown changes only what is reported,
// not what is paid.
std::optional<NMonopolyLogic::Gain> NMonopolyLogic::PayNext(bool isShown) {
    auto& board = Board::Data();
    const auto result = board.TakeResult();
    if (!result) return {};
    Gain gain{.result = *result};
    std::string grantSlot, slot;
    const auto cell = Board::CellTypeAt(result->param2);
    if (result->IsMove() && cell == Board::CellType::Again) slot = "again";
    // A cell counts once while it is held. With a group on 4 and 8, landing on 4 marks it and
    // reports "none"; landing on 8 completes the group, pays its item and reports "item_award".
    // Landing on a held cell pays nothing and reports nothing.
    if (result->IsMove() && cell == Board::CellType::Group && !board.IsContainItemCell(result->param2)) {
        gain.isNewCell = true;
        gain.group = board.AddItemCell(result->param2);
        if (const auto group = NTableManager::GetMonopolyGroupByID(gain.group))
            gain.rewards = One(group->ItemId, group->Num);
        grantSlot = "monopoly_step";
        slot = gain.rewards.empty() ? "none" : "item_award";
    }
    if (result->resultType == ResultType::RandomEvent) {
        const auto event = NTableManager::GetMonopolyRandomEventByID(result->param1);
        // An event that grants another roll has no item to pay, but it is still reported as
        // "random".
        if (event && !Board::IsAgain(event)) gain.rewards = One(event->ItemId, event->Num);
        grantSlot = "monopoly_event";
        slot = "random";
    }
    if (result->resultType == ResultType::Pool) {
        gain.rewards = One(NGameTableTools::GetItemIdOfType(ItemType::GEM), result->param1);
        grantSlot = "monopoly_pool";
        slot = "pool";
    }
    NChestUtils::Grant(gain.rewards, grantSlot + Board::GetBiSuf());
    if (!slot.empty()) TellStep(gain, slot, isShown);
    return gain;
}

// Pays at most one chest a call, so the caller repeats it until the rewards come back empty. With
// chests at laps 3, 6 and 10 and lap 3 paid, PayLap(7) pays lap 6 as "chest_2", and the next call
// finds nothing.
NChestUtils::Rewards NMonopolyLogic::PayLap(int lap) {
    auto& board = Board::Data();
    int number = 0;
    for (const auto& row : Board::LapRewards()) {
        // Skipped rows are counted too, so the number is the chest's place among all of them.
        ++number;
        if (lap < row->ActivityNum || board.rewardLap() >= row->ActivityNum) continue;
        auto rewards = NChestUtils::GrantChest(row->ChestId, "monopoly_reward" + Board::GetBiSuf());
        board.SetRewardLap(row->ActivityNum);
        if (const int event = NActivityHelper::GetRunningActivitiesWithTag(ActivityTag()); event > 0)
            Send(NGB_MonopolyLapReward{.slot = Format("chest_{0}", number),
                                       .chestType = "monopoly_reward",
                                       .chestId = row->ChestId,
                                       .act_type = NumberText(event)});
        return rewards;
    }
    return {};
}

void NMonopolyLogic::PayAll(bool isShown) {
    // A play that was shown reports its end even if nothing was left to pay; one that was not
    // shown reports it only if something was paid. The results taken here count as unseen in both
    // cases.
    bool hasPaid = isShown;
    while (PayNext(false)) hasPaid = true;
    while (!PayLap(Board::Data().lap()).empty()) hasPaid = true;
    const int event = NActivityHelper::GetRunningActivitiesWithTag(ActivityTag());
    if (!hasPaid || event < 1) return;
    Send(NGB_MonopolyPlayEnd{.result = isShown,
                             .flag = Format("{0}_{1}", Board::Data().id(), Board::Data().lap()),
                             .act_type = NumberText(event)});
}

// --- At home --------------------------------------------------------------------------------------------------------

void NMonopolyLogic::OnPop(const TryPopDialog& event) {
    if (!Board::IsActivityOpen() || !Board::IsResourceReady()) return;
    auto& board = Board::Data();
    // The trigger gets null when no rolls are waiting, so the board does not open by itself for
    // leftover results.
    if (event.eventType == PopEvent::monopoly) event.trigger(board.autoDiceTimes() > 0 ? OpenDialog() : nullptr);
    if (event.eventType != PopEvent::monopoly_open) return;
    // The flag is read before it is cleared, and it is used up even when beginners get no guide.
    // OpenDialog clears it as well, so whoever has opened the board gets no guide afterwards.
    const bool isFirst = board.isFirstOpen();
    board.SetIsFirstOpen(false);
    const auto row = EventRow();
    const bool isOfBeginners = row && row->EventType == static_cast<int>(NActivityType::Beginner);
    event.trigger(isFirst && !isOfBeginners ? PushDialog("Main_Monopoly_Guide_Dialog") : nullptr);
}

Ref<NGameDialogBase> NMonopolyLogic::PushDialog(const std::string& name) {
    return NUIManager::Instance()->PushDialog(name, {}, false, Board::BUNDLE_NAME);
}

// The rolls are made and saved before the board shows them.
Ref<NGameDialogBase> NMonopolyLogic::OpenDialog() {
    auto& board = Board::Data();
    // Copied before AutoRoll changes these values, because the dialog starts its show from the old
    // ones.
    const MonopolyPlay before{board.lap(), board.gemsInPool(), board.currentPos()};
    if (board.autoDiceTimes() > 0) board.AutoRoll();
    board.SetIsFirstOpen(false);
    const auto dialog = PushDialog("Main_Monopoly_Dialog").As<NMainMonopolyDialog>();
    // If no dialog comes up, the results stay in the save until PayNext or PayAll takes them.
    if (dialog) dialog->Init(before);
    return dialog;
}
