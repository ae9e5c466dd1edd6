/*
 * Finds the stories whose trigger condition the player's save meets now. DueStories scans the
 * story table for one trigger kind, drops the stories already passed and tests the rest through
 * Holds, while FindStory returns the first match and leaves both guarding and the passed check to
 * its caller. UpdateUntriggeredStoryGeneral gathers seven kinds in a shared cache; the other kinds
 * are worked out on each call. HasUntriggeredStoryForRoomList reads that cache without refreshing
 * it, so its answer is as fresh as the last update or the last GetUntriggeredStoryWhenEnterHome.
 */
#include "userdata/queries/StoryTriggers.h"

#include <algorithm>
#include <stdexcept>

#include "core/text/StringUtils.h"
#include "core/time/NTimeUtils.h"
#include "engine/base/Log.h"
#include "engine/device/Settings.h"
#include "events/festival/NFestivalHelper.h"
#include "events/framework/NActivityHelper.h"
#include "events/framework/NEventHelper.h"
#include "home/rooms/NOwnedHousesData.h"
#include "home/story/NFurnitureUnlockExtraInfo.h"
#include "home/story/NIntroManager.h"
#include "runtime/NGameRuntime.h"
#include "tables/HomeTables.h"
#include "tables/StoryTables.h"
#include "tables/TableCache.h"
#include "userdata/NUserData.h"
#include "userdata/queries/Home.h"

using NGameTableTools::StoryList;
using Story = NTableStory::Entry;

// --- What the conditions ask -----------------------------------------------------------------------------------------

// A parameter that must be a number.
static int Number(const std::string& para) {
    int number;
    // The exception ends the test of this one story when the condition runs inside Holds.
    // FindStory has no such guard, so conditions passed to it should not parse numbers this way.
    if (!ParseLooseNumber(para, number)) throw std::invalid_argument(Format("\"{0}\" is no number", para));
    return number;
}

// None while it is locked.
static Found<const NRoomData> OpenedRoom(int roomId) {
    return NGameRuntime::UserData()->ownedHouses().getUnlockedRoom(NTableManager::GetRoomByID(roomId));
}

// Goes from the group to its room and from there to the save, so the result is empty for a group
// without a room and for a locked room. Callers test it before use.
static Found<const NFurnitureGroupData> OpenedGroup(int groupId) {
    const auto room = NGameTableTools::FindRoomForFurnitureGroup(groupId);
    const auto opened = room ? OpenedRoom(room->Id) : nullptr;
    return opened ? opened->getFurnitureGroup(groupId) : nullptr;
}

// The first story of that kind for which the condition holds.
template <class Condition>
static TableRow<NTableStory> FindStory(NStoryTriggerType type, Condition condition) {
    // Of several matches the first in the table wins.
    for (const auto& story : NTableManager::GetStory().entries())
        if (story.Trigger == static_cast<int>(type) && condition(story)) return story;
    return {};
}

// A row with bad parameters must not keep the others from being told.
template <class Condition>
static bool Holds(Condition condition, const Story& story) {
    // Stays false if the condition throws, so a row that cannot be read counts as not due.
    bool holds = false;
    Guarded(("story " + story.Id).c_str(), [&] { holds = condition(story); });
    return holds;
}

// Those that were not told yet.
template <class Condition>
static StoryList DueStories(NStoryTriggerType type, Condition condition) {
    // The kind has to be tested before Holds: the conditions parse parameters that have the
    // expected form only in stories of their own kind.
    const auto user = NGameRuntime::UserData();
    StoryList due;
    for (const auto& story : NTableManager::GetStory().entries())
        if (story.Trigger == static_cast<int>(type) && !user->IsStoryPassed(story.Id) && Holds(condition, story))
            due.push_back(story);
    return due;
}

// Keeps duplicates. The two lists must be different objects, since a vector cannot insert a range
// of its own elements.
static void Append(StoryList& list, const StoryList& more) { list.insert(list.end(), more.begin(), more.end()); }

// --- By kind ---------------------------------------------------------------------------------------------------------

TableRow<NTableStory> NGameTableTools::GetStoryByTriggerTypeAndPara(NStoryTriggerType type, std::string_view para) {
    // A story without a parameter matches whatever is asked, so it beats an exact match that
    // stands later in the table. Passed stories can be returned, too.
    return FindStory(type, [&](const Story& story) {
        return story.TriggerPara == para || GameUtils::IsConfigStringNull(story.TriggerPara);
    });
}

