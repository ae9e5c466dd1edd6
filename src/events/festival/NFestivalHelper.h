#pragma once

#include <string>

#include "core/time/DateTime.h"
#include "engine/base/Found.h"
#include "tables/NTableManager.h"

class NGameDialogBase;
class NOwnedHousesData;
class NRoomData;

// A price in a festival's currency, of which gems may stand in for what the player lacks. -1: nothing of that kind.
struct FestivalPrice {
    int festivalNum = -1, gemNum = -1;
    bool IsInBoth() const { return festivalNum > 0 && gemNum > 0; }
};

// Which festival runs, which one was the last, and whether the player has bought a longer one. Their dates are those
// of the game day.
class NFestivalHelper {
public:
    // What the next start goes by until tables and servers are there: the festival that ran or was announced when the
    // player was last logged in.
    static constexpr const char *CURRENT_FESTIVAL_KEY = "current_festival",
                                *CURRENT_FESTIVAL_LVL_KEY = "current_festival_level",
                                *CURRENT_FESTIVAL_END_TIME = "current_festival_end_time",
                                *CURRENT_FESTIVAL_BEGIN_TIME = "current_festival_begin_time",
                                *CURRENT_FESTIVAL_NOTICE_TIME = "current_festival_notice_time";
    static void RememberForNextStart();

    static std::string FestivalArtResId();        // whose pictures adorn the game now, also before the log-in
    static bool IsArtForPlayer();                 // he has its level; known before there is a save
    static std::string CurrentRunningFestival();  // "": there is none
    static std::string LatestFestival();          // of those that have begun, the one with the latest end
    static DateTime LatestFestivalEndTime();
    // Whose bundles are needed: of the one that runs or is announced; "": of none.
    static std::string GetRecentFestivalIdThatNeedResource();
    static std::string AnnouncedFestival();                                // "": none
    static double GetFestivalStartCountDown(std::string_view festivalId);  // seconds, while it is announced; else 0
    static double GetCurFestivalStartCountDown();                          // of the one whose bundles are needed
    static std::string FestivalM3RelatedId();                              // whose currency lies in levels
    static int CurrentFestivalCurrencyCreatePercent(bool weeklyChallenge, std::string festivalId);  // the chance of it
    static bool FestivalActive();  // one runs, and the player may take part
    // The one that adds a present to these gems. None when the player has had all of them.
    static TableRow<NTableFestival> GiverFor(TableRow<NTableIapStore> gems);
    static double CurrentRunningFestivalLeftSecs();
    static bool NeedShowExpireReminder();                       // offers say that it ends soon
    static bool IsDuringFestivalOvertime();                     // the extension that he bought
    static int FestivalOvertimeCountdown();                     // seconds of it; below 0 once it is over
    static bool NeedLongtimeOpen(std::string_view festivalId);  // testers have a month more of the newest one
    static DateTime GetFestivalPreNoticeTime(std::string_view festivalId);
    static DateTime GetFestivalStartTime(std::string_view festivalId);
    // "From {0}/{1}/{2} on": the year, month and day on which it begins where the player is. "": there is no such one.
    static std::string GetFestivalStartTime(std::string_view format, std::string_view festivalId);
    static bool IsFestivalInComming(std::string_view festivalId);  // it isn't announced yet
    static DateTime GetFestivalEndTime(std::string_view festivalId);
    static void RecordDetailDialogOpen();  // the player has seen today what the festival is about
    static bool CheckAllRoomFurGroupAndFurBuyComplete(std::string_view festivalId);  // the player has all its furniture
    static bool IsFestivalExpired(std::string_view festivalId);
    static std::string GetFestivalExpiredKey(std::string_view festivalId);  // setting: 1 once it has ended
    static std::string GetStoryTriggerKey(std::string_view festivalId);  // setting: day of the year of its last pop-up
    static bool IsResourceLoaded(std::string festivalId = {});           // "": of the one whose bundles are needed

    // What is here of the one whose bundles are needed, opened or not.
    static bool IsResourceDownloaded();
    static bool IsUIResourceDownloaded();  // with the portraits
    static bool IsHouseResourceDownloaded();
    static bool IsCharacterDownloaded();

