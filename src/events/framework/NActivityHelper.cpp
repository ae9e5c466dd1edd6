/*
 * Tells the rest of the game what timed events are doing, from two sources. Whether an event runs
 * or is announced is read from StateDict, which nothing here changes; dates and countdowns are
 * worked out by ActivityRun for a given moment. The two can differ for a while, when a run is over
 * by the clock but its state hasn't been updated. Questions by tag gather the rows of that tag and
 * ask each by id, since several rows can share one. Texts and stories build on these answers.
 */
#include "events/framework/NActivityHelper.h"

#include "core/time/NTimeUtils.h"
#include "engine/base/Log.h"
#include "events/explore/map/NMapExploreEventHelper.h"
#include "events/framework/NCalenderEvent.h"
#include "events/framework/NEventHelper.h"
#include "events/mini/beatlevel/NBeatLevelHelper.h"
#include "home/rooms/NOwnedHousesData.h"
#include "runtime/NGameRuntime.h"
#include "runtime/NPrivilegeManager.h"
#include "tables/ConfigTables.h"
#include "tables/MiniEventTables.h"
#include "tables/StoryTables.h"
#include "userdata/NUserData.h"
#include "userdata/framework/NCalenderData.h"
#include "userdata/queries/Events.h"
#include "userdata/queries/Stories.h"
#include "userdata/story/NStoryTriggerEventData.h"

// --- States ---------------------------------------------------------------------------------------------------------

static NActivityState StateOf(int eventId) { return NActivityHelper::Instance().StateDict.Get(eventId); }

static bool IsNoticed(NActivityState state) {
    return state == NActivityState::PreNotice || state == NActivityState::LocalPreNotice;
}

// The first row with that tag whose state is one of those; "": of any tag.
template <class Condition>
static TableRow<NTableEvent> FindEvent(std::string_view activityTag, Condition isWanted) {
    // Goes in the order of the table, so the first row wins when several fit. Unlike
    // GetActivitiesWithTag it doesn't ask IsWorkOrInherited.
    for (const auto& event : NTableManager::GetEvent().entries())
        if ((activityTag.empty() || event.Type == activityTag) && isWanted(StateOf(event.Id))) return event;
    return {};
}
static int IdOf(TableRow<NTableEvent> event) { return event ? event->Id : -1; }

bool NActivityHelper::IsActivityRunning(int eventId) {
    // The state alone isn't enough: an id that has no row in the table doesn't count as running,
    // so callers may use its row after this.
    return IsRunning(StateOf(eventId)) && NTableManager::GetEventByID(eventId);
}
bool NActivityHelper::IsActivityRunning(std::string_view activityTag) {
    return std::ranges::any_of(GetActivitiesWithTag(activityTag), [](int id) { return IsActivityRunning(id); });
}
bool NActivityHelper::IsActivityPreNoticing(std::string_view activityTag) {
    return std::ranges::any_of(GetActivitiesWithTag(activityTag), [](int id) { return IsNoticed(StateOf(id)); });
}
bool NActivityHelper::IsActivityActive(std::string_view activityTag) {
    // One and the same row must both run and be unlocked; a running locked row next to an unlocked
    // idle one doesn't count. Before the log-in nothing is active.
    return NGameRuntime::Instance()->HasLoggedIn() &&
           std::ranges::any_of(GetActivitiesWithTag(activityTag),
                               [](int id) { return IsActivityRunning(id) && IsActivityIdUnlock(id); });
}

bool NActivityHelper::IsActivityIdUnlock(int eventId) {
    const auto pass = NGameTableTools::GetFirstBattlePassEvent();
    const bool isPass = pass && pass->Id == eventId;
    // The privilege opens only the first battle pass event; any other id has to meet its own
    // unlock condition.
    return (isPass && NPrivilegeManager::HasPrivilege(NAccountPrivilege::OpenBattlePass)) ||
           NGameTableTools::IsEventUnlock(eventId);
}
bool NActivityHelper::IsActivityUnlock(std::string_view activityTag, std::string_view eventParam) {
    return std::ranges::any_of(GetActivitiesWithTag(activityTag, eventParam), IsActivityIdUnlock);
}

