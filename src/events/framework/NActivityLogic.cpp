/*
 * Works out where each timed event stands and tells listeners when that changes. InitActivityData
 * builds the states, the art status and the run starts from the event table, at the start and
 * again after login, a table reload or calendar initialisation. UpdateEverySecond compares them
 * with a fresh StandingOf, stores the result, then announces ends, notices and starts. States live
 * in the NActivityHelper singleton and run starts here, both keyed by event row and written
 * together. Listeners may rebuild these tables, so state news is sent from copied ids or change
 * lists, not while walking StateDict.
 */
#include "events/framework/NActivityLogic.h"

#include "core/time/NTimeUtils.h"
#include "core/time/NTimerManager.h"
#include "engine/base/Contains.h"
#include "engine/base/Log.h"
#include "events/framework/ActivityEvents.h"
#include "events/framework/CalenderEvents.h"
#include "events/framework/NEventHelper.h"
#include "home/main/PopEvents.h"
#include "home/rooms/NOwnedHousesData.h"
#include "home/rooms/RoomEvents.h"
#include "home/story/NStoryTriggerType.h"
#include "resources/NResourceManagerEx.h"
#include "runtime/LoginEvents.h"
#include "runtime/NGameRuntime.h"
#include "tables/StoryTables.h"
#include "userdata/NUserData.h"
#include "userdata/UserDataProps.h"
#include "userdata/framework/NCalenderData.h"
#include "userdata/queries/Events.h"
#include "userdata/queries/TableReload.h"

DESCRIBE(NActivityLogic) {}

static NActivityHelper& Known() { return NActivityHelper::Instance(); }

// The tables are filled before the timer and the listeners are set up, since a tick looks only at
// ids that are already in StateDict.
void NActivityLogic::registerEvents() {
    InitActivityData();
    _updateCallback =
        &NTimerManager::ScheduleTimedCallback(sceneObject(), 1, Bind(this, [this] { return UpdateEverySecond(); }));

    Listen(&NActivityLogic::OnQuestion);
    Listen<ActivityLoadBundleManually>([this](const auto& event) { LoadManually(event.bundleName); });
    Listen<LoginFinished>([this](const auto&) { InitActivityData(); });
    Listen<GroupTableReloaded>([this](const auto&) { InitActivityData(); });
    Listen<CalenderInitialized>([this](const auto&) { InitActivityData(); });
    Listen<UserDataProps::Level>([this](const auto& event) {
        AnnounceRunning(
            [](const NTableEvent::Entry& row, int level) {
                // A RoomId of 0 or less asks for no room. If the room is still locked, the event
                // is left to the NewRoomUnlocked listener below, so whichever condition is met
                // last brings the news.
                const auto& houses = NGameRuntime::UserData()->ownedHouses();
                return row.Level == level &&
                       (row.RoomId <= 0 || houses.isRoomUnlocked(NTableManager::GetRoomByID(row.RoomId)));
            },
            event.level);
    });
    Listen<NewRoomUnlocked>([this](const auto& event) {
        AnnounceRunning(
            [](const NTableEvent::Entry& row, int room) {
                // Here the level may have been reached long ago, hence >= instead of the equality
                // used for a level-up.
                return row.RoomId == room && NGameRuntime::UserData()->GetLevel() >= row.Level;
            },
            event.roomData->id());
    });
    Listen<ForceUpdateActivityState>([this](const auto&) { UpdateEverySecond(); });
    Listen<ActivityStoryTriggerEventEnd>([this](const auto& event) { OnStoryEnd(event.storyId); });
    Listen(&NActivityLogic::OnPopups);
    Listen<HookCheckStoryPushEventDialog>([](const auto& event) {
        if (event.callBack) event.callBack(NEventHelper::Instance().CheckStoryTriggerPushDialog(event.storyId));
    });
    Known().IsInitialized = true;
}

// --- Where an event stands ------------------------------------------------------------------------------------------

struct Standing {
    // NotExist is what a row with unusable dates or type ends up with.
    NActivityState state = NActivityState::NotExist;
    DateTime start = ActivityRun::noDate;  // of the run that goes on
};

