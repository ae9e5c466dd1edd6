// What is downloaded first, what later, and what not at all.
#include <algorithm>

#include "core/time/NTimeUtils.h"
#include "engine/web/BundleCache.h"
#include "events/festival/NFestivalHelper.h"
#include "events/framework/ActivityEvents.h"
#include "events/framework/NActivityHelper.h"
#include "events/mini/challenge/ChallengeEvents.h"
#include "events/mini/challenge/NChallengeHelper.h"
#include "events/mini/housereturn/NHouseReturnHelper.h"
#include "events/rewards/pet/NPetHelper.h"
#include "home/main/HomeEvents.h"
#include "home/rooms/NOwnedHousesData.h"
#include "resources/NOTAConfig.h"
#include "resources/NResourceLogic.h"
#include "resources/NResourceManager.h"
#include "resources/NResourceManagerEx.h"
#include "resources/loading/NAssetBundleDesc.h"
#include "resources/loading/NResourceLoader.h"
#include "runtime/LoginEvents.h"
#include "runtime/NGameConfig.h"
#include "runtime/NGameRuntime.h"
#include "runtime/NGameSettings.h"
#include "tables/ConfigTables.h"
#include "tables/EventTables.h"
#include "tables/ExploreTables.h"
#include "tables/HomeTables.h"
#include "ui/language/NLocalizationManager.h"
#include "userdata/NUserData.h"
#include "userdata/mini/NHouseReturnData.h"
#include "userdata/queries/Events.h"
#include "userdata/queries/Festivals.h"
#include "userdata/queries/Home.h"
#include "userdata/queries/RoomProgress.h"

using NGameTableTools::FindHouseForRoom;

static NResourceManagerEx& Manager() { return NResourceManagerEx::Instance(); }
// Needs a loaded player; GetCurrentRoomId tests for one before it calls this.
static NOwnedHousesData& Houses() { return NGameRuntime::UserData()->ownedHouses(); }

// The bundles with all that a room can show, each once; first what is needed first.
static std::vector<std::string> BundlesOf(int roomId) {
    std::vector<std::string> bundles;
    for (const std::string& name : NResourceLogic::GetRoomRelatedAssetNames(roomId, false)) {
        // A name is tried as an asset first, then as a bundle, and dropped if it is neither.
        // Several assets can share a bundle; its first mention decides its place, which keeps the
        // order of the names.
        auto info = Manager().GetResourceInfoForAssetName(name);
        if (!info) info = Manager().GetABInfoForBundleName(name);
        if (info && !Contains(bundles, info->name.FullName())) bundles.push_back(info->name.FullName());
    }
    return bundles;
}

// Moves the bundles to the updates but leaves their priority alone; callers that need a rank set
// it themselves.
static void Want(int roomId) {
    for (const std::string& bundle : BundlesOf(roomId)) Manager().MoveFromWaitToUpdateList(bundle);
}
static void Defer(int roomId) {
    for (const std::string& bundle : BundlesOf(roomId)) Manager().MoveFromUpdateToWaitList(bundle);
}

