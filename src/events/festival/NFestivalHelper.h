#pragma once

#include <string>

#include "core/time/DateTime.h"
#include "tables/NTableManager.h"

// Which festival runs, which one was the last, and whether the player has bought a longer one. Their dates are those
// of the game day.
class NFestivalHelper {
public:
    // Settings about the festival that the servers named last.
    static constexpr const char *CURRENT_FESTIVAL_KEY = "current_festival",
                                *CURRENT_FESTIVAL_LVL_KEY = "current_festival_level",
                                *CURRENT_FESTIVAL_END_TIME = "current_festival_end_time",
                                *CURRENT_FESTIVAL_NOTICE_TIME = "current_festival_notice_time";

    static std::string FestivalArtResId();        // whose pictures adorn the game now, also before the log-in
    static std::string CurrentRunningFestival();  // "": there is none
    static std::string LatestFestival();          // of those that have begun, the one with the latest end
    static bool FestivalActive();                 // one runs, and the player may take part
    static bool IsDuringFestivalOvertime();       // the extension that he bought
    static DateTime GetFestivalEndTime(std::string_view festivalId);
    static bool CheckAllRoomFurGroupAndFurBuyComplete(std::string_view festivalId);  // the player has all its furniture
    static bool IsFestivalExpired(std::string_view festivalId);
    static std::string GetStoryTriggerKey(std::string_view festivalId);  // setting: day of the year of its last pop-up
    static bool IsResourceLoaded(std::string_view festivalId = {});      // ""; of the festival that runs
};
