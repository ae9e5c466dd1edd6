/*
 * Decides which calendar events run, and records their begin and end in the saved calendar data.
 * OnTables stores the server's list, and Initialize starts work once both the list and the log-in
 * are there. From then on a timer ends expired runs and begins those that are due. The event types
 * in serverRunTypes are begun only through BeginRank, when a server's reply says they are open.
 * Later changes to the runs go through OnRunsChanged, which makes the scheduler look again.
 */
#include "events/framework/NCalenderLogic.h"

#include <algorithm>

#include "analytics/EventRecords.h"
#include "core/text/StringUtils.h"
#include "core/time/NTimerManager.h"
#include "engine/base/Contains.h"
#include "engine/base/Log.h"
#include "events/framework/ActivityEvents.h"
#include "events/framework/CalenderEvents.h"
#include "events/framework/NActivityHelper.h"
#include "events/mini/beginner/NBeginnerEventHelper.h"
#include "events/mini/beginner/NNewBeginnerEventHelper.h"
#include "events/teams/BrandRecords.h"
#include "events/tournaments/RankRecords.h"
#include "events/tournaments/TournamentEvents.h"
#include "network/NGameNetwork.h"
#include "runtime/GameEvents.h"
#include "runtime/LoginEvents.h"
#include "runtime/NGameRuntime.h"
#include "runtime/NPrivilegeManager.h"
#include "tables/ConfigTables.h"
#include "tables/TournamentTables.h"
#include "userdata/NUserData.h"
#include "userdata/UserDataEvents.h"
#include "userdata/framework/NCalenderData.h"
#include "userdata/mini/NBeginnerEventData.h"
#include "userdata/queries/Events.h"

DESCRIBE(NCalenderLogic) {}

// Of these the servers keep a rank list, which says when they run.
static constexpr const char* serverRunTypes[] = {
    NGameTableTools::EVENT_TYPE_TOURNAMENT, NGameTableTools::EVENT_TYPE_ELITE_TOURNAMENT,
    NGameTableTools::EVENT_TYPE_BRAND_TOURNAMENT, NGameTableTools::EVENT_TYPE_BRAND_TREASURE_CHEST};

static NCalenderData& Data() { return NGameRuntime::UserData()->calenderData(); }

static bool AreFirstDaysOver() {
    return NBeginnerEventHelper::isBeginnerEventFinished() && NNewBeginnerEventHelper::IsFinished();
}