void NResourceLogic::ListenForPriorities() {
    Listen<ResourceSetRoomBundlesToTop>([this](const auto& event) {
        Want(event.roomId);
        SetRoomPriorityToTop(CURRENT, event.roomId, ROOM);
    });
    Listen<ResourceSetFurnitureGroupBundlesToTop>(
        [this](const auto& event) { SetFurnitureGroupPriorityToTop(event.furGroupId); });
    Listen<EventOpen>([this](const auto&) { InitEventPriority(); });
    Listen<ActivityStart>(
        [this](const auto&) { InitEventPriority(); });  // some wait for their content before they open
    Listen<RefreshActivityBundleManually>([this](const auto&) { InitEventPriority(); });
    NLocalizationManager::Instance()->LanguangeChangeEvent.Add(Bind(this, [this](const std::string& code) {
        SetPriorityToTop(CURRENT, LOCALIZE, NLocalizationManager::LOCALIZE_BUNDLE_PFX + ToLower(code));
    }));
    // A negative id becomes 0, which GetCurrentRoomId reads as nobody having been moved.
    Listen<KickToFirstRoom>([this](const auto& event) { _currentRoomBeforeKict = std::max(event.roomId, 0); });
    Listen<NewRoomUnlocked>([this](const auto& event) {
        const auto room = event.roomData ? event.roomData->entry() : nullptr;
        if (room) Send(ResourceSetRoomBundlesToTop::Create(room->NextRoom));
    });
    Listen<UserDataStableFromServer>([this](const auto&) { WantUnlockedRooms(); });
    Listen<NewHouseUnlocked>([](const auto& event) {
        // FilterUpdateResourceListForRoom defers event rooms while their house is locked; this
        // brings them back when the house opens.
        if (!event.houseData || !NChallengeHelper::IsChallengeOpen()) return;
        for (const auto& room :
             NGameTableTools::GetRoomsForHouseId(event.houseData->id(), NGameTableTools::ROOM_TYPE_EVENT))
            if (!Houses().isRoomUnlocked(room)) Want(room->Id);
    });
    Listen<ReDownloadChallengeResource>([this](const auto&) {
        for (const auto& room : NTableManager::GetRoom().entries())
            if (room.Type == NGameTableTools::ROOM_TYPE_EVENT && NChallengeHelper::IsChallengeOpen())
                if (const auto house = FindHouseForRoom(room.Id); house && Houses().isHouseUnlocked(house))
                    Want(room.Id);
        Manager().MoveFromWaitToUpdateList("challengemap");
        InitEventPriority();
    });
    Listen<DownloadOldGroupEventResource>([this](const auto& event) {
        const auto row = NTableManager::GetEventByID(event.eventId);
        if (!row) return;
        const std::string bundle(row->ResName);
        Manager().MoveFromWaitToUpdateList(bundle);
        SetPriorityToTop(CURRENT, EVENT, bundle);
    });
    Listen<ResourceChangeFestivalPriority>([this](const auto& event) { ChangeFestivalPriority(event.festivalId); });
}

// Numbers --------------------------------------------------------------------------------------------------------

// The lowest comes first: what is needed now, then what the player has, then the rest; within each by its type.
static int GetBasePriority(int period, int type) {
    // Rows follow PriorityType and columns follow PriorityPeriod, since both serve as the index: a
    // new type needs its row at the same place. Each weight occurs once in a column, so no two
    // types share a range.
    static constexpr int weights[][3] = {
        {0, 0, 0},  // CHARACTER
        {1, 1, 1},  // ROOM
        {2, 2, 9},  // LOCALIZE
        {5, 3, 3},  // EVENT
        {3, 4, 2},  // FESTVIAL
        {4, 5, 5},  // AVATAR
        {6, 6, 6},  // BRAND
        {8, 8, 8},  // ACHIEVEMENT
        {7, 7, 7},  // PET
        {9, 9, 4},  // OTHER
    };
    // A period is worth more than the largest weight, 900,000, and so decides first. An owned room
    // starts from 10,000,000 + 100,000 = 10,100,000, an event needed later from 20,300,000.
    return period * 10'000'000 + weights[type][period] * 100'000;
}

// Each call counts the step down, so a later call gets a lower number and comes earlier. If the
// first two calls are for current rooms, they get 99,999 and 99,998. Callers therefore raise the
// most important name last. The types stay apart as long as the steps differ by less than 100,000.
void NResourceLogic::SetPriorityToTop(PriorityPeriod period, PriorityType type, const std::string& name) {
    Manager().SetUpdateInfoPriority(name, GetBasePriority(period, type) + --_curPriorityStep);
}

void NResourceLogic::SetRoomPriorityToTop(PriorityPeriod period, int roomId, PriorityType type) {
    const auto bundles = BundlesOf(roomId);
    // Backwards, so that the first bundle is raised last. The house is raised after them: with
    // bundles a and b the download order is house, a, b.
    for (auto bundle = bundles.rbegin(); bundle != bundles.rend(); ++bundle) SetPriorityToTop(period, type, *bundle);
    if (const auto house = FindHouseForRoom(roomId))
        SetPriorityToTop(period, type, NResourceManager::HouseBundle(house->Id));
}

void NResourceLogic::SetFurnitureGroupPriorityToTop(int furGroupId) {
    const auto group = NTableManager::GetFurnitureGroupByID(furGroupId);
    if (!group) return;
    const auto raise = [this](int furnitureId) {
        if (const auto row = NTableManager::GetFurnitureByID(furnitureId))
            SetPriorityToTop(CURRENT, ROOM, std::string(row->ArtRes));
    };
    for (int i = 0; i < group->SelectShowCount; ++i) raise(group->GetSelectShowByIndex(i));
    // Raised last, so the default piece comes ahead of the choices.
    raise(group->DefaultShow);
}

