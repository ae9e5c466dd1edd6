/*
 * Look-ups that lead from event timings, festivals, rooms and furniture groups to stories, and
 * from a story to its pictures, content and trigger items.
 */
#pragma once

#include "events/framework/StoryTiming.h"
#include "tables/NTableManager.h"

// What stories belong to, show and grant.
namespace NGameTableTools {

// Returned by reference, while the look-ups below return values of their own; copy the list to
// change it.
const std::vector<TableRow<NTableStory>>& GetAllActivityStoryForStoryTiming(int eventId);
TableRow<NTableStory> GetActivityStoryForStoryTiming(int eventId, StoryTiming timing);
std::string GetFestivalStoryId(std::string_view festivalId);  // "": there is none
std::vector<std::string> GetStoryBgRes(std::string_view storyId);
TableRow<NTableStoryContent> GetLastContentForStory(std::string_view storyId);
bool CouldFurGroupTriggerStory(int groupId);
std::vector<TableRow<NTableItem>> GetStoryTriggerItemList(std::string_view storyId);
int GetStoryTriggerFurGroupItem(std::string_view storyId);  // -1: none
bool HasFirstFurStory();
bool RoomStoryCharacterInPakcage(int roomId);

}  // namespace NGameTableTools