// Calendar events are judged by their saved run, all others by the dates in their row. Reads no
// stored state, so the tick can compare its result with the last one.
static Standing StandingOf(const NTableEvent::Entry& event, const DateTime& now) {
    const bool isOnline = NGameRuntime::Instance()->HasLoggedIn();
    const NActivityState running = isOnline ? NActivityState::Running : NActivityState::LocalRunning;
    if (ActivityRun::IsOfCalendar(event)) {
        if (const auto run = ActivityRun::Saved(event.Id)) {
            // A Beginner run counts as Running even before login; other saved runs are only
            // LocalRunning until then.
            const bool isOfPlayer = event.EventType == static_cast<int>(NActivityType::Beginner);
            return {isOfPlayer ? NActivityState::Running : running, run->DateStartTime()};
        }
        // Without a saved run, a calendar event is either announced or yet to come, never Expired
        // here.
        if (!ActivityRun::Announced(event, now)) return {NActivityState::NotYetCome};
        return {isOnline ? NActivityState::PreNotice : NActivityState::LocalPreNotice};
    }
    if (!ActivityRun::HasValidDates(event)) {
        const bool isKnown = event.EventType >= 1 && event.EventType <= static_cast<int>(NActivityType::Yearly);
        // A type from 1 to Yearly is valid, so its dates must be at fault; otherwise the type
        // itself is. The row becomes NotExist, which the tick passes over, so the error is not
        // logged again every second.
        LogError(isKnown ? "NActivityLogic: event {0} names days that there are not"
                         : "NActivityLogic.checkActivityState: Invalid Type for Activity ID: {0}!",
                 event.Id);
        return {};
    }
    const ActivityRun run = ActivityRun::At(event, now);
    // With a run starting on 1 March at 00:00, that very moment already counts as running, while a
    // second earlier gives NotYetCome. noDate has to compare later than now, or an event without
    // further runs would pass as running instead of Expired.
    if (run.start <= now) return {running, run.start};
    return {run.start == ActivityRun::noDate ? NActivityState::Expired : NActivityState::NotYetCome};
}

NActivityState NActivityLogic::checkActivityState(const NTableEvent::Entry& event) {
    return StandingOf(event, NTimeUtils::GetNormalRefreshTime()).state;
}

// Works in two passes: all states are stored first and sent afterwards, so a listener that asks
// about another event finds it filled in. An event already running gets ActivityStateUpdated but
// no ActivityStart, as the next tick sees no change.
void NActivityLogic::InitActivityData() {
    const DateTime now = NTimeUtils::GetNormalRefreshTime();
    Known().StateDict.Clear();
    Known().BundleDict.Clear();
    runStarts.Clear();
    std::vector<int> ids;
    for (const auto& event : NTableManager::GetEvent().entries()) {
        if (!NGameTableTools::IsWorkOrInherited(event)) continue;
        if (event.IsWork == 0) {  // what it would clash with stays silent until its end
            // The remaining time is measured on the game day's clock and then added to server
            // time: two hours left gives server time + 7200. Without an end date,
            // GetCurrentEndDate returns `now`, so nothing is added.
            const TimeSpan left = NActivityHelper::GetCurrentEndDate(event.Id, now) - now;
            Send(CalenderSilentType::Create(NEventHelper::GetInheritedEventConflictType(event.Id),
                                            NTimeUtils::StableServerTime() + static_cast<int>(left.TotalSeconds())));
        }
        // Manual events get no entry in StateDict, so the tick neither follows nor announces them.
        if (event.EventType == static_cast<int>(NActivityType::Manual)) continue;
        const Standing standing = StandingOf(event, now);
        Known().StateDict.Set(event.Id, standing.state);
        runStarts.Set(event.Id, standing.start);
        if (!event.ResName.empty())
            Known().BundleDict.Set(event.Id, NResourceManagerEx::CheckAssetLatestStatus(event.ResName));
        ids.push_back(event.Id);
    }
    for (const int id : ids) {  // a listener may make all of it anew
        const auto event = NTableManager::GetEventByID(id);
        if (!event) continue;
        // Rows without art have no entry in BundleDict and fall back to None.
        if (HasArrived(Known().BundleDict.Get(id, NResourceStatus::None)))
            Send(ActivityBundleLoaded::Create(event->ResName, event->Type));
        Send(ActivityStateUpdated::Create(event, Known().StateDict.Get(id)));
    }
}