int NResourceLogic::GetCurrentRoomId() const {
    const auto room = NGameRuntime::UserData() ? Houses().GetCurRoom() : nullptr;
    if (!room || !room->entry()) return 1;
    // The home shows the first room only until that one has arrived.
    return room->id() == 1 && _currentRoomBeforeKict != 0 ? _currentRoomBeforeKict : room->id();
}

// All that is to come --------------------------------------------------------------------------------------------

void NResourceLogic::SetResourceInitPriority() {
    // The order of the steps is part of the result, since a later call wins within its period and
    // type. The filters stay last because they defer or remove bundles that the steps before have
    // ranked or moved to the updates.
    LogInfo("NResourceManager SetResourceInitPriority");
    SetPriorityToTop(CURRENT, CHARACTER, NGameConfig::CHARACTER_BUNDLE_NAME);
    InitRoomPriority();
    InitLocalizationPriority();
    SetPriorityToTop(CURRENT, AVATAR, NGameConfig::AVATAR_BUNDLE_NAME);
    InitEventPriority();
    InitFestivalPriority("");
    InitMiscPriority();
    FilterUpdateResourceListForRoom();
    FilterUpdateResourceListForInPackageResource();
    LogInfo("{0}", Manager().DumpUpdateInfo());
}

static std::vector<TableRow<NTableRoom>> RoomsInOrder() {
    std::vector<TableRow<NTableRoom>> rooms;
    for (const auto& room : NTableManager::GetRoom().entries()) rooms.push_back(room);
    std::ranges::stable_sort(rooms, {}, [](const auto& room) { return room->Order; });
    return rooms;
}

// Raises the rooms in the reverse of the wanted order. Take main rooms 1 to 5 in that order, with
// 1 to 3 unlocked and 3 current: 5 and 4 are raised, then 1 and 2, then the shared bundles, then
// 3. The download goes 3, shared, 2, 1, 4, 5.
void NResourceLogic::InitRoomPriority() {
    const auto typeOf = [](TableRow<NTableRoom> room) {
        return room->Type == NGameTableTools::ROOM_TYPE_EVENT      ? EVENT
               : room->Type == NGameTableTools::ROOM_TYPE_FESTIVAL ? FESTVIAL
                                                                   : ROOM;
    };
    const auto rooms = RoomsInOrder();
    const int current = GetCurrentRoomId();
    for (auto room = rooms.rbegin(); room != rooms.rend(); ++room)
        if ((*room)->Id != current && !Houses().isRoomUnlocked(*room))
            SetRoomPriorityToTop(COMMING, (*room)->Id, typeOf(*room));
    for (const auto& room : rooms)  // the newest comes first
        if (room->Id != current && Houses().isRoomUnlocked(room)) SetRoomPriorityToTop(OWNED, room->Id, typeOf(room));
    for (const char* shared : {"house_common", "rooms_common"}) SetPriorityToTop(CURRENT, ROOM, shared);
    SetRoomPriorityToTop(CURRENT, current, ROOM);
}

void NResourceLogic::InitLocalizationPriority() {
    const auto raise = [this](PriorityPeriod period, std::string_view code) {
        SetPriorityToTop(period, LOCALIZE, NLocalizationManager::LOCALIZE_BUNDLE_PFX + ToLower(code));
    };
    for (const std::string& code : NGameConfig::LanguageSupported()) raise(COMMING, code);
    // The loop may have ranked the current language for later; this ranks it anew as needed now.
    // Before the manager is set up, the saved language stands in.
    raise(CURRENT, NLocalizationManager::IsInited() ? NLocalizationManager::Instance()->CurrentLang()
                                                    : NGameSettings::GetSavedLanguage());
}

