/*
 * Keeps the event modules by tag and answers what concerns more than one of them: which runs go
 * on, which stories are due, whether art is there. The instance methods look up a module or walk
 * through all of them and ask, so modules must register before they are counted. The static
 * methods do without that map and go by tables, the save, the scene or the resource manager. A
 * stored handle can be null, and the loops over the map test for that.
 */
#include "events/framework/NEventHelper.h"

#include <algorithm>

#include "core/bus/NEventManager.h"
#include "core/text/TimeTextUtils.h"
#include "events/framework/ActivityEvents.h"
#include "events/framework/NCalenderLogic.h"
#include "home/rooms/NOwnedHousesData.h"
#include "match3/model/NEraseRuntimeData.h"
#include "resources/NResourceManagerEx.h"
#include "runtime/NGameRuntime.h"
#include "tables/EventTables.h"
#include "tables/StoryTables.h"
#include "userdata/NUserData.h"
#include "userdata/framework/NCalenderData.h"
#include "userdata/queries/Stories.h"
#include "userdata/story/NStoryTriggerEventData.h"

static constexpr int beginnerIds = 100'000;  // events of beginners have it on top

static const char* ClassOf(const Ref<IEventHandle>& handle) { return handle.As<Object>()->ClassName(); }

void NEventHelper::RegisterEventHandle(Ref<IEventHandle> handle) {
    const std::string tag = handle->ActivityTag();
    if (tag.empty())
        return LogError("<NEventHelper NBaseEventLogic> RegisterEventHandle {0} activityTag is null", ClassOf(handle));
    handles.Add(tag, handle);
}

// An unknown tag and a handle that is null give the same result, so callers need one test.
Ref<IEventHandle> NEventHelper::Find(std::string_view activityTag) const {
    const auto handle = handles.Find(activityTag);
    return handle ? *handle : nullptr;
}

std::string NEventHelper::RunOf(std::string_view activityTag) const {
    const auto handle = Find(activityTag);
    // A registered module has the say even when its event isn't running. The activity's own id
    // stands in where there is no module.
    return NumberText(handle ? handle->CurrentRun() : NActivityHelper::GetLoopActivityUniqueId(activityTag));
}

OrderedMap<std::string, int> NEventHelper::OpenRuns() const {
    OrderedMap<std::string, int> runs;
    for (const auto& [tag, handle] : handles)
        if (handle && handle->IsEventRunning()) runs.Add(tag, handle->CurrentRun());
    return runs;
}

// The run noted in the level must still be the current one. A level begun in run 7 and won in run
// 8 counts for neither, and an event that is not noted in the level gets nothing.
void NEventHelper::WinLevel(const NEraseRuntimeData& play) const {
    for (const auto& [tag, run] : play.extraMapData->eventRuns)
        if (const auto handle = Find(tag); handle && handle->IsEventRunning() && handle->CurrentRun() == run)
            handle->WinLevel(play);
}

// The map is sorted by tag and not by row, so the modules are asked in turn. An id whose module
// has moved on to another row gives false.
bool NEventHelper::IsEventRunning(int eventId) const {
    return std::any_of(handles.begin(), handles.end(), [&](const auto& entry) {
        const auto& handle = entry.second;
        return handle && handle->CurrentEventId() == eventId && handle->IsEventRunning();
    });
}

bool NEventHelper::IsEventInherited(int eventId) const {
    // An id that occupies no timeline gives false here even while its event is running.
    return GetInheritedEventConflictType(eventId) != -1 && IsEventRunning(eventId);
}

bool NEventHelper::IsEventRunning(std::string_view activityTag) const {
    // Searches the map directly to tell two cases apart: a tag that was never registered is logged
    // as an error, while a null handle just means that nothing is running.
    const auto handle = handles.Find(activityTag);
    if (handle) return *handle && (*handle)->IsEventRunning();
    LogError(
        "[EventHelper] IsEventRunning,cant find the event with activityTag:{0},please check whether this event has "
        "registered the eventHandler!",
        activityTag);
    return false;
}

// The hundreds digit below the beginners' offset decides. 123 gives 11 and 250 gives 12, while for
// beginners 100150 gives 1 and 100220 gives 2. Other hundreds belong to no timeline: 99 and 305
// give -1.
int NEventHelper::GetInheritedEventConflictType(int eventId) {
    const bool isBeginner = eventId >= beginnerIds;
    const int hundred = (isBeginner ? eventId - beginnerIds : eventId) / 100;
    return hundred != 1 && hundred != 2 ? -1 : isBeginner ? hundred : 10 + hundred;
}

