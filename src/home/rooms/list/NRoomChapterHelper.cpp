/*
 * Decides which houses and rooms the room list shows, in what order, and which one counts as the
 * newest. The queries start from the sorted house entries or the rooms of a house, drop what
 * doesn't fit and compare the rest by order, rank or start time. Ownership is looked up in the
 * home being shown, which may be another player's, while level, festival currency and festival
 * progress come from the player's own data. CurrentHouseEntry, CurrentRoomType and RoomSwitchType
 * are shared state that several queries read without taking them as arguments, so they must be set
 * first.
 */
#include "home/rooms/list/NRoomChapterHelper.h"

#include <algorithm>

#include "core/time/NTimeUtils.h"
#include "engine/base/Log.h"
#include "events/festival/NFestivalHelper.h"
#include "events/mini/housereturn/NHouseReturnHelper.h"
#include "home/main/ShownHome.h"
#include "home/rooms/NOwnedHousesData.h"
#include "home/rooms/list/NMainRoomListDialog.h"
#include "resources/NResourceManagerEx.h"
#include "runtime/NGameRuntime.h"
#include "tables/ConfigTables.h"
#include "tables/EventTables.h"
#include "tables/HomeTables.h"
#include "ui/dialogs/NUIManager.h"
#include "userdata/NUserData.h"
#include "userdata/queries/Festivals.h"
#include "userdata/queries/Home.h"

using namespace NGameTableTools;
using Helper = NRoomChapterHelper;
using House = Helper::House;
using Room = Helper::Room;

Found<NOwnedHousesData> Helper::OwnedHouses() { return ShownHome::Get().houses; }
bool Helper::IsInOwnHome() { return ShownHome::Get().isOwn; }

// Null if there is no home, no room or the room isn't unlocked there, so callers can use the
// result as a plain yes or no.
static Found<NRoomData> Owned(Room room) {
    const auto houses = Helper::OwnedHouses();
    return houses && room ? houses->getUnlockedRoom(room) : nullptr;
}
static bool IsOwned(House house) {
    const auto houses = Helper::OwnedHouses();
    return houses && house && houses->isHouseUnlocked(house);
}
// A missing row is of no type, which lets the callers below pass on failed lookups without a
// check.
static bool IsOf(House house, std::string_view type) { return house && house->HouseType == type; }
static bool IsOf(Room room, std::string_view type) { return room && room->Type == type; }

static bool HasEventRooms() {
    const auto feature = NGameRuntime::Feature();
    return feature && feature->IsChallenge == 1;
}

// The one with the highest order; of equal ones the first.
template <class Row>
static void TakeNewer(Row& newest, const Row& row) {
    if (!newest || row->Order > newest->Order) newest = row;
}

// --- Festivals ------------------------------------------------------------------------------------------------------

std::string Helper::GetFestivalIdForHouse(House house) {
    // The first room speaks for the whole house. An id of 0 or less is an empty place, and gives
    // no festival just as a house of another type does.
    const int first = IsOf(house, HOUSE_TYPE_FESTIVASL) ? house->GetRoomByIndex(0) : 0;
    return first > 0 ? GetFestivalIdForRoomId(first) : "";
}

// The same, where it ought to have one.
static std::string FestivalOf(House house) {
    const std::string festival = Helper::GetFestivalIdForHouse(house);
    if (festival.empty()) LogWarning("没有找到house{0}对应的节日", house->Id);
    return festival;
}

// Tells whether the player has anything left from a festival: some of its currency, or an unlocked
// room that shows a blueprint or is no longer new. It keeps past festivals in the list. A
// CurrencyId of 0 skips the first test.
bool Helper::HasStaffInFestival(std::string_view festivalId) {
    const auto festival = NTableManager::GetFestivalByID(festivalId);
    if (!festival) return false;
    NUserData& user = *NGameRuntime::UserData();
    if (festival->CurrencyId != 0 && user.GetFestivalCurrencys(festival->CurrencyId) > 0) return true;
    return std::ranges::any_of(GetFestivalRooms(festivalId), [&](Room row) {
        const auto room = user.ownedHouses().getUnlockedRoom(row);
        return room && (room->BlueprintDisplayed() || !room->IsNewRoom());
    });
}

