#pragma once

#include <string_view>
#include <vector>

#include "core/OrderedMap.h"
#include "core/Singleton.h"
#include "engine/base/Enum.h"
#include "tables/NTableManager.h"

// Where a timed event stands. "Local" is by the device's clock, while no server tells the time.
ENUM(NActivityState, NotExist, NotYetCome, PreNotice, Running, LocalPreNotice, LocalRunning, Expired)

// Which timed events run now, as the scheduler found it last.
class NActivityHelper : public SingletonNew<NActivityHelper> {
public:
    OrderedMap<int, NActivityState> StateDict;  // by row of the event table

    bool IsActivityRunning(int eventId) const;
    int GetRunningActivitiesWithTag(std::string_view activityTag) const;  // the first one in the table; -1: none
    // The stories with which running events begin and that were not told yet.
    std::vector<TableRow<NTableStory>> GetUntriggeredStoryForRunningActivity(int roomId) const;
};
