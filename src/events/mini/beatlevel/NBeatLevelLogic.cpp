/*
 * Governs the event's run and pays its chests. CheckState compares the saved run with the calendar
 * and opens, keeps or closes it, while limited runs end by a timer. A won level passes through
 * OnWin and Reward, which fill two lists: wonRewards for the node in the level's dialog, and
 * payouts for the flight to the counters at home. Both are emptied at the next win, so they
 * describe the last one only. Home asks for its dialogs through OnPop.
 */
#include "events/mini/beatlevel/NBeatLevelLogic.h"

#include "analytics/EventRecords.h"
#include "core/time/BehaviourExt.h"
#include "core/time/GameDay.h"
#include "core/time/NTimeUtils.h"
#include "core/time/NTimerManager.h"
#include "devtools/DebugEvents.h"
#include "engine/base/Log.h"
#include "engine/device/Settings.h"
#include "engine/template/Template.h"
#include "events/framework/ActivityEvents.h"
#include "events/framework/CalenderEvents.h"
#include "events/framework/NEventHelper.h"
#include "events/mini/beatlevel/NBeatLevelChestNode.h"
#include "events/mini/beatlevel/NBeatLevelHelper.h"
#include "events/mini/beginner/NBeginnerEventHelper.h"
#include "events/rewards/achievements/AchievementEvents.h"
#include "home/main/PopEvents.h"
#include "match3/model/NEraseManager.h"
#include "match3/model/NEraseRuntimeData.h"
#include "runtime/NGameRuntime.h"
#include "tables/ConfigTables.h"
#include "tables/EventTables.h"
#include "tables/ItemTables.h"
#include "tables/MiniEventTables.h"
#include "ui/common/NCommonEmptyDialog.h"
#include "ui/dialogs/DialogEvents.h"
#include "ui/dialogs/NUIManager.h"
#include "userdata/NUserData.h"
#include "userdata/NUserDataUtils.h"
#include "userdata/UserDataProps.h"
#include "userdata/queries/Events.h"

DESCRIBE(NBeatLevelLogic) {}

using State = NBeatLevelData::State;

static NBeatLevelData& Data() { return NBeatLevelHelper::BeatLevelData(); }

// Negative ids from the table query are turned into 0 as well, so callers need to test for one
// value only.
static int BeatLevelOf(int eventId) {  // 0: none
    return std::max(NGameTableTools::EventParamId(NTableManager::GetEventByID(eventId)), 0);
}

void NBeatLevelLogic::registerEvents() {
    NEventHelper::Instance().RegisterEventHandle(this);
    NEraseStepHelper::Register(this);
    CheckState();
    DefineProperty<BeatLevelProp::State>([] { return BeatLevelProp::State::Create(Data().state()); });
    Listen<ActivityStateUpdated>([this](const auto& event) {
        if (!event.cfg || event.cfg->Type != ActivityTag()) return;
        CheckState();
        NotifyState();
    });
    Listen<DebugNormalTimeUpdated>([this](const auto&) { NotifyProperty<BeatLevelProp::State>(); });
    // CheckState closes a run whose resources aren't ready; once they have loaded, it gets another
    // chance here.
    Listen<ActivityBundleLoaded>([this](const auto& event) {
        if (event.activityTag == ActivityTag()) CheckState();
    });
    Listen<UserDataProps::Level>([](const auto&) { Data().IsNewUser(); });
    Listen(&NBeatLevelLogic::OnWin);
    Listen(&NBeatLevelLogic::OnPop);
    // The counters wait no longer when nothing pops up any more. Coming home, and tips, are moments of their own.
    Listen<PopEnterOrExitCondition>([this](const auto& event) {
        const bool isOther = event.condition == PopCondition::enter_home || event.condition == PopCondition::pop_tips;
        if (!event.isEnter && !isOther) payouts.clear();
    });
    Listen<TryOpenRegressEvent>([this](const auto& event) { event.callback(TryOpenRegress(event.eventId)); });
    Listen<CalenderTriggerEvent>([](const auto& event) {
        // While this event is closed, another event on the same timeline sends the twin the flag
        // false, the reverse of what TryOpenRegress sends.
        const int twin = NBeatLevelHelper::GetRegressCalenderEventId();
        if (Data().state() == State::CLOSE && twin > 0 && twin != event.eventId &&
            event.type == NBeatLevelHelper::calenderType)
            NEventManager::Instance()->Send(CalenderSilentEvent::Create(twin, false));
    });
    Listen<CalenderInitialized>([](const auto&) { NBeatLevelHelper::FixCalenderEventTriggered(); });
    NTimerManager::Repeat(*this, 0.5f, [this] { CheckStateForLimitTime(); });
    // Checked at once too, so a run that ended while the game was off is closed during
    // registration.
    CheckStateForLimitTime();
}