StoryList NGameTableTools::GetUntriggeredStoryForHomeEntered() {
    // Compared as text and for equality, not as a minimum: at level 12 a story for "12" is due,
    // one for "10" is not, even if it was never told.
    const std::string level = NumberText(NGameRuntime::UserData()->GetLevel());
    return DueStories(NStoryTriggerType::GameToHome, [&](const Story& story) {
        return story.TriggerPara == level || GameUtils::IsConfigStringNull(story.TriggerPara);
    });
}

StoryList NGameTableTools::GetUntriggeredStoryForFte() {
    // The parameter is a name here, so it goes through PfbNameToType and not through Number.
    return DueStories(NStoryTriggerType::FteDone, [](const Story& story) {
        return NGameRuntime::UserData()->IsFTEPassed(NIntroManager::PfbNameToType(story.TriggerPara));
    });
}

StoryList NGameTableTools::GetUntriggeredStoryForRoomBeauty() {
    // The first parameter is the room, the second the least beauty value: "3" and "500" are met
    // once room 3 is open and has 500 or more.
    return DueStories(NStoryTriggerType::Beauty, [](const Story& story) {
        const auto room = OpenedRoom(Number(story.TriggerPara));
        return room && room->beautyValue() >= Number(story.Trigger2para);
    });
}

// One is enough. Whoever furnishes the last group of the room must not miss it either.
StoryList NGameTableTools::GetUntriggeredStoryForNFurUnlockCondtion() {
    const auto isDue = [](const Story& story) {
        NFurnitureUnlockExtraInfo info;
        // The records kept under the story's id have to be in info before MatchCondition can judge
        // them.
        saved::Read<FieldMark::Saved>(info, NGameRuntime::UserData()->GetStoryExtraRecords(story.Id));
        if (info.MatchCondition(Number(story.TriggerPara))) return true;
        const auto room = OpenedRoom(story.RoomId);
        // The + 1 lets the story come one group before the room is complete: of 8 groups, 7 owned
        // ones are enough, as 7 + 1 >= 8.
        return room && room->GetOwnedFurGroupCount(true) + 1 >= GetFurGroupCount(story.RoomId);
    };
    // These candidates are already of the right kind, not passed, and follow a passed story, so
    // DueStories is not needed. Holds still guards against a bad parameter.
    for (const auto& story : IsFurnitureActionRecordNeeded())
        if (Holds(isDue, *story)) return {story};
    return {};
}

StoryList NGameTableTools::GetUntriggeredStoryForRoomUnlocked() {
    // Due only while the open room has a beauty value of 0. Once that rises, the story drops out,
    // told or not.
    return DueStories(NStoryTriggerType::NewRoomUnlocked, [](const Story& story) {
        const auto room = OpenedRoom(Number(story.TriggerPara));
        return room && room->beautyValue() == 0;
    });
}

StoryList NGameTableTools::GetUntriggeredStoryForFurGroupUnlocked() {
    // The group must be decorated but not owned, so the story drops out as soon as the group is
    // owned.
    return DueStories(NStoryTriggerType::FurnitureSet, [](const Story& story) {
        const auto group = OpenedGroup(Number(story.TriggerPara));
        return group && group->decorated() && !group->selectShowIdInvalid() && !group->owned();  // it can be seen
    });
}

StoryList NGameTableTools::GetUntriggeredStoryForFurGroupShown() {
    // Wider than the query above: owned groups count as well, and an undecorated one does if it is
    // unlocked and PreFurDecorated holds.
    return DueStories(NStoryTriggerType::FurnitureShown, [](const Story& story) {
        const auto group = OpenedGroup(Number(story.TriggerPara));
        return group && (group->decorated() || (group->unlocked() && group->PreFurDecorated()));
    });
}

// The stories of festivals whose details the player has seen today; one is enough.
StoryList NGameTableTools::GetUntriggeredStoryForFestival() {
    if (!NFestivalHelper::FestivalActive() || !NFestivalHelper::IsResourceLoaded()) return {};
    // The setting holds a day of the year, so it counts on that day alone: if today is day 40, a
    // stored 39 does not match.
    const int today = NTimeUtils::GetNormalRefreshTime().DayOfYear();
    StoryList due = DueStories(NStoryTriggerType::Festival, [&](const Story& story) {
        return Settings::GetInt(NFestivalHelper::GetStoryTriggerKey(story.FestivalId)) == today;
    });
    // Without the size test, resize would turn an empty list into one with an empty row.
    if (due.size() > 1) due.resize(1);
    return due;
}

StoryList NGameTableTools::GetUntriggeredStoryForDecorationAnimFinished(int roomId) {
    // Both the parameter and the room asked for must agree, so a decorated room brings up no
    // stories meant for another one.
    return DueStories(NStoryTriggerType::AllDecorationPlayed, [&](const Story& story) {
        const auto room = OpenedRoom(roomId);
        return Number(story.TriggerPara) == roomId && room && room->decorated();
    });
}

