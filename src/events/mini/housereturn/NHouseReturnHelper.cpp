/*
 * Answers which festival and rooms are coming back, whether the event runs and is downloaded, and
 * which packs belong to it. ChooseFestival picks an offer and keeps it in memory; once a festival
 * id is saved in the user data, that one takes precedence over the offer. The other queries build
 * on GetCurFestivalId and GetCurRoomIds, so both stages look the same to callers.
 */
#include "events/mini/housereturn/NHouseReturnHelper.h"

#include <algorithm>

#include "core/bus/NEventManager.h"
#include "core/numbers/NConsistentRandom.h"
#include "core/time/NTimeUtils.h"
#include "engine/base/Contains.h"
#include "engine/base/ProcessState.h"
#include "events/festival/NFestivalHelper.h"
#include "events/framework/NActivityHelper.h"
#include "events/framework/NEventHelper.h"
#include "home/main/ShownHome.h"
#include "home/rooms/NOwnedHousesData.h"
#include "home/rooms/RoomListEvents.h"
#include "runtime/NGameRuntime.h"
#include "tables/EventTables.h"
#include "tables/HomeTables.h"
#include "tables/StoryTables.h"
#include "userdata/NUserData.h"
#include "userdata/mini/NHouseReturnData.h"
#include "userdata/queries/Events.h"
#include "userdata/queries/Festivals.h"
#include "userdata/queries/Home.h"

static const NHouseReturnData& Data() { return NGameRuntime::UserData()->HouseReturnData(); }

// Table columns that aren't used hold 0, which must not end up in a list of packs.
static void AddPacks(std::vector<int>& packs, std::initializer_list<int> ids) {
    for (const int id : ids)
        if (id != 0) packs.push_back(id);
}

bool NHouseReturnHelper::IsEventOpenOrPlay() {
    // The user data is tested for null before Data() reads it, so this and IsEventPlay can be
    // asked before a user is loaded. Most other queries here need one.
    return IsEventPlay() || (NGameRuntime::UserData() && Data().State() == NHouseReturnData::EventState::OPEN);
}

bool NHouseReturnHelper::IsEventPlay() {
    return NGameRuntime::UserData() && Data().State() == NHouseReturnData::EventState::PLAY;
}

TableRow<NTableHouseReturn> NHouseReturnHelper::GetCurHouseReturnEntry() {
    return NTableManager::GetHouseReturnByID(Data().HouseReturnId());
}

// Which festival comes back ------------------------------------------------------------------------------------------

namespace {
struct Offer {
    std::string festivalId;
    std::vector<int> roomIds;
};
}  // namespace
// Remembers that the reset hook is registered, so repeated choices add it just once. The hook
// clears this flag as well, and the next choice registers it anew.
static bool isListed = false;
static Offer offered;  // it takes a look at all festivals, and lists of rooms ask for it all the time

// Those that he doesn't have for good.
static std::vector<int> RoomsToReturn(const NTableFestival::Entry& festival) {
    // A room counts if he doesn't own it, or owns it without its being reserved for good.
    std::vector<int> rooms;
    for (const auto& room : NGameTableTools::GetFestivalRooms(festival.Id)) {
        const auto owned = NGameRuntime::UserData()->ownedHouses().getUnlockedRoom(room);
        if (!owned || !owned->IsFestivalRoomReserve()) rooms.push_back(room->Id);
    }
    return rooms;
}

