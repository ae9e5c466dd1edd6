/*
 * Queries that pick stories by trigger kind, house or predecessor and compare them with the
 * player's save. The lists for a single kind leave out stories already passed and may be empty;
 * look-ups for one story return an empty row if nothing fits.
 */
#pragma once

#include "home/story/NStoryTriggerType.h"
#include "tables/NTableManager.h"

// Which stories are due. Every list is in the order of the table.
namespace NGameTableTools {

using StoryList = std::vector<TableRow<NTableStory>>;

// The story may have been passed already; the caller has to ask.
TableRow<NTableStory> GetStoryByTriggerTypeAndPara(NStoryTriggerType type, std::string_view para);
StoryList GetUntriggeredStoryForHomeEntered();
StoryList GetUntriggeredStoryForFte();
StoryList GetUntriggeredStoryForRoomBeauty();
StoryList GetUntriggeredStoryForNFurUnlockCondtion();
StoryList GetUntriggeredStoryForRoomUnlocked();
StoryList GetUntriggeredStoryForFurGroupUnlocked();
StoryList GetUntriggeredStoryForFurGroupShown();
// Call it when the save has changed in a way that can make stories due. Otherwise
// HasUntriggeredStoryForRoomList goes on with the general stories gathered before.
void UpdateUntriggeredStoryGeneral();
StoryList GetUntriggeredStoryForFestival();
StoryList GetUntriggeredStoryForDecorationAnimFinished(int roomId);
StoryList GetUntriggeredStoryForRoomOwnedFurGroup();
StoryList GetUntriggeredStoryForBlueprintShown(int roomId);
StoryList GetUntriggeredStoryForNewPlayerLifeTime(int roomId);
StoryList GetUntriggeredStorySpecific(int roomId, bool includeFestival);
StoryList GetUntriggeredStoryWhenEnterHome(int roomId, bool includeFestival);
bool HasUntriggeredStoryForRoomList(int roomId, bool includeFestival);

TableRow<NTableStory> GetStoryForWeeklyChallenge();
TableRow<NTableStory> GetStoryForConstantWin();
TableRow<NTableStory> GetUntriggeredFesStoryForFestivalId(std::string_view festivalId);
TableRow<NTableStory> GetUntriggeredBlueprintStoryForFestivalId(std::string_view festivalId);
StoryList IsFurnitureActionRecordNeeded();  // those that wait for furniture to be placed
bool HasPreStoryAndWaitForTrigger(std::string_view storyId);
int GetLastStepOfStory(TableRow<NTableStory> story);  // -1: it has none
StoryList GetStoriesByHouseId(int houseId);

}  // namespace NGameTableTools
