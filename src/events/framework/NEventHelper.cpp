#include "events/framework/NEventHelper.h"

#include <algorithm>

#include "home/rooms/NOwnedHousesData.h"
#include "resources/NResourceManagerEx.h"
#include "runtime/NGameRuntime.h"
#include "tables/EventTables.h"
#include "tables/StoryTables.h"
#include "userdata/NUserData.h"
#include "userdata/queries/Stories.h"
#include "userdata/story/NStoryTriggerEventData.h"

void NEventHelper::RegisterEventHandle(Ref<IEventHandle> handle) {
    const std::string tag = handle->ActivityTag();
    if (tag.empty()) return LogError("<NEventHelper> an event without a tag cannot be registered");
    handles.Add(tag, handle);
}

bool NEventHelper::IsEventRunning(int eventId) const {
    return std::any_of(handles.begin(), handles.end(), [&](const auto& entry) {
        const auto& handle = entry.second;
        return handle && handle->CurrentEventId() == eventId && handle->IsEventRunning();
    });
}

bool NEventHelper::IsEventInherited(int eventId) const {
    const int number = eventId >= 100'000 ? eventId - 100'000 : eventId;  // those of beginners have 100000 on top
    return number >= 100 && number < 300 && IsEventRunning(eventId);
}

void NEventHelper::ResetAllEventStory(int eventId) {
    const auto user = NGameRuntime::UserData();
    if (!user) return;
    for (const auto& story : NGameTableTools::GetAllActivityStoryForStoryTiming(eventId))
        user->StoryTriggerEventData().ResetStory(story->Id);
}

std::vector<StoryTimingData> NEventHelper::GetInitTaskEventEnterHomeStoryTimingDataList() {
    std::vector<StoryTimingData> timings;
    for (const auto& logic : NGameRuntime::Instance()->sceneObject().GetComponentsInChildren<NLogicBase>(true)) {
        const auto* event = dynamic_cast<const IEventHandle*>(logic.Get());
        const auto timing = event ? event->GetTriggerStoryTiming(true) : std::nullopt;
        if (timing && NTableManager::GetEventByID(timing->EventId)) timings.push_back(*timing);
    }
    return timings;
}

bool NEventHelper::IsOtaDownloadedOrReady(std::string_view bundleName, bool checkReady) {
    if (bundleName.empty()) return false;
    const auto status = NResourceManagerEx::CheckAssetState(bundleName);
    return status == NResourceStatus::BundleReady || status == NResourceStatus::None ||
           (!checkReady && status == NResourceStatus::BundleUnuse);
}

std::vector<TableRow<NTableStory>> NEventHelper::GetUntriggeredStoryForEventHandle(int roomId, bool isEnterHome,
                                                                                   std::string_view activityTag,
                                                                                   bool ignoreRes) const {
    std::vector<TableRow<NTableStory>> stories;
    if (!NGameRuntime::UserData()->ownedHouses().isRoomUnlocked(NTableManager::GetRoomByID(roomId))) return stories;
    for (const auto& [tag, handle] : handles) {
        if (!handle || (!activityTag.empty() && activityTag != tag)) continue;
        const auto timing = handle->GetTriggerStoryTiming(isEnterHome);
        const auto event = timing ? NTableManager::GetEventByID(timing->EventId) : nullptr;
        if (!event) continue;
        const bool needsArt = timing->CheckResState && !event->ResName.empty();
        if (needsArt && !ignoreRes && !IsOtaDownloadedOrReady(event->ResName, true)) continue;
        const auto story = NGameTableTools::GetActivityStoryForStoryTiming(timing->EventId, timing->Timing);
        if (story) stories.push_back(story);
    }
    return stories;
}
