/*
 * Answers what a festival sells, by combining table rows with the player's own room and with what
 * is sold out. It keeps no state, so each call reads the tables anew. The furniture questions
 * build on GetCurrentFestivalFurniturePackage, which turns the columns of a room into packs, and
 * on FurnitureOf, which reads the pieces from the item behind a pack. FindFurniturePackageToPop
 * joins these with a stored setting that it only reads; whoever opens the dialog has to write it.
 */
#include "events/festival/offers/NFestivalIapPackageHelper.h"

#include <algorithm>

#include "core/text/StringUtils.h"
#include "engine/base/Contains.h"
#include "engine/device/Settings.h"
#include "events/festival/NFestivalHelper.h"
#include "events/festival/offers/FestivalOffers.h"
#include "events/mini/housereturn/NHouseReturnHelper.h"
#include "home/main/ShownHome.h"
#include "home/rooms/NFurnitureGroupData.h"
#include "home/rooms/NRoomData.h"
#include "tables/EventTables.h"
#include "tables/HomeTables.h"
#include "tables/ItemTables.h"
#include "tables/ShopTables.h"
#include "userdata/queries/Festivals.h"
#include "userdata/queries/Home.h"
#include "userdata/queries/Packs.h"

using Helper = NFestivalIapPackageHelper;

// --- Packs of its shop ----------------------------------------------------------------------------------------------

std::vector<Helper::Pack> Helper::GetIapGroupPackages(Festival festival) {
    std::vector<Pack> packs;
    // A null festival gives an empty list. Ids without a store row are skipped, so the list can be
    // shorter than IapGroupIdCount.
    for (int i = 0; festival && i < festival->IapGroupIdCount; ++i)
        if (const auto pack = NTableManager::GetIapStoreByID(festival->GetIapGroupIdByIndex(i))) packs.push_back(pack);
    return packs;
}

bool Helper::HaveIapGroupPackage() { return !GetIapGroupPackages(FestivalOffers::Running()).empty(); }

// An empty list counts as sold out, so without a running festival the shop has nothing to open
// for.
bool Helper::IsIapGroupPackageSoldOut() {
    return std::ranges::all_of(GetIapGroupPackages(FestivalOffers::Running()),
                               [](const Pack& pack) { return NGameTableTools::IsSoldOut(pack); });
}

// --- Furniture ------------------------------------------------------------------------------------------------------

std::vector<Helper::FurniturePack> Helper::GetCurrentFestivalFurniturePackage(Room room, Festival festival) {
    if (!festival) festival = NTableManager::GetFestivalByID(NFestivalHelper::CurrentRunningFestival());
    if (!room || !festival) return {};
    const auto& rooms = NGameTableTools::GetFestivalRooms(festival->Id);
    // Only the first two rooms have columns for packs: place 0 reads those of Room1, place 1 those
    // of Room2, and a third room, at place 2, gets an empty list.
    const auto place = std::ranges::find(rooms, room) - rooms.begin();
    if (place > 1) return {};
    const bool isFirst = place == 0;
    std::vector<FurniturePack> packs;
    for (int i = 0; i < 2; ++i) {
        const int id =
            isFirst ? festival->GetFurniturePackageRoom1IdByIndex(i) : festival->GetFurniturePackageRoom2IdByIndex(i);
        // A slot whose id has no store row is passed over, so a room can have no pack, one or two.
        const auto pack = NTableManager::GetIapStoreByID(id);
        if (!pack) continue;
        const auto places = isFirst ? festival->GetFurniturePackageRoom1PanelByIndex(i)
                                    : festival->GetFurniturePackageRoom2PanelByIndex(i);
        const int reserve = isFirst ? festival->GetFurniturePackageRoom1ReserveByIndex(i)
                                    : festival->GetFurniturePackageRoom2ReserveByIndex(i);
        packs.push_back({pack, GameUtils::ParseStrList(places, ';'), reserve == 1});
    }
    return packs;
}