// The list and the log-in may come in either order: both listeners end in Initialize, which waits
// for the other one.
void NCalenderLogic::registerEvents() {
    Listen(&NCalenderLogic::OnTables);
    Listen<LoginFinished>([this](const auto&) { Initialize(); });
    Listen<GameToHome>([this](const auto&) {
        if (!_initialized || !NBeginnerEventHelper::isBeginnerEventFinished()) return;
        const DateTime now = NTimeUtils::GetNormalRefreshTime();
        const TimeSpan passed = now - _lastTourmentRequestTime;
        // Events left out of the last request because of the first days are asked for as soon as
        // those days are over, without waiting for the two hours.
        const bool isFree = _heldBack && AreFirstDaysOver();
        // If the lists were last requested at 10:00, coming home at 11:30 on the same game day
        // asks nothing, while 12:00 does.
        if (isFree || now.Date() != _lastTourmentRequestTime.Date() || passed.TotalHours() >= 2) CheckRequestRank();
    });
    Listen<CalenderSilentEvent>([this](const auto& event) {
        event.isHide ? Data().AddSilentEvent(event.eventId) : Data().RemoveSilentEvent(event.eventId);
        OnRunsChanged();
    });
    Listen<CalenderSilentType>([this](const auto& event) {
        // An end time below 1 lifts the silence on this type instead of starting one.
        event.endTime < 1 ? Data().EndSilentType(event.type) : Data().BeginSilentType(event.type, event.endTime);
        OnRunsChanged();
    });
    Listen<CalenderEndBeginnerEvent>([this](const auto&) {
        // The ids are gathered first, so that no run is ended while the list of running events is
        // being walked. The save is then notified once for all of them.
        std::vector<int> ids;
        for (const CalenderEvent& run : Data().runningEvents())
            if (run.type == NCalenderData::BEGINNER_EVT_TYPE) ids.push_back(run.eventId);
        for (const int id : ids) Data().EndEvent(id);
        if (!ids.empty()) NGameRuntime::UserData()->NotifyDataChange();
        OnRunsChanged();
    });
    Listen(&NCalenderLogic::OnEventOpen);
    Listen<UserLoadRemote>([this](const auto& event) {  // whose runs the old save has kept to itself
        if (event.userChoice != NUserVersionMap::RecordMergeResult::UseServer || !_events) return;
        // The flags belong to the save that was just replaced. Once cleared, the next timer check
        // may begin these entries in the server's save.
        for (NCalenderEvent& entry : *_events) entry.triggered = false;
    });

    // Yields no value while no list has arrived, but an empty list when nothing matches, so the
    // one who asks can tell the two apart. The entries are copies.
    const auto entries = [this](auto isWanted) {
        std::optional<std::vector<NCalenderEvent>> found;
        if (_events) std::ranges::copy_if(*_events, std::back_inserter(found.emplace()), isWanted);
        return found;
    };
    Listen<CalenderQueryEvent>([entries](const auto& event) {
        event.callback(entries([&](const NCalenderEvent& entry) { return entry.eventId == event.eventId; }));
    });
    Listen<CalenderQueryEventType>([entries](const auto& event) {
        event.callback(entries([&](const NCalenderEvent& entry) { return entry.type == event.eventType; }));
    });

    _updateCallback =
        &NTimerManager::ScheduleTimedCallback(sceneObject(), 1, Bind(this, [this] { return ScheduleCheckEvents(); }));
    DEBUG_INFO("calender", Data().ToString());
}

// Finds nothing before initialization, as CheckUnknownEvent may still swap ids. The result points
// into the list, so do not keep it beyond the moment: a new table replaces the list.
Found<const NCalenderEvent> NCalenderLogic::GetCalenderEventById(int eventId) const {
    if (!_events || !_initialized) return {};
    const auto entry = std::ranges::find(*_events, eventId, &NCalenderEvent::eventId);
    return entry == _events->end() ? nullptr : &*entry;
}

// Gives entries of this type that are within their dates another chance after they were used up.
// Nothing begins here; the next check does that and applies all its conditions again.
void NCalenderLogic::TryAgain(std::string_view activityTag) {
    if (!_events || !_initialized) return;
    const DateTime now = NTimeUtils::GetNormalRefreshTime();
    for (NCalenderEvent& entry : *_events) {
        const auto event = NTableManager::GetEventByID(entry.eventId);
        if (event && event->Type == activityTag && entry.DateStart() <= now && now < entry.DateEnd())
            entry.triggered = false;
    }
}

// --- The list -------------------------------------------------------------------------------------------------------

bool NCalenderLogic::isEventLineEnable() {
    return NGameRuntime::Feature()->IsEventLine == 1 ||
           NPrivilegeManager::HasPrivilege(NAccountPrivilege::OpenBattlePass);
}

// 20240229 as seconds of the game day. False when there is no such day.
static bool ReadDay(const JsonNode& json, int& seconds) {
    // The later position is filled first so that the earlier one does not shift: 20240229 becomes
    // 202402-29 and then 2024-02-29.
    std::string text = NumberText(json.Integer());
    DateTime day;
    if (text.size() != 8 || !DateTime::Parse(text.insert(6, "-").insert(4, "-"), day)) return false;
    const long long total = NTimeUtils::TotalSeconds(day);
    seconds = static_cast<int>(total);
    // A day whose seconds do not fit the int field, such as 20380120, comes out changed by the
    // cast and is refused.
    return total == seconds;
}