bool Helper::IsFestivalHouseResourceReady(House house) {
    if (!IsOf(house, HOUSE_TYPE_FESTIVASL) || !NFestivalHelper::IsRoomIconLoaded()) return false;
    return HasArrived(NResourceManagerEx::CheckAssetLatestStatus(house->HouseBackground));
}

// A room can be kept beyond its festival in two ways: it was reserved, or it has returned and the
// house return event is on for it. A room that isn't owned in the shown home is never reserved.
bool Helper::IsFestivalRoomReserved(Room room) {
    const auto owned = IsOf(room, ROOM_TYPE_FESTIVAL) ? Owned(room) : nullptr;
    return owned && (owned->IsFestivalRoomReserve() ||
                     (owned->IsRoomReturn() && NHouseReturnHelper::CheckIsPlayHouseReturnRoom(room->Id)));
}

bool Helper::IsFestivalRoomExpired(Room room) {
    return IsOf(room, ROOM_TYPE_FESTIVAL) && NFestivalHelper::IsFestivalExpired(GetFestivalIdForRoomId(room->Id)) &&
           !IsFestivalRoomReserved(room);
}

// One room that is still kept is enough to hold the whole house open: with three rooms, a festival
// that is over and one reserved room, the answer is false. Empty places are skipped, so a festival
// house without rooms counts as expired.
bool Helper::IsFestivalHouseExpired(House house) {
    if (!IsOf(house, HOUSE_TYPE_FESTIVASL)) return false;
    for (int i = 0; i < house->RoomCount; ++i)
        if (house->GetRoomByIndex(i) > 0 &&
            !IsFestivalRoomExpired(NTableManager::GetRoomByID(house->GetRoomByIndex(i))))
            return false;
    return true;
}

bool Helper::IsFestivalHouseInComming(House house) {
    return NFestivalHelper::IsFestivalInComming(GetFestivalIdForHouse(house));
}

bool Helper::IsFestivalHouseInPreNotice(House house) {
    const std::string festival = GetFestivalIdForHouse(house);
    return !festival.empty() && !NFestivalHelper::IsFestivalExpired(festival) &&
           NFestivalHelper::GetFestivalStartCountDown(festival) > 0;
}

bool Helper::IsFestivalHouseRunning(House house) {
    const std::string festival = GetFestivalIdForHouse(house);
    return !festival.empty() && festival == NFestivalHelper::CurrentRunningFestival();
}

// The player's level is tested first and nothing gets around it. The running festival then shows
// even if its pictures aren't here yet. A coming one needs them and a countdown above 0, and a
// past one needs them and something left from it, unless the house return event brings it back.
// Without `checkResources` the pictures count as present.
static bool IsFestivalHouseShown(House house, bool checkResources) {
    const std::string id = FestivalOf(house);
    const auto festival = NTableManager::GetFestivalByID(id);
    if (!festival || NGameRuntime::UserData()->GetLevel() < festival->Level) return false;
    if (id == NFestivalHelper::CurrentRunningFestival()) return true;
    const bool isReady = !checkResources || Helper::IsFestivalHouseResourceReady(house);
    if (!NFestivalHelper::IsFestivalExpired(id)) return isReady && NFestivalHelper::GetFestivalStartCountDown(id) > 0;
    return (isReady && Helper::HasStaffInFestival(id)) || NHouseReturnHelper::CheckIsPlayHouseReturnFestival(id);
}

static int StartOf(const std::string& festivalId) {
    return festivalId.empty() ? 0 : NTimeUtils::TimeToDateInt(NFestivalHelper::GetFestivalStartTime(festivalId));
}

