#include "events/framework/NActivityHelper.h"

#include "tables/EventTables.h"

bool NActivityHelper::IsActivityRunning(int eventId) const {
    const NActivityState state = StateDict.Get(eventId);
    return state == NActivityState::Running || state == NActivityState::LocalRunning;
}

int NActivityHelper::GetRunningActivitiesWithTag(std::string_view activityTag) const {
    for (const auto& event : NTableManager::GetEvent().entries())
        if (event.Type == activityTag && IsActivityRunning(event.Id)) return event.Id;
    return -1;
}