void NResourceLogic::InitEventPriority() {
    const DateTime now = NTimeUtils::GetNormalRefreshTime();
    const auto& activities = NActivityHelper::Instance();
    // Goes by type, not by id: while one event of a type is running, each row of that type counts
    // as running.
    const auto isOn = [&](std::string_view type) {
        return std::ranges::any_of(activities.CurrentActivities(), [&](int id) {
            const auto event = NTableManager::GetEventByID(id);
            return event && event->Type == type;
        });
    };
    struct Event {
        TableRow<NTableEvent> row;
        DateTime start;
    };
    std::vector<Event> events;
    for (const auto& row : NTableManager::GetEvent().entries())
        if (!row.ResName.empty()) events.push_back({row, NActivityHelper::GetNextStartDate(row.Id, now)});
    // Falling by Order, then by start: the lowest Order is raised last and so is fetched first
    // within its period.
    std::ranges::stable_sort(events, [](const Event& a, const Event& b) {
        return std::pair(a.row->Order, a.start) > std::pair(b.row->Order, b.start);
    });

    std::vector<std::string> kept, deferred;
    const auto keep = [&](PriorityPeriod period, const std::string& bundle) {
        SetPriorityToTop(period, EVENT, bundle);
        kept.push_back(bundle);
    };
    for (const auto& [row, start] : events) {
        const bool isRunning = isOn(row->Type);
        const double days = (start - now).TotalDays();
        // A start in 3 days is soon, one in exactly 7 days is not yet. For the two types below, a
        // switch replaces the date.
        bool isSoon = NGameTableTools::IsWorkOrInherited(row) && days > 0 && days < 7;
        if (row->Type == NGameTableTools::EVENT_TYPE_WEEKLY_CHALLENGE) isSoon = NChallengeHelper::IsChallengeOpen();
        if (row->Type == NGameTableTools::EVENT_TYPE_MONOPOLY) isSoon = NGameRuntime::Feature()->IsMonopoly == 1;

        std::vector<std::string> bundles{std::string(row->ResName)};
        // The map's extra bundle is raised after the event's own and so comes ahead of it.
        if (row->Type == NGameTableTools::EVENT_TYPE_MAPEXPLORE)
            if (const auto map = NTableManager::GetMapExploreByID(NGameTableTools::EventParamId(row)))
                bundles.emplace_back(map->ExBundle);
        for (const std::string& bundle : bundles)
            if (isRunning || isSoon)
                keep(isRunning ? CURRENT : COMMING, bundle);
            else
                deferred.push_back(bundle);
    }
    // Raised after the events' own bundles, and so fetched before them.
    for (const std::string& bundle : activities.ManuallyLoadBundle) keep(CURRENT, bundle);
    // Events can share a bundle; what one of them keeps must not be deferred for another. The kept
    // ones are then moved to the updates, in case an earlier run deferred them.
    for (const std::string& bundle : deferred)
        if (!Contains(kept, bundle)) Manager().MoveFromUpdateToWaitList(bundle);
    for (const std::string& bundle : kept) Manager().MoveFromWaitToUpdateList(bundle);
}

void NResourceLogic::InitMiscPriority() {
    SetPriorityToTop(COMMING, OTHER, "music");
    SetPriorityToTop(CURRENT, ROOM, NGameConfig::ROOM_ICON_BUNDLE_NAME);
    // InitFestivalPriority may just have ranked the current room as FESTVIAL, from 300,000 down.
    // This ranks it as ROOM again, from 100,000 down, and ahead of the room icons.
    SetRoomPriorityToTop(CURRENT, GetCurrentRoomId(), ROOM);
    // Pets, achievements and brands are raised here just when a switch or the player's level opens
    // them.
    if (NPetHelper::IsPetEnabled())
        for (const std::string& bundle : NPetHelper::GetPetRoomRelatedBundleNames())
            SetPriorityToTop(CURRENT, PET, bundle);
    if (NGameRuntime::Feature()->IsAchievementOpen == 1)
        SetPriorityToTop(CURRENT, ACHIEVEMENT, NGameConfig::ACHIEVEMENT_BUNDLE_NAME);
    if (NGameRuntime::UserData()->GetLevel() >= NGameRuntime::GameConfig()->BrandShowLevel)
        SetPriorityToTop(CURRENT, BRAND, NGameConfig::BRAND_BUNDLE_NAME);
}

// Festivals ------------------------------------------------------------------------------------------------------

// The last festival, while the player can still go on with it.
static std::string FestivalInOvertime() {
    // An empty result means no such festival; ChangeFestivalPriority returns at once on it.
    const std::string last = NFestivalHelper::LatestFestival();
    return !last.empty() && NFestivalHelper::IsDuringFestivalOTGenerally(last) ? last : "";
}

// House 12 is looked up as house12. The house must not be null; both callers test it first.
static bool IsOnPhotos(TableRow<NTableHouse> house, const std::vector<std::string>& album) {
    return Contains(album, "house" + NumberText(house->Id));
}