int NEventHelper::GetActivityUniqueId(std::string_view activityTag, NActivityState& state) {
    // This value stays if nobody answers the message below. The callback writes into the caller's
    // variable, so an answer has to come while Send is still running.
    state = NActivityState::NotYetCome;
    NEventManager::Instance()->Send(RefreshActivityState::Create(
        std::string(activityTag), [&](NActivityState found, TableRow<NTableEvent>) { state = found; }));
    LogInfo("<NEventHelper NBaseEventLogic> {0} GetActivityUniqueId State = '{1}'", activityTag, ToText(state));
    return IsRunning(state) ? NActivityHelper::GetLoopActivityUniqueId(activityTag) : -1;
}

bool NEventHelper::IsActivityAndCalenderInit() {
    const auto calendar = NGameRuntime::GetLogic<NCalenderLogic>();
    return NGameRuntime::Instance()->HasLoggedIn() && NActivityHelper::Instance().IsInitialized && calendar &&
           calendar->Initialized();
}

// Takes the first matching row in the order of the table. A calendar row is entered in the save
// before its run is asked for, so that the new run is what comes back. For other rows nothing is
// written, and their run is just reported.
std::optional<std::pair<int, int>> NEventHelper::BeginSampleRun(std::string_view activityTag, std::string_view name) {
    constexpr int length = 2 * GameUtils::ONE_DAY;
    for (const auto& event : NTableManager::GetEvent().entries()) {
        if (event.Type != activityTag || (!name.empty() && event.Name != name)) continue;
        if (ActivityRun::IsOfCalendar(event))
            NGameRuntime::UserData()->calenderData().RunBeginnerEvent(event.Id, length);
        return std::pair(NActivityHelper::GetLoopActivityUniqueId(event.Id), event.Id);
    }
    return {};
}

std::string NEventHelper::DumpEventHandlers() const {
    std::string text = "<DumpHandlers>";
    for (const auto& [tag, handle] : handles)
        if (handle) text += Format("\n> {0} - {1} - {2}", tag, handle->ActivityTag(), ClassOf(handle));
    LogError("{0}", text);
    return text;
}

// --- Stories --------------------------------------------------------------------------------------------------------

bool NEventHelper::IsEventStoryPass(int eventId, StoryTiming timing) {
    const auto user = NGameRuntime::UserData();
    const auto story = NGameTableTools::GetActivityStoryForStoryTiming(eventId, timing);
    // Without a save this is true as well, so no story is taken for untold before the player's
    // data is there.
    return !user || !story || user->StoryTriggerEventData().IsStoryTriggerPass(story->Id);
}

// A missing Start story counts as told, so an event without one can still have its End story due.
// Asked for Start itself this gives false, because the same story would have to be both told and
// untold.
bool NEventHelper::IsStoryDue(int eventId, StoryTiming timing) {
    const bool hasBegunAgain = timing == StoryTiming::End && NActivityHelper::IsActivityRunning(eventId);
    return !hasBegunAgain && IsEventStoryPass(eventId, StoryTiming::Start) && !IsEventStoryPass(eventId, timing);
}

// Collects first and resets afterwards, so a story that several events name is handled once.
void NEventHelper::CheckActivityResetStorys() const {
    const auto user = NGameRuntime::UserData();
    if (!user) return;
    OrderedMap<std::string, StoryTimingData> due;
    for (const auto& [tag, handle] : handles) {
        if (!handle) continue;
        for (const StoryTimingData& timing : handle->GetCorrectStoryTimings()) {
            const auto story = NGameTableTools::GetActivityStoryForStoryTiming(timing.EventId, timing.Timing);
            // Add refuses a story that is already listed. The first entry then keeps its event id,
            // but a forced reset asked for by either event wins: false and then true gives true.
            if (story && !due.Add(story->Id, timing)) due[story->Id].IsForceResetStory |= timing.IsForceResetStory;
        }
    }
    for (const auto& [storyId, timing] : due) {
        NStoryTriggerEventData& stories = user->StoryTriggerEventData();
        // A forced reset takes place even if the story was told. Otherwise CheckResetStoryTrigger
        // is called just for stories that were not passed.
        if (timing.IsForceResetStory) {
            stories.ResetStory(storyId);
            LogInfo("<NEventHelper NBaseEventLogic> force CheckActivityResetStorys eventId:{0} storyId:{1}",
                    timing.EventId, storyId);
        } else if (!stories.IsStoryTriggerPass(storyId) && stories.CheckResetStoryTrigger(storyId)) {
            LogInfo("<NEventHelper NBaseEventLogic> CheckActivityResetStorys eventId:{0} storyId:{1}", timing.EventId,
                    storyId);
        }
    }
}

