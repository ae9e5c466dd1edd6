#pragma once

#include <string>

#include "core/bus/NGameEvent.h"
#include "core/text/StringUtils.h"

// Records of timed events. `eventId` is the event's row, `activityId` the run.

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

// --- Energy for the explored map. Its ids stand in quotes -----------------------------------------------------------

struct NGB_MapExploreEnergyGain : NGameEventBase<NGB_MapExploreEnergyGain> {
    std::string eventId, activityId;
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

// --- The snack bar. Its ids stand in quotes -------------------------------------------------------------------------

inline std::string QuotedId(int id) { return GameUtils::ToJsonFormatString(NumberText(id)); }

struct NGB_SnackBar : NGameEventBase<NGB_SnackBar> {
    std::string eventId, activityId;
    std::string reason;  // "start", "end" or "reset"
    std::string slot;
    int addNum = 0;  // dishes of the day
};
struct NGB_SnackBar_CookingCost : NGameEventBase<NGB_SnackBar_CookingCost> {
    std::string eventId, activityId;
    int costType = 0;  // the material
    int costNum = 0, afterNum = 0;
};
struct NGB_SnackBar_CookingGain : NGameEventBase<NGB_SnackBar_CookingGain> {
    std::string eventId, activityId;
    std::string flag;  // the play
    int gainType = 0;  // the material
    int addNum = 0, afterNum = 0;
};

// --- Cakes and fruit that levels bring. `flag` is the play ----------------------------------------------------------

struct NGB_CakeGain : NGameEventBase<NGB_CakeGain> {
    int addNum = 0, afterAdd = 0;
    std::string flag;
    std::string slot;     // the cake
    std::string eventId;  // in quotes
};
struct NGB_JuiceTargetGain : NGameEventBase<NGB_JuiceTargetGain> {
    std::string flag;
    int afterAdd = 0, addNum = 0;
    std::string gainType;  // "red", "blue" or "green"
};

// --- The battle pass ------------------------------------------------------------------------------------------------

struct NGB_Battlepass_Point : NGameEventBase<NGB_Battlepass_Point> {
    int process = 0;   // all points, with these
    std::string flag;  // the play that brought them
    int point = 0;
    int reason = 0;    // 1: for a holder of the paid pass
    std::string slot;  // "play_level", or the quest
};

// --- The elite tournament -------------------------------------------------------------------------------------------

struct NGB_Elite_Tournament_Point : NGameEventBase<NGB_Elite_Tournament_Point> {
    std::string eventId, activityId;
    std::string flag;  // the play
    int addNum = 0, afterNum = 0;
};

// --- The calendar ---------------------------------------------------------------------------------------------------

struct NGB_ActivityStatus : NGameEventBase<NGB_ActivityStatus> {  // a run shows itself for the first time
    int eventId = 0;
    int start = 0, end = 0;  // seconds of the game day
};
struct NGB_NewerOver : NGameEventBase<NGB_NewerOver> {  // the events of the first days are over
    std::string flag;                                   // since when: "2024-02-29 05:07:09 UTC"
};
