#pragma once

#include <string>

#include "core/time/DateTime.h"
#include "engine/base/Found.h"
#include "tables/NTableManager.h"

class NOwnedHousesData;

// A price in a festival's currency, of which gems may stand in for what the player lacks. -1: nothing of that kind.
struct FestivalPrice {
    int festivalNum = -1, gemNum = -1;
    bool IsInBoth() const { return festivalNum > 0 && gemNum > 0; }
};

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
    // Whose bundles are needed: of the one that runs or is announced; "": of none.
    static std::string GetRecentFestivalIdThatNeedResource();
    static double GetFestivalStartCountDown(std::string_view festivalId);  // seconds, while it is announced; else 0
    static std::string FestivalM3RelatedId();                              // whose currency lies in levels
    static int CurrentFestivalCurrencyCreatePercent(bool weeklyChallenge, std::string festivalId);  // the chance of it
    static bool CanRoomsOpen();    // there is a module that gives what they cost
    static bool FestivalActive();  // one runs, and the player may take part
    // The one that adds a present to these gems. None when the player has had all of them.
    static TableRow<NTableFestival> GiverFor(TableRow<NTableIapStore> gems);
    static double CurrentRunningFestivalLeftSecs();
    static bool IsDuringFestivalOvertime();  // the extension that he bought
    static DateTime GetFestivalStartTime(std::string_view festivalId);
    // "From {0}/{1}/{2} on": the year, month and day on which it begins where the player is. "": there is no such one.
    static std::string GetFestivalStartTime(std::string_view format, std::string_view festivalId);
    static bool IsFestivalInComming(std::string_view festivalId);  // it isn't announced yet
    static DateTime GetFestivalEndTime(std::string_view festivalId);
    static void RecordDetailDialogOpen();  // the player has seen today what the festival is about
    static bool CheckAllRoomFurGroupAndFurBuyComplete(std::string_view festivalId);  // the player has all its furniture
    static bool IsFestivalExpired(std::string_view festivalId);
    static std::string GetStoryTriggerKey(std::string_view festivalId);  // setting: day of the year of its last pop-up
    static bool IsResourceLoaded(std::string festivalId = {});           // "": of the one whose bundles are needed

    // The extension of the latest festival: sold for some hours after its end, unless all its rooms are furnished.
    static int FestivalOverTimePackCountdown();  // -1: it is not for sale
    static bool ShouldDisplayOvertimeSalePack(bool needLogin);
    // Offers it. Where that can't be, a tip may tell so.
    static void ShowFestivalOvertimePack(bool tipIfFail);
    static bool IsDuringFestivalOTGenerally(std::string_view festivalId);  // it can be bought, or was
    static bool IsFestivalOvertimeButNotPurchased(std::string_view festivalId);
    static bool IsFestivalOvertimeAndPurchased(std::string_view festivalId);

    // The same of the festival that has the room.
    static bool IsFestivalRoomOvertimeButNotPurchased(int roomId);
    static bool IsFestivalRoomOvertimeAndPurchased(int roomId);

    static bool IsRoomIconLoaded();                                  // the pictures of rooms for lists
    static int GetFestivalFirstRoomId(std::string_view festivalId);  // -1: it has none
    // It belongs to a festival that is over, and the player may not keep it. `friendsHouses`: of him whose home it is.
    static bool CheckDeprecatedFestivalRoom(int roomId, Found<NOwnedHousesData> friendsHouses = {});
    static std::vector<int> DeprecatedFestivalRoomIds();  // those that the player has
    static bool IsFestivalAllRoomsDecorated(std::string_view festivalId);
    static bool CurrentFestivalRoomReservedBecauseofIAP();  // the room in which the player is
    // Rooms of the first festivals, which are kept on terms of their own.
    static bool CheckContainOldRoomId(int roomId);
    static bool CheckContainNewOldRoomId(int roomId);

    static TableRow<NTableItem> GetItemFestivalForRoomId(int roomId);  // its currency; none: no festival has the room
    static FestivalPrice ConvertFestivalCurrency(TableRow<NTableFurnitureGroup> group);
    static FestivalPrice ConvertFestivalCurrency(TableRow<NTableFurnitureGroup> group, int styleIndex);
    static bool CheckDecorationBuyTwoCurrency(TableRow<NTableFurnitureGroup> group, int styleIndex) {
        return ConvertFestivalCurrency(group, styleIndex).IsInBoth();
    }
};