// --- Every second ---------------------------------------------------------------------------------------------------

bool NActivityLogic::UpdateEverySecond() {
    const DateTime now = NTimeUtils::GetNormalRefreshTime();
    // The ids are copied because UpdateBundle sends news inside the loop below, and a listener may
    // rebuild StateDict meanwhile. For the same reason each id is looked up again there.
    std::vector<int> ids;
    ids.reserve(Known().StateDict.Count());
    for (const auto& [id, state] : Known().StateDict)
        if (state != NActivityState::NotExist) ids.push_back(id);  // that one stays so

    std::vector<Change> ended, noticed, started;
    for (const int id : ids) {
        const auto event = NTableManager::GetEventByID(id);
        const auto state = Known().StateDict.Find(id);
        if (!event || !state) continue;
        const Standing standing = StandingOf(*event, now);
        // Both running states count alike, so a change from LocalRunning to Running within the
        // same run is neither an end nor a start.
        const bool wasRunning = IsRunning(*state), isRunning = IsRunning(standing.state);
        const bool isNotice =
            standing.state == NActivityState::PreNotice || standing.state == NActivityState::LocalPreNotice;
        // A run may follow the last one without a pause, or after one that the phone has slept through.
        const bool isOther = wasRunning && isRunning && runStarts[id] != standing.start;
        // If the stored start is 1 May and the new one 8 May, the event lands in both `ended` and
        // `started`. The old run is then reported as NotYetCome, although StateDict goes straight
        // from running to running.
        if (wasRunning && (!isRunning || isOther))
            ended.push_back({id, isOther ? NActivityState::NotYetCome : standing.state});
        // Only the step from NotYetCome counts, so going from LocalPreNotice to PreNotice is not
        // announced twice.
        if (*state == NActivityState::NotYetCome && isNotice) noticed.push_back({id, standing.state});
        if (isRunning && (!wasRunning || isOther)) started.push_back({id, standing.state});
        *state = standing.state;
        runStarts[id] = standing.start;
        // Has to come after both writes: it may send news, and if a listener rebuilds StateDict,
        // `state` no longer points to a valid entry.
        UpdateBundle(*event, standing.state);
    }
    // Sent only when all events are stored, so listeners see one consistent picture. Ends go
    // first, so a run that follows at once is closed before its successor starts.
    Announce<ActivityEnd>(ended);
    Announce<ActivityPreNoticing>(noticed);
    Announce<ActivityStart>(started);
    return false;
}

template <class T>
void NActivityLogic::Announce(const std::vector<Change>& changes) {
    for (const Change& change : changes) {
        const auto event = NTableManager::GetEventByID(change.eventId);
        if (!event) continue;
        // Copied before the first Send, so that the second does not read the row after listeners
        // have run.
        const std::string tag = event->Type;
        Send(ActivityStateUpdated::Create(event, change.state));
        Send(T::Create(tag));
    }
}

void NActivityLogic::UpdateBundle(const NTableEvent::Entry& event, NActivityState state) {
    if (event.ResName.empty()) return;
    const auto known = Known().BundleDict.Find(event.Id);
    // Art is wanted from the notice until the end of the run, or at any time if a feature has
    // asked for it by name.
    const bool isWanted = (state != NActivityState::NotYetCome && state != NActivityState::Expired) ||
                          Contains(Known().ManuallyLoadBundle, event.ResName);
    // Once the art has arrived it is not checked again, so its news goes out once until the tables
    // are rebuilt.
    if (!known || !isWanted || HasArrived(*known)) return;
    const NResourceStatus status = NResourceManagerEx::CheckAssetLatestStatus(event.ResName);
    // `status` keeps the answer from before the load. Until the art has arrived, *known stays as
    // it was and later ticks ask again.
    if (status == NResourceStatus::BundleUnuse) NResourceManagerEx::Instance().LoadBundle(event.ResName);
    if (!HasArrived(status)) return;
    *known = status;
    Send(ActivityBundleLoaded::Create(event.ResName, event.Type));
}