// On false the entry may be partly filled and must be dropped. The end is exclusive, so an entry
// that ends on its start day would have no time to run and is refused.
static bool ReadEntry(const JsonNode& json, NCalenderEvent& entry) {
    entry.eventId = json["event"].Integer();
    entry.type = json["type"].Integer();
    if (entry.eventId < 1 || !ReadDay(json["start"], entry.start) || !ReadDay(json["end"], entry.end) ||
        entry.end <= entry.start)
        return false;
    const auto pass = NGameTableTools::GetFirstBattlePassEvent();
    if (pass && pass->Id == entry.eventId && NPrivilegeManager::HasPrivilege(NAccountPrivilege::OpenBattlePass)) {
        const int today = NTimeUtils::UtcDateTimeToTimeStamp(NTimeUtils::GetNormalRefreshTime().Date());
        // Moves the whole run to begin today and keeps its length. With start 100, end 130 and
        // today 110, the end becomes 140 and the start 110. The end has to be moved first, as it
        // needs the old start.
        entry.end += today - entry.start;
        entry.start = today;
    }
    return true;
}

void NCalenderLogic::OnTables(const DyncTableGot& event) {
    // Even an empty list counts as received. Without a calendar table, or with the event line
    // switched off, Initialize can still go ahead and the rank lists are requested.
    _events.emplace();
    const JsonNode& entries = event.tables["calendar_client"];
    if (!entries.IsArray())
        LogWarning("no calender table in dync table!");
    else if (isEventLineEnable())
        for (const JsonNode& json : entries) {
            NCalenderEvent entry;
            if (ReadEntry(json, entry))
                _events->push_back(entry);
            else
                LogError("[Calender] an entry that cannot be read is left out: {0}", json.Print());
        }
    Initialize();
}

// Runs once. The flag is set first because CheckEvents begins nothing without it, and unknown ids
// are replaced before any entry can begin. CalenderInitialized goes out after the runs have been
// brought up to date, so its listeners judge their events by the current state.
void NCalenderLogic::Initialize() {
    if (!_events || _initialized || !NGameRuntime::Instance()->HasLoggedIn()) return;
    _initialized = true;
    CheckUnknownEvent();
    CheckEvents();
    CheckRequestRank();
    Data().RemoveUnSupportedEvent();
    Send<CalenderInitialized>();
    DEBUG_INFO("calender", Data().ToString());
    DEBUG_INFO("beginner", NGameRuntime::UserData()->beginnerEventData().ToString());
    LogInfo("Calender initialized!");
}

// Replaces events missing from the table with the default event of their timeline, or drops them
// when there is no default. Timelines count from 1 and the defaults from 0, so type 3 takes index
// 2.
void NCalenderLogic::CheckUnknownEvent() {
    std::vector<NCalenderEvent> all = std::exchange(*_events, {});
    for (NCalenderEvent& entry : all) {
        if (!NTableManager::GetEventByID(entry.eventId)) {
            const int other = NGameRuntime::GameConfig()->GetDefaultEventIdByIndex(entry.type - 1);
            // The default must not run twice in succession: if the unknown entry ends on 10 May
            // and the default starts on 11 May, the entry is dropped.
            const bool isBeside = std::ranges::any_of(all, [&](const NCalenderEvent& neighbour) {
                return neighbour.eventId == other && (neighbour.DateStart() == entry.DateEnd().AddDays(1) ||
                                                      neighbour.DateEnd() == entry.DateStart().AddDays(-1));
            });
            if (other < 1 || isBeside) continue;
            LogWarning("[Calender] event {0} <{1}->{2}> replace to event {3}", entry.eventId, entry.start, entry.end,
                       other);
            // This also changes the entry in the list being compared, so a later unknown entry
            // sees the default standing here and is not turned into the same event right beside
            // it.
            entry.eventId = other;
        }
        _events->push_back(entry);
    }
}

// --- Runs -----------------------------------------------------------------------------------------------------------

bool NCalenderLogic::ScheduleCheckEvents() {
    if (CheckEvents()) OnRunsChanged();
    return false;
}

