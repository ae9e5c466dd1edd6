#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "core/bus/Singleton.h"
#include "core/records/OrderedMap.h"
#include "events/framework/ActivityRun.h"
#include "resources/NResourceStatus.h"
#include "tables/NTableManager.h"

// Where a timed event stands. "Local" is by the device's clock, while no server tells the time.
ENUM(NActivityState, NotExist, NotYetCome, PreNotice, Running, LocalPreNotice, LocalRunning, Expired)

constexpr bool IsRunning(NActivityState state) {
    return state == NActivityState::Running || state == NActivityState::LocalRunning;
}

// What everybody asks about timed events, by the row of the event table or by its TYPE, the tag. Several rows may share
// a tag. States are those that the scheduler, NActivityLogic, found last; dates count on the clock of the game day.
class NActivityHelper : public SingletonNew<NActivityHelper> {
public:
    // --- What the scheduler keeps -----------------------------------------------------------------------------
    OrderedMap<int, NActivityState> StateDict;    // by row
    OrderedMap<int, NResourceStatus> BundleDict;  // of its art, by row; only of those that have some
    std::vector<std::string> ManuallyLoadBundle;  // bundles that features want whatever runs
    bool IsInitialized = false;                   // the states are known

    // --- States -----------------------------------------------------------------------------------------------
    static bool IsActivityRunning(int eventId);
    static bool IsActivityRunning(std::string_view activityTag);
    static bool IsActivityPreNoticing(std::string_view activityTag);
    static bool IsActivityActive(std::string_view activityTag);  // it runs, is unlocked, and the player is logged in
    static bool IsActivityIdUnlock(int eventId);
    static bool IsActivityUnlock(std::string_view activityTag, std::string_view eventParam = {});
    static bool IsActivitySupport(int eventId);  // its kind is switched on

    static std::vector<int> CurrentActivities();  // announced or running
    // Those in force, whatever their state. `eventParam`: only of this variant.
    static std::vector<int> GetActivitiesWithTag(std::string_view activityTag, std::string_view eventParam = {});
    // The first one in the table; -1: none
    static int GetRunningActivities();
    static int GetRunningActivitiesWithTag(std::string_view activityTag);
    static int GetPreNoticingActivityWithTag(std::string_view activityTag);
    static void GetActivitieStateWithTag(std::string_view activityTag, TableRow<NTableEvent>& cfg,
                                         NActivityState& state);

    // --- Dates ------------------------------------------------------------------------------------------------
    static constexpr DateTime noDate = ActivityRun::noDate;  // there is none
    // Of the run that goes on at that date, else of the next one.
    static DateTime GetNextStartDate(int eventId, const DateTime& date);
    static DateTime GetNextEndDate(int eventId, const DateTime& date);
    // The same, but `date` itself when there is none.
    static DateTime GetCurrentStartDate(int eventId, const DateTime& date);
    static DateTime GetCurrentEndDate(int eventId, const DateTime& date);
    static DateTime GetActivityStartDate(std::string_view activityTag, const DateTime& date,
                                         std::string_view eventParam = {});
    static std::vector<int> GetRunningActivitiesForGivenDate(const DateTime& date);  // on that day, by their rows alone

    // A run is named by its first day: 20240229. By tag: that of the first event in the table that runs, else the next.
    static int GetLoopActivityUniqueId(std::string_view activityTag, std::string_view eventParam = {});
    static int GetLoopActivityUniqueId(int eventId);
    static DateTime GetLoopActivityStartDateByUniqueId(int id);

    // --- Countdowns, in seconds -------------------------------------------------------------------------------
    static constexpr int never = 2'147'483'647;
    static int GetActivityEndCountdown(int eventId);
    static int GetActivityEndCountdown(std::string_view activityTag, std::string_view eventParam = {});  // 0: none runs
    static int GetActivityStartCountdown(std::string_view activityTag);

    // --- Texts and pictures; "": none -------------------------------------------------------------------------
    static std::string GetActivityIcon(std::string_view activityTag, std::string_view eventParam = {});
    static std::string GetActivityTitle(std::string_view activityTag);
    static std::string GetActivityDescription(std::string_view activityTag);
    static std::string GetActivityPreNoticeTitle(std::string_view activityTag);  // of the next one
    static std::string GetActivityPreNoticeIcon(std::string_view activityTag);

    // --- Stories with which events begin ----------------------------------------------------------------------
    static bool IsActivityStartStoryPass(std::string_view activityTag);
    static std::vector<TableRow<NTableStory>> GetUntriggeredStoryForRunningActivity(int roomId);
    static void CheckActivityResetStartStory(int eventId);  // told without its dialog, it can be told once more
};
