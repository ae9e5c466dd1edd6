/*
 * Keeps the saved record of a timed event in step with the scheduler. Bus events for the event's
 * own tag, and a few general ones such as log-in, all lead to RefreshEventState. It asks for the
 * current run, lets SetEventData open, announce or close the record, and then tells the bus the
 * resulting state. A module changes single steps by overriding the virtual methods. The saved
 * record is the only state shared between these steps, and until it exists and the scheduler is
 * initialized a refresh does nothing.
 */
#include "events/framework/NBaseEventLogic.h"

#include "engine/base/Log.h"
#include "events/framework/ActivityEvents.h"
#include "events/framework/CalenderEvents.h"
#include "events/framework/NEventHelper.h"
#include "resources/OtaEvents.h"
#include "runtime/LoginEvents.h"
#include "runtime/NGameRuntime.h"
#include "tables/StoryTables.h"
#include "ui/dialogs/NUIManager.h"
#include "userdata/NUserData.h"
#include "userdata/framework/NCalenderData.h"
#include "userdata/queries/Stories.h"
#include "userdata/story/NStoryTriggerEventData.h"

DESCRIBE(EventLogicBase) {}

bool EventLogicBase::IsEventRunning() const {
    const auto record = Record();
    return record && record->State() == EventState::Open;
}
// True for a run whose state is Close but which was not closed for good because the player is
// still owed something. A UniqueId of 0 means no run was ever recorded, so there is nothing to
// settle.
bool EventLogicBase::IsEventSettling() const {
    const auto record = Record();
    return record && record->UniqueId() > 0 && !record->IsRealClose() && record->State() == EventState::Close &&
           NEventHelper::IsActivityAndCalenderInit() && OwesPlayer();
}
int EventLogicBase::CurrentRun() const {
    const auto record = Record();
    return record ? record->UniqueId() : 0;
}
int EventLogicBase::CurrentEventId() const {
    const auto record = Record();
    return record ? record->EventId() : 0;
}

// The handle is registered and Init has run before the first refresh at the end, so a module's own
// listeners are already in place for what that refresh sends. That last call covers a scheduler
// that was ready earlier; if it was not, the call returns without effect and a later event does
// the work.
void EventLogicBase::registerEvents() {
    NEventHelper::Instance().RegisterEventHandle(this);
    Init();
    Listen<ActivityStart>([this](const auto& event) {
        if (event.activityTag == ActivityTag()) RefreshBecauseOf("ActivityStart");
    });
    Listen<ActivityEnd>([this](const auto& event) {
        if (event.activityTag == ActivityTag()) RefreshBecauseOf("ActivityEnd");
    });
    Listen<ActivityStateUpdated>([this](const auto& event) {
        // This event carries a table row instead of a tag, and the row may be null.
        if (event.cfg && event.cfg->Type == ActivityTag()) RefreshBecauseOf("ActivityStateUpdated");
    });
    Listen<ActivityBundleLoaded>([this](const auto& event) {
        if (event.activityTag == ActivityTag()) RefreshBecauseOf("ActivityBundleLoaded");
    });
    Listen<EventBase::RefreshEventState>([this](const auto& event) {
        if (event.activityTag == ActivityTag()) RefreshBecauseOf("RefreshEventState");
    });
    Listen<LoginFinished>([this](const auto&) {
        RefreshBecauseOf("LoginFinished");
        TryManuallyLoadEventBundle();
    });
    // Now what has ended can be settled. The scheduler says nothing of events that are no longer in force.
    Listen<CalenderInitialized>([this](const auto&) {
        RefreshBecauseOf("CalenderInitialized");
        TryManuallyLoadEventBundle();
    });
    Listen<ResourceManagerExInitForceDiffed>([this](const auto&) {
        RefreshBecauseOf("ResourceManagerExInitForceDiffed");
        TryManuallyLoadEventBundle();
    });
    RefreshBecauseOf("registerEvents");
}

void EventLogicBase::RefreshBecauseOf(const char* trigger) {
    LogInfo("[NBaseEventLogic] {0}  {1} Trigger", ActivityTag(), trigger);
    RefreshEventState();
}

