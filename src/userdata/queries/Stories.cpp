/*
 * Finds stories by what sets them off, such as an event, a festival or a furniture group, and
 * reads what they contain: background pictures, the last step and the items they hand out.
 * Triggers and their parameters are table texts, converted or compared as each query needs.
 * Stories of an event are collected once and cached; the other queries walk the table or the one
 * story's columns on each call. Items handed out lead on to furniture groups through the item and
 * home queries.
 */
#include "userdata/queries/Stories.h"

#include <algorithm>
#include <unordered_map>

#include "core/text/StringUtils.h"
#include "engine/base/Contains.h"
#include "home/story/NStoryTriggerType.h"
#include "runtime/NGameRuntime.h"
#include "tables/HomeTables.h"
#include "tables/ItemTables.h"
#include "tables/StoryTables.h"
#include "tables/TableCache.h"
#include "userdata/NUserData.h"
#include "userdata/queries/Home.h"
#include "userdata/queries/Items.h"

static int Number(const std::string& text) { return GameUtils::TryToConvertStringToInt(text); }

static bool HasTrigger(const NTableStory::Entry& story, NStoryTriggerType type) {
    return story.Trigger == static_cast<int>(type);
}

const std::vector<TableRow<NTableStory>>& NGameTableTools::GetAllActivityStoryForStoryTiming(int eventId) {
    static TableCache<std::unordered_map<int, std::vector<TableRow<NTableStory>>>> stories;
    // Adding the list before the search means that an event without stories is remembered too, as
    // an empty list.
    const auto [found, isNew] = stories->try_emplace(eventId);
    if (!isNew) return found->second;
    for (const auto& story : NTableManager::GetStory().entries()) {
        if (!HasTrigger(story, NStoryTriggerType::Event) || Number(story.TriggerPara) != eventId) continue;
        // A second parameter that is not one of the StoryTiming values keeps the story out of the
        // list.
        if (TextsOf<StoryTiming>().Find(Number(story.Trigger2para))) found->second.push_back(story);
    }
    return found->second;
}

TableRow<NTableStory> NGameTableTools::GetActivityStoryForStoryTiming(int eventId, StoryTiming timing) {
    // If several stories share a timing, the first in table order wins.
    for (const auto& story : GetAllActivityStoryForStoryTiming(eventId))
        if (Number(story->Trigger2para) == static_cast<int>(timing)) return story;
    return {};
}

std::string NGameTableTools::GetFestivalStoryId(std::string_view festivalId) {
    for (const auto& story : NTableManager::GetStory().entries())
        if (story.FestivalId == festivalId) return story.Id;
    return {};
}

std::vector<std::string> NGameTableTools::GetStoryBgRes(std::string_view storyId) {
    std::vector<std::string> pictures;
    const auto story = NTableManager::GetStoryByID(storyId);
    for (int i = 0; story && i < story->DialogCount; ++i) {
        const auto step = NTableManager::GetStoryContentByID(story->GetDialogByIndex(i));
        if (!step || GameUtils::IsConfigStringNull(step->UiBgRes)) continue;
        // Pictures are listed in the order in which they first appear, each once: steps showing a,
        // b, a give a, b. Steps without a row or a picture are passed over.
        if (!Contains(pictures, step->UiBgRes)) pictures.push_back(step->UiBgRes);
    }
    return pictures;
}

TableRow<NTableStoryContent> NGameTableTools::GetLastContentForStory(std::string_view storyId) {
    TableRow<NTableStoryContent> last;
    const auto story = NTableManager::GetStoryByID(storyId);
    // The dialog list ends at its first 0, so 11, 12, 0, 13 ends with step 12. If 12 has no row,
    // the result stays at 11.
    for (int i = 0; story && i < story->DialogCount && story->GetDialogByIndex(i) != 0; ++i)
        if (const auto step = NTableManager::GetStoryContentByID(story->GetDialogByIndex(i))) last = step;
    return last;
}

bool NGameTableTools::CouldFurGroupTriggerStory(int groupId) {
    const auto stories = NTableManager::GetStory().entries();
    // The id is turned into text once and compared as text, so TriggerPara must be written exactly
    // as NumberText writes the number.
    return std::any_of(stories.begin(), stories.end(), [id = NumberText(groupId)](const auto& story) {
        return HasTrigger(story, NStoryTriggerType::FurnitureSet) && story.TriggerPara == id;
    });
}

std::vector<TableRow<NTableItem>> NGameTableTools::GetStoryTriggerItemList(std::string_view storyId) {
    static constexpr int grantsItem = 4;
    std::vector<TableRow<NTableItem>> items;
    const auto story = NTableManager::GetStoryByID(storyId);
    for (int i = 0; story && i < story->NextEventTypeCount; ++i) {
        int id;
        // Type and parameter belong together by index. Entries of another type, or whose parameter
        // is not a number, are skipped, as are items without a row.
        if (story->GetNextEventTypeByIndex(i) != grantsItem ||
            !ParseLooseNumber(story->GetNextEventParamByIndex(i), id))
            continue;
        if (const auto item = NTableManager::GetItemByID(id)) items.push_back(item);
    }
    return items;
}

int NGameTableTools::GetStoryTriggerFurGroupItem(std::string_view storyId) {
    for (const auto& item : GetStoryTriggerItemList(storyId)) {
        // A furniture item leads to its group through the furniture row. Other items, and
        // furniture items for which no row is found, are looked up as items of a group directly.
        // The first item that yields a group decides; -1 means that none did.
        const bool isFurniture = item->Type == ItemType::FURNITURE;
        const auto furniture = isFurniture ? GetFurnitureEntryFromItemId(item->Id) : nullptr;
        const auto group = furniture ? FindGroupForFurniture(furniture->Id) : GetFurnitureGroupByItemId(item->Id);
        if (group) return group->Id;
    }
    return -1;
}

bool NGameTableTools::HasFirstFurStory() {
    const auto user = NGameRuntime::UserData();
    // Both stories must still be open: passing either one ends this, and test groups up to 21 do
    // not have it at all.
    return NGameRuntime::CurrentABTestGroup() > 21 && !user->IsStoryPassed("new_sofa_finish") &&
           !user->IsStoryPassed("new_wall_finish");
}

// The characters of the first houses' stories come with the app.
bool NGameTableTools::RoomStoryCharacterInPakcage(int roomId) {
    // An index of 0 or more means that the room belongs to that house, so the rooms of houses 1
    // and 2 qualify, besides the numbers 0 and 101.
    return roomId == 0 || roomId == 101 || GetRoomIndexOfHouse(1, roomId) >= 0 || GetRoomIndexOfHouse(2, roomId) >= 0;
}
