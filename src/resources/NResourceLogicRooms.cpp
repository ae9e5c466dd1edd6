// Which bundles belong to a room, and when they are opened and closed.
#include <algorithm>

#include "core/bus/Ask.h"
#include "core/bus/NEventManager.h"
#include "core/time/NTimerManager.h"
#include "engine/device/Device.h"
#include "engine/template/Template.h"
#include "events/festival/NFestivalHelper.h"
#include "events/framework/NActivityHelper.h"
#include "events/framework/NEventHelper.h"
#include "events/mini/housereturn/NHouseReturnHelper.h"
#include "events/rewards/pet/NPetHelper.h"
#include "home/rooms/NOwnedHousesData.h"
#include "resources/NResourceLogic.h"
#include "resources/NResourceManager.h"
#include "resources/NResourceManagerEx.h"
#include "resources/loading/NAssetBundleDesc.h"
#include "resources/loading/NResourceLoader.h"
#include "runtime/GameEvents.h"
#include "runtime/NGameConfig.h"
#include "runtime/NGameRuntime.h"
#include "tables/EventTables.h"
#include "tables/HomeTables.h"
#include "tables/PlayerTables.h"
#include "ui/language/NLocalizationManager.h"
#include "userdata/NUserData.h"
#include "userdata/UserDataEvents.h"
#include "userdata/queries/Festivals.h"
#include "userdata/queries/Home.h"
#include "userdata/queries/Stories.h"
#include "userdata/rewards/NAlbumData.h"

using Names = NResourceLogic::Names;
using NGameTableTools::FindHouseForRoom;

static NResourceManagerEx& Manager() { return NResourceManagerEx::Instance(); }

void NResourceLogic::ListenForRooms() {
    Listen<GameToHome>([](const auto&) { Manager().CheckStorageEnoughSilently(); });
    Listen<ResourceBundleDownloadDone>([this](const auto& event) {
        if (event.bundleName == NGameConfig::TABLE_BUNDLE_NAME) ReloadTableBundle();
        UseNewBundle(event.bundleName);
    });
    Listen<ResourcePreloadBundle>([](const auto& event) {
        Manager().PreloadResourcesForAssetNames(event.assetNames, event.doneCallback, event.callbackProgress);
    });
    Listen<ResourceUnloadRoomBundles>([](const auto& event) { UnloadRoomBundles(event.roomId, event.houseId); });
    Listen<ResourcePreloadRoomBundle>([](const auto& event) {
        Manager().PreloadResourcesForAssetNames(GetEnterRoomPreloadAssetNames(event.roomId), event.doneCallback);
    });
    Listen<ResourceCheckRoomBundlePreloadDone>([](const auto& event) {
        // New versions are put in place before the caller hears that the room can be entered.
        UseNewRoomBundles(event.RoomId);
        if (event.CallBack) event.CallBack(CheckRoomBundlePreloadDone(event.RoomId));
    });
    // Only now the save and the tables tell which festival and which events there are.
    Listen<UserDataLoaded>([](const auto&) {
        // By now there is user data, so GetPreloadBundleNames also adds the festival and event
        // bundles it leaves out at the start.
        if (Manager().diffInited) Manager().PreloadResourcesForAssetNames(GetPreloadBundleNames(), {});
    });
    constexpr float interval = 30;
    // The sweep for unused assets is skipped as long as IsInGame holds.
    NTimerManager::Instance()->ScheduleTimedCallback(interval, Bind(this, [] {
                                                         if (!IsTrue<IsInGame>())
                                                             NResourceManagerEx::UnloadUnusedAssets();
                                                         return false;
                                                     }));
}

// What a room needs ----------------------------------------------------------------------------------------------

static void AddArt(int furnitureId, Names& names) {
    if (const auto furniture = NTableManager::GetFurnitureByID(furnitureId)) names.emplace_back(furniture->ArtRes);
}

