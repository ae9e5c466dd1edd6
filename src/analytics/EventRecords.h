#pragma once

#include <string>

#include "analytics/QuotedId.h"
#include "core/bus/NGameEvent.h"
#include "core/records/OrderedMap.h"

// Records of timed events. `eventId` is the event's row, `activityId` the run, `flag` the play unless it says
// otherwise.

// --- The rounds in which the points of the explored map are spent. `taskId` is the round ----------------------------

struct NGB_MapPointStart : NGameEventBase<NGB_MapPointStart> {
    std::string eventId, activityId, taskId;
};
struct NGB_MapPointGain : NGameEventBase<NGB_MapPointGain> {
    std::string eventId, activityId, taskId;
    int pointGain = 0, afterAdd = 0;
    int nodeId = 0;
};
struct NGB_MapPointCost : NGameEventBase<NGB_MapPointCost> {
    std::string eventId, activityId, taskId;
    int costNum = 0, afterNum = 0;
    int questId = 0;  // the target's row
};
struct NGB_MapPointEnd : NGameEventBase<NGB_MapPointEnd> {
    std::string eventId, activityId, taskId;
    int questId = 0;   // the last target reached
    std::string slot;  // "map_point_finish", "map_point_end", or "map_explore_end" for the whole event
};

// --- The explored map -----------------------------------------------------------------------------------------------

struct NGB_MapExploreNodeUnlock : NGameEventBase<NGB_MapExploreNodeUnlock> {
    int eventId = 0, activityId = 0;
    int nodeId = 0, afterNum = 0;
    int cost = 0, candyAfter = 0;  // energy
};
struct NGB_MapExploreEnd : NGameEventBase<NGB_MapExploreEnd> {
    QuotedId eventId, activityId;
    std::string slot;  // "explore_chest", "explore_end"
    int count = 0;
};
struct NGB_MapExploreEnergyGain : NGameEventBase<NGB_MapExploreEnergyGain> {
    QuotedId eventId, activityId;
    std::string slot;  // "level", "chest", "gem" or "auto_recover"
    std::string flag;  // the play; "null" without one
    int addNum = 0, afterAdd = 0;
    int point = 0;  // all that came in this run
};

// --- The event for won levels: each win that counts. `act_type` is its event ----------------------------------------

struct NGB_SendBeatLevelBi : NGameEventBase<NGB_SendBeatLevelBi> {
    std::string slot;  // the kind of event
    int process = 0;   // levels won in it
    std::string act_type;
};
struct NGB_SendBeatLevelFlowerBi : NGameEventBase<NGB_SendBeatLevelFlowerBi> {  // of kinds with a flower
    std::string action;  // "reward", "end" with the last one, "" without one
    std::string act_type;
    int process = 0;
    int chestId = -1;
};

// --- The snack bar --------------------------------------------------------------------------------------------------

struct NGB_SnackBar : NGameEventBase<NGB_SnackBar> {
    QuotedId eventId, activityId;
    std::string reason;  // "start", "end" or "reset"
    std::string slot;
    int addNum = 0;  // dishes of the day
};
struct NGB_SnackBar_CookingCost : NGameEventBase<NGB_SnackBar_CookingCost> {
    QuotedId eventId, activityId;
    int costType = 0;  // the material
    int costNum = 0, afterNum = 0;
};
struct NGB_SnackBar_CookingGain : NGameEventBase<NGB_SnackBar_CookingGain> {
    QuotedId eventId, activityId;
    std::string flag;  // the play
    int gainType = 0;  // the material
    int addNum = 0, afterNum = 0;
};

struct NGB_SnackBar_Recipe : NGameEventBase<NGB_SnackBar_Recipe> {
    QuotedId eventId, activityId;
    int recipeId = 0;
    QuotedId rewards;  // what it was worth
    int addNum = 0;
};
struct NGB_SnackBar_Reward : NGameEventBase<NGB_SnackBar_Reward> {
    QuotedId eventId, activityId;
    std::string slot;  // "reward_day3"
};

// --- Cakes and juices -----------------------------------------------------------------------------------------------

struct NGB_CakeGain : NGameEventBase<NGB_CakeGain> {
    int addNum = 0, afterAdd = 0;
    std::string flag;
    std::string slot;  // the cake
    QuotedId eventId;
};
struct NGB_CakeCost : NGameEventBase<NGB_CakeCost> {
    int cost = 0, afterNum = 0;
    std::string slot;      // the cake
    std::string costType;  // the chest that it opens
    QuotedId eventId;
};
struct NGB_JuiceTargetGain : NGameEventBase<NGB_JuiceTargetGain> {
    std::string flag;
    int afterAdd = 0, addNum = 0;
    std::string gainType;  // "red", "blue" or "green"
};

