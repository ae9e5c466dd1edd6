/*
 * Runs the winning streak between the calendar, the saved data and home. CheckState compares the
 * calendar's event with the saved run and calls Open or Close, which write the data before they
 * notify and report it; a timer closes runs that end by their countdown. After a level, willPop
 * carries the news: entering a pass or fail sets it, PopAnimation clears it when it takes the
 * step, and OnPopsFinished sends a tip for what is left. Present and IsAnimationDue refresh the
 * state before they judge it.
 */
#include "events/mini/constantwin/NConstantWinLogic.h"

#include "analytics/LevelRecords.h"
#include "core/time/NTimeUtils.h"
#include "core/time/NTimerManager.h"
#include "devtools/DebugEvents.h"
#include "engine/base/Log.h"
#include "events/framework/ActivityEvents.h"
#include "events/framework/NEventHelper.h"
#include "events/mini/beginner/NBeginnerEventHelper.h"
#include "events/mini/constantwin/ConstantWinEvents.h"
#include "events/mini/constantwin/NConstantWinHelper.h"
#include "events/mini/constantwin/NMainConstantWinBottomDialog.h"
#include "home/main/HomeEvents.h"
#include "home/main/NewFeatureEvents.h"
#include "home/main/PopEvents.h"
#include "match3/model/NEraseManager.h"
#include "match3/model/NM3UserData.h"
#include "runtime/LoginEvents.h"
#include "runtime/NGameRuntime.h"
#include "tables/ConfigTables.h"
#include "tables/EventTables.h"
#include "tables/MainTables.h"
#include "tables/MiniEventTables.h"
#include "userdata/NUserData.h"
#include "userdata/UserDataProps.h"
#include "userdata/framework/NCalenderData.h"
#include "userdata/queries/Events.h"

DESCRIBE(NConstantWinLogic) {}

using State = NUserConstantWinData::State;

static NUserConstantWinData& Data() { return NGameRuntime::UserData()->constantWinData(); }
static std::string SavedType() { return NConstantWinHelper::GetConstantWinTypeString(Data().winType()); }
static int StepOf(int wins) { return NConstantWinHelper::GetConstantWinLevel(wins); }

// A reached step is shown once. What was reached before the game began is no news.
static void MarkReachedSteps() {
    for (int i = std::min(StepOf(Data().constantWinCount()), NUserConstantWinData::DefaultCount - 1); i >= 0; --i)
        Data().SetAnimationsPlayed(i);
}

void NConstantWinLogic::registerEvents() {
    NEventHelper::Instance().RegisterEventHandle(this);
    MarkReachedSteps();
    CheckState();
    DefineProperty<ConstantWinProp::State>([this] {
        // The second value has two meanings: while the run is open, the seconds to its end, and
        // otherwise those to the next start. Listeners have to read it together with the state.
        return ConstantWinProp::State::Create(
            Data().state(), IsEventRunning() ? NConstantWinHelper::GetEndCountdown()
                                             : NActivityHelper::GetActivityStartCountdown(ActivityTag()));
    });
    DefineProperty<ConstantWinProp::ConstantWinCount>(
        [] { return ConstantWinProp::ConstantWinCount::Create(Data().constantWinCount()); });
    Listen<ActivityStateUpdated>([this](const auto& event) {
        if (!event.cfg || event.cfg->Type != ActivityTag()) return;
        CheckState();
        NotifyState();
    });
    Listen<DebugNormalTimeUpdated>([this](const auto&) { NotifyProperty<ConstantWinProp::State>(); });
    Listen<CurrentlyEnterHome>([this](const auto&) {
        // Marks the steps up to the reached one as seen but leaves willPop set, so OnPopsFinished
        // can still send its tip.
        if (willPop) MarkReachedSteps();
        CheckLastFailed();
    });
    Listen<UserDataProps::Level>([](const auto&) { Data().IsNewUser(); });
    Listen<NewFeatureShown>([this](const auto& event) {
        if (event.entry->Id != ActivityTag()) return;
        // Cleared here, or Present could bring the same dialog once more.
        Data().SetIsNew(false);
        NConstantWinHelper::ShowConstantWinDetailDialog();
    });
    Listen<PopNewFeature>([this](const auto& event) {
        if (event.newFeatureId == ActivityTag()) RefreshState();
    });
    Listen<CheckConstantWinActive>([this](const auto& event) {
        bool isRunning = false;
        // The callback writes to a local variable, so it has to run before Send returns. Without
        // an answer the caller is told false.
        Send(RefreshActivityState::Create(
            ActivityTag(), [&](NActivityState state, const auto&) { isRunning = state == NActivityState::Running; }));
        if (event.callback) event.callback(isRunning);
    });
    Listen<LoginFinished>([this](const auto&) {
        RefreshState();
        CheckLastFailed();
    });
    Listen<ActivityBundleLoaded>([this](const auto& event) {
        if (event.activityTag == ActivityTag()) RefreshState();
    });
    Listen<PopEnterOrExitCondition>([this](const auto& event) {
        const bool isPass = event.condition == PopCondition::m3_pass;
        if (event.isEnter && (isPass || event.condition == PopCondition::m3_fail)) willPop = IsAnimationDue(isPass);
    });
    Listen(&NConstantWinLogic::OnPop);
    Listen(&NConstantWinLogic::OnPopsFinished);
    NTimerManager::Repeat(*this, 0.5f, [this] { CheckEnd(); });
    CheckEnd();
}