StoryList NGameTableTools::GetUntriggeredStoryForRoomOwnedFurGroup() {
    // The room that counts is the one in the parameter, not the story's RoomId: "3" and "5" are
    // met once room 3 is open and 5 of its groups are owned.
    return DueStories(NStoryTriggerType::FurnitureGroupCount, [](const Story& story) {
        const auto room = OpenedRoom(Number(story.TriggerPara));
        return room && room->GetOwnedFurGroupCount(true) >= Number(story.Trigger2para);
    });
}

StoryList NGameTableTools::GetUntriggeredStoryForBlueprintShown(int roomId) {
    const auto room = OpenedRoom(roomId);
    // Once the room passes this test, every story of the kind that is not passed is returned,
    // whichever room it belongs to. Those who call GetUntriggeredStorySpecific here filter by
    // RoomId afterwards.
    if (!room || room->NeedDisplayBlueprint()) return {};
    return DueStories(NStoryTriggerType::BlueprintShown, [](const Story&) { return true; });
}

StoryList NGameTableTools::GetUntriggeredStoryForNewPlayerLifeTime(int roomId) {
    if (!OpenedRoom(roomId)) return {};
    // A fraction, so the limits below apply to the moment and not to whole days.
    const double days = NGameRuntime::UserData()->UserLocalLifeTimeDays();
    return DueStories(NStoryTriggerType::NewPlayerLifeTime, [&](const Story& story) {
        // The start is included and the end is not; a negative end means there is none. With "3"
        // and "7", 3.0 and 6.9 days match and 7.0 does not; with "3" and "-1", everything from 3.0
        // on does.
        const int end = GameUtils::TryToConvertStringToInt(story.Trigger2para);
        return GameUtils::TryToConvertStringToInt(story.TriggerPara) <= days && (end < 0 || days < end);
    });
}

// --- All kinds -------------------------------------------------------------------------------------------------------

// Kept from one refresh to the next: each icon of the room list asks for it.
static StoryList& GeneralStories() {
    // TableCache forgets its content when tables are loaded anew, so no rows of replaced tables
    // stay here. The list then has to be filled again by UpdateUntriggeredStoryGeneral.
    static TableCache<StoryList> stories;
    return *stories;
}

void NGameTableTools::UpdateUntriggeredStoryGeneral() {
    StoryList& stories = GeneralStories();
    stories.clear();
    // The order here is the order of the gathered stories, and GetUntriggeredStoryWhenEnterHome
    // keeps it. Only queries without arguments fit in; those that need a room belong in
    // GetUntriggeredStorySpecific.
    for (const auto list :
         {GetUntriggeredStoryForHomeEntered, GetUntriggeredStoryForFte, GetUntriggeredStoryForRoomBeauty,
          GetUntriggeredStoryForNFurUnlockCondtion, GetUntriggeredStoryForRoomUnlocked,
          GetUntriggeredStoryForFurGroupUnlocked, GetUntriggeredStoryForFurGroupShown})
        Append(stories, list());
}

// While those of an event wait for its art, no other event tells one.
static StoryList EventStories(int roomId) {
    const auto& events = NEventHelper::Instance();
    // Asked with false first, for what can be told now. If that is empty but the same question
    // with true is not, stories are still waiting: the empty list is returned and the running
    // activities are not asked.
    StoryList stories = events.GetUntriggeredStoryForEventHandle(roomId, true, "", false);
    if (stories.empty() && events.GetUntriggeredStoryForEventHandle(roomId, true, "", true).empty())
        stories = NActivityHelper::GetUntriggeredStoryForRunningActivity(roomId);
    // The highest Order comes first. The sort is stable, so equal ones keep the sequence in which
    // they arrived: orders 1, 5, 5 become 5, 5, 1 with the two fives unswapped.
    std::stable_sort(stories.begin(), stories.end(), [](const auto& a, const auto& b) { return a->Order > b->Order; });
    return stories;
}

// Worked out anew on each call, with festival stories in front and event stories at the end. The
// flag governs the Festival kind alone; EventStories is asked either way.
StoryList NGameTableTools::GetUntriggeredStorySpecific(int roomId, bool includeFestival) {
    StoryList stories;
    if (includeFestival) stories = GetUntriggeredStoryForFestival();
    Append(stories, GetUntriggeredStoryForDecorationAnimFinished(roomId));
    Append(stories, GetUntriggeredStoryForRoomOwnedFurGroup());
    Append(stories, GetUntriggeredStoryForBlueprintShown(roomId));
    Append(stories, GetUntriggeredStoryForNewPlayerLifeTime(roomId));
    Append(stories, EventStories(roomId));
    return stories;
}

