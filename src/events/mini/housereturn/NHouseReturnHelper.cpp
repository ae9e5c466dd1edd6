#include "events/mini/housereturn/NHouseReturnHelper.h"

#include <algorithm>

#include "core/time/NTimeUtils.h"
#include "engine/base/Contains.h"
#include "events/festival/NFestivalHelper.h"
#include "events/framework/NActivityHelper.h"
#include "home/main/ShownHome.h"
#include "home/rooms/NOwnedHousesData.h"
#include "runtime/NGameRuntime.h"
#include "tables/EventTables.h"
#include "tables/HomeTables.h"
#include "tables/StoryTables.h"
#include "userdata/NUserData.h"
#include "userdata/mini/NHouseReturnData.h"
#include "userdata/queries/Festivals.h"

static const NHouseReturnData& Data() { return NGameRuntime::UserData()->HouseReturnData(); }

static void AddPacks(std::vector<int>& packs, std::initializer_list<int> ids) {
    for (const int id : ids)
        if (id != 0) packs.push_back(id);
}

bool NHouseReturnHelper::IsEventOpenOrPlay() {
    return IsEventPlay() || (NGameRuntime::UserData() && Data().State() == NHouseReturnData::EventState::OPEN);
}

bool NHouseReturnHelper::IsEventPlay() {
    return NGameRuntime::UserData() && Data().State() == NHouseReturnData::EventState::PLAY;
}

TableRow<NTableHouseReturn> NHouseReturnHelper::GetCurHouseReturnEntry() {
    return NTableManager::GetHouseReturnByID(Data().HouseReturnId());
}

std::string NHouseReturnHelper::GetCurFestivalId() { return Data().FestivalId(); }

TableRow<NTableFestival> NHouseReturnHelper::GetCurFestivalEntry() {
    return NTableManager::GetFestivalByID(GetCurFestivalId());
}

TableRow<NTableHouse> NHouseReturnHelper::GetCurHouseEntry() {
    const auto festival = GetCurFestivalEntry();
    return festival ? NTableManager::GetHouseByID(festival->FestivalHouseId) : nullptr;
}

int NHouseReturnHelper::GetEndCountdown() {
    const DateTime now = NTimeUtils::GetNormalRefreshTime();
    const DateTime end = NActivityHelper::GetNextEndDate(Data().EventId(), now);
    return end == NActivityHelper::noDate ? 0 : std::max(static_cast<int>((end - now).TotalSeconds()), 0);
}

bool NHouseReturnHelper::CheckIsPlayHouseReturnRoom(int roomId) {
    return CheckIsPlayHouseReturnFestival(NGameTableTools::GetFestivalIdForRoomId(roomId)) &&
           Contains(Data().RoomIds(), roomId);
}

bool NHouseReturnHelper::CheckIsPlayHouseReturnFestival(std::string_view festivalId) {
    return IsEventPlay() && !festivalId.empty() && GetCurFestivalId() == festivalId && ShownHome::Get().isOwn;
}

bool NHouseReturnHelper::IsInHouseReturnFestival() {
    if (!IsEventPlay()) return false;
    const auto house = NGameRuntime::UserData()->ownedHouses().GetCurHouse();
    const auto room = house ? house->currentRoom() : nullptr;
    return room && CheckIsPlayHouseReturnFestival(NGameTableTools::GetFestivalIdForRoomId(room->id()));
}

bool NHouseReturnHelper::IsResourceForOpenReady() { return NFestivalHelper::IsResourceLoaded(GetCurFestivalId()); }

bool NHouseReturnHelper::CheckConvertFestivalCurrencyUseDiamond(int roomId, bool& isRoomReturn) {
    const auto room = NGameRuntime::UserData()->ownedHouses().getUnlockedRoom(NTableManager::GetRoomByID(roomId));
    isRoomReturn = room && room->IsRoomReturn();
    const std::string festivalId = NGameTableTools::GetFestivalIdForRoomId(roomId);
    if (!isRoomReturn || festivalId.empty() || !room->IsFestivalRoomReserve()) return false;
    return Data().State() == NHouseReturnData::EventState::CLOSE || GetCurFestivalId() != festivalId;
}

std::vector<TableRow<NTableStory>> NHouseReturnHelper::GetFesRoomStorys(int roomId) {
    std::vector<TableRow<NTableStory>> stories;
    if (NGameTableTools::GetFestivalIdForRoomId(roomId).empty()) return stories;
    for (const auto& story : NTableManager::GetStory().entries())
        if (story.RoomId == roomId) stories.push_back(story);
    return stories;
}

std::vector<int> NHouseReturnHelper::GetHouseReturnFurniturePackages() {
    std::vector<int> packs;
    if (const auto row = GetCurHouseReturnEntry())
        AddPacks(packs, {row->FurnitureRoom1SinglepckIapId, row->FurnitureRoom2SinglepckIapId,
                         row->GetFurnitureRoom1PckIapIdByIndex(0), row->GetFurnitureRoom1PckIapIdByIndex(1),
                         row->GetFurnitureRoom2PckIapIdByIndex(0), row->GetFurnitureRoom2PckIapIdByIndex(1)});
    return packs;
}

std::vector<int> NHouseReturnHelper::GetCurCoinPackageIapEntry() {
    std::vector<int> packs;
    if (const auto row = GetCurHouseReturnEntry())
        AddPacks(packs, {row->GetCurrencyPckIapIdByIndex(0), row->GetCurrencyPckIapIdByIndex(1)});
    return packs;
}