bool NCalenderLogic::EndExpired() {
    static constexpr int newBeginnerEvent = 10'001;
    // The runs have already been ended in the save; the returned list only serves the reports
    // below.
    const auto ended = Data().EndExpiredEvents();
    for (const CalenderEvent& run : ended) {
        LogInfo("[CALENDER] end event: {0}", run.eventId);
        if (run.eventId == newBeginnerEvent)
            Send(NGB_NewerOver::Create(NTimeUtils::GetServerUTCTime().ToText() + " UTC"));
    }
    return !ended.empty();
}

bool NCalenderLogic::CheckEvents() {
    // Ending comes first, so a run that expires now frees its type and timeline for a successor in
    // the same pass.
    bool hasChanged = EndExpired();
    if (!_initialized) return hasChanged;
    // Who hears that a run begins may bring a new list.
    for (size_t i = 0; i < _events->size(); ++i) hasChanged |= TryBegin((*_events)[i]);
    return hasChanged;
}

// One that clashes with the events of the first days waits for their end.
static bool IsHeldBack(const NTableEvent::Entry& event) { return event.BeginnerEventClash == 1 && !AreFirstDaysOver(); }

// Refusals come in two kinds. Outside its dates, or while the event is locked, held back or not
// usable, the entry stays untouched and is tried again at the next check. Past that point it has
// used its one chance, whatever the outcome.
bool NCalenderLogic::TryBegin(NCalenderEvent& entry) {
    const DateTime now = NTimeUtils::GetNormalRefreshTime();
    if (entry.triggered || now < entry.DateStart() || now >= entry.DateEnd()) return false;
    const auto event = NTableManager::GetEventByID(entry.eventId);
    if (!event || !NGameTableTools::IsWorkOrInherited(event) || IsHeldBack(*event) ||
        !NActivityHelper::IsActivityIdUnlock(entry.eventId))
        return false;
    entry.triggered = true;
    // With a least time of 3600 and 1800 seconds left, the event is skipped for good, not just
    // delayed.
    const bool isTooLate = (entry.DateEnd() - now).TotalSeconds() < NGameRuntime::GameConfig()->EventLeastTime;
    // RunEvent changes the save, so it stands last, after all the tests that could refuse the run.
    if (isTooLate || Data().IsEventRunning(event->Type) || (entry.type > 0 && Data().IsTimelineRunning(entry.type)) ||
        Contains(serverRunTypes, event->Type) || !Data().RunEvent(entry))
        return false;
    LogInfo("[CALENDER] begin event: {0}", entry.eventId);
    // Do not use the entry after this call: a listener may bring a new list, and the reference
    // would then point to nothing.
    Send(CalenderTriggerEvent::Create(entry.eventId, entry.type));
    return true;
}

// The scheduler must not take for running what has ended: its next run would be opened.
void NCalenderLogic::OnRunsChanged() {
    Send<ForceUpdateActivityState>();
    DEBUG_INFO("calender", Data().ToString());
}

void NCalenderLogic::OnEventOpen(const EventOpen& event) {
    // EventOpen arrives again with each refresh of an open event; a report is sent only when the
    // calendar data hands out a run for the tag.
    if (const auto run = Data().TrySendBiOfTag(event.evtTag))
        Send(NGB_ActivityStatus::Create(run->eventId, run->startTime, run->endTime));
}

// --- Rank lists of the servers --------------------------------------------------------------------------------------

void NCalenderLogic::CheckRequestRank() {
    for (const char* type : serverRunTypes) RequestServerTourment(type);
    // Remembered for the return to the home screen, where the end of the first days then triggers
    // a new request.
    _heldBack = !AreFirstDaysOver();
}

void NCalenderLogic::RequestServerTourment(const std::string& type) {
    if (Data().IsEventRunning(type)) return;
    const auto events = NGameTableTools::GetEventsOfType(type);
    if (events.empty()) return;
    // Shared by all requests of this round, because the replies come after this method has
    // returned and in no fixed order. The first one that really begins a run shuts out the others.
    const auto isOpen = std::make_shared<bool>(false);  // only one of a kind begins
    for (const auto& event : events)
        if (event->EventType == 0 && !IsHeldBack(*event)) RequestRank(event, isOpen);
    _lastTourmentRequestTime = NTimeUtils::GetNormalRefreshTime();
}