struct NGB_JuiceTargetPoint : NGameEventBase<NGB_JuiceTargetPoint> {
    QuotedId eventId, activityId;
    int afterAdd = 0, addNum = 0;
};
struct NGB_JuiceTargetCost : NGameEventBase<NGB_JuiceTargetCost> {
    QuotedId eventId, activityId;
    int costNum = 0, afterNum = 0;
    std::string costType;  // the material
    int times = 0;         // juices made so far
};
struct NGB_JuiceReceive : NGameEventBase<NGB_JuiceReceive> {
    QuotedId eventId, activityId;
    QuotedId step;  // which reward is reached, from 1
};

// --- Small ones -----------------------------------------------------------------------------------------------------

struct NGB_FestivalGift : NGameEventBase<NGB_FestivalGift> {
    std::string reason;  // "open"
    std::string reward;  // "<item>,<count>"
};
struct NGB_HouseReturn : NGameEventBase<NGB_HouseReturn> {
    std::string slot;  // the festival
};

// --- The board with the dice. `act_type` is its event, `flag` the board and the lap: "3_1" --------------------------

struct NGB_MonopolyEnter : NGameEventBase<NGB_MonopolyEnter> {  // dice were rolled by themselves
    int stage = 0;                                              // the place on the board
    int useSteps = 0;                                           // dice
    int process = 0;                                            // the lap
    bool result = false;                                        // one was completed
    std::string flag, act_type;
};
struct NGB_MonopolyStep : NGameEventBase<NGB_MonopolyStep> {
    std::string slot;  // "random", "pool", "item_award", "none", "again"
    int chestId = 0;
    std::string chestType;  // "monopoly_reward"
    std::string itemId, addNum;
    std::string flag, act_type, reason;
};
struct NGB_MonopolyLapReward : NGameEventBase<NGB_MonopolyLapReward> {
    std::string slot, chestType;
    int chestId = 0;
    std::string act_type;
};
struct NGB_MonopolyPlayEnd : NGameEventBase<NGB_MonopolyPlayEnd> {
    bool result = false;  // the dialog has played to its end
    std::string flag, act_type;
};

// --- The battle pass ------------------------------------------------------------------------------------------------

struct NGB_BattlePassState : NGameEventBase<NGB_BattlePassState> {  // a pass opens
    std::string flag;                                               // it
    int endTime = 0;
    std::string slot;  // its event
};
struct NGB_BattlePassReward : NGameEventBase<NGB_BattlePassReward> {
    int process = 0;       // all points
    std::string gainType;  // the track; "battlepass_on" when the pass is bought
    int chestId = 0;
    int reason = 0;  // 1: for a holder of the paid pass
};
struct NGB_BattlePassIntro : NGameEventBase<NGB_BattlePassIntro> {
    std::string stepName;  // of its lesson
};

struct NGB_Battlepass_Point : NGameEventBase<NGB_Battlepass_Point> {
    int process = 0;   // all points, with these
    std::string flag;  // the play that brought them
    int point = 0;
    int reason = 0;    // 1: for a holder of the paid pass
    std::string slot;  // "play_level", or the quest
};

// --- Tournaments and races ------------------------------------------------------------------------------------------