    // The extension of the latest festival: sold for some hours after its end, unless all its rooms are furnished.
    static int FestivalOverTimePackCountdown();  // -1: it is not for sale
    static bool ShouldDisplayOvertimeSalePack(bool needLogin);
    // Offers it. Where that can't be, a tip may tell so.
    static Ref<NGameDialogBase> ShowFestivalOvertimePack(bool tipIfFail);
    static bool IsDuringFestivalOTGenerally();  // it can be bought, or was
    static bool IsDuringFestivalOTGenerally(std::string_view festivalId);
    static bool IsFestivalOvertimeButNotPurchased(std::string_view festivalId);
    static bool IsFestivalOvertimeAndPurchased(std::string_view festivalId);

    // The same of the festival that has the room.
    static bool IsFestivalRoomOvertimeButNotPurchased(int roomId);
    static bool IsFestivalRoomOvertimeAndPurchased(int roomId);

    // --- Its rooms
    static bool IsRoomIconLoaded();                                       // the pictures of rooms for lists
    static int GetFestivalFirstRoomId(std::string_view festivalId);       // -1: it has none
    static int GetFestivalRoomCount(std::string_view festivalId);         // the same
    static int GetFestivalLastUnlockRoomId(std::string_view festivalId);  // -1: the player has none
    static std::vector<Found<NRoomData>> GetFestivalAllUnlockRooms(std::string_view festivalId);
    static Found<NRoomData> GetNewestUnlockedRoom(std::string_view festivalId);
    static Found<NRoomData> GetCurFestivalRoomData();                 // the first that isn't furnished yet
    static bool HasFestivalRoomEntered(std::string_view festivalId);  // the player has been in one of them
    static bool ShouldShowFestivalRoomShortcut();                     // its story has shown him the way
    // It belongs to a festival that is over, and the player may not keep it. `friendsHouses`: of him whose home it is.
    static bool CheckDeprecatedFestivalRoom(int roomId, Found<NOwnedHousesData> friendsHouses = {});
    static std::vector<int> DeprecatedFestivalRoomIds(Found<NOwnedHousesData> friendsHouses = {});
    static bool IsFestivalAllRoomsDecorated(std::string_view festivalId);
    static bool CurrentFestivalRoomReservedBecauseofIAP();                  // the room in which the player is
    static Ref<NGameDialogBase> ShowRoomKeepDialog(const NRoomData& room);  // what is missing to keep it
    // Rooms of the first festivals, which are kept on terms of their own.
    static bool CheckContainOldRoomId(int roomId);
    static bool CheckContainNewOldRoomId(int roomId);

    // --- Its currency
    static int CurrentFestivalCurrencyId();  // 0: none lies in levels
    static std::string CurrentFestivalCurrencyIcon();
    static std::string CurrentFestivalCurrencyTitle();
    static long long GetFestivalCurrencyCountForId(std::string_view festivalId);  // what the player has
    // It covers all that he doesn't have yet.
    static bool CheckCurrencyEnough(std::string_view festivalId);
    // He was told so, and hasn't spent it on something else since: levels have no more of it.
    static bool IsCurrencyEnough(std::string_view festivalId);
    static int GetFestivalCanUnlockCount();  // places of the current room that he can pay
    // What all places and styles cost; the last: those that he has.
    static int GetRoomConsumeCurrencyTotalNum(int roomId);
    static int GetAllRoomConsumeCurrencyTotalNum(std::string_view festivalId);
    static int GetUnlockRoomConsumeCurrencyTotalNum(std::string_view festivalId);

    static TableRow<NTableItem> GetItemFestivalForRoomId(int roomId);  // its currency; none: no festival has the room
    static FestivalPrice ConvertFestivalCurrency(TableRow<NTableFurnitureGroup> group);
    static FestivalPrice ConvertFestivalCurrency(TableRow<NTableFurnitureGroup> group, int styleIndex);
    static bool CheckDecorationBuyTwoCurrency(TableRow<NTableFurnitureGroup> group, int styleIndex) {
        return ConvertFestivalCurrency(group, styleIndex).IsInBoth();
    }
};