std::string NConstantWinLogic::ActivityTag() const { return NConstantWinHelper::activityTag; }
bool NConstantWinLogic::IsEventRunning() const { return Data().state() == State::OPEN; }
int NConstantWinLogic::CurrentEventId() const { return Data().eventId(); }

// Writes the saved run directly, past the checks and reports of Open. The loop ends the events of
// the whole tag, which can include the chosen one, so it comes before RunBeginnerEvent. The count
// is set after the run is opened, and the steps are marked after that because they are read from
// the count.
void NConstantWinLogic::BeginSample(WinType type, int wins) {
    constexpr int length = 2 * 86'400;  // seconds
    const std::string name = NConstantWinHelper::GetConstantWinTypeString(type);
    const auto events = NActivityHelper::GetActivitiesWithTag(NConstantWinHelper::activityTag, name);
    if (events.empty()) return LogError("no event has a winning streak of the type {0}", name);
    auto& calendar = NGameRuntime::UserData()->calenderData();
    for (const int other : NActivityHelper::GetActivitiesWithTag(NConstantWinHelper::activityTag))
        calendar.EndEvent(other);
    calendar.RunBeginnerEvent(events.front(), length);
    Data().OpenConstantWin(NActivityHelper::GetLoopActivityUniqueId(events.front()), type, true, events.front());
    Data().SetIsNew(false);
    Data().SetConstantWinCount(wins);
    MarkReachedSteps();
    NEventManager::Instance()->Send<ForceUpdateActivityState>();
}

// Its run ------------------------------------------------------------------------------------------------------------

void NConstantWinLogic::RefreshState() {
    Send(RefreshActivityState::Create(ActivityTag(), [this](auto, const auto&) { CheckState(); }));
}

// After their own run new players wait for the next one.
static bool IsOverCD() {
    if (NGameTableTools::IsSupportBeginnerEvent()) return true;
    const auto config = NGameRuntime::GameConfig();
    // Counted from openTimeForNewUser, so the length of the run is added to the wait: with 50 for
    // the run and 100 for the wait, 150 is still too early and 151 is enough.
    return NTimeUtils::GetLocalStableTime() - Data().openTimeForNewUser() >
           config->ConstantWinNewerCd + config->ConstantWinNewerTime;
}

