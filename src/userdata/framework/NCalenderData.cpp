/*
 * Keeps the list of calendar events that run for the player, from RunEvent or RunBeginnerEvent
 * until their end. Each entry stores its end on two clocks, so that EndExpiredEvents can work with
 * or without a login. Silence is kept in two places: the lists by id and by type decide about
 * events that are yet to start, and a flag in each entry covers those that run. The lookups return
 * entries of the list itself, and TrySendBiOfTag hands out each visible start once.
 */
#include "userdata/framework/NCalenderData.h"

#include "core/text/TimeTextUtils.h"
#include "core/time/NTimeUtils.h"
#include "engine/base/Log.h"
#include "runtime/NGameRuntime.h"
#include "tables/EventTables.h"
#include "userdata/NUserData.h"

DateTime CalenderEvent::DateStartTime() const { return NTimeUtils::TimeStampToUtcDateTime(startTime); }
DateTime CalenderEvent::DateEndTime() const { return NTimeUtils::TimeStampToUtcDateTime(endTime); }

JsonNode CalenderEvent::ToJson() const {
    JsonNode json = JsonNode::Object();
    json.Add("event", eventId);
    json.Add("type", type);
    json.Add("start", startTime);
    json.Add("end", endTime);
    json.Add("stableEnd", stableEndTime);
    json.Add("silent", silent);
    json.Add("bisent", bisent);
    if (period) json.Add("period", *period);
    return json;
}

// Old saves hold dates, such as 20240229.
static int ReadDate(long long number) {
    // Anything of up to eight digits is taken for a yyyymmdd date: 20240229 is converted, while
    // 1700000000 is a timestamp already and passes unchanged.
    constexpr int lastDate = 99999999;
    return number > lastDate ? number : NTimeUtils::UtcDateTimeToTimeStamp(GameUtils::ConvertStampToDateTime(number));
}

bool CalenderEvent::FromJson(const JsonNode& json) {
    eventId = json["event"].Integer();
    type = json["type"].Integer();
    startTime = ReadDate(json["start"].Integer());
    endTime = ReadDate(json["end"].Integer());
    stableEndTime = json["stableEnd"].Integer();
    silent = json["silent"].Bool();
    // An entry saved without this field counts as reported, so its start is not sent to analytics
    // after loading.
    bisent = json["bisent"].Bool(true);
    // Keeps a missing period apart from an empty one, as ToJson writes the field only when there
    // is a value.
    period = json.Has("period") ? std::optional(json["period"].Text()) : std::nullopt;
    // Type, silent, bisent and period may be missing; without the id or one of the three times the
    // entry is refused, though its fields have been filled by then.
    return json.IsObject() && json.Has("event") && json.Has("start") && json.Has("end") && json.Has("stableEnd");
}

DESCRIBE(NCalenderData) {
    SAVED(_runningCalenderEvents);
    SAVED(_silentEvents);
    SAVED(_silentTypes);
}

// The clock on which startTime and endTime are measured. It must not be mixed with local stable
// time, which belongs to stableEndTime.
static int Now() { return NTimeUtils::UtcDateTimeToTimeStamp(NTimeUtils::GetNormalRefreshTime()); }

// The first event for which the condition holds.
template <class Condition>
static Found<const CalenderEvent> Find(const std::vector<CalenderEvent>& events, Condition condition) {
    // The result points into the vector itself. Starting or ending an event can move the entries,
    // so it must not be kept across such a call.
    const auto found = std::find_if(events.begin(), events.end(), condition);
    return found == events.end() ? nullptr : &*found;
}

static bool IsOfType(const CalenderEvent& event, std::string_view activityType) {
    // An event whose row is gone from the table has no type and so matches none.
    const auto row = NTableManager::GetEventByID(event.eventId);
    return row && row->Type == activityType;
}

Found<const CalenderEvent> NCalenderData::GetRunningEvent(int eventId) const {
    return Find(_runningCalenderEvents, [&](const auto& event) { return event.eventId == eventId; });
}

Found<const CalenderEvent> NCalenderData::GetRunningEventByEventParam(std::string_view activityType,
                                                                      std::string_view eventParam) const {
    // IsOfType comes first because it proves that the table has the row; only then may EventParam
    // be read from it.
    return Find(_runningCalenderEvents, [&](const auto& event) {
        return IsOfType(event, activityType) &&
               (eventParam.empty() || NTableManager::GetEventByID(event.eventId)->EventParam == eventParam);
    });
}

bool NCalenderData::IsEventRunning(std::string_view activityType) const {
    return static_cast<bool>(GetRunningEventByEventParam(activityType, ""));
}

bool NCalenderData::IsEventRunning(int eventId, bool includeSilent) const {
    return static_cast<bool>(Find(_runningCalenderEvents, [&](const auto& event) {
        return event.eventId == eventId && (includeSilent || !event.silent);
    }));
}

bool NCalenderData::IsTimelineRunning(int type) const {
    // Type 0 means no timeline, so it is refused even though events of type 0 may be running.
    if (type == 0 || !Find(_runningCalenderEvents, [&](const auto& event) { return event.type == type; })) return false;
    LogInfo("[CalendarData] Timeline {0} Is Running!", type);
    return true;
}