// Those that go on before those that are over; then the running one, the one that has come back, and the latest.
static void SortFestivals(std::vector<House>& houses) {
    const auto returned = NHouseReturnHelper::IsEventPlay() ? NHouseReturnHelper::GetCurHouseEntry() : nullptr;
    // Tuples compare from left to right and false comes before true. The middle value matters only
    // while a house has returned: the running one then gets 0, the returned one 1, the others 2.
    // Otherwise it is 2 throughout and the start decides. Starts are negated to put the latest
    // first: -200 sorts before -100, and a house without a festival, at 0, goes last.
    const auto rank = [&](House house) {
        const int special = Helper::IsFestivalHouseRunning(house) ? 0 : returned && returned->Id == house->Id ? 1 : 2;
        return std::tuple(Helper::IsFestivalHouseExpired(house), returned ? special : 2,
                          -StartOf(Helper::GetFestivalIdForHouse(house)));
    };
    std::ranges::stable_sort(houses, {}, rank);
}

// --- Houses ---------------------------------------------------------------------------------------------------------

std::vector<House> Helper::FilterHouseEntries(RoomType houseType, bool checkResources) {
    // `checkResources` matters for festival houses only. A pet house has to be owned, whereas main
    // houses stay in while locked. Any other type empties the list.
    std::vector<House> houses = NOwnedHousesData::sortedEntries();
    std::erase_if(houses, [&](House house) {
        switch (houseType) {
            case RoomType::Normal:
                return !IsOf(house, HOUSE_TYPE_MAIN);
            case RoomType::Pet:
                return !IsOf(house, HOUSE_TYPE_PET) || !IsOwned(house);
            case RoomType::Festival:
                return !IsOf(house, HOUSE_TYPE_FESTIVASL) || !IsFestivalHouseShown(house, checkResources);
            default:
                return true;
        }
    });
    if (houseType == RoomType::Festival) SortFestivals(houses);
    return houses;
}

// A house that isn't owned goes by the room that opens its first room. The lock shows if that room
// isn't owned either, or if it is but IsBeautyEnoughAndNotLevelEnough says no. A house whose first
// room has nothing before it gets no lock.
bool Helper::IsMainHouseNeedDisplayLock(House house) {
    if (!house || IsOwned(house)) return false;
    const auto first = NTableManager::GetRoomByID(house->GetRoomByIndex(0));
    const auto before = first ? GetUnlockSelfRoomEntry(first->Id) : nullptr;
    if (!before) return false;
    const auto room = Owned(before);
    return !room || !room->IsBeautyEnoughAndNotLevelEnough();
}

// Only owned rooms can make this false. With three owned and decorated rooms and a fourth still
// closed the house counts as done, and so does one without any room of the wanted kind. Event
// rooms count along with main ones for Normal; any other type looks at festival rooms.
bool Helper::IsHouseFullyDecorated(House house, RoomType roomType) {
    if (!house || IsOf(house, HOUSE_TYPE_PET)) return false;
    for (int i = 0; i < house->RoomCount; ++i) {
        const int id = house->GetRoomByIndex(i);
        if (id <= 0) continue;
        const auto row = NTableManager::GetRoomByID(id);
        // Only logged: the missing row is of no type, so the room is passed over below.
        if (!row) LogError("house {0} 中的 room {1} 不存在", house->Id, id);
        const bool counts = roomType == RoomType::Normal ? IsOf(row, ROOM_TYPE_MAIN) || IsOf(row, ROOM_TYPE_EVENT)
                                                         : IsOf(row, ROOM_TYPE_FESTIVAL);
        const auto room = counts ? Owned(row) : nullptr;
        if (room && !room->decorated()) return false;
    }
    return true;
}