void NConstantWinLogic::CheckState() {
    if (!NActivityHelper::Instance().IsInitialized) return;
    const bool isOpen = IsEventRunning(),
               endsByItself = Data().id() == NConstantWinHelper::newerRun ||
                              (Data().winType() == WinType::NEWBIE && !NGameTableTools::IsSupportBeginnerEvent());
    if (isOpen && endsByItself) return;
    const bool isOfOldGroup = NConstantWinHelper::IsOldGroupActivityOpen();
    TableRow<NTableEvent> event;
    NActivityState state{};
    NActivityHelper::GetActivitieStateWithTag(ActivityTag(), event, state);
    if (event && !NGameTableTools::IsConstWinSupport(event->EventParam)) state = NActivityState::NotExist;
    LogInfo("[ConstantWin]: CheckState {0} --> {1}", event ? event->Id : 0, ToText(state));
    // This comes before the old group is considered, so missing files close even such a run.
    // ActivityBundleLoaded checks again when they have come.
    if (event && !NEventHelper::IsEventResReady(event->Id)) return Close();

    if (!IsRunning(state)) {
        if (isOpen && !isOfOldGroup) Close();
        return;
    }
    // With 7 saved, run 7 is known and run 8 is new. Run 6 is neither: if it opens, it isn't
    // passed on as new.
    const int run = NActivityHelper::GetLoopActivityUniqueId(event->Id);
    const bool isKnown = run == Data().id(), isNew = Data().id() < run;
    if (isOpen) {
        if (isOfOldGroup || isKnown) return;
        // Another run takes over through Open without a Close in between, but only in the state
        // Running; in the others that IsRunning accepts, the old run just closes.
        state == NActivityState::Running ? Open(run, event->Id, isNew) : Close();
    } else if (IsOverCD() && NActivityHelper::IsActivityIdUnlock(event->Id) &&
               (isKnown || state == NActivityState::Running)) {
        // A known run may come back in any state that IsRunning accepts; an unknown one starts
        // only in Running.
        Open(run, event->Id, isNew);
    }
}

// Closes what ends by its countdown: runs of new players where beginner events aren't supported,
// and events whose data has to move to the calendar. The first timer tick that finds less than one
// second left does it.
void NConstantWinLogic::CheckEnd() {
    const bool endsByItself = (Data().winType() == WinType::NEWBIE && !NGameTableTools::IsSupportBeginnerEvent()) ||
                              NGameTableTools::NeedToMigrateActivityDataToCalendar(Data().eventId());
    if (IsEventRunning() && endsByItself && NConstantWinHelper::GetEndCountdown() < 1) Close();
}

void NConstantWinLogic::Open(int run, int eventId, bool isNew) {
    const auto event = NTableManager::GetEventByID(eventId);
    const WinType type = event ? NConstantWinHelper::GetConstantWinType(event->EventParam) : WinType::INVALID;
    if (type == WinType::INVALID) return LogError("[ConstantWin]: event {0} has no type", eventId);
    // The table's value is the limit: with 3600, 3599 seconds left refuse the run and 3600 let it
    // open. NEWBIE skips this, as PresentToNewcomer can open such a run without the calendar.
    if (type != WinType::NEWBIE &&
        NActivityHelper::GetActivityEndCountdown(ActivityTag()) < NGameRuntime::GameConfig()->ConstantWinMinTime)
        return LogError("constant win cannot open because it is closed in less than one hour.");
    Data().OpenConstantWin(run, type, isNew, eventId);
    NotifyState();
    Send(NGB_ConstantWin::Create(0, -1, SavedType()));
    Send(EventOpen::Create(ActivityTag()));
}

void NConstantWinLogic::Close() {
    if (!IsEventRunning()) return;
    LogInfo("[ConstantWin]: run {0} closes", Data().id());
    Data().CloseConstantWin();
    NotifyState();
    // Steps count from 0, so one is added for the number lost: step 2 gives -3, and no step, -1,
    // gives 0.
    Send(NGB_ConstantWin::Create(-(StepOf(Data().constantWinCount()) + 1), -2, SavedType()));
}

void NConstantWinLogic::NotifyState() {
    NotifyProperty<ConstantWinProp::State>();
    NotifyProperty<ConstantWinProp::ConstantWinCount>();
}

// A log-in may come while the level is still played.
void NConstantWinLogic::CheckLastFailed() {
    if (!IsEventRunning() || NEraseManager::Instance().IsInM3() || !Data().HasUnfinishedLevel()) return;
    // The step is read before and after ClearComboWin, as the loss is the difference: from 3 down
    // to 1 gives -2, from 2 down to none gives -3.
    const int before = StepOf(Data().constantWinCount());
    Data().ClearComboWin();
    const int after = StepOf(Data().constantWinCount());
    Data().SetClearWin(false);  // nobody has seen it
    NGameRuntime::UserData()->m3UserData().ClearComboWin();
    NotifyProperty<ConstantWinProp::ConstantWinCount>();
    Send(NGB_ConstantWin::Create(after - before, after, SavedType()));
}