struct NGB_SendTournamentRankBegin : NGameEventBase<NGB_SendTournamentRankBegin> {
    std::string flag;  // the rank list
    int point = 0;     // of the first one
    int time = 0;      // seconds left
    std::string act_type;
    int stage = 0;  // the division
};
struct NGB_SendTournamentRankEnd : NGameEventBase<NGB_SendTournamentRankEnd> {
    std::string flag;
    int ranking = 0, point = 0;
    std::string act_type;
    int stage = 0;
};
struct NGB_SendTournamentRaceBi : NGameEventBase<NGB_SendTournamentRaceBi> {
    std::string act_type;
    std::string action;  // "gain", "end", "reward", "safe", "share"
    std::string flag;    // the race
    int ranking = 0;     // -1 for "gain", 0 for "end"
    int point = 0;
    std::string target = "red";
    int pointGain = 0;
};
struct NGB_Beat_Level_Race_Begin : NGameEventBase<NGB_Beat_Level_Race_Begin> {
    std::string eventId, activityId;
    int stage = 0;
    int point = 0;  // the level that is to be reached
};
struct NGB_Beat_Level_Race_End : NGameEventBase<NGB_Beat_Level_Race_End> {
    std::string eventId, activityId;
    int stage = 0, rank = 0;
};
struct NGB_Elite_Tournament_Begin : NGameEventBase<NGB_Elite_Tournament_Begin> {
    QuotedId eventId, activityId;
    std::string flag;  // the rank list
    int point = 0, time = 0;
};
struct NGB_Elite_Tournament_End : NGameEventBase<NGB_Elite_Tournament_End> {
    std::string eventId, activityId;
    std::string flag;
    int point = 0, ranking = 0;
};
struct NGB_Elite_Debug : NGameEventBase<NGB_Elite_Debug> {
    OrderedMap<std::string, std::string> dic;  // whatever helps to find a fault
};
struct NGB_Elite_Tournament_Point : NGameEventBase<NGB_Elite_Tournament_Point> {
    std::string eventId, activityId;
    std::string flag;  // the play
    int addNum = 0, afterNum = 0;
};

// --- Teams. `count` is how many are in the player's team ------------------------------------------------------------

struct NGB_GuildAction : NGameEventBase<NGB_GuildAction> {
    std::string guildId;
    std::string action;  // "guild_build", "guild_join", "guild_exit", "guild_open"
};
struct NGB_Guild_Request_Energy : NGameEventBase<NGB_Guild_Request_Energy> {
    std::string flag;           // the request
    int times = 0, addNum = 0;  // hearts asked for, and those that came
    std::string action;         // "start", "end", "full"
};
struct NGB_Guild_Tournament_Begin : NGameEventBase<NGB_Guild_Tournament_Begin> {
    std::string eventId, activityId;
    std::string flag;  // the rank list, also below
    int count = 0, rank = 0;
};
struct NGB_Guild_Tournament_End : NGameEventBase<NGB_Guild_Tournament_End> {
    std::string eventId, activityId;
    std::string flag;
    int point = 0, pointGain = 0;
    int ranking = 0, rank = 0;
    int count = 0;
};
struct NGB_GuildCombatBegin : NGameEventBase<NGB_GuildCombatBegin> {
    QuotedId eventId, activityId;
    std::string flag;
    int count = 0;
};
struct NGB_GuildPoint : NGameEventBase<NGB_GuildPoint> {
    QuotedId eventId, activityId;
    std::string flag;  // the player
    int addNum = 0, afterNum = 0;
};
struct NGB_GuildCombatReward : NGameEventBase<NGB_GuildCombatReward> {
    QuotedId eventId, activityId, flag;
    int point = 0;
    std::string slot;
};
struct NGB_GuildCombatEnd : NGameEventBase<NGB_GuildCombatEnd> {
    QuotedId eventId, activityId, flag;
    int point = 0, pointGain = 0;
    int ranking = 0;  // -1: on no list
    int count = 0;
    std::string result;
};
struct NGB_Brand_Chest_Begin : NGameEventBase<NGB_Brand_Chest_Begin> {
    std::string eventId, activityId;
    int pointGain = 0, count = 0;
    std::string action, guildId;
};
struct NGB_Brand_Chest_End : NGameEventBase<NGB_Brand_Chest_End> {
    std::string eventId, activityId;
    int point = 0, pointGain = 0;
    int ranking = 0, count = 0;
    std::string action, result, guildId;
};
struct NGB_Brand_Chest_Reward : NGameEventBase<NGB_Brand_Chest_Reward> {
    std::string eventId, activityId;
    int point = 0, ranking = 0;
    std::string chestId, guildId;
};
struct NGB_Brand_Chest_Point : NGameEventBase<NGB_Brand_Chest_Point> {
    std::string eventId, activityId;
    std::string flag;
    int addNum = 0, afterNum = 0, pointGain = 0;
    std::string guildId;
};

// --- The calendar ---------------------------------------------------------------------------------------------------

struct NGB_ActivityStatus : NGameEventBase<NGB_ActivityStatus> {  // a run shows itself for the first time
    int eventId = 0;
    int start = 0, end = 0;  // seconds of the game day
};
struct NGB_NewerOver : NGameEventBase<NGB_NewerOver> {  // the events of the first days are over
    std::string flag;                                   // since when: "2024-02-29 05:07:09 UTC"
};