// "": there is none.
static std::string RankOf(TableRow<NTableEvent> event) {
    int id = NGameTableTools::EventParamId(event);
    if (event->Type == NGameTableTools::EVENT_TYPE_TOURNAMENT) {
        id = -1;  // by the player's division
        // The callback writes to a local variable, so it has to be answered during Send. If nobody
        // answers, the id stays -1.
        NEventManager::Instance()->Send(TournamentGetDivisionTourId::Create(event, [&](int found) { id = found; }));
    } else if (event->Type == NGameTableTools::EVENT_TYPE_BRAND_TOURNAMENT) {
        const auto tour = NTableManager::GetBrandTournamentByID(id);
        return tour ? tour->RankId : "";
    } else {
        // Here the parameter names a pass row, whose TournamentId in turn leads to the tournament
        // that holds the rank id.
        const auto elite = NTableManager::GetAllPassTournamentByID(id);
        id = elite ? elite->TournamentId : -1;
    }
    const auto tournament = NTableManager::GetTournamentByID(id);
    return tournament && !GameUtils::IsConfigStringNull(tournament->RankId) ? tournament->RankId : "";
}

// Asks the server whether the event is open and leaves the rest to BeginRank. A failed or closed
// reply changes nothing, so the event stays available for the next round of requests.
void NCalenderLogic::RequestRank(TableRow<NTableEvent> event, std::shared_ptr<bool> isOpen) {
    const int id = event->Id;
    if (event->Type == NGameTableTools::EVENT_TYPE_BRAND_TREASURE_CHEST) {
        const auto onInfo = [this, id, isOpen](bool ok, const NBrandActivityListInfo& reply) {
            if (!ok || !reply.Success()) return;
            // The reply is a list, so the event is looked up by its id. It also needs a period,
            // which is kept with the run.
            const auto info = std::ranges::find(reply.info, id, &NBrandActivityInfo::id);
            if (info != reply.info.end() && info->open && !info->period.empty())
                BeginRank(id, info->start_time, info->stop_time, info->period, isOpen);
        };
        return NGameNetwork::Instance()->GetGuildActivityInfo({id}, Bind(this, onInfo));
    }
    const std::string rank = RankOf(event);
    if (rank.empty()) return;
    const auto onInfo = [this, id, isOpen](bool ok, const NJson::RankInfo& info) {
        if (ok && info.open) BeginRank(id, info.openTime, info.stopTime, "", isOpen);
    };
    NGameNetwork::Instance()->GetRankInfo(rank, Bind(this, onInfo));
}

void NCalenderLogic::BeginRank(int eventId, long long openTime, long long stopTime, const std::string& period,
                               const std::shared_ptr<bool>& isOpen) {
    // The server's times are turned into those of the game day, which starts at the refresh hour.
    // If that hour were 8, an opening at 08:00 UTC would become 00:00.
    const int dayStart = NTimeUtils::REFRESH_HOUR_UTC * 3600;
    NCalenderEvent entry{.eventId = eventId,
                         .start = static_cast<int>(openTime - dayStart),
                         .end = static_cast<int>(stopTime - dayStart)};
    if (!period.empty()) entry.period = period;
    const double left = (entry.DateEnd() - NTimeUtils::GetNormalRefreshTime()).TotalSeconds();
    // The flag is set only after RunEvent has accepted the run, so a refusal leaves the place free
    // for another reply of the same round.
    if (*isOpen || left < NGameRuntime::GameConfig()->EventLeastTime || !Data().RunEvent(entry)) return;
    *isOpen = true;
    LogInfo("[CALENDER] begin event: {0}", eventId);
    // These runs belong to no timeline, hence the 0.
    Send(CalenderTriggerEvent::Create(eventId, 0));
    OnRunsChanged();
}