// Depends on the event room feature being on, whatever the type of the house.
// IsEventRoomUnlockedForHouse ignores the feature but accepts main houses only.
bool Helper::HasUnlockedEventRoomInHouse(House house) {
    return HasEventRooms() &&
           std::ranges::any_of(RoomsOf(house), [](Room room) { return IsOf(room, ROOM_TYPE_EVENT) && Owned(room); });
}

bool Helper::IsEventRoomUnlockedForHouse(House house) {
    return IsOf(house, HOUSE_TYPE_MAIN) &&
           std::ranges::any_of(RoomsOf(house), [](Room room) { return IsOf(room, ROOM_TYPE_EVENT) && Owned(room); });
}

// Of those with equal points the last one.
static House NewestFestivalHouse() {
    House newest;
    std::pair<int, int> most;
    for (const House& house : NOwnedHousesData::sortedEntries()) {
        if (!IsOf(house, HOUSE_TYPE_FESTIVASL)) continue;
        const std::string festival = FestivalOf(house);
        const bool isOver = Helper::IsFestivalHouseExpired(house);
        if (festival.empty() || NFestivalHelper::IsFestivalInComming(festival) ||
            (isOver && !Helper::HasStaffInFestival(festival)))
            continue;
        // The tests run in order, so a returned festival gets 9 whether it is over or running. A
        // past one gets 5 while one of its rooms is kept, and 2 if just leftovers speak for it.
        const int rank = festival == NHouseReturnHelper::GetCurFestivalId()         ? 9
                         : NFestivalHelper::IsFestivalExpired(festival)             ? (isOver ? 2 : 5)
                         : festival == NFestivalHelper::CurrentRunningFestival()    ? 10
                         : NFestivalHelper::GetFestivalStartCountDown(festival) > 0 ? 8
                                                                                    : 0;
        // Rank comes before start: a running festival at (10, 200) beats an announced one at (8,
        // 300). The start only settles equal ranks.
        const std::pair points(rank, StartOf(festival));
        if (newest && points < most) continue;
        newest = house;
        most = points;
    }
    return newest;
}

House Helper::GetNewestUnlockHouse(RoomType roomType) {
    if (roomType == RoomType::Festival) return NewestFestivalHouse();
    House newest;
    for (const House& house : FilterHouseEntries(roomType, false))
        if (IsOwned(house)) TakeNewer(newest, house);
    return newest;
}

// Goes by the sequence of the sorted entries and not by Order: the last house that fits wins.
House Helper::GetNewestUnlockEventHouse() {
    House newest;
    for (const House& house : NOwnedHousesData::sortedEntries())
        if (IsOwned(house) && IsEventRoomUnlockedForHouse(house)) newest = house;
    return newest;
}

House Helper::GetForeshowHouseEntry() {
    for (const House& house : NOwnedHousesData::sortedEntries())
        if (IsOf(house, HOUSE_TYPE_MAIN) && IsForeshowHouseEntry(house)) return house;
    return {};
}

bool Helper::IsForeshowHouseEntry(House house) { return house && house->IsForeshow == 1; }

// --- Rooms ----------------------------------------------------------------------------------------------------------