// --- Questions and news ---------------------------------------------------------------------------------------------

void NActivityLogic::OnQuestion(const RefreshActivityState& event) {
    const std::string& tag = event.activityTag;
    LogInfo("<Activity> RefreshActivityState {0} process start", tag);
    UpdateEverySecond();  // so that the answer fits what NActivityHelper tells
    NActivityState answer = NActivityState::NotYetCome;
    TableRow<NTableEvent> row;
    // A running event wins and ends the search; failing that, the first one in PreNotice holds
    // against later rows. With A in PreNotice, B Expired and C Running the answer is C; without C
    // it is A. If all are Expired, the answer stays NotYetCome with the last row.
    for (const int id : NActivityHelper::GetActivitiesWithTag(tag)) {
        const auto candidate = NTableManager::GetEventByID(id);
        const NActivityState state = checkActivityState(*candidate);
        LogInfo("<Activity> RefreshActivityState activityTag:{0} activityId:{1} state:{2}", tag, id, ToText(state));
        const bool isRunning = IsRunning(state);
        if (!isRunning && answer == NActivityState::PreNotice) continue;
        if (isRunning || state == NActivityState::PreNotice) answer = state;
        row = candidate;
        if (isRunning) break;  // it goes on to its end, although the next one is announced
    }
    LogInfo("<Activity> RefreshActivityState {0} process end", tag);
    LogInfo("<Activity> RefreshActivityState: Activity {0}, State {1}.", tag, ToText(answer));
    // Also called when no event carries the tag, with NotYetCome and an empty row.
    event.callback(answer, row);
}

void NActivityLogic::LoadManually(const std::string& bundleName) {
    auto& wanted = Known().ManuallyLoadBundle;
    // A name is listed once, but the news is sent at each request. The list outlives
    // InitActivityData, and UpdateBundle consults it on the next tick.
    if (!Contains(wanted, bundleName)) wanted.push_back(bundleName);
    Send<RefreshActivityBundleManually>();
}

// Those that already run, and for which the player has just become ready.
void NActivityLogic::AnnounceRunning(bool (*isWanted)(const NTableEvent::Entry& event, int value), int value) {
    // Collected first, as listeners may change StateDict. `isWanted` is a plain function pointer
    // and cannot capture, so the level or room id travels in `value`.
    std::vector<Change> ready;
    for (const auto& [id, state] : Known().StateDict) {
        const auto event = IsRunning(state) ? NTableManager::GetEventByID(id) : nullptr;
        if (event && isWanted(*event, value)) ready.push_back({id, state});
    }
    for (const Change& each : ready)
        if (const auto event = NTableManager::GetEventByID(each.eventId))
            Send(ActivityStateUpdated::Create(event, each.state));
}

void NActivityLogic::OnStoryEnd(const std::string& storyId) {
    const auto story = NTableManager::GetStoryByID(storyId);
    // For stories triggered by an event, TriggerPara holds the event's row as text: "305" gives
    // 305. Other triggers and text that is no number end here quietly.
    int eventId = 0;
    if (!story || story->Trigger != static_cast<int>(NStoryTriggerType::Event) ||
        !ParseNumber(story->TriggerPara, eventId))
        return;
    if (const auto event = NTableManager::GetEventByID(eventId))
        Send(EventBase::RefreshEventState::Create(event->Type));
}

void NActivityLogic::OnPopups(const PopEnterOrExitCondition& event) {
    static constexpr PopCondition arrivals[] = {PopCondition::logged_in, PopCondition::m3_pass, PopCondition::m3_fail,
                                                PopCondition::switch_room};
    if (!event.isEnter || !Contains(arrivals, event.condition)) return;
    // Walks StateDict itself, so CheckActivityResetStartStory must not add or remove entries.
    for (const auto& [id, state] : Known().StateDict)
        if (IsRunning(state)) NActivityHelper::CheckActivityResetStartStory(id);
    NEventHelper::Instance().CheckActivityResetStorys();
}
