#pragma once

#include "tables/NTableManager.h"

// The rows of the event table by their type, and which kinds of events are switched on.
namespace NGameTableTools {

int IsWorkOrInherited(TableRow<NTableEvent> event);  // 1 or 0
std::vector<TableRow<NTableEvent>> GetEventsOfType(std::string_view type);
int GetMinOpenLevelForEventType(std::string_view activityTag);  // -1: there is none
bool IsEventUnlock(int eventId);                                // by the player's level and rooms
TableRow<NTableEvent> GetFirstBattlePassEvent();
int GetBeatLevelEventId(int beatLevelId);  // -1: there is none
int GetBeginnerFlowerEventId();            // -1: there is none
bool NeedToMigrateActivityDataToCalendar(int eventId);
bool IsSupportBeginnerEvent();
bool IsBeatLevelSupport(std::string_view type);
bool IsConstWinSupport(std::string_view type);

}  // namespace NGameTableTools
