#pragma once

#include <string>
#include <vector>

#include "tables/NTableManager.h"

// The festival that comes back for a time, and the packs that are sold for it.
class NHouseReturnHelper {
public:
    static bool IsEventOpenOrPlay();  // the player may choose a festival, or has chosen one
    static bool IsEventPlay();
    static TableRow<NTableHouseReturn> GetCurHouseReturnEntry();
    // The festival to which the player has returned in this run; before that, the one that is offered to him. "": none.
    static std::string GetCurFestivalId();
    static std::vector<int> GetCurRoomIds();  // those of its rooms that come back
    static bool ChooseFestival();             // looks anew which one is offered. False: there is none
    static TableRow<NTableFestival> GetCurFestivalEntry();
    static TableRow<NTableHouse> GetCurHouseEntry();  // of that festival
    static int GetEndCountdown();                     // seconds until the event ends
    static bool CheckIsPlayHouseReturnRoom(int roomId);
    static bool CheckIsPlayHouseReturnFestival(std::string_view festivalId);  // the player is at home, and plays it
    static bool IsInHouseReturnFestival();                                    // he is in one of its rooms
    static bool IsResourceForOpenReady();  // the files of the event, the festival and its rooms
    static std::string GetEventBundleName();
    static int GetPreNoticeCountDown();                            // seconds until it begins
    static bool CheckPreRoomDecorate(TableRow<NTableRoom>& room);  // the player has furnished that room first
    static bool CheckFestivalCurrencyEnough();                     // he can pay for all that is left
    // Whether furniture of the room costs gems in place of a festival's currency: it was brought back and is kept, but
    // its festival is away again. Always tells whether it was brought back.
    static bool CheckConvertFestivalCurrencyUseDiamond(int roomId, bool& isRoomReturn);
    static std::vector<TableRow<NTableStory>> GetFesRoomStorys(int roomId);  // none for other rooms
    static std::vector<int> GetHouseReturnFurniturePackages();
    static std::vector<TableRow<NTableIapStore>> GetHouseReturnFurniturePackagesOfRoom(int roomId);
    static int FestivalPackOf(int packId);                // for which it stands, or itself
    static std::vector<int> GetCurCoinPackageIapEntry();  // packs with the festival's currency
};
