/*
 * Answers questions about the series of events for new players from its table and the player's
 * saved progress, without changing either. Most answers rest on GetBeginnerEventState, which
 * places a row before, in or after its run. The first row is treated apart, as the path doesn't
 * show it. The day count decides elsewhere when a row is due.
 */
#include "events/mini/beginner/NBeginnerEventHelper.h"

#include <algorithm>

#include "core/time/NTimeUtils.h"
#include "engine/device/Settings.h"
#include "runtime/NGameRuntime.h"
#include "tables/EventTables.h"
#include "userdata/NUserData.h"
#include "userdata/mini/NBeginnerEventData.h"
#include "userdata/queries/Events.h"

static const NBeginnerEventData& Data() { return NGameRuntime::UserData()->beginnerEventData(); }

bool NBeginnerEventHelper::isBeginnerEventFinished() {
    return !NGameTableTools::IsSupportBeginnerEvent() || Data().Finished();
}

bool NBeginnerEventHelper::BeginnerEventsFinished() {
    return std::ranges::all_of(NTableManager::GetBeginnerEvent().entries(), [](const auto& row) {
        return GetBeginnerEventState(row.Id) == NActivityState::Expired;
    });
}

static bool IsFirst(int id) { return id == NTableManager::GetBeginnerEvent().entries().front().Id; }

bool NBeginnerEventHelper::Presents(int eventId) {
    // Two kinds of id are in play: the running id names the event itself, the current id its row
    // in the series.
    return Data().GetRunningEventId() == eventId && !IsFirst(Data().CurrentEventId());
}

bool NBeginnerEventHelper::IsRewardClaimed() { return Data().GotRewardId() > 0; }

NActivityState NBeginnerEventHelper::GetBeginnerEventState(int id) {
    // Asked first, so a row that is under way stays Running even if its event is switched off
    // meanwhile.
    if (Data().CurrentEventId() == id) return NActivityState::Running;
    const auto row = NTableManager::GetBeginnerEventByID(id);
    // An id without a row isn't skipped, so it counts as NotYetCome unless it is recorded as
    // finished.
    const bool isOver = Data().IsBeginnerEventFinished(id) || (row && IsSkipped(row));
    return isOver ? NActivityState::Expired : NActivityState::NotYetCome;
}

bool NBeginnerEventHelper::IsSkipped(TableRow<NTableBeginnerEvent> row) {
    const auto event = NTableManager::GetEventByID(row->EventId);
    return !event || !NActivityHelper::IsActivitySupport(event->Id);
}

std::vector<TableRow<NTableBeginnerEvent>> NBeginnerEventHelper::ShownEvents() {
    std::vector<TableRow<NTableBeginnerEvent>> shown;
    for (const auto& row : NTableManager::GetBeginnerEvent().entries())
        if (!IsFirst(row.Id) && (Data().IsBeginnerEventFinished(row.Id) || !IsSkipped(row))) shown.push_back(row);
    return shown;
}

int NBeginnerEventHelper::GetBeginnerDayNum() {
    const DateTime created = NTimeUtils::TimeStampToLocalTime(NGameRuntime::UserData()->localDataCreationTime());
    const DateTime now = NTimeUtils::TimeStampToLocalTime(NTimeUtils::GetLocalNowTime());
    // A save made on Monday at 10:00 is on day 1 until Tuesday 05:00, then on day 2, if no offset
    // is set.
    const int days = (NTimeUtils::ConvertRefreshKind(now) - created.Date()).Days();
    // The offset is added after the cut at 0, so it moves the day from the very first one.
    return std::max(days, 0) + 1 + Settings::GetInt(NTimeUtils::KEY_UTC_TIME_OFFSET_DAY);
}