static bool IsBeatLevelSupported(const NTableEvent::Entry& event) {
    const auto row = NTableManager::GetBeatLevelByID(NGameTableTools::EventParamId(event));
    if (!row) return false;
    // The kind "newer" is decided by its own check, the others by the table tools. A parameter
    // that leads to no row is not supported.
    if (row->Type != "newer") return NGameTableTools::IsBeatLevelSupport(row->Type);
    return NBeatLevelHelper::IsBeatLevelNewerOpen();
}

bool NActivityHelper::IsActivitySupport(int eventId) {
    using namespace NGameTableTools;
    const auto event = NTableManager::GetEventByID(eventId);
    if (!event || !IsWorkOrInherited(event)) return false;
    const auto feature = NGameRuntime::Feature();
    const std::string_view tag = event->Type, param = event->EventParam;
    // These two need no feature switch, only a row that is in use.
    if (tag == EVENT_TYPE_HOUSE_RETURN || tag == EVENT_TYPE_BANK) return true;
    if (tag == EVENT_TYPE_BEAT_LEVEL) return IsBeatLevelSupported(*event);
    // The first matching tag picks its switch. Constant win comes last because it has one for each
    // kind, chosen by the parameter. An unlisted tag or parameter gives 0, so a new type stays
    // unsupported until it has a branch here.
    const int isOn = tag == EVENT_TYPE_TOURNAMENT                    ? feature->IsTournament
                     : tag == EVENT_TYPE_WEEKLY_CHALLENGE            ? feature->IsChallenge
                     : tag == EVENT_TYPE_WEEKEND_REWARD              ? feature->IsWeekendReward
                     : tag == EVENT_TYPE_MONOPOLY                    ? feature->IsMonopoly
                     : tag == EVENT_TYPE_BATTLE_PASS                 ? feature->IsBattlePassOpen
                     : tag == EVENT_TYPE_TOTAL_RECHARGE              ? feature->IsTotalRecharge
                     : tag != EVENT_TYPE_CONSTANT_WIN                ? 0
                     : param == "common" || param == "common_reskin" ? feature->IsConstantWin
                     : param == "newer"                              ? feature->ConstantWinNewer
                     : param == "reduce"                             ? feature->IsReduceConstantWin
                                                                     : 0;
    return isOn == 1;
}

std::vector<int> NActivityHelper::CurrentActivities() {
    std::vector<int> activities;
    for (const auto& [eventId, state] : Instance().StateDict)
        if (state == NActivityState::PreNotice || IsRunning(state)) activities.push_back(eventId);
    return activities;
}

std::vector<int> NActivityHelper::GetActivitiesWithTag(std::string_view activityTag, std::string_view eventParam) {
    std::vector<int> activities;
    // An empty parameter fits every row, and upper and lower case are treated alike. The ids keep
    // the order of the table, on which callers that take the first match depend.
    for (const auto& event : NTableManager::GetEvent().entries())
        if (event.Type == activityTag && (eventParam.empty() || ToLower(event.EventParam) == ToLower(eventParam)) &&
            NGameTableTools::IsWorkOrInherited(event))
            activities.push_back(event.Id);
    return activities;
}

int NActivityHelper::GetRunningActivities() { return IdOf(FindEvent("", IsRunning)); }
int NActivityHelper::GetRunningActivitiesWithTag(std::string_view activityTag) {
    return IdOf(FindEvent(activityTag, IsRunning));
}
int NActivityHelper::GetPreNoticingActivityWithTag(std::string_view activityTag) {
    return IdOf(FindEvent(activityTag, IsNoticed));
}
void NActivityHelper::GetActivitieStateWithTag(std::string_view activityTag, TableRow<NTableEvent>& cfg,
                                               NActivityState& state) {
    // Only running rows are looked for: if an event is merely announced, `cfg` is empty and the
    // state is NotExist.
    cfg = FindEvent(activityTag, IsRunning);
    state = cfg ? StateOf(cfg->Id) : NActivityState::NotExist;
}