std::string NBeatLevelLogic::ActivityTag() const { return NBeatLevelHelper::activityTag; }
bool NBeatLevelLogic::IsEventRunning() const { return NBeatLevelHelper::IsActivityOpen(); }
int NBeatLevelLogic::CurrentEventId() const { return Data().eventId(); }

// Its run ------------------------------------------------------------------------------------------------------------

void NBeatLevelLogic::CheckState() {
    // Before the calendar is ready its answer can't be relied on, and a running event might be
    // closed by mistake.
    if (!NActivityHelper::Instance().IsInitialized) return;
    LogInfo("NBeatLevelLogic CheckState");
    const bool isOpen = Data().state() == State::OPEN;
    // Limited runs, and those of new players outside the beginner series, have no say from the
    // calendar.
    if (isOpen && !NBeatLevelHelper::IsEventBeatLevel()) return;
    TableRow<NTableEvent> event;
    NActivityState state{};
    NActivityHelper::GetActivitieStateWithTag(ActivityTag(), event, state);
    // A calendar event whose steps aren't in the table is treated as if it weren't there.
    if (event && !NTableManager::GetBeatLevelByID(BeatLevelOf(event->Id))) state = NActivityState::NotExist;
    LogInfo("[BeatLevel]: CheckState {0} --> {1}", event ? event->Id : 0, ToText(state));
    if (event && !NEventHelper::IsEventResReady(event->Id)) return Close();

    if (!IsRunning(state)) {
        // The calendar has nothing running; a run of the old group may still finish its days.
        if (isOpen && !FixOldGroupStateIfNeed()) Close();
        return;
    }
    const int run = NActivityHelper::GetLoopActivityUniqueId(event->Id);
    // The same id means that the open run is already the right one. With another id, an old
    // group's run still comes first.
    if (isOpen && (run == Data().id() || FixOldGroupStateIfNeed())) return;
    const bool mayOpen = NActivityHelper::IsActivityIdUnlock(event->Id) && IsOverCD(event->Id);
    const bool isKnown = !isOpen && run == Data().id();  // it goes on where it was
    // A run that the player already has may reopen in whatever state IsRunning accepts, but a new
    // one begins only in Running. If an open run has been overtaken and the new one may not begin,
    // the old one closes.
    if (mayOpen && (isKnown || state == NActivityState::Running))
        Open(run, event->Id, Data().id() < run);
    else if (isOpen)
        Close();
}

void NBeatLevelLogic::Open(int uniqueId, int eventId, bool isNew) {
    const int beatLevel = BeatLevelOf(eventId);
    // Decides whether the run is a fresh start. With saved id 100, run 107 is new; run 100 goes
    // on, provided that it has the same steps and wasn't a limited run.
    const bool goesOn = !isNew && beatLevel == Data().beatLevelId() && !Data().isLimitTime();
    Data().Open(uniqueId, beatLevel, !goesOn, eventId);
    NotifyState();
    Send(EventOpen::Create(ActivityTag()));
}

void NBeatLevelLogic::OpenLimitTime(int uniqueId, int eventId, int duration) {
    Data().OpenLimitTime(uniqueId, BeatLevelOf(eventId), duration, eventId);
    NotifyState();
    Send(EventOpen::Create(ActivityTag()));
}