void EventLogicBase::RefreshEventState() {
    const auto record = Record();
    if (!record || !NActivityHelper::Instance().IsInitialized) return;
    // Taken before the hook below, so that a run closed by the hook also counts as closed in this
    // pass.
    const int lastClosed = record->CloseUniqueId();
    RefreshEventStateBeforeHandle();
    NActivityState activityState = NActivityState::NotYetCome;
    // Fills activityState as well; an id of -1 means that no run is in force.
    const int uniqueId = GetActivityUniqueId(activityState);
    LogInfo("[NBaseEventLogic] RefreshEventState: {0} state is: {1} event cur state:{2} uniqueId:{3}", ActivityTag(),
            ToText(activityState), ToText(record->State()), uniqueId);
    const bool isNotice = activityState == NActivityState::PreNotice;
    const bool isToOpen = uniqueId != -1;
    // An open run takes precedence over a notice. Anything that is neither open nor announced ends
    // up in Close, whatever the scheduler's state is.
    SetEventData(isToOpen ? EventState::Open : isNotice ? EventState::Notice : EventState::Close, activityState);
    Send(EventBase::UpdateState::Create(record->State(), ActivityTag()));
    // Sent on each refresh that leaves the record in Open, Notice or Wait, not just when a run
    // begins, so receivers must cope with repeats.
    if (record->State() != EventState::Close) Send(EventOpen::Create(ActivityTag()));
    RefreshEventStateAfterHandle();
    // With run 5 saved but not closed and run 6 reported, the first pass only closes 5.
    // CloseUniqueId has then moved, and a second pass opens 6. A pass that closes nothing leaves
    // CloseUniqueId alone, which ends the recursion.
    if ((isToOpen || isNotice) && record->CloseUniqueId() != lastClosed) RefreshEventState();  // the next run may open
}

void EventLogicBase::SetEventData(EventState state, NActivityState activityState) {
    if (state == EventState::Close) {
        Close();
    } else if (state == EventState::Notice) {
        SetNotice(activityState);
    } else {
        // Without an event id the record keeps its state, yet the check after opening still runs
        // and can turn an open event to Wait.
        if (const int eventId = GetOpenNewEventId(); eventId != -1) SetOpen(state, activityState, eventId);
        HandleAfterEventOpen(activityState);
    }
}

// Takes a run through the checks in a fixed order: is it new, was the last one closed, is it
// really running, is it blocked. Only a run that passes them all reaches OpenNewEvent.
void EventLogicBase::SetOpen(EventState state, NActivityState activityState, int eventId) {
    NBaseEventData& record = *Record();
    // Called before any check, hence on every refresh with an event id, even when the same run
    // simply goes on.
    HandleBeforeEventOpen(eventId);
    const int uniqueId = NActivityHelper::GetLoopActivityUniqueId(ActivityTag());
    // The known run goes back to Open here even if it was waiting. HandleAfterEventOpen then
    // judges it afresh, which is how an event leaves Wait once its bundle has arrived.
    if (!CheckNewEventOpenCondition(eventId, uniqueId)) return record.SetState(state);
    if (IsVerifyCorrectCloseEvent() && !IsEventCorrectClose()) {
        LogInfo(
            "[NBaseEventLogic] {0} SetEventData NewEvent not Correct close event oldUniqueId{1} CloseUniqueId:{2} "
            "NewUniqueId:{3} ",
            ActivityTag(), record.UniqueId(), record.CloseUniqueId(), uniqueId);
        // Nothing is opened in this pass. If the close succeeds, RefreshEventState notices it and
        // comes back for the new run; if the player is still owed something, the new run has to
        // wait.
        Close();
        return;
    }
    // For any other activity state the record is left exactly as it was.
    if (activityState != NActivityState::Running &&
        !(activityState == NActivityState::LocalRunning && IsLocalRunningCanOpenEvent()))
        return;
    if (CheckBlockedOpenEvent(uniqueId, eventId, activityState)) {
        LogInfo("[NBaseEventLogic] {0} SetEventData: Blocked New Open Event !", ActivityTag());
        // The new unique id is not stored, so the next refresh sees the run as new again and opens
        // it once the block is gone.
        return record.SetState(EventState::Close);
    }
    LogInfo("[NBaseEventLogic] {0} SetEventData: open event:{1}--uniqueId:{2}", ActivityTag(), eventId, uniqueId);
    OpenNewEvent(uniqueId, eventId);
}

void EventLogicBase::SetNotice(NActivityState activityState) {
    const int eventId = GetNoticeEventId();
    if (eventId == -1) return;
    // A notice must not replace a run that is still to be settled. After a successful close the
    // repeated refresh gets here again and can show it.
    if (!IsEventCorrectClose()) {
        Close();
    } else if (CheckBlockNoticeEvent(activityState)) {
        LogInfo("[NBaseEventLogic] {0} SetEventData: Blocked Notice Event !", ActivityTag());
        Record()->SetState(EventState::Close);
    } else {
        LogInfo("[NBaseEventLogic] {0} SetEventData: Notice event:{1} ", ActivityTag(), eventId);
        Record()->PreNotice({.EventId = eventId});
    }
}

void EventLogicBase::OpenNewEvent(int uniqueId, int eventId) {
    // After the clock was set back the run that is known stays.
    Record()->Open(EventState::Open, Record()->UniqueId() < uniqueId, {.UniqueId = uniqueId, .EventId = eventId});
}

