#include "events/framework/NActivityHelper.h"

#include "home/rooms/NOwnedHousesData.h"
#include "runtime/NGameRuntime.h"
#include "tables/EventTables.h"
#include "tables/StoryTables.h"
#include "userdata/NUserData.h"
#include "userdata/queries/Stories.h"

bool NActivityHelper::IsActivityRunning(int eventId) const {
    const NActivityState state = StateDict.Get(eventId);
    return state == NActivityState::Running || state == NActivityState::LocalRunning;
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
        if (story && !user->IsStoryPassed(story->Id)) stories.push_back(story);
    }
    return stories;
}