// --- Dates ----------------------------------------------------------------------------------------------------------

static ActivityRun RunAt(int eventId, const DateTime& date) {
    const auto event = NTableManager::GetEventByID(eventId);
    // An unknown id gets an empty run at `date` itself, so asking for its start or its end gives
    // `date` back.
    return event ? ActivityRun::At(*event, date) : ActivityRun{date, date};
}
static DateTime Or(const DateTime& found, const DateTime& otherwise) {
    // The difference between the Next and the Current dates: where there is no run, Next passes on
    // noDate and Current gives the date that was asked about.
    return found == NActivityHelper::noDate ? otherwise : found;
}

DateTime NActivityHelper::GetNextStartDate(int eventId, const DateTime& date) { return RunAt(eventId, date).start; }
DateTime NActivityHelper::GetNextEndDate(int eventId, const DateTime& date) { return RunAt(eventId, date).end; }
DateTime NActivityHelper::GetCurrentStartDate(int eventId, const DateTime& date) {
    return Or(GetNextStartDate(eventId, date), date);
}
DateTime NActivityHelper::GetCurrentEndDate(int eventId, const DateTime& date) {
    return Or(GetNextEndDate(eventId, date), date);
}

DateTime NActivityHelper::GetActivityStartDate(std::string_view activityTag, const DateTime& date,
                                               std::string_view eventParam) {
    // No run starts later than noDate, so it serves as the upper bound and remains the answer if
    // the tag has no rows or none with a run.
    DateTime first = noDate;
    for (const int id : GetActivitiesWithTag(activityTag, eventParam))
        first = std::min(first, GetNextStartDate(id, date));
    return first;
}

std::vector<int> NActivityHelper::GetRunningActivitiesForGivenDate(const DateTime& date) {
    std::vector<int> activities;
    // Looks at midnight of that day, whatever the hour in `date`. An event from the 3rd to the 5th
    // is listed on the 3rd and the 4th, but not on the 5th. Events of the calendar are left out,
    // as their rows don't set their dates.
    for (const auto& event : NTableManager::GetEvent().entries())
        if (!ActivityRun::IsOfCalendar(event) && NGameTableTools::IsWorkOrInherited(event) &&
            ActivityRun::At(event, date.Date()).Covers(date.Date()))
            activities.push_back(event.Id);
    return activities;
}

int NActivityHelper::GetLoopActivityUniqueId(std::string_view activityTag, std::string_view eventParam) {
    // Another event of the same kind may have begun earlier, and end earlier.
    for (const int id : GetActivitiesWithTag(activityTag, eventParam))
        if (IsActivityRunning(id)) return GetLoopActivityUniqueId(id);
    // While nothing runs, the number is that of the earliest run found for the tag.
    return NTimeUtils::TimeToDateInt(GetActivityStartDate(activityTag, NTimeUtils::GetNormalRefreshTime(), eventParam));
}
int NActivityHelper::GetLoopActivityUniqueId(int eventId) {
    // A run is numbered by the day it starts, so its number holds as long as At finds the same
    // run, and the next start brings a new one.
    return NTimeUtils::TimeToDateInt(GetNextStartDate(eventId, NTimeUtils::GetNormalRefreshTime()));
}
DateTime NActivityHelper::GetLoopActivityStartDateByUniqueId(int id) {
    // Takes the number apart again: 20240315 gives the year 2024, then 315 / 100 = 3 for the month
    // and 15 for the day.
    return DateTime(id / 10'000, id % 10'000 / 100, id % 100, 0, 0, 0, DateTime::Kind::Utc);
}

// --- Countdowns -----------------------------------------------------------------------------------------------------