// Turns an open event to Wait while something it needs is missing. The row is tested first because
// the bundle name comes from it; an event with an empty ResName needs no bundle.
void EventLogicBase::HandleAfterEventOpen(NActivityState /*activityState*/) {
    NBaseEventData& record = *Record();
    if (record.State() != EventState::Open) return;
    const auto event = NTableManager::GetEventByID(record.EventId());
    const auto wait = [&](const char* reason) {
        LogInfo("[NBaseEventLogic] {0} HandleAfterEventOpen {1}", ActivityTag(), reason);
        record.SetState(EventState::Wait);
    };
    if (!event)
        wait("eventEntry is null");
    else if (!event->ResName.empty() && !IsBundleReadyForEventOpen(*event))
        wait("ota not ready");
    else if (!NActivityHelper::IsActivityStartStoryPass(ActivityTag()))
        wait("start story not Pass");
}

bool EventLogicBase::Close() {
    NBaseEventData& record = *Record();
    // The order matters: record.Close() changes the record, so it may only be reached once
    // activities and calendar are known and the player is owed nothing.
    if (NEventHelper::IsActivityAndCalenderInit() && !OwesPlayer() && record.Close()) {
        LogInfo("[NBaseEventLogic] {0} Close Event OK CloseUniqueId = '{1}', UniqueId = '{2}'", ActivityTag(),
                record.CloseUniqueId(), record.UniqueId());
        return true;
    }
    record.SetState(EventState::Close);  // to be settled once all is known
    return false;
}

// Closes the record directly, past the OwesPlayer test and any override of Close, so call it only
// after the player has received everything. The refresh then lets the next run open.
void EventLogicBase::Settle() {
    Record()->Close();
    RefreshEventState();
}

// --- Its dialogs ----------------------------------------------------------------------------------------------------

Ref<NGameDialogBase> EventLogicBase::PushDialog(const std::string& name) const {
    const auto event = EventRow();
    return NUIManager::Instance()->PushDialog(name, {}, false, event ? event->ResName : "");
}

// --- What a module may decide ---------------------------------------------------------------------------------------

bool EventLogicBase::CheckNewEventOpenCondition(int /*eventId*/, int newUniqueId) const {
    // A smaller id also counts as another run; OpenNewEvent deals with that case.
    return newUniqueId != Record()->UniqueId();
}
bool EventLogicBase::CheckBlockedOpenEvent(int /*uniqueId*/, int eventId, NActivityState /*activityState*/) const {
    return !NActivityHelper::IsActivityIdUnlock(eventId);
}
bool EventLogicBase::IsBundleReadyForEventOpen(const NTableEvent::Entry& event) const {
    return NEventHelper::IsOtaDownloadedOrReady(event.ResName, true);
}
// An id below 1 means there was no earlier run, so the first run on a new save is not held up.
bool EventLogicBase::IsEventCorrectClose() const { return Record()->UniqueId() < 1 || Record()->IsRealClose(); }
int EventLogicBase::GetOpenNewEventId() const { return NActivityHelper::GetRunningActivitiesWithTag(ActivityTag()); }
int EventLogicBase::GetNoticeEventId() const { return NActivityHelper::GetPreNoticingActivityWithTag(ActivityTag()); }
int EventLogicBase::GetActivityUniqueId(NActivityState& state) const {
    return NEventHelper::GetActivityUniqueId(ActivityTag(), state);
}

// Opens the sample run directly, without the checks of SetOpen, and always as a new run. Without a
// sample for this tag nothing changes.
void EventLogicBase::BeginSample() {
    const auto run = NEventHelper::BeginSampleRun(ActivityTag());
    if (!run) return;
    Record()->Open(EventState::Open, true, {.UniqueId = run->first, .EventId = run->second});
    const auto story = NGameTableTools::GetActivityStoryForStoryTiming(run->second, StoryTiming::Start);
    if (!story) return;
    NUserData& user = *NGameRuntime::UserData();  // it was told, else the run would wait for it
    user.SetStoryPassed(story->Id, 0, false);
    user.StoryTriggerEventData().SaveTriggerDialogStory(story->Id);
}

// Requests the bundles a module needs even while no event runs. Those already there are skipped,
// so the repeated calls after log-in, calendar and resource changes ask only for what is still
// lacking.
void EventLogicBase::TryManuallyLoadEventBundle() {
    for (const std::string& bundle : GetEventManuallyBundleNames()) {
        if (bundle.empty() || NEventHelper::IsOtaDownloadedOrReady(bundle, true)) continue;
        LogInfo("[NBaseEventLogic] {0} TryManuallyLoadBundle bundleName:{1}", ActivityTag(), bundle);
        Send(ActivityLoadBundleManually::Create(bundle));
    }
}