// With onlyShow the list holds what the player would see now: the chosen furniture, or the default
// one, of the groups the player has a record of. Without it the list holds each choice of each
// group, which is what UnloadRoomBundles needs. An unknown room gives an empty list.
Names NResourceLogic::GetRoomRelatedAssetNames(int roomId, bool onlyShow) {
    // These two rooms are named by their whole bundle and need neither the room table nor user
    // data.
    if (roomId == 1 || roomId == 2) return {NResourceManager::RoomBundle(roomId)};
    const auto row = NTableManager::GetRoomByID(roomId);
    if (!row) return {};
    const auto user = NGameRuntime::UserData();
    // Null when there is no user data or the room is not unlocked. With onlyShow the list then
    // ends after the anchor, the template and the blueprint.
    const auto room = user ? user->ownedHouses().getUnlockedRoom(row) : nullptr;
    const auto mine = [&](const auto& group) { return room ? room->getFurnitureGroup(group->Id) : nullptr; };
    auto groups = NGameTableTools::GetFurGroupsByRoomId(roomId);
    // False sorts before true, so an unlocked group with Order 9 comes before a locked one with
    // Order 1. Within each half Order decides, and equal ones keep their table order.
    std::ranges::stable_sort(groups, {}, [&](const auto& group) {
        const auto record = mine(group);
        return std::pair(!record || record->locked(), group->Order);  // first what the player can furnish
    });

    const std::string folder = std::string(row->BgRes) + "/";
    // For room 7 the last of these ends in "blueprint/blueprint_7_0".
    Names names{folder + "RoomAnchor", folder + NGameTableTools::GetRoomTemplateName(row),
                folder + "blueprint/blueprint_" + NumberText(roomId) + "_0"};
    for (const auto& group : groups) {
        const auto record = mine(group);
        // From here on onlyShow guarantees a record. The lines below that use it without a test
        // rely on this.
        if (onlyShow && !record) continue;
        const auto chosen = onlyShow ? record->decoratedFurnitureEntry() : nullptr;
        // A group in which nothing has been chosen yet shows its default.
        AddArt(chosen ? chosen->Id : group->DefaultShow, names);
        if (!onlyShow)
            for (int i = 0; i < group->SelectShowCount; ++i) AddArt(group->GetSelectShowByIndex(i), names);
        // The preview picture is left out only for an unlocked group in an onlyShow list. A locked
        // group keeps it, and so does the full list.
        if (!group->ShowPreviewPic.empty() && !(onlyShow && record->unlocked()))
            names.emplace_back(group->ShowPreviewPic);
    }
    return names;
}

// The one list of what must be there before a room opens. Preloading, CheckRoomBundlePreloadDone
// and UseNewRoomBundles all go by it, so a bundle added here is fetched, waited for and renewed
// alike. It mixes asset paths with bundle names, which is why its users turn it into bundles first
// or hand it to a method that takes both.
Names NResourceLogic::GetEnterRoomPreloadAssetNames(int roomId) {
    Names names = GetRoomRelatedAssetNames(roomId, true);
    // A room without a house simply adds no house bundle.
    if (const auto house = FindHouseForRoom(roomId)) names.push_back(NResourceManager::HouseBundle(house->Id));
    names.push_back("house_common");
    names.push_back(NResourceManager::RoomBundle(roomId) + "_blueprint");
    // The shared character bundle is needed only when the room's story characters are not in the
    // package.
    if (!NGameTableTools::RoomStoryCharacterInPakcage(roomId)) names.push_back(NGameConfig::CHARACTER_BUNDLE_NAME);
    // The pet bundle is wanted in one room only, the one the pet table names.
    if (const auto pets = NPetHelper::GetPetRoomEntry(); pets && pets->Id == roomId)
        names.push_back(NGameConfig::PET_BUNDLE_NAME);
    return names;
}

// Several assets can sit in one bundle, so the names are first turned into bundles and the state
// of each bundle is asked. The first one that has not arrived settles the answer.
bool NResourceLogic::CheckRoomBundlePreloadDone(int roomId) {
    return std::ranges::all_of(Manager().GetAssetBundleNames(GetEnterRoomPreloadAssetNames(roomId)),
                               [](const NAssetBundleName& bundle) {
                                   return HasArrived(NResourceManagerEx::CheckAssetState(bundle.FullName()));
                               });
}