void NResourceLogic::InitFestivalPriority(std::string festivalId) {
    // Without an id, the recent festival that needs its content is taken, then the last one in
    // overtime. With neither, the block for the chosen festival is skipped and the rest still
    // runs.
    if (festivalId.empty()) festivalId = NFestivalHelper::GetRecentFestivalIdThatNeedResource();
    if (festivalId.empty()) festivalId = FestivalInOvertime();
    const int current = GetCurrentRoomId();
    const auto raiseOwned = [&](const std::vector<TableRow<NTableRoom>>& rooms) {
        for (const auto& room : rooms)
            if (room->Id != current && Houses().isRoomUnlocked(room)) SetRoomPriorityToTop(OWNED, room->Id, FESTVIAL);
    };
    if (!festivalId.empty()) {
        const auto& rooms = NGameTableTools::GetFestivalRooms(festivalId);
        // Locked rooms of the chosen festival rank in OWNED, not in COMMING as in
        // InitRoomPriority. They are raised first and backwards, so unlocked rooms come ahead of
        // them and earlier rooms ahead of later ones.
        for (auto room = rooms.rbegin(); room != rooms.rend(); ++room)
            if ((*room)->Id != current && !Houses().isRoomUnlocked(*room))
                SetRoomPriorityToTop(OWNED, (*room)->Id, FESTVIAL);
        raiseOwned(rooms);
        SetPriorityToTop(CURRENT, FESTVIAL, festivalId);
        SetRoomPriorityToTop(CURRENT, current, FESTVIAL);
    }
    std::vector<TableRow<NTableFestival>> festivals;
    for (const auto& festival : NTableManager::GetFestival().entries()) festivals.push_back(festival);
    std::ranges::stable_sort(festivals, {}, [](const auto& festival) { return festival->FestivalHouseId; });
    for (const auto& festival : festivals) {
        if (festival->Id == festivalId) continue;
        // Of an expired festival just the player's own rooms are raised; for the others the
        // festival's bundle is ranked for later.
        if (NFestivalHelper::IsFestivalExpired(festival->Id))
            raiseOwned(NGameTableTools::GetFestivalRooms(festival->Id));
        else
            SetPriorityToTop(COMMING, FESTVIAL, std::string(festival->Id));
    }
    const auto album = GetAlbumUsedHouseIds();
    // Rooms of deprecated festivals wait, except the one the player is in. If the house is on a
    // collected photo, its bundle is not deferred, though the room's bundles are.
    for (const int room : NFestivalHelper::DeprecatedFestivalRoomIds()) {
        if (room == Houses().GetCurrentRoomId()) continue;
        const auto house = FindHouseForRoom(room);
        if (house && !IsOnPhotos(house, album))
            Manager().MoveFromUpdateToWaitList(NResourceManager::HouseBundle(house->Id));
        Defer(room);
    }
}

void NResourceLogic::ChangeFestivalPriority(const std::string& festivalId) {
    if (festivalId.empty()) return;
    // Must come first: it can defer rooms of this very festival if they are deprecated, and the
    // calls below bring them back.
    InitFestivalPriority(festivalId);
    if (const auto house = NGameTableTools::GetFestivalHouse(festivalId)) {
        for (const auto& room : NGameTableTools::RoomsOf(house)) {
            Want(room->Id);
            for (const auto& info : NResourceManager::GetRoomRelatedAssetNamesWithoutFurniture(room->Id))
                Manager().MoveFromWaitToUpdateList(info.name.FullName());
        }
        Manager().MoveFromWaitToUpdateList(NResourceManager::HouseBundle(house->Id));
    }
    Manager().MoveFromWaitToUpdateList(festivalId);
}

// What waits or is left out --------------------------------------------------------------------------------------

namespace {

// The rooms of one type, without those that are only announced.
struct Progress {
    std::vector<TableRow<NTableRoom>> unlocked, locked;  // the next one is not among the locked ones
    // The one with the highest id, whatever its Order; null while no room of the type is unlocked.
    TableRow<NTableRoom> newest;

    explicit Progress(std::string_view type) {
        for (const auto& room : RoomsInOrder()) {
            if (room->Type != type || room->IsForeshow == 1) continue;
            const bool isMine = Houses().isRoomUnlocked(room);
            (isMine ? unlocked : locked).push_back(room);
            if (isMine && (!newest || room->Id > newest->Id)) newest = room;
        }
        // The room after the newest is fetched ahead although it is locked. With newest 5,
        // NextRoom 6 and 6, 7, 8 locked, 7 and 8 remain. Without a newest room nothing is taken
        // out.
        std::erase_if(locked, [&](const auto& room) { return newest && room->Id == newest->NextRoom; });
    }
};

}  // namespace