bool NCalenderData::RunEvent(const NCalenderEvent& event) {
    // Only a visible run blocks a new one. A silent run of the same id does not, so an id can be
    // in the list twice.
    if (IsEventRunning(event.eventId, false)) return false;
    // The stable end is the local stable time plus the time left on the calendar clock. If Now()
    // is 1000, the event ends at 4600 and the local clock shows 50000, stableEndTime becomes
    // 53600.
    _runningCalenderEvents.push_back({.eventId = event.eventId,
                                      .type = event.type,
                                      .startTime = event.start,
                                      .endTime = event.end,
                                      .stableEndTime = NTimeUtils::GetLocalStableTime() + (event.end - Now()),
                                      .silent = IsEventSilent(event),
                                      .period = event.period});
    _userData.RecoveredEvent();  // the player's other devices find out by themselves
    return true;
}

bool NCalenderData::RunBeginnerEvent(int eventId, int duration) {
    if (IsEventRunning(eventId, false)) return false;
    // The silence lists are not asked here: a beginner event starts visible. It also starts
    // unreported, since bisent is false by default.
    _runningCalenderEvents.push_back({.eventId = eventId,
                                      .type = BEGINNER_EVT_TYPE,
                                      .startTime = Now(),
                                      .endTime = Now() + duration,
                                      .stableEndTime = NTimeUtils::GetLocalStableTime() + duration});
    NotifyDataChange();
    return true;
}

std::vector<CalenderEvent> NCalenderData::EndExpiredEvents() {
    const bool isOnline = NGameRuntime::Instance()->HasLoggedIn();
    // Online the calendar clock is compared with endTime, offline the local stable clock with
    // stableEndTime. The choice here and the one in the loop must agree.
    const int now = isOnline ? Now() : NTimeUtils::GetLocalStableTime();
    std::vector<CalenderEvent> expired;
    // Going backwards, an erase moves only entries that were already looked at, so none is
    // skipped.
    for (int i = static_cast<int>(_runningCalenderEvents.size()) - 1; i >= 0; --i) {
        const CalenderEvent& event = _runningCalenderEvents[i];
        if ((isOnline ? event.endTime : event.stableEndTime) > now) continue;
        // The copy must be made before the erase, as event refers to the entry in the vector.
        expired.push_back(event);
        _runningCalenderEvents.erase(_runningCalenderEvents.begin() + i);
    }
    if (!expired.empty()) _userData.RecoveredEvent();
    return expired;
}

bool NCalenderData::EndEvent(int eventId) {
    // Searches from the back, so that of two runs with the same id the later one ends.
    const auto last = std::find_if(_runningCalenderEvents.rbegin(), _runningCalenderEvents.rend(),
                                   [&](const auto& event) { return event.eventId == eventId; });
    if (last == _runningCalenderEvents.rend()) return false;
    // The base of a reverse iterator lies one place behind its element. Stepping on first makes
    // base() point to the element found: for the last of three, index 2 and not the end.
    _runningCalenderEvents.erase(std::next(last).base());
    return true;
}

void NCalenderData::RemoveUnSupportedEvent() {
    std::erase_if(_runningCalenderEvents,
                  [](const auto& event) { return !NTableManager::GetEventByID(event.eventId); });
}

// --- Silence -------------------------------------------------------------------------------------------------------

bool NCalenderData::IsEventSilent(const NCalenderEvent& event) const {
    // Silence by type runs out by itself when its time comes; silence by id lasts until
    // RemoveSilentEvent.
    return Contains(_silentEvents, event.eventId) || NTimeUtils::StableServerTime() < _silentTypes.Get(event.type);
}

template <class Condition>
void NCalenderData::Silence(Condition condition) {
    // The flag is only ever raised here, so an entry silent for another reason stays so. The save
    // is marked even if nothing matched, because the callers have changed their lists before.
    for (CalenderEvent& event : _runningCalenderEvents) event.silent |= condition(event);
    NotifyDataChange();
}

void NCalenderData::AddSilentEvent(int eventId) {
    if (AddOnce(_silentEvents, eventId)) Silence([&](const auto& event) { return event.eventId == eventId; });
}

void NCalenderData::RemoveSilentEvent(int eventId) {
    if (std::erase(_silentEvents, eventId)) NotifyDataChange();
}

void NCalenderData::BeginSilentType(int type, int endTime) {
    // A silence can be extended but not shortened: if it lasts until 500, a call with 300 leaves
    // 500 and one with 800 makes it 800. With none yet, endTime itself is the fallback.
    _silentTypes.Set(type, std::max(_silentTypes.Get(type, endTime), endTime));
    Silence([&](const auto& event) { return event.type == type; });
}

void NCalenderData::EndSilentType(int type) {
    if (_silentTypes.Remove(type)) NotifyDataChange();
}

Found<const CalenderEvent> NCalenderData::TrySendBiOfTag(std::string_view activityType) {
    for (CalenderEvent& event : _runningCalenderEvents) {
        // Silent events are passed over without being marked as reported.
        if (event.silent || event.bisent || !IsOfType(event, activityType)) continue;
        // Marked before it is handed out, so the next call goes on to another event of the type.
        // One call gives at most one.
        Store(event.bisent, true);
        return &event;
    }
    return {};
}

std::string NCalenderData::ToString() const {
    std::string text = Format("(\nnormalTime: {0} \n", NTimeUtils::GetNormalRefreshTime().ToText());
    for (const CalenderEvent& event : _runningCalenderEvents)
        text += Format("<{0}> end time: {1} -> {2} stable: {3} (silent:{4})\n", event.eventId,
                       event.DateStartTime().ToText(), event.DateEndTime().ToText(),
                       NTimeUtils::TimeStampToLocalTime(event.stableEndTime).ToText(), event.silent);
    return text + ")";
}
