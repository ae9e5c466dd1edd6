#pragma once

#include "tables/NTableManager.h"

// The rows of the event table by their type, and which kinds of events are switched on.
namespace NGameTableTools {

// TYPE of the event table.
inline constexpr const char *EVENT_TYPE_WEEKLY_CHALLENGE = "weekly_challenge",
                            *EVENT_TYPE_CONSTANT_WIN = "constant_win", *EVENT_TYPE_BANK = "bank",
                            *EVENT_TYPE_TOURNAMENT = "tournament", *EVENT_TYPE_ELITE_TOURNAMENT = "all_pass_tournament",
                            *EVENT_TYPE_BRAND_TOURNAMENT = "brand_tournament",
                            *EVENT_TYPE_BRAND_TREASURE_CHEST = "brand_treasure_chest",
                            *EVENT_TYPE_BEAT_LEVEL = "beat_level", *EVENT_TYPE_BEAT_LEVEL_RACE = "beat_level_race",
                            *EVENT_TYPE_MONOPOLY = "monopoly", *EVENT_TYPE_BATTLE_PASS = "battle_pass",
                            *EVENT_TYPE_JUICE = "juice", *EVENT_TYPE_COLLECTION_COOKING = "collection_cooking",
                            *EVENT_TYPE_BAKE_CAKE = "bake_cake", *EVENT_TYPE_HOUSE_RETURN = "house_return",
                            *EVENT_TYPE_WEEKEND_REWARD = "weekend_reward",
                            *EVENT_TYPE_TOTAL_RECHARGE = "total_recharge", *EVENT_TYPE_SNACK_BAR = "snack_bar",
                            *EVENT_TYPE_MAPEXPLORE = "map_explore";

// It is in force, or was when its present run began.
bool IsWorkOrInherited(TableRow<NTableEvent> event);
int EventParamId(TableRow<NTableEvent> event);  // EVENT_PARAM, where it names a row by its number; -1: it does not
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
