#pragma once

#include <string_view>
#include <vector>

#include "core/bus/Singleton.h"
#include "core/records/OrderedMap.h"
#include "events/framework/IEventHandle.h"
#include "events/framework/NActivityHelper.h"
#include "tables/NTableManager.h"

// The timed events whose modules have registered, and what concerns all of them.
class NEventHelper : public SingletonNew<NEventHelper> {
public:
    void RegisterEventHandle(Ref<IEventHandle> handle);  // the first one of a tag stays
    Ref<IEventHandle> Find(std::string_view activityTag) const;
    // The run of which the player has seen the first dialog, or will: also of events that have no module.
    std::string RunOf(std::string_view activityTag) const;

    // By their own modules, which may have settled or not begun what the calendar says.
    bool IsEventRunning(int eventId) const;
    bool IsEventRunning(std::string_view activityTag) const;
    // It goes on to its end although its row is no longer in force.
    bool IsEventInherited(int eventId) const;
    static int GetInheritedEventConflictType(int eventId);  // the calendar's timeline that it occupies; -1: none
    // The run that goes on; -1: none does.
    static int GetActivityUniqueId(std::string_view activityTag, NActivityState& state);
    static bool IsActivityAndCalenderInit();  // all is known: what has ended can be settled
    std::string DumpEventHandlers() const;    // for developers
    // For them, too: two days of that event begin. The run and its row; none when there is no such event. `name`: of
    // one of several rows.
    static std::optional<std::pair<int, int>> BeginSampleRun(std::string_view activityTag, std::string_view name = {});

    // --- Levels -----------------------------------------------------------------------------------------------
    OrderedMap<std::string, int> OpenRuns() const;       // by tag, as a level begins
    void WinLevel(const NEraseRuntimeData& play) const;  // tells those that still go on

    // --- Stories ----------------------------------------------------------------------------------------------
    // The stories that events want to tell in that room. `activityTag`: only of that event. `ignoreRes`: also of those
    // whose art is not there yet.
    std::vector<TableRow<NTableStory>> GetUntriggeredStoryForEventHandle(int roomId, bool isEnterHome,
                                                                         std::string_view activityTag,
                                                                         bool ignoreRes) const;
    // What events want to tell when the player comes home, asked of modules that sleep until the start-up is over.
    static std::vector<StoryTimingData> GetInitTaskEventEnterHomeStoryTimingDataList();
    static bool IsEventStoryPass(int eventId, StoryTiming timing);  // true when there is none
    // The first one was told, and this one wasn't. Nobody takes leave of an event whose next run is there already.
    static bool IsStoryDue(int eventId, StoryTiming timing);
    static void ResetAllEventStory(int eventId);  // they can be told once more
    void CheckActivityResetStorys() const;        // those whose dialog was never seen
    bool CheckStoryTriggerPushDialog(std::string_view storyId) const;

    // --- Art --------------------------------------------------------------------------------------------------
    // Whether a bundle has arrived, or is open as well. One that no list names needs neither.
    static bool IsOtaDownloadedOrReady(std::string_view bundleName, bool checkReady);
    static bool IsEventResReady(int eventId);
    static std::string GetBundlePath(int eventId);  // the folder of its own files; "": it has none

private:
    OrderedMap<std::string, Ref<IEventHandle>> handles;  // by tag
};