void NBeatLevelLogic::Close() {
    Data().Close();
    NotifyState();
    // Comes after the data is closed, so that calendar events held back by this run are tried
    // again when it no longer stands in their way.
    NBeatLevelHelper::FixCalenderEventTriggered();
}

void NBeatLevelLogic::NotifyState() {
    NotifyProperty<BeatLevelProp::State>();
    // The dialogs of levels choose their nodes by whether the event runs, so they must hear of it
    // too.
    Send<EraseStepCompsChanged>();
}

void NBeatLevelLogic::CheckStateForLimitTime() {
    const auto& data = Data();
    // The second of the end itself still belongs to the run, since the comparison is strict.
    if (data.state() == State::OPEN && data.isLimitTime() && data.endTime() < NTimeUtils::StableServerTime()) Close();
}

// After their own run new players wait for the next one.
bool NBeatLevelLogic::IsOverCD(int eventId) {
    if (NGameTableTools::IsSupportBeginnerEvent()) return true;
    const auto start = NActivityHelper::GetNextStartDate(eventId, NTimeUtils::GetNormalRefreshTime());
    // Counts from the last chest of the newer run, whose time Reward stores, to the event's start.
    // The gap must be larger than the wait: with a wait of 100 and a chest at 1000, a start at
    // 1100 is too early and one at 1101 will do.
    return NTimeUtils::TotalSeconds(start) - Data().lastRewardTime() > NGameRuntime::GameConfig()->BeatLevelNewerCd;
}

// Only answers and changes nothing. The run holds until two days after its start: begun on the
// 1st, it goes on until the refresh time reaches the 3rd.
bool NBeatLevelLogic::FixOldGroupStateIfNeed() {
    const auto& data = Data();
    if (data.state() != State::OPEN || !NGameTableTools::NeedToMigrateActivityDataToCalendar(data.eventId()))
        return false;
    const auto start = NActivityHelper::GetLoopActivityStartDateByUniqueId(data.id());
    return NTimeUtils::GetNormalRefreshTime() <
           start.AddDays(NBeatLevelHelper::OLD_GROUP_BEAT_LEVEL_DURATIONS_WITH_DAY);
}

bool NBeatLevelLogic::TryOpenRegress(int eventId) {
    const auto& data = Data();
    // An ordinary calendar run doesn't block the one for returning players; a limited one or that
    // of a new player does.
    const bool isTaken =
        data.state() == State::OPEN && (data.isLimitTime() || NBeatLevelHelper::GetBeatLevelType() == "newer");
    if (!NBeginnerEventHelper::isBeginnerEventFinished() || isTaken || BeatLevelOf(eventId) == 0) return false;
    const int duration = NGameRuntime::GameConfig()->PlayerBackEventTime;
    // The calendar is told first, about the twin and the whole timeline, so that it doesn't start
    // the same event beside the run opened below.
    if (const int twin = NBeatLevelHelper::GetRegressCalenderEventId()) Send(CalenderSilentEvent::Create(twin, true));
    Send(CalenderSilentType::Create(NBeatLevelHelper::calenderType, NTimeUtils::StableServerTime() + duration));
    OpenLimitTime(GameDay(), eventId, duration);
    return true;
}

// The player in it ---------------------------------------------------------------------------------------------------

