// The rooms of festivals: which of them the player has, and which he keeps.
#include <algorithm>

#include "events/festival/NFestivalHelper.h"
#include "events/mini/housereturn/NHouseReturnHelper.h"
#include "home/rooms/NOwnedHousesData.h"
#include "runtime/NGameRuntime.h"
#include "tables/EventTables.h"
#include "tables/HomeTables.h"
#include "tables/StoryTables.h"
#include "userdata/NUserData.h"
#include "userdata/queries/Festivals.h"
#include "userdata/queries/Home.h"
#include "userdata/shop/NUserIAPData.h"

int NFestivalHelper::GetFestivalFirstRoomId(std::string_view festivalId) {
    const auto& rooms = NGameTableTools::GetFestivalRooms(festivalId);
    // front() on an empty list is undefined, so the test has to come first.
    return rooms.empty() ? -1 : rooms.front()->Id;
}

int NFestivalHelper::GetFestivalRoomCount(std::string_view festivalId) {
    const auto& rooms = NGameTableTools::GetFestivalRooms(festivalId);
    return rooms.empty() ? -1 : static_cast<int>(rooms.size());
}

std::vector<Found<NRoomData>> NFestivalHelper::GetFestivalAllUnlockRooms(std::string_view festivalId) {
    std::vector<Found<NRoomData>> unlocked;
    // The list keeps the order of the table, which GetNewestUnlockedRoom and
    // GetCurFestivalRoomData rely on. Without user data it is empty, so callers need no test of
    // their own.
    if (const auto user = NGameRuntime::UserData())
        for (const auto& row : NGameTableTools::GetFestivalRooms(festivalId))
            if (const auto room = user->ownedHouses().getUnlockedRoom(row)) unlocked.push_back(room);
    return unlocked;
}

Found<NRoomData> NFestivalHelper::GetNewestUnlockedRoom(std::string_view festivalId) {
    // Newest means last in table order; the time of unlocking plays no part.
    const auto rooms = GetFestivalAllUnlockRooms(festivalId);
    return rooms.empty() ? Found<NRoomData>() : rooms.back();
}

int NFestivalHelper::GetFestivalLastUnlockRoomId(std::string_view festivalId) {
    const auto room = GetNewestUnlockedRoom(festivalId);
    return room ? room->id() : -1;
}

Found<NRoomData> NFestivalHelper::GetCurFestivalRoomData() {
    // During a bought extension CurrentRunningFestival names the latest festival, so its
    // unfurnished rooms are still found after its end.
    for (const auto& room : GetFestivalAllUnlockRooms(CurrentRunningFestival()))
        if (!room->allDecorated()) return room;
    return {};
}

bool NFestivalHelper::HasFestivalRoomEntered(std::string_view festivalId) {
    return std::ranges::any_of(GetFestivalAllUnlockRooms(festivalId), [](const auto& room) {
        return room->BlueprintDisplayed() || room->GetOwnedFurGroupCount(true) > 0;
    });
}

bool NFestivalHelper::ShouldShowFestivalRoomShortcut() {
    if (!FestivalActive() && !IsDuringFestivalOTGenerally()) return false;
    // While the extension is only on sale no festival runs, hence the step to the latest one.
    const std::string running = CurrentRunningFestival(), festival = running.empty() ? LatestFestival() : running;
    return std::ranges::any_of(NTableManager::GetStory().entries(), [&](const auto& story) {
        return story.FestivalId == festival && NGameRuntime::UserData()->IsStoryPassed(story.Id);
    });
}

bool NFestivalHelper::IsFestivalAllRoomsDecorated(std::string_view festivalId) {
    const auto& rooms = NGameTableTools::GetFestivalRooms(festivalId);
    // std::all_of is true for an empty range, so a festival without rooms is ruled out first. The
    // table's rooms are walked, not the player's, so one locked room makes the answer false.
    return !rooms.empty() && std::all_of(rooms.begin(), rooms.end(), [](const auto& row) {
        const auto room = NGameRuntime::UserData()->ownedHouses().getUnlockedRoom(row);
        return room && room->allDecorated();
    });
}

bool NFestivalHelper::CurrentFestivalRoomReservedBecauseofIAP() {
    const NUserData& user = *NGameRuntime::UserData();
    const auto room = user.ownedHouses().GetCurRoom();
    return room && user.iapData().HasBoughtFestivalRoomReservePack(room->id());
}

bool NFestivalHelper::CheckDeprecatedFestivalRoom(int roomId, Found<NOwnedHousesData> friendsHouses) {
    const auto row = NTableManager::GetRoomByID(roomId);
    const std::string festival = NGameTableTools::GetFestivalIdForRoomId(roomId);
    // Nothing counts as deprecated while its festival runs, can be extended or hasn't ended yet,
    // nor does a room that belongs to no festival.
    if (!row || row->Type != NGameTableTools::ROOM_TYPE_FESTIVAL || festival.empty() ||
        festival == CurrentRunningFestival() || IsDuringFestivalOTGenerally(festival) || !IsFestivalExpired(festival))
        return false;
    const auto room = (friendsHouses ? *friendsHouses : NGameRuntime::UserData()->ownedHouses()).getUnlockedRoom(row);
    const bool isBack = NHouseReturnHelper::IsEventPlay() && NHouseReturnHelper::GetCurFestivalId() == festival;
    // A room he has is deprecated unless it is reserved or has come back with the return event now
    // in play. One he lacks is deprecated unless that event is about its festival.
    return room ? !room->IsFestivalRoomReserve() && !(isBack && room->IsRoomReturn()) : !isBack;
}

std::vector<int> NFestivalHelper::DeprecatedFestivalRoomIds(Found<NOwnedHousesData> friendsHouses) {
    std::vector<int> ids;
    // Both loops follow table order, so the ids come out grouped by festival.
    for (const auto& festival : NTableManager::GetFestival().entries())
        for (const auto& room : NGameTableTools::GetFestivalRooms(festival.Id))
            if (CheckDeprecatedFestivalRoom(room->Id, friendsHouses)) ids.push_back(room->Id);
    return ids;
}

bool NFestivalHelper::CheckContainOldRoomId(int roomId) { return roomId == 10001 || roomId == 10002; }
// The range includes both ends and leaves out 10001 and 10002, so no room passes both checks.
bool NFestivalHelper::CheckContainNewOldRoomId(int roomId) { return roomId >= 10003 && roomId <= 10005; }