void NResourceLogic::FilterUpdateResourceListForRoom() {
    for (const auto& room : Progress(NGameTableTools::ROOM_TYPE_MAIN).locked) Defer(room->Id);
    for (const auto& room : Progress(NGameTableTools::ROOM_TYPE_EVENT).locked) {
        // Event rooms wait while the challenge is closed or their house is locked; a room without
        // a house depends on the challenge alone.
        const auto house = FindHouseForRoom(room->Id);
        if (!NChallengeHelper::IsChallengeOpen() || (house && !Houses().isHouseUnlocked(house))) Defer(room->Id);
    }

    // Festivals that are over, but for what the player can still see.
    int cleared = 0;
    const auto clear = [&](const std::string& bundle) {
        Manager().RemoveUpdateInfo(bundle);
        LogInfo("------clear assetbundle:{0}", bundle);
        // Cached copies are touched only after the comparison has ended. The count lets the record
        // be saved once at the end, and just when something was cleared.
        if (Manager().diffInited && Manager().ClearAllCachedVersions(bundle, NResourceStatus::ResourceDiscard))
            ++cleared;
    };
    const auto album = GetAlbumUsedHouseIds();
    const std::string returned = NHouseReturnHelper::GetCurFestivalId();
    for (const int room : NFestivalHelper::DeprecatedFestivalRoomIds()) {
        // Rooms of a returned house and the room the player is in stay, although their festival is
        // over.
        if (Contains(NGameRuntime::UserData()->HouseReturnData().RoomIds(), room) ||
            room == Houses().GetCurrentRoomId())
            continue;
        if (const auto house = FindHouseForRoom(room); house && !IsOnPhotos(house, album))
            Manager().RemoveUpdateInfo(NResourceManager::HouseBundle(house->Id));
        for (const std::string& bundle : BundlesOf(room))
            if (!Manager().Loader().GetResourceObject(bundle)) clear(bundle);
    }
    for (const auto& festival : NTableManager::GetFestival().entries()) {
        const std::string id(festival.Id);
        // All three must hold: the festival has expired, it is not the returned one, and its
        // overtime has ended.
        if (NFestivalHelper::IsFestivalExpired(id) && id != returned &&
            !NFestivalHelper::IsDuringFestivalOTGenerally(id))
            clear(id);
    }
    if (cleared > 0) Manager().SaveResourceRecord();
    // After the clearing, so that what these two festivals need is wanted again. An empty id
    // changes nothing.
    ChangeFestivalPriority(returned);
    ChangeFestivalPriority(FestivalInOvertime());
}

// What is built in as well need not be downloaded before there is something newer.
void NResourceLogic::FilterUpdateResourceListForInPackageResource() {
    // Equal is not newer: with a record of 606 the built-in bundles are left out, with 607 they
    // stay in the updates.
    if (Manager().resourceRecord.version > static_cast<unsigned>(NOTAConfig::OTAVersion)) return;
    for (const auto& desc : NAssetBundleDesc::resourceBundles) {
        LogInfo("FilterUpdateResourceListForInPackageResource, skipping {0}", desc.bundle);
        Manager().RemoveUpdateInfo(desc.bundle);
        BundleCache::DeleteOthers(std::string(desc.bundle), {});
    }
}

// Brings back the player's unlocked main and event rooms when the server's data arrives; festival
// rooms are left to InitFestivalPriority at the end. Going by rising Order puts the last unlocked
// room of a type first among the owned ones.
void NResourceLogic::WantUnlockedRooms() {
    const int current = GetCurrentRoomId();
    TableRow<NTableRoom> newest;
    for (const auto& room : RoomsInOrder()) {
        if (room->IsForeshow == 1 || !Houses().isRoomUnlocked(room)) continue;
        const bool isEvent = room->Type == NGameTableTools::ROOM_TYPE_EVENT;
        if (!isEvent && room->Type != NGameTableTools::ROOM_TYPE_MAIN) continue;
        Want(room->Id);
        SetRoomPriorityToTop(room->Id == current ? CURRENT : OWNED, room->Id, isEvent ? EVENT : ROOM);
        if (!newest || room->Id > newest->Id) newest = room;
    }
    // The room after the newest is wanted though it may still be locked; it is moved but gets no
    // new rank here. Newest means the highest id over both types.
    if (newest) Want(newest->NextRoom);
    InitFestivalPriority("");
}