// A room that is entered takes the version that has come meanwhile. Whoever shows the old one keeps it.
void NResourceLogic::UseNewRoomBundles(int roomId) {
    // Only bundles that are loaded and have a newer version waiting are let go. The others stay as
    // they are, so entering a room again costs nothing here.
    for (const auto& bundle : Manager().GetAssetBundleNames(GetEnterRoomPreloadAssetNames(roomId)))
        if (Manager().Loader().IsABLoadedAndWaitingForReplace(bundle)) Manager().UnloadAsset(bundle.FullName(), false);
}

// Opening --------------------------------------------------------------------------------------------------------

static std::string FestivalThatNeedsResources() {
    // A festival that still needs resources comes first. Failing that, the latest one counts as
    // long as IsDuringFestivalOTGenerally accepts it. Otherwise the result is empty, and callers
    // have to expect that.
    std::string festival = NFestivalHelper::GetRecentFestivalIdThatNeedResource();
    if (const std::string last = NFestivalHelper::LatestFestival();
        festival.empty() && NFestivalHelper::IsDuringFestivalOTGenerally(last))
        festival = last;
    return festival;
}

// Works in two stages. Before user data is there it gives only the fixed names. Called again after
// UserDataLoaded, it gives the same names followed by those of festivals and current events.
Names NResourceLogic::GetPreloadBundleNames() {
    Names names;
    for (const auto& bundle : NAssetBundleDesc::preloaded) names.emplace_back(bundle.bundle);
    // Of all languages: names of other players are written in any.
    for (const std::string& code : NGameConfig::LanguageSupported())
        names.push_back(NLocalizationManager::LOCALIZE_BUNDLE_PFX + ToLower(code));
    for (const char* name :
         {"localize_common", "music", NGameConfig::SHARE_BUNDLE_NAME, NGameConfig::ROOM_ICON_BUNDLE_NAME,
          NGameConfig::CHARACTER_BUNDLE_NAME, NGameConfig::ACHIEVEMENT_BUNDLE_NAME, NGameConfig::PET_BUNDLE_NAME,
          NGameConfig::BRAND_BUNDLE_NAME, NGameConfig::AVATAR_BUNDLE_NAME, "reduce_special"})
        names.push_back(name);
    if (!NGameRuntime::UserData()) return names;  // the game is only starting: no table can tell what goes on

    // Either name may be empty, and both may be the same festival. Nothing here removes the
    // duplicate.
    for (const std::string& festival : {FestivalThatNeedsResources(), NHouseReturnHelper::GetCurFestivalId()}) {
        if (festival.empty()) continue;
        names.push_back(festival);
        if (const auto house = NGameTableTools::GetFestivalHouse(festival))
            names.push_back(NResourceManager::HouseBundle(house->Id));
    }
    for (const int id : NActivityHelper::CurrentActivities()) {
        const auto event = NTableManager::GetEventByID(id);
        if (!event || event->ResName.empty()) continue;
        // An event's bundle is named only when its latest version is in the state BundleUnuse. One
        // that still waits for its download is therefore left out and not asked for here.
        if (NResourceManagerEx::CheckAssetLatestStatus(event->ResName) == NResourceStatus::BundleUnuse)
            names.emplace_back(event->ResName);
    }
    return names;
}

// Fixed names only, so this can be called before tables and user data are loaded.
Names NResourceLogic::GetNotDiffPreloadBundleNames() {
    return {NGameConfig::INPACK_ROOM_ICON_BUNDLE_NAME,
            NGameConfig::INPACK_HOUSE_ICON_BUNDLE_NAME,
            NGameConfig::INPACK_NOTIFICATION_BUNDLE_NAME,
            NGameConfig::INPACK_STORYMAIL_BUNDLE_NAME,
            NGameConfig::SOUND_BUNDLE_NAME,
            NGameConfig::SHARE_BUNDLE_NAME,
            NGameConfig::AVATAR_BUNDLE_NAME};
}