std::vector<Room> Helper::GetFilterRoomEntries(House house, std::string_view roomSwitchType) {
    // Worked out once, as it is the same for every room of the house. Unlike IsFestivalHouseShown
    // it asks for neither level, pictures nor a return.
    bool isFestivalShown = false;
    if (CurrentRoomType == RoomType::Festival && house) {
        const std::string festival = FestivalOf(house);
        isFestivalShown = !festival.empty() && (festival == NFestivalHelper::CurrentRunningFestival() ||
                                                (NFestivalHelper::IsFestivalExpired(festival)
                                                     ? HasStaffInFestival(festival)
                                                     : NFestivalHelper::GetFestivalStartCountDown(festival) > 0));
    }
    std::vector<Room> rooms = RoomsOf(house);
    std::erase_if(rooms, [&](Room room) {
        switch (CurrentRoomType) {
            case RoomType::Normal:
                // Only here does `roomSwitchType` count. Main rooms stay in while locked, so that
                // the player sees what comes next; event rooms need the feature and have to be
                // owned.
                return !IsOf(room, roomSwitchType) ||
                       (!IsOf(room, ROOM_TYPE_MAIN) &&
                        !(IsOf(room, ROOM_TYPE_EVENT) && HasEventRooms() && Owned(room)));
            case RoomType::Festival:
                return !IsOf(room, ROOM_TYPE_FESTIVAL) || !isFestivalShown;
            case RoomType::Pet:
                return !IsOf(room, ROOM_TYPE_PET);
            default:
                return true;
        }
    });
    // Callers rely on the order: the panel takes the first entry when it has no fitting room.
    std::ranges::stable_sort(rooms, {}, [](Room room) { return room->Order; });
    return rooms;
}

// Takes out the rooms that are to come and puts at most one back, at the end, if the current house
// is the last open main house. With main houses of order 1, 2 and 3, the third still to come,
// house 2 gets the extra room and house 1 doesn't.
std::vector<Room> Helper::DeduplicateForeshowRoomEntries(const std::vector<Room>& rooms) {
    std::vector<Room> result;
    std::ranges::copy_if(rooms, std::back_inserter(result), [](Room room) { return !IsForeshowRoomEntry(room); });
    // Reads CurrentHouseEntry without a check. The type test that stands first in the condition
    // below keeps it from running without a house.
    const auto isNewer = [](House house) {
        return IsOf(house, HOUSE_TYPE_MAIN) && !IsForeshowHouseEntry(house) && house->Order > CurrentHouseEntry->Order;
    };
    if (!IsOf(CurrentHouseEntry, HOUSE_TYPE_MAIN) || IsForeshowHouseEntry(CurrentHouseEntry) ||
        std::ranges::any_of(NOwnedHousesData::sortedEntries(), isNewer))
        return result;
    const auto coming = std::ranges::find_if(rooms, IsForeshowRoomEntry);
    if (coming != rooms.end()) result.push_back(*coming);
    return result;
}

static Room NewestRoomOf(House house, NRoomChapterCurrentRoomType roomType) {
    using Type = NRoomChapterCurrentRoomType;
    // Normal follows the switch between main and event rooms, so the result changes with
    // RoomSwitchType even when the caller names the type.
    const std::string type = roomType == Type::Normal     ? Helper::RoomSwitchType
                             : roomType == Type::Festival ? ROOM_TYPE_FESTIVAL
                             : roomType == Type::Pet      ? ROOM_TYPE_PET
                                                          : "";
    Room newest;
    for (const Room& room : RoomsOf(house))
        if (IsOf(room, type) && !Helper::IsForeshowRoomEntry(room) && Owned(room)) TakeNewer(newest, room);
    return newest;
}

Room Helper::GetNewestUnlockRoom() { return NewestRoomOf(CurrentHouseEntry, CurrentRoomType); }
// The house is chosen without regard to the switch. If it stands on event rooms and the newest
// house has none unlocked, the result is empty, though an older house may have one.
Room Helper::GetNewestUnlockRoom(RoomType roomType) { return NewestRoomOf(GetNewestUnlockHouse(roomType), roomType); }
bool Helper::IsForeshowRoomEntry(Room room) { return room && room->IsForeshow == 1; }

// Both rows must exist, as they are read at once. Festival and pet rooms pass the main type, which
// has no effect on them because the filter uses it for normal rooms only.
void Helper::OpenList(House house, Room room) {
    NUIManager::Instance()
        ->PushDialog<NMainRoomListDialog>("Main_New_Room_Chapter_Dialog")
        ->Init(house->Id, room->Id, room->Type == ROOM_TYPE_EVENT ? ROOM_TYPE_EVENT : ROOM_TYPE_MAIN);
}