void NBeatLevelLogic::OnWin(const BeatLevel& event) {
    // Emptied before the check, so a win that doesn't count can't show the rewards of an earlier
    // one.
    wonRewards.clear();
    payouts.clear();
    // The win carries the id of the run it was played for; if that run has ended or another has
    // replaced it, it doesn't count.
    if (!NBeatLevelHelper::IsActivetyOpenAndSame(event.uniqueId)) return;
    auto& data = Data();
    data.PassLevel();
    const int total = NBeatLevelHelper::GetBeatLevelTotalCount();
    DEBUG_INFO("BeatLevel:", Format("{0} / {1}", data.passNum(), total));
    // Read before Reward, which closes the data of the newer kind.
    const std::string type = NBeatLevelHelper::GetBeatLevelType();
    const int step = NBeatLevelHelper::GetBeatLevelIndex(data.passNum());
    // Wins beyond the last step still belong to that step, so HasReward is what keeps its chest
    // from being granted again.
    const bool isReached = NBeatLevelHelper::ReachRewardCount(step) && !data.HasReward(step);
    const int chest = isReached ? Reward(step) : -1;
    // Flower kinds send a record of their own and stop here. With steps at 3 and 8, win 3 is
    // "reward", win 4 is empty with chest -1, and win 8 is "end".
    if (NBeatLevelHelper::IsFlower())
        return Send(NGB_SendBeatLevelFlowerBi{.action = !isReached               ? ""
                                                        : data.passNum() < total ? "reward"
                                                                                 : "end",
                                              .act_type = NBeatLevelHelper::GetFlowerTypeBiString(),
                                              .process = data.passNum(),
                                              .chestId = chest});
    Send(NGB_SendBeatLevelBi{.slot = type,
                             .process = data.passNum(),
                             .act_type = NumberText(NGameTableTools::GetBeatLevelEventId(data.beatLevelId()))});
}

// Kinds not listed, such as flower_five, get an empty slot.
static std::string SlotOf(const std::string& type) {
    if (type == "newer") return "beat_level_newer";
    if (type == "common") return "beat_level";
    if (type == "flower")
        return NBeginnerEventHelper::isBeginnerEventFinished() ? "flower_level" : "flower_level_newer";
    if (type == "flower_reskin") return "flower_level_reskin";
    return type == "flower_reskin_trove" ? "flower_level_reskin_trove" : "";
}

int NBeatLevelLogic::Reward(int step) {
    auto& data = Data();
    const int event = NActivityHelper::GetRunningActivitiesWithTag(ActivityTag());
    if (NBeatLevelHelper::IsFinished() && event > 0)
        Send(AchievementAction{
            .type = EAchievementType::Beat_Level, .prama1 = NumberText(event), .count = 1, .notify = true});
    data.GetReward(step);
    const std::string type = NBeatLevelHelper::GetBeatLevelType();
    const int chest = NBeatLevelHelper::GetBeatLevelChestId(step);
    wonRewards = NChestUtils::GrantChest(chest, SlotOf(type));
    // Moves the payouts out and leaves empty ones behind, so the rewards shown in the dialog and
    // the flight at home can each be used up without the other.
    for (auto& reward : wonRewards) payouts.push_back(std::exchange(reward.payout, {}));  // they fly at home
    if (type == "newer") {                                                                // it has one chest
        // The node for this win still appears although the run is closed now, because
        // TryLoadComponent also accepts a won level with rewards left.
        data.Close();
        data.SetLastRewardTime(NTimeUtils::StableServerTime());
        Send<CalenderEndBeginnerEvent>();
    }
    return chest;
}

// In the dialogs of levels --------------------------------------------------------------------------------------------

bool NBeatLevelLogic::IsEnable(NGameMode gameMode) { return IsMainLevel(gameMode); }

// Before a level the node needs an open, unfinished run. After a won one it looks at the run the
// level was played for, and rewards are enough even if that run is over or complete. It must be
// asked before the node's Init, which takes wonRewards away.
Ref<IEraseStepComponent> NBeatLevelLogic::TryLoadComponent(NEraseStep step, int position,
                                                           const NEraseStepData& stepData, NGameDialogBase&) {
    const bool isWon = step == NEraseStep::GameComplete;
    const int run = isWon ? stepData.play->extraMapData->beatLevelUniqueId : NBeatLevelHelper::GetBeatLevelUniqueId();
    const bool goesOn = NBeatLevelHelper::IsActivetyOpenAndSame(run) && !NBeatLevelHelper::IsFinished();
    // No open run gives -1 as its id, which the test for less than 1 turns down.
    if (position != 0 || run < 1 || (!goesOn && (!isWon || wonRewards.empty()))) return {};
    const auto node = Template::Instantiate(
        isWon ? "Templates/beat_level/Beat_Level_Won_Node" : "Templates/beat_level/Beat_Level_Node", &*stepData.place);
    return node ? node->GetComponent<NBeatLevelChestNode>().As<IEraseStepComponent>() : nullptr;
}

