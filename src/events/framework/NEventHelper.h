#pragma once

#include <string_view>
#include <vector>

#include "core/bus/Singleton.h"
#include "core/records/OrderedMap.h"
#include "events/framework/IEventHandle.h"
#include "tables/NTableManager.h"

// The timed events whose modules have registered, and what concerns all of them.
class NEventHelper : public SingletonNew<NEventHelper> {
public:
    void RegisterEventHandle(Ref<IEventHandle> handle);  // the first one of a tag stays

    bool IsEventRunning(int eventId) const;
    // It goes on to its end although its row is no longer in force.
    bool IsEventInherited(int eventId) const;

    // The stories that events want to tell in that room. `activityTag`: only of that event. `ignoreRes`: also of those
    // whose art is not there yet.
    std::vector<TableRow<NTableStory>> GetUntriggeredStoryForEventHandle(int roomId, bool isEnterHome,
                                                                         std::string_view activityTag,
                                                                         bool ignoreRes) const;
    // Whether a bundle has arrived, or is open as well. One that no list names needs neither.
    static bool IsOtaDownloadedOrReady(std::string_view bundleName, bool checkReady);
    // What events want to tell when the player comes home, asked of modules that sleep until the start-up is over.
    static std::vector<StoryTimingData> GetInitTaskEventEnterHomeStoryTimingDataList();
    static void ResetAllEventStory(int eventId);  // they can be told once more

private:
    OrderedMap<std::string, Ref<IEventHandle>> handles;  // by tag
};
