#pragma once

#include <string>
#include <vector>

#include "tables/NTableManager.h"

// What the running festival sells besides its currency and its sale: packs of its shop, and furniture for its rooms.
class NFestivalIapPackageHelper {
public:
    using Festival = TableRow<NTableFestival>;
    using Room = TableRow<NTableRoom>;
    using Pack = TableRow<NTableIapStore>;

    static std::vector<Pack> GetIapGroupPackages(Festival festival);
    static bool HaveIapGroupPackage();
    static bool IsIapGroupPackageSoldOut();

    // A pack with furniture of one room. Once its places are furnished it offers itself.
    struct FurniturePack {
        Pack pack;
        std::vector<int> places;
        bool keepsRoom;  // also when the festival is over
    };
    // `festival`: none stands for the running one.
    static std::vector<FurniturePack> GetCurrentFestivalFurniturePackage(Room room, Festival festival = {});
    static bool IsFurniturePackageSoldOut(Room room, Festival festival = {});
    static int FurniturePackageCount(Room room) {
        return static_cast<int>(GetCurrentFestivalFurniturePackage(room).size());
    }
    static std::vector<int> FurnitureOf(Pack pack);
    static bool IsFurnitureBelongsToFurniturePackage(int furnitureId, Pack pack);
    static bool IsFurnitureObtained(Festival festival);  // all that the packs of the current room hold
    static bool IsInCurrentFestivalRoom();
    static bool KeepsRoom(int packId);

    // The pack that would offer itself now in the current room. It does so once.
    static Pack FindFurniturePackageToPop();
    static bool IfShowFurniturePackageDialog() { return static_cast<bool>(FindFurniturePackageToPop()); }
    static std::string GetFurniturePackagePanelPopupKey(int packId);  // setting: the day on which it has
};