void NBeatLevelLogic::BeginSample(int eventId, int passNum) {
    // Uses a limited run, which CheckState leaves alone whatever the calendar says. It writes to
    // the data only, so a caller that needs listeners to hear of it has to notify them.
    Data().OpenLimitTime(GameDay(), BeatLevelOf(eventId), 200'000, eventId);
    for (int i = 0; i < passNum; ++i) Data().PassLevel();
}

// What pops up at home -----------------------------------------------------------------------------------------------

void NBeatLevelLogic::OnPop(const TryPopDialog& event) {
    if (event.eventType == PopEvent::beat_level) event.trigger(Present());
    if (event.eventType == PopEvent::beat_level_reward) event.trigger(FlyRewards());
    if (event.eventType == PopEvent::five_flower_complete_three) event.trigger(PresentLastFlowers());
}

// Shows the event's dialog once for a run, bringing the run up to date first. An empty answer
// means that nothing popped up.
Ref<NGameDialogBase> NBeatLevelLogic::Present() {
    auto& data = Data();
    const bool isOpenToPlayer = data.IsNewUser() || NActivityHelper::IsActivityUnlock(ActivityTag());
    if (NEraseManager::Instance().IsInM3() || !isOpenToPlayer || data.poped()) return {};
    if (!NBeatLevelHelper::IsBeatLevelNewerOpen() || !data.IsNewUser()) {
        CheckState();
    } else if (NActivityHelper::IsActivityIdUnlock(NBeatLevelHelper::NewerEventId)) {
        // The day serves as the run's id, so asking again on the same day doesn't count as a new
        // run.
        Open(GameDay(), NBeatLevelHelper::NewerEventId, data.id() < GameDay());
    }
    if (!IsEventRunning()) return {};
    // Set before the beginner series gets its turn, so the event counts as shown even when that
    // series presents it in place of this dialog.
    data.SetPoped();
    return NBeginnerEventHelper::Presents(data.eventId())
               ? nullptr
               : NBeatLevelHelper::ShowBeatLevelOpenDialog(data.beatLevelId(), true);
}

Ref<NGameDialogBase> NBeatLevelLogic::FlyRewards() {
    // Taken out before the checks: if home isn't on top, these flights are dropped and not tried
    // later.
    const auto rewards = std::exchange(payouts, {});
    const auto ui = NUIManager::Instance();
    if (rewards.empty() || !ui->IsTop("Main_Dialog")) return {};
    const auto cover = ui->PushDialog<NCommonEmptyDialog>("Common_Empty_Dialog");
    // Each flight starts 0.1 seconds after the one before, so the fourth waits 0.3 seconds.
    for (size_t i = 0; i < rewards.size(); ++i)
        rewards[i].FlyFrom(NUserDataUtils::GetAddItemPosOffset(static_cast<int>(i)),
                           {.after = 0.1f * static_cast<float>(i)});
    // Ends the empty cover dialog, which stays on top while the rewards fly.
    BehaviourExt::Delay(*this, 1.3f, [] { NEventManager::Instance()->Send<CloseDialogEmpty>(); });
    return cover;
}

// Two more flowers come into view once three are in bloom.
Ref<NGameDialogBase> NBeatLevelLogic::PresentLastFlowers() {
    const auto& data = Data();
    // Steps count from 0, so 2 is the third flower. Once the setting holds this run's id, the
    // dialog isn't due again until another run.
    const bool isDue = NBeatLevelHelper::IsActivityOpen() && NBeatLevelHelper::IsFlowerFive(true) &&
                       NBeatLevelHelper::ReachRewardCount(2) &&
                       Settings::GetInt(NBeatLevelHelper::lastFlowersSetting) != data.id();
    return isDue ? NBeatLevelHelper::ShowBeatLevelOpenDialog(data.beatLevelId(), true) : nullptr;
}