// One that began long ago, and wasn't the last to return. The lowest FESTIVAL_RETURN_PRIORITY comes first; of several
// each player always gets the same.
bool NHouseReturnHelper::ChooseFestival() {
    constexpr double longAgo = 90;  // days
    const DateTime now = NTimeUtils::GetServerUTCTime();
    std::vector<Offer> offers;
    int priority = 0;
    for (const auto& festival : NTableManager::GetFestival().entries()) {
        // Works in one pass over the table. With priorities 3, 1, 2, 1 in table order, the 3 is
        // listed, the first 1 replaces it, the 2 is skipped and the last 1 joins, which leaves two
        // offers.
        const bool isLater = !offers.empty() && festival.FestivalReturnPriority > priority;
        if (isLater || festival.Id == Data().LastHouseReturnFes() ||
            (now - NFestivalHelper::GetFestivalStartTime(festival.Id)).TotalDays() <= longAgo)
            continue;
        auto rooms = RoomsToReturn(festival);
        // Tested before the priority is touched: a festival with nothing left to return must not
        // push out one that still has rooms.
        if (rooms.empty()) continue;
        if (festival.FestivalReturnPriority < priority) offers.clear();
        priority = festival.FestivalReturnPriority;
        offers.push_back({festival.Id, std::move(rooms)});
    }
    // The old offer goes first, so that a choice without candidates leaves none behind.
    offered = {};
    if (offers.empty()) return false;
    if (!std::exchange(isListed, true)) ProcessState::OnReset([] { offered = {}, isListed = false; });
    // Sorting by id makes the pick independent of the table's order. With the creation time as
    // seed a player gets the same festival again as long as the candidates stay the same; a new
    // candidate can change the pick.
    std::ranges::sort(offers, {}, &Offer::festivalId);
    NConsistentRandom random(static_cast<int>(NGameRuntime::UserData()->dataCreationTime()));
    offered = offers[static_cast<size_t>(random.Range(0, static_cast<int>(offers.size()) - 1))];
    return true;
}

static bool HasReturned() { return !Data().FestivalId().empty(); }

std::string NHouseReturnHelper::GetCurFestivalId() {
    // The saved festival comes first, then the offer, but that one just while an event row is set.
    // Otherwise the id is empty, and lookups made with it are expected to find no festival.
    return HasReturned() ? Data().FestivalId() : Data().HouseReturnId() > 0 ? offered.festivalId : "";
}
std::vector<int> NHouseReturnHelper::GetCurRoomIds() {
    return HasReturned() ? Data().RoomIds() : Data().HouseReturnId() > 0 ? offered.roomIds : std::vector<int>();
}

TableRow<NTableFestival> NHouseReturnHelper::GetCurFestivalEntry() {
    return NTableManager::GetFestivalByID(GetCurFestivalId());
}

TableRow<NTableHouse> NHouseReturnHelper::GetCurHouseEntry() {
    const auto festival = GetCurFestivalEntry();
    // Without a current festival there is no house either, so callers have to test the row.
    return festival ? NTableManager::GetHouseByID(festival->FestivalHouseId) : nullptr;
}

int NHouseReturnHelper::GetEndCountdown() {
    const DateTime now = NTimeUtils::GetNormalRefreshTime();
    const DateTime end = NActivityHelper::GetNextEndDate(Data().EventId(), now);
    // An event without an end date gives 0, the same as one that is over. Parts of a second are
    // cut off, so 90.7 gives 90.
    return end == NActivityHelper::noDate ? 0 : std::max(static_cast<int>((end - now).TotalSeconds()), 0);
}

bool NHouseReturnHelper::CheckIsPlayHouseReturnRoom(int roomId) {
    // Asks the saved rooms, not the offer: during PLAY a room of the festival that isn't among the
    // returned ones doesn't count.
    return CheckIsPlayHouseReturnFestival(NGameTableTools::GetFestivalIdForRoomId(roomId)) &&
           Contains(Data().RoomIds(), roomId);
}

bool NHouseReturnHelper::CheckIsPlayHouseReturnFestival(std::string_view festivalId) {
    // The empty id is refused because rooms outside festivals give one, and it must not equal an
    // empty current id. The shown home must also be his own, so a visit elsewhere doesn't count.
    return IsEventPlay() && !festivalId.empty() && GetCurFestivalId() == festivalId && ShownHome::Get().isOwn;
}

bool NHouseReturnHelper::IsInHouseReturnFestival() {
    if (!IsEventPlay()) return false;
    const auto room = NGameRuntime::UserData()->ownedHouses().GetCurRoom();
    return room && CheckIsPlayHouseReturnFestival(NGameTableTools::GetFestivalIdForRoomId(room->id()));
}

// Asks by event and gets the answer through a callback that writes to a local variable. The answer
// has to arrive before Send returns; if nobody replies, the room counts as not here.
static bool IsRoomHere(int roomId) {
    bool isHere = false;
    NEventManager::Instance()->Send(
        CheckRoomDownloadState::Create(roomId, [&](NResourceStatus status, float) { isHere = IsDownloaded(status); }));
    return isHere;
}