// TriggerPara is read as the id of an event row, whose Type leads to the module. If any link is
// missing, such as an unknown story, a parameter that is no number, an unknown row or a tag
// without a module, the answer is true. Just a module can say no.
bool NEventHelper::CheckStoryTriggerPushDialog(std::string_view storyId) const {
    const auto story = NTableManager::GetStoryByID(storyId);
    int eventId = 0;
    const auto event =
        story && ParseNumber(story->TriggerPara, eventId) ? NTableManager::GetEventByID(eventId) : nullptr;
    const auto handle = event ? handles.Find(event->Type) : nullptr;
    return !handle || !*handle || (*handle)->CheckStoryTriggerEventPushDialog(std::string(storyId));
}

void NEventHelper::ResetAllEventStory(int eventId) {
    const auto user = NGameRuntime::UserData();
    if (!user) return;
    for (const auto& story : NGameTableTools::GetAllActivityStoryForStoryTiming(eventId))
        user->StoryTriggerEventData().ResetStory(story->Id);
}

std::vector<StoryTimingData> NEventHelper::GetInitTaskEventEnterHomeStoryTimingDataList() {
    std::vector<StoryTimingData> timings;
    // True includes inactive objects, which a plain search would pass over. The cast then picks
    // out the logics that are events too.
    for (const auto& logic : NGameRuntime::Instance()->sceneObject().GetComponentsInChildren<NLogicBase>(true)) {
        const auto* event = dynamic_cast<const IEventHandle*>(logic.Get());
        const auto timing = event ? event->GetTriggerStoryTiming(true) : std::nullopt;
        // A timing whose event is not in the table is dropped here, so callers can look up its
        // row.
        if (timing && NTableManager::GetEventByID(timing->EventId)) timings.push_back(*timing);
    }
    return timings;
}

bool NEventHelper::IsOtaDownloadedOrReady(std::string_view bundleName, bool checkReady) {
    // No name means not there. Callers for whom an event without files is ready must test for that
    // first, as IsEventResReady does.
    if (bundleName.empty()) return false;
    const auto status = NResourceManagerEx::CheckAssetState(bundleName);
    return checkReady ? HasArrived(status) : IsDownloaded(status);
}

bool NEventHelper::IsEventResReady(int eventId) {
    const auto event = NTableManager::GetEventByID(eventId);
    if (!event) LogError("<EventHelper> Invalid event entry for id = {0}!", eventId);
    // An unknown id is logged and counts as not ready, while a row without files is ready at once.
    return event && (event->ResName.empty() || IsOtaDownloadedOrReady(event->ResName, true));
}

std::string NEventHelper::GetBundlePath(int eventId) {
    const auto event = NTableManager::GetEventByID(eventId);
    // A ResName of "Abc" gives "Event/Abc", without a slash at the end.
    return event && !event->ResName.empty() ? "Event/" + event->ResName : "";
}

std::vector<TableRow<NTableStory>> NEventHelper::GetUntriggeredStoryForEventHandle(int roomId, bool isEnterHome,
                                                                                   std::string_view activityTag,
                                                                                   bool ignoreRes) const {
    std::vector<TableRow<NTableStory>> stories;
    // While the room is locked no module is asked at all.
    if (!NGameRuntime::UserData()->ownedHouses().isRoomUnlocked(NTableManager::GetRoomByID(roomId))) return stories;
    for (const auto& [tag, handle] : handles) {
        if (!handle || (!activityTag.empty() && activityTag != tag)) continue;
        const auto timing = handle->GetTriggerStoryTiming(isEnterHome);
        const auto event = timing ? NTableManager::GetEventByID(timing->EventId) : nullptr;
        if (!event) continue;
        // Art matters just when the timing asks for the check and the event has files of its own.
        // An event without files would otherwise be held back for good, since an empty bundle name
        // is never ready.
        const bool needsArt = timing->CheckResState && !event->ResName.empty();
        if (needsArt && !ignoreRes && !IsOtaDownloadedOrReady(event->ResName, true)) continue;
        // Whether the story was told already is not asked here. The list relies on the timing that
        // the module has given.
        const auto story = NGameTableTools::GetActivityStoryForStoryTiming(timing->EventId, timing->Timing);
        if (story) stories.push_back(story);
    }
    return stories;
}
