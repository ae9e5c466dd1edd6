#include "events/shop/PackTiles.h"

#include "engine/template/TemplateType.h"
#include "events/rewards/chests/NChestUtils.h"
#include "events/shop/IapTableEntryExtension.h"
#include "tables/ItemTables.h"
#include "tables/ShopTables.h"
#include "ui/rewards/NSimpleRewardItem.h"
#include "userdata/queries/Items.h"

DESCRIBE(PackTiles) { FIELD(tile); }

void PackTiles::Show(TableRow<NTableIapStore> pack) {
    tile->sceneObject().SetActive(false);
    Add(NGameTableTools::GetItemIdOfType(ItemType::GEM), pack->GemNum);
    IapTableEntryExtension::ForAllBoosters(pack, [this](const std::string& booster, int count) {
        const bool isEnergy = booster == "unlimited_energy";
        Add(isEnergy ? NGameTableTools::GetItemIdOfType(ItemType::UNLIMITED_ENERGY)
                     : NGameTableTools::GetBoosterItemId(booster),
            count);
    });
    Add(pack->ItemId, pack->ItemNum);
    ShowChest(pack->ChestId);
}

void PackTiles::ShowChest(int chestId) {
    tile->sceneObject().SetActive(false);
    for (const auto& reward : NChestUtils::GenerateChestItems(chestId)) Add(reward.ItemEntry->Id, reward.Count);
}

void PackTiles::Add(int itemId, int count) {
    if (count < 1 || !NTableManager::GetItemByID(itemId)) return;
    NSimpleRewardItemExtension::Create(*tile, *tile->sceneObject().Parent()).Init(itemId, count, false, false, false);
}