static int SecondsUntil(const DateTime& date, const DateTime& now) {
    // Whole seconds, rounded down: 1.9 seconds count as 1, and a date gone by as 0. The clamp is
    // done in long long before the cast, because the distance to a date like noDate wouldn't fit
    // an int.
    return static_cast<int>(std::clamp<long long>((date - now).ticks / TimeSpan::perSecond, 0, NActivityHelper::never));
}

int NActivityHelper::GetActivityEndCountdown(int eventId) {
    const auto event = NTableManager::GetEventByID(eventId);
    if (!event) return 0;
    if (ActivityRun::IsOfCalendar(*event)) {
        // Only a saved run counts here. A calendar event without one has 0 seconds left, even if
        // the calendar holds a later entry.
        const auto run = ActivityRun::Saved(eventId);
        if (!run) return 0;
        // Until the log-in the rest is taken from the saved end in stable time, and not from the
        // game day clock used below.
        if (!NGameRuntime::Instance()->HasLoggedIn())
            return std::max(run->stableEndTime - NTimeUtils::GetLocalStableTime(), 0);
    }
    const DateTime now = NTimeUtils::GetNormalRefreshTime();
    // The Current date matters: with no run left it is `now`, which makes 0, where noDate would
    // look like an event that hardly ever ends. The state isn't asked here, so for a repeating
    // event between two runs this counts to the end of the next one.
    return SecondsUntil(GetCurrentEndDate(eventId, now), now);
}

int NActivityHelper::GetActivityEndCountdown(std::string_view activityTag, std::string_view eventParam) {
    int countdown = 0;
    for (const int id : GetActivitiesWithTag(activityTag, eventParam)) {
        const int seconds = IsActivityRunning(id) ? GetActivityEndCountdown(id) : 0;
        if (seconds < 1) continue;
        if (countdown > 0) LogError(">>>>> 对活动类型为 {0}, 有多个不同 id 的活动在运行!", activityTag);
        // If several rows of the tag run, the last one in the table decides, after the error has
        // been logged.
        countdown = seconds;
    }
    return countdown;
}

static int StartCountdown(int eventId) {
    const auto event = NTableManager::GetEventByID(eventId);
    const NActivityState state = StateOf(eventId);
    // Only events that still wait for their start are counted; for any other state the answer is
    // 0.
    if (!event || (state != NActivityState::NotYetCome && state != NActivityState::PreNotice)) return 0;
    const DateTime now = NTimeUtils::GetNormalRefreshTime();
    // The announced entry goes first, so the countdown leads to the run the player was told about.
    // Without one, At supplies the start.
    const auto announced = ActivityRun::Announced(*event, now);
    const DateTime start = announced ? announced->DateStart() : NActivityHelper::GetNextStartDate(eventId, now);
    // No known start becomes `never`, which NextEvent passes over.
    return start == NActivityHelper::noDate ? NActivityHelper::never : SecondsUntil(start, now);
}

// The event of that tag that begins first.
static TableRow<NTableEvent> NextEvent(std::string_view activityTag, int& countdown) {
    int next = -1;
    // `never` is the bound to beat, so a row without a start isn't chosen and the id can stay -1.
    // Countdowns of 500, `never` and 300 end with 300; on a tie the earlier row stays.
    countdown = NActivityHelper::never;
    for (const int id : NActivityHelper::GetActivitiesWithTag(activityTag)) {
        const int seconds = StartCountdown(id);
        if (seconds >= countdown) continue;
        countdown = seconds;
        next = id;
    }
    return NTableManager::GetEventByID(next);
}

int NActivityHelper::GetActivityStartCountdown(std::string_view activityTag) {
    int countdown;
    NextEvent(activityTag, countdown);
    return countdown;
}

// --- Texts ----------------------------------------------------------------------------------------------------------

// From the first running event that has one.
template <class Column>
static std::string TextOfRunning(std::string_view activityTag, Column column, std::string_view eventParam = {}) {
    for (const int id : NActivityHelper::GetActivitiesWithTag(activityTag, eventParam)) {
        if (!NActivityHelper::IsActivityRunning(id)) continue;
        const std::string text = column(*NTableManager::GetEventByID(id));
        // A running event with an empty column doesn't end the search, so a later one of the same
        // tag can still supply the text.
        if (!text.empty()) return text;
    }
    return {};
}
template <class Column>
static std::string TextOfNext(std::string_view activityTag, Column column) {
    int countdown;
    const auto event = NextEvent(activityTag, countdown);
    // There may be no event to come; the text is then empty.
    return event ? column(*event) : "";
}