// What pops up at home -----------------------------------------------------------------------------------------------

void NConstantWinLogic::OnPop(const TryPopDialog& event) {
    if (event.eventType == PopEvent::constant_win) event.trigger(PresentToNewcomer());
    if (event.eventType == PopEvent::constant_win_animation)
        event.trigger(PopAnimation(event.condition == PopCondition::m3_pass));
}

Ref<NGameDialogBase> NConstantWinLogic::PresentToNewcomer() {
    const bool isDue = !NGameTableTools::IsSupportBeginnerEvent() && Data().IsNewUser() && Data().neverOpend() &&
                       NConstantWinHelper::IsConstantWinNewerOpen();
    if (!isDue) return Present();
    // The fixed id marks a run that CheckState leaves alone while it is open. It counts as new if
    // the saved id is below 1000.
    Open(NConstantWinHelper::newerRun, NConstantWinHelper::newerEventId, Data().id() < NConstantWinHelper::newerRun);
    return NConstantWinHelper::ShowConstantWinDetailDialog();
}

Ref<NGameDialogBase> NConstantWinLogic::Present() {
    if (IsEventRunning() && Data().isForNewUser()) return {};
    RefreshState();
    if (NEraseManager::Instance().IsInM3() || !IsEventRunning() || !Data().isNew()) return {};
    Data().SetIsNew(false);
    return NBeginnerEventHelper::Presents(Data().eventId()) ? nullptr
                                                            : NConstantWinHelper::ShowConstantWinDetailDialog();
}

bool NConstantWinLogic::IsAnimationDue(bool success) {
    RefreshState();
    if (!IsEventRunning() || NEraseManager::Instance().IsInM3()) return false;
    const int step = NConstantWinHelper::GetConstantWinAnimationIndex(success);
    if (step < 0) return false;
    const auto seen = Data().animationsPlayed();
    // The list of seen steps can be shorter than the step: with two entries, step 2 is due because
    // it has none, and step 1 only if its entry is false. A loss depends on clearWin alone.
    return success ? step >= static_cast<int>(seen.size()) || !seen[static_cast<size_t>(step)] : Data().clearWin();
}

// Streaks that fall back have no scene for it: their flags tell it.
Ref<NGameDialogBase> NConstantWinLogic::PopAnimation(bool success) {
    if (!IsAnimationDue(success)) return {};
    const bool fallsBack = Data().winType() == WinType::REDUCE || Data().winType() == WinType::REDUCESPECIAL;
    const int last = static_cast<int>(NConstantWinHelper::GetConstantWinEntries().size()) - 1;
    const int step = std::min(NConstantWinHelper::GetConstantWinAnimationIndex(success), last);
    // The news is used up before the return for streaks that fall back. Otherwise OnPopsFinished
    // would send a tip for the loss, and the loss would be due again.
    willPop = false;
    if (success)
        Data().SetAnimationsPlayed(step);
    else
        Data().SetClearWin(false);
    if (!success && fallsBack) return {};
    const auto dialog = NConstantWinHelper::ShowConstantWinBottomDialog().As<NMainConstantWinBottomDialog>();
    if (dialog) dialog->Init(success, step);
    return dialog;
}

// Nothing has popped up for it. Other moments end here, too, such as coming home.
void NConstantWinLogic::OnPopsFinished(const PopDialogsFinish& event) {
    const bool isPass = event.condition == PopCondition::m3_pass;
    // The exchange stands last, so that other conditions don't use up willPop; after a pass or
    // fail it is false in any case.
    if ((!isPass && event.condition != PopCondition::m3_fail) || !std::exchange(willPop, false)) return;
    const int step = NConstantWinHelper::GetConstantWinAnimationIndex(isPass);
    if (step < 0) return;
    if (!isPass) return Send(HideConstantWinTip::Create(step));
    Data().SetAnimationsPlayed(step);
    Send(PlayConstantWinTip::Create(step));
}
