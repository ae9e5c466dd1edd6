#include "events/framework/NActivityHelper.h"

#include "core/time/NTimeUtils.h"
#include "home/rooms/NOwnedHousesData.h"
#include "runtime/NGameRuntime.h"
#include "runtime/NPrivilegeManager.h"
#include "tables/EventTables.h"
#include "tables/StoryTables.h"
#include "userdata/NUserData.h"
#include "userdata/framework/NCalenderData.h"
#include "userdata/queries/Events.h"
#include "userdata/queries/Stories.h"
#include "userdata/story/NStoryTriggerEventData.h"

bool NActivityHelper::IsActivityRunning(int eventId) const {
    const NActivityState state = StateDict.Get(eventId);
    return state == NActivityState::Running || state == NActivityState::LocalRunning;
}

std::vector<int> NActivityHelper::CurrentActivities() const {
    std::vector<int> activities;
    for (const auto& [eventId, state] : StateDict)
        if (state == NActivityState::PreNotice || IsActivityRunning(eventId)) activities.push_back(eventId);
    return activities;
}

int NActivityHelper::GetRunningActivitiesWithTag(std::string_view activityTag) const {
    for (const auto& event : NTableManager::GetEvent().entries())
        if (event.Type == activityTag && IsActivityRunning(event.Id)) return event.Id;
    return -1;
}

std::vector<TableRow<NTableStory>> NActivityHelper::GetUntriggeredStoryForRunningActivity(int roomId) const {
    std::vector<TableRow<NTableStory>> stories;
    const auto user = NGameRuntime::UserData();
    if (!user->ownedHouses().isRoomUnlocked(NTableManager::GetRoomByID(roomId))) return stories;
    for (const auto& [eventId, state] : StateDict) {
        if (!IsActivityRunning(eventId) || !NTableManager::GetEventByID(eventId)) continue;
        const auto story = NGameTableTools::GetActivityStoryForStoryTiming(eventId, StoryTiming::Start);
        if (story && !user->StoryTriggerEventData().IsStoryTriggerPass(story->Id)) stories.push_back(story);
    }
    return stories;
}

bool NActivityHelper::IsActivityIdUnlock(int eventId) {
    const auto pass = NGameTableTools::GetFirstBattlePassEvent();
    const bool isPass = pass && pass->Id == eventId;
    return (isPass && NPrivilegeManager::HasPrivilege(NAccountPrivilege::OpenBattlePass)) ||
           NGameTableTools::IsEventUnlock(eventId);
}

namespace {

enum EventType { OneOff = 1, Weekly, Monthly, Yearly };

struct Run {
    DateTime start = NActivityHelper::noDate, end = NActivityHelper::noDate;
};

DateTime DayOf(int year, int month, int day) { return DateTime(year, month, day, 0, 0, 0, DateTime::Kind::Utc); }

// The run that begins in the week, month or year that lies `shift` after the one of that date.
Run RunOf(const NTableEvent::Entry& event, const DateTime& date, int shift) {
    const bool isShort = event.EndDay > event.StartDay;  // it ends before the next week or month begins
    if (event.EventType == Weekly) {
        const int monday = 7 * shift - NTimeUtils::GetDayFromMonday(date.DayOfWeek());
        const DateTime start = date.Date().AddDays(monday + event.StartDay - 1);
        return {start, start.AddDays(event.EndDay - event.StartDay + (isShort ? 0 : 7))};
    }
    if (event.EventType == Monthly) {  // as long in every month
        const int month = date.Year() * 12 + date.Month() - 1 + shift;
        const DateTime start = DayOf(month / 12, month % 12 + 1, event.StartDay);
        return {start, start.AddDays(event.EndDay - event.StartDay + (isShort ? 0 : 31))};
    }
    const int year = date.Year() + shift;
    const DateTime start = DayOf(year, event.StartMonth, event.StartDay);
    const DateTime end = DayOf(year, event.EndMonth, event.EndDay);
    return {start, end > start ? end : DayOf(year + 1, event.EndMonth, event.EndDay)};
}

Run RunAt(int eventId, const DateTime& date) {
    const auto event = NTableManager::GetEventByID(eventId);
    if (!event) return {date, date};
    if (event->EventType == OneOff) {
        const Run run{DayOf(event->StartYear, event->StartMonth, event->StartDay),
                      DayOf(event->EndYear, event->EndMonth, event->EndDay)};
        return run.end < date ? Run() : run;
    }
    if (event->EventType < OneOff || event->EventType > Yearly) {
        const auto entry = NGameRuntime::UserData()->calenderData().GetRunningEvent(eventId);
        return entry ? Run{entry->DateStartTime(), entry->DateEndTime()} : Run();
    }
    int shift = -1;
    while (RunOf(*event, date, shift).end <= date) ++shift;
    return RunOf(*event, date, shift);
}

}  // namespace

DateTime NActivityHelper::GetNextStartDate(int eventId, const DateTime& date) { return RunAt(eventId, date).start; }
DateTime NActivityHelper::GetNextEndDate(int eventId, const DateTime& date) { return RunAt(eventId, date).end; }

int NActivityHelper::GetLoopActivityUniqueId(std::string_view activityTag) {
    const DateTime now = NTimeUtils::GetNormalRefreshTime();
    DateTime first = noDate;
    for (const auto& event : NGameTableTools::GetEventsOfType(activityTag))
        first = std::min(first, GetNextStartDate(event->Id, now));
    return NTimeUtils::TimeToDateInt(first);
}