// Everything the room needs, followed by the bundles of the events whose stories are to play on
// entering home.
Names NResourceLogic::GetInitTaskEnterHomePreloadBundleNames(int roomId) {
    Names names = GetEnterRoomPreloadAssetNames(roomId);
    for (const StoryTimingData& timing : NEventHelper::GetInitTaskEventEnterHomeStoryTimingDataList()) {
        const auto event = NTableManager::GetEventByID(timing.EventId);
        // An event adds nothing if its timing does not ask for a resource check, if the table does
        // not know it or if it has no resource of its own.
        if (!timing.CheckResState || !event || event->ResName.empty()) continue;
        LogInfo("NResourceManager preload GetEnterHomePreloadBundleNames eventId:{0} resName:{1}", timing.EventId,
                event->ResName);
        names.emplace_back(event->ResName);
    }
    return names;
}

// Closing --------------------------------------------------------------------------------------------------------

void NResourceLogic::UnloadRoomBundles(int roomId, int houseId) {
    Template::ForgetAll();  // seventeen rooms have some seven megabytes of them
    // The full list, not the onlyShow one: the player may have changed furniture while in the
    // room, and the earlier choices have to go too.
    for (const std::string& name : GetRoomRelatedAssetNames(roomId, false)) Manager().UnloadAsset(name, true);
    // A houseId of -1 means that no house is to be closed.
    if (houseId != -1) {
        const auto festivals = NGameTableTools::GetFestivalHouse(FestivalThatNeedsResources());
        // The house of the running festival stays open, since GetPreloadBundleNames has it
        // preloaded. If that is house 5, leaving house 5 keeps "house_5", while leaving house 3
        // unloads "house_3".
        if (!festivals || festivals->Id != houseId) Manager().UnloadAsset(NResourceManager::HouseBundle(houseId), true);
    }
    // Comes last, so that it can also sweep up what the unloading above has released.
    NResourceManagerEx::UnloadUnusedAssets();
}

// What many share takes its new version at once. Whoever shows the old one keeps it.
void NResourceLogic::UseNewBundle(const std::string& bundleName) {
    static constexpr std::string_view shared[] = {
        NGameConfig::ROOM_ICON_BUNDLE_NAME, NGameConfig::BRAND_BUNDLE_NAME,       NGameConfig::CHARACTER_BUNDLE_NAME,
        NGameConfig::PET_BUNDLE_NAME,       NGameConfig::ACHIEVEMENT_BUNDLE_NAME, NGameConfig::AVATAR_BUNDLE_NAME};
    // "house_" may stand anywhere in the name, so "house_3" and "house_common" both pass. A bundle
    // such as "room7" does not and waits for UseNewRoomBundles, when its room is entered.
    if (!Contains(shared, bundleName) && !bundleName.starts_with(NLocalizationManager::LOCALIZE_BUNDLE_PFX) &&
        bundleName.find("house_") == bundleName.npos)
        return;
    // The old version is let go first, so that the load after it takes the new one.
    Manager().UnloadAsset(bundleName, false);
    Manager().LoadBundle(bundleName);
}

// The house is the second part of a photo's path: "a/b/c" gives "b". Each house appears once, in
// the order of the photo table, and only if at least one of its photos is collected. User data
// must be loaded before this is called.
std::vector<std::string> NResourceLogic::GetAlbumUsedHouseIds() {
    std::vector<std::string> houses;
    const auto& album = NGameRuntime::UserData()->albumData();
    for (const auto& photo : NTableManager::GetPhoto().entries()) {
        const auto parts = Split(photo.Resource, '/');
        if (parts.size() < 2 || !album.IsPhotoCollected(photo.Id)) continue;
        if (!Contains(houses, parts[1])) houses.emplace_back(parts[1]);
    }
    return houses;
}