bool NHouseReturnHelper::IsResourceForOpenReady() {
    // Needs the festival's files, the event's files and every returning room. The first two tests
    // rule out a missing festival or event, and the rooms are asked last because each of them
    // costs an event.
    const std::string festival = GetCurFestivalId();
    return !festival.empty() && Data().EventId() > 0 && NFestivalHelper::IsResourceLoaded(festival) &&
           NEventHelper::IsEventResReady(Data().EventId()) && std::ranges::all_of(GetCurRoomIds(), IsRoomHere);
}

std::string NHouseReturnHelper::GetEventBundleName() {
    const auto event = NTableManager::GetEventByID(Data().EventId());
    return event ? event->ResName : "";
}

int NHouseReturnHelper::GetPreNoticeCountDown() {
    return NActivityHelper::GetActivityStartCountdown(NGameTableTools::EVENT_TYPE_HOUSE_RETURN);
}

bool NHouseReturnHelper::CheckPreRoomDecorate(TableRow<NTableRoom>& room) {
    const auto row = GetCurHouseReturnEntry();
    // Without a required room the answer is whether an event row exists at all, and the caller's
    // room stays as it was. It is set just when there is such a requirement, even if that isn't
    // met yet.
    if (!row || row->PreRoom < 1) return static_cast<bool>(row);
    room = NTableManager::GetRoomByID(row->PreRoom);
    const auto owned = NGameRuntime::UserData()->ownedHouses().getUnlockedRoom(room);
    return owned && owned->decorated();
}

bool NHouseReturnHelper::CheckFestivalCurrencyEnough() {
    return GetCurFestivalEntry() && NFestivalHelper::CheckCurrencyEnough(GetCurFestivalId());
}

bool NHouseReturnHelper::CheckConvertFestivalCurrencyUseDiamond(int roomId, bool& isRoomReturn) {
    const auto room = NGameRuntime::UserData()->ownedHouses().getUnlockedRoom(NTableManager::GetRoomByID(roomId));
    // The out parameter is written before the first return, so it is valid whatever the result is.
    isRoomReturn = room && room->IsRoomReturn();
    const std::string festivalId = NGameTableTools::GetFestivalIdForRoomId(roomId);
    if (!isRoomReturn || festivalId.empty() || !room->IsFestivalRoomReserve()) return false;
    // For a returned room that he keeps, the answer is yes once the event is closed or another
    // festival is the current one. While its own festival is back, it is no.
    return Data().State() == NHouseReturnData::EventState::CLOSE || GetCurFestivalId() != festivalId;
}

std::vector<TableRow<NTableStory>> NHouseReturnHelper::GetFesRoomStorys(int roomId) {
    std::vector<TableRow<NTableStory>> stories;
    // A room outside a festival gives an empty list without a walk through the story table.
    if (NGameTableTools::GetFestivalIdForRoomId(roomId).empty()) return stories;
    for (const auto& story : NTableManager::GetStory().entries())
        if (story.RoomId == roomId) stories.push_back(story);
    return stories;
}

// Up to six ids for both rooms, singles first. Unlike the list for one room, these aren't looked
// up in the store table, so an id here may have no pack behind it.
std::vector<int> NHouseReturnHelper::GetHouseReturnFurniturePackages() {
    std::vector<int> packs;
    if (const auto row = GetCurHouseReturnEntry())
        AddPacks(packs, {row->FurnitureRoom1SinglepckIapId, row->FurnitureRoom2SinglepckIapId,
                         row->GetFurnitureRoom1PckIapIdByIndex(0), row->GetFurnitureRoom1PckIapIdByIndex(1),
                         row->GetFurnitureRoom2PckIapIdByIndex(0), row->GetFurnitureRoom2PckIapIdByIndex(1)});
    return packs;
}

// Up to two ids, and an empty list without an event row. The coin button takes the empty list to
// mean that there is nothing to sell.
std::vector<int> NHouseReturnHelper::GetCurCoinPackageIapEntry() {
    std::vector<int> packs;
    if (const auto row = GetCurHouseReturnEntry())
        AddPacks(packs, {row->GetCurrencyPckIapIdByIndex(0), row->GetCurrencyPckIapIdByIndex(1)});
    return packs;
}