StoryList NGameTableTools::GetUntriggeredStoryWhenEnterHome(int roomId, bool includeFestival) {
    UpdateUntriggeredStoryGeneral();
    // A copy on purpose: the filter below would otherwise remove the stories of other rooms from
    // the cache that the room list reads.
    StoryList stories = GeneralStories();
    Append(stories, GetUntriggeredStorySpecific(roomId, includeFestival));
    // RoomId 0 fits every room: on entering room 3, stories with 0 and 3 stay and one with 5 goes.
    // Level is not looked at here.
    std::erase_if(stories, [&](const auto& story) { return story->RoomId != 0 && story->RoomId != roomId; });
    return stories;
}

bool NGameTableTools::HasUntriggeredStoryForRoomList(int roomId, bool includeFestival) {
    const auto user = NGameRuntime::UserData();
    // Room 0 has to be turned away, because it would match the stories that are tied to no room.
    if (!user || roomId == 0) return false;
    const auto isForRoom = [&](const auto& story) {
        // Stricter than on entering home: a story with RoomId 0 counts for no room in the list,
        // and the player must have reached its Level.
        return story->RoomId == roomId && story->Level <= user->GetLevel();
    };
    const auto has = [&](const StoryList& stories) { return std::any_of(stories.begin(), stories.end(), isForRoom); };
    // The cached list is tried first, so a match there saves the table scans of the specific
    // kinds.
    return has(GeneralStories()) || has(GetUntriggeredStorySpecific(roomId, includeFestival));
}

// --- Particular stories ----------------------------------------------------------------------------------------------

TableRow<NTableStory> NGameTableTools::GetStoryForWeeklyChallenge() {
    // The first story of the kind, passed or not; the two look-ups for festivals below do leave
    // out passed ones.
    return FindStory(NStoryTriggerType::WeeklyOpen, [](const Story&) { return true; });
}

TableRow<NTableStory> NGameTableTools::GetStoryForConstantWin() {
    return FindStory(NStoryTriggerType::ConstantWinOpen, [](const Story&) { return true; });
}

// Does not ask whether the festival is active or was looked at today, unlike
// GetUntriggeredStoryForFestival.
TableRow<NTableStory> NGameTableTools::GetUntriggeredFesStoryForFestivalId(std::string_view festivalId) {
    return FindStory(NStoryTriggerType::Festival, [&](const Story& story) {
        return story.FestivalId == festivalId && !NGameRuntime::UserData()->IsStoryPassed(story.Id);
    });
}

TableRow<NTableStory> NGameTableTools::GetUntriggeredBlueprintStoryForFestivalId(std::string_view festivalId) {
    const auto& rooms = GetFestivalRooms(festivalId);
    // Only the first room of the festival counts below, and front() needs a list that is not
    // empty.
    if (rooms.empty()) return {};
    return FindStory(NStoryTriggerType::BlueprintShown, [&](const Story& story) {
        return story.RoomId == rooms.front()->Id && !NGameRuntime::UserData()->IsStoryPassed(story.Id);
    });
}

// The answer is the list itself: empty means that no story waits for such a record.
StoryList NGameTableTools::IsFurnitureActionRecordNeeded() {
    StoryList stories;
    for (const auto& story : NTableManager::GetStory().entries())
        if (HasPreStoryAndWaitForTrigger(story.Id)) stories.push_back(story);
    return stories;
}

bool NGameTableTools::HasPreStoryAndWaitForTrigger(std::string_view storyId) {
    const auto story = NTableManager::GetStoryByID(storyId);
    const auto user = NGameRuntime::UserData();
    // The row is tested first, since everything after it reads from the row. If B follows A, B
    // waits from the moment A is passed until B itself is passed; a story without a predecessor
    // never waits.
    return story && story->Trigger == static_cast<int>(NStoryTriggerType::NFurSetAfterPreStory) &&
           !GameUtils::IsConfigStringNull(story->PreStoryId) && !user->IsStoryPassed(storyId) &&
           user->IsStoryPassed(story->PreStoryId);
}

int NGameTableTools::GetLastStepOfStory(TableRow<NTableStory> story) {
    int last = -1;
    // Ends at the first value below 1: dialogs 12, 15, 0 give 15. With an empty row the loop does
    // not start and -1 remains.
    for (int i = 0; story && story->GetDialogByIndex(i) >= 1; ++i) last = story->GetDialogByIndex(i);
    return last;
}

// Passed stories are included, as the save is not asked.
StoryList NGameTableTools::GetStoriesByHouseId(int houseId) {
    StoryList stories;
    for (const auto& story : NTableManager::GetStory().entries())
        if (story.HouseId == houseId) stories.push_back(story);
    return stories;
}