// True as well when the room has no packs, since nothing is left to buy.
bool Helper::IsFurniturePackageSoldOut(Room room, Festival festival) {
    return std::ranges::all_of(GetCurrentFestivalFurniturePackage(room, festival),
                               [](const FurniturePack& each) { return NGameTableTools::IsSoldOut(each.pack); });
}

// The pieces are in TypeParam of the pack's item, separated by semicolons: "10101;10203" gives
// 10101 and 10203. A null pack or an item of another type gives an empty list.
std::vector<int> Helper::FurnitureOf(Pack pack) {
    const auto item = pack ? NTableManager::GetItemByID(pack->ItemId) : nullptr;
    if (!item || item->Type != ItemType::FURNITURE_PACKAGE) return {};
    return GameUtils::ParseStrList(item->TypeParam, ';');
}

bool Helper::IsFurnitureBelongsToFurniturePackage(int furnitureId, Pack pack) {
    return Contains(FurnitureOf(pack), furnitureId);
}

// True when there is no own room or it has no packs. One piece that isn't owned is enough for
// false.
bool Helper::IsFurnitureObtained(Festival festival) {
    const auto room = ShownHome::OwnRoom();
    if (!room) return true;
    for (const FurniturePack& each : GetCurrentFestivalFurniturePackage(room->entry(), festival))
        for (const int id : FurnitureOf(each.pack)) {
            // The group is the piece's id without its last two digits: 12304 belongs to group 123.
            // A group that the room doesn't have counts as not owned.
            const auto group = room->getFurnitureGroup(id / 100);
            if (!group || !group->hasOwnedSelectShowId(group->GetSelectShowIdByFurId(id))) return false;
        }
    return true;
}

bool Helper::IsInCurrentFestivalRoom() {
    const auto room = ShownHome::OwnRoom();
    // While no festival runs, the answer is false whatever festival the room belongs to.
    const std::string running = NFestivalHelper::CurrentRunningFestival();
    return room && !running.empty() && NGameTableTools::GetFestivalIdForRoomId(room->id()) == running;
}

// Goes through all festivals and not just the running one, so it can also answer for a pack whose
// festival is over. The id is first translated by NHouseReturnHelper, because the tables are
// searched for the festival's own pack. A pack found nowhere keeps nothing.
bool Helper::KeepsRoom(int packId) {
    packId = NHouseReturnHelper::FestivalPackOf(packId);
    bool keeps = false;  // the last festival counts that sells it
    for (const auto& festival : NGameTableTools::GetFestivals())
        for (const auto& room : NGameTableTools::GetFestivalRooms(festival->Id))
            for (const FurniturePack& each : GetCurrentFestivalFurniturePackage(room, festival))
                if (each.pack->Id == packId) keeps = each.keepsRoom;
    return keeps;
}

// --- Offering itself ------------------------------------------------------------------------------------------------

std::string Helper::GetFurniturePackagePanelPopupKey(int packId) {
    return "festival_furniture_package_popup_for " + std::to_string(packId);
}

Helper::Pack Helper::FindFurniturePackageToPop() {
    if (!FestivalOffers::Running() || !IsInCurrentFestivalRoom()) return {};
    const auto room = ShownHome::OwnRoom();
    if (room->AllDecoratedAndSelectId()) return {};  // that is celebrated instead
    // The places of a pack are ids of furniture groups. One that the room doesn't have counts as
    // unfurnished.
    const auto isFurnished = [&](int id) {
        const auto group = room->getFurnitureGroup(id);
        return group && group->decorated();
    };
    // The first pack that fits wins. Places must not be empty, because all_of is true for an empty
    // list and the pack would then offer itself in a bare room. With places 101 and 102 and only
    // 101 decorated, the pack is passed over and the next one is tried. A setting of 0 means that
    // it hasn't popped up yet.
    for (const FurniturePack& each : GetCurrentFestivalFurniturePackage(room->entry()))
        if (!NGameTableTools::IsSoldOut(each.pack) && !each.places.empty() &&
            std::ranges::all_of(each.places, isFurnished) &&
            Settings::GetInt(GetFurniturePackagePanelPopupKey(each.pack->Id)) == 0)
            return each.pack;
    return {};
}
