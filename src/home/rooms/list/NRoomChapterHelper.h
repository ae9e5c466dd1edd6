#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Enum.h"
#include "engine/base/Found.h"
#include "tables/NTableManager.h"

class NOwnedHousesData;

// The kind of house that the room list shows.
ENUM(NRoomChapterCurrentRoomType, Invalid, Normal, Festival, Pet)

// What the room list shows of the home on the screen: which houses and rooms, in which order, and how far each is.
class NRoomChapterHelper {
public:
    using House = TableRow<NTableHouse>;
    using Room = TableRow<NTableRoom>;
    using RoomType = NRoomChapterCurrentRoomType;

    // Where the list stands. Its parts write it, and it stays when the list is closed.
    static inline House PreviousHouseEntry, CurrentHouseEntry;
    static inline Room CurrentRoomEntry;                // in the middle
    static inline std::string RoomSwitchType = "main";  // or "event": which rooms of a main house are listed
    static inline RoomType CurrentRoomType = RoomType::Invalid;

    static Found<NOwnedHousesData> OwnedHouses();  // of him whose home is on the screen
    static bool IsInOwnHome();

    // --- Houses -------------------------------------------------------------------------------------------------
    // `checkResources`: festivals only once their pictures are here.
    static std::vector<House> FilterHouseEntries(RoomType houseType, bool checkResources);
    static bool IsMainHouseNeedDisplayLock(House house);  // one that lacks nothing but the player's level is open
    static bool IsHouseFullyDecorated(House house, RoomType roomType);
    static bool HasUnlockedEventRoomInHouse(House house);
    static bool IsEventRoomUnlockedForHouse(House house);  // the same, of main houses, whether they are shown or not
    static House GetNewestUnlockHouse(RoomType roomType);
    static House GetNewestUnlockEventHouse();
    static House GetForeshowHouseEntry();  // the one that is to come
    static bool IsForeshowHouseEntry(House house);

    // --- Houses of festivals --------------------------------------------------------------------------------------
    static std::string GetFestivalIdForHouse(House house);        // "": it belongs to none
    static bool HasStaffInFestival(std::string_view festivalId);  // the player has something of it
    static bool IsFestivalHouseResourceReady(House house);
    static bool IsFestivalHouseExpired(House house);
    static bool IsFestivalHouseInComming(House house);  // nothing is told of it yet
    static bool IsFestivalHouseInPreNotice(House house);
    static bool IsFestivalHouseRunning(House house);

    // --- Rooms ----------------------------------------------------------------------------------------------------
    static std::vector<Room> GetFilterRoomEntries(House house, std::string_view roomSwitchType);
    // With one room that is to come at the most, at the end of the newest main house.
    static std::vector<Room> DeduplicateForeshowRoomEntries(const std::vector<Room>& rooms);
    static Room GetNewestUnlockRoom();  // of the house that is shown
    static Room GetNewestUnlockRoom(RoomType roomType);
    static bool IsForeshowRoomEntry(Room room);
    static bool IsFestivalRoomReserved(Room room);
    static bool IsFestivalRoomExpired(Room room);

    static void OpenList(House house, Room room);  // there, on the tab of that room
};