std::string NActivityHelper::GetActivityIcon(std::string_view activityTag, std::string_view eventParam) {
    return TextOfRunning(
        activityTag, [](const auto& event) { return event.Icon; }, eventParam);
}
std::string NActivityHelper::GetActivityTitle(std::string_view activityTag) {
    return TextOfRunning(activityTag, [](const auto& event) { return event.Title; });
}
std::string NActivityHelper::GetActivityDescription(std::string_view activityTag) {
    return TextOfRunning(activityTag, [](const auto& event) { return event.Desc; });
}
std::string NActivityHelper::GetActivityPreNoticeTitle(std::string_view activityTag) {
    return TextOfNext(activityTag, [](const auto& event) { return event.Title; });
}
std::string NActivityHelper::GetActivityPreNoticeIcon(std::string_view activityTag) {
    return TextOfNext(activityTag, [](const auto& event) { return event.IconPreNotice; });
}

// --- Stories --------------------------------------------------------------------------------------------------------

static TableRow<NTableStory> StartStory(int eventId) {
    return NGameTableTools::GetActivityStoryForStoryTiming(eventId, StoryTiming::Start);
}

bool NActivityHelper::IsActivityStartStoryPass(std::string_view activityTag) {
    const int id = GetRunningActivitiesWithTag(activityTag);
    // With no event running there is no story to wait for, so that counts as passed.
    return id == -1 || NEventHelper::IsEventStoryPass(id, StoryTiming::Start);
}

std::vector<TableRow<NTableStory>> NActivityHelper::GetUntriggeredStoryForRunningActivity(int roomId) {
    std::vector<TableRow<NTableStory>> stories;
    const auto user = NGameRuntime::UserData();
    // Before the states are set up, or while the room is locked, no story is offered.
    if (!Instance().IsInitialized || !user->ownedHouses().isRoomUnlocked(NTableManager::GetRoomByID(roomId)))
        return stories;
    for (const auto& [eventId, state] : Instance().StateDict) {
        const auto event = NTableManager::GetEventByID(eventId);
        if (!event || !IsRunning(state) || !IsActivityIdUnlock(eventId)) continue;
        const auto module = NEventHelper::Instance().Find(event->Type);
        // An event type may have no module; then there is nothing to settle and its story can go
        // ahead.
        if (module && module->IsEventSettling()) continue;  // first the last run comes to its end
        const auto story = StartStory(eventId);
        if (!story || user->StoryTriggerEventData().IsStoryTriggerPass(story->Id)) continue;
        // Map events need their own download besides the usual event files. Until all of it is
        // there the story is left out of this answer, but not marked, so a later call can still
        // offer it.
        const bool isMap = event->Type == NGameTableTools::EVENT_TYPE_MAPEXPLORE;
        if (NEventHelper::IsEventResReady(eventId) &&
            (!isMap || NMapExploreEventHelper::CheckMapExOtaDownloaded(event)))
            stories.push_back(story);
    }
    return stories;
}

void NActivityHelper::CheckActivityResetStartStory(int eventId) {
    const auto user = NGameRuntime::UserData();
    // The story stays null if there is no user or the event doesn't run, which also keeps the next
    // line from touching a missing user.
    const auto story = user && IsActivityRunning(eventId) ? StartStory(eventId) : nullptr;
    // The log is written only when CheckResetStoryTrigger says yes, not on each call.
    if (story && user->StoryTriggerEventData().CheckResetStoryTrigger(story->Id))
        LogInfo("NActivityLogic NBaseEventLogic CheckActivityResetStartStory eventId:{0} storyId:{1}", eventId,
                story->Id);
}
