#pragma once

#include <vector>

#include "events/framework/NActivityHelper.h"
#include "tables/NTableManager.h"

// The series of events for new players.
class NBeginnerEventHelper {
public:
    static bool isBeginnerEventFinished();  // or never comes
    static bool BeginnerEventsFinished();   // each of them has run to its end
    static bool Presents(int eventId);      // the path tells of that event, which runs: of all but the first one
    static bool IsRewardClaimed();          // the chest behind the last one

    // By its row of the series: Running, Expired or NotYetCome. One that is switched off, or has no module that begins
    // it, or no button, counts as over: the series goes past it.
    static NActivityState GetBeginnerEventState(int id);
    static bool IsSkipped(TableRow<NTableBeginnerEvent> row);
    static std::vector<TableRow<NTableBeginnerEvent>>
    ShownEvents();  // those that the path leads to: the first is told alone

    static int GetBeginnerDayNum();  // 1 until the first 05:00, local time, after the day on which the save was made
};
