#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "core/bus/Singleton.h"
#include "core/records/OrderedMap.h"
#include "core/time/DateTime.h"
#include "engine/base/Enum.h"
#include "tables/NTableManager.h"

// Where a timed event stands. "Local" is by the device's clock, while no server tells the time.
ENUM(NActivityState, NotExist, NotYetCome, PreNotice, Running, LocalPreNotice, LocalRunning, Expired)

// Which timed events run now, as the scheduler found it last.
class NActivityHelper : public SingletonNew<NActivityHelper> {
public:
    OrderedMap<int, NActivityState> StateDict;    // by row of the event table
    std::vector<std::string> ManuallyLoadBundle;  // bundles that features want whatever runs

    bool IsActivityRunning(int eventId) const;
    std::vector<int> CurrentActivities() const;                           // announced or running
    int GetRunningActivitiesWithTag(std::string_view activityTag) const;  // the first one in the table; -1: none
    // The stories with which running events begin and that were not told yet.
    std::vector<TableRow<NTableStory>> GetUntriggeredStoryForRunningActivity(int roomId) const;
    static bool IsActivityIdUnlock(int eventId);

    // The run that goes on at that date of the game day, else the next one. noDate: there is none.
    static constexpr DateTime noDate{3'155'378'975'999'999'999, DateTime::Kind::Utc};  // the end of the year 9999
    static DateTime GetNextStartDate(int eventId, const DateTime& date);
    static DateTime GetNextEndDate(int eventId, const DateTime& date);
    static int GetLoopActivityUniqueId(std::string_view activityTag);  // names the run by its first day: 20240229
};
